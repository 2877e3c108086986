/*
 * Registers a component without fields, and defines its static event per thread.
 */
#include "lobby/AimSensivityChanger.h"

#include "engine/core/Describe.h"

DESCRIBE(AimSensivityChanger, Component) {}

thread_local Event<> AimSensivityChanger::OnAimSensitivityChanged;
