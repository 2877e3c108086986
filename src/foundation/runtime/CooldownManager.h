#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// A countdown with the id that its owner chose.
struct CooldownParameters {
  std::string uId;
  float timer;      // seconds left
  float startTime;  // the duration that it began with
  std::function<void()> onComplete;
  std::function<void()> onRemove;
};

/// The countdowns of a match, in game time. Anybody may follow them by their ids. They end with the round and stand
/// still while the connection is lost.
class CooldownManager : public Component {
 public:
  static thread_local Ref<CooldownManager> instance;

  static thread_local Event<const std::string&, float> OnTickComplete;      // with the frame's length
  static thread_local Event<const std::string&, float> OnLastTimeComplete;  // with the time left
  static thread_local Event<const std::string&> OnCooldownComplete;
  static thread_local Event<const std::string&> OnRemoveTimer;

  /// False, and nothing changes, where the id exists.
  bool AddTimer(const std::string& uId, float timeCooldown, std::function<void()> onComplete = nullptr,
                std::function<void()> onRemove = nullptr);
  /// Sets the time left of an existing one.
  bool RewriteTimer(const std::string& uId, float timeCooldown);
  /// Adds to the time left and answers what it was; or adds the timer and answers 0.
  float IcrementTimer(const std::string& uId, float timeCooldown, std::function<void()> onComplete = nullptr,
                      std::function<void()> onRemove = nullptr);
  bool CheckContainsTimer(const std::string& uId) const;
  float GetStartTime(const std::string& uId) const;
  float GetCurrentTime(const std::string& uId) const;
  /// Removes it before its end.
  void ResetTimer(const std::string& uId);
  void NullifyAllTimers();
  void PlayTimers() { _isActive = true; }
  void StopTimers() { _isActive = false; }

  void Wake() override;
  void Update() override;
  void OnDestroy() override;

 private:
  const CooldownParameters* Find(const std::string& uId) const;
  CooldownParameters* Find(const std::string& uId);
  void Count(const std::string& uId);
  void Call(const std::string& uId, std::function<void()> callback);
  void Remove(const std::string& uId);
  std::vector<std::string> Keys() const;

  std::vector<CooldownParameters> _timers;  // in order of adding
  bool _isActive = true;
};
