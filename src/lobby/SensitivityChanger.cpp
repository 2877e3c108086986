/*
 * Registers a component without fields, and defines its static event per thread.
 */
#include "lobby/SensitivityChanger.h"

#include "engine/core/Describe.h"

DESCRIBE(SensitivityChanger, Component) {}

thread_local Event<> SensitivityChanger::OnSensitivityChanged;
