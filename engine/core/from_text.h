#pragma once

#include <fast_float/fast_float.h>

#include <charconv>
#include <concepts>

// `std::from_chars`, for fractions too: phones' standard libraries don't have it for them.
template <class T>
auto FromChars(const char* begin, const char* end, T& value) {
    if constexpr (std::floating_point<T>) {
        return fast_float::from_chars(begin, end, value);
    } else {
        return std::from_chars(begin, end, value);
    }
}
