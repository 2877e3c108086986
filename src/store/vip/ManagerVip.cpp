/*
 * Keeps the VIP account as an end time in storage and turns bought days into a later end.
 * AddSeconds moves that end through SetExpire while the server's clock is known; otherwise it sets
 * the seconds aside until AddWaitingSeconds books them. SetExpire also raises changeVipTime and
 * copies the time left onto the device's clock, which GetSeconds reads while the server's time is
 * 0.
 */
#include "store/vip/ManagerVip.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "backend/cloud/GameServicesWrapper.h"
#include "backend/config/JSONManager.h"
#include "engine/maths/Maths.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/bank/InAppShop.h"

thread_local Event<> ManagerVip::changeVipTime;

namespace {

constexpr StoredValue<int> expireByServer{"expirePlayerVipServer"};
constexpr StoredValue<int> expireByDevice{"expirePlayerVipLocal"};
constexpr StoredValue<int> secondsThatWait{"waitingPlayerVip"};  // paid while the server's clock was unknown

thread_local std::vector<ConfigVip> vipProducts;

int ServerNow() { return JSONManager::Instance().GetServerTime(); }

// Added as double, since the sum could overflow an int before it is truncated.
int Later(int time, int seconds) { return Truncated(static_cast<double>(time) + seconds); }

/// For the times when the server's clock is unknown.
void CopyToDeviceClock() {
  if (ServerNow() == 0 || !ManagerVip::HasVip()) return;
  // With 3600 seconds left and the device's clock at 1000, the copy becomes 4600.
  expireByDevice = Later(ZAVServer::GetLocalUnixTime(), ManagerVip::GetSeconds());
}

void SetExpire(int expire) {
  const StoreTransaction transaction;
  expireByServer = expire;
  ManagerVip::changeVipTime();
  CopyToDeviceClock();
  Preferences::SetInt("expirePlayerVipRemind", 1);
}

}  // namespace

void ManagerVip::InitConfig(const std::vector<int>& days, const std::vector<iapInfo>& products) {
  vipProducts.clear();
  for (std::size_t i = 0; i < std::min(days.size(), products.size()); ++i)
    vipProducts.push_back({products[i].id, days[i], products[i].cost});
}

const std::vector<ConfigVip>& ManagerVip::ConfigVips() { return vipProducts; }

// --- How long it lasts ---

bool ManagerVip::HasVip() { return GetSeconds() > 0; }

int ManagerVip::GetSeconds() {
  const int now = ServerNow();
  // An end that has passed, or was never set, counts as 0 and not as negative time.
  return std::max(0, now != 0 ? expireByServer - now : expireByDevice - ZAVServer::GetLocalUnixTime());
}

int ManagerVip::GetExpireVipServer() { return expireByServer; }

// --- Prolonging it ---

bool ManagerVip::AddDays(int days) { return AddSeconds(Truncated(86'400.0 * days)); }

bool ManagerVip::AddSeconds(int seconds) {
  const StoreTransaction transaction;
  const int now = ServerNow();
  if (now == 0) {
    secondsThatWait = Later(secondsThatWait, seconds);
    return false;
  }
  // With now at 1000 and an end of 5000, 100 seconds give 5100; with an end of 400 they give 1100.
  SetExpire(Later(std::max<int>(now, expireByServer), seconds));
  GameServicesWrapper::SaveAccountVip();
  return true;
}

void ManagerVip::AddWaitingSeconds() {
  CopyToDeviceClock();
  const int seconds = secondsThatWait;
  if (seconds == 0) return;
  const StoreTransaction transaction;
  // Emptied first, because AddSeconds puts the seconds back if the clock is still unknown;
  // emptying afterwards would lose them.
  secondsThatWait = 0;
  if (AddSeconds(seconds)) InAppShop::eventBuyAccount();
}

void ManagerVip::RestoreExpire(int expire) {
  if (expire > expireByServer) SetExpire(expire);
}
