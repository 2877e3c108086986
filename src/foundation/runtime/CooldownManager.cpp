/*
 * Counts named timers down by the frame time and tells of each step through static events and the
 * timer's own callbacks. Update walks a copy of the ids and Count handles one id, so callbacks may
 * add or remove timers at any point. The end of a round clears the list, and a lost connection
 * only pauses the counting.
 */
#include "foundation/runtime/CooldownManager.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/connection/NetworkSession.h"

DESCRIBE(CooldownManager, Component) {}

thread_local Ref<CooldownManager> CooldownManager::instance;
thread_local Event<const std::string&, float> CooldownManager::OnTickComplete;
thread_local Event<const std::string&, float> CooldownManager::OnLastTimeComplete;
thread_local Event<const std::string&> CooldownManager::OnCooldownComplete;
thread_local Event<const std::string&> CooldownManager::OnRemoveTimer;

void CooldownManager::Wake() {
  instance = this;
  DefaultGameMode::OnRoundEnd.Add(this, &CooldownManager::NullifyAllTimers);
  NetworkSession::OnReconnect.Add(this, &CooldownManager::PlayTimers);
  NetworkSession::OnDisconnect.Add(this, &CooldownManager::StopTimers);
}

void CooldownManager::OnDestroy() {
  DefaultGameMode::OnRoundEnd.Remove(this, &CooldownManager::NullifyAllTimers);
  NetworkSession::OnReconnect.Remove(this, &CooldownManager::PlayTimers);
  NetworkSession::OnDisconnect.Remove(this, &CooldownManager::StopTimers);
}

// --- The timers by their ids ---

const CooldownParameters* CooldownManager::Find(const std::string& uId) const {
  const auto found = std::ranges::find(_timers, uId, &CooldownParameters::uId);
  return found == _timers.end() ? nullptr : &*found;
}
CooldownParameters* CooldownManager::Find(const std::string& uId) {
  // Casting const away is allowed here because this overload runs on a manager that is not const,
  // so its timers are not const either.
  return const_cast<CooldownParameters*>(std::as_const(*this).Find(uId));
}

bool CooldownManager::AddTimer(const std::string& uId, float timeCooldown, std::function<void()> onComplete,
                               std::function<void()> onRemove) {
  if (Find(uId)) return false;
  _timers.push_back({uId, timeCooldown, timeCooldown, std::move(onComplete), std::move(onRemove)});
  return true;
}

bool CooldownManager::RewriteTimer(const std::string& uId, float timeCooldown) {
  CooldownParameters* timer = Find(uId);
  // Only the time left changes. A timer begun with 10 and rewritten to 4 still reports a start
  // time of 10.
  if (timer) timer->timer = timeCooldown;
  return timer;
}

float CooldownManager::IcrementTimer(const std::string& uId, float timeCooldown, std::function<void()> onComplete,
                                     std::function<void()> onRemove) {
  if (AddTimer(uId, timeCooldown, std::move(onComplete), std::move(onRemove))) return 0;
  CooldownParameters& timer = *Find(uId);
  // An existing timer keeps its own callbacks and the ones passed in are dropped. With 3 seconds
  // left and 5 added, it stores 8 and answers 3.
  return std::exchange(timer.timer, timer.timer + timeCooldown);
}

bool CooldownManager::CheckContainsTimer(const std::string& uId) const { return Find(uId); }

float CooldownManager::GetStartTime(const std::string& uId) const {
  const CooldownParameters* timer = Find(uId);
  return timer ? timer->startTime : 0;
}
float CooldownManager::GetCurrentTime(const std::string& uId) const {
  const CooldownParameters* timer = Find(uId);
  return timer ? timer->timer : 0;
}

// --- Counting ---

std::vector<std::string> CooldownManager::Keys() const {
  std::vector<std::string> keys;
  for (const CooldownParameters& timer : _timers) keys.push_back(timer.uId);
  return keys;
}

void CooldownManager::Update() {
  // Paused frames are not made up for later, since only the current frame's length is ever
  // subtracted.
  if (!_isActive) return;
  for (const std::string& uId : Keys())  // listeners may add and remove
    if (Find(uId)) Count(uId);
}

// Looks the id up again after every event or callback: a listener may have removed the timer, and
// an added one may have moved the whole vector, so no pointer is kept across a call.
void CooldownManager::Count(const std::string& uId) {
  Find(uId)->timer -= Clock::FrameTime();
  OnTickComplete(uId, Clock::FrameTime());
  if (!Find(uId)) return;
  OnLastTimeComplete(uId, Find(uId)->timer);
  // A listener may still rescue the timer by raising its time above zero. The time can also be
  // below zero here: 0.01 left and a frame of 0.03 give -0.02, which listeners have just been
  // told.
  if (!Find(uId) || Find(uId)->timer > 0) return;
  Call(uId, Find(uId)->onComplete);
  if (!Find(uId)) return;
  Call(uId, Find(uId)->onRemove);
  // Removed before the two events, so their listeners no longer find the id and may add it again.
  Remove(uId);
  OnCooldownComplete(uId);
  OnRemoveTimer(uId);
}

// The callback is taken by value because it may remove its own timer, which would destroy the
// stored function while it runs.
void CooldownManager::Call(const std::string& uId, std::function<void()> callback) {
  if (callback) Contain({this, uId}, callback);
}

void CooldownManager::Remove(const std::string& uId) {
  std::erase_if(_timers, [&](const CooldownParameters& timer) { return timer.uId == uId; });
}

// An early end runs onRemove and OnRemoveTimer, but neither onComplete nor OnCooldownComplete.
void CooldownManager::ResetTimer(const std::string& uId) {
  if (!Find(uId)) return;
  Call(uId, Find(uId)->onRemove);
  Remove(uId);
  OnRemoveTimer(uId);
}

void CooldownManager::NullifyAllTimers() {
  if (OnRemoveTimer.Count() > 0)
    for (const std::string& uId : Keys()) {
      if (Find(uId)) Call(uId, Find(uId)->onRemove);
      OnRemoveTimer(uId);
    }
  _timers.clear();
}
