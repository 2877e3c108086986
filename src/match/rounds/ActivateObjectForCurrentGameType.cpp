/*
 * Sets the parts of a level active or inactive once, on Wake, by comparing each record's game type
 * with the one being played.
 */
#include "match/rounds/ActivateObjectForCurrentGameType.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "match/GameController.h"

DESCRIBE_RECORD(ObjectForTypeGame) {
  FIELD(arrayActivateObject);
  FIELD(typeGame);
}

DESCRIBE(ActivateObjectForCurrentGameType, Component) { FIELD(_listActivateObject); }

namespace {

bool IsBeingPlayed(TypeGame type) {
  // Offline play is told by the setting, not by curTypeGame. With that setting on, records for
  // Offline are active and those for normal are not, even if curTypeGame is normal.
  if (type == TypeGame::Offline) return settings::offlineMode();
  if (type == TypeGame::normal && settings::offlineMode()) return false;
  return GameController::instance->curTypeGame == type;
}

}  // namespace

void ActivateObjectForCurrentGameType::Wake() {
  for (const ObjectForTypeGame& record : _listActivateObject)
    for (const Ref<SceneObject>& part : record.arrayActivateObject) part->SetActive(IsBeingPlayed(record.typeGame));
}
