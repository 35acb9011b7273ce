/*
 * Lets the player assemble a badge from five pickers, each bound to one field of the static
 * badge_. Open stores the starting badge and the callback before it shows the scene; OnStart gives
 * the pickers their items and binds them. From then on a page change writes its index into badge_
 * and redraws the preview. Only OkClick runs the callback, so leaving in another way hands nothing
 * back.
 */
#include "game/teams/dialogs/select_badge_icon_team_dialog.h"

#include <array>
#include <numeric>

#include "engine/anim/tween.h"
#include "engine/core/random.h"
#include "engine/core/scene_class.h"
#include "game/shell/dialog_controller.h"
#include "game/shell/dialog_type.h"
#include "game/teams/badge_item.h"
#include "game/ui/lists/snap_scroll_rect_avata.h"

SCENE_CLASS(SelectBadgeIconTeamDialog, Dialog, badgeItem, iconTop, colorTop, iconMiddle,
            colorMiddle, colorBadge, DiceRandomClick, OkClick)

namespace {

// Names count from 0, so a picker's page is also the picture's number: a count of 3 for "sign"
// gives badges/sign_0 to badges/sign_2.
std::vector<std::string> Pictures(std::string_view kind, int count) {
    std::vector<std::string> pictures;
    for (int i = 0; i < count; ++i)
        pictures.push_back(Join("badges/", kind, '_', i));
    return pictures;
}

}   // namespace

void SelectBadgeIconTeamDialog::Open(const AvataTeam& badge,
                                     std::function<void(const AvataTeam&)> chosen) {
    badge_ = badge;
    chosen_ = std::move(chosen);
    DialogController::instance->ShowDialog(DialogType::SelectIconTeamDialog,
                                           DialogShow::OVER_CURRENT);
}

void SelectBadgeIconTeamDialog::OnStart() {
    Dialog::OnStart();
    std::vector<Color> colors;
    for (int i = 0; i < BadgeItem::kColors; ++i)
        colors.push_back(BadgeItem::ColorOf(i));
    for (auto& picker : {colorTop, colorMiddle, colorBadge})
        picker->colorItems = colors;
    iconTop->spriteItems = Pictures("sign", BadgeItem::kSigns);
    iconMiddle->spriteItems = Pictures("figure", BadgeItem::kFigures);
    // The items have to be in place by now, since Follow loads each list at the badge's current
    // index.
    Follow(*iconTop, &AvataTeam::label2);
    Follow(*colorTop, &AvataTeam::color2);
    Follow(*iconMiddle, &AvataTeam::label1);
    Follow(*colorMiddle, &AvataTeam::color1);
    Follow(*colorBadge, &AvataTeam::bage);
    badgeItem->Init(badge_, false);
}

void SelectBadgeIconTeamDialog::Follow(SnapScrollRectAvata& picker, int AvataTeam::*part) {
    picker.LoadListItem(badge_.*part);
    Listen(picker.onPageChanged, [this, part](int page) {
        badge_.*part = page;
        badgeItem->Init(badge_, false);
    });
}

void SelectBadgeIconTeamDialog::SetUI(const AvataTeam& badge) {
    iconTop->SetPage(badge.label2);
    colorTop->SetPage(badge.color2);
    iconMiddle->SetPage(badge.label1);
    colorMiddle->SetPage(badge.color1);
    colorBadge->SetPage(badge.bage);
}

// Its three colours differ.
void SelectBadgeIconTeamDialog::DiceRandomClick() {
    // Shuffling all the indexes and taking the first three gives different colours without drawing
    // again; it needs kColors to be at least 3. If the shuffle begins 4, 0, 2, the ground gets 4,
    // the figure 0 and the sign 2.
    std::array<int, BadgeItem::kColors> colors;
    std::iota(colors.begin(), colors.end(), 0);
    Random::shared.Shuffle(std::span<int>(colors));
    badge_ = {.bage = colors[0],
              .label1 = Random::Range(0, BadgeItem::kFigures),
              .color1 = colors[1],
              .label2 = Random::Range(0, BadgeItem::kSigns),
              .color2 = colors[2]};
    badgeItem->Init(badge_, false);
    PunchScale(*badgeItem, 0.12f, 0.3f, 6);
    SetUI(badge_);
}

void SelectBadgeIconTeamDialog::OkClick() {
    chosen_(badge_);
    Close();
}
