#pragma once

#include "engine/maths/Quaternion.h"
#include "net/SynchronizedGameObject.h"

class CharacterController;
class PlayerBehavior;
class ThirdPersonController;
class Tween;

/// Holds a character to a ladder: an object tagged "Stair" with a trigger, and with points to enter and leave it.
class ControllsModifire : public SynchronizedGameObject {
 public:
  Ref<CharacterController> charControl;
  Ref<ThirdPersonController> moveControl;
  Ref<PlayerBehavior> behavior;

  float cXSpeed = 0;
  float cYSpeed = 0;
  float maxYspeed = 6;
  float ySpeed = 4;
  float yDamping = 0.6f;
  float maxYthreshold = 0.1f;
  float maxXspeed = 6;
  float xSpeed = 4;
  float xDamping = 0.9f;
  float maxXthreshold = 0.1f;
  bool canControlX = true;
  bool canControlY = true;
  float onStairCatchRange = 4;
  float activeAngle = 15;
  float leapDuration = 0.2f;
  std::string enterPointName = "EnterPoint";
  std::string exitPointName = "ExitPoint";

  bool onStair() const { return _onStair; }
  /// Onto a ladder or off it; off without a ladder, the character stays where it is.
  void OnStair(bool onStair, const Ref<SceneObject>& stair);
  void DisableMoveControl(bool disable);
  /// For the respawn.
  void Breack();
  void EnableMoveControllOnRespawn();
  void SitInOnline(const std::string& name);

  void Start() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void OnDestroy() override;

 private:
  bool _onStair = false;
  Ref<Tween> animationPosition, animationRotation;
};
