#include "content/modes/Mode.h"

/// `./play --scene Loot --room yard` goes there with others; the developer's tools lead to the first one.
MODE(TypeGame::TestScene) {
  mode.wayIn = WayIn::None;
  mode.weight = 0;
  mode.arenas = {"TestGround", "Loot", "Range", "Tutorial"};  // the last one is for who plays alone
}
