/*
 * Finds out what a helicopter stands on by querying physics for the colliders in a box, afresh at
 * each call. On waking it hands itself to the HelicopterBehavior above, which uses it for parking,
 * hovering and cutting the engine in water.
 */
#include "vehicles/helicopters/TriggerOnGround.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "vehicles/helicopters/HelicopterBehavior.h"

DESCRIBE(TriggerOnGround, Component) {}

void TriggerOnGround::Wake() {
  trigger = object.Find<Collider>();
  curHelic = object.FindAbove<HelicopterBehavior>();
  curHelic->triggerOnGroundSript = this;
}

std::vector<Ref<Collider>> TriggerOnGround::listTriggerObject() const {
  std::vector<Ref<Collider>> found = Physics::OverlapBox(trigger->object.Position(), trigger->WorldBounds().Size() / 2,
                                                         Quaternion::Identity, Layers::All);
  // Otherwise the helicopter's own colliders would count as ground.
  std::erase_if(found, [&](const Ref<Collider>& c) { return c->object.FindAbove<HelicopterBehavior>() == curHelic; });
  return found;
}

bool TriggerOnGround::isOnGround() const { return !listTriggerObject().empty(); }

bool TriggerOnGround::inWater() const {
  const std::vector<Ref<Collider>> found = listTriggerObject();
  const auto isWet = [](const Ref<Collider>& c) { return c->object.tag == "Water" || c->object.tag == "Dno"; };
  // One solid collider that is not wet is enough to make this false, while dry triggers are passed
  // over.
  return std::ranges::any_of(found, isWet) &&
         std::ranges::none_of(found, [&](const Ref<Collider>& c) { return !isWet(c) && !c->IsTrigger(); });
}
