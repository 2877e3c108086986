#include "world/city/ManagerPreloadingSectors.h"

#include "engine/core/content/Describe.h"
#include "match/rounds/PVPManager.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(ManagerPreloadingSectors, Component) {}

thread_local Ref<ManagerPreloadingSectors> ManagerPreloadingSectors::thisScript;

void ManagerPreloadingSectors::StartCheck() {
  isFirstLoading = false;
  if (Room::IsMaster()) {
    if (NetworkSession::instance) NetworkSession::instance->SetVisibleRoom(true);
  } else if (PVPManager::instance) {
    PVPManager::instance->ReadyToTakeInfo();
  }
}
