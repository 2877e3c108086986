/*
 * Opens the tools for a run and takes it offline. areOpen is set before the overlay is copied,
 * because a DevConsole that wakes without it destroys itself.
 */
#include "devtools/Tools.h"

#include "engine/core/content/Content.h"
#include "engine/core/content/Resources.h"
#include "engine/network/Network.h"
#include "foundation/start/PlatformComponents.h"

thread_local bool Tools::areOpen = false;

void Tools::Open() {
  areOpen = true;
  ForcedOfflineSwitch::isEnable = true;
  Network::SetOffline(true);
  Copy(*Resources::Load<SceneObject>("Tools/Overlay"), {.name = "tools"}).Persist();
}
