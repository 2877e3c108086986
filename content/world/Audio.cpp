/*
 * Gives objects their sound sources, tells the steps what the ground is made of, and registers the
 * music and the lists of clips. AddWorldSound is the base on which hums, creaking, surroundings
 * and area sounds are built; each then sets its own clip and distances. MarkGrounds gathers the
 * grounds from the colliders and from what AddSoftGround has left behind, so it must run after
 * both are in place and after the match piece has made its StepSoundManager.
 */
#include "content/world/Audio.h"

#include "combatants/looks/SfxSounds.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/catalogue/Possessions.h"
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "content/world/Props.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/text/Text.h"
#include "weapons/effects/TypeSurface.h"
#include "weapons/effects/WeaponAudio.h"
#include "world/audio/AreaSound.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/EventSounds.h"
#include "world/audio/SceneMusicManager.h"
#include "world/audio/SoundPlayers.h"
#include "world/audio/StepSoundManager.h"
#include "world/audio/WorldMix.h"
#include "world/audio/ZAVAudioResource.h"

/// A track for each round, and the ground for steps.
MATCH_PIECE(10) {
  // MarkGrounds looks for the StepSoundManager added here.
  SceneObject& audio = SceneObject::Create("audio");
  AudioSource& music = audio.Add<AudioSource>();
  music.isPlaced = false;
  music.output = Resources::Load<MixerGroup>("Mixers/Music/VolMusic");
  audio.Add<SceneMusicManager>();
  audio.Add<StepSoundManager>();
}

namespace {

/// What a step on it sounds like, or none for what is no ground.
TypeSurface SurfaceOf(const BoxCollider& solid, Vector3 size) {
  // Tags for wood and metal win at once, whatever the thing looks like. A ground is then judged by
  // its tint: sand stays sand at any thickness, a grey slab of 0.2 metres is rock, and a grey
  // block 2 metres high gives None.
  constexpr float thinnest = 1;  // metres: whoever stands on a thicker thing is above the sand and grass around it
  if (solid.object.tag == Surface::Wood) return TypeSurface::Wood;
  if (solid.object.tag == Surface::Metal) return TypeSurface::Metal;
  const Ref<MeshRenderer> look = solid.object.Find<MeshRenderer>();
  if (!look || solid.object.tag != Surface::Ground) return TypeSurface::None;
  const TypeSurface soft = SoftGround(look->tint);
  return soft == TypeSurface::None && size.y < thinnest ? TypeSurface::Rock : soft;
}

/// Where grounds lie over each other, the upper one is heard.
StepSoundBlock BlockOn(const SceneObject& place, Vector3 size, TypeSurface surface) {
  // The block reaches half a metre higher than the solid, while its bottom stays where it was. A
  // slab 0.2 thick around height 0 gets its centre at 0.25 and a height of 0.7, so it spans -0.1
  // to 0.6. The priority is still the true top, 0.1.
  constexpr float above = 0.5f;
  return {.center = place.Position() + Vector3::Up * (above / 2),
          .size = size + Vector3::Up * above,
          .rotation = place.Rotation(),
          .typeSurface = surface,
          .priority = place.Position().y + size.y / 2};
}

}  // namespace

// The colours are compared as a whole, so a tint that is only close to one of these counts as
// None.
TypeSurface SoftGround(const Color& color) {
  if (color == Palette::Sand) return TypeSurface::Sand;
  const bool isGreen = color == Palette::Grass || color == Palette::Leaf || color == Palette::Pine;
  return isGreen ? TypeSurface::Grass : TypeSurface::None;
}

void AddSoftGround(SceneObject& place, Vector3 size, TypeSurface surface) {
  // Place and rotation are read now: moving the object afterwards does not move its block. The
  // holder only keeps the block until MarkGrounds collects it.
  place.Add<StepSoundBlockHolder>().block = BlockOn(place, size, surface);
}

