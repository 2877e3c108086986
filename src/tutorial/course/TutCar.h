#pragma once

#include "tutorial/course/TutorialBase.h"

class PointerPanel;
class TutorialCheckpoint;

/// The lesson in a car: to it, into it, and along a route whose turns are explained as he comes to them.
class TutCar : public TutorialBase {
 public:
  Ref<SceneObject> objPointMoveCar;                     // marks the route
  Ref<TutorialCheckpoint> chekpointGetCar;              // beside the car
  std::vector<Ref<TutorialCheckpoint>> listCheckPoint;  // the route, in its order
  // On the way to these a turn is explained, and after that one how to brake.
  std::vector<Ref<TutorialCheckpoint>> chekpointRotateCarRight, chekpointRotateCarLeft;
  Ref<TutorialCheckpoint> chekpointRotateCarEnd;

  bool getCarComplete = false;     // he drives
  bool chekpointComplete = false;  // all the way

  void Wake() override;
  void OnStart() override;
  void OnStop() override;
  void OnUpdate() override;
  void ShowWeaponMessage();

 private:
  /// What is said last; each is said once, until another one was.
  enum class Stage { None, MoveToCar, SitCar, CheckPoint };
  enum class Move { Forward, Right, Left, Brake };

  void LeadToCar();
  void StepMoveToCar();
  void StepSitCar();
  void BeginRide();
  void StepCheckPoint();
  Ref<TutorialCheckpoint> NextCheckpoint() const;
  void ExplainForward();
  void Explain(Move move);
  void FinishRide();
  void StopEngineSound() const;

  Stage _stage = Stage::None;
  bool startCPEnd = false;  // braking was explained
  bool justStopCar = false;
  bool checkPointEnabled = false;
  Ref<PointerPanel> pointer;
  Ref<TutorialCheckpoint> prevCheckpoint;
};
