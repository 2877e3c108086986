/*
 * Builds the touch controls of a character on foot, in two pieces of the HUD. The piece behind
 * lays wide invisible zones for hard presses and for turning the camera; the other adds the stick,
 * the jump and jetpack buttons and the two stance buttons. What it makes is stored in the fields
 * of the walk window, or in the HUD's keys for the view, so that other code can reach it. Keyboard
 * keys are then tied to the same objects, which is why the keys come last.
 */
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/ui/Ui.h"
#include "controls/buttons/ButtonJump.h"
#include "controls/buttons/PlayerStateUI.h"
#include "controls/buttons/StanceButtons.h"
#include "controls/sticks/CameraZone.h"
#include "controls/sticks/CameraZoneEnabler.h"
#include "controls/sticks/JoystickArrowUI.h"
#include "controls/sticks/Jump3DTouchZone.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "controls/sticks/PressToCameraZone.h"
#include "engine/physics/Collider.h"
#include "hud/windows/WalkWindow.h"

namespace {

/// The screen without a strip at one side.
template <typename Zone>
Zone& AddZone(SceneObject& hud, const std::string& name, float x) {
  SceneObject& zone = SceneObject::Create(name, &hud);
  zone.SetLocalPosition({x, 0, 0});
  // The box is 1600 wide around its shifted middle: at -400 it covers x from -1200 to 400, at 400
  // it covers -400 to 1200. The strip left out lies opposite to the shift, and two zones shifted
  // opposite ways still share the 800 in the middle.
  zone.Add<BoxCollider>().SetSize({1600, 1600, 0});
  return zone.Add<Zone>();
}

/// The thumb on the stick's side jumps by pressing hard; the other one aims so.
void AddJumpZones(SceneObject& hud) {
  Jump3DTouchZoneEnabler& zones = SceneObject::Create("jump zones", &hud).Add<Jump3DTouchZoneEnabler>();
  zones.leftJumpZone = AddZone<Jump3DTouchZone>(zones.object, "hard press", -400);
  zones.rightJumpZone = AddZone<Jump3DTouchZone>(zones.object, "hard press for the left hand", 400);
}

/// A finger dragged here turns the camera: the side of the screen that the stick leaves free.
CameraZone& AddCameraZones(SceneObject& hud) {
  CameraZoneEnabler& zones = SceneObject::Create("camera zones", &hud).Add<CameraZoneEnabler>();
  zones.leftCameraZone = AddZone<CameraZone>(zones.object, "view", 400);
  zones.rightCameraZone = AddZone<CameraZone>(zones.object, "view for the left hand", -400);
  zones.zoneLeft = zones.leftCameraZone->object;
  zones.zoneRight = zones.rightCameraZone->object;
  // Both camera zones exist from the start, but one is on at first: the left field's zone, which
  // is also the one returned for the view key.
  zones.zoneRight->SetActive(false);
  return *zones.leftCameraZone;
}

// Puts the stick's scripts, its collider and its pictures on one object, then hands the scripts
// the parts they move or show. The thumb has to exist before the target, and the target before the
// sprint icon and the arrow, since those hang on it and travel with it.
ParaboloidJoystickUI& AddJoystick(SceneObject& hud) {
  const Area place = AtControl(hud, "Joystick");
  SceneObject& object = place.Add("joystick");
  const Area room(object, place.Size());
  ParaboloidJoystickUI& stick = object.Add<ParaboloidJoystickUI>();
  BoxCollider& touches = object.Add<BoxCollider>();
  touches.SetSize({460, 520, 0});  // also beside the ring: thumbs do not look
  // With the size above, touches count from -230 to 230 across and from -200 to 320 upwards, so
  // the room reaches further above the middle than below it.
  touches.SetCenter({0, 60, 0});
  stick._touchDetectionCollider = touches;
  object.Add<PressToJump3DTouchZone>();
  AddIcon(room.Inset(8), "round", Palette::Ink.WithAlpha(0.3f));
  stick.sprRing = AddIcon(room, "ring", Palette::White.WithAlpha(0.5f));
  stick.sprThumb = AddIcon(room.Middle({92, 92}), "dot", Palette::White.WithAlpha(0.85f));
  stick.target = stick.sprThumb->object;
  stick._sprintIconUI = AddIcon(Area(object, Rect{-24, 210, 48, 48}), "run", Palette::Yellow).object;
  stick._preSprintIconUI = SceneObject::Create("before the sprint", stick.target.Get());
  // The icon is inset by 10 on each side, 36 of 56, which leaves a margin where the filling ring
  // shows around it.
  const Area waiting(*stick._preSprintIconUI, Vector2{56, 56});
  AddIcon(waiting.Inset(10), "run");
  stick._fillingSprintBarUI = AddRing(waiting, Palette::Yellow);

  JoystickArrowUI& arrow = object.Add<JoystickArrowUI>();  // turns its upper side to the ring's middle
  arrow._arrow = AddIcon(Area(*stick.target, Vector2{40, 40}), "down", Palette::Ink);
  arrow._joystickScript = stick;
  arrow._multiForYScale = 1;
  LayBeneathButtons(object);
  return stick;
}

/// Two looks on one place: the character takes the stance, or stands up from it.
template <typename T>
PlayerStateUI& AddStanceButton(const Area& place, const std::string& icon, PlayerState stance) {
  SceneObject& object = place.Add(ToText(stance));
  const Area room(object, place.Size());
  PlayerStateUI& state = object.Add<PlayerStateUI>();
  state._buttonStateResponsible = stance;

  // Makes one round button in the shared room and gives it a script of type B, which learns its
  // collider and the state that owns both looks.
  const auto add = [&]<typename B>(const std::string& picture) -> Button& {
    Button& button = AddRoundButton(room, picture);
    B& touch = button.object.Add<B>();
    touch.buttonCollider = button.object.Find<BoxCollider>();
    touch._playerStateUI = state;
    return button;
  };
  // B cannot be deduced from the arguments, so it is named through the call operator; inside this
  // template that also needs the word "template".
  state._inactiveButton = add.template operator()<T>(icon).object;
  Button& standUp = add.template operator()<ButtonStandUp>("stand");
  standUp.target->color = Palette::Yellow.WithAlpha(0.6f);
  state._activeButton = standUp.object;
  // Both looks lie on the same spot, so one of them has to start switched off.
  state._activeButton->SetActive(false);
  return state;
}

}  // namespace

