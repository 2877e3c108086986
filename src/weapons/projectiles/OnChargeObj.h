#pragma once

#include "net/sync/SynchronizedGameObject.h"

/// Base of what flies out of weapons, and may stick to what it hits.
// STAND-IN: nothing flies
class OnChargeObj : public SynchronizedGameObject {};

/// An arrow.
// STAND-IN: nothing flies
class OnChargeArrow_v2 : public OnChargeObj {};
