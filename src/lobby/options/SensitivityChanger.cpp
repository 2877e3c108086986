#include "lobby/options/SensitivityChanger.h"

#include "engine/core/content/Describe.h"

DESCRIBE(SensitivityChanger, Component) {}

thread_local Event<> SensitivityChanger::OnSensitivityChanged;
