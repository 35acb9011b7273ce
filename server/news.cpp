/*
 * Numbers changes of paths, keeps the latest, and answers listeners who ask what came after their
 * mark. Wait answers at once if it can and otherwise parks the listener; Tell, Miss, End, a newer
 * Wait of the same listener or the thread in EndWaits then releases it. Shared state is guarded by
 * `mutex_`, and callbacks run after it is let go, so a slow one holds up no other call. A parked
 * waiter stands in `waiters_`, `byPath_` and `byEnd_` together, and Take removes it from all
 * three.
 */
#include "server/news.h"

#include <algorithm>
#include <charconv>
#include <random>

#include "engine/core/to_text.h"

using std::chrono::seconds;
using std::chrono::steady_clock;

namespace {

constexpr seconds kKept{300};
constexpr size_t kMostKept = 200'000;
constexpr size_t kMostTold = 1000;   // Whoever missed more reads everything anew.
constexpr int kLongestWait = 60;     // Seconds; then the rules are asked anew.

std::string_view Above(std::string_view path) {
    // One level up: "release/teamLogwork/7/12" gives "release/teamLogwork/7".
    return path.substr(0, path.rfind('/'));
}

}   // namespace

News::News() {
    BeginRun();
    thread_ = std::thread([this] { EndWaits(); });
}

void News::Tell(const std::string& path) {
    Waiters told;
    world_protocol::News news;
    {
        const std::lock_guard lock(mutex_);
        Add(path);
        for (const std::string& heard : {path, std::string(Above(path))}) {
            const auto found = byPath_.find(heard);
            if (found == byPath_.end()) continue;
            // Copied, because Take erases from this very set and drops it once it is empty. Take
            // also removes the waiter from its other paths, so one that listens to both the path
            // and the place above is told once.
            for (Waiter* waiter : std::vector(found->second.begin(), found->second.end()))
                told.push_back(Take(waiter));
        }
        news.since = Mark();
    }
    if (told.empty()) return;
    // The root and its slash are cut off: with the root "release", 8 characters go and
    // "teamLogwork/7/12" is left.
    news.changes = {path.substr(told[0]->root)};
    Answer(told, news);
}

void News::Miss() {
    Waiters told;
    world_protocol::News news{.isGap = true};
    {
        const std::lock_guard lock(mutex_);
        // The new name of the run makes earlier marks unreadable, so those who aren't waiting now
        // learn of the gap when they ask next.
        BeginRun();
        told = TakeAll();
        news.since = Mark();
    }
    Answer(told, news);
}

void News::Wait(const std::string& listener, const world_protocol::Listening& listening,
                Done done) {
    auto waiter = std::make_unique<Waiter>(
        Waiter{.listener = listener, .root = listening.root.size() + 1, .done = std::move(done)});
    // The set drops repeats. With a path listed twice, Take could look for an entry that it has
    // just erased.
    for (const std::string& path : std::set(listening.paths.begin(), listening.paths.end()))
        waiter->paths.push_back(Join(listening.root, '/', path));
    Waiters former;
    world_protocol::News news;
    {
        const std::lock_guard lock(mutex_);
        // Looking up and parking happen under one lock, so no change can slip in between. An empty
        // mark gets the present one at once, an unreadable one a gap, and a readable one waits if
        // nothing has come since.
        const auto number = Read(listening.since);
        if (number) news = Since(*number, *waiter);
        news.since = Mark();
        news.isGap |= !number && !listening.since.empty();
        const int wait = std::clamp(listening.seconds, 0, kLongestWait);
        if (number && !news.isGap && news.changes.empty() && wait > 0 && !isEnding_) {
            const auto known = waiters_.find(listener);
            // The former request has to leave first, as emplace wouldn't replace it. It is
            // answered with the present mark and no changes.
            if (known != waiters_.end()) former.push_back(Take(known->second.get()));
            waiter->until = steady_clock::now() + seconds(wait);
            for (const std::string& path : waiter->paths)
                byPath_[path].insert(waiter.get());
            byEnd_.emplace(waiter->until, waiter.get());
            // The thread sleeps until the earliest end, so it needs waking just when this one
            // becomes the earliest.
            if (byEnd_.begin()->second == waiter.get()) changed_.notify_all();
            // A view into the waiter itself, which lies on the heap and stays in place when its
            // pointer moves.
            const std::string_view name = waiter->listener;
            waiters_.emplace(name, std::move(waiter));
        }
    }
    Answer(former, news);
    // Still set if the waiter wasn't parked: moving it into the map leaves null here.
    if (waiter) waiter->done(news);
}

size_t News::Waiting() {
    const std::lock_guard lock(mutex_);
    return waiters_.size();
}

