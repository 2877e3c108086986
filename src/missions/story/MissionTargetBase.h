#pragma once

#include <string>

#include "engine/core/Component.h"

class MissionBase;
class PointerPanel;
struct TargetParameter;

/// What a step of a mission asks of the player: the base of all kinds.
class MissionTargetBase : public Component {
 public:
  std::string startMessageTerm;  // below "new_Missions/": said as the step starts

  Ref<MissionBase> curMission;  // whose step it is, once that has started
  int needCountTarget = 1, curCountTarget = 0;

  void OnStart();
  /// False where it is done already.
  virtual bool OnStartTarget();
  /// Also for one that does not run, in the lobby and on templates.
  virtual void OnStopTarget();
  virtual void OnUpdateTarget() {}
  /// Says in the middle of the screen what there is to do. Nobody asks for it.
  virtual void OnShowStartMsg() {}
  virtual bool TargetIsComplete() const { return curCountTarget >= needCountTarget; }
  /// The indicator counts time down for it.
  virtual bool ShowTimer() const { return false; }
  /// What it has to say of its own.
  std::string messageStart() const;

 protected:
  /// The step that runs it.
  TargetParameter& curParametr() const;
  bool IsRunning() const;
  void CompleteTarget();
  /// One more of what is counted.
  void CountOne();
  static void Announce(const std::string& text);
  /// Also one that is out of view with the rest of the HUD.
  static void Drop(Ref<PointerPanel>& pointer);
};
