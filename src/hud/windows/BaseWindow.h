#pragma once

#include "engine/core/Component.h"

/// Base of the windows of a match.
// STAND-IN: there is no stack of windows that shows and hides it
class BaseWindow : public Component {};
