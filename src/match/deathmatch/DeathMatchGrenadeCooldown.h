#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Routine.h"

class ItemBase;

/// After a grenade the next one has to wait.
class DeathMatchGrenadeCooldown : public Object {
 public:
  static thread_local Event<bool> OnUseCooldownGrenade;  // true when the wait begins

  /// Whole seconds.
  static float COOLDOWN_TIME() { return static_cast<float>(_cooldownTime); }
  static void SetCooldownTime(float seconds) { _cooldownTime = static_cast<int>(seconds); }

  ~DeathMatchGrenadeCooldown() override { _cooldown.Stop(); }

  bool CanUseGrenade() const { return !_cooldown.IsRunning(); }
  /// One of them was thrown. After the last there is nothing to wait for.
  void UseGrenade(const std::shared_ptr<ItemBase>& itemGrenade);
  void Reset();

 private:
  void End();
  void ShowInCells(bool isWaiting) const;

  static thread_local int _cooldownTime;
  RoutineHandle _cooldown;
  std::shared_ptr<ItemBase> _itemGrenade;
};
