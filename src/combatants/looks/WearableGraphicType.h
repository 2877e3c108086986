#pragma once

#include "engine/text/Enums.h"

/// The places on a character that show what he wears. Their names are parts of the keys of player properties.
NAMED_ENUM(WearableGraphicType, backBag = 0, clothesBoby = 1, clothesLeg = 2, clothesFoot = 3, armorBody = 4,
           armorHat = 5, armorFoot = 6, clothesHead = 7, defaultHeadPlayer = 8, handPlayer = 9, headPlayer = 10);
