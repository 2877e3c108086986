/*
 * Keeps the screen's size and the game's wishes for it as plain values, one set per thread;
 * setting them does nothing to the device by itself.
 */
#include "engine/device/Screen.h"

#include <algorithm>

namespace {

struct ScreenState {
  int width = 1280;
  int height = 720;
  int targetFrameRate = 60;
  int qualityLevel = 2;
  bool staysAwake = false;
};
thread_local ScreenState screen;

}  // namespace

int Screen::Width() { return screen.width; }
int Screen::Height() { return screen.height; }
void Screen::SetSize(int width, int height) {
  screen.width = width;
  screen.height = height;
}

int Screen::TargetFrameRate() { return screen.targetFrameRate; }
// Clamped, not refused: 0 becomes 1 and 1000 becomes 240, so whoever divides by the rate does not
// meet a zero.
void Screen::SetTargetFrameRate(int framesPerSecond) { screen.targetFrameRate = std::clamp(framesPerSecond, 1, 240); }
int Screen::QualityLevel() { return screen.qualityLevel; }
void Screen::SetQualityLevel(int level) { screen.qualityLevel = std::clamp(level, 0, 2); }
bool Screen::StaysAwake() { return screen.staysAwake; }
void Screen::SetStaysAwake(bool staysAwake) { screen.staysAwake = staysAwake; }
