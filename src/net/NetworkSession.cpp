#include "net/NetworkSession.h"

#include "engine/core/Describe.h"

DESCRIBE(NetworkSession, Component) {}

thread_local Event<> NetworkSession::OnReconnect;
thread_local Event<> NetworkSession::OnDisconnect;
