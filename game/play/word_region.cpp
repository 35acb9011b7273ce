#include "game/play/word_region.h"

#include <algorithm>

#include "engine/anim/tween.h"
#include "engine/core/letters.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/analytics/firebase_analytics_controller.h"
#include "game/play/cell.h"
#include "game/play/drawer_base.h"
#include "game/play/found/word_list_controller.h"
#include "game/play/item_provider.h"
#include "game/play/items/board_bees.h"
#include "game/play/items/board_squirrel.h"
#include "game/play/levels/game_level_loader.h"
#include "game/play/play_host.h"
#include "game/play/solved_level.h"
#include "game/play/wheel_base.h"
#include "game/state/config_controller.h"
#include "game/state/const.h"
#include "game/state/cutils.h"
#include "game/state/cutils_play.h"
#include "game/state/prefs_guides.h"
#include "game/state/prefs_progress.h"
#include "game/state/prefs_reports.h"

SCENE_CLASS(WordRegion, BoardBase, bees, squirrel)

namespace {

constexpr Log kLog{"WordRegion"};
constexpr int kMilestones[] = {10, 20, 40, 80, 100, 200, 300, 1000};

}   // namespace

void WordRegion::OnCreate() {
    BoardBase::OnCreate();
    instance = this;
}

void WordRegion::Load(const GameLevel& level, bool hasBee, bool hasSquirrel) {
    BoardBase::Load(level);
    if (restored_) return;
    hasBee_ = hasBee && Prefs::IsLastLevel();
    hasSquirrel_ = hasSquirrel && Prefs::IsLastLevel();
    for (ItemProvider* items : ItemProvider::All()) {
        if (items->MayPlace(*this)) items_.push_back(items);
    }
}

Position WordRegion::LevelPosition() const {
    return Prefs::CurrentPosition();
}

std::string WordRegion::StoredProgress() {
    if (!Prefs::IsLastLevel()) return {};
    std::string progress = CUtils::GetDataProcessLevel();
    return Fits(progress) ? progress : "";
}

// A saved board may be that of another level or language, or know less than the words found on it.
bool WordRegion::Fits(const std::string& progress) const {
    const int language = Prefs::levelProgressLanguage;
    if (language >= 0 && language != CUtils::GetIDLanguage()) return false;
    const Position at = LevelPosition();
    const size_t letters = Prefs::GetPanWordIndexes(at.world, at.subWorld, at.level).size();
    const int onWheel = Letters::Length(SplitLevelText(level_.word).front());
    if (letters != 0 && static_cast<int>(letters) != onWheel) return false;
    std::vector<std::string> found;
    for (const WordModel& answer : WordListController::GetAnswerProcess()) {
        if (!answer.isDaily && answer.At() == at) found.push_back(answer.word);
    }
    return model_.Agrees(progress, found);
}

void WordRegion::StoreProgress(const std::string& progress) {
    if (!Prefs::IsLastLevel()) return;
    CUtils::SetDataProcessLevel(progress);
    Prefs::levelProgressLanguage = CUtils::GetIDLanguage();
}

void WordRegion::ClearLevelProgress() {
    if (!Prefs::IsLastLevel()) return;
    for (const char* key : {"level_progress", "level_progress_language", "pumpkin_progress"})
        CPlayerPrefs::DeleteKey(key);
    WordListController::ClearExtraWordProcess();   // Or they would make the next board look stale.
}

void WordRegion::ResetSavedGame() {
    kLog.Info("RESET SAVED GAME!!!!");
    ClearLevelProgress();
    ConfigController::instance.playMode = PlayMode::MAIN;
    CUtils::LoadScene(Const::INDEX_SCENE_MAIN);
}

void WordRegion::OnShown() {
    squirrel->Appear();
    for (ItemProvider* items : items_)
        items->Place(*this);
    SaveLevelProgress();
    if (Prefs::isShowNoXLettersWord || model_.ShortestAnswerLength() < 4)
        After(0.5f, [this] { BuildSquirrel(); });
    else
        After(0.3f, [] { PlayHost::Current().ShowNoXLettersWord(); });
}

void WordRegion::BuildSquirrel() {
    if (std::exchange(hasSquirrel_, false)) {
        squirrel->Place();
        SaveLevelProgress();
    }
    PlayHost::Current().WordRegionLoadDone(hasBee_);
}

void WordRegion::CheckBuildBee() {
    if (hasBee_) BuildBee(false, false);
}

void WordRegion::BuildBee(bool /*fromDialog*/, bool fromRewardbeeDialog) {
    bees->Send(fromRewardbeeDialog, [this] {
        SaveLevelProgress();
        if (levelComplete_) return;
        PlayHost::Current().LockInput(false);
        if (DrawerBase::current) DrawerBase::current->isTouch = true;
    });
}

void WordRegion::CountSwipe() {
    ++Prefs::CountSwipeOnLevel;
}

void WordRegion::LettersShown() {
    squirrel->LayCoins();
}

void WordRegion::OnFull() {
    SolvedLevel::Note();
    const int level = ConfigController::GetLevelCurrent() + 1;
    if (Prefs::IsLastLevel()) {
        if (level == 1) {
            CUtils::SetIsShowGuideLevelOne(true);
            FirebaseAnalyticsController::SendEventTutorialComplete();
        }
        if (std::ranges::find(kMilestones, level) != std::end(kMilestones))
            FirebaseAnalyticsController::SendEvent(Join("level_finish_", level));
    }
    Prefs::PushStartMain = false;
    CallLater("LevelEnd", 1.5f, [this, level] {
        FirebaseAnalyticsController::LevelEnd(level, Prefs::AttemptsPlayMain,
                                              static_cast<int>(model_.answers.size()),
                                              Prefs::CountSwipeOnLevel);
        Prefs::CountSwipeOnLevel = 0;
    });
}

void WordRegion::HideLetter() {
    PlayHost& host = PlayHost::Current();
    host.IncreaseLevel();
    SolvedLevel::Advance();   // If the scene hasn't.
    if (!host.ShowInterstitialEndLevel()) LeaveThenComplete(EntranceSeconds());
}

void WordRegion::HideUI() {
    LeaveThenComplete(std::clamp(0.05f * static_cast<float>(cells_.size()), 0.8f, 1.3f));
}

void WordRegion::LeaveThenComplete(float seconds) {
    PlayHost::Current().HideHeader(0.2f);
    ScaleAll(seconds);
    CallLater("OnComplete", 0.5f, [] {
        if (WheelBase::current) WheelBase::current->ShrinkLetters();
        PlayHost::Current().OnComplete();
    });
}

void WordRegion::HideUI(std::function<void(float)> callback) {
    bees->Hide();   // Or they would open the input when they have gone.
    if (DrawerBase::current) DrawerBase::current->isTouch = false;
    PlayHost::Current().HideHeader(0.2f);
    ScaleAll(0.8f);
    CallLater("HideCanvas", 0.5f, [callback] {
        if (Component* canvas = PlayHost::Current().MainCanvas()) FadeTo(*canvas, 0, 0.4f);
        callback(1.05f);
    });
}
