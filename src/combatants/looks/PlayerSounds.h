#pragma once

#include "combatants/looks/PlayerSoundsConfig.h"
#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

class AudioSource;
class CharacterController;
class SfxManager;

/// What a character is heard of. Nothing is started that the local player is too far away to hear.
class PlayerSounds : public Component {
 public:
  Ref<AudioSource> audioStep;
  Ref<AudioSource> audioFastSound;  // all else that is short
  Ref<AudioSource> audioLoopSound;
  Ref<AudioSource> audioSourceFallFromPlane;
  int voice = 0;  // which one he cries with; a player has that of his id and skin

  void Wake() override;
  void Start() override;

  SfxPlayerType currentPlayerType() const;
  /// Characters that are slower make no steps.
  float DelataEquals() const { return 0.01f; }

  /// In every frame in which he moves; a step sounds when it is time for one. This one is for the local player, and
  /// is silent where he does not get anywhere.
  void Step(float stepVolume, float timeBetweenStepsCoef, PlayerState playerState);
  void StepPlayer(float stepVolume, float timeBetweenStepsCoef, PlayerState playerState);

  void Jump() { PlayFast(SfxId::Jump); }
  void StandDown() { PlayFast(SfxId::StandDown); }
  /// Ends whatever he cried.
  void Death();
  void DamagePlayer() { PlayFast(SfxId::DamagePlayer); }
  /// Says whether it sounded.
  bool EquipWeapon() { return PlayFast(SfxId::EquipWeapon); }
  void AddWeaponUpgrade() { PlayFast(SfxId::AddUpgrade); }
  void ZombieBuff() { PlayFast(SfxId::ZombieBuff); }
  void IdleSound() { PlayFast(SfxId::IdleSoudns); }
  void Fright() { PlayFast(SfxId::Fright); }

  void PlaySoundFallFromPlane(bool isPlaying);
  /// The faster he falls, the louder and higher is the air; metres a second.
  void BlowBySpeed(float speed);
  void ResetLoopSound();

 private:
  Routine CheckHearing();
  bool IsHeard(const Ref<AudioSource>& source) const;
  bool PlayFast(SfxId id) { return Play(audioFastSound, id, 1); }
  bool Play(const Ref<AudioSource>& source, SfxId id, float volume);
  int Voice() const;

  Ref<SfxManager> _sfx;
  Ref<PlayerBehavior> _player;
  Ref<CharacterController> _characterController;
  double _lastTime = 0;  // of a step
  float _curDist = 0;    // to the local player
};
