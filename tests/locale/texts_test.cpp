#include "engine/core/texts.h"

#include <gtest/gtest.h>

#include <fstream>
#include <regex>
#include <set>

#include "engine/core/resources.h"
#include "game/locale/data_multi_language.h"

namespace {

// Values, tags and sprites of a text, in any order. Languages may break lines elsewhere and put
// other words in colour, but not lose one of these.
std::multiset<std::string> MarksOf(std::string_view text) {
    static const std::regex mark(R"(\{\d(:D2)?\}|</?(color|size|b|sprite)[^>]*>)");
    std::multiset<std::string> marks;
    std::string line(text);
    for (std::sregex_iterator it(line.begin(), line.end(), mark), end; it != end; ++it)
        marks.insert(it->str());
    return marks;
}

}   // namespace

TEST(Texts, AgreeInTheirThreeLanguages) {
    for (std::string_view key : DataMultiLanguage::Keys()) {
        SCOPED_TRACE(key);
        std::string_view english = *DataMultiLanguage::Find(0, key);
        for (int language : {1, 2}) {
            std::string_view other = *DataMultiLanguage::Find(language, key);
            EXPECT_EQ(MarksOf(other), MarksOf(english)) << other;
            EXPECT_EQ(other.empty(), english.empty()) << other;
        }
    }
}

// Else a line may begin with one.
TEST(Texts, SetFrenchSignsBehindNoBreakSpaces) {
    static const std::regex mark(R"(\{[^}]*\}|<[^>]*>|https?:\S+)");
    static const std::regex sign("(^|[^\xA0\xAF!?])[!?;:]");   // The last bytes of both spaces.
    for (std::string_view key : DataMultiLanguage::Keys()) {
        const std::string french(*DataMultiLanguage::Find(1, key));
        EXPECT_FALSE(std::regex_search(std::regex_replace(french, mark, "x"), sign)) << french;
    }
}

// A row that is cut short or has a tab too many would lose a language in silence.
TEST(Texts, StandInFourColumnsWithKeysOfTheirOwn) {
    std::ifstream file(Resources::Root() / "assets/texts.tsv");
    std::set<std::string> keys;
    static const std::regex escape(R"(\\[^n])");
    for (std::string line; std::getline(file, line);) {
        SCOPED_TRACE(line);
        EXPECT_FALSE(std::regex_search(line, escape)) << "only \\n is known";
        EXPECT_EQ(std::ranges::count(line, '\t'), 3);
        EXPECT_TRUE(keys.insert(line.substr(0, line.find('\t'))).second) << "a key twice";
    }
    EXPECT_GT(keys.size(), 800u);
}

// Layouts are checked when they load; keys in the code only here.
TEST(Texts, HaveEveryKeyThatTheCodeAsksFor) {
    static const std::regex use(
        R"re((?:Text::Key|SetKey|DataMultiLanguage::Get|DataMultiLanguage::GetIn)\((?:[\w:.\->]+, )?"(\w+)")re");
    for (const auto& entry :
         std::filesystem::recursive_directory_iterator(Resources::Root() / "game")) {
        if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
        std::ifstream file(entry.path());
        std::string code{std::istreambuf_iterator<char>(file), {}};
        for (std::sregex_iterator it(code.begin(), code.end(), use), end; it != end; ++it)
            EXPECT_TRUE(DataMultiLanguage::Find(0, (*it)[1].str()))
                << entry.path() << ": " << (*it)[1];
    }
}

TEST(Texts, TakeTheirValues) {
    EXPECT_EQ(DataMultiLanguage::GetIn(0, "saleTextTimeEnds", 1, 123, 9),
              "LIMITED TIME : 01 hrs  123 mins  09 secs");
    std::string lost = DataMultiLanguage::GetIn(
        0, "loseMiniGame_message1", 30, DataMultiLanguage::GetIn(0, "loseMiniGame_message3"));
    EXPECT_TRUE(lost.starts_with("You are so close!")) << lost;
    EXPECT_NE(lost.find("Use 30 coins"), lost.npos) << lost;
    EXPECT_EQ(DataMultiLanguage::Format("{} {x} {1} {0}", "{0}"), "{} {x} {1} {0}");
}
