/*
 * Keeps on/off buttons in step with what is shown for them and, within a group, with each other.
 * Code and taps both end in Show, which sets the state, the two optional components and the knob;
 * only taps raise the signals. A group stores no list of its own: it looks its toggles up in its
 * owner's children whenever it is asked, and a toggle finds its group by walking up its parents.
 */
#include "engine/ui/toggle.h"

#include "engine/anim/tween.h"
#include "engine/core/scene_class.h"

SCENE_CLASS(ToggleGroup, Behaviour, mayBeAllOff, changed)
SCENE_CLASS(Toggle, Button, changed, whenOn, whenOff, knob, textColorOn, SetOn)

namespace {

constexpr float kSlide = 0.15f;   // Seconds that the knob takes.

}   // namespace

int ToggleGroup::Chosen() {
    auto toggles = Owner().GetInChildren<Toggle>();
    auto on = std::ranges::find_if(toggles, &Toggle::On);
    return on == toggles.end() ? -1 : static_cast<int>(on - toggles.begin());
}

void ToggleGroup::Choose(int index) {
    auto toggles = Owner().GetInChildren<Toggle>();
    for (size_t i = 0; i < toggles.size(); ++i)
        toggles[i]->SetOn(static_cast<int>(i) == index);
}

void Toggle::SetOn(bool on) {
    // Turning on first puts out the whole group, this toggle included; the last Show then lights
    // it again. Turning off leaves the group alone, even where mayBeAllOff is false.
    if (ToggleGroup* group = on ? Group() : nullptr) {
        for (Toggle* other : group->Owner().GetInChildren<Toggle>())
            other->Show(false, 0);
    }
    Show(on, 0);
}

ToggleGroup* Toggle::Group() const {
    for (Component* around = Parent(); around; around = around->Parent()) {
        if (auto* group = around->Get<ToggleGroup>()) return group;
    }
    return nullptr;
}

void Toggle::OnCreate() {
    Button::OnCreate();
    Show(on_, 0);
}

void Toggle::OnClick(const Pointer& pointer) {
    // Handlers run by the click may destroy this toggle or its group, so both are held by Ref and
    // checked again before they are used.
    Ref<Toggle> self = this;
    Ref<ToggleGroup> group = Group();
    Button::OnClick(pointer);
    if (!self || (on_ && group && !group->mayBeAllOff)) return;
    Show(!on_, kSlide);
    if (on_ && group) {
        // Collected before any signal is raised, since a handler may change the children while
        // they are being walked.
        std::vector<Ref<Toggle>> others;
        for (Toggle* other : group->Owner().GetInChildren<Toggle>()) {
            if (other != this && other->On()) others.push_back(other);
        }
        for (auto& other : others) {
            if (!other) continue;
            other->Show(false, kSlide);
            other->changed(false);
        }
    }
    if (self) changed(on_);
    if (group) group->changed(group->Chosen());
}

void Toggle::Show(bool on, float seconds) {
    on_ = on;
    if (whenOn) whenOn->SetActive(on);
    if (whenOff) whenOff->SetActive(!on);
    if (!knob) return;
    // Measured from the middle: a knob 40 wide in a parent 100 wide stands at 30 when on and at
    // -30 when off.
    float way = (knob->Parent()->Size().x - knob->Size().x) / 2 * (on ? 1 : -1);
    // A slide still under way would go on moving the knob away from its new place.
    KillTweens(*knob, Tweened::X);
    if (seconds > 0) {
        MoveXTo(*knob, way, seconds);
    } else {
        knob->position.x = way;
    }
}
