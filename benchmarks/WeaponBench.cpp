/*
 * Times frames in which a crowd runs and fires. FramesOfAFirefight sets up the players and records
 * each frame, then one case takes the mean and the other the maximum, each from a fight of its
 * own.
 */
#include <algorithm>
#include <numeric>

#include "benchmarks/Bench.h"
#include "benchmarks/Crowd.h"
#include "weapons/equipping/EquipmentWeaponManager.h"
#include "weapons/equipping/WeaponManager.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

/// The lengths of 1,000 frames, with rays, tracers and holes.
std::vector<double> FramesOfAFirefight() {
  const auto [stick, players] = Crowd();
  for (const Ref<PlayerBehavior>& player : players)  // without an item it never runs dry
    player->weaponManager->equipedManager->EquipWeapon("Weapon_Rifle01", nullptr, false);
  for (int i = 0; i < 10; ++i) Frame::Step(1 / 60.0f);

  std::vector<double> frames;
  for (int frame = 0; frame < 1000; ++frame) {
    // The stick turns in a circle, once in about 314 frames.
    stick->position = {std::sin(frame * 0.02f), std::cos(frame * 0.02f)};
    // Timed once per frame, as the best of several runs would hide the longest frame.
    frames.push_back(MillisecondsOnce([&] {
      for (const Ref<PlayerBehavior>& player : players)
        player->weaponManager->Shoot(true, player->object.PointToWorld({0, 0, 15}));
      Frame::Step(1 / 60.0f);
    }));
  }
  // Frames without a shot would look cheap, so the case fails instead.
  if (players[0]->Weapon()->lastShootTime == 0) throw std::runtime_error("nobody fired");
  return frames;
}

}  // namespace

BENCH("20 players who run and fire automatic weapons, per frame", "ms", 0.6) {
  const std::vector<double> frames = FramesOfAFirefight();
  return std::reduce(frames.begin(), frames.end()) / static_cast<double>(frames.size());
}

BENCH("20 players who run and fire, the longest of 1,000 frames", "ms", 8) {
  return std::ranges::max(FramesOfAFirefight());
}
