/*
 * Builds the controls of a mech's driver as a child of the car window and hands the parts to
 * TitanControlls, which works them from then on. The buttons lie where a car has its pedals and
 * brakes. Both kinds of weapon get the same set on one spot: a live button, a faded face to swap
 * it with, a ring for ammunition, a ring for reloading and a countdown.
 */
#include "content/controls/Layout.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "hud/status/ReloadingUI.h"
#include "hud/windows/CarWindow.h"
#include "lobby/widgets/SimpleButtons.h"
#include "vehicles/titans/TitanControlls.h"

namespace {

// The key is tied to the button's object, so a press on the screen and the key reach the same
// callback.
Ref<ClickCallback> AddHeldButton(MatchHud& hud, const Area& place, const char* icon, const char* key) {
  SceneObject& button = AddRoundButton(place, icon).object;
  hud.AddHeldKey(key, button);
  hud.AddSign(button);
  return button.Add<ClickCallback>();
}

/// The same without a target.
SceneObject& AddIdleFace(const Area& place, const char* icon) {
  Widget& face = AddGroup(place, Join(icon, " without a target"));
  const Area room = Inside(face);
  AddIcon(room, "round", Palette::Ink.WithAlpha(0.25f));
  AddIcon(room, "ring", Palette::White.WithAlpha(0.25f));
  AddIcon(room.Inset(room.rect.width * 0.22f), icon, Palette::White.WithAlpha(0.3f));
  return Off(face).object;
}

ReloadingUI& AddReload(const Area& place) {
  SceneObject& object = place.Add("reloading");
  ReloadingUI& ring = object.Add<ReloadingUI>();
  ring.reloadingSpritrs = {AddRing(Area(object, place.Size()), Palette::White)};
  // Starts hidden, as no weapon is reloading yet.
  object.SetActive(false);
  return ring;
}

Label& AddCountdown(const Area& place) { return Off(AddHudLabel(place, "", 34)); }

Sprite& AddFuel(SceneObject& panel) {
  Sprite& bar = AddFrame(AtScreen(panel, Side::Middle, Side::Low, {240, 16}, 104), "pill", Palette::White);
  bar.filling = Filling::Partly;
  return bar;
}

}  // namespace

/// Under the right thumb, where a car has its pedals; the left one walks with the stick.
HUD_PIECE(HudLayer::Status) {
  // Dereferenced without a check, so the car window must already be in the HUD when this piece is
  // built.
  CarWindow& window = *hud.root.FindBelow<CarWindow>(Among::All);
  SceneObject& object = SceneObject::Create("mech controls", &window.object);
  TitanControlls& panel = object.Add<TitanControlls>();
  window.titanControlls = object;

  panel.shootAllWeaponsButton = AddHeldButton(hud, AtControl(object, "CarGas"), "blast", "F");
  panel.useJetpack = AddHeldButton(hud, InPlaceOf(object, "CarBoost"), "fuel", "Space");

  // A negative inset widens: the pods' button reaches 6 beyond the hand brake's place, and its
  // ammunition ring, at another -5, 11 beyond.
  const Area guns = AtControl(object, "CarBrake"), pods = AtControl(object, "CarHandBrake").Inset(-6);
  panel.shootMainWeaponsButton = AddHeldButton(hud, guns, "shoot", "Left Mouse");
  // The callback sits on the button's own object, so the panel can switch the button off and show
  // the idle face in its place.
  panel.mainWeaponsButton = panel.shootMainWeaponsButton->object;
  panel.mainWeaponsButtonInactive = AddIdleFace(guns, "shoot");
  panel.mainWeaponAmmoBar = AddRing(guns.Inset(-5), Palette::Yellow);
  panel.mainWeaponsReloadingUI = AddReload(guns);
  panel.mainWeaponAmmoTime = AddCountdown(guns);
  panel.shootAdditionalWeaponsButton = AddHeldButton(hud, pods, "fire", "Right Mouse");
  panel.additionalWeaponsButton = panel.shootAdditionalWeaponsButton->object;
  panel.additionalWeaponsButtonInactive = AddIdleFace(pods, "fire");
  panel.additionalWeaponAmmoBar = AddRing(pods.Inset(-5), Palette::Orange);
  panel.additionalWeaponsReloadingUI = AddReload(pods);
  panel.additionalWeaponAmmoTime = AddCountdown(pods);

  panel.jetpackFuel = AddFuel(object);
  panel.aimSprite = AddIcon(At(object, {0, 0}, {44, 44}), "aim", Palette::White.WithAlpha(0.8f));
  // Hidden until somebody drives a mech; the window keeps hold of it through titanControlls.
  object.SetActive(false);
}
