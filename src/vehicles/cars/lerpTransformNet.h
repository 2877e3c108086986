#pragma once

#include "engine/network/TransformView.h"

class CarController;
class CarGunMount;
class EntityBehavior;
class RigidBody;
class TankTower;

/// A vehicle's state stream: its pose, and with it engine, fuel and health.
class lerpTransformNet : public TransformView {
 public:
  /// Counts the vehicle's lives. With a new one the others take its health as the maximum.
  int incrementHealth = 0;
  Vector3 glide;           // the velocity of one that is moved without forces
  double silentUntil = 0;  // real time: nobody is near who would see more of it

  /// Whether a pose from outside may be taken.
  static bool IsInTheWorld(const Value& position, const Value& rotation);

  void Wake() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  /// A parked one only speaks up now and then, for those who have joined.
  bool HasNews() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 protected:
  /// Fuel, health, who has hurt it, whether it is blocked, and the rounds that are left.
  void WriteCondition(StateWriter& state);
  void ReadCondition(StateReader& state);

 private:
  static constexpr int NoHealthYet = 1'000'000;

  void StayAboveGround(Vector3 before);
  void TakeHealth(int health, int life, double time);

  Ref<RigidBody> _body;
  Ref<EntityBehavior> mortal;
  Ref<CarController> controllerScript;
  Ref<CarGunMount> _gun;
  Ref<TankTower> _tower;
  int lastSetedHealth = NoHealthYet;  // sent last, or heard last
  int lastSetedIncrementHealth = 0;
  int _builtHealth = 0;
  bool _isFollowing = false;  // another player's states
  Vector3 _sentPosition;
  double _changeTime = 0, _sentTime = 0;
};

/// A simpler stream: the pose alone.
class lerpTransformCarNet : public Component, public Streamed {
 public:
  bool sglajEnabled = false;  // glides there, instead of jumping

  void Start() override;
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;

 private:
  bool objVistavlen = false;  // a record has been taken
};
