#include "content/world/Audio.h"

#include "combatants/looks/SfxSounds.h"
#include "content/Builder.h"
#include "content/match/Match.h"
#include "content/modes/Mode.h"
#include "content/world/Props.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/text/Text.h"
#include "weapons/effects/TypeSurface.h"
#include "world/audio/AreaSound.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/SceneMusicManager.h"
#include "world/audio/StepSoundManager.h"
#include "world/audio/ZAVAudioResource.h"

/// A track for each round, and the ground for steps.
MATCH_PIECE(10) {
  SceneObject& audio = SceneObject::Create("audio");
  AudioSource& music = audio.Add<AudioSource>();
  music.isPlaced = false;
  music.output = Resources::Load<MixerGroup>("Mixers/Music/VolMusic");
  audio.Add<SceneMusicManager>();
  audio.Add<StepSoundManager>();
}

void MarkGrounds() {
  constexpr float least = 0.8f, above = 0.5f;  // metres: smaller things are not stood on
  const std::vector<Ref<StepSoundManager>> managers = Scenes::FindAll<StepSoundManager>(Among::All);
  if (managers.empty()) return;
  StepSoundManager& grounds = *managers.front();
  for (const Ref<BoxCollider>& solid : Scenes::FindAll<BoxCollider>(Among::All)) {
    SceneObject& object = solid->object;
    const Vector3 size = Scaled(object.WorldScale(), solid->Size());
    if (object.tag == "WaterMesh" && !grounds._waterBoat) grounds._waterBoat = object;
    const bool isWood = object.tag == Surface::Wood;
    if ((!isWood && object.tag != Surface::Metal) || size.x < least || size.z < least) continue;
    grounds.blocks.push_back({.center = object.Position() + Vector3::Up * (above / 2),
                              .size = size + Vector3::Up * above,
                              .rotation = object.Rotation(),
                              .typeSurface = isWood ? TypeSurface::Wood : TypeSurface::Metal});
  }
}

AudioSource& AddWorldSound(SceneObject& object, float heardTo) {
  AudioSource& source = object.Add<AudioSource>();
  source.output = Resources::Load<MixerGroup>("Mixers/Sound/World");
  source.maxDistance = heardTo;
  return source;
}

void AddAreaSound(SceneObject& parent, const char* name, Vector3 middle, Vector3 size, float heardTo) {
  AreaSound& area = AddPlace(parent, name, middle).Add<AreaSound>();
  area.size = size;
  area.source = AddWorldSound(AddPlace(area.object, "source"), heardTo);
  area.source->clip = Resources::Load<AudioClip>(Join("Sounds/Places/", name));
  area.source->nearDistance = heardTo / 8;
  area.source->isLooping = area.source->playsOnEnable = true;
}

ASSET(SceneMusicConfig, "SceneMusicConfig") {
  for (const Mode& mode : PlayedModes()) {
    if (!mode.HasRounds()) continue;
    GameModeMusic& music = asset._gameModeMusic.emplace_back(GameModeMusic{.gameType = mode.type});
    for (const std::string& scene : mode.arenas)
      music.scenesMusic.push_back({scene, {{"City", 0.2f}, {"Drive", 0.2f}, {"Attack", 0.16f}}});
  }
}

ASSET(StepSoundConfig, "StepSoundSystem/StepSoundConfig") {
  asset._config = {{TypeSurface::Rock, SfxId::RockWalk},   {TypeSurface::Ground, SfxId::Walk},
                   {TypeSurface::Tree, SfxId::WoodWalk},   {TypeSurface::Metal, SfxId::MetalWalk},
                   {TypeSurface::Water, SfxId::WaterWalk}, {TypeSurface::Sand, SfxId::SandWalk},
                   {TypeSurface::Grass, SfxId::GrassWalk}, {TypeSurface::Wood, SfxId::WoodWalk}};
}

// --- The city ---

/// The city copies it into its scene.
TEMPLATE("Audio/CityMusic") {
  BackgroundSoundManager& manager = root.Add<BackgroundSoundManager>();
  manager.listMusic = {{MusicId::Main, "City"},   {MusicId::Attack, "Attack"}, {MusicId::Zombie, "Zombies"},
                       {MusicId::Pause, "Pause"}, {MusicId::Car, "Drive"},     {MusicId::Explosion, "Ringing"}};
  for (const SnapshotId id :
       {SnapshotId::Main, SnapshotId::Pause, SnapshotId::Explosion, SnapshotId::UndeWater, SnapshotId::MainSfx})
    manager.listSnapshot.push_back({id, Resources::Load<MixerSnapshot>("Mixers/Sound/Snapshots/" + ToText(id)), 0.4f});
}

CONTENT_GROUP() {
  for (const std::string track : {"City", "Attack", "Zombies", "Pause", "Drive", "Ringing"})
    content.AddTemplate("Background_Musik/" + track, [track](SceneObject& root) {
      AudioSource& source = root.Add<AudioSource>();
      source.clip = Resources::Load<AudioClip>("background_music/" + track);
      source.output = Resources::Load<MixerGroup>("Mixers/Music/" + track);
      source.volume = track == "City" ? 0.25f : 0.5f;  // its streets are to be heard, too
      source.isLooping = source.playsOnEnable = true;
      source.isPlaced = false;
      MusicInfo& info = root.Add<MusicInfo>();
      info.snap = Resources::Load<MixerSnapshot>("Mixers/Music/Snapshots/" + track);
      info.time = track == "Attack" || track == "Ringing" ? 0.4f : 2;
      info.saveLastTimePlay = track == "City";
    });
}

// --- The library ---

TEMPLATE("Prefabs/Lobby/ZAVAudioResource") {
  root.Add<ZAVAudioResource>();
  // Without a group: the library applies the player's volume itself.
  for (int i = 0; i < 8; ++i) SceneObject::Create("source", &root).Add<AudioSource>().isPlaced = false;
}

ASSET(ListClipsForTools, "Sound/ListAudioClips") {
  asset.listGroup = {"Interface"};
  asset.listClips = {{"button_02", "Sounds/Interface/Press"},
                     {"SpinRewardClip", "Sounds/Interface/Reward"},
                     {"SpinFinalClip", "Sounds/Interface/SpinFinal"},
                     {"SpinBlinkClip", "Sounds/Interface/SpinBlink"}};
  for (const char* name : {"Open", "Close", "Refuse", "Money", "Reward", "LevelUp", "Hit", "Kill", "Clock"})
    asset.listClips.push_back({name, Join("Sounds/Interface/", name)});
}
