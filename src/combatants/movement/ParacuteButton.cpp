/*
 * Handles the click: a local player outside a car is lifted by 300 and starts a free fall, but if
 * he is already on a parachute, its sinking is stopped instead.
 */
#include "combatants/movement/ParacuteButton.h"

#include "combatants/movement/ParachuteBehavior.h"
#include "combatants/movement/ParachuteController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "modes/royale/JumpHud.h"

DESCRIBE(ParacuteButton, Component) { OPERATION(OnClick); }

void ParacuteButton::OnClick() {
  constexpr float height = 300;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || me->CurrentCar()) return;
  if (me->inParachute) return me->myParachute()->parachuteController->StopParachute();
  me->object.Move(Vector3::Up * height);
  me->FreeFallStage();
  AltitudeIndicator::Show();
}
