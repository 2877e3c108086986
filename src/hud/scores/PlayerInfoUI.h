#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

class Label;
class RAVLOEndWindow;

/// What the window at the end of a round says about the local player himself. Each mode has its own values.
class PlayerInfoUI : public Component {
 public:
  virtual void SetPlayerInfo(const ValueList& values) = 0;
};

/// The result, and then place, players at the start, cash for the place, kills, cash for them and for damage, and
/// experience. Those that are missing count as 0.
class RAVLOPlayerInfoUI : public PlayerInfoUI {
 public:
  Ref<RAVLOEndWindow> ravloEndWindow;

  void SetPlayerInfo(const ValueList& values) override;
};

/// Whether he has changed sides, and how long he survived as a text.
class ZombiePlayerInfoUI : public PlayerInfoUI {
 public:
  Ref<Label> _surviveTime, _zombieKills, _humanKills;
  Ref<SceneObject> _containerHumanKills;

  void SetPlayerInfo(const ValueList& values) override;
};
