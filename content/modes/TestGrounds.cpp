#include "content/modes/Mode.h"

/// `./play --scene Loot --room yard` goes there with others.
MODE(TypeGame::TestScene) {
  mode.wayIn = WayIn::None;
  mode.weight = 0;
  mode.arenas = {"Loot", "Range", "Tutorial"};  // the last one is for who plays alone
}
