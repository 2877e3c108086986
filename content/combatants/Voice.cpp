/*
 * Fills the table of sounds for people and zombies, and gives a character the sources that play
 * them. Each kind begins with its own cries, and WithMovements adds steps, swimming and handling
 * of weapons. Cry alone turns a voice and a cry into a path, so the table and outside callers load
 * the same clips.
 */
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

// The order counts: PersonsVoice picks from this list, and CriesOf puts the clips in the same
// order.
const std::vector<std::string> people = {"Man1", "Woman1", "Man2", "Woman2", "Man3", "Woman3"};
const std::vector<std::string> zombies = {"Zombie1", "Zombie2", "Zombie3"};

SfxSounds CriesOf(const std::vector<std::string>& voices, SfxId id, float volume, const char* what) {
  SfxSounds sfx{.id = id, .volume = volume, .isVoice = true};
  // One clip for each voice, at the index of that voice: with people, place 1 is Woman1 in every
  // such list. In a list made by Sfx the clips are variants of one sound instead, which is why
  // isVoice sets these apart.
  for (const std::string& voice : voices) sfx.sounds.push_back(Cry(voice, what));
  return sfx;
}

SfxSounds StepsOn(SfxId id, const char* ground) {
  std::vector<std::string> names;
  // The files are numbered from 1, so "Stone" gives Steps/Stone1 to Steps/Stone4.
  for (int i = 1; i <= 4; ++i) names.push_back(Join("Steps/", ground, i));
  return Sfx(id, 0.65f, names);
}

/// With what people and zombies have in common.
std::vector<SfxSounds> WithMovements(const std::vector<std::string>& voices, std::vector<SfxSounds> voice) {
  using enum SfxId;
  // The jump is cried by the voices passed in, so each of them needs a "Jump" recording, the
  // zombies too.
  voice.insert(voice.end(), {StepsOn(Walk, "Stone"), StepsOn(RockWalk, "Stone"), StepsOn(MetalWalk, "Metal"),
                             StepsOn(WoodWalk, "Wood"), StepsOn(SandWalk, "Sand"), StepsOn(GrassWalk, "Grass"),
                             StepsOn(WaterWalk, "Water"), Sfx(SwimMove, 0.8f, {"People/Swim"}),
                             CriesOf(voices, Jump, 0.6f, "Jump"), Sfx(StandDown, 0.8f, {"People/LieDown"}),
                             Sfx(EquipWeapon, 0.7f, {"Weapons/Equip"}), Sfx(AddUpgrade, 0.7f, {"Weapons/Upgrade"})});
  return voice;
}

}  // namespace

ASSET(PlayerSoundsConfig, "PlayerSoundsConfig") {
  using enum SfxId;
  asset.typeSfxSounds = {
      {SfxPlayerType::Player,
       WithMovements(people, {CriesOf(people, DamagePlayer, 0.7f, "Hurt"), CriesOf(people, Death, 0.9f, "Die"),
                              CriesOf(people, Fright, 0.7f, "Fright")})},
      {SfxPlayerType::Zombie,
       WithMovements(zombies, {CriesOf(zombies, DamagePlayer, 0.7f, "Hurt"), CriesOf(zombies, Death, 0.9f, "Die"),
                               CriesOf(zombies, IdleSoudns, 0.7f, "Idle"), CriesOf(zombies, ZombieBuff, 1, "Rage")})}};
}

// Numbers count from 0: 0 and 6 both give Man1, and 7 gives Woman1. The list is never empty, so
// the remainder is always defined.
std::string PersonsVoice(int number) { return people[number % people.size()]; }

Ref<AudioClip> Cry(const std::string& voice, const char* what) {
  return Resources::Load<AudioClip>(Join("Sounds/Voices/", voice, "/", what));
}

void AddVoice(SceneObject& character) {
  character.Add<SfxManager>();
  SceneObject& object = SceneObject::Create("sounds", &character);
  PlayerSounds& sounds = object.Add<PlayerSounds>();
  // Each kind of sound has a source of its own, so a step does not cut off the wind or a loop.
  sounds.audioStep = AddWorldSound(object, 28);
  sounds.audioStep->nearDistance = 5;
  sounds.audioStep->variety = 0.06f;
  sounds.audioFastSound = AddWorldSound(object, 30);
  sounds.audioLoopSound = AddWorldSound(object, 30);
  sounds.audioSourceFallFromPlane = AddWorldSound(object, 30);
  sounds.audioSourceFallFromPlane->clip = Resources::Load<AudioClip>("Sounds/People/Wind");
  // Both are to go on until they are stopped. The wind has its clip already; the other gets none
  // here.
  sounds.audioSourceFallFromPlane->isLooping = sounds.audioLoopSound->isLooping = true;
}
