#pragma once

#include "net/sync/SynchronizedGameObject.h"

/// Base of what flies out of weapons, and may stick to what it hits.
class OnChargeObj : public SynchronizedGameObject {};

/// An arrow.
class OnChargeArrow_v2 : public OnChargeObj {};
