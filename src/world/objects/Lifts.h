#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/network/StateStream.h"
#include "engine/widgets/controls/ActionList.h"

class Animator;
class PlayerBehavior;

/// A platform that goes up and down for ever, in each game by itself. The player stands still while it carries him.
class lift : public Component {
 public:
  Vector3 downPoint, topPoint;  // local
  float speedMove = 5;
  float timeDalay = 5;  // before each run

  void Start() override;
  void Update() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  void Run(bool isUp);
  void HoldRider();

  Ref<Collider> _rider;
};

/// A value that runs between 0 and 1, alike in all games: the owner of its view decides when it turns.
class BaseAnimatedValue : public Component, public Streamed {
 public:
  float speed = 2;  // in a second
  bool toOne = false;
  bool autoLoop = true;   // it turns by itself,
  float waitInState = 5;  // after so long at an end

  float Percent() const { return _percent; }
  void SetPercent(float percent);
  virtual void ToOne() { toOne = true; }
  virtual void ToZero() { toOne = false; }

  void Update() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 protected:
  /// Shows the value, in every frame.
  virtual void ApplyPercent() {}
  bool IsAtAnEnd() const { return _percent == 0 || _percent == 1; }

 private:
  bool isWriting() const;

  float _percent = 0;
  float akkum = 0;  // seconds at this end
};

/// A cabin between two places.
class AutomaticElevator : public BaseAnimatedValue {
 public:
  Vector3 startPoint, endPoint;  // local
  ActionList OnFirstPoint, OnSecondPoint;
  ActionList OnTheWay;
  float secondToSendOnTheWay = 1;  // before it leaves

  void SendOnTheWay() { OnTheWay.Run(); }

 protected:
  void ApplyPercent() override;

 private:
  bool _wasAtAnEnd = false;
};

/// The value is the "Blend" of an animator.
class AnimationOnTrigger : public BaseAnimatedValue {
 public:
  Ref<Animator> animator;  // else that of its object

  void Start() override;

 protected:
  void ApplyPercent() override;
};
