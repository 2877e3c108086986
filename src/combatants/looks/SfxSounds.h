#pragma once

#include <vector>

#include "engine/core/Ref.h"
#include "engine/text/Enums.h"

class AudioClip;

/// What a character is heard doing.
NAMED_ENUM(SfxId, Walk = 0, MetalWalk = 1, WaterWalk = 2, Jump = 3, Death = 4, SwimMove = 5, StandDown = 6,
           AddUpgrade = 7, EquipWeapon = 8, DamagePlayer = 9, IdleSoudns = 10, ZombieBuff = 11, WoodWalk = 12,
           SandWalk = 13, RockWalk = 14, GrassWalk = 15, Fright = 16);

/// The clips that take turns for one such sound.
struct SfxSounds {
  SfxId id = SfxId::Walk;
  std::vector<Ref<AudioClip>> sounds;
  float volume = 1;
  bool isVoice = false;  // a clip for each voice, of which a character keeps one

  /// Never the same twice running; none without clips.
  Ref<AudioClip> GetRandom() const;
  /// More voices than there are begin anew.
  Ref<AudioClip> OfVoice(int voice) const;

  mutable int _last = -1;
};
