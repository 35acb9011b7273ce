/*
 * Counts game and real seconds and tells the wall time, either the device's or a virtual one. Step
 * moves the counts on once a frame, and the virtual clock with them; the getters read what it
 * left. SetVirtual starts from a full Reset and then switches to the virtual clock, which a later
 * Reset leaves again.
 */
#include "engine/core/clock.h"

#include <chrono>
#include <ctime>

namespace {

constexpr double kLongestFrame = 0.1;   // Seconds of game time; after a hitch nothing jumps.

double gameTime = 0;
double realTime = 0;
float delta = 0;
int64_t frame = 0;

bool isVirtual = false;
DateTime virtualNow;
double utcOffsetHours = 1;

DateTime DeviceUtc() {
    auto since = std::chrono::system_clock::now().time_since_epoch();
    return {DateTime::kUnixEpoch +
            std::chrono::duration_cast<std::chrono::nanoseconds>(since).count() / 100};
}

}   // namespace

float Clock::scale = 1;

double Clock::Time() {
    return gameTime;
}
float Clock::Delta() {
    return delta;
}
double Clock::RealTime() {
    return realTime;
}
int64_t Clock::Frame() {
    return frame;
}

DateTime Clock::Now() {
    return isVirtual ? virtualNow : ToLocal(DeviceUtc());
}

DateTime Clock::ToLocal(DateTime utc) {
    // The present offset serves for any moment, also one before a Travel.
    if (isVirtual) return utc.AddHours(utcOffsetHours);
    std::time_t seconds = utc.UnixSeconds();
    tzset();   // The device may have travelled since; `localtime_r` looks only once.
    std::tm local{};
    localtime_r(&seconds, &local);
    return {utc.ticks + local.tm_gmtoff * DateTime::kTicksPerSecond};
}

DateTime Clock::UtcNow() {
    return isVirtual ? virtualNow.AddHours(-utcOffsetHours) : DeviceUtc();
}

void Clock::Step(double realSeconds, bool gameGoesOn) {
    ++frame;
    realTime += realSeconds;
    // The cap comes before the scale: a frame of 0.5 s at scale 2 gives 0.2 s of game time, while
    // the real and virtual clocks move by the full 0.5 s.
    delta = gameGoesOn ? static_cast<float>(std::min(realSeconds, kLongestFrame) * scale) : 0;
    gameTime += delta;
    if (isVirtual) virtualNow = virtualNow.AddSeconds(realSeconds);
}

void Clock::Reset() {
    isVirtual = false;
    gameTime = realTime = delta = 0;
    frame = 0;
    scale = 1;
}

void Clock::SetVirtual(DateTime localNow, double offsetHours) {
    Reset();
    isVirtual = true;
    virtualNow = localNow;
    utcOffsetHours = offsetHours;
}

void Clock::SetNow(DateTime localNow) {
    virtualNow = localNow;
}
void Clock::Travel(double hours) {
    // Offset and local time move together, so UtcNow stays the same: a journey takes no time.
    utcOffsetHours += hours;
    virtualNow = virtualNow.AddHours(hours);
}
bool Clock::IsVirtual() {
    return isVirtual;
}

void Clock::Away(double seconds) {
    // Game time and the frame count stay as they are.
    realTime += seconds;
    virtualNow = virtualNow.AddSeconds(seconds);
}
