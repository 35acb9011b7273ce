/*
 * Keeps a gift ring on its owner's feature button in step with a State: the fill, the count
 * inside, the glow, the news badge and the tag. Show replaces the state at once. Gain leaves the
 * old state in place while the tag tells what was gained, then lets the ring grow and ends in
 * Show, which stores the new state. Draw takes everything from the stored state, and ShowTag also
 * runs on a repeating call so that the time left stays current.
 */
#include "game/ui/progress_ring.h"

#include <algorithm>

#include "engine/core/scene_class.h"
#include "engine/draw/label.h"
#include "engine/draw/picture.h"
#include "game/locale/time_text.h"
#include "game/ui/feature_button.h"

SCENE_CLASS(ProgressRing, Behaviour)

namespace {

constexpr float kRadius = 44;         // Of the button that the ring is drawn for.
constexpr float kPicture = 1.14f;     // As large as the radius,
constexpr float kAboveCount = 0.8f;   // and so with a count below it.
constexpr float kRaised = 30;
constexpr float kTelling = 0.9f;   // Seconds: what was gained is read first.
constexpr float kGrowing = 0.8f;
constexpr int kMostGifts = 9;

}   // namespace

FeatureButton& ProgressRing::Button() {
    return static_cast<FeatureButton&>(Owner());
}

void ProgressRing::OnCreate() {
    Component& ring = Owner().Spawn("progress_ring");
    ring.SetSiblingIndex(0);   // Below the badge.
    // A button 88 wide gives 1, one 132 wide gives 1.5; the offset below is scaled too, so the
    // ring keeps its place in proportion.
    const float scale = Owner().size.x / (2 * kRadius);
    ring.scale = {scale, scale};
    ring.position = ring.position * scale;
    progress_ = ring.Find<Picture>("progress");
    count_ = ring.Find<Label>("count");
    // Read before Draw, whose ShowTag may already write this name back into the tag.
    name_ = Button().label->GetText();
    Draw();
}

void ProgressRing::OnStart() {
    CallEvery("ShowTag", 0, 1, [this] { ShowTag(); });
}

void ProgressRing::Show(const State& state) {
    // A growth still waiting or running would go on to set the fill and then show its own, older
    // state over this one.
    KillTween(growing_);
    CancelCalls("Grow");
    gained_ = 0;
    state_ = state;
    Draw();
}

void ProgressRing::Gain(int things, const State& state) {
    gained_ = things;
    ShowTag();
    if (things > 0) PunchScale(Owner(), 0.12f, 0.3f, 6, 0.5f);
    CallLater("Grow", things > 0 ? kTelling : 0, [this, state] {
        // Both ends are capped at 1, so going from 0.4 to 1.3 stops at a full ring, while Show
        // still gets the uncapped share.
        growing_ = ValueTo(*this, std::min(state_.share, 1.0f), std::min(state.share, 1.0f),
                           kGrowing, [this](float share) { progress_->amount = share; })
                       .Then([this, state] {
                           Show(state);
                           if (isReady_) PunchScale(Owner(), 0.15f, 0.4f, 6, 0.5f);
                       });
    });
}

void ProgressRing::Draw() {
    // A state given before OnCreate is kept and drawn from there.
    if (!progress_) return;   // Not yet shown.
    isReady_ = state_.share >= 1;
    progress_->amount = std::clamp(state_.share, 0.0f, 1.0f);
    const bool counts = !state_.count.empty() && !isReady_;
    count_->SetText(counts ? state_.count : "");

    FeatureButton& button = Button();
    const float radius = button.size.x / 2;
    const float picture = radius * (counts ? kAboveCount : kPicture);
    button.iconSize = {picture, picture};
    // Without a count, a button of 88 by 100 gets 13.
    button.padding.bottom = counts ? kRaised : button.size.y - button.size.x + 1;
    button.glows = isReady_;
    const bool isMany = state_.gifts > kMostGifts;
    button.ShowNews(isReady_ && ready != Ready::Glow, state_.gifts == 0 ? ""
                                                      : isMany          ? "9+"
                                                               : std::to_string(state_.gifts));
    ShowTag();
}

void ProgressRing::ShowTag() {
    using enum FeatureButton::Tag;
    // The order decides: a gain hides the claim, and a claim hides the time. Show ends the gain by
    // setting it to 0.
    if (gained_ > 0) return Button().SetTag(Join('+', gained_), Gain);
    if (isReady_ && ready == Ready::Claim) return Button().SetTag(Text::Key("common_claim"), Claim);
    if (!timeLeft) return Button().SetTag(name_, Name);
    Button().SetTag(TimeText::FormatTimeEventButton(std::max(timeLeft(), 0)), Name);
}
