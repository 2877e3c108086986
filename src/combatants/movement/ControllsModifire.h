#pragma once

#include <string>
#include <vector>

#include "net/sync/SynchronizedGameObject.h"

class PlayerBehavior;
class ThirdPersonController;
class Tween;

/// Holds a character to a ladder: an object tagged "Stair" with a trigger and with points to enter and to leave it.
/// Whoever walks into the trigger and faces the ladder climbs. Pushes toward the ladder lead up, pushes away from it
/// down; a jump lets go.
class ControllsModifire : public SynchronizedGameObject {
 public:
  Ref<ThirdPersonController> moveControl;
  Ref<PlayerBehavior> behavior;

  float climbSpeed = 2.5f;
  float onStairCatchRange = 4;  // the points carry characters from nearer than that
  float activeAngle = 15;
  float leapDuration = 0.2f;
  std::string enterPointName = "EnterPoint";
  std::string exitPointName = "ExitPoint";

  bool onStair() const { return _onStair; }
  /// Onto a ladder or off it. Without a ladder he lets go where he is.
  void OnStair(bool onStair, const Ref<SceneObject>& stair);
  /// Before a respawn puts the character elsewhere.
  void Breack();
  /// What the owner's copy holds to: a ladder's name and place, or nothing.
  void SitInOnline(const std::string& name, Vector3 place);

  void Start() override;
  void Update() override;
  void OnTriggerEnter(Collider& other) override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;
  void OnDestroy() override;

 private:
  void FindNeighbours();
  void HoldMotor(bool isHeld);
  bool Touches(const Collider& stair) const;
  bool Faces(const SceneObject& stair) const;
  bool PushesForward() const;
  static Ref<SceneObject> Nearest(const std::vector<Ref<SceneObject>>& objects, const std::string& name, Vector3 place);
  void GetOn(const SceneObject& stair);
  void CarryTo(const SceneObject& point);
  bool CanClimb() const;
  void Climb();

  bool _onStair = false;
  Ref<Tween> animationPosition, animationRotation;
};
