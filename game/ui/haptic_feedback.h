#pragma once

#include "engine/core/component.h"

// The small vibration under taps, found words and boosters:
// `iOSHapticFeedback::Instance().UseHaptic()`.
class iOSHapticFeedback : public Component {
public:
    enum class iOSFeedbackType {
        SelectionChange,
        ImpactLight,
        ImpactMedium,
        ImpactHeavy,
        Success,
        Warning,
        Failure,
        None
    };
    struct iOSFeedbackTypeSettings {
        bool SelectionChange = true;
        bool ImpactLight = true;
        bool ImpactMedium = true;
        bool ImpactHeavy = true;
        bool NotificationSuccess = true;
        bool NotificationWarning = true;
        bool NotificationFailure = true;

        bool Notifications() const {
            return NotificationSuccess || NotificationWarning || NotificationFailure;
        }
    };

    static iOSHapticFeedback& Instance();   // Made when first asked for.

    iOSFeedbackTypeSettings usedFeedbackTypes;
    bool debug = true;   // Logs what the generators are asked for.

    void UseHaptic();
    static bool IsEnableHapticFeedBack();
    static void SetEnabledHapticFeedback(bool enabled);

    // Generators for each kind of feedback exist on iOS only; elsewhere their use is just logged.
    static bool IsSupported() { return false; }
    void Trigger(iOSFeedbackType type);

    void OnCreate() override;
    void OnDestroy() override;

private:
    bool FeedbackIdSet(int id) const;
    template <class... Parts>
    void Tell(const Parts&... parts) const;

    static inline Ref<iOSHapticFeedback> instance_;
    bool isSetUp_ = false;
};
