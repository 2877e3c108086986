#pragma once

#include <unordered_map>
#include <vector>

#include "match/objectives/GameTypeRulesController.h"

class ControllablePoint;

/// Base of the rules that have control points. Their states travel with the rule's view.
class GameTypeRulesControlPointBase : public GameTypeRulesBase {
 public:
  std::vector<Ref<ControllablePoint>> _controllablePoints;
  int pointPerSecond = 1;         // victory points of one award,
  float seconds = 1;              // and the time between two
  Ref<SceneObject> pointerPanel;  // template of what leads the player to each point

  void Start() override;
  void Update() override;

 protected:
  bool IsListed(const ControllablePoint& point) const;
  /// To whoever holds the point: at once, and on until it is stopped.
  Routine Award(Ref<ControllablePoint> point);

 private:
  void AddObservTarget();
  void AddPointers();
  void UpdateControllablrPointUI();
};

/// Victory points flow while one side holds every point.
class GameTypeRulesAllControl : public GameTypeRulesControlPointBase {
 public:
  /// By the side that holds this one.
  bool CheckAllPointIsCapture(const ControllablePoint& point) const;

  void Start() override;

 private:
  void StartAward(ControllablePoint& point);
  void StopAward(ControllablePoint& point);

  RoutineHandle _award;
};

/// Victory points flow for each point that is held.
class GameTypeRulesSingleControl : public GameTypeRulesControlPointBase {
 public:
  void Start() override;

 private:
  void StartAward(ControllablePoint& point);
  void StopAward(ControllablePoint& point);

  std::unordered_map<Ref<ControllablePoint>, RoutineHandle> _awards;
};
