/*
 * Turns JSON text into a Json tree and back, and looks values up in such a tree. Parse lets
 * nlohmann's reader call a Builder, which puts each value in its place as it arrives; Text walks
 * the tree recursively and appends to one string. JsonParts builds no tree of the values: it cuts
 * the outermost object or array into views of the caller's text, so that text must outlive the
 * parts. Whole numbers that fit int64_t are kept apart from doubles in both directions.
 */
#include "engine/store/json.h"

#include <utf8proc.h>

#include <nlohmann/json.hpp>

#include "engine/core/from_text.h"

namespace {

constexpr Log kLog{"Json"};
constexpr size_t kDeepest = 100;   // Deeper texts are no data of ours, and would exhaust the stack.

// Builds a value while the library reads the text.
class Builder : public nlohmann::json_sax<nlohmann::json> {
public:
    Json root;
    std::string error;

    bool null() override { return Add(nullptr); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(number_integer_t value) override { return Add(value); }
    bool number_unsigned(number_unsigned_t value) override {
        // 9223372036854775807 still fits int64_t; one more becomes the double 2^63 instead of
        // wrapping round to a negative number.
        return std::in_range<int64_t>(value) ? Add(static_cast<int64_t>(value))
                                             : Add(static_cast<double>(value));
    }
    bool number_float(number_float_t value, const string_t&) override { return Add(value); }
    bool string(string_t& value) override { return Add(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Json::Object()); }
    bool key(string_t& value) override {
        key_ = std::move(value);
        return true;
    }
    bool end_object() override { return Close(); }
    bool start_array(size_t) override { return Open(Json::Array()); }
    bool end_array() override { return Close(); }
    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& e) override {
        error = e.what();
        // When the message has no such ending, find gives npos and the smaller of the two keeps it
        // whole.
        error.resize(std::min(error.find("; last read"), error.size()));   // It may be a secret.
        return false;
    }

private:
    template <class T>
    bool Add(T&& value) {
        Place().value = std::forward<T>(value);
        return true;
    }

    template <class T>
    bool Open(T empty) {
        // The hundredth open bracket is still taken, the next one refused. The library calls no
        // parse_error when a callback returns false, so the reason is set here.
        if (open_.size() >= kDeepest) {
            error = "it is nested too deeply";
            return false;
        }
        Json& place = Place();
        place.value = std::move(empty);
        open_.push_back(&place);
        return true;
    }

    bool Close() {
        open_.pop_back();
        return true;
    }

    // Where the next value belongs. What is open doesn't move: only its innermost value grows.
    Json& Place() {
        if (open_.empty()) return root;
        if (auto* array = std::get_if<Json::Array>(&open_.back()->value)) {
            return array->emplace_back();
        }
        auto& object = std::get<Json::Object>(open_.back()->value);
        // Takes the name that key() has just stored. Nothing looks for an equal key, so duplicates
        // stay in the tree side by side.
        return object.emplace_back(std::move(key_), nullptr).second;
    }

    std::vector<Json*> open_;
    std::string key_;
};

void WriteText(std::string& out, std::string_view text) {
    out += '"';
    while (!text.empty()) {
        utf8proc_int32_t letter = 0;
        auto bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
        auto length = utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size()), &letter);
        if (length <= 0) {   // Damaged text would make the whole document unreadable.
            out += "\uFFFD";
            // Only one byte goes, so that reading resumes at the next sound letter; each
            // unreadable byte gives one replacement.
            text.remove_prefix(1);
            continue;
        }
        // The two lists run in step: a newline, at index 4 in kShort, is written as a backslash
        // and the n at index 4 in kNames. Only ASCII may be cast to char, as U+0122 would shrink
        // to 0x22, a quote.
        constexpr std::string_view kShort = "\"\\\b\f\n\r\t", kNames = "\"\\bfnrt";
        size_t known = letter < 128 ? kShort.find(static_cast<char>(letter)) : std::string::npos;
        if (known != std::string_view::npos) {
            out += {'\\', kNames[known]};
        } else if (letter < 32) {
            constexpr std::string_view kDigits = "0123456789abcdef";
            out += {'\\', 'u', '0', '0', kDigits[letter / 16], kDigits[letter % 16]};
        } else {
            out += text.substr(0, static_cast<size_t>(length));
        }
        text.remove_prefix(static_cast<size_t>(length));
    }
    out += '"';
}

