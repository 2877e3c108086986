/*
 * Once called, StartCheck ends the first loading: the room's master makes the room visible if a
 * session exists, while another client tells its PVPManager it is ready for information.
 */
#include "world/ManagerPreloadingSectors.h"

#include "engine/core/Describe.h"
#include "match/PVPManager.h"
#include "net/NetworkSession.h"

DESCRIBE(ManagerPreloadingSectors, Component) {}

thread_local Ref<ManagerPreloadingSectors> ManagerPreloadingSectors::thisScript;

// No level has such parts yet.
void ManagerPreloadingSectors::StartCheck() {
  isFirstLoading = false;
  if (Room::IsMaster()) {
    if (NetworkSession::instance) NetworkSession::instance->SetVisibleRoom(true);
  } else if (PVPManager::instance) {
    PVPManager::instance->ReadyToTakeInfo();
  }
}
