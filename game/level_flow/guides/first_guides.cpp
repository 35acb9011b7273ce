/*
 * Three behaviours wait for an event of play and then explain one thing under a veil. Each
 * explanation runs as a routine that waits for PlayHost::Quiet, checks again whether it is still
 * wanted, and marks itself in Prefs before the veil is spawned. The second check matters because
 * the events can come again during the wait, so that several routines may be under way at once.
 */
#include "game/level_flow/guides/first_guides.h"

#include "engine/core/scene_class.h"
#include "engine/ui/button.h"
#include "game/locale/data_multi_language.h"
#include "game/play/board_base.h"
#include "game/play/cell.h"
#include "game/play/found/extra_word.h"
#include "game/play/play_host.h"
#include "game/shell/dialog_controller.h"
#include "game/state/cutils.h"
#include "game/state/prefs_guides.h"
#include "game/ui/guides/guide_veil.h"

SCENE_CLASS(ShortWordsGuide, Behaviour)
SCENE_CLASS(ExtraWordGuide, Behaviour)
SCENE_CLASS(DictionaryGuide, Behaviour)

namespace {

constexpr int kShortestWord = 3;       // Where all that can count do.
constexpr float kWordIsRead = 1;       // Seconds from a found word to what is said about it.
constexpr int kDictionaryLevel = 25;   // Of main levels and packs.

}   // namespace

void ShortWordsGuide::OnStart() {
    Listen(PlayEvents::onBoardEntered, [this] {
        const BoardBase& board = *BoardBase::current;
        // With answers of three letters or more there is nothing to tell, so the shortest one must
        // have at least four.
        if (board.Rules().tellsShortWords && !Prefs::isShowNoXLettersWord &&
            board.Model().ShortestAnswerLength() > kShortestWord)
            Run(Explain());
    });
}

Routine ShortWordsGuide::Explain() {
    co_await PlayHost::Quiet();
    const BoardBase& board = *BoardBase::current;
    // The flag is still unset here, so a later level can try again.
    if (!board.forbiddenContent->Active()) co_return;   // Something else stands there.
    Prefs::isShowNoXLettersWord = true;
    ExtraWord::instance->jar->Show();
    GuideVeil& guide = Owner().Spawn<GuideVeil>("play_guide");
    guide.Shine(*board.forbiddenContent);
    guide.Touch(*board.forbiddenContent);
    // The text gets the longest length that doesn't count: where the shortest answer has 5
    // letters, it says 4.
    guide.Say(DataMultiLanguage::Get("play_level_without_short_words",
                                     board.Model().ShortestAnswerLength() - 1));
    guide.Listen(guide.touchedBeside, [&guide] { guide.Close(); });
    guide.Open();
}

void ExtraWordGuide::OnStart() {
    Listen(PlayEvents::onFirstExtraWord, [this] { Run(Explain()); });
}

// Where the level ends before that, the next one counts as the first.
Routine ExtraWordGuide::Explain() {
    // Here true means that the explanation is still owed. It is set before the wait and cleared
    // after it, so it outlasts a scene that ends in between. Of two waiting routines the first
    // clears it, and the second finds it false and stops.
    Prefs::FirstCollectExtraWord = true;
    co_await PlayHost::Quiet();
    if (!Prefs::FirstCollectExtraWord) co_return;   // By the word before.
    Prefs::FirstCollectExtraWord = false;
    GuideVeil& guide = Owner().Spawn<GuideVeil>("play_guide");
    guide.AskFor(*ExtraWord::instance->jar, Text::Key("extraDialogFirst_messager"));
    guide.Listen(guide.touchedBeside, [&guide] { guide.Close(); });
}

void DictionaryGuide::OnStart() {
    // All of this is asked once, when the scene starts; on other levels nothing listens at all.
    // Language 0 is English.
    if (Prefs::isShowOpendDicInWord || !BoardBase::current->Rules().introducesDictionary ||
        PlayHost::Current().LevelNumber() != kDictionaryLevel || CUtils::GetIDLanguage() != 0)
        return;
    Listen(PlayEvents::onAnswerFound,
           [this](const FoundAnswer& found) { Run(Explain(found.answer)); });
}

Routine DictionaryGuide::Explain(int answer) {
    // Each found answer starts its own routine with its own wait, so a quick player can have
    // several here together. The first to get through sets the flag for the rest.
    co_await Seconds(kWordIsRead);
    co_await PlayHost::Quiet();
    if (Prefs::isShowOpendDicInWord) co_return;   // By the word before.
    Prefs::isShowOpendDicInWord = true;
    const BoardBase& board = *BoardBase::current;
    GuideVeil& guide = Owner().Spawn<GuideVeil>("square_guide");
    const std::vector<int> squares = board.Model().CellsOf(answer);
    for (int square : squares)
        guide.Lift(board.CellAt(square));
    // The whole word is lifted out of the veil, but the touch is asked for on its first square.
    // The answer must therefore have at least one.
    guide.Touch(board.CellAt(squares.front()));
    guide.Say(Text::Key("dictionWordFirst_messager"));
    guide.Open();
    guide.Listen(PlayEvents::onWordsLookedUp, [&guide] { guide.Close(); });
}
