#pragma once

#include "engine/core/Component.h"

class PlayerBehavior;
class PlayerInventory;

/// One death, as a game sees it in which the dead one is somebody else.
struct PlayerDropParams {
  Ref<PlayerBehavior> killer;
  Ref<PlayerInventory> killerInventory;  // the local player's
};

/// What a character leaves to his killer: by chance, and for the killer's eyes only, a better weapon. Not among
/// zombies, and not where the dead drop all they have.
class PlayerDropManager : public Component {
 public:
  static constexpr int BASE_PROBABILITY = 20;  // per cent,
  static constexpr int INC_PROBABILITY = 5;    // and so much more for each step of rarity

  void Execute(const PlayerDropParams& param) const;
  /// In per cent.
  int Chance(const PlayerDropParams& param) const;
};