HUD_PIECE(HudLayer::Behind) {
  AddJumpZones(hud.root);  // first, to lie beneath
  hud.keys.view = AddCameraZones(hud.root).object;
}

HUD_PIECE(HudLayer::Controls) {
  WalkWindow& window = *hud.onFoot;
  SceneObject& controls = window.object;
  window.joystickWalk = AddJoystick(controls);

  Button& jump = AddRoundButton(AtControl(controls, "Jump"), "jump");
  jump.object.Add<ButtonJump>().buttonCollider = jump.object.Find<BoxCollider>();
  window.jumpButton = jump.object;
  // The jetpack button takes the very place of the jump button and carries the same script, so it
  // starts switched off.
  Button& fly = AddRoundButton(AtControl(controls, "Jump"), "fuel");
  fly.object.Add<ButtonJump>().buttonCollider = fly.object.Find<BoxCollider>();
  fly.object.SetActive(false);
  window.jetpackButton = fly.object;

  PlayerStateUI& lie = AddStanceButton<ButtonLieDown>(AtControl(controls, "LieDown"), "lie", PlayerState::Liedown);
  PlayerStateUI& crouch = AddStanceButton<ButtonCrouch>(AtControl(controls, "Crouch"), "crouch", PlayerState::Crouch);
  window.buttonLieDown = lie.object;
  window.buttonCrouch = crouch.object;

  SceneObject& stick = window.joystickWalk->object;
  // The four keys sit 87 from the stick's middle, one in each direction.
  hud.AddWalkKey("W", stick, {0, 87});
  hud.AddWalkKey("S", stick, {0, -87});
  hud.AddWalkKey("A", stick, {-87, 0});
  hud.AddWalkKey("D", stick, {87, 0});
  for (const Button* button : {&jump, &fly}) hud.AddKey("Space", button->object);
  hud.AddSign(fly.object);
  // Both looks of a stance get the same key, because the one that is switched on changes with the
  // stance.
  hud.AddKey("C", *crouch._inactiveButton);
  hud.AddKey("C", *crouch._activeButton);
  hud.AddKey("X", *lie._inactiveButton);
  hud.AddKey("X", *lie._activeButton);
}
