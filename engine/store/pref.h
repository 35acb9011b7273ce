#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/core/date_time.h"
#include "engine/core/to_text.h"
#include "engine/store/preference_store.h"

// A stored value that reads and writes like a variable:
//     inline constexpr Pref<int> currentWorld{"current_world", 0};
//     if (Prefs::currentWorld > 2) Prefs::currentWorld = 0;
// T is int, bool, float, int64_t, std::string or DateTime (kept as ticks; DateTime{} is none).
// With `auto` and in templates write `.Get()`.
template <class T, class Key = std::string_view>
class Pref {
public:
    using Default = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;
    // Replaces the plain store for a value that does more when it is set; it ends in `Store`.
    using Setter = void (*)(const Pref& pref, const T& value);

    constexpr explicit Pref(Key key, Default defaultValue = {}, Setter setter = nullptr)
        : key_(std::move(key)), default_(defaultValue), setter_(setter) {}

    T Get() const {
        if constexpr (std::is_same_v<T, bool>)
            return CPlayerPrefs::GetBool(key_, default_);
        else if constexpr (std::is_same_v<T, int>)
            return CPlayerPrefs::GetInt(key_, default_);
        else if constexpr (std::is_same_v<T, float>)
            return CPlayerPrefs::GetFloat(key_, default_);
        else if constexpr (std::is_same_v<T, int64_t>)
            return CPlayerPrefs::GetLong(key_, default_);
        else if constexpr (std::is_same_v<T, DateTime>)
            return DateTime{CPlayerPrefs::GetLong(key_, default_.ticks)};
        else
            return CPlayerPrefs::GetString(key_, default_);
    }
    operator T() const { return Get(); }

    void Set(const T& value) const { setter_ ? setter_(*this, value) : Store(value); }
    void operator=(const T& value) const { Set(value); }
    void operator+=(T by) const requires std::is_arithmetic_v<T> { Set(Get() + by); }
    void operator-=(T by) const requires std::is_arithmetic_v<T> { Set(Get() - by); }
    void operator++() const requires std::integral<T> { Set(Get() + 1); }
    void operator--() const requires std::integral<T> { Set(Get() - 1); }

    bool Exists() const { return CPlayerPrefs::HasKey(key_); }
    void Delete() const { CPlayerPrefs::DeleteKey(key_); }
    constexpr const Key& Name() const { return key_; }

    void Store(const T& value) const {
        if constexpr (std::is_same_v<T, bool>)
            CPlayerPrefs::SetBool(key_, value);
        else if constexpr (std::is_same_v<T, int>)
            CPlayerPrefs::SetInt(key_, value);
        else if constexpr (std::is_same_v<T, float>)
            CPlayerPrefs::SetFloat(key_, value);
        else if constexpr (std::is_same_v<T, int64_t>)
            CPlayerPrefs::SetLong(key_, value);
        else if constexpr (std::is_same_v<T, DateTime>)
            CPlayerPrefs::SetLong(key_, value.ticks);
        else
            CPlayerPrefs::SetString(key_, value);
    }

private:
    Key key_;
    Default default_;
    Setter setter_;
};

template <class T, class Key>
void AppendText(std::string& out, const Pref<T, Key>& pref) {
    AppendText(out, pref.Get());
}

// One value for each number: `Prefs::levelStars[level] = 3` is kept under "level_stars_12".
template <class T>
class PrefGroup {
public:
    constexpr explicit PrefGroup(std::string_view prefix, typename Pref<T>::Default fallback = {})
        : prefix_(prefix), default_(fallback) {}

    Pref<T, std::string> operator[](int number) const {
        return Pref<T, std::string>(Join(prefix_, number), default_);
    }

private:
    std::string_view prefix_;
    typename Pref<T>::Default default_;
};

// A moment kept as text, "05-03-2026 00:00:00". DateTime{} is none; so is a text that is no date.
class PrefDateText {
public:
    constexpr explicit PrefDateText(std::string_view key,
                                    std::string_view pattern = "dd-MM-yyyy HH:mm:ss")
        : text_(key), pattern_(pattern) {}

    DateTime Get() const { return DateTime::Parse(text_.Get(), pattern_).value_or(DateTime{}); }
    operator DateTime() const { return Get(); }
    void operator=(DateTime value) const { text_ = value.Text(pattern_); }

private:
    Pref<std::string> text_;
    std::string_view pattern_;
};

// Named functions over one stored value, one line a key: type, names, key, default.
#define PREF_GET(type, getter, key, defaultValue) \
    inline type getter() {                        \
        return Pref<type>{key, defaultValue};     \
    }
#define PREF_SET(type, setter, key)         \
    inline void setter(const type& value) { \
        Pref<type>{key} = value;            \
    }
#define PREF_GET_SET(type, getter, setter, key, defaultValue) \
    PREF_GET(type, getter, key, defaultValue) PREF_SET(type, setter, key)
// A mark that is only ever set.
#define PREF_MARK(getter, setter, key) \
    PREF_GET(bool, getter, key, false) \
    inline void setter() {             \
        Pref<bool>{key} = true;        \
    }
