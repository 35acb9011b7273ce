#include "game/online/world/server_line.h"

#include "engine/core/scenes.h"
#include "engine/core/world.h"

using platform::DbAnswer;
using platform::DbFail;
using world_protocol::Calls;

namespace {

constexpr size_t kMostBytes = 400'000;        // Of calls in one request.
constexpr size_t kMostAnswered = 5'000'000;   // Bytes; 200 of the largest records have room.
constexpr float kTimeout = 10;                // Seconds.
constexpr float kSaveTimeout = 30;    // A whole game, or a mail that another server must take.
constexpr float kLongestPause = 30;   // Seconds until it tries again, up to twice that:
                                      // a server that returns isn't asked by all games at once.

constexpr float kSoon = 2;   // The pause before, when somebody waits.

// What a server that does its work says to a request that it won't serve.
constexpr int kRefusals[] = {400, 401, 413, 429};

DbAnswer<Json> Read(std::string_view to, const HttpAnswer& answer) {
    // The server refuses only news so. All else somebody in between has stopped, such as a network
    // that wants a login first: a player isn't signed out for that.
    if (answer.status == 403 && to == "/news") return {{}, DbFail::Denied, answer.error};
    if (std::ranges::find(kRefusals, answer.status) != std::end(kRefusals))
        return {{}, DbFail::Io, answer.error};
    std::string error = answer.error;
    auto json = answer.Ok() ? Json::Parse(answer.body, &error) : std::nullopt;
    return json ? DbAnswer<Json>{std::move(*json)} : DbAnswer<Json>{{}, DbFail::Offline, error};
}

}   // namespace

ServerLine::ServerLine(std::string address, std::string root, std::string token)
    : address_(std::move(address)),
      root_(std::move(root)),
      token_(std::move(token)),
      spread_(1 + static_cast<float>(std::hash<std::string>()(token_) % 100) / 100),
      frameEnd_(World::onFrameEnd.Connect([this] { Send(); })) {}

ServerLine::~ServerLine() {
    World::onFrameEnd.Disconnect(frameEnd_);
}

void ServerLine::Ask(const world_protocol::Call& call, Done done) {
    const bool isOnce = call.ask == "add" || call.ask == "replace";
    waiting_.push_back({"/world", ToJson(call), std::move(done), kTimeout, isOnce, true});
}
void ServerLine::Ask(const world_protocol::SaveCall& call, Done done) {
    waiting_.push_back({"/saves", ToJson(call), std::move(done), kSaveTimeout, true});
}
void ServerLine::Ask(const world_protocol::Listening& listening, Done done) {
    waiting_.push_back({"/news", ToJson(listening), std::move(done), kTimeout});
}

// Phones and what lies between cut a connection that has been quiet for long. So a lost answer
// doesn't yet mean that the server can't be reached: a short question tells.
Http::Id ServerLine::Wait(const world_protocol::Listening& listening, Done done) {
    const float timeout = kTimeout + static_cast<float>(listening.seconds);
    return Post({"/news", ToJson(listening), {}, timeout},
                [line = weak_from_this(), done = std::move(done)](const HttpAnswer& given) {
                    const auto alive = line.lock();
                    if (!alive) return;
                    const DbAnswer<Json> answer = Read("/news", given);
                    answer.fail == DbFail::Offline ? alive->TryAgain() : alive->Judge(answer);
                    done(answer);
                });
}

void ServerLine::Send() {
    if (isBusy_ || waiting_.empty()) return;
    isBusy_ = true;
    std::vector<Question> asked;
    Question all = waiting_.front();
    size_t bytes = 0;
    do {
        bytes += waiting_.front().body.size();
        all.isOnce |= waiting_.front().isOnce;
        asked.push_back(std::move(waiting_.front()));
        waiting_.pop_front();
    } while (all.isCall && !waiting_.empty() && waiting_.front().isCall &&
             asked.size() < Calls::kMost && bytes + waiting_.front().body.size() < kMostBytes);
    if (all.isCall) all.body = Together(asked);
    Post(all, [line = weak_from_this(), asked = std::move(asked)](const HttpAnswer& given) mutable {
        if (const auto alive = line.lock()) alive->Answer(asked, Read(asked[0].to, given));
    });
}

// As `Calls` are written.
std::string ServerLine::Together(const std::vector<Question>& calls) const {
    std::string body = Join(R"({"root":)", Json(root_).Text(), R"(,"calls":[)");
    for (const Question& call : calls)
        body += &call == &calls.front() ? call.body : ',' + call.body;
    return body + "]}";
}

Http::Id ServerLine::Post(const Question& question, Http::Done done) {
    return Http::Send(
        {.url = address_ + question.to,
         .headers = {"Content-Type: application/json", "Authorization: Bearer " + token_},
         .body = question.body,
         .timeout = question.timeout,
         .sizeLimit = kMostAnswered,
         .isRedirected = false,
         .isOnce = question.isOnce},
        std::move(done));
}

void ServerLine::Answer(std::vector<Question>& asked, const DbAnswer<Json>& answer) {
    isBusy_ = false;
    Judge(answer);
    // Whoever stands behind would only wait for the same failure.
    if (!isOnline_) {
        std::ranges::move(waiting_, std::back_inserter(asked));
        waiting_.clear();
    }
    const int64_t now = answer.value["now"].Get(int64_t());
    if (now > 0 && now < DateTime::Of(9999, 1, 1).ticks) ahead_ = now - Clock::UtcNow().ticks;
    const Json::Array& answers = answer.value["answers"].Items();
    for (size_t i = 0; i < asked.size(); ++i) {
        if (!answer.Ok() || !asked[0].isCall)
            asked[i].done(answer);
        else if (i < answers.size())
            asked[i].done({answers[i]});
        else
            asked[i].done({{}, DbFail::Io, "the server left it out"});
    }
}

void ServerLine::Judge(const DbAnswer<Json>& answer) {
    const bool wasOnline = std::exchange(isOnline_, answer.fail != DbFail::Offline);
    Component& clock = Scenes::Persistent();
    clock.CancelCalls(again_);
    if (!isOnline_) {
        pause_ = std::clamp(pause_ * 2, 1.0f, kLongestPause);
        clock.CallLater(again_, pause_ * spread_, [line = weak_from_this()] {
            if (const auto alive = line.lock()) alive->TryAgain();
        });
        return;
    }
    pause_ = 0;
    if (!wasOnline) onReturn();
}

void ServerLine::LookAgain() {
    if (isOnline_) return;
    pause_ = std::min(pause_, kSoon);
    TryAgain();
}

// Without any call. What is under way tells as much.
void ServerLine::TryAgain() {
    if (isBusy_ || !waiting_.empty()) return;
    waiting_.push_back({"/world", ToJson(Calls{root_, {}}), [](const auto&) {}, kTimeout});
}
