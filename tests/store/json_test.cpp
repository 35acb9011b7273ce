/*
 * Checks how records become JSON and come back, by way of two sample types whose fields are listed
 * with JSON_FIELDS. ToJson and FromJson are tested as a pair, then FromJson alone on texts that
 * are incomplete, mistyped or broken. JsonParts is tested apart from them: it splits a text one
 * level deep and leaves the parts unread.
 */
#include "engine/store/json.h"

#include <gtest/gtest.h>

namespace {

enum class Mood { Calm, Merry };

struct Player {
    std::string name;
    Vec2 place;
    bool operator==(const Player&) const = default;
    JSON_FIELDS(name, place)
};

// Most defaults differ from zero or empty, so a field that was wrongly reset on reading shows up.
// The underscore in default_ avoids the keyword and is dropped in the text.
struct Team {
    int id = 7;
    bool open = true;
    // Has to be written as 0.1, not with the further digits it gets when widened to a double.
    float share = 0.1f;
    int64_t ticks = 639'000'000'000'000'000;
    Mood mood = Mood::Merry;
    std::string name = "Ann";
    std::vector<Player> members;
    std::optional<int> rank;
    std::map<std::string, int> scores;
    std::string default_ = "x";
    bool operator==(const Team&) const = default;
    JSON_FIELDS(id, open, share, ticks, mood, name, members, rank, scores, default_)
};

}   // namespace

TEST(Json, WritesFieldsInOrderAndReadsThemBack) {
    Team team{.members = {{"Bö\n\"\x01", {1, 0.5f}}}, .scores = {{"a", 1}}};
    std::string text = ToJson(team);
    EXPECT_EQ(text,
              R"({"id":7,"open":true,"share":0.1,"ticks":639000000000000000,"mood":1,"name":"Ann",)"
              R"("members":[{"name":"Bö\n\"\u0001","place":{"x":1.0,"y":0.5}}],"rank":null,)"
              R"("scores":{"a":1},"default":"x"})");
    EXPECT_EQ(FromJson<Team>(text), team);
    EXPECT_EQ(ToJson(Player{}, 4),
              "{\n    \"name\": \"\",\n    \"place\": {\n        \"x\": 0.0,\n        \"y\": 0.0\n"
              "    }\n}");
}

TEST(Json, KeepsDefaultsForWhatIsMissingOrOfAnotherKind) {
    // A value that doesn't fit leaves its field alone: 3000000000 is above the 2147483647 of an
    // int, so id stays 7. Of two equal keys the last one counts. A wrong element of a list still
    // takes its place, as a default Player.
    const std::pair<const char*, Team> cases[] = {
        {"{}", {}},
        {R"({"unknown":{"a":[1]},"id":8})", {.id = 8}},
        {R"({"id":1,"id":2})", {.id = 2}},
        {R"({"id":"8","name":5,"members":{},"open":null})", {}},
        {R"({"id":3000000000})", {}},
        {R"({"id":8.0,"share":2})", {.id = 8, .share = 2}},
        {R"({"members":[5,{"name":"Bo"}]})", {.members = {{}, {"Bo", {}}}}},
    };
    for (const auto& [text, team] : cases)
        EXPECT_EQ(FromJson<Team>(text), team) << text;
}

TEST(Json, RefusesWhatIsNoRecord) {
    // A parser that calls itself for each bracket without a limit would run out of stack here.
    const std::string deep(100'000, '[');
    // A list and null are valid JSON, but no record. The byte 0xff occurs nowhere in UTF-8.
    for (const std::string& text :
         {std::string(), std::string("{"), std::string("[1]"), std::string("null"),
          std::string("{\"id\":1} x"), std::string("{\"name\":\"\xff\"}"), deep}) {
        std::string error;
        EXPECT_FALSE(FromJson<Team>(text, &error)) << text.substr(0, 20);
        EXPECT_FALSE(error.empty());
    }
    // Damaged letters are written as such, so that the record stays readable.
    EXPECT_EQ(FromJson<Player>(ToJson(Player{.name = "a\xff"}))->name, "a\uFFFD");
}

TEST(Json, GivesPartsAsTheyStand) {
    // Writes the parts as key=text; in a row, with nothing before the sign for elements of a list.
    // The 3 is the most parts allowed, so a list of four gives none.
    const auto partsOf = [](const char* text) {
        std::string all;
        const auto parts = JsonParts(text, 3);
        if (!parts) return std::string("none");
        for (const JsonPart& part : *parts)
            all += Join(part.key, '=', part.text, ';');
        return all;
    };
    const std::pair<const char*, const char*> cases[] = {
        {R"({"a":[0,{"b":"]"}],"\u0063":"\"}","d":1.50})", R"(a=[0,{"b":"]"}];c="\"}";d=1.50;)"},
        {" [ 1 ,2] ", "= 1 ;=2;"},
        {"{}", ""},
        {"[]", ""},
        {"[1,2,3,4]", "none"},
        {"7", "none"},
        {"[", "none"},
        {"{[1]:2}", "none"},
        {"[1}", "none"},
        {R"(["a)", "none"},
    };
    for (const auto& [text, parts] : cases)
        EXPECT_EQ(partsOf(text), parts) << text;
}
