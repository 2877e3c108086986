/*
 * Measures what ten mechs add to a frame: the time of the scene alone is subtracted from that with
 * the mechs. Both come from the same helper, which runs an action before each of 60 frames. The
 * mechs are moved by hand, and their triggers are set anew each frame.
 */
#include "backend/bundles/BuiltContent.h"
#include "benchmarks/Bench.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/network/Network.h"
#include "foundation/storage/settings.h"
#include "vehicles/titans/TitanBehavior.h"

/// One is ridden here; the others are moved as their streams would move them. All hold both triggers.
BENCH("10 mechs that walk and fire, a frame", "ms", 1) {
  BuiltContent::MountAll();
  SceneObject::Create("catalogue").Add<ProductConfig>();
  settings::SetOfflineMode(true);
  Scenes::Load("mech1_avenue");
  for (int i = 0; i < 60; ++i) Frame::Step(1 / 60.0f);
  const auto frames = [](const std::function<void()>& act) {
    constexpr int count = 60;
    return Milliseconds([&] {
             for (int i = 0; i < count; ++i) {
               act();
               Frame::Step(1 / 60.0f);
             }
           }) /
           count;
  };
  // Has to be taken before the mechs exist.
  const double without = frames([] {});

  std::vector<Ref<TitanBehavior>> mechs;
  // They stand from x = -63 to 63, 14 apart, with the two models in turn.
  for (int i = 0; i < 10; ++i)
    mechs.push_back(Copy(*Resources::Load<SceneObject>(i % 2 ? "Cars/PrivateCars/Titanic_01"  // both kinds
                                                             : "Cars/PrivateCars/Titanic_02"),
                         {.position = Vector3{i * 14 - 63.0f, 0.1f, 72}})
                        .Find<TitanBehavior>());
  for (int i = 0; i < 30; ++i) Frame::Step(1 / 60.0f);
  for (const Ref<TitanBehavior>& mech : mechs) mech->Enable();
  float way = 0.08f;
  int frame = 0;
  return frames([&] {
           // They turn round every 120 frames, after some 9.6 metres, and so stay near their
           // start. The count runs on from one timed run to the next.
           if (++frame % 120 == 0) way = -way;
           for (const Ref<TitanBehavior>& mech : mechs) {
             mech->object.SetPosition(mech->object.Position() + Vector3{0, 0, way});
             mech->mainWeaponsShooting = mech->repeatAdditionalWeaponsShooting = true;
           }
         }) -
         without;
}
