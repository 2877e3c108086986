#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"

/// The controls that the course talks about.
NAMED_ENUM(TutorialButtonId, other = 0, shoot = 1, jump = 2, sitInCar = 3, move = 4, rotate = 5, joystick = 6,
           switchWeapon = 7, carJoystick = 8, carBack = 9, carForward = 10, panelCoins = 11, experience = 12,
           carRight = 13, carLeft = 14, carForwardAlt = 15, carBackwardAlt = 16, carButtonControll = 17,
           carJoystickControll = 18, carGyroscopeBack = 19, carGyroscopeForward = 20, carGyroscopeTurn = 21,
           carButtonEbrake = 22, carJoystickEbrake = 23, carGyroscopeEbrake = 24, carGyroscopeControll = 25,
           carJoystickJoy = 26);

/// On such a control: shows it and a hint on it, and notices how it is used. Outside of the course it removes itself.
class TutorialButton : public Component {
 public:
  TutorialButtonId id = TutorialButtonId::other;
  Ref<SceneObject> parentObj;  // shown and hidden in the control's place
  Ref<SceneObject> animObj;    // names its hint
  Ref<SceneObject> glowObj;    // copied onto it with the hint

  bool isPlayAnim = false;
  bool isBlock = false;
  bool tapComplete = false;    // pressed
  bool tapUpComplete = false;  // releases no longer count
  bool dragComplete = false;   // pressed and dragged,
  bool moveComplete = false;   // and let go
  bool startDetectDrag = false;

  /// That of the zone in which the view is turned, which depends on the player's hand. The fire button turns it too.
  static Ref<TutorialButton> OnView();

  void SetActive(bool val);
  /// Its own hint, if none is given.
  void StartAnimation(const Ref<SceneObject>& needAnim = nullptr);
  void StopAnimation();
  /// Takes no touches.
  void SetBlock(bool val);
  /// Forgets how it was used.
  void ResetState();

  // --- For controls that are bound to it ---
  void TapComplete() { tapComplete = true; }
  void TapUpComplete();
  void DragComplete() { dragComplete = true; }

  void Start() override;
  void OnPress(bool isPressed);
  void OnDrag(Vector2 movement);

 private:
  SceneObject& Place() const;
  Routine SetDrag();

  Ref<SceneObject> _curGlowObj, _curAnimObj;
  RoutineHandle _dragging;
};