void MarkGrounds() {
  constexpr float least = 0.8f;  // metres: smaller things are not stood on
  const std::vector<Ref<StepSoundManager>> managers = Scenes::FindAll<StepSoundManager>(Among::All);
  // Without a manager nobody would read the blocks, and the holders stay as they are.
  if (managers.empty()) return;
  StepSoundManager& grounds = *managers.front();
  for (const Ref<BoxCollider>& solid : Scenes::FindAll<BoxCollider>(Among::All)) {
    SceneObject& object = solid->object;
    // The first water found is kept, and so is one that was set before.
    if (object.tag == "WaterMesh" && !grounds._waterBoat) grounds._waterBoat = object;
    // The collider's size in the world, since the limits below are in metres.
    const Vector3 size = Scaled(object.WorldScale(), solid->Size());
    const TypeSurface surface = SurfaceOf(*solid, size);
    if (surface != TypeSurface::None && size.x >= least && size.z >= least)
      grounds.blocks.push_back(BlockOn(object, size, surface));
  }
  // The whole object goes with its holder, so a place given to AddSoftGround must carry nothing
  // that is still needed after this.
  for (const Ref<StepSoundBlockHolder>& holder : Scenes::FindAll<StepSoundBlockHolder>(Among::All)) {
    grounds.blocks.push_back(holder->block);
    DestroyNow(Ref<Object>(holder->object));
  }
  // A level of stone alone needs no list of its stones.
  if (std::ranges::all_of(grounds.blocks, [](const auto& b) { return b.typeSurface == TypeSurface::Rock; }))
    grounds.blocks.clear();
}

// The near distance keeps its default here; callers that want another set it on the source they
// get back.
AudioSource& AddWorldSound(SceneObject& object, float heardTo) {
  AudioSource& source = object.Add<AudioSource>();
  source.output = Resources::Load<MixerGroup>("Mixers/Sound/World");
  source.maxDistance = heardTo;
  return source;
}

// Sets up the source and the clip but plays nothing itself: WeaponAudio holds both.
WeaponAudio& AddShots(SceneObject& weapon, const std::string& sound, float nearTo) {
  AudioSource& source = weapon.Add<AudioSource>();
  source.output = Resources::Load<MixerGroup>("Mixers/Sound/Shots");
  source.nearDistance = nearTo;
  source.maxDistance = 300;
  source.falloff = 0.4f;  // one hears who is near, and those far away all the same
  WeaponAudio& audio = weapon.Add<WeaponAudio>();
  audio.cashAudio = source;
  audio.soundShoot = Resources::Load<AudioClip>("Sounds/" + sound);
  return audio;
}

// Unlike AddSurroundings, this does not set playsOnEnable; OptimizeSound is added next to the
// loop.
AudioSource& AddHum(SceneObject& object, const std::string& sound, float volume, float nearTo, float heardTo) {
  AudioSource& source = AddWorldSound(object, heardTo);
  source.clip = Resources::Load<AudioClip>("Sounds/" + sound);
  source.nearDistance = nearTo;
  source.volume = volume;
  source.isLooping = true;
  object.Add<OptimizeSound>();
  return source;
}

// Not a loop: the clip is handed to PlayAudioWithDelay together with a delay of 11.
void AddCreaking(SceneObject& object) {
  AudioSource& creak = AddWorldSound(object, 70);
  creak.clip = Resources::Load<AudioClip>("Sounds/World/Creak");
  creak.nearDistance = 12;
  PlayAudioWithDelay& again = object.Add<PlayAudioWithDelay>();
  again._audio = creak;
  again._delay = 11;
}

void AddSurroundings(const std::string& name) {
  // The range of 0 does not matter, as the source is not placed in the world and so has no
  // distance to fade over.
  AudioSource& source = AddWorldSound(SceneObject::Create("sounds around"), 0);
  source.clip = Resources::Load<AudioClip>("Sounds/Ambience/" + name);
  source.volume = surroundingsVolume;
  source.isPlaced = false;
  source.isLooping = source.playsOnEnable = true;
}

void AddAreaSound(SceneObject& parent, const char* name, Vector3 middle, Vector3 size, float heardTo) {
  AreaSound& area = AddPlace(parent, name, middle).Add<AreaSound>();
  area.size = size;
  // The source sits on a child of its own, so it can be somewhere else than the middle of the
  // area.
  area.source = AddWorldSound(AddPlace(area.object, "source"), heardTo);
  area.source->clip = Resources::Load<AudioClip>(Join("Sounds/Ambience/", name));
  // A sound heard up to 40 metres away is thus at its full volume within 5.
  area.source->nearDistance = heardTo / 8;
  area.source->volume = surroundingsVolume;
  area.source->isLooping = area.source->playsOnEnable = true;
}

