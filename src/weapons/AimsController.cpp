#include "weapons/AimsController.h"

#include "engine/core/Describe.h"

DESCRIBE(AimsController, Component) {}
