#include "engine/device/Screen.h"

#include <algorithm>

namespace {

struct State {
  int width = 1280;
  int height = 720;
  int targetFrameRate = 60;
  int qualityLevel = 2;
  bool staysAwake = false;
};
thread_local State state;

}  // namespace

int Screen::Width() { return state.width; }
int Screen::Height() { return state.height; }
void Screen::SetSize(int width, int height) {
  state.width = width;
  state.height = height;
}

int Screen::TargetFrameRate() { return state.targetFrameRate; }
void Screen::SetTargetFrameRate(int framesPerSecond) { state.targetFrameRate = std::clamp(framesPerSecond, 1, 240); }
int Screen::QualityLevel() { return state.qualityLevel; }
void Screen::SetQualityLevel(int level) { state.qualityLevel = std::clamp(level, 0, 2); }
bool Screen::StaysAwake() { return state.staysAwake; }
void Screen::SetStaysAwake(bool staysAwake) { state.staysAwake = staysAwake; }
