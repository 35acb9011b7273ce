/*
 * Keeps planned reminders in a map and writes the whole plan to a file after each change. The map
 * is what counts: the file is never read back here.
 */
#include "platform/notifications.h"

#include "engine/core/worker.h"
#include "engine/store/files.h"
#include "engine/store/json.h"
#include "engine/store/own_file.h"

namespace platform {

namespace {

const OwnFile kFile{"reminders.json"};

struct Line {
    std::string at, title, text, data;
    JSON_FIELDS(at, title, text, data)
};

}   // namespace

void LocalReminders::AskPermission(std::function<void(bool)> done) {
    // The switch is read when the answer is given, not when the question is asked.
    Worker::Post([this, done = std::move(done)] { done(allowed); });
}

int LocalReminders::Schedule(const Reminder& reminder) {
    // One above the highest id planned: with 1 and 3 left, the next is 4. An empty plan starts
    // again at 1.
    const int id = planned_.empty() ? 1 : planned_.rbegin()->first + 1;
    planned_[id] = reminder;
    Write();
    return id;
}

void LocalReminders::Cancel(int id) {
    if (planned_.erase(id) > 0) Write();
}

void LocalReminders::CancelAll() {
    planned_.clear();
    Write();
}

void LocalReminders::Write() const {
    std::vector<Line> lines;
    for (const auto& [id, reminder] : planned_) {
        lines.push_back(
            {reminder.at.Text("yyyy-MM-dd HH:mm"), reminder.title, reminder.text, reminder.data});
    }
    // Append adds to what is there, so the old plan has to go first.
    Files::Delete(kFile);
    Files::Append(kFile, ToJson(lines, 2) + '\n');
}

LocalReminders& LocalNotifications() {
    static LocalReminders reminders;
    return reminders;
}

}   // namespace platform
