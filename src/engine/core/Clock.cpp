#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace {

struct State {
  double gameTime = 0;
  double realTime = 0;
  double physicsTime = 0;
  double sceneStart = 0;
  float frameTime = 0;
  float realFrameTime = 0;
  float timeScale = 1;
  int frameNumber = 0;
  bool isInPhysicsStep = false;
  std::optional<int64_t> deviceTime;
  int zoneSeconds = 0;
};
thread_local State state;

}  // namespace

double Clock::GameTime() { return state.gameTime; }
float Clock::FrameTime() { return state.isInPhysicsStep ? PhysicsStep : state.frameTime; }
double Clock::RealTime() { return state.realTime; }
float Clock::RealFrameTime() { return state.realFrameTime; }
float Clock::TimeInScene() { return static_cast<float>(state.gameTime - state.sceneStart); }
int Clock::FrameNumber() { return state.frameNumber; }
float Clock::TimeScale() { return state.timeScale; }
void Clock::SetTimeScale(float scale) { state.timeScale = scale > 0 ? scale : 0; }

int64_t Clock::DeviceTime() {
  using namespace std::chrono;
  return state.deviceTime.value_or(duration_cast<seconds>(system_clock::now().time_since_epoch()).count());
}

int64_t Clock::LocalDeviceTime() {
  if (state.deviceTime) return *state.deviceTime + state.zoneSeconds;
  const std::time_t now = DeviceTime();
  std::tm local{};
  localtime_r(&now, &local);
  return now + local.tm_gmtoff;
}

void Clock::SetDeviceTime(int64_t unixSeconds, int zoneSeconds) {
  state.deviceTime = unixSeconds;
  state.zoneSeconds = zoneSeconds;
}

void Clock::Advance(float realSeconds) {
  ++state.frameNumber;
  state.realFrameTime = realSeconds;
  state.realTime += realSeconds;
  state.frameTime = std::min(realSeconds, LongestFrame) * state.timeScale;
  state.gameTime += state.frameTime;
}

bool Clock::BeginPhysicsStep() {
  // A hair of tolerance: 50 frames of 0.02 s are 50 steps, whatever their sum rounds to.
  if (state.physicsTime + PhysicsStep > state.gameTime + 1e-6) return false;
  state.physicsTime += PhysicsStep;
  return state.isInPhysicsStep = true;
}

void Clock::EndPhysicsSteps() { state.isInPhysicsStep = false; }
void Clock::SceneLoaded() { state.sceneStart = state.gameTime; }
