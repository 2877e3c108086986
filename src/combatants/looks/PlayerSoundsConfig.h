#pragma once

#include <vector>

#include "engine/core/content/Resources.h"
#include "engine/text/Enums.h"

class AudioClip;
class PlayerBehavior;

/// What there is to hear of a character.
NAMED_ENUM(SfxId, Walk = 0, MetalWalk = 1, WaterWalk = 2, Jump = 3, Death = 4, SwimMove = 5, StandDown = 6,
           AddUpgrade = 7, EquipWeapon = 8, DamagePlayer = 9, IdleSoudns = 10, ZombieBuff = 11, WoodWalk = 12,
           SandWalk = 13, RockWalk = 14, GrassWalk = 15);
NAMED_ENUM(SfxPlayerType, Player = 0, Zombie = 1);

struct SfxSounds {
  SfxId id = SfxId::Walk;
  std::vector<Ref<AudioClip>> sounds;
  float volume = 1;

  /// None without any.
  Ref<AudioClip> GetRandom() const;
};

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
