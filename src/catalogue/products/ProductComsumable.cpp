/*
 * Supplies are counted, not owned: the number is kept in the settings under the product's id.
 * Medkits and boosts also build a buff from their own settings.
 */
#include "catalogue/products/ProductComsumable.h"

#include <limits>

#include "buffs/kinds/BuffBase.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"

DESCRIBE(ProductComsumable, ProductEquippableWeapon) {
  FIELD(addCount);
  FIELD(maxCount);
  FIELD(countInCell);
  FIELD(area);
  FIELD(efficiency);
  FIELD(aimTypes);
}

DESCRIBE_RECORD(BuffSettings) {
  FIELD(audioClip);
  FIELD(volume);
  FIELD(timeToApplication);
  FIELD(cooldown);
  FIELD(isInterruptible);
  FIELD(healthPercent);
}

DESCRIBE(ProductConsumableCooldown, ProductComsumable) {
  FIELD(buffEnum);
  FIELD(nameIconBoost);
  FIELD(timeToAction);
  FIELD(buffSettings);
}

DESCRIBE(ProductBoost, ProductConsumableCooldown) {}

int ProductComsumable::Count() const { return settings::GetConsumableCount(id); }

/// Whoever takes money has asked for room before. What is given, or was paid for in a pack, arrives whole.
void ProductComsumable::BuyProduct(int count) {
  // With addCount 5, a count of 2 adds 2, while 0 or -1 adds 5. The largest int takes the place of
  // maxCount, which HasRoomForPack checks separately.
  settings::addConsumable(count > 0 ? count : addCount, id, std::numeric_limits<int>::max());
}

std::shared_ptr<BuffBase> ProductConsumableCooldown::Buff() const {
  return BuffFactory::CreateBuff(buffEnum, buffSettings);
}
