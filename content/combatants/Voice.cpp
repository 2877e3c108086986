#include "content/combatants/Voice.h"

#include "combatants/looks/PlayerSounds.h"
#include "content/Builder.h"
#include "content/world/Audio.h"
#include "engine/sound/AudioSource.h"
#include "world/audio/SfxManager.h"

namespace {

SfxSounds Sfx(SfxId id, float volume, const std::vector<std::string>& names) {
  SfxSounds sfx{.id = id, .volume = volume};
  for (const std::string& name : names) sfx.sounds.push_back(Resources::Load<AudioClip>("Sounds/" + name));
  return sfx;
}

SfxSounds StepsOn(SfxId id, const char* ground) {
  std::vector<std::string> names;
  for (int i = 1; i <= 4; ++i) names.push_back(Join("Steps/", ground, i));
  return Sfx(id, 0.65f, names);
}

/// With what people and zombies have in common.
std::vector<SfxSounds> WithMovements(std::vector<SfxSounds> voice) {
  using enum SfxId;
  voice.insert(voice.end(), {StepsOn(Walk, "Stone"), StepsOn(RockWalk, "Stone"), StepsOn(MetalWalk, "Metal"),
                             StepsOn(WoodWalk, "Wood"), StepsOn(SandWalk, "Sand"), StepsOn(GrassWalk, "Grass"),
                             StepsOn(WaterWalk, "Water"), Sfx(SwimMove, 0.8f, {"People/Swim"}),
                             Sfx(Jump, 0.6f, {"People/Jump"}), Sfx(StandDown, 0.8f, {"People/LieDown"}),
                             Sfx(EquipWeapon, 0.7f, {"Weapons/Equip"}), Sfx(AddUpgrade, 0.7f, {"Weapons/Upgrade"})});
  return voice;
}

}  // namespace

ASSET(PlayerSoundsConfig, "PlayerSoundsConfig") {
  using enum SfxId;
  asset.typeSfxSounds = {
      {SfxPlayerType::Player,
       WithMovements({Sfx(DamagePlayer, 0.7f, {"People/Hurt1", "People/Hurt2"}), Sfx(Death, 0.9f, {"People/Die"})})},
      {SfxPlayerType::Zombie,
       WithMovements({Sfx(DamagePlayer, 0.7f, {"Zombies/Hurt"}), Sfx(Death, 0.9f, {"Zombies/Die"}),
                      Sfx(IdleSoudns, 0.7f, {"Zombies/Idle1", "Zombies/Idle2"}),
                      Sfx(ZombieBuff, 1, {"Zombies/Rage"})})}};
}

void AddVoice(SceneObject& character) {
  character.Add<SfxManager>();
  SceneObject& object = SceneObject::Create("sounds", &character);
  PlayerSounds& sounds = object.Add<PlayerSounds>();
  sounds.audioStep = AddWorldSound(object, 28);
  sounds.audioStep->nearDistance = 5;
  sounds.audioStep->variety = 0.06f;
  sounds.audioFastSound = AddWorldSound(object, 30);
  sounds.audioLoopSound = AddWorldSound(object, 30);
  sounds.audioSourceFallFromPlane = AddWorldSound(object, 30);
  sounds.audioSourceFallFromPlane->clip = Resources::Load<AudioClip>("Sounds/People/Wind");
  sounds.audioSourceFallFromPlane->isLooping = sounds.audioLoopSound->isLooping = true;
}
