/*
 * Turns the bodies of requests into calls on the shared world or a save vault, and the results
 * into JSON text. A body is refused unless it names a root that IsRoot knows. Calls are then
 * answered one by one: Of reads the small text, Said picks the operation by its ask, and Write
 * builds the answer. A Taken goes along through all calls of a request and gathers bytes, price
 * and denials, and List begins nothing more once the bytes are too many. The texts in Calls point
 * into the body, which must outlive them.
 */
#include "server/answers.h"

#include "engine/core/clock.h"

using platform::DbAnswer;
using platform::DbFail;
using platform::DbPath;
using platform::DbQuery;
using world_protocol::Answer;
using world_protocol::Call;
using world_protocol::SaveCall;

namespace {

constexpr size_t kLongestCall = 50'000;       // Bytes: two of the largest records.
constexpr size_t kMostAnswered = 2'000'000;   // Bytes, with which no further list is begun.
constexpr size_t kMostFields = 100;           // Of a saved game.
constexpr size_t kLongestRoot = 20;           // Its text.

constexpr double kBytesOfCall = 5000;     // That are read for the price of one call,
constexpr double kWrittenOfCall = 1000;   // or written.
constexpr double kWrite = 3, kSearch = 5;

bool IsRoot(const std::string& root) {
    return root == "release" || root == "debug";
}

// Whether its tree is small: nothing in it holds others, but for that one field.
bool IsFlat(std::string_view record, std::string_view but = "") {
    const auto parts = JsonParts(record, kMostFields);
    return parts && std::ranges::all_of(*parts, [but](const JsonPart& part) {
               // Plain means that no bracket comes before the first quote. For 5 neither is found,
               // and the two equal results pass; "a[b" has its quote at 0 and the bracket at 2;
               // [1] has the bracket at 0 and no quote, and fails.
               const bool isPlain = part.text.find_first_of("[{") >= part.text.find('"');
               // The inner call names no exception, so nesting ends one level down.
               return isPlain || (!but.empty() && part.key == but && IsFlat(part.text));
           });
}

std::string Write(answers::Taken& taken, DbFail fail, const std::string& message,
                  std::string_view value = "null", std::string_view children = "") {
    // Only the message is escaped here: value and children go in as they are and must be JSON
    // already.
    std::string text =
        Join(R"({"fail":)", static_cast<int>(fail), R"(,"message":)", Json(message).Text(),
             R"(,"value":)", value, R"(,"children":[)", children, "]}");
    taken.bytes += text.size();
    taken.denied += fail == DbFail::Denied || fail == DbFail::Early;
    return text;
}
std::string Write(answers::Taken& taken, const DbAnswer<Json>& answer) {
    return Write(taken, answer.fail, answer.message, answer.value.Text());
}

std::string List(SharedWorld& world, const SharedWorld::Asker& asker, const Call& call,
                 answers::Taken& taken) {
    const DbQuery query = call.query.value_or(DbQuery());
    // Denied also counts in taken.denied, which the Io below doesn't.
    if (query.first < 0 || query.last < 0)
        return Write(taken, DbFail::Denied, "no such number of records");
    // No refusal: a game that asks again may have them.
    if (taken.bytes > kMostAnswered) return Write(taken, DbFail::Io, "too many records at once");
    const auto list = world.ListTexts(asker, DbPath::Of(call.path), query);
    std::string children;
    for (const WorldStore::Row& row : list.value) {
        if (!children.empty()) children += ',';
        children += R"({"key":)";
        children += Json(row.key).Text();
        children += R"(,"value":)";
        children += row.value;
        children += '}';
    }
    return Write(taken, list.fail, list.message, "null", children);
}

std::string Said(SharedWorld& world, const SharedWorld::Asker& asker, const Call& call,
                 answers::Taken& taken) {
    const DbPath path = DbPath::Of(call.path);
    if (call.ask == "list") return List(world, asker, call, taken);
    if (call.ask == "get") {
        const auto text = world.GetText(asker, path);
        // Without the null an empty text would leave a field with no value, which isn't JSON.
        return Write(taken, text.fail, text.message, text.value.empty() ? "null" : text.value);
    }
    if (call.ask == "put") return Write(taken, world.Put(asker, path, call.value));
    if (call.ask == "replace")
        return Write(taken, world.Put(asker, path, call.value, &call.expected));
    int64_t more = 0;
    // An add whose value can't be read as a whole number falls through to the last line, like an
    // unknown ask.
    if (call.ask == "add" && call.value.Read(more))
        return Write(taken, world.Add(asker, path, more));
    return Write(taken, DbFail::BadPath, "no such question");
}

double PriceOf(const Call& call, size_t asked, size_t answered) {
    // A get answered with 10'000 bytes costs 1 + 2 = 3, and a list that searches with contains 3 +
    // 5 = 8. A put of 2000 bytes with an answer of 500 costs 1.1 + 3 + 2 = 6.1.
    const double read = 1 + static_cast<double>(answered) / kBytesOfCall;
    if (call.ask == "get") return read;
    if (call.ask == "list") return read + (call.query && call.query->contains ? kSearch : 0);
    // Unknown asks end here as well, at the price of a write.
    return read + kWrite + static_cast<double>(asked) / kWrittenOfCall;
}

// Of a small text.
template <class T>
std::optional<T> Read(std::string_view text) {
    std::string error;   // Isn't logged: anybody may send anything.
    return FromJson<T>(text, &error);
}

}   // namespace

