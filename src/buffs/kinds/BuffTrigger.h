#pragma once

#include <memory>
#include <string>

#include "engine/text/Enums.h"
#include "foundation/ZAVUtils.h"

NAMED_ENUM(BuffTriggerType, None = 0, Health = 1, Kill = 2, Cooldown = 3, Chance = 4, OneOff = 5);

/// When a buff counts.
struct BuffTriggerParameters {
  static constexpr float unset = -9999;

  std::string uId = ZAVUtils::GetUId();  // names its countdown, which all triggers of one record share
  BuffTriggerType buffTriggerType = BuffTriggerType::None;
  float valueX = unset;
  float valueY = unset;
  float defoultValueFloat = unset;  // a value that equals it is not set

  bool IsSet(float value) const { return value != defoultValueFloat; }
};

/// Is asked whenever its buff is, and being asked may spend it.
class BuffTriggerBase {
 public:
  virtual ~BuffTriggerBase() = default;

  BuffTriggerParameters buffTriggerParameters;

  virtual bool CanUse() = 0;
  /// The player has died.
  virtual void ResetTrigger() {}
  /// Its set of buffs comes or goes.
  virtual void ResetTriggerByRemoveBuff() {}
};

class BuffTriggerNone : public BuffTriggerBase {
 public:
  bool CanUse() override { return true; }
};

/// Below `valueX` per cent of health, or above `valueY`.
class BuffTriggerHealth : public BuffTriggerBase {
 public:
  bool CanUse() override;
};

/// For `valueX` seconds after a kill; further kills do not prolong them.
class BuffTriggerKill : public BuffTriggerBase {
 public:
  void IncludeTimer();
  bool CanUse() override;
  void ResetTrigger() override;
};

/// Once in `valueX` seconds.
class BuffTriggerCooldown : public BuffTriggerBase {
 public:
  bool CanUse() override;
  void ResetTrigger() override;
};

/// In `valueX` + 1 of a hundred times.
class BuffTriggerChance : public BuffTriggerBase {
 public:
  bool CanUse() override;
};

class BuffTriggerOneOff : public BuffTriggerBase {
 public:
  bool CanUse() override { return !std::exchange(_isSpent, true); }
  void ResetTrigger() override { _isSpent = false; }
  void ResetTriggerByRemoveBuff() override { _isSpent = false; }

 private:
  bool _isSpent = false;
};

struct BuffTriggerCreator {
  /// None for a type that does not exist.
  static std::unique_ptr<BuffTriggerBase> GetInstance(const BuffTriggerParameters& parameters);
};
