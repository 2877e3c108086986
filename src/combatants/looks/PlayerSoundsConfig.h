/*
 * Holds the sound lists as an asset, one entry for each type of character, loaded by name through
 * Instance().
 */
#pragma once

#include <vector>

#include "combatants/looks/SfxSounds.h"
#include "engine/core/content/Resources.h"
#include "engine/text/Enums.h"

class PlayerBehavior;

// A new type also needs a case in GetSfxPlayerType() and an entry in typeSfxSounds; without the
// entry GetNeededSoundsList() returns null.
NAMED_ENUM(SfxPlayerType, Player = 0, Zombie = 1);

/// The sounds of people and of zombies.
class PlayerSoundsConfig : public Asset {
 public:
  struct TypesSfxSounds {
    SfxPlayerType sfxType = SfxPlayerType::Player;
    std::vector<SfxSounds> sfxSounds;
  };

  static Ref<PlayerSoundsConfig> Instance() { return Resources::Load<PlayerSoundsConfig>("PlayerSoundsConfig"); }

  std::vector<TypesSfxSounds> typeSfxSounds;

  /// None where that type has none.
  const std::vector<SfxSounds>* GetNeededSoundsList(SfxPlayerType sfxType) const;
  static SfxPlayerType GetSfxPlayerType(const PlayerBehavior& player);
};
