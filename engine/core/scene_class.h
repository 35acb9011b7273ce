#pragma once

#include "engine/core/member.h"

// Makes a class known to layouts: SCENE_CLASS(WinDialog, Dialog, title, next, OnNext) names it,
// its base, and all that a layout may set, fill or call. It stands in the class's source file.
#define SCENE_CLASS(Type, Base, ...)                                  \
    static const members::Registration<Type, Base> kRegistered##Type{ \
        #Type, {__VA_OPT__(SCENE_EACH(Type, __VA_ARGS__))}};

#define SCENE_MEMBER(Type, member) members::Maker<&Type::member>::Make(#member),

// Repeats SCENE_MEMBER for each name; the nested expansions allow some 250 of them.
#define SCENE_PARENS ()
#define SCENE_EXPAND(...) SCENE_EXPAND4(SCENE_EXPAND4(SCENE_EXPAND4(SCENE_EXPAND4(__VA_ARGS__))))
#define SCENE_EXPAND4(...) SCENE_EXPAND3(SCENE_EXPAND3(SCENE_EXPAND3(SCENE_EXPAND3(__VA_ARGS__))))
#define SCENE_EXPAND3(...) SCENE_EXPAND2(SCENE_EXPAND2(SCENE_EXPAND2(SCENE_EXPAND2(__VA_ARGS__))))
#define SCENE_EXPAND2(...) SCENE_EXPAND1(SCENE_EXPAND1(SCENE_EXPAND1(SCENE_EXPAND1(__VA_ARGS__))))
#define SCENE_EXPAND1(...) __VA_ARGS__
#define SCENE_EACH(Type, ...) __VA_OPT__(SCENE_EXPAND(SCENE_EACH_STEP(Type, __VA_ARGS__)))
#define SCENE_EACH_STEP(Type, first, ...) \
    SCENE_MEMBER(Type, first)             \
    __VA_OPT__(SCENE_EACH_AGAIN SCENE_PARENS(Type, __VA_ARGS__))
#define SCENE_EACH_AGAIN() SCENE_EACH_STEP
