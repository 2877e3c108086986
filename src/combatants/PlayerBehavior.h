#pragma once

#include "net/SynchronizedGameObject.h"

/// The character of a player.
class PlayerBehavior : public SynchronizedGameObject {};
