/*
 * Copies the fuel of the local player's jetpack to a slider and an icon in each update.
 */
#include "hud/status/JetpackFuelBehavior.h"

#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Slider.h"

DESCRIBE(JetpackFuelBehavior, Component) {
  FIELD(slider);
  FIELD(icon).Required();
}

thread_local Ref<JetpackFuelBehavior> JetpackFuelBehavior::Instance;

void JetpackFuelBehavior::Start() {
  Instance = this;
  if (!slider) slider = object.Find<Slider>();
}

void JetpackFuelBehavior::Update() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  // Tried again until the player, his controller and the jetpack are there, then kept.
  if (!_jetpack && player && player->tController) _jetpack = player->tController->jetpack;
  if (!_jetpack) return;
  // A fuel of 40 sets the slider to 0.4.
  slider->SetValue(_jetpack->fuel / 100);
  icon->SetActive(_jetpack->fuel > 0);
}
