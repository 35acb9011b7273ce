/*
 * Explains the golden piece on the wheel: its starred letters shine while a hand slowly draws the
 * first open answer. Beginning a word or touching beside closes the guide, and OnDisable takes
 * back the shine and the hand.
 */
#include "game/vip/starred_guide.h"

#include "engine/core/scene_class.h"
#include "game/level_flow/guides/guide_controller_qz.h"
#include "game/play/board_base.h"
#include "game/play/play_events.h"
#include "game/play/wheel/wheel_base.h"
#include "game/play/wheel/wheel_letter.h"

SCENE_CLASS(StarredGuide, GuideVeil)

void StarredGuide::Explain() {
    WheelBase& wheel = *WheelBase::current;
    Lift(wheel);
    for (const Ref<WheelLetter>& letter : wheel.LetterTexts())
        letter->Shine(letter->IsStarred());
    Say(Text::Key("vip_guideMessage"));
    Open();
    const BoardModel& board = BoardBase::current->Model();
    GuideControllerQZ::OnWheel().Guide(board.answers[board.FirstOpenAnswer()],
                                       GuideControllerQZ::kSlowly);
    Listen(PlayEvents::onWordBegun, [this] { Close(); });
    Listen(touchedBeside, [this] { Close(); });
}

void StarredGuide::OnDisable() {
    GuideVeil::OnDisable();
    // The wheel may be gone before the guide, and then there are no letters left to reset.
    if (!WheelBase::current) return;
    for (const Ref<WheelLetter>& letter : WheelBase::current->LetterTexts())
        letter->Shine(false);
    if (GuideControllerQZ::Instance) GuideControllerQZ::Instance->Cancel();
}
