#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Quaternion.h"

class BoxCollider;
class MeshRenderer;
class RigidBody;

// What vehicles meet in the streets. None of it is shared with the other players.

/// Splinters when a vehicle enters its trigger, and is gone once one is fast enough there.
class DestroyableObstacle : public Component {
 public:
  std::string smallParticleName, largeParticleName;  // pools
  float smallParticleLifeTime = 1, largeParticleLifeTime = 2;
  float hitSpeed = 50, destroySpeed = 80;  // km/h
  Ref<MeshRenderer> meshRenderer;          // else the first below it

  void TurnOnOff(bool isOn);

  void OnEnable() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;

 private:
  Ref<SceneObject> CreateParticle(const std::string& poolName);
  Routine ShowParticle(std::string poolName, float seconds);

  std::vector<Ref<Collider>> colliders;
  bool _stands = true;  // each part of a vehicle touches it
};

/// A post that the player's vehicle knocks over. It stands again when it is switched on.
class ObjectFalls : public Component {
 public:
  Ref<RigidBody> rigidbody;
  std::vector<Ref<BoxCollider>> colliders;
  Ref<MeshRenderer> meshRenderer;
  std::vector<Ref<SceneObject>> wires;

  bool isFalls = false;

  void Wake() override;
  void OnEnable() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void OnCollisionEnter(const Collision& collision) override;

 private:
  bool IsKnockedBy(const Collider& other) const;
  void Show(bool isShown);
  void ShowWires(bool areShown);
  Routine Vanish();

  Vector3 startPos;
  Quaternion startRot;
};

/// Throws the player's vehicle forward and up.
class SpringboardScript : public Component {
 public:
  float forceJump = 3, vectorForward = 100;  // accelerations, for one step
  float maxVelocity = 25;                    // along each axis
  std::string layerName = "dontUseAim";

  void Start() override;
  void OnTriggerEnter(Collider& other) override;
};
