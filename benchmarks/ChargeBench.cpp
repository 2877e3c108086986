
/*
 * Finds what shells in flight and their blasts add to a frame, as the difference between two runs
 * in the same scene. MeanFrameOnTheRange steps 1,000 frames and averages the elapsed time of the
 * last 600. The quiet run comes first, so that no shell is left over in its figure.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "weapons/explosives/OnChargeExplosion.h"

namespace {

/// Of the last 600 of 1,000, with a shell lobbed in every sixth frame if asked for. Each is five seconds on its way.
double MeanFrameOnTheRange(bool isShelled) {
  // Ten shells a second, each five seconds aloft, come to about 50 at once; 400 frames are 6.7
  // seconds, enough to reach that before the timing starts.
  constexpr int frames = 1000, settling = 400;
  double begin = 0;
  for (int frame = 0; frame < frames; ++frame) {
    if (frame == settling) begin = Clock::SteadyTime();
    if (isShelled && frame % 6 == 0) {
      const Vector3 place{frame % 60 / 3.0f - 10, 1, 10.0f + frame % 29};
      auto& shell =
          *Network::Create("Grenade/Weapon_Launcher01", place, Quaternion::Identity).Find<OnChargeExplosion>();
      shell.InitCharge(place, place, 70, {}, Layers::None, nullptr);
      shell.AddForce(Vector3::Up * (24.5f / shell.speed));
    }
    Frame::Step(1 / 60.0f);
  }
  return (Clock::SteadyTime() - begin) * 1000 / (frames - settling);
}

}  // namespace

BENCH("50 charges in flight and 10 blasts a second add to a frame", "ms", 1) {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("Range");
  const double quiet = MeanFrameOnTheRange(false);
  const double shelled = MeanFrameOnTheRange(true);
  // Shells that vanished early would make the load look cheaper than the name promises.
  if (Scenes::FindAll<OnChargeExplosion>().size() < 48) throw std::runtime_error("too few are in flight");
  return shelled - quiet;
}
