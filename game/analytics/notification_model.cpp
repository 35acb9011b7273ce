/*
 * Keeps a tally for each kind of reminder and stores it through CUtils as JSON. A reminder is
 * added to `show` when it is planned, along with its fire time. Load takes those still ahead off
 * again, so that only reminders whose time has come stay counted. AddShow, SubShow and AddClick
 * change nothing but memory: call Save after them.
 */
#include "game/analytics/notification_model.h"

#include "engine/core/clock.h"
#include "engine/core/enum_names.h"
#include "game/state/cutils_install.h"

NotificationModel NotificationModel::Load() {
    const std::string stored = CUtils::GetDataNotification();
    auto model = stored.empty() ? std::nullopt : FromJson<NotificationModel>(stored);
    if (!model) {
        model.emplace();
        // Of adds a missing entry as a side effect, so this gives each named kind one; NONE, at 0,
        // is left out.
        for (int kind = 1; !EnumName(static_cast<TypeNotify>(kind)).empty(); ++kind)
            model->Of(static_cast<TypeNotify>(kind));
    }
    model->InitShow();
    model->Save();
    return *model;
}

void NotificationModel::Save() const {
    CUtils::SetDataNotification(ToJson(*this));
}

void NotificationModel::AddShow(TypeNotify kind, DateTime at) {
    TypeNotifyModel& model = Of(kind);
    ++model.show;
    if (std::ranges::find(model.fireTimes, at.ticks) == model.fireTimes.end())
        model.fireTimes.push_back(at.ticks);
}

void NotificationModel::SubShow(TypeNotify kind) {
    TypeNotifyModel& model = Of(kind);
    --model.show;
    model.fireTimes.clear();
}

void NotificationModel::InitShow() {
    const int64_t now = Clock::Now().ticks;
    for (TypeNotifyModel& model : typeNotifyModels) {
        // With `show` at 5 and two of three fire times still ahead, 3 remains. The list is then
        // cleared, so a second call subtracts nothing.
        model.show -= static_cast<int>(
            std::ranges::count_if(model.fireTimes, [now](int64_t at) { return at > now; }));
        model.fireTimes.clear();
    }
}

void NotificationModel::AddClick(TypeNotify kind) {
    ++Of(kind).click;
}

NotificationModel::TypeNotifyModel& NotificationModel::Of(TypeNotify kind) {
    const auto found = std::ranges::find(typeNotifyModels, kind, &TypeNotifyModel::typeNotify);
    if (found != typeNotifyModels.end()) return *found;
    // The reference points into the vector, and adding another kind can move its elements: don't
    // keep it across calls.
    return typeNotifyModels.emplace_back(TypeNotifyModel{.typeNotify = kind});
}
