#pragma once

#include <string>

#include "engine/core/Component.h"

class MissionBase;

/// What a step of a mission asks of the player: the base of all kinds.
// STAND-IN: there is no kind, and nothing is counted
class MissionTargetBase : public Component {
 public:
  std::string startMessageTerm;  // below "new_Missions/": said as the step starts

  Ref<MissionBase> curMission;  // whose step it is
  int needCountTarget = 1, curCountTarget = 0;

  /// False where it is done already.
  virtual bool OnStartTarget() { return false; }
  virtual void OnUpdateTarget() {}
  virtual void OnStopTarget() {}
  virtual bool TargetIsComplete() const { return curCountTarget >= needCountTarget; }
  /// The indicator counts time down for it.
  virtual bool ShowTimer() const { return false; }
};
