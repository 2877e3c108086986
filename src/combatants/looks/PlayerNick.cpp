#include "combatants/looks/PlayerNick.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/widgets/RAVLOColors.h"

DESCRIBE(PlayerNick, Component) {
  FIELD(textField).Required();
  FIELD(mask);
  FIELD(maxDistance);
}

void PlayerNick::SetLable(PlayerBehavior& owner) {
  player = owner;
  object.SetActive(true);
}

void PlayerNick::LateUpdate() {
  const Ref<TPSCamera> view = TPSCamera::instance;
  if (!player || !view || !view->mainCamera) return;
  const Vector3 eye = view->mainCamera->object.Position();
  const bool isShown = player->visible && !player->isDead() && IsHeadInSight(eye);
  textField->text = isShown ? player->nick() : "";
  if (!isShown) return;

  const Vector3 head = player->headTransform->Position();
  const float distance = Distance(eye, head);
  textField->size = std::clamp(distance * 0.025f, 0.16f, 1.2f);  // as large from near as from far
  textField->color = RAVLOColors::Get(player->IsTeammate() ? "PlayerNickTeam" : "PlayerNickEnemy");
  object.SetPosition(head + Vector3::Up * (0.5f + textField->size * 0.6f));
  object.SetForward(object.Position() - eye);
}

bool PlayerNick::IsHeadInSight(Vector3 eye) const {
  const Vector3 head = player->headTransform->Position();
  return Distance(eye, head) < maxDistance && !Physics::CastSegment(head, eye, mask);
}
