/*
 * Holds the clocks that a frame reads. Advance sets them once per frame; then BeginPhysicsStep is
 * called until it returns false, and EndPhysicsSteps switches FrameTime back to the frame's
 * length. Device and steady time come from the system at each call, unless a device time was set.
 */
#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace {

struct ClockState {
  double gameTime = 0;
  double realTime = 0;
  double physicsTime = 0;
  float frameTime = 0;
  float realFrameTime = 0;
  float timeScale = 1;
  int frameNumber = 0;
  bool isInPhysicsStep = false;
  std::optional<int64_t> deviceTime;
  int zoneSeconds = 0;
};
// Each thread has its own, so what Advance sets is seen on its thread alone.
thread_local ClockState clocks;

}  // namespace

double Clock::GameTime() { return clocks.gameTime; }
float Clock::FrameTime() { return clocks.isInPhysicsStep ? PhysicsStep : clocks.frameTime; }
double Clock::RealTime() { return clocks.realTime; }
float Clock::RealFrameTime() { return clocks.realFrameTime; }
int Clock::FrameNumber() { return clocks.frameNumber; }
float Clock::TimeScale() { return clocks.timeScale; }
// Negative scales become 0, as game time must not run backwards.
void Clock::SetTimeScale(float scale) { clocks.timeScale = scale > 0 ? scale : 0; }

int64_t Clock::DeviceTime() {
  using namespace std::chrono;
  return clocks.deviceTime.value_or(duration_cast<seconds>(system_clock::now().time_since_epoch()).count());
}

int64_t Clock::LocalDeviceTime() {
  if (clocks.deviceTime) return *clocks.deviceTime + clocks.zoneSeconds;
  const std::time_t now = DeviceTime();
  std::tm local{};
  localtime_r(&now, &local);
  return now + local.tm_gmtoff;
}

double Clock::SteadyTime() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void Clock::SetDeviceTime(int64_t unixSeconds, int zoneSeconds) {
  clocks.deviceTime = unixSeconds;
  clocks.zoneSeconds = zoneSeconds;
}

void Clock::Advance(float realSeconds) {
  ++clocks.frameNumber;
  clocks.realFrameTime = realSeconds;
  clocks.realTime += realSeconds;
  // Cut before it is scaled: a hitch of 1 s at scale 2 gives 0.666 s.
  clocks.frameTime = std::min(realSeconds, LongestFrame) * clocks.timeScale;
  clocks.gameTime += clocks.frameTime;
}

bool Clock::BeginPhysicsStep() {
  // A hair of tolerance: 50 frames of 0.02 s are 50 steps, whatever their sum rounds to.
  if (clocks.physicsTime + PhysicsStep > clocks.gameTime + 1e-6) return false;
  // What is left carries over: a frame of 0.05 s gives two steps and keeps 0.01 s for later.
  clocks.physicsTime += PhysicsStep;
  return clocks.isInPhysicsStep = true;
}

// The last BeginPhysicsStep returns false without clearing this, and FrameTime would go on giving
// the step's length.
void Clock::EndPhysicsSteps() { clocks.isInPhysicsStep = false; }
