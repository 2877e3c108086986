#include <cmath>

#include "benchmarks/Bench.h"
#include "benchmarks/Crowd.h"
#include "benchmarks/Timbre.h"
#include "benchmarks/Visit.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/health/Humanoid.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/sound/AudioListener.h"
#include "engine/sound/Loudness.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/Voices.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/VolumeController.h"
#include "vehicles/cars/CarBehavior.h"
#include "weapons/effects/WeaponAudio.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/SceneMusicManager.h"

/// What one player hears, as the sound hardware would get it.
namespace {

struct Heard {
  float loudness = 0;
  float peak = 0;  // decibels; above 0 it is cut off
  int voices = 0;  // at most, at a time
  int lost = 0;    // short sounds that found no channel in time
  std::vector<float> samples;

  std::vector<float> At(int ear) const {
    std::vector<float> one;
    for (std::size_t i = ear; i < samples.size(); i += 2) one.push_back(samples[i]);
    return one;
  }
};

/// As players have it, with the options' slider up here.
void SwitchSoundOn(float slider = 1) {
  VolumeController& volume = SceneObject::Create("volume").Add<VolumeController>();
  volume.soundMixer = Resources::Load<Mixer>("Mixers/Sound");
  volume.soundGroup = Resources::Load<MixerGroup>("Mixers/Sound/Interface");
  VolumeController::SoundOn = true;
  VolumeController::SetVolumeSound(slider);
}

/// Where the camera carries them.
void GiveEars(const PlayerBehavior& player) {
  SceneObject& ears = SceneObject::Create("ears", &player.object);
  ears.SetLocalPosition({0, 2.25f, 0});
  ears.Add<AudioListener>();
}

/// The island with its sounds on.
struct LoudIsland : Crowd {
  explicit LoudIsland(int count = 1, float slider = 1) : Crowd("pvp1_island", count) {
    SwitchSoundOn(slider);
    GiveEars(*PlayerBehavior::MyPlayer());
  }
};

/// Round and round on the spot.
void Walk(ParaboloidJoystickUI& stick, int frame) {
  const float turn = static_cast<float>(frame) * 0.03f;
  stick.position = {std::sin(turn), std::cos(turn)};
}

/// Hears a game from its making on.
class Ears {
 public:
  Ears() { SoundDevice::OpenForMeasuring(); }
  ~Ears() { SoundDevice::Close(); }
  Ears(const Ears&) = delete;

  /// Plays so many seconds with `act` before each frame.
  Heard Listen(float seconds, const std::function<void(int frame)>& act = [](int) {}) const {
    constexpr int rate = 60;
    const int lost = Voices::Counted().lost;
    Heard heard;
    for (int frame = 0; frame < seconds * rate; ++frame) {
      act(frame);
      Frame::Step(1.0f / rate);
      const std::vector<float> rendered = SoundDevice::Render(1.0f / rate);
      heard.samples.insert(heard.samples.end(), rendered.begin(), rendered.end());
      heard.voices = std::max(heard.voices, Voices::Counted().heard);
    }
    heard.lost = Voices::Counted().lost - lost;
    heard.loudness = Loudness(heard.samples, 2, SoundDevice::measuredRate);
    constexpr float rounding = 1e-6f;  // of the mixer's limiter, which holds the loudest at 1
    float highest = rounding;
    for (const float sample : heard.samples) highest = std::max(highest, std::abs(sample) - rounding);
    heard.peak = 20 * std::log10(highest);
    return heard;
  }
};

void SilenceMusic() {
  SceneMusicManager::instance->SetEnabled(false);
  if (const Ref<SceneObject> surroundings = Scenes::FindObject("sounds around")) surroundings->SetActive(false);
}

/// The player, and so many others around him at these distances, each with a rifle.
class Firefight {
 public:
  explicit Firefight(const std::vector<float>& distances, float slider = 1)
      : _crowd(static_cast<int>(distances.size()) + 1, slider) {
    SilenceMusic();
    for (const Ref<PlayerBehavior>& player : _crowd.players)
      player->weaponManager->equipedManager->EquipWeapon("Weapon_Rifle01", nullptr, false);
    const Vector3 middle = PlayerBehavior::MyPlayer()->object.Position();
    for (std::size_t i = 0; i < distances.size(); ++i) {
      const float turn = 360 * static_cast<float>(i) / static_cast<float>(distances.size());
      _crowd.players[i]->object.SetPosition(middle + Quaternion::Euler(0, turn, 0) * Vector3{0, 0, distances[i]});
    }
    for (int i = 0; i < 60; ++i) Frame::Step(1 / 60.0f);
  }

