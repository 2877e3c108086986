/*
 * Passes each kill to both grids and switches between them. The hidden grid is fed as well, so a
 * change of place does not start with an empty feed.
 */
#include "hud/messages/KillNotificationController.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "foundation/ZAVDebug.h"
#include "hud/messages/KillNotificationGrid.h"

DESCRIBE(KillNotificationController, Component) {
  FIELD(_topGrid).Required();
  FIELD(_downGrid).Required();
}

thread_local Ref<KillNotificationController> KillNotificationController::instance;

void KillNotificationController::AddNotification(const std::string& killerNick, const std::string& killedNick,
                                                 const std::string& nameWeapon, bool isMine, TypeKilled team) {
  // While the whole feed is off, kills are dropped, not kept for later.
  if (!object.IsActive()) return;
  for (const Ref<KillNotificationGrid>& grid : {_topGrid, _downGrid})
    grid->AddNotification({killerNick, killedNick, nameWeapon, isMine, team});
}

void KillNotificationController::ShowTopNotifiction() {
  _topGrid->object.SetActive(true);
  _downGrid->object.SetActive(false);
}

void KillNotificationController::ShowDownNotification() {
  _topGrid->object.SetActive(false);
  _downGrid->object.SetActive(true);
}

void KillNotificationController::Update() {
  if (!ZAVDebug::isDebugBuild) return;
  if (Input::WentDown("U") || Input::WentDown("I"))
    AddNotification("Throne", "Loser", "knuckles", true, TypeKilled::EnemyTeam);
  if (Input::WentDown("Y")) AddNotification("Throne", "Loser", "knuckles", false, TypeKilled::MyTeam);
}
