/*
 * Builds working buffs from their records and publishes the damage reductions. BuffCreator picks a
 * class by type, copies the record into it and adds its triggers; the rest of the program then
 * works with the base class. The two reduction classes share one publishing function and differ
 * only in their property keys.
 */
#include "buffs/kinds/BuffApplyer.h"

#include "engine/network/Room.h"
#include "engine/text/Json.h"
#include "foundation/ZAVDebug.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

namespace {

void PublishReduction(const BuffParameters& buff, std::string_view isAllWeapon, std::string_view weapons,
                      std::string_view percent) {
  // A value of zero publishes nothing and leaves the three properties as they are.
  if (buff.valueX == 0) return;
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), isAllWeapon, buff.valueBool);
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), weapons,
                                      BuffParametersForProps{buff.weaponTypes, buff.idWeapons}.ToJson());
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), percent, buff.valueX);
}

std::shared_ptr<BuffApplyerBase> NewApplyer(BuffType type) {
  using enum BuffType;
  // The switch has a default, so without this check an unknown number would pass as a percentage
  // buff.
  if (!MembersOf(type).Has(static_cast<int>(type))) return nullptr;
  switch (type) {
    case None:
    case Blind:
    case Stun:
    case Bleeding:
    case Regeneration:
      // Their values are seconds, points or parameters that others read from the record, so Apply
      // adds 0.
      return std::make_shared<BuffApplyerNone>();
    case IncomingBodyDamageReduction:
      return std::make_shared<BuffApplyerIncomingBodyDamageReduction>();
    case IncomingHeadDamageReduction:
      return std::make_shared<BuffApplyerIncomingHeadDamageReduction>();
    case DistanceBasedDamage:
      return std::make_shared<BuffApplyerDistanceBasedDamage>();
    default:
      // All other types change a value by a percentage: valueX 25 adds 20 to a value of 80.
      return std::make_shared<BuffApplyerByMaxValue>();
  }
}

}  // namespace

void BuffApplyerIncomingBodyDamageReduction::UpdateProps() const {
  PublishReduction(buffParameter, PlayerPropsKeys::reductionDamageBodyIsAllWeapon,
                   PlayerPropsKeys::reductionDamageBodyParameters, PlayerPropsKeys::reductionDamageBodyValuePercent);
}

void BuffApplyerIncomingHeadDamageReduction::UpdateProps() const {
  PublishReduction(buffParameter, PlayerPropsKeys::reductionDamageHeadIsAllWeapon,
                   PlayerPropsKeys::reductionDamageHeadParameters, PlayerPropsKeys::reductionDamageHeadValuePercent);
}

std::shared_ptr<BuffApplyerBase> BuffCreator::GetInstance(const BuffParameters& record) {
  const auto applyer = NewApplyer(record.buffType);
  if (!applyer) {
    ZAVDebug::Log(Join(static_cast<int>(record.buffType), " has not implement BuffApplyerBase"));
    return nullptr;
  }
  applyer->buffParameter = record;
  // A trigger that cannot be created is left out, and the buff depends on the remaining ones.
  for (const BuffTriggerParameters& parameters : record.buffTriggerParametrs)
    if (auto trigger = BuffTriggerCreator::GetInstance(parameters)) applyer->listTriggers.push_back(std::move(trigger));
  return applyer;
}

BuffList BuffCreator::GetInstances(const std::vector<BuffParameters>& records) {
  BuffList buffs;
  for (const BuffParameters& record : records)
    if (auto applyer = GetInstance(record)) buffs.push_back(std::move(applyer));
  return buffs;
}

std::string BuffParametersForProps::ToJson() const {
  // customParameters is written with fixed neutral values; a reduction carries only its weapons.
  return WriteJson({{"customParameters", {{"playerOwnerId", 0}, {"idProduct", ""}}},
                    {"weaponTypes", weaponTypes},
                    {"idWeapons", idWeapons}});
}
