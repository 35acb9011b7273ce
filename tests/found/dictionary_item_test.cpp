/*
 * Tests how definitions become text, whether the built meanings are whole, and what the dictionary
 * item shows for a word. A loopback server stands in for the definitions service. The item finds
 * it through settings.json, which has to be written before the item opens, and the frames after
 * LoadDictionary give the answer time to arrive.
 */
#include "game/play/found/dictionary_item.h"

#include <gtest/gtest.h>

#include "engine/core/resources.h"
#include "engine/draw/label.h"
#include "engine/net/http.h"
#include "engine/store/database.h"
#include "game/play/found/wordnik_manager.h"
#include "game/state/cutils_play.h"
#include "tests/net/loopback_server.h"
#include "tests/test_stage.h"

namespace {

// Knows "tea", and "no" without a meaning.
std::string Serve(const std::string& request) {
    // The search heeds case, so "TEA" gets its meaning only when the item asks in lower case.
    if (request.find("/v4/word.json/tea/definitions?") != std::string::npos) {
        return LoopbackServer::Answer(
            "200 OK", R"([{"text":"A <em>hot</em> drink.","partOfSpeech":"noun"}])");
    }
    if (request.find("/no/") != std::string::npos) return LoopbackServer::Answer("200 OK", "[]");
    return LoopbackServer::Answer("404 Not Found", "");
}

}   // namespace

TEST(WordnikManager, NumbersWhatHasAPartOfSpeech) {
    const std::vector<Definition> definitions = {
        {.text = "skipped", .attributionText = "from <b>A</b>"},
        {.text = R"(To look.\nTwice.)", .partOfSpeech = "verb"},
        {.text = "", .partOfSpeech = "noun"},
        {.text = "A <xref>look</xref>", .partOfSpeech = "noun"},
    };
    // The first entry has no part of speech and gets no number, but its attribution still closes
    // the text. The third has no text and is passed over, so "A look" is number 2. The raw string
    // holds a backslash and an n, which must become a line break.
    EXPECT_EQ(WordnikManager::FormatDataDefinitions(definitions),
              "1. (verb) To look.\nTwice.\n\n2. (noun) A look\n\n"
              "<size=23><color=#7A6C5C>from A</color></size>");
    // An attribution with no numbered meaning above it gives no text.
    EXPECT_EQ(WordnikManager::FormatDataDefinitions({definitions[0]}), "");
}

TEST(DictionaryItem, HasWholeMeanings) {
    Database meanings = Database::OpenToRead(Resources::Made() / "meanings.db");
    // Finds meanings that break off or have unequal numbers of brackets: "a (b" is 3 long without
    // "(" but 4 without ")". Underscores are sought with instr because LIKE takes them for any
    // character.
    Statement cut = meanings.Prepare(
        "SELECT base, text FROM meaning WHERE text LIKE '%e.g.' OR text LIKE '%(' OR "
        "instr(text, '_') OR instr(base, '_') OR "
        "length(replace(text, '(', '')) != length(replace(text, ')', ''))");
    for (cut.Start(); cut.Next();)
        ADD_FAILURE() << cut.Text(0) << ": " << cut.Text(1);
}

TEST(DictionaryItem, TellsWhatAWordMeansOrWhyNot) {
    LoopbackServer server(Serve);
    struct Case {
        std::string word;
        bool asksServer;
        bool offline;
        int language;
        std::string shown;
    };
    for (const Case& c :
         {Case{"TEA", true, false, 0, "1. (noun) A hot drink.\n\n"},
          {"no", true, false, 0, "dictionaryDialog_error_message_0"},
          {"xyz", true, false, 0, "dictionaryDialog_error_message_0"},
          {"tea", true, true, 0, "dictionaryDialog_error_message_1"},
          {"Went", false, true, 0, "1. (verb) Form of “go”\n\n2. (verb) Change loc"},
          {"planes", false, true, 0, "1. (noun) Plural of “plane”"},
          {"sited", false, true, 0, "1. (verb) Form of “site”"},
          {"comics", false, true, 0, "1. (noun) Plural of “comic strip”"},
          {"selfie", false, true, 0, "1. (noun) A photo that someone takes of"},
          {"lied", false, true, 0, "1. (verb) Form of “lie”\n\n2. (verb) To say what isn’t true"},
          {"pet", false, true, 0,
           "1. (noun) A domesticated animal kept for companionship or amusement"},
          {"xyz", false, true, 0, "dictionaryDialog_error_message_0"},
          {"tea", true, false, 1, "wordlist_not_support_dictionary"}}) {
        SCOPED_TRACE(c.shown);
        TestStage stage;
        // Without this setting the item answers from the built meanings. That is why an unknown
        // word offline gives message 0 there, but message 1 when a server was to be asked.
        if (c.asksServer) {
            Files::Write("settings.json", Join(R"({"definitionsServer":")", server.Url(""), "\"}"));
        }
        CUtils::SetIDLanguage(c.language);
        Http::offline = c.offline;
        auto& item = stage.Open<DictionaryItem>("dictionary_item");
        item.LoadDictionary(c.word);
        stage.Frames(3);
        // The flag is global and would otherwise reach the next case.
        Http::offline = false;
        const Text& text = item._contentText->GetText();
        // Messages are compared by their key and meanings by the text shown. Only the beginning
        // counts, so a case may stop in the middle of a meaning.
        const std::string shown = text.key.empty() ? item._contentText->ShownText() : text.key;
        EXPECT_EQ(shown.substr(0, c.shown.size()), c.shown);
        EXPECT_FALSE(item.loadPanel->ActiveSelf());
    }
}

TEST(DictionaryItem, ForgetsAnAnswerForTheWordBefore) {
    LoopbackServer server(Serve);
    TestStage stage;
    Files::Write("settings.json", Join(R"({"definitionsServer":")", server.Url(""), "\"}"));
    auto& item = stage.Open<DictionaryItem>("dictionary_item");
    item.LoadDictionary("tea");
    // No frame has run yet, so the answer for "tea" is still to come when the word changes. It
    // must not replace the message for "xyz".
    item.LoadDictionary("xyz");
    stage.Frames(3);
    EXPECT_EQ(item._contentText->GetText().key, "dictionaryDialog_error_message_0");
}
