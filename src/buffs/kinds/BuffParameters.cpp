/*
 * Describes the fields of a buff record, and the lists of records held by a scene component and an
 * asset.
 */
#include "buffs/kinds/BuffParameters.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(BuffParameters) {
  FIELD(buffType);
  FIELD(buffTriggerParametrs);
  FIELD(valueX);
  FIELD(valueY);
  FIELD(valueZ);
  FIELD(valueBool);
  FIELD(weaponTypes);
  FIELD(idWeapons);
  FIELD(listEffectiveSettings);
}

DESCRIBE(BuffObject, Component) { FIELD(listBuff); }
DESCRIBE(BuffScriptableObject, Asset) { FIELD(listBuff); }