void News::End() {
    // A second call, such as the destructor's, finds the thread joined already.
    if (!thread_.joinable()) return;
    Waiters told;
    world_protocol::News news;
    {
        const std::lock_guard lock(mutex_);
        isEnding_ = true;
        told = TakeAll();
        news.since = Mark();
        changed_.notify_all();
    }
    Answer(told, news);
    // Joined without the lock, which EndWaits needs to see the flag and leave.
    thread_.join();
}

void News::BeginRun() {
    std::random_device random;
    run_ = Join(random(), '-', random());
    last_ = 0;
    changes_.clear();
    places_.clear();
}

void News::Add(const std::string& path) {
    const Time now = steady_clock::now();
    // Elements of an unordered_map keep their address when it grows, so `changes_` and `below` may
    // point to its keys.
    auto& [name, place] = *places_.try_emplace(path).first;
    auto& above = places_[std::string(Above(path))].below;
    // `below` keeps just the latest number of a path: after changes 5 and 9 it holds 9. The 5
    // stays in `changes_` until ForgetFirst meets it and sees that it is outdated.
    above.erase(place.last);
    place.last = ++last_;
    above.emplace(last_, &name);
    changes_.push_back({last_, now, &name});
    // Stops at the latest at the change just added, so the queue isn't empty here.
    while (changes_.size() > kMostKept || changes_.front().at < now - kKept)
        ForgetFirst();
}

void News::ForgetFirst() {
    const Change first = changes_.front();
    changes_.pop_front();
    const auto place = places_.find(*first.path);
    if (place->second.last != first.number) return;   // It has changed again.
    const auto above = places_.find(std::string(Above(*first.path)));
    place->second.last = 0;
    above->second.below.erase(first.number);
    // A place stays as long as it or something right below it has a change that is still kept.
    for (const auto& one : {place, above})
        if (one->second.last == 0 && one->second.below.empty()) places_.erase(one);
}

std::string News::Mark() const {
    return Join(run_, '.', last_);
}

std::optional<int64_t> News::Read(std::string_view mark) const {
    const size_t dot = mark.find('.');
    if (mark.substr(0, dot) != run_ || dot == std::string_view::npos) return std::nullopt;
    const char* const end = mark.data() + mark.size();
    int64_t number = -1;
    const auto read = std::from_chars(mark.data() + dot + 1, end, number);
    // One before the oldest kept change is still good: with 41 to 50 kept, marks from 40 to 50 can
    // be answered, while 39 may have missed something.
    const int64_t forgotten = changes_.empty() ? last_ : changes_.front().number - 1;
    const bool isKnown = read.ptr == end && number >= forgotten && number <= last_;
    return isKnown ? std::optional(number) : std::nullopt;
}

// What changes all the time is read once, too.
world_protocol::News News::Since(int64_t number, const Waiter& waiter) const {
    // Ordered by number, and a path reached both by itself and from above is entered once.
    std::map<int64_t, const std::string*> told;
    for (const std::string& path : waiter.paths) {
        const auto place = places_.find(path);
        if (place == places_.end()) continue;
        const auto& [last, below] = place->second;
        if (last > number) told.emplace(last, &place->first);
        for (auto one = below.upper_bound(number); one != below.end(); ++one) {
            told.insert(*one);
            if (told.size() > kMostTold) return {.isGap = true};
        }
    }
    world_protocol::News news;
    for (const auto& [last, path] : told)
        news.changes.push_back(path->substr(waiter.root));
    return news;
}

// The caller holds the lock. `until` and `listener` are keys here, so they may not change while a
// waiter is parked.
std::unique_ptr<News::Waiter> News::Take(Waiter* waiter) {
    for (const std::string& path : waiter->paths) {
        const auto found = byPath_.find(path);
        found->second.erase(waiter);
        if (found->second.empty()) byPath_.erase(found);
    }
    byEnd_.erase({waiter->until, waiter});
    return std::move(waiters_.extract(waiter->listener).mapped());
}

News::Waiters News::TakeAll() {
    Waiters all;
    while (!waiters_.empty())
        all.push_back(Take(waiters_.begin()->second.get()));
    return all;
}

void News::Answer(const Waiters& waiters, const world_protocol::News& news) {
    for (const auto& waiter : waiters)
        waiter->done(news);
}

void News::EndWaits() {
    std::unique_lock lock(mutex_);
    while (!isEnding_) {
        Waiters late;
        while (!byEnd_.empty() && byEnd_.begin()->first <= steady_clock::now())
            late.push_back(Take(byEnd_.begin()->second));
        if (!late.empty()) {
            const world_protocol::News news{.since = Mark()};
            lock.unlock();
            Answer(late, news);
            // The callbacks are destroyed before the lock is taken again.
            late.clear();
            lock.lock();
        } else if (byEnd_.empty()) {
            changed_.wait(lock);
        } else {
            // Copied, as the entry may be erased while the wait has let go of the lock.
            const Time next = byEnd_.begin()->first;   // It is looked at again after the wait.
            changed_.wait_until(lock, next);
        }
    }
}