  /// The others fire, and the player too.
  Heard Fire(bool doOthers, bool doesPlayer) {
    return Ears().Listen(4, [&](int) {
      PlayerBehavior::MyPlayer()->SetIsShooting(doesPlayer);
      for (const Ref<PlayerBehavior>& player : _crowd.players)
        if (player != PlayerBehavior::MyPlayer() && doOthers)
          player->weaponManager->Shoot(true, player->object.PointToWorld({0, 0, 15}));
    });
  }

 private:
  LoudIsland _crowd;
};

float OwnRifle(float slider = 1) { return Firefight({}, slider).Fire(false, true).loudness; }

float OwnSteps(float slider = 1) {
  const LoudIsland island(1, slider);
  SilenceMusic();
  return Ears().Listen(4, [&](int frame) { Walk(*island.stick, frame); }).loudness;
}

float OwnCar(float slider = 1) {
  const LoudIsland island(1, slider);
  SilenceMusic();
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  const Ref<CarBehavior> car = Copy(*Resources::Load<SceneObject>("Cars/PrivateCars/_car_hatch"),
                                    {.position = player.object.Position() + Vector3{3, 1, 0}})
                                   .Find<CarBehavior>();
  for (int i = 0; i < 60; ++i) Frame::Step(1 / 60.0f);
  car->GetIn(player, -1);
  for (int i = 0; i < 240; ++i) Frame::Step(1 / 60.0f);
  return Ears()
      .Listen(4,
              [&](int) {
                car->kitCarController->gasInput = 1;
                car->kitCarController->steerInput = 0.7f;
              })
      .loudness;
}

/// Nothing but one's ears.
class EmptyRoom {
 public:
  EmptyRoom() {
    BuiltContent::MountAll();
    SwitchSoundOn();
    SceneObject::Create("ears").Add<AudioListener>();
  }

  /// One shot or blow, from a place before them.
  Heard Fire(const std::string& weapon, Vector3 place) const {
    SceneObject& copy = Copy(*Resources::Load<SceneObject>("weapon_prefabs/" + weapon), {.position = place});
    CoroutineRunner::Invoke(0.05f, [&] { copy.Find<WeaponAudio>()->PlayShoot(); });
    Heard heard = _ears.Listen(1.5f);
    DestroyNow(Ref<Object>(copy));
    return heard;
  }

 private:
  Ears _ears;
};

const Heard& FightOfTen() {
  static const Heard heard = Firefight({3, 4, 5, 5, 6, 7, 8, 9, 10}).Fire(true, true);
  return heard;
}

}  // namespace

BENCH("sound of the lobby", "LUFS", -27) {
  BuiltContent::MountAll();
  SwitchSoundOn();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  const Ears ears;
  Scenes::Load("Lobby");
  return ears.Listen(12).loudness;
}

BENCH("sound of a walk in the city", "LUFS", -24) {
  StandInTheMap();
  SwitchSoundOn();
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  GiveEars(player);
  const Ref<ParaboloidJoystickUI> stick = SceneObject::Create("stick").Add<ParaboloidJoystickUI>();
  player.object.Find<ThirdPersonController>()->joyScript = stick;
  return Ears().Listen(12, [&](int frame) { Walk(*stick, frame); }).loudness;
}

