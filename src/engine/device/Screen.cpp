#include "engine/device/Screen.h"

namespace {
thread_local int width = 1280;
thread_local int height = 720;
}  // namespace

int Screen::Width() { return width; }
int Screen::Height() { return height; }
void Screen::SetSize(int newWidth, int newHeight) {
  width = newWidth;
  height = newHeight;
}
