#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class AudioSource;
class BuffBase;
class ItemBase;
class ItemConsumableCooldown;
class MixerGroup;
class Tween;

/// The local player uses a medkit or a boost: it takes a while, during which he can be disturbed; then it works, and
/// the next one of its kind has to wait.
class BuffController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<BuffController> instance;
  static thread_local Event<const ItemConsumableCooldown&> OnUseBoost;  // medkits too

  Ref<MixerGroup> _audioMixerGroup;

  /// Something is being used.
  bool isActiveBuff() const { return IsUsingBuff(); }
  bool IsUsingBuff() const { return _currentBuff != nullptr; }
  /// An item of that id is being used, or has to wait.
  bool isCooldown(const std::string& id) const { return _dictionaryBoosts.contains(id) || IsCurrent(id); }
  bool isCanUseBuffOnId(const std::string& id) const { return !isActiveBuff() && !_dictionaryBoosts.contains(id); }
  /// No medkit at full health.
  bool CanUseBuff(const std::shared_ptr<ItemConsumableCooldown>& item) const;
  /// Seconds left, and those that it takes in all.
  float GetCurentTimeCooldown(const std::string& id) const;
  float GetFullTimeCooldown(const std::string& id) const;
  /// True while it is being used.
  bool GetIsTimeApplicationOrCooldown(const std::string& id) const;

  /// Both answer the seconds that it will take; the first one asks whether he can.
  float UseBuff(const std::shared_ptr<ItemConsumableCooldown>& item);
  float UseBuff(const std::shared_ptr<ItemBase>& item, std::shared_ptr<BuffBase> buff);
  /// He was hit, which not every use minds.
  void InterruptBuff();
  /// He keeps the item, and nothing has to wait.
  void CancelBuff();
  /// Who walks or jumps is told why nothing comes of it.
  void CancelByMoving();

  void Wake() override;
  void Start() override;

 private:
  struct Waiter {
    float currentTime = 0;  // seconds left
    bool isTimeApplication = false;
  };

  void PlayerCreated();
  bool IsCurrent(const std::string& id) const;
  void PlaySound();
  void ShowIndicator(float seconds);
  Routine WaitTimeApplication();
  void Complete();
  void EndApplication();
  void StartWaiting(const std::string& id, const Waiter& waiter);
  void UpdateLastTimeCooldown(const std::string& name, float timeLeft);
  void RemoveItemFromDictionaryWaitCooldown(const std::string& name);

  Ref<AudioSource> _audioSource;
  std::shared_ptr<BuffBase> _currentBuff;
  std::shared_ptr<ItemBase> currentItem;
  RoutineHandle _waitTimeApplication;
  Ref<Tween> _indicatorFill;
  std::map<std::string, Waiter> _dictionaryBoosts;  // by item id
};
