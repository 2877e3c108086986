/*
 * Stores the end of the VIP time and only ever moves it later. RestoreExpire writes the end by the
 * server's clock, tells the listeners, and then converts it to local time.
 */
#include "store/offers/ManagerVip.h"

#include "backend/ZAVServer.h"
#include "backend/config/JSONManager.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/ZAVStorage.h"

thread_local Event<> ManagerVip::changeVipTime;

namespace {

/// For the times when the server's clock is not known.
void SetExpireByDevice(int expire) {
  const int now = JSONManager::Instance().GetServerTime();
  // With server time 1,000, an end of 1,600 and local time 5,000, the local end is 5,600. Without
  // a server time the old local end stays.
  if (now == 0 || expire <= now) return;
  ZAVStorage::Set<int>("expirePlayerVipLocal", ZAVServer::GetLocalUnixTime() + (expire - now));
}

}  // namespace

int ManagerVip::GetExpireVipServer() { return ZAVStorage::Get<int>("expirePlayerVipServer"); }

void ManagerVip::RestoreExpire(int expire) {
  if (expire <= GetExpireVipServer()) return;
  // Stored before the event, so that listeners read the new end.
  ZAVStorage::Set<int>("expirePlayerVipServer", expire, true);
  changeVipTime();
  SetExpireByDevice(expire);
  Preferences::SetInt("expirePlayerVipRemind", 1);
}