BENCH("sound of the music in an arena", "LUFS", -27) {
  const LoudIsland island;
  Scenes::FindObject("sounds around")->SetActive(false);
  return Ears().Listen(5).loudness;
}

BENCH("sound of an arena without music", "LUFS", -34) {
  const LoudIsland island;
  SceneMusicManager::instance->SetEnabled(false);
  return Ears().Listen(5).loudness;
}

BENCH("sound of one's own steps", "LUFS", -27) { return OwnSteps(); }
BENCH("sound of one's own rifle", "LUFS", -15) { return OwnRifle(); }
BENCH("sound of another's rifle at 5 m", "LUFS", -20) { return Firefight({5}).Fire(true, false).loudness; }

BENCH("sound of the two weapons most alike at 10 m, how far they are apart", "at least dB", 3) {
  const EmptyRoom room;
  std::vector<Timbre> timbres;
  float least = Infinity;
  for (const Ref<ProductWeapon>& weapon : Resources::LoadAll<ProductWeapon>("Product/Weapons")) {
    const bool isAnothersVariant = !weapon->id.starts_with("Weapon_") || weapon->id.find("_UP") != std::string::npos;
    if (isAnothersVariant) continue;
    const Timbre timbre = TimbreOf(room.Fire(weapon->id, {0, 0, 10}).At(0), SoundDevice::measuredRate);
    for (const Timbre& other : timbres) least = std::min(least, Apart(timbre, other));
    timbres.push_back(timbre);
  }
  return least;
}

BENCH("sound of a rifle 2 m to the side, how far the ears are apart", "at least dB", 8) {
  const Heard shot = EmptyRoom().Fire("Weapon_Rifle01", {2, 0, 0});
  const auto loudness = [&](int ear) { return Loudness(shot.At(ear), 1, SoundDevice::measuredRate); };
  return loudness(1) - loudness(0);
}

BENCH("sound of a blast at 5 m", "LUFS", -8) {
  const LoudIsland island;
  SilenceMusic();
  const Vector3 place = PlayerBehavior::MyPlayer()->object.PointToWorld({0, 0, 5});
  return Ears()
      .Listen(3,
              [&](int frame) {
                if (frame == 10) Copy(*Resources::Load<SceneObject>("Effects/BlastMiddle"), {.position = place});
              })
      .loudness;
}

BENCH("sound of the car that one drives", "LUFS", -20) { return OwnCar(); }

BENCH("sound of ten rifles", "LUFS", -9) { return FightOfTen().loudness; }
BENCH("sound of ten rifles, its peak", "dB", 0) { return FightOfTen().peak; }
BENCH("sound of ten rifles, voices at a time", "", 64) { return FightOfTen().voices; }
BENCH("sound of ten rifles, shots that were not heard", "", 0) { return FightOfTen().lost; }

BENCH("sound at half the slider, how unequally shots, steps and engines fall", "dB", 2) {
  const auto fall = [](float (*measure)(float)) { return measure(1) - measure(0.5f); };
  const auto [least, most] = std::minmax({fall(OwnRifle), fall(OwnSteps), fall(OwnCar)});
  return most - least;
}

BENCH("sound of a change of music, how far it falls below the quietest moments of both pieces", "dB", 1) {
  BuiltContent::MountAll();
  const Ears ears;
  const auto play = [](const char* track) {
    Copy(*Resources::Load<MusicInfo>(Join("Background_Musik/", track))).Play(-1);
  };
  const auto quietestOf = [&](float seconds) {
    float quietest = 0;
    for (; seconds > 0; seconds -= 0.4f) quietest = std::min(quietest, ears.Listen(0.4f).loudness);
    return quietest;
  };
  play("City");
  ears.Listen(3);
  const float before = quietestOf(8);
  play("Pause");
  const float change = quietestOf(2.4f);
  return std::min(before, quietestOf(8)) - change;
}
