#include "game/ui/resolution_fixed3d.h"

#include <array>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"
#include "engine/core/scenes.h"
#include "engine/core/screen.h"
#include "engine/program.h"
#include "game/shell/base_controller.h"

namespace {

using Ratio = ResolutionFixed3D::Ratio;

constexpr Log kLog{"Screen"};

struct RatioRule {
    float ratio;   // Width by height.
    Ratio screen;
    float reach = 0.02f;
};

// The first rule that fits counts.
constexpr RatioRule kRules[] = {
    {0.75f, Ratio::Ratio34},
    {0.703125f, Ratio::Ratio34},
    {0.8007246f, Ratio::Ratio34},
    {0.8327206f, Ratio::Ratio34},
    {0.8592592f, Ratio::Ratio34},
    {0.625f, Ratio::Ratio58},
    {0.5625f, Ratio::Ratio916},
    {0.6f, Ratio::Ratio916},
    {0.5859375f, Ratio::Ratio916},
    {0.6666667f, Ratio::Ratio23},
    {0.9295082f, Ratio::Ratio92, 0.05f},
};

constexpr float kColumn = 56;   // Where layouts have the buttons of the side blocks.

struct RatioSettings {
    float sizeCam;
    float blockShift;   // How far the side blocks stand from the edges, in canvas units.
};

// In the order of `Ratio`.
constexpr RatioSettings kSettings[] = {
    {11, 27}, {9.6f, 44}, {13.7f, 0}, {13.75f, 0}, {12.7f, 12}, {13.75f, 0}, {8, 0},
};

const RatioSettings& Settings() {
    return kSettings[static_cast<int>(ResolutionFixed3D::CurrRatio())];
}

// A window may change its shape, and a phone may unfold. Most things follow by their anchors.
void Watch() {
    static Vec2 size;
    static Sides edges;
    size = Screen::Size();
    edges = Screen::Insets();
    Scenes::Persistent().CallEvery("AutoCheckChangeSize", 5, 1, [] {
        if (Distance(size, Screen::Size()) < 1e-5f && edges == Screen::Insets()) return;
        size = Screen::Size();
        edges = Screen::Insets();
        kLog.Info(Screen::Pixels().x, "x", Screen::Pixels().y, " is ",
                  EnumName(ResolutionFixed3D::CurrRatio()));
        ResolutionFixed3D::OnChangeSize();
        if (auto* scene = BaseController::Live()) scene->FitToScreen();
    });
}

[[maybe_unused]] const int kWatching = Program::onStart.Connect(Watch);

}   // namespace

Ratio ResolutionFixed3D::CurrRatio() {
    return RatioOf(Screen::Pixels());
}

Ratio ResolutionFixed3D::RatioOf(Vec2 pixels) {
    float ratio = pixels.x / pixels.y;
    auto rule = std::ranges::find_if(
        kRules, [ratio](const RatioRule& r) { return std::abs(ratio - r.ratio) <= r.reach; });
    return rule == std::end(kRules) ? Ratio::RatioOthers : rule->screen;
}

bool ResolutionFixed3D::IsTall() {
    Ratio ratio = CurrRatio();
    return ratio == Ratio::RatioIphoneX || ratio == Ratio::RatioOthers;
}

float ResolutionFixed3D::GetSizeCam() {
    return Settings().sizeCam;
}

float ResolutionFixed3D::WorldUnit() {
    return Screen::Size().y / (2 * GetSizeCam());
}

void ResolutionFixed3D::FixButton(Component& left, Component& right) {
    if (CurrRatio() == Ratio::Ratio92) return;   // They stay where the layout has them.
    left.position = {Settings().blockShift, 0};
    right.position = {-Settings().blockShift, 0};
}

float ResolutionFixed3D::Column() {
    return kColumn + Settings().blockShift;
}
