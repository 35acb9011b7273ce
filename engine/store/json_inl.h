// Templates of json.h.
#pragma once

namespace json {

template <class T>
concept Record = requires(T record) {
    record.JsonFields();
};
template <class T>
concept Optional = requires(T value) {
    value.has_value();
    *value;
};
template <class T>
concept Map = requires {
    typename T::mapped_type;
};

// Calls `visit` with the key and value of each field.
template <class T, class Visit>
void ForFields(T& record, Visit visit) {
    std::string_view names = std::remove_const_t<T>::kJsonNames;
    // Cuts one name off the front. From "id, default_" it takes "id" and drops 4 characters, then
    // takes "default_" and returns "default". After the last name there is no comma, and the min
    // calls turn npos into the end of the text.
    auto next = [&names] {
        size_t comma = std::min(names.find(','), names.size());
        std::string_view name = names.substr(0, comma);
        names.remove_prefix(std::min(names.size(), names.find_first_not_of(' ', comma + 1)));
        if (name.ends_with('_')) name.remove_suffix(1);
        return name;
    };
    // The comma fold runs from left to right, so the first name meets the first field and so on.
    std::apply([&](auto&... fields) { (visit(next(), fields), ...); }, record.JsonFields());
}

// Hands the reason to the caller, or logs it when nobody asks.
void Refuse(std::string* error, const std::string& why);

}   // namespace json

template <class T>
requires(!std::same_as<std::remove_cvref_t<T>, Json>) Json::Json(const T& from) {
    // The order of the cases matters: bool is also integral and std::string is also a range, so
    // the narrower case must come first. Fields and items pass through this constructor again,
    // each with its own type.
    if constexpr (std::same_as<T, std::nullptr_t>) {
        // Null already.
    } else if constexpr (std::same_as<T, bool>) {
        value = from;
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
        value = static_cast<int64_t>(from);
    } else if constexpr (std::same_as<T, float>) {
        value = Widened(from);
    } else if constexpr (std::floating_point<T>) {
        value = static_cast<double>(from);
    } else if constexpr (std::convertible_to<T, std::string_view>) {
        // Takes string literals and char pointers as well.
        value = std::string(std::string_view(from));
    } else if constexpr (std::same_as<T, Vec2>) {
        BecomeObject() = {{"x", from.x}, {"y", from.y}};
    } else if constexpr (json::Record<T>) {
        Object& object = BecomeObject();
        json::ForFields(from, [&object](std::string_view key, const auto& field) {
            object.emplace_back(key, field);
        });
    } else if constexpr (json::Optional<T>) {
        // An empty optional stays null.
        if (from) *this = Json(*from);
    } else if constexpr (json::Map<T>) {
        Object& object = BecomeObject();
        for (const auto& [key, item] : from)
            object.emplace_back(key, item);
    } else {
        static_assert(std::ranges::range<T>, "this type needs JSON_FIELDS");
        Array& array = BecomeArray();
        for (const auto& item : from)
            array.emplace_back(Json(item));
    }
}

template <class T>
bool Json::Read(T& out) const {
    if constexpr (std::same_as<T, Json>) {
        out = *this;
        return true;
    } else if constexpr (std::same_as<T, bool> || std::same_as<T, std::string>) {
        const T* found = std::get_if<T>(&value);
        if (found) out = *found;
        return found != nullptr;
    } else if constexpr (std::integral<T>) {
        if (const auto* whole = std::get_if<int64_t>(&value)) {
            if (!std::in_range<T>(*whole)) return false;
            out = static_cast<T>(*whole);
            return true;
        }
        // Only a double or no number at all gets this far. 3.7 is cut to 3, and the second Read
        // checks the range, so 300.0 doesn't fit a uint8_t. From 2^53 on, doubles can't tell
        // neighbouring whole numbers apart, so these are refused.
        double number;
        if (!ReadNumber(number) || std::abs(number) >= 0x1p53) return false;
        return Json(static_cast<int64_t>(number)).Read(out);
    } else if constexpr (std::is_enum_v<T>) {
        // Starts from the present value, so that writing it back after a failed read changes
        // nothing. A number that matches no enumerator is taken too.
        auto number = static_cast<std::underlying_type_t<T>>(out);
        bool fits = Read(number);
        out = static_cast<T>(number);
        return fits;
    } else if constexpr (std::floating_point<T>) {
        double number;
        if (!ReadNumber(number)) return false;
        out = static_cast<T>(number);
        return true;
    } else if constexpr (std::same_as<T, Vec2>) {
        // The single | runs both reads; with || a fitting x would leave y unread. One is enough:
        // {"x":1} sets x, keeps y and returns true.
        return std::holds_alternative<Object>(value) &&
               ((*this)["x"].Read(out.x) | (*this)["y"].Read(out.y));
    } else if constexpr (json::Record<T>) {
        if (!std::holds_alternative<Object>(value)) return false;
        // The results of the single reads are dropped: any object counts as a record, even an
        // empty one.
        json::ForFields(out,
                        [this](std::string_view key, auto& field) { (*this)[key].Read(field); });
        return true;
    } else if constexpr (json::Optional<T>) {
        // Null doesn't empty an optional that holds something. The item is read into a fresh
        // value, so a failure leaves `out` alone.
        if (IsNull()) return false;
        typename T::value_type item{};
        if (!Read(item)) return false;
        out = std::move(item);
        return true;
    } else if constexpr (json::Map<T>) {
        const auto* object = std::get_if<Object>(&value);
        if (!object) return false;
        // Old entries go only once the value is known to be an object. An item that doesn't fit
        // still gets an entry, and of two equal keys the later is read over the earlier.
        out.clear();
        for (const auto& [key, item] : *object)
            item.Read(out[key]);
        return true;
    } else {
        if (!std::holds_alternative<Array>(value)) return false;
        // For ints, [1,"x",3] becomes 1, 0, 3.
        out.clear();
        for (const Json& item : Items()) {
            typename T::value_type made{};   // What doesn't fit keeps its place as a default.
            item.Read(made);
            out.push_back(std::move(made));
        }
        return true;
    }
}

template <class T>
std::optional<T> FromJson(std::string_view text, std::string* error) {
    auto json = Json::Parse(text, error);
    if (!json) return std::nullopt;
    // Its defaults remain where the text has no fitting key.
    T record{};
    if (json->Read(record)) return record;
    json::Refuse(error, "it holds another kind of value");
    return std::nullopt;
}
