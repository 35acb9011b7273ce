#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/class_info.h"
#include "engine/core/enum_names.h"
#include "engine/core/signal.h"

// A value as a layout writes it: the text behind the colon.
struct LayoutValue {
    std::string_view text;

    std::vector<std::string_view> Words() const;
};

// Reading one value of each kind that a layout can set. False when the text does not fit.
// A type of a feature's own joins in by a function of this name beside it.
bool ReadValue(const LayoutValue& value, bool& out);
bool ReadValue(const LayoutValue& value, int& out);
bool ReadValue(const LayoutValue& value, float& out);
bool ReadValue(const LayoutValue& value, std::string& out);   // @key is a text of the tables.
bool ReadValue(const LayoutValue& value, Vec2& out);
bool ReadValue(const LayoutValue& value, Sides& out);
bool ReadValue(const LayoutValue& value, Color& out);   // #RRGGBB, an alpha in % may follow.
template <class T>
requires std::is_enum_v<T>
bool ReadValue(const LayoutValue& value, T& out) {
    auto found = EnumFrom<T>(value.text);
    if (found) out = *found;
    return found.has_value();
}

// A member of a class as layouts see it: a field, a reference to another component, a signal, or
// a function. `SetText(std::string)` is also the property `text`.
struct Member {
    std::string_view name;
    bool (*set)(Object& object, const LayoutValue& value) = nullptr;
    bool (*bind)(Object& object, Object& target) = nullptr;       // References; false: other class.
    bool (*bindMany)(Object& object, Object& target) = nullptr;   // Lists of references.
    void (*call)(Object& object, const void* argument) = nullptr;
    const std::type_info* argument = nullptr;   // Of `call`; none: takes none.
    // Signals: joins them to a member function of another object. False: other arguments.
    bool (*connect)(Object& object, Object& listener, const Member& handler,
                    const std::string& constant) = nullptr;
};

namespace members {

// Values that are of use also when they don't fit, such as the path of a missing picture.
template <class T>
constexpr bool IsTakenAnyway = requires {
    requires T::isTakenAnyway;
};

template <class T>
struct IsRef : std::false_type {};
template <class T>
struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};
template <class T>
struct IsRefList : std::false_type {};
template <class T>
struct IsRefList<std::vector<Ref<T>>> : std::true_type {
    using Target = T;
};
template <class T>
struct IsSignal : std::false_type {};
template <class... Args>
struct IsSignal<Signal<Args...>> : std::true_type {};

template <class C, class... Args>
bool Connect(Object& object, Signal<Args...> C::*signal, Object& listener, const Member& handler,
             const std::string& constant) {
    Signal<Args...>& source = static_cast<C&>(object).*signal;
    if (!constant.empty()) {   // `click: OnTab 3`
        if (!handler.set) return false;
        source.Connect(listener, [&listener, &handler, constant](Args...) {
            handler.set(listener, {constant});
        });
        return true;
    }
    if (!handler.call) return false;
    if (!handler.argument) {
        source.Connect(listener,
                       [&listener, &handler](Args...) { handler.call(listener, nullptr); });
        return true;
    }
    if constexpr (sizeof...(Args) == 1) {
        using Arg = std::decay_t<std::tuple_element_t<0, std::tuple<Args...>>>;
        if (*handler.argument != typeid(Arg)) return false;
        source.Connect(listener, [&listener, &handler](Args... args) {
            const Arg& argument = std::get<0>(std::tie(args...));
            handler.call(listener, &argument);
        });
        return true;
    }
    return false;
}

template <auto P>
struct Maker;

template <class C, class T, T C::*P>
requires(!std::is_function_v<T>) struct Maker<P> {
    static Member Make(std::string_view name) {
        Member member{.name = name};
        if constexpr (IsRef<T>::value) {
            member.bind = [](Object& object, Object& target) {
                auto* fitting = dynamic_cast<typename IsRef<T>::Target*>(&target);
                if (fitting) static_cast<C&>(object).*P = fitting;
                return fitting != nullptr;
            };
        } else if constexpr (IsRefList<T>::value) {
            member.bindMany = [](Object& object, Object& target) {
                auto* fitting = dynamic_cast<typename IsRefList<T>::Target*>(&target);
                if (fitting) (static_cast<C&>(object).*P).push_back(fitting);
                return fitting != nullptr;
            };
        } else if constexpr (IsSignal<T>::value) {
            member.connect = [](Object& object, Object& listener, const Member& handler,
                                const std::string& constant) {
                return Connect(object, P, listener, handler, constant);
            };
        } else {
            member.set = [](Object& object, const LayoutValue& value) {
                return ReadValue(value, static_cast<C&>(object).*P);
            };
        }
        return member;
    }
};

template <class C, class R, R (C::*P)()>
struct Maker<P> {
    static Member Make(std::string_view name) {
        return {.name = name,
                .call = [](Object& object, const void*) { (static_cast<C&>(object).*P)(); }};
    }
};

template <class C, class R, class A, R (C::*P)(A)>
struct Maker<P> {
    using Arg = std::decay_t<A>;
    static Member Make(std::string_view name) {
        Member member{.name = name,
                      .call =
                          [](Object& object, const void* argument) {
                              (static_cast<C&>(object).*P)(*static_cast<const Arg*>(argument));
                          },
                      .argument = &typeid(Arg)};
        if constexpr (requires(Arg & out) { ReadValue(LayoutValue{}, out); }) {
            member.set = [](Object& object, const LayoutValue& value) {
                Arg argument{};
                const bool fits = ReadValue(value, argument);
                if (fits || IsTakenAnyway<Arg>) (static_cast<C&>(object).*P)(argument);
                return fits;
            };
        }
        return member;
    }
};

template <class T, class Base>
struct Registration {
    Registration(std::string_view name, std::vector<Member> members) : own(std::move(members)) {
        static_assert(std::is_base_of_v<Base, T>, "SCENE_CLASS names another base");
        ClassInfo& info = MutableClassOf<T>();
        info.name = name;
        info.base = &ClassOf<Base>();
        info.members = own.data();
        info.memberCount = static_cast<int>(own.size());
        ClassInfo::Register(info);
    }

    std::vector<Member> own;
};

}   // namespace members
