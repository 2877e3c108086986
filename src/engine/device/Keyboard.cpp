#include "engine/device/Keyboard.h"

#include <utility>

namespace {
thread_local bool isOpen = false;
thread_local std::string typed;
}  // namespace

void Keyboard::Open() { isOpen = true; }

void Keyboard::Close() {
  isOpen = false;
  typed.clear();
}

bool Keyboard::IsOpen() { return isOpen; }
std::string Keyboard::TakeTyped() { return std::exchange(typed, {}); }

void Keyboard::Feed(std::string_view text) {
  if (isOpen) typed += text;
}
