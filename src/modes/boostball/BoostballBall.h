#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/network/StateStream.h"
#include "engine/physics/Layers.h"

class NetView;
class PlayerBehavior;
class RigidBody;

/// The ball that cars push. It belongs to whoever touched it last, and his game moves it and sees the goals.
class BoostballBall : public Component {
 public:
  Ref<RigidBody> ballRigidbody;
  Ref<NetView> ballView;
  float collisionForce = 1;  // of a car's push, for each km/h
  float ballPos = 2;         // the push aims so far below the middle

  /// Also a moment ago: news of it may be on the way.
  bool HasBelongedTo(int player) const;
  /// By itself, since a car was near it, or he may have shot it while his link was broken. Its owner may carry it, but
  /// no goal counts then.
  bool CanHaveFlownTo(Vector3 place, const PlayerBehavior& shooter) const;
  void ApplyCarCollisionForce(float carSpeed, Vector3 carPosition, const Collision& collision);

  void Start() override;
  void Update() override;
  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  friend class BoostballBallSync;
  /// When a car was near it last, or it was moved here.
  struct Shot {
    Vector3 place;
    float speed = 0;
    double time = 0;
  };

  void Watch(Vector3 place, Vector3 velocity);
  /// Here, or by the last news of it: while it is switched off here, it rolls on in the other games.
  bool IsNear(Vector3 place, float distance) const;
  bool IsCarNear(Vector3 place) const;
  int Holder() const;

  std::optional<Shot> _shot;
  int _owner = 0, _formerOwner = 0;
  double _changeTime = 0;
  double _pushTime = 0;   // by the local player's car
  bool _isSaved = false;  // the local player has got it before his own goal, off another one
};

/// Brings the ball's movement to the others, who let it roll on by themselves in between.
class BoostballBallSync : public Component, public Streamed {
 public:
  Ref<BoostballBall> boostballBall;

  // --- What was received last ---
  Vector3 ballPosition, ballVelocity, ballAngularVelocity;
  double updateTime = 0;  // when it was sent, by the clock that all players share
  bool dataUpdated = false;

  bool HasNews() override { return true; }
  void WriteState(StateWriter& state) override;
  void ReadState(StateReader& state) override;
  void PhysicsStep() override;

 private:
  Vector3 _missing;  // of the way to where it should be
};

/// A flat shadow on the ground below the ball.
class BoostballBallShadow : public Component {
 public:
  Ref<SceneObject> ballTransform;
  float pos = 2.2f;  // above the ground
  LayerMask mask = Layers::None;

  void LateUpdate() override;

 private:
  Vector3 newShadowUp = Vector3::Up, currentShadowUp = Vector3::Up;
};
