/*
 * Ticks the device when the stored setting allows it, and keeps a set of feedback kinds whose use
 * is merely logged. Instance adds the component when there is none; OnCreate registers the first
 * and destroys a later one. FeedbackIdSet answers for set-up, trigger and release alike, so the
 * three agree on which kinds are in use.
 */
#include "game/ui/haptic_feedback.h"

#include "engine/audio/haptics.h"
#include "engine/core/enum_names.h"
#include "engine/core/scene_class.h"
#include "engine/core/scenes.h"
#include "engine/store/pref.h"

SCENE_CLASS(iOSHapticFeedback, Component, debug)

namespace {

constexpr Log kLog{"Haptics"};
// Constant although SetEnabledHapticFeedback assigns to it: the value is not held in this object.
constexpr Pref<bool> kEnabled{"hapticFeedback_enabled", true};
constexpr int kGenerators = 5;   // The kinds of notification share the last one.

std::string_view KindName(int id) {
    return EnumName(static_cast<iOSHapticFeedback::iOSFeedbackType>(id));
}

}   // namespace

iOSHapticFeedback& iOSHapticFeedback::Instance() {
    if (!instance_) {
        kLog.Warn("No iOS Haptic Feedback instance available. Creating one.");
        // The return below relies on OnCreate having set `instance_` by the time this call is
        // over.
        Scenes::Persistent().Add<iOSHapticFeedback>("iOS Haptic Feedback");
    }
    return *instance_;
}

void iOSHapticFeedback::UseHaptic() {
    if (IsEnableHapticFeedBack()) Haptics::Tick();
}

bool iOSHapticFeedback::IsEnableHapticFeedBack() {
    return kEnabled;
}

void iOSHapticFeedback::SetEnabledHapticFeedback(bool enabled) {
    kEnabled = enabled;
}

void iOSHapticFeedback::Trigger(iOSFeedbackType type) {
    // `None` has the value 7, one past the table in FeedbackIdSet, and so ends here too.
    if (!FeedbackIdSet(static_cast<int>(type))) {
        kLog.Error("You cannot trigger a feedback generator without instantiating it first");
        return;
    }
    Tell("Trigger iOS feedback generator ", EnumName(type), ", advanced mode: False");
}

void iOSHapticFeedback::OnCreate() {
    if (instance_) {
        kLog.Warn("There is already an instance of iOSHapticFeedback.");
        Destroy();
        return;
    }
    instance_ = this;
    for (int id = 0; id < kGenerators; ++id) {
        // Id 4 stands for all three notifications, so it is logged as Success even where Failure
        // alone is used.
        if (FeedbackIdSet(id)) Tell("Instantiate iOS feedback generator ", KindName(id));
    }
    isSetUp_ = true;
}

void iOSHapticFeedback::OnDestroy() {
    // A second instance is destroyed before its set-up, and so has nothing to release.
    for (int id = 0; isSetUp_ && id < kGenerators; ++id) {
        if (FeedbackIdSet(id)) Tell("Release iOS feedback generator ", KindName(id));
    }
}

bool iOSHapticFeedback::FeedbackIdSet(int id) const {
    const iOSFeedbackTypeSettings& used = usedFeedbackTypes;
    // Indexed by the enum's values, so the order here has to be the same as there.
    const bool set[] = {used.SelectionChange, used.ImpactLight,     used.ImpactMedium,
                        used.ImpactHeavy,     used.Notifications(), used.Notifications(),
                        used.Notifications()};
    return id >= 0 && id < static_cast<int>(std::size(set)) && set[id];
}

template <class... Parts>
void iOSHapticFeedback::Tell(const Parts&... parts) const {
    if (debug) kLog.Info(parts...);
}
