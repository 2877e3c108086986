/*
 * Builds the buttons for shooting, aiming, reloading, running and looking around, and hands them
 * to the window for walking. The helpers each make one kind of button at a place that AtControl
 * takes from the table of movable controls. The HUD piece then stores them in the window's fields,
 * and after that ties them to keys, guards and signs, which read those fields and so must come
 * later.
 */
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "controls/aiming/ButOpticalAim.h"
#include "controls/aiming/ButtonRecharge.h"
#include "controls/aiming/ButtonShoot.h"
#include "controls/aiming/ButtonShootingTypeUI.h"
#include "controls/buttons/ButtonRun.h"
#include "controls/buttons/ObserverButton.h"
#include "controls/sticks/PressToCameraZone.h"
#include "engine/physics/Collider.h"
#include "hud/windows/WalkWindow.h"

namespace {

// For any button type with a `buttonCollider`. The collider is not made here but found on the
// round button, so AddRoundButton has to come first.
template <typename T>
T& AddPlayButton(const Area& place, const char* name, const char* icon) {
  SceneObject& object = AddRoundButton(place, icon).object;
  object.name = name;
  T& button = object.Add<T>();
  button.buttonCollider = object.Find<BoxCollider>();
  return button;
}

/// It shows the kind of weapon that it fires.
ButtonShoot& AddFireButton(const Area& place, const char* name) {
  ButtonShoot& fire = AddPlayButton<ButtonShoot>(place, name, "shoot");
  // The last child at this moment is the icon of the round button. It must be taken before the
  // other icons are added, or the last one would be one of those.
  fire.uiSpriteIconRifle = fire.object.Children().back()->Find<Sprite>();
  const auto hidden = [&](const char* icon) -> Sprite& {
    // The icons for other weapons lie on the same spot and start switched off, so that the rifle
    // is what shows at first. On a button of 148 they measure about 83.
    Sprite& sprite = AddIcon(Area(fire.object, place.Size() * 0.56f), icon);
    sprite.object.SetActive(false);
    return sprite;
  };
  fire.uiSpriteIconKnukles = hidden("fist");
  fire.uiSpriteIconMelee = hidden("knife");
  fire.uiSpriteIconGrenade = hidden("grenade");
  HideFor(fire.object, UITag::DisableOn_Resurrection | UITag::DisableOn_Spectator);
  Silence(fire.object);
  return fire;
}

// Made without AddPlayButton, as no collider is assigned to a ButtonRun here. The yellow ring
// around it shows the stamina.
ButtonRun& AddRunButton(const Area& place) {
  SceneObject& object = AddRoundButton(place, "run").object;
  ButtonRun& run = object.Add<ButtonRun>();
  run.staminaSprite = AddRing(Area(object, place.Size()), Palette::Yellow);
  return run;
}

ObserverButton& AddFreeLookButton(const Area& place) {
  ObserverButton& look = AddPlayButton<ObserverButton>(place, "free look", "eye");
  look.object.Add<PressToCameraZone>();
  // An empty object: at rest nothing is added to the button, while the active state has a yellow
  // ring.
  look._inactiveBG = SceneObject::Create("at rest", &look.object);
  look._activeBG = AddIcon(Area(look.object, place.Size()), "ring", Palette::Yellow).object;
  return look;
}

SceneObject& AddShootingType(const Area& place) {
  SceneObject& object = place.Add("shooting type");
  ButtonShootingTypeUI& type = object.Add<ButtonShootingTypeUI>();
  // One collider serves both components on this object, the one that shows the type and the one
  // that changes it.
  type._buttonCollider = object.Add<BoxCollider>();
  object.Add<ButtonChangeShootingType>().buttonCollider = type._buttonCollider;
  GiveThumbRoom(object);
  const auto rounds = [&](const char* name, int count) -> SceneObject& {
    SceneObject& look = SceneObject::Create(name, &object);
    AddIcon(Area(look, place.Size()), "round", Palette::Ink.WithAlpha(0.5f));
    // Each round is 7 wide with gaps of 4: three need 11 * 3 - 4 = 29, and a single one 11 - 4 =
    // 7.
    for (const Area& round : Area(look, Vector2{11.0f * count - 4, 22}).Columns(count, 4)) AddFrame(round, "plain");
    return look;
  };
  type._autoTypeUI = rounds("automatic", 3);
  type._singleTypeUI = rounds("single", 1);
  return object;
}

}  // namespace

HUD_PIECE(HudLayer::Controls) {
  // The window for walking must exist by now, since its object is the parent of every control
  // here.
  WalkWindow& window = *hud.onFoot;
  SceneObject& controls = window.object;

  // The right thumb fires and aims at once; the left one is for who aims with the right one alone.
  window.butShoot = AddFireButton(AtControl(controls, "Shot"), "fire");
  // The zone passes its touch on to the same button, so this trigger can also turn the view. The
  // left one gets no such zone.
  window.butShoot->object.Add<PressToCameraZone>().delayedButton = window.butShoot;
  window.butShootLeft = AddFireButton(AtControl(controls, "Shot2"), "fire left");
  window.butRecharge = AddPlayButton<ButtonRecharge>(AtControl(controls, "Recharge"), "reload", "reload");
  window.butAim = AddPlayButton<ButOpticalAim>(AtControl(controls, "Aim"), "aim", "aim");
  window.butAim->object.SetActive(false);  // until a gun offers it
  window.observerButton = AddFreeLookButton(AtControl(controls, "FreeLook"));
  SceneObject& shootingType = AddShootingType(AtControl(controls, "ShootingType"));
  hud.AddKey("B", shootingType);
  ButtonRun& run = AddRunButton(AtControl(controls, "Run"));
  window.buttonRun = run.object;
  // These two vanish while the player aims; the fire buttons have been given other tags, for
  // resurrection and spectators.
  for (SceneObject* insideSights : {&shootingType, &run.object}) HideFor(*insideSights, UITag::DisableOn_Aim);

  // Firing is bound as a held key, unlike reloading and aiming. Just the right trigger gets a key,
  // as a second one would fire the same weapon.
  hud.AddHeldKey("Left Mouse", window.butShoot->object);
  hud.AddKey("R", window.butRecharge->object);
  hud.AddKey("Right Mouse", window.butAim->object);
  hud.AddWalkKey("Left Shift", run.object);
  hud.AddKey("Left Alt", window.observerButton->object);
  // Both triggers are guarded, also the one without a key.
  for (const Ref<ButtonShoot>& fire : {window.butShoot, window.butShootLeft}) hud.GuardTrigger(fire->object);
  hud.AddSign(window.butRecharge->object);
  hud.AddSign(window.butAim->object);
  hud.AddSign(shootingType);
}
