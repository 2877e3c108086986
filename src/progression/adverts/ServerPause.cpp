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
  const int begin = ZAVStorage::Get<int>(_keyBegin);
  const int now = JSONManager::Instance().GetServerTime();
  if (begin == 0 || now == 0) return duration;
  return static_cast<int>(std::clamp<int64_t>(int64_t{begin} + duration - now, 0, duration));
}

void ServerPause::GoOn() const {
  const int begin = ZAVStorage::Get<int>(_keyBegin), now = JSONManager::Instance().GetServerTime();
  if (now != 0 && (begin == 0 || begin > now)) ZAVStorage::Set<int>(_keyBegin, now);
}
