#pragma once

#include "engine/core/Component.h"

/// The engine of a helicopter, as loud as it pulls. Off while the rotors stand.
// STAND-IN: it is silent
class HeliSounds : public Component {};
