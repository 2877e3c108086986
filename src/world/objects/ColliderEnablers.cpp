/*
 * Switches groups of colliders off for a while and on again. ColliderEnabler works below its own
 * object and on a timer, while CollidersInSceneEnabler takes stock of the whole scene and restores
 * each recorded state when told.
 */
#include "world/objects/ColliderEnablers.h"

#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/controls/Button.h"

DESCRIBE(ColliderEnabler, Component) { OPERATION(EnableColliders); }

DESCRIBE(CollidersInSceneEnabler, Component) {
  OPERATION(DisableColliders);
  OPERATION(EnableColliders);
}

void ColliderEnabler::Start() {
  DisableColliders();
  // The method is named by a string, so renaming it must reach this call and the one in the
  // header.
  CallLater("EnableColliders", 1);
}

void ColliderEnabler::DisableColliders() {
  for (const Ref<BoxCollider>& box : object.FindAllBelow<BoxCollider>()) box->SetEnabled(false);
}

void ColliderEnabler::EnableColliders() {
  // Also while the panel is being switched off, when nothing below it counts as active.
  for (const Ref<BoxCollider>& box : object.FindAllBelow<BoxCollider>(Among::All)) box->SetEnabled(true);
  // Each button is drawn anew by its own state, so that a disabled one still looks disabled
  // although its collider is on.
  for (const Ref<Button>& button : object.FindAllBelow<Button>())
    button->Show(button->IsEnabled() ? Button::State::Normal : Button::State::Disabled);
}

void CollidersInSceneEnabler::CollectAllColliders() {
  _collidersInScene.clear();
  // Inactive objects are recorded too. The name is lowered first, so "ColTabu" is spared as well.
  for (const Ref<Collider>& collider : Scenes::FindAll<Collider>(Among::All))
    if (LowerCase(collider->object.name).find("coltabu") == std::string::npos)
      _collidersInScene.push_back({collider, collider->IsEnabled()});
}

void CollidersInSceneEnabler::DisableColliders() {
  // The record is made anew each time, so EnableColliders has to come before the next call: a
  // second one in a row would note the colliders as off.
  CollectAllColliders();
  for (const ColliderState& state : _collidersInScene) state.collider->SetEnabled(false);
}

void CollidersInSceneEnabler::EnableColliders() {
  // Colliders destroyed in the meantime are passed over, and those created since are not in the
  // record.
  for (const ColliderState& state : _collidersInScene)
    if (state.collider) state.collider->SetEnabled(state.isEnabled);
}