void WriteNumber(std::string& out, double number) {
    // JSON has no form for infinity or NaN, so these come back as null.
    if (!std::isfinite(number)) {
        out += "null";
        return;
    }
    size_t begin = out.size();
    AppendText(out, number);
    // A double written as plain 3 would be read back as int64_t; as 3.0 it stays a double. The
    // search starts at this number because earlier text in `out` may hold a dot.
    if (out.find_first_of(".e", begin) == std::string::npos) out += ".0";
}

// Takes the next value off the text; its brackets are only counted.
std::string_view TakeValue(std::string_view& text) {
    // Stops at a comma, colon or closing bracket outside all brackets and quotes, and leaves it
    // for the caller to check. From "a":[1,2],"b":3 it takes "a" and, once the colon is removed,
    // [1,2]. Kinds of brackets aren't compared, so [1} passes as one value.
    size_t depth = 0, at = 0;
    bool isText = false;
    for (; at < text.size(); ++at) {
        const char c = text[at];
        if (isText) {
            // Skips the escaped character, so that \" doesn't end the text.
            at += c == '\\';
            isText = c != '"';
        } else if (c == '"') {
            isText = true;
        } else if (c == '[' || c == '{') {
            ++depth;
        } else if (depth > 0) {
            depth -= c == ']' || c == '}';
        } else if (c == ',' || c == ':' || c == ']' || c == '}') {
            break;
        }
    }
    const std::string_view value = text.substr(0, at);
    // By the value's size, not by `at`: a backslash as the very last character of an open text
    // carries `at` past the end.
    text.remove_prefix(value.size());
    return value;
}

void WriteLine(std::string& out, int indent, int depth) {
    if (indent > 0) out.append(1, '\n').append(static_cast<size_t>(indent * depth), ' ');
}

// Each level of the tree is one more nested call. With an indent of 2 the outermost items stand 2
// blanks in and their closing bracket at 0; an empty list stays [] on one line.
void Write(std::string& out, const Json& json, int indent, int depth) {
    // Brackets around all items, each on a line of its own when indented.
    auto list = [&](std::string_view brackets, const auto& items, auto writeItem) {
        out += brackets[0];
        for (const auto& item : items) {
            // Compared by address, since a later item may equal the first.
            if (&item != &items.front()) out += ',';
            WriteLine(out, indent, depth + 1);
            writeItem(item);
        }
        if (!items.empty()) WriteLine(out, indent, depth);
        out += brackets[1];
    };
    if (const auto* text = std::get_if<std::string>(&json.value)) {
        WriteText(out, *text);
    } else if (const auto* number = std::get_if<double>(&json.value)) {
        WriteNumber(out, *number);
    } else if (const auto* whole = std::get_if<int64_t>(&json.value)) {
        AppendText(out, *whole);
    } else if (const auto* flag = std::get_if<bool>(&json.value)) {
        AppendText(out, *flag);
    } else if (const auto* array = std::get_if<Json::Array>(&json.value)) {
        list("[]", *array, [&](const Json& item) { Write(out, item, indent, depth + 1); });
    } else if (const auto* object = std::get_if<Json::Object>(&json.value)) {
        list("{}", *object, [&](const auto& item) {
            WriteText(out, item.first);
            out += indent > 0 ? ": " : ":";
            Write(out, item.second, indent, depth + 1);
        });
    } else {
        out += "null";
    }
}

}   // namespace

Json::Json(const Json&) = default;
// Without noexcept a growing Array would copy whole subtrees instead of moving them.
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

// Anything but blanks after the first value is refused too. An empty text passes in silence only
// without `error`; with it the caller still gets a reason.
std::optional<Json> Json::Parse(std::string_view text, std::string* error) {
    Builder builder;
    if (nlohmann::json::sax_parse(text, &builder)) return std::move(builder.root);
    if (text.empty() && !error) return std::nullopt;   // Nothing stored yet: no reason to complain.
    json::Refuse(error, builder.error);
    return std::nullopt;
}

