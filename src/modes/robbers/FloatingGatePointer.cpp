/*
 * Drives the sign over the current gate. In each frame Update chooses between health and message
 * by the local player's distance, so a direct call of ShowHealth or ShowMessage holds only until
 * the next Update that finds both a gate and a player. Start records the full width of the bar,
 * and Init and SetHealth do nothing before that.
 */
#include "modes/robbers/FloatingGatePointer.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"
#include "modes/robbers/CRGate.h"
#include "modes/robbers/CopsAndRobbersController.h"
#include "modes/robbers/CopsRobbersSettings.h"

DESCRIBE(FloatingGatePointer, Component) {
  FIELD(gateName).Required();
  FIELD(message).Required();
  FIELD(healthSprite).Required();
  FIELD(gateSprite).Required();
  FIELD(hitImage).Required();
}

void FloatingGatePointer::Start() { _initialWidth = healthSprite->width; }

void FloatingGatePointer::Init(const std::string& name) {
  if (_initialWidth == -1) return;
  gateName->text = name;
  ShowHealth();
  healthSprite->width = _initialWidth;
}

void FloatingGatePointer::SetHealth(int health, int maxHealth) {
  // A maximum of 0 can't be divided by, and health above the maximum leaves the bar as it was.
  if (maxHealth == 0 || _initialWidth == -1 || health > maxHealth) return;
  // The casts keep the fraction: 50 of 200 fills 0.25, where whole numbers would give 0.
  healthSprite->SetFillAmount(static_cast<float>(health) / static_cast<float>(maxHealth));
}

void FloatingGatePointer::ShowHit() {
  hitImage->object.SetActive(true);
  Later(this, 0.23f, [this] { hitImage->object.SetActive(false); });
}

void FloatingGatePointer::ShowMessage() { message->object.SetActive(true); }

void FloatingGatePointer::ShowHealth() {
  healthSprite->object.SetActive(true);
  message->object.SetActive(false);
}

void FloatingGatePointer::Update() {
  const Ref<CopsAndRobbersController>& chase = CopsAndRobbersController::instance;
  const Ref<CRGate> gate = chase ? chase->GetCurrentGate() : nullptr;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!gate || !me) return;
  const float distance = Distance(me->object.Position(), gate->object.Position());
  if (distance <= CopsRobbersSettings::Instance().distance) ShowHealth();
  else ShowMessage();
}