std::optional<answers::Calls> answers::ReadCalls(std::string_view body) {
    const auto parts = JsonParts(body, kMostFields);
    if (!parts) return std::nullopt;
    Calls calls;
    for (const JsonPart& part : *parts) {
        // The length is that of the raw text with its quotes, 9 for "release". A longer one isn't
        // read and leaves root as it was, at first empty, which IsRoot refuses at the end.
        if (part.key == "root" && part.text.size() < kLongestRoot)
            calls.root = Read<std::string>(part.text).value_or("");
        if (part.key != "calls") continue;
        calls.texts.clear();   // Of two the later one counts.
        const auto texts = JsonParts(part.text, world_protocol::Calls::kMost);
        if (!texts) return std::nullopt;
        for (const JsonPart& text : *texts)
            calls.texts.push_back(text.text);
    }
    return IsRoot(calls.root) ? std::optional(std::move(calls)) : std::nullopt;
}

std::optional<world_protocol::Listening> answers::ReadListening(std::string_view body) {
    auto listening = Read<world_protocol::Listening>(body);
    return listening && IsRoot(listening->root) ? std::move(listening) : std::nullopt;
}

std::optional<SaveCall> answers::ReadSaveCall(std::string_view body) {
    // Looks at the raw text first, so that no tree is built of a deeply nested body.
    if (!IsFlat(body, "save")) return std::nullopt;
    auto call = Read<SaveCall>(body);
    return call && IsRoot(call->root) ? std::move(call) : std::nullopt;
}

std::string answers::Of(SharedWorld& world, const SharedWorld::Asker& asker, std::string_view text,
                        Taken& taken) {
    // A text that is too long is treated like an unreadable one: BadPath, at the price of one
    // call.
    const auto call = text.size() <= kLongestCall ? Read<Call>(text) : std::nullopt;
    std::string answer =
        call ? Said(world, asker, *call, taken) : Write(taken, DbFail::BadPath, "no question");
    taken.price += call ? PriceOf(*call, text.size(), answer.size()) : 1;
    return answer;
}

Answer answers::Of(SaveVault& vault, const SaveCall& call) {
    if (call.ask == "exists") return Told(vault.Exists());
    if (call.ask == "redeem") return Told(vault.Redeem(call.code));
    if (call.ask == "read") return Told(vault.Read());
    if (call.ask == "take") return Told(vault.TakeOver());
    if (call.ask == "write") return Told(vault.Write(call.save));
    if (call.ask != "leave") return {DbFail::BadPath, "no such question"};
    vault.Leave();
    return {};
}

std::string answers::Together(const std::vector<std::string>& answers) {
    std::string text = R"({"answers":[)";
    for (const std::string& answer : answers) {
        // Compares addresses, not texts, so equal answers still get their commas.
        if (&answer != &answers.front()) text += ',';
        text += answer;
    }
    return Join(text, R"(],"now":)", Clock::UtcNow().ticks, '}');
}
