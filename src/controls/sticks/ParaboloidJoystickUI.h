#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class BoxCollider;
class Line;
class Sprite;

/// The stick that the player walks with. Its thumb follows one finger inside a ring; where the mode has a sprint, it
/// may leave the ring upwards, as far as a parabola, and after a while out there the character sprints, also when the
/// finger has gone.
class ParaboloidJoystickUI : public Component {
 public:
  // --- What it says ---
  Vector2 position;    // of the thumb, 1 is the ring
  float distance = 0;  // of the thumb from the centre
  bool isPressed() const { return _isPressed; }
  bool InSprint() const { return _inSprint; }
  bool NippleInSprintZone() const { return _nipleInSprintZone; }
  Event<bool> onChangeSprintStatus;

  // --- What others tell it ---
  bool canMove = true;
  /// Only in the modes that have a sprint, whatever is set.
  bool CanSprint() const;
  void SetCanSprint(bool canSprint) { _canSprint = canSprint; }
  void StopSprint();
  /// The thumb is in the centre, and no finger holds it.
  void ResetParameters();
  void ResetParametersIfNotInSprint();
  /// Towards a place on the screen.
  void OnDragNiple(Vector2 screenPosition);

  // --- Authored; lengths in the stick's own units ---
  Ref<SceneObject> target;  // the thumb
  Ref<BoxCollider> _touchDetectionCollider;
  Ref<Sprite> sprThumb, sprRing;  // nothing reads sprThumb yet
  Ref<SceneObject> _sprintIconUI;
  Ref<SceneObject> _preSprintIconUI;  // while the sprint is awaited
  Ref<Sprite> _fillingSprintBarUI;
  float radius = 87;
  bool _canSprint = true;
  float _timeForActivateSprint = 3;
  float _distanceFromCenterToActivateSprint = 1.2f;  // in rings
  float distanceFromNipleToPreSprintIcon = 50;
  float centerOffsetForParabola = 0;  // higher than that the thumb may leave the ring
  float A = 1, B = 80, C = 200;       // as far as y = C - A x² / B
  bool _drawParabola = false;         // to see that border
  Ref<Line> _parabolaUILineRenderer;

  void Wake() override;
  void OnDisable() override;
  void Update() override;
  void OnPress(bool pressed);

 private:
  void SetInSprint(bool isSprinting);
  void LeaveSprintZone();
  void FollowFinger();
  void NipleToTouch();
  void PlacePreSprintIcon(Vector2 finger);
  void HoldThumb();
  void CountSprintTime();
  void DrawParabola();
  void StartReturn();
  Routine Return();

  int _fingerId = -1;
  bool _isPressed = false;
  bool _skipDelta = false;  // the first movement after a press does not count
  float _timeInSprintZone = 0;
  bool _nipleInSprintZone = false;
  bool _inSprint = false;
  RoutineHandle _return;
};
