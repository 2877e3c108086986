#pragma once

#include "engine/network/NetView.h"
#include "foundation/EventCommander.h"

/// Base of everything that all players of a room have: fighters, weapons, vehicles.
class SynchronizedGameObject : public EventCommander {
 public:
  Ref<NetView> netView;
};
