#include "social/party/ConnectPartyController.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ConnectPartyController, Component) {}

thread_local Ref<ConnectPartyController> ConnectPartyController::instance;
thread_local std::string ConnectPartyController::partyID;
