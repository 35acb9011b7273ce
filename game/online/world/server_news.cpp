/*
 * Tells handlers what changes at the nodes they listen to. A subscription is a shared Watch that
 * keeps this object alive, while the list here holds it weakly, so dropping the subscription ends
 * it. One long request covers the watched paths; its answer brings changed paths and a new mark,
 * since_, and Hear reads those paths through the line before it asks again. After a gap or a lost
 * read, hasMissed_ makes the next round read all watches instead.
 */
#include "game/online/world/server_news.h"

#include <set>

#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/scenes.h"
#include "game/online/world/server_answer.h"

using platform::DbAnswer;
using platform::DbChild;
using platform::DbFail;
using platform::DbPath;
using platform::HostedDb;
using world_protocol::News;

namespace {

constexpr int kLongestWait = 45;        // Seconds. What lies between may cut longer ones.
constexpr float kBetweenLooks = 0.5f;   // On made-up time, which waits for each answer.
constexpr float kLongestPause = 30;     // After failures.
constexpr float kBetweenTurns = 5;      // At least, when another game waits in this one's place.
constexpr int kMostMissed = 300;        // Children that are read after a gap.

}   // namespace

// The connection captures the bare pointer, so the destructor has to cut it.
ServerNews::ServerNews(std::shared_ptr<ServerLine> line)
    : line_(std::move(line)), return_(line_->onReturn.Connect([this] { Ask(); })) {}

ServerNews::~ServerNews() {
    line_->onReturn.Disconnect(return_);
    Http::Cancel(waiting_);
}

// The weak entry for this watch has expired by now, so Leave can sweep it out. The member news
// keeps the ServerNews alive until the body is done.
ServerNews::Watch::~Watch() {
    if (news) news->Leave();
}

HostedDb::Subscription ServerNews::OnChild(const DbPath& path,
                                           std::function<void(DbChild)> handler) {
    return Listen({.path = path, .onChild = std::move(handler)});
}
HostedDb::Subscription ServerNews::OnValue(const DbPath& path, std::function<void(Json)> handler) {
    return Listen({.path = path, .onValue = std::move(handler)});
}

// It begins in the line: what is asked for afterwards can't be older.
HostedDb::Subscription ServerNews::Listen(Watch wanted) {
    const auto watch = std::make_shared<Watch>(std::move(wanted));
    watch->news = shared_from_this();
    watches_.push_back(watch);
    // The waiting request doesn't know the new path. While beginning_ is above zero Ask does
    // nothing, so the long request starts only after the last of these short questions is
    // answered.
    Http::Cancel(waiting_);
    ++beginning_;
    line_->Ask(Question(0),
               [news = weak_from_this(), isFirst = since_.empty()](const DbAnswer<Json>& answer) {
                   const auto alive = news.lock();
                   if (!alive) return;
                   --alive->beginning_;
                   alive->Hear(answer, isFirst);
               });
    // Queued behind the question above, so the mark is older than the value: a change between the
    // two is named in later news instead of being lost.
    if (watch->onValue) Read(watch);
    return watch;
}

void ServerNews::Leave() {
    std::erase_if(watches_, [](const auto& watch) { return watch.expired(); });
    if (!watches_.empty()) return;
    Http::Cancel(waiting_);
    since_.clear();
    hasMissed_ = false;
}

// Two watches on one path send it once. Refused ones stay out, since a single denied node makes
// the whole request fail.
world_protocol::Listening ServerNews::Question(int seconds) const {
    std::set<std::string> paths;
    for (const auto& entry : watches_)
        if (const auto watch = entry.lock(); watch && !watch->isRefused)
            paths.insert(watch->path.Text());
    return {line_->Root(), {paths.begin(), paths.end()}, since_, seconds};
}

void ServerNews::Ask() {
    Http::Cancel(waiting_);
    const auto question = Question(hasMissed_ || Clock::IsVirtual() ? 0 : kLongestWait);
    // The line tells when it is back.
    if (question.paths.empty() || beginning_ > 0 || !line_->IsOnline()) return;
    // Half of the wait: of 45 seconds, an answer within 22.5 counts as cut short. With 0 seconds
    // none does.
    const double soon = Clock::RealTime() + question.seconds / 2.0;
    waiting_ = line_->Wait(question, [news = weak_from_this(), soon](const DbAnswer<Json>& answer) {
        const auto alive = news.lock();
        if (!alive) return;
        alive->isCutShort_ = Clock::RealTime() < soon;
        alive->Hear(answer, false);
    });
}

