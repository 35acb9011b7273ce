#pragma once

// Numbers and names are stored and reported, so members keep both.

// Of the weekdays.
enum class TypeEvent { THURSDAY, WEDNESDAY, TUESDAY, MONDAY };

// Events as reports name them.
enum class EventName { CANDY, MONDAY, TUESDAY, WEDNESDAY, THURSDAY, SPECIAL, DAISY };

// The key that a butterfly carries: bronze, silver, gold.
enum class TYPE_BUTTERFLY { ORANGE_BTF, YELLOW_BTF, VIOLET_BTF };
