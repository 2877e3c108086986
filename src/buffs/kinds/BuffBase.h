#pragma once

#include <memory>

#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Routine.h"

class PlayerBehavior;

/// What using a medkit or a boost does at once. What lasts of a boost is in its item's list of buffs.
class BuffBase {
 public:
  virtual ~BuffBase() = default;

  BuffSettings settings;

  virtual void ApplyImmideatly(PlayerBehavior& player) const = 0;
  /// The same in steps of a second, over the time of its cooldown.
  virtual Routine Apply(PlayerBehavior& player) const = 0;
};

class BuffMedkit : public BuffBase {
 public:
  void ApplyImmideatly(PlayerBehavior& player) const override;
  Routine Apply(PlayerBehavior& player) const override;
};

struct BuffFactory {
  /// None for `BuffEnum::none`.
  static std::shared_ptr<BuffBase> CreateBuff(BuffEnum kind, const BuffSettings& settings);
};
