/*
 * Checks which colliders a probe counts as being inside it. The first test calls OnTriggerEnter
 * and OnTriggerExit by hand and goes through the filters by layer and name. The second uses real
 * triggers and a collider that is switched off while it is inside, so that the probe has to notice
 * this by itself.
 */
#include "combatants/movement/TriggerEnterCollector.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "foundation/GameLayers.h"
#include "support/GameTest.h"

namespace {

Collider& Thing(const char* name, int layer) {
  SceneObject& thing = SceneObject::Create(name);
  thing.SetLayer(layer);
  return thing.Add<BoxCollider>();
}

}  // namespace

GAME_TEST(TriggerEnterCollector, CountsWhatIsInTheWay) {
  TriggerEnterCollector& probe = SceneObject::Create("probe").Add<TriggerEnterCollector>();
  probe.layersToIgnore = GameLayers::Of(GameLayers::Water);
  probe.ignorNameGO = {"Door"};
  const struct {
    const char* name;
    int layer;
    bool onlyDefault, ignoresDoors, counts;
  } cases[] = {
      {"crate", GameLayers::Default, false, false, true},      {"sea", GameLayers::Water, false, false, false},
      {"wall", GameLayers::Walls, false, false, true},         {"wall", GameLayers::Walls, true, false, false},
      {"front DOOR", GameLayers::Default, false, true, false}, {"front DOOR", GameLayers::Default, false, false, true},
  };
  for (const auto& c : cases) {
    probe._workOnlyWithDefaultLayer = c.onlyDefault;
    probe._ignoreDoors = c.ignoresDoors;
    Collider& thing = Thing(c.name, c.layer);
    probe.OnTriggerEnter(thing);
    // A second entry of the same collider must not count twice; the single exit below has to empty
    // the list.
    probe.OnTriggerEnter(thing);
    // The flag is compared with a number: true stands for one collider and false for none.
    EXPECT_EQ(probe.CollidersInside().size(), c.counts) << c.name;
    probe.OnTriggerExit(thing);
    EXPECT_TRUE(probe.CollidersInside().empty());
  }
}

GAME_TEST(TriggerEnterCollector, ForgetsWhatWasSwitchedOffInside) {
  SceneObject& object = SceneObject::Create("probe");
  // Kept off until the trigger and the flag are set, so that the collector starts with both in
  // place.
  object.SetActive(false);
  object.Add<BoxCollider>().SetTrigger(true);
  object.Add<TriggerEnterCollector>()._needToCheckCollidersEnable = true;
  object.SetActive(true);
  Collider& door = Thing("door", GameLayers::Default);
  door.object.SetPosition({3, 0, 0});
  Steps(2);
  // Brought in from 3 metres away, so that the physics itself reports the entry.
  door.object.SetPosition({});
  Steps(2);
  const auto& inside = object.Find<TriggerEnterCollector>()->CollidersInside();
  EXPECT_EQ(inside.size(), 1u);
  door.SetEnabled(false);
  // Nothing reports an exit by hand here. The collector gets 70 steps to look through its list,
  // and `inside` refers to that list, so it shows the change.
  Steps(70);
  EXPECT_TRUE(inside.empty());
}
