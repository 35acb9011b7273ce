#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>
#include <optional>
#include <string_view>
#include <utility>

// Names of enum members as the code spells them, for members from 0 to 159. Stored keys and
// layouts hold these names, so a member that is stored keeps its spelling.
namespace enum_names {

template <auto V>
constexpr std::string_view Name() {
    std::string_view text = __PRETTY_FUNCTION__;
    size_t begin = text.find("V = ") + 4;
    text = text.substr(begin, text.find_first_of(";]", begin) - begin);
    if (text[0] == '(' || (text[0] >= '0' && text[0] <= '9') || text[0] == '-') return {};
    size_t scope = text.rfind("::");
    return scope == std::string_view::npos ? text : text.substr(scope + 2);
}

template <class E, int... I>
constexpr auto Table(std::integer_sequence<int, I...>) {
    // Of an enum that is only declared, all names would be "".
    static_assert((... || !Name<static_cast<E>(I)>().empty()), "include the enum's members");
    return std::array<std::string_view, sizeof...(I)>{Name<static_cast<E>(I)>()...};
}

template <class E>
inline constexpr auto kNames = Table<E>(std::make_integer_sequence<int, 160>());

}   // namespace enum_names

template <class E>
constexpr std::string_view EnumName(E value) {
    auto index = static_cast<size_t>(value);
    return index < enum_names::kNames<E>.size() ? enum_names::kNames<E>[index] : "";
}

template <class E>
constexpr std::optional<E> EnumFrom(std::string_view name) {
    for (size_t i = 0; i < enum_names::kNames<E>.size(); ++i) {
        if (!name.empty() && enum_names::kNames<E>[i] == name) return static_cast<E>(i);
    }
    return std::nullopt;
}

// A table that has one row for each member, but for the others:
//     static_assert(HasEach(kVideos, &Video::kind), "each kind of video wants its row");
template <class Row, size_t N, class E>
constexpr bool HasEach(const Row (&rows)[N], E Row::*member, std::initializer_list<E> others = {}) {
    for (int i = 0; !EnumName(static_cast<E>(i)).empty(); ++i) {
        const E value = static_cast<E>(i);
        if (std::ranges::count(rows, value, member) + std::ranges::count(others, value) != 1)
            return false;
    }
    return true;
}
