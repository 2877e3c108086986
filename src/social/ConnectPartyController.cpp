/*
 * Defines the party component's statics, of which each thread has its own.
 */
#include "social/ConnectPartyController.h"

#include "engine/core/Describe.h"

DESCRIBE(ConnectPartyController, Component) {}

thread_local Ref<ConnectPartyController> ConnectPartyController::instance;
thread_local std::string ConnectPartyController::partyID;