void ServerNews::AskLater(float seconds) {
    Component& clock = Scenes::Persistent();
    clock.CancelCalls(later_);
    clock.CallLater(later_, seconds, [news = weak_from_this()] {
        if (const auto alive = news.lock()) alive->Ask();
    });
}

void ServerNews::Hear(const DbAnswer<Json>& answer, bool isFirst) {
    if (watches_.empty()) return;
    const auto news = server_answer::ReadNews(answer);
    if (!news) {
        // Without a mark there is nothing from which the next news could go on, so the next
        // success reads everything.
        hasMissed_ |= since_.empty();
        // One node may not be heard, and the server doesn't say which: its reader is told.
        if (answer.fail == DbFail::Denied) ReadAll();
        return Fail();
    }
    pause_ = 0;
    // Of two that began at once, the older one knows more.
    if (!isFirst || since_.empty()) since_ = news->since;
    hasMissed_ |= news->isGap;
    // A phone to which this one's data was copied has the same token, and the server lets one of
    // both wait. In a hurry they would only push each other out.
    const bool isPushedOut =
        std::exchange(isCutShort_, false) && !hasMissed_ && news->changes.empty();
    // Looked at after isPushedOut has used the flag, and cleared before the reads go out, so that
    // a read that fails can set it for the next round.
    std::exchange(hasMissed_, false) ? ReadAll() : ReadChanges(*news);
    if (Clock::IsVirtual()) return AskLater(kBetweenLooks);
    isPushedOut ? AskLater(Random::Range(kBetweenTurns, 2 * kBetweenTurns)) : Ask();
}

void ServerNews::Fail() {
    // Gives 1, 2, 4, 8, 16, then 30 seconds; news that can be read sets it back to 0.
    pause_ = std::clamp(pause_ * 2, 1.0f, kLongestPause);
    AskLater(pause_);
}

// A change at "a/b/c" goes to value watches on "a/b/c" and, as child "c", to child watches on
// "a/b".
void ServerNews::ReadChanges(const News& news) {
    for (const std::string& path : std::set(news.changes.begin(), news.changes.end())) {
        const size_t slash = path.rfind('/');
        if (slash == std::string::npos) continue;
        for (const auto& entry : watches_) {
            const auto watch = entry.lock();
            if (!watch) continue;
            if (watch->onValue && watch->path.Text() == path) Read(watch);
            if (watch->onChild && watch->path.Text() == path.substr(0, slash))
                ReadChild(watch, path.substr(slash + 1));
        }
    }
}

void ServerNews::ReadAll() {
    for (const auto& entry : watches_)
        if (const auto watch = entry.lock()) Read(watch);
}

void ServerNews::Read(const std::shared_ptr<Watch>& watch) {
    const std::string path = watch->path.Text();
    if (watch->onValue) {
        line_->Ask({.ask = "get", .path = path}, [entry = std::weak_ptr(watch)](
                                                     const DbAnswer<Json>& given) {
            const auto watch = entry.lock();
            const auto answer = server_answer::Read<Json>(given);
            // value is empty until the first answer, so that one is told even if it is null; later
            // ones only if they differ.
            if (!watch || !watch->news->Has(*watch, answer) || watch->value == answer.value) return;
            watch->value = answer.value;
            watch->onValue(answer.value);
        });
        return;
    }
    line_->Ask({.ask = "list", .path = path, .query = {{.last = kMostMissed}}},
               [entry = std::weak_ptr(watch)](const DbAnswer<Json>& given) {
                   const auto watch = entry.lock();
                   const auto answer = server_answer::Read<std::vector<DbChild>>(given);
                   if (!watch || !watch->news->Has(*watch, answer)) return;
                   for (const DbChild& child : answer.value)
                       watch->onChild(child);
               });
}

void ServerNews::ReadChild(const std::shared_ptr<Watch>& watch, const std::string& key) {
    const DbPath path = watch->path / key;
    if (!path.Valid()) return;
    line_->Ask({.ask = "get", .path = path.Text()},
               [entry = std::weak_ptr(watch), key](const DbAnswer<Json>& given) {
                   const auto watch = entry.lock();
                   const auto answer = server_answer::Read<Json>(given);
                   if (watch && watch->news->Has(*watch, answer))
                       watch->onChild({key, answer.value});
               });
}

// A refusal only takes the watch out of Question, until a later read isn't denied. Other failures
// set hasMissed_, so the next Ask goes out without a wait and its news leads to ReadAll.
template <class T>
bool ServerNews::Has(Watch& watch, const DbAnswer<T>& answer) {
    watch.isRefused = answer.fail == DbFail::Denied;
    if (!answer.Ok() && !watch.isRefused) {
        hasMissed_ = true;
        Fail();
    }
    return answer.Ok();
}
