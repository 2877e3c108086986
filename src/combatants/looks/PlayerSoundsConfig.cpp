/*
 * Finds the list of sounds for a type of character, and tells from the player's zombie flag which
 * type he is.
 */
#include "combatants/looks/PlayerSoundsConfig.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(PlayerSoundsConfig::TypesSfxSounds) {
  FIELD(sfxType);
  FIELD(sfxSounds);
}
DESCRIBE(PlayerSoundsConfig, Asset) { FIELD(typeSfxSounds); }

// If a type is entered twice, the first entry wins. The pointer leads into typeSfxSounds, so it
// must not outlive the asset or a change to that list.
const std::vector<SfxSounds>* PlayerSoundsConfig::GetNeededSoundsList(SfxPlayerType sfxType) const {
  const auto found = std::ranges::find(typeSfxSounds, sfxType, &TypesSfxSounds::sfxType);
  return found == typeSfxSounds.end() ? nullptr : &found->sfxSounds;
}

SfxPlayerType PlayerSoundsConfig::GetSfxPlayerType(const PlayerBehavior& player) {
  return player.isZombie ? SfxPlayerType::Zombie : SfxPlayerType::Player;
}
