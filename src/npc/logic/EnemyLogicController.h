#pragma once

#include "npc/logic/LogicController.h"

/// The mind of a street enemy. He begins in his pool, "InPull".
class EnemyLogicController : public LogicController {
 public:
  EnemyLogicController();
};

/// "InPull": until he is placed.
class InPullMobLogic : public Logic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;
  void OnStop() override;
};

/// "Death": likewise.
class ImmobilizeMobLogic : public InPullMobLogic {
 public:
  void OnStart(const ValueList& args) override;
};

/// What all states of a living one share.
class BaseMobLogic : public Logic {
 public:
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;

 protected:
  /// For one who is at peace: a report of a target makes him shoot, chase or flee.
  void MindTarget(mobAssignerEvent name, const ValueList& args);
  /// For one who goes from way point to way point.
  void MindWay(mobAssignerEvent name);
};

/// "Idle": a pause between the two numbers of seconds that it is given, or none.
class IdleMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;
  void OnTimerTick() override { ChangeLogic("Walk"); }
};

/// "Walk".
class WalkMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;
  void OnStop() override;
};

/// "Chase". It and "Spoot" are given a target and a distance, and hand both on to each other.
class ChaseMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;

 private:
  Value target, chaseToDistance;
};

/// "Spoot": he stands, to shoot.
class ShootMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;
  void OnTimerTick() override { LogicEvent(mobLogicEvent::StopWalk); }

 private:
  Value target, chaseToDistance;
};

/// "Escape".
class EscapeMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList& args) override;
  void OnEvent(mobAssignerEvent name, const ValueList& args) override;
  void OnStop() override;
};

/// "TutorialWalk": others tell him where to go.
class InTutorialWalkingMobLogic : public BaseMobLogic {
 public:
  void OnStart(const ValueList&) override { LogicEvent(mobLogicEvent::StartWalk); }
};
