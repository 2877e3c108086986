#include "progression/adverts/DailyCoinsInterface.h"

#include "engine/core/Component.h"
#include "engine/core/content/Describe.h"

DESCRIBE(DailyCoinsInterface, Component) {}
