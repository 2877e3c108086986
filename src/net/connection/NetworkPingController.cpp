#include "net/connection/NetworkPingController.h"

#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "net/connection/NetworkSession.h"
#include "net/connection/NetworkStatusUI.h"

NetworkPingController::NetworkPingController() : _pingControllerCoroutine(Routines::Start(nullptr, Watch())) {}

Routine NetworkPingController::Watch() {
  for (int slowSeconds = 0;;) {
    // Who has lost his link is on his way back, or reads what the match has brought him.
    const bool isSlow = Room::IsJoined() && !Network::IsCutOff() && Network::RoundTripTime() >= _lowPingValue;
    if (NetworkStatusUI::instance) NetworkStatusUI::instance->OnLowPingGame(isSlow);
    if (isSlow && slowSeconds == _waitNormalazePing) break;
    slowSeconds = isSlow ? slowSeconds + 1 : 0;
    co_await Seconds(1);
  }
  NetworkSession::instance->LeaveSlowMatch();
}
