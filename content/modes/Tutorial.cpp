#include "content/modes/Mode.h"

/// A newcomer is led there before he sees the lobby.
MODE(TypeGame::Tutorial) {
  mode.wayIn = WayIn::None;
  mode.weight = 0;
  mode.arenas = {"Camp"};
}
