#pragma once

#include <memory>
#include <vector>

#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "buffs/kinds/BuffParameters.h"

/// A buff at work: its record, the state of its triggers, and who caused it.
class BuffApplyerBase {
 public:
  virtual ~BuffApplyerBase() = default;

  BuffParameters buffParameter;
  std::vector<std::unique_ptr<BuffTriggerBase>> listTriggers;
  BuffCustomParameters customParameters;

  /// Tells the other players what they have to know of it.
  virtual void UpdateProps() const {}
  /// What it adds to the value.
  virtual float Apply([[maybe_unused]] float value) const { return 0; }
  virtual std::vector<EffectiveDistanceSettings> Apply() const { return {}; }
};

/// The buffs of one item, boost or zone.
using BuffList = std::vector<std::shared_ptr<BuffApplyerBase>>;

/// Its record is read as it stands.
class BuffApplyerNone : public BuffApplyerBase {};

class BuffApplyerByMaxValue : public BuffApplyerBase {
 public:
  using BuffApplyerBase::Apply;
  float Apply(float value) const override { return buffParameter.valueX / 100 * value; }
};

class BuffApplyerIncomingBodyDamageReduction : public BuffApplyerBase {
 public:
  void UpdateProps() const override;
};

class BuffApplyerIncomingHeadDamageReduction : public BuffApplyerBase {
 public:
  void UpdateProps() const override;
};

class BuffApplyerDistanceBasedDamage : public BuffApplyerBase {
 public:
  using BuffApplyerBase::Apply;
  std::vector<EffectiveDistanceSettings> Apply() const override { return buffParameter.listEffectiveSettings; }
};

struct BuffCreator {
  /// None for a type that does not exist.
  static std::shared_ptr<BuffApplyerBase> GetInstance(const BuffParameters& record);
  static BuffList GetInstances(const std::vector<BuffParameters>& records);
};

/// The weapons against which a damage reduction holds, as the other players read it.
struct BuffParametersForProps {
  std::vector<WeaponTypeSpecific> weaponTypes;
  std::vector<std::string> idWeapons;

  std::string ToJson() const;
};