ASSET(SceneMusicConfig, "SceneMusicConfig") {
  for (const Mode& mode : PlayedModes()) {
    if (!mode.HasRounds()) continue;
    // The reference points into the list and holds only until the next entry is added, so it must
    // not be kept beyond this round of the loop.
    GameModeMusic& music = asset._gameModeMusic.emplace_back(GameModeMusic{.gameType = mode.type});
    for (const std::string& scene : mode.arenas)
      music.scenesMusic.push_back({scene, {{"City", 0.28f}, {"Drive", 0.28f}, {"Attack", 0.28f}}});
  }
}

ASSET(StepSoundConfig, "StepSoundSystem/StepSoundConfig") {
  // Tree and Wood share one sound. Of these surfaces, SurfaceOf picks only Wood, Metal, Rock, Sand
  // and Grass.
  asset._config = {{TypeSurface::Rock, SfxId::RockWalk},   {TypeSurface::Ground, SfxId::Walk},
                   {TypeSurface::Tree, SfxId::WoodWalk},   {TypeSurface::Metal, SfxId::MetalWalk},
                   {TypeSurface::Water, SfxId::WaterWalk}, {TypeSurface::Sand, SfxId::SandWalk},
                   {TypeSurface::Grass, SfxId::GrassWalk}, {TypeSurface::Wood, SfxId::WoodWalk}};
}

// --- The city ---

/// The city copies it into its scene.
TEMPLATE("Audio/CityMusic") {
  root.Add<WorldMix>();
  BackgroundSoundManager& manager = root.Add<BackgroundSoundManager>();
  // These names are the same as those of the tracks registered below, so rename them in both
  // places.
  manager.listMusic = {{MusicId::Main, "City"},   {MusicId::Attack, "Attack"}, {MusicId::Zombie, "Zombies"},
                       {MusicId::Pause, "Pause"}, {MusicId::Car, "Drive"},     {MusicId::Explosion, "Ringing"}};
  // The text of the id is also the name of the snapshot's asset: to rename one is to rename the
  // other.
  for (const SnapshotId id :
       {SnapshotId::Main, SnapshotId::Pause, SnapshotId::Explosion, SnapshotId::UndeWater, SnapshotId::MainSfx})
    manager.listSnapshot.push_back({id, Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/" + ToText(id)), 0.4f});
}

CONTENT_GROUP() {
  // The builders run after the loop has ended, so each keeps its own copy of the name. One name
  // leads to the clip, the mixer group and the snapshot alike.
  for (const std::string track : {"City", "Attack", "Zombies", "Pause", "Drive", "Ringing"})
    content.AddTemplate("Background_Musik/" + track, [track](SceneObject& root) {
      AudioSource& source = root.Add<AudioSource>();
      source.clip = Resources::Load<AudioClip>("background_music/" + track);
      source.output = Resources::Load<MixerGroup>("Mixers/Music/" + track);
      source.volume = 0.56f;
      source.isLooping = source.playsOnEnable = true;
      source.isPlaced = false;
      MusicInfo& info = root.Add<MusicInfo>();
      info.snap = Resources::Load<MixerSnapshot>("Mixers/Music/Snapshots/" + track);
      // Attack and Ringing get 0.4, the four others 2.
      info.time = track == "Attack" || track == "Ringing" ? 0.4f : 2;
      info.saveLastTimePlay = track == "City";
    });
}

// --- The library ---

POSSESSION(90) { root.Add<EventSounds>(); }

TEMPLATE("Prefabs/Lobby/ZAVAudioResource") {
  root.Add<ZAVAudioResource>();
  // One source on each of eight children. None is placed, so it does not matter where the listener
  // stands.
  for (int i = 0; i < 8; ++i) SceneObject::Create("source", &root).Add<AudioSource>().isPlaced = false;
}

ASSET(ListClipsForTools, "Sound/ListAudioClips") {
  asset.listGroup = {"Interface"};
  asset.listClips = {{"button_02", "Sounds/Interface/Press"},
                     {"SpinRewardClip", "Sounds/Interface/Reward"},
                     {"SpinFinalClip", "Sounds/Interface/SpinFinal"},
                     {"SpinBlinkClip", "Sounds/Interface/SpinBlink"}};
  // These clips are called what their assets are called: "Open" is "Sounds/Interface/Open". The
  // four above need a pair because their names differ.
  for (const char* name :
       {"Open",   "Close", "Refuse", "Money", "Bought",  "Reward", "LevelUp",   "Hit",     "Kill",     "Clock",
        "Notice", "Gate",  "Count",  "Go",    "Victory", "Defeat", "RoundOver", "FlagWon", "FlagLost", "Danger"})
    asset.listClips.push_back({name, Join("Sounds/Interface/", name)});
}
