/*
 * Plays what a character is heard of, through one source each for steps, short sounds, loops and
 * the fall. A routine keeps the distance to the targeted player up to date, and Play() drops a
 * sound whose source does not reach that far. Clip and volume come from the SfxManager above, by
 * the character's type and voice. Steps are asked for much more often than they sound, and
 * _lastTime spaces them out.
 */
#include "combatants/looks/PlayerSounds.h"

#include <algorithm>
#include <numeric>

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetPlayer.h"
#include "engine/network/Room.h"
#include "engine/physics/CharacterController.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/carrying/PlayerInventory.h"
#include "match/GameController.h"
#include "net/properties/PlayerPropsKeys.h"
#include "world/audio/SfxManager.h"
#include "world/audio/StepSoundManager.h"

DESCRIBE(PlayerSounds, Component) {
  FIELD(audioStep);
  FIELD(audioFastSound);
  FIELD(audioLoopSound);
  FIELD(audioSourceFallFromPlane);
  FIELD(voice);
}

void PlayerSounds::Wake() {
  _lastTime = Clock::GameTime();
  _player = object.FindAbove<PlayerBehavior>();
  _characterController = object.FindAbove<CharacterController>();
  _sfx = object.FindAbove<SfxManager>();
}

void PlayerSounds::Start() {
  // Comes before the return below, because the distance is needed for other players' characters
  // too, while the inventory's events concern only the own one.
  StartRoutine(CheckHearing());
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory || !_player || !_player->isMine()) return;
  inventory->onSelectWeapon.Add(this, [this](const ItemPtr&) { EquipWeapon(); });
  inventory->onAddWeaponUpgrade.Add(this, [this](ItemWeapon&, const ItemWeapon::UpgradePtr&) { AddWeaponUpgrade(); });
}

SfxPlayerType PlayerSounds::currentPlayerType() const {
  return _player ? PlayerSoundsConfig::GetSfxPlayerType(*_player) : SfxPlayerType::Player;
}

// Measures first and then waits, so the distance is at most about 0.3 seconds old. While nobody is
// targeted the last value stays; before the first one it is 0, which is within reach of any source
// with a range.
Routine PlayerSounds::CheckHearing() {
  for (;; co_await Seconds(0.3))
    if (const Ref<PlayerBehavior> listener =
            GameController::instance ? GameController::instance->TargetedPlayer() : nullptr)
      _curDist = Distance(object.Position(), listener->object.Position());
}

bool PlayerSounds::IsHeard(const Ref<AudioSource>& source) const { return source && _curDist < source->maxDistance; }

// True means that nothing forbade the sound, even if no clip was found for it. The volumes
// multiply: 0.5 from the SfxManager and 0.6 from the caller give 0.3.
bool PlayerSounds::Play(const Ref<AudioSource>& source, SfxId id, float volume) {
  if (!IsHeard(source) || !_sfx || !VolumeController::IsSoundEnable()) return false;
  source->volume = _sfx->GetVolume(currentPlayerType(), id) * volume;
  if (const Ref<AudioClip> sound = _sfx->GetSoundSfx(currentPlayerType(), id, Voice())) source->PlayOnce(sound);
  return true;
}

/// All hear a player with the same one, in each match. Men's and women's take turns.
int PlayerSounds::Voice() const {
  if (!_player) return voice;
  const Ref<NetPlayer> owner = _player->isMine() ? Ref(NetPlayer::Me()) : Room::Player(_player->ownerId());
  const std::string id = owner ? owner->Get(PlayerPropsKeys::playerId, "") : "";
  const Ref<ProductSkin> skin = ProductConfig::GetProduct<ProductSkin>(_player->equipedSkinID);
  // Doubling leaves the last bit for the skin. The id "12" has the character codes 49 and 50, so
  // it gives 198, or 199 with a female skin; in a list of four clips SfxSounds::OfVoice() then
  // takes index 2 or 3. The turns hold only for lists of even length.
  return 2 * std::accumulate(id.begin(), id.end(), 0) + (skin && skin->femaleSkin ? 1 : 0);
}

void PlayerSounds::Death() {
  // Stopped first, since the death cry uses the same source and would be cut off by a later stop.
  if (audioFastSound) audioFastSound->Stop();
  PlayFast(SfxId::Death);
}

// --- Steps ---

void PlayerSounds::Step(float stepVolume, float timeBetweenStepsCoef, PlayerState playerState) {
  // The limit is compared with the squared speed: 0.01 stands for a speed of 0.1, and 0.05 squared
  // is 0.0025, which is silent.
  if (_characterController && _characterController->Velocity().SquaredLength() >= DelataEquals())
    StepPlayer(stepVolume, timeBetweenStepsCoef, playerState);
}

void PlayerSounds::StepPlayer(float stepVolume, float timeBetweenStepsCoef, PlayerState playerState) {
  const bool isSwimming = playerState == PlayerState::Swimming;
  const bool isSlow = isSwimming || playerState == PlayerState::Crouch;
  // A smaller coefficient means a longer wait. Upright it runs from 0.35 seconds at 1 to 0.5 at
  // 0.7 or less; crouching or swimming, from 0.45 at 1 to 0.9 at 0.5 or less.
  const float interval = (isSlow ? 0.45f : 0.35f) / std::clamp(timeBetweenStepsCoef, isSlow ? 0.5f : 0.7f, 1.0f);
  if (Clock::GameTime() - _lastTime <= interval || !IsHeard(audioStep)) return;
  const Ref<StepSoundManager>& grounds = StepSoundManager::instance;
  const SfxId id = isSwimming ? SfxId::SwimMove : grounds ? grounds->GetSfxId(object.Position()) : SfxId::Walk;
  // The wait starts anew only after a step that was let through, so with sound switched off the
  // next one is not delayed.
  if (Play(audioStep, id, stepVolume)) _lastTime = Clock::GameTime();
}

// --- Sounds that last ---

void PlayerSounds::PlaySoundFallFromPlane(bool isPlaying) {
  if (!audioSourceFallFromPlane) return;
  if (!isPlaying) audioSourceFallFromPlane->Stop();
  else if (!audioSourceFallFromPlane->IsPlaying() && VolumeController::IsSoundEnable())
    audioSourceFallFromPlane->Play();
}

void PlayerSounds::BlowBySpeed(float speed) {
  constexpr float storm = 40;
  if (!audioSourceFallFromPlane) return;
  // A speed of 20 gives a share of 0.5, so volume 0.625 and pitch 1.15; from 40 on both stay at
  // their highest.
  const float share = Clamp01(speed / storm);
  audioSourceFallFromPlane->volume = Lerp(0.25f, 1, share);
  audioSourceFallFromPlane->pitch = Lerp(0.8f, 1.5f, share);
}

void PlayerSounds::ResetLoopSound() {
  if (!IsHeard(audioLoopSound) || !audioLoopSound->clip) return;
  audioLoopSound->clip = nullptr;
  audioLoopSound->Stop();
}
