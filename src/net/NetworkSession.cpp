/*
 * Defines the state that the session shares through statics: the instance, the events and the
 * reconnect flag. Each thread has its own copies, so a handler added on one thread hears nothing
 * raised on another.
 */
#include "net/NetworkSession.h"

#include "engine/core/Describe.h"
#include "engine/core/SceneObject.h"

DESCRIBE(NetworkSession, Component) {}

thread_local Ref<NetworkSession> NetworkSession::instance;
thread_local Event<> NetworkSession::OnCreateMyPlayer;
thread_local Event<> NetworkSession::OnCreateAllPlayer;
thread_local Event<> NetworkSession::OnDisconnect;
thread_local Event<> NetworkSession::OnReconnect;
thread_local Event<NetPlayer&> NetworkSession::OnChangeMaster;
thread_local bool NetworkSession::_isReconnect = false;
thread_local TypeGame NetworkSession::_chooseTypeGame{};

void NetworkSession::Wake() { instance = this; }
void NetworkSession::OnDestroy() {}
void NetworkSession::OnPause(bool) {}
