/*
 * Shows two butterflies of one size and the larger one that they become, and plays their union.
 * `ShowDialog` sets up the figures, texts and buttons, and undoes what an earlier `Unite` left
 * behind. `Unite` only animates: the counts of butterflies aren't touched here, and the buttons'
 * handlers lie outside this code.
 */
#include "game/garden/merge_dialog.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/particles.h"
#include "engine/ui/button.h"
#include "game/garden/butterflies_garden_controller.h"
#include "game/garden/butterfly_figure.h"
#include "game/locale/data_multi_language.h"
#include "game/ui/sound.h"

SCENE_CLASS(MergeDialog, GardenPanel, message, footer, pair, pairStars, arrowMerge, merged,
            mergedStars, sparkles, mergeButton, mergeAllButton, MergeClick, MergeAllClick)

namespace {

constexpr float kMeet = 0.4f;
constexpr float kAdmired = 0.7f;

constexpr std::string_view kSizes[] = {"butterfly_small", "butterfly_medium", "butterfly_large"};

}   // namespace

// `tier` must be 0 or 1: the result is read at `tier + 1`, and `kSizes` ends at 2.
void MergeDialog::ShowDialog(int garden, int type, int tier, bool hasMore) {
    Come();
    const std::string& name = ButterfliesGardenController::GetDefaultName(type, garden);
    message->SetText("2 × " + DataMultiLanguage::Get(kSizes[tier], name));
    footer->SetText(DataMultiLanguage::Get(kSizes[tier + 1], name));
    for (int i = 0; i < 2; ++i) {
        pair[i]->SetKind(garden, type);
        // Set anew each time, since a `Unite` that was cut short could leave them away from their
        // places.
        pair[i]->position = {i == 0 ? -134.0f : 134.0f, pair[i]->position.y};
        pair[i]->Show();
        ShowStars(*pairStars[i], tier);
    }
    merged->SetKind(garden, type);
    merged->scale = {1, 1};
    // `Unite` changes these two for `merged` but not for the pair, which therefore still has the
    // calm values.
    merged->beats = pair[0]->beats;   // No longer excited.
    merged->folds = pair[0]->folds;
    merged->Show();
    ShowStars(*mergedStars, tier + 1);
    arrowMerge->Show();
    mergeButton->Show();
    mergeAllButton->SetActive(hasMore);
}

Routine MergeDialog::Unite() {
    mergeButton->Hide();
    mergeAllButton->Hide();
    arrowMerge->Hide();
    const Vec2 meeting = merged->WorldPosition();
    std::vector<Vec2> places;
    for (const Ref<ButterflyFigure>& butterfly : pair) {
        // Noted before the flight starts, and in local terms, while the flight itself goes by
        // world positions.
        places.push_back(butterfly->position);
        MoveWorldTo(*butterfly, meeting, kMeet).With(Ease::InQuad);
    }
    co_await Seconds(kMeet);

    Sound::Play(Sound::Others::OpenGift);
    for (int i = 0; i < 2; ++i) {
        pair[i]->Hide();
        // Put back only once hidden, so that the jump isn't seen.
        pair[i]->position = places[i];
    }
    sparkles->Play();
    // The tween ends at the scale set here: it grows from 0.6 to 1.2 and stays larger than usual
    // until the next `ShowDialog`.
    merged->scale = {1.2f, 1.2f};
    ScaleTo(*merged, 0.6f, 0.4f).With(Ease::OutBack).From();
    merged->beats = 2;
    merged->folds = 0.3f;
    co_await Seconds(kAdmired);
}

void MergeDialog::Close() {
    merged->Hide();
    GardenPanel::Close();
}
