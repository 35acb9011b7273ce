#pragma once

#include <map>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/math.h"

// Makes a plain record of a struct; it stands behind the fields:
//   struct Team {
//       int id = 0;
//       std::vector<std::string> members;
//       JSON_FIELDS(id, members)
//   };
//   std::string text = ToJson(team);                            // {"id":7,"members":["Ann"]}
//   std::optional<Team> read = FromJson<Team>(text);
// Keys are the fields' names in this order (`default_` is the key "default"). On reading, a key
// that is missing or holds another kind of value leaves its field as it is, and others are skipped.
#define JSON_FIELDS(...)                                         \
    static constexpr std::string_view kJsonNames = #__VA_ARGS__; \
    auto JsonFields() {                                          \
        return std::tie(__VA_ARGS__);                            \
    }                                                            \
    auto JsonFields() const {                                    \
        return std::tie(__VA_ARGS__);                            \
    }

// Any JSON value, for texts that no record describes.
class Json {
public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;   // In the order of the text.

    std::variant<std::nullptr_t, bool, int64_t, double, std::string, Array, Object> value;

    Json() = default;
    // Neither these nor `Become...` are inline: g++ 12 would warn of uninitialised members.
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();
    template <class T>
    requires(!std::same_as<std::remove_cvref_t<T>, Json>) Json(const T& from);

    // None when the text is no JSON. Then `error` says why; without it that is logged.
    static std::optional<Json> Parse(std::string_view text, std::string* error = nullptr);
    static bool IsText(std::string_view text);   // Whether it can be parsed; takes no memory.
    std::string Text(int indent = 0) const;      // Without an indent there are no blanks.

    const Json& operator[](std::string_view key) const;   // Null when there is no such key.
    Json& operator[](std::string_view key);               // Adds it.
    bool IsNull() const { return value.index() == 0; }
    const Array& Items() const;   // Empty for what is no array.
    template <class T>
    T Get(T otherwise = {}) const {
        Read(otherwise);
        return otherwise;
    }
    template <class T>
    bool Read(T& out) const;   // False, and `out` as it was, when it holds something else.

    bool operator==(const Json&) const = default;

private:
    Object& BecomeObject();
    Array& BecomeArray();
    bool ReadNumber(double& out) const;
    static double Widened(float number);   // 0.1f as 0.1.
};

// The members of an object or the items of an array, each as it stands in the text. A tree takes
// many times as much memory: what anybody may send is read part by part.
struct JsonPart {
    std::string key;
    std::string_view text;   // Not yet known to be any JSON.
};
// None when it is neither, or has more than `most`.
std::optional<std::vector<JsonPart>> JsonParts(std::string_view text, size_t most);

template <class T>
std::string ToJson(const T& record, int indent = 0) {
    return Json(record).Text(indent);
}

// None when the text is no JSON or something else than a T, as for `Json::Parse`.
template <class T>
std::optional<T> FromJson(std::string_view text, std::string* error = nullptr);

#include "engine/store/json_inl.h"