// Checks the outer brackets, separators and keys, but not the values. Parts keep their blanks and
// may be empty: [1, 2,] gives "1", " 2" and an empty part.
std::optional<std::vector<JsonPart>> JsonParts(std::string_view text, size_t most) {
    constexpr std::string_view kBlanks = " \t\r\n";
    text = text.substr(0, text.find('\0'));   // As for the library, it ends there.
    const size_t first = text.find_first_not_of(kBlanks), last = text.find_last_not_of(kBlanks);
    if (first == text.npos || first == last) return std::nullopt;
    const bool isObject = text[first] == '{' && text[last] == '}';
    if (!isObject && (text[first] != '[' || text[last] != ']')) return std::nullopt;
    text = text.substr(first + 1, last - first - 1);
    std::vector<JsonPart> parts;
    // Without this, [] would yield one empty part.
    if (text.find_first_not_of(kBlanks) == text.npos) return parts;
    for (;;) {
        JsonPart part;
        if (isObject) {
            std::string error;
            const std::string_view name = TakeValue(text);
            // A number or nested value in a key's place is turned away before Parse builds a tree
            // of it.
            const size_t quote = name.find_first_not_of(kBlanks);
            if (quote == name.npos || name[quote] != '"' || !text.starts_with(':'))
                return std::nullopt;
            // Parse resolves the key's escapes; with an `error` of its own, a bad key isn't
            // logged.
            const auto key = Json::Parse(name, &error);
            if (!key || !key->Read(part.key)) return std::nullopt;
            text.remove_prefix(1);
        }
        part.text = TakeValue(text);
        // With `most` 2 the third part ends the work, and the rest is never split.
        if (parts.size() == most) return std::nullopt;
        parts.push_back(std::move(part));
        if (text.empty()) return parts;
        if (text[0] != ',') return std::nullopt;
        text.remove_prefix(1);
    }
}

bool Json::IsText(std::string_view text) {
    return nlohmann::json::accept(text);
}

std::string Json::Text(int indent) const {
    std::string out;
    Write(out, *this, indent, 0);
    return out;
}

const Json& Json::operator[](std::string_view key) const {
    // One shared null stands for whatever is missing, so lookups can be chained without a check
    // between them.
    static const Json none;
    const auto* object = std::get_if<Object>(&value);
    if (!object) return none;
    // From the end: of two equal keys in a text the later one counts.
    auto found = std::find_if(object->rbegin(), object->rend(),
                              [key](const auto& item) { return item.first == key; });
    return found == object->rend() ? none : found->second;
}

Json& Json::operator[](std::string_view key) {
    // Any other kind of value is discarded here. The const lookup then settles which of two equal
    // keys counts, and its address leads to the changeable item; the shared null matches none, so
    // a new key goes to the end. The reference holds only until another key is added, as the items
    // may then move.
    if (!std::holds_alternative<Object>(value)) value = Object();
    const Json& found = std::as_const(*this)[key];
    auto& object = std::get<Object>(value);
    for (auto& item : object) {
        if (&item.second == &found) return item.second;
    }
    return object.emplace_back(key, nullptr).second;
}

const Json::Array& Json::Items() const {
    static const Array none;
    const auto* array = std::get_if<Array>(&value);
    return array ? *array : none;
}

Json::Object& Json::BecomeObject() {
    return value.emplace<Object>();
}
Json::Array& Json::BecomeArray() {
    return value.emplace<Array>();
}

bool Json::ReadNumber(double& out) const {
    if (const auto* whole = std::get_if<int64_t>(&value)) {
        // Beyond 2^53 this may round.
        out = static_cast<double>(*whole);
        return true;
    }
    const auto* number = std::get_if<double>(&value);
    if (number) out = *number;
    return number != nullptr;
}

double Json::Widened(float number) {
    // A plain cast turns 0.1f into 0.10000000149011612. The way through the float's own text
    // avoids these extra digits; the cast is just the starting value.
    std::string text;
    AppendText(text, number);
    double wide = number;
    FromChars(text.data(), text.data() + text.size(), wide);
    return wide;
}

void json::Refuse(std::string* error, const std::string& why) {
    if (error) {
        *error = why;
    } else {
        kLog.Warn("unreadable text: ", why);
    }
}
