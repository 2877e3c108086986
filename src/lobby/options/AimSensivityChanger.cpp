/*
 * Registers a component without fields, and defines its static event per thread.
 */
#include "lobby/options/AimSensivityChanger.h"

#include "engine/core/content/Describe.h"

DESCRIBE(AimSensivityChanger, Component) {}

thread_local Event<> AimSensivityChanger::OnAimSensitivityChanged;
