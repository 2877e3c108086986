/*
 * Keeps a pause as a stored length and a stored beginning, where 0 stands for one begun before the
 * server's time was known.
 */
#include "progression/adverts/ServerPause.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "foundation/storage/ZAVStorage.h"

void ServerPause::Begin(int seconds) const {
  ZAVStorage::Set<int>(_keyDuration, std::max(seconds, 0));
  ZAVStorage::Set<int>(_keyBegin, JSONManager::Instance().GetServerTime());
}

int ServerPause::SecondsLeft() const {
  const int duration = ZAVStorage::Get<int>(_keyDuration);
  const int now = JSONManager::Instance().GetServerTime();
  const int begin = StoredMoment{_keyBegin}.NotAfter(now);
  if (begin == 0 || now == 0) return duration;
  // 300 seconds begun at 1000 leave 200 at 1100 and 0 from 1300 on; the sum is 64-bit so that it
  // cannot overflow.
  return static_cast<int>(std::max<int64_t>(int64_t{begin} + duration - now, 0));
}

void ServerPause::GoOn() const {
  const StoredMoment begin{_keyBegin};
  if (begin == 0) begin = JSONManager::Instance().GetServerTime();
}
