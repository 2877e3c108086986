/*
 * Keeps, per thread, the text typed while a field is open and the letters that stand on the keys.
 * Text comes in by Feed and goes out by TakeTyped, which empties the buffer.
 */
#include "engine/device/Keyboard.h"

#include <utility>

namespace {
thread_local bool isOpen = false;
thread_local Rect field;
thread_local std::string typed;
thread_local std::string layout(Keyboard::usualLayout);
thread_local Event<> onLayoutChange;
}  // namespace

void Keyboard::Open(const Rect& place) {
  isOpen = true;
  field = place;
}

void Keyboard::Close() {
  isOpen = false;
  typed.clear();
}

bool Keyboard::IsOpen() { return isOpen; }
const Rect& Keyboard::Field() { return field; }
std::string Keyboard::TakeTyped() { return std::exchange(typed, {}); }

void Keyboard::Feed(std::string_view text) {
  if (isOpen) typed += text;
}

std::string Keyboard::Printed(std::string_view key) {
  // Only a single character from A to Z is looked up; "Space" comes back as it is. With a layout
  // that begins with "Q", "A" has place 0 and gives "Q".
  const std::size_t place = key.size() == 1 ? usualLayout.find(key) : std::string_view::npos;
  return place == std::string_view::npos ? std::string(key) : std::string(1, layout[place]);
}

Event<>& Keyboard::OnLayoutChange() { return onLayoutChange; }

void Keyboard::FeedLayout(std::string_view letters) {
  layout = letters;
  onLayoutChange();
}
