/*
 * Builds what a player sees and touches in a car, a helicopter or a boat, and the buttons on foot
 * that let him get in or call his own vehicle. The first piece makes one hidden window for each of
 * the three kinds: anchor groups first, then the controls that hang on them, stored in the
 * window's fields for the running game to switch and update. The car's steering comes in four
 * exchangeable ways and a set for passengers, all made up front and switched off. Keys and their
 * signs are registered on the same objects as the touch buttons.
 */
#include "content/controls/Layout.h"
#include "content/hud/Keys.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "content/weapons/ArsenalHud.h"
#include "controls/aiming/ButtonGrenade.h"
#include "controls/aiming/ButtonRecharge.h"
#include "controls/aiming/ButtonShoot.h"
#include "controls/aiming/VehicleFireButtons.h"
#include "controls/buttons/VehicleButtons.h"
#include "controls/sticks/HUDControlAvto.h"
#include "controls/sticks/JoystickButtonController.h"
#include "controls/sticks/JoystickCarControll.h"
#include "controls/sticks/UIJoystick.h"
#include "engine/physics/Collider.h"
#include "hud/markers/UITagManager.h"
#include "hud/status/ReloadingUI.h"
#include "hud/windows/BoadWindow.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/FlyWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/KeySigns.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/screens/InventoryShowButton.h"
#include "vehicles/ButtonCar.h"
#include "vehicles/CarSitPointManager.h"
#include "vehicles/cars/DrivingHelpers.h"
#include "vehicles/garage/butCallCar.h"

namespace {

using Pedal = JoystickButtonController::buttonDirection;

SceneObject& AddGroup(SceneObject& parent, const char* name) { return SceneObject::Create(name, &parent); }

/// A square whose middle lies so far from a lower corner of the screen.
Area FromCorner(SceneObject& parent, Side corner, Vector2 way, float size) {
  // The empty area only supplies the parent and the point in the corner. `way` counts inwards and
  // up, so its x is subtracted on the high side. With High, {226, 296} and size 124, the square
  // begins 226 + 62 = 288 to the left of the corner and 296 - 62 = 234 above it.
  const Area origin = AtScreen(parent, corner, Side::Low, {0, 0}, 0);
  const float x = origin.rect.x + (corner == Side::Low ? way.x : -way.x);
  return Area(*origin.parent, Rect{x - size / 2, origin.rect.y + way.y - size / 2, size, size});
}

// The wheel becomes the stick's `target`; the disc and the ring are its background. `room` has the
// size of `place` but hangs on the new object, so the pictures are hidden and moved with it.
UIJoystick& AddStick(const Area& place) {
  SceneObject& object = place.Add("steering stick");
  const Area room(object, place.Size());
  AddIcon(room.Inset(8), "round", Palette::Ink.WithAlpha(0.3f));
  AddIcon(room, "ring", Palette::White.WithAlpha(0.5f));
  UIJoystick& stick = object.Add<UIJoystick>();
  stick.target = AddIcon(room.Middle({92, 92}), "wheel").object;
  LayBeneathButtons(object);
  return stick;
}

// Shared by the car's stick way and the boat. The touch zone is a fixed 260 by 230, whatever size
// the layout gives the pictures.
void AddDrivingStick(SceneObject& way) {
  SceneObject& stick = AddStick(AtControl(way, "CarJoystick")).object;
  stick.Add<BoxCollider>().SetSize({260, 230, 0});
  JoystickCarControll& driving = stick.Add<JoystickCarControll>();
  driving.inputModificator = 1.7f;  // a push halfway between ahead and aside is nearly a full turn
}

// The ring is 84 across and so reaches 42 below the middle; the label takes -90 to -58, which
// leaves 16 between them. Both hang on one group, which starts hidden.
ReloadingUI& AddReloadRing(SceneObject& parent) {
  SceneObject& object = AddGroup(parent, "reloading");
  ReloadingUI& ring = object.Add<ReloadingUI>();
  ring.reloadingSpritrs = {AddRing(Area(object, Vector2{84, 84}), Palette::White.WithAlpha(0.7f))};
  ring.noAmmo = AddLabel(Area(object, Rect{-120, -90, 240, 32}), Term("Game_Common/vehicle_no_ammo"));
  object.SetActive(false);
  return ring;
}

/// Above the steering, and not on his vehicle; it is free on either side.
void AddDriversBag(MatchHud& hud, SceneObject& way) {
  Button& bag = AddRoundButton(ForFingers(FromCorner(way, Side::Low, {190, 320}, 82)), "bag");
  bag.object.name = "inventory";
  bag.object.Add<ButtonShowInventoryWindow>();
  OnlyIn(bag.object, InstanceConfigFactory::LoadoutGames | GameTypes::Royale);
  hud.AddKey("I", bag.object);
  hud.AddSign(bag.object);
}

/// The ways of steering. Each has all its buttons, and the same keys.
class Steering {
 public:
  // A single jump component sits on the window and each way hands it a ring of its own, so the
  // cooldown is not tied to the way in use. `AnchorRight` must be set before Build, which hangs
  // everything on it.
  Steering(MatchHud& hud, CarWindow& window) : _hud(hud), _window(window), _jump(window.object.Add<CarJumpButton>()) {}

  // Each way is left switched off, with its object in the field of HUDControlAvto for its kind.
  // Arrows, gas and brake are given no key here; the window has one KeyboardSteering for all the
  // ways.
  void Build() {
    HUDControlAvto& ways = _window.AnchorRight->Add<HUDControlAvto>();
    ways.hudButton = AddWay("buttons");
    AddArrows(*ways.hudButton);
    _window.driveControlButton = AddGas(*ways.hudButton);
    AddBrake(AtControl(*ways.hudButton, "CarBrake"));

    ways.hudAuto = AddWay("automatic gas");
    ways.hudAuto->Add<AutoAcceleration>();
    AddArrows(*ways.hudAuto);
    // This way has no gas pedal, so the brake can take its place.
    AddBrake(AtControl(*ways.hudAuto, "CarGas"));

    ways.hudGyroscope = AddWay("tilt");
    ways.hudGyroscope->Add<GyroscopeSteerControl>();
    AddGas(*ways.hudGyroscope);
    // Without arrows the low corner is free for a large brake: 140 across around {110, 110}, it
    // reaches from 40 to 180 along both edges.
    AddButton(FromCorner(*ways.hudGyroscope, Side::Low, {110, 110}, 140), "brake", Pedal::Back);

    ways.hudJoystic = AddWay("stick");
    AddDrivingStick(*ways.hudJoystic);
    ways.hudPassenger = AddPassenger();
  }

 private:
  // Without a `key` it returns early, and the button gets neither a key nor a sign.
  SceneObject& AddButton(const Area& place, const char* icon, Pedal pedal, const char* key = nullptr) {
    SceneObject& button = AddRoundButton(place, icon).object;
    button.Add<JoystickButtonController>().butDirection = pedal;
    Silence(button);
    if (!key) return button;
    _hud.AddHeldKey(key, button);
    _hud.AddSign(button);
    return button;
  }

  /// With what all of them have.
  SceneObject& AddWay(const char* name) {
    // Handbrake, boost and jump have a group of their own, listed in `onWheels`, so that they can
    // be hidden together while the bag, which hangs on the way itself, stays. Each call adds one
    // entry to `onWheels`, `handBrakes` and the cooldown rings, so Build adds four to each.
    SceneObject& way = AddGroup(*_window.AnchorRight, name);
    SceneObject& wheels = AddGroup(way, "for those with wheels");
    _window.onWheels.push_back(wheels);
    _window.handBrakes.push_back(AddButton(AtControl(wheels, "CarHandBrake"), "handbrake", Pedal::HandBrake, "Space"));
    AddButton(AtControl(wheels, "CarBoost"), "lightning", Pedal::Boost, "Left Shift");
    SceneObject& jump = AddButton(AtControl(wheels, "CarJump"), "arrow_up", Pedal::Jump, "Q");
    _jump.cooldownSprites.push_back(AddRing(Area(jump, Vector2{84, 84}), Palette::Yellow));
    AddDriversBag(_hud, way);
    way.SetActive(false);
    return way;
  }

  void AddArrows(SceneObject& way) {
    AddButton(AtControl(way, "CarButtonLeft"), "back", Pedal::Left);
    AddButton(AtControl(way, "CarButtonRight"), "next", Pedal::Right);
  }

  SceneObject& AddGas(SceneObject& way) { return AddButton(AtControl(way, "CarGas"), "gas", Pedal::Forward); }

  void AddBrake(const Area& place) { AddButton(place, "brake", Pedal::Back); }

  // Does not go through AddWay, so a passenger has no handbrake, boost, jump or bag. His buttons
  // use the places of the driver's: shoot where the gas is, reload at the brake, the grenade at
  // the boost. They would overlap if both sets were on at once. The grenade button brings its key
  // but not its sign, so that is added here.
  SceneObject& AddPassenger() {
    SceneObject& way = AddGroup(*_window.AnchorRight, "passenger");
    SceneObject& fire = AddRoundButton(AtControl(way, "CarGas"), "shoot").object;
    fire.Add<ButtonShoot>().buttonCollider = fire.Find<BoxCollider>();
    _hud.AddHeldKey("Left Mouse", fire);
    SceneObject& reload = AddRoundButton(AtControl(way, "CarBrake").Inset(14), "reload").object;
    reload.Add<ButtonRecharge>().buttonCollider = reload.Find<BoxCollider>();
    _hud.AddKey("R", reload);
    _hud.AddSign(reload);
    _window.passengerRechargeButton = reload;
    _hud.AddSign(AddGrenadeButton(_hud, InPlaceOf(way, "CarBoost")).object);
    way.SetActive(false);
    return way;
  }

  MatchHud& _hud;
  CarWindow& _window;
  CarJumpButton& _jump;
};

// Needs `anchorCenter` and `AnchorRight` to be set. The trigger hangs on `AnchorRight` itself and
// not in a way of steering, so it stays when the player changes the way.
void AddCarGunControls(MatchHud& hud, CarWindow& window) {
  SceneObject& middle = *window.anchorCenter;
  window.aimCenter = AddIcon(Area(middle, Vector2{40, 40}), "aim", Palette::White.WithAlpha(0.8f)).object;
  window.TankAimStatic = AddIcon(Area(middle, Vector2{10, 10}), "dot").object;
  window.TankAimDynamic = AddIcon(Area(middle, Vector2{56, 56}), "aim", Palette::Yellow).object;
  // The tank's two marks start switched off; the plain aim does not.
  for (const Ref<SceneObject>& marker : {window.TankAimStatic, window.TankAimDynamic}) marker->SetActive(false);
  window.hitPercentObject = AddLabel(Area(middle, Vector2{120, 40}), "-0%", TextLook::Heading);
  window.reloadingUI = AddReloadRing(middle);

  // In the place of the handbrake, which an armed car does without.
  window.buttonShootR = AddRoundButton(AtControl(*window.AnchorRight, "CarHandBrake").Inset(-10), "shoot").object;
  window.buttonShootR->Add<butShootFromCar>();
  for (const char* key : {"Left Mouse", "Space"}) hud.AddHeldKey(key, *window.buttonShootR);
  hud.AddSign(*window.buttonShootR);
  window.interfaceForCarWithWeapon = AddGroup(window.object, "gun");
  // The panel is the middle strip of this square, from 274 to 318 above the lower edge. The icon
  // cuts 54 and a gap of 4 from its left, so 66 of the 124 are left for the count.
  const Area aboveTheTrigger = FromCorner(*window.interfaceForCarWithWeapon, Side::High, {226, 296}, 124);
  Area panel = AddPanel(aboveTheTrigger.Middle({124, 44}), Palette::Ink.WithAlpha(0.55f));
  window.iconCarWeapon = AddImage(panel.CutLeft(54, 4).Middle({54, 40}));
  window.iconCarWeapon->keepsAspect = true;
  window.lbCountCarBullets = AddLabel(panel, "0", TextLook::Heading);
  window.labelBullet = window.lbCountCarBullets->object;
}

// The bar is 220 by 16 once 8 are taken off above and below. The backing is 226 by 22, so it shows
// as a rim of 3 all round, and needs the lower depth to lie behind. The icon ends at -116, 6 short
// of the bar's end at -110.
Sprite& AddFuelGauge(SceneObject& parent) {
  const Area place = AtScreen(parent, Side::Middle, Side::Low, {220, 32}, 16);
  // The match shows the bar to the driver alone, so the rest hangs below it.
  Sprite& bar = AddFrame(place.Inset(0, 8), "pill", Palette::Yellow);
  bar.filling = Filling::Partly;
  AddIcon(Area(bar.object, Rect{-148, -16, 32, 32}), "fuel");
  AddFrame(Area(bar.object, Vector2{226, 22}), "pill", Palette::Ink.WithAlpha(0.5f)).depth = bar.depth - 1;
  return bar;
}

// Two seats go in a row, and an odd number leaves the last row half empty: 5 seats give (5 + 1) /
// 2 = 3 rows and a panel of 68 by 94, 2 seats give one row and 68 by 42.
CarSitPointControllerUI& AddSeatMap(SceneObject& parent, int seats) {
  constexpr float size = 26;
  const int rows = (seats + 1) / 2;
  SceneObject& object = AddGroup(parent, "seats");
  CarSitPointControllerUI& map = object.Add<CarSitPointControllerUI>();
  const Area place = AtScreen(object, Side::Low, Side::Middle, {2 * size + 16, rows * size + 16});
  AddPanel(place, Palette::Ink.WithAlpha(0.5f));
  const std::vector<Area> lines = place.Inset(8).Rows(rows, 0);
  for (int i = 0; i < seats; ++i) {
    // Seat 3 goes to row 3 / 2 = 1 and column 3 % 2 = 1. Its four pictures lie on the same spot,
    // one for each state. The order in `sitPointsUI` is the order of the seats, so the index there
    // is the seat's number from zero.
    SceneObject& seat = lines[i / 2].Columns(2, 0)[i % 2].Add("seat");
    const auto mark = [&](const Color& color) {
      return Ref(AddIcon(Area(seat, Vector2{size - 2, size - 2}), "person", color).object);
    };
    CarSitPointUI& marks = seat.Add<CarSitPointUI>();
    marks.emptySitPoint = mark(Palette::White.WithAlpha(0.25f));
    marks.mySitPoint = mark(Palette::Yellow);
    marks.teamSitPoint = mark(Palette::Green);
    marks.enemySitPoint = mark(Palette::Red);
    map.sitPointsUI.push_back(marks);
  }
  object.SetActive(false);
  return map;
}

// The object is switched off before the component is added, and the callers fill it in while it is
// hidden.
template <typename T>
T& AddVehicleWindow(MatchHud& hud, const char* name) {
  SceneObject& object = AddGroup(hud.root, name);
  AddInterfacePanel(object);
  object.SetActive(false);
  return object.Add<T>();
}

// The anchors come first, because Steering and the gun controls dereference them.
void AddCarWindow(MatchHud& hud) {
  CarWindow& window = AddVehicleWindow<CarWindow>(hud, "in a car");
  window.anchorCenter = AddGroup(window.object, "middle");
  window.AnchorRight = AddGroup(window.object, "controls");
  window.anchorLeft = AddGroup(window.object, "weapon slots");
  window.fuelBar = AddFuelGauge(window.object);
  Steering(hud, window).Build();
  window.object.Add<KeyboardSteering>();
  AddCarGunControls(hud, window);
  CarSitPointManager& seats = window.object.Add<CarSitPointManager>();
  seats.sitPointController5 = AddSeatMap(window.object, 5);
  seats.sitPointController2 = AddSeatMap(window.object, 2);
}

/// No button tilts it, so that no other sign could name these keys.
void AddTiltKeys(SceneObject& middle) {
  // Each CutLeft shortens `line`, so the key names stand side by side and the label gets the rest:
  // 256 inside the plate, less 4 * (21 + 4) = 100, leaves 156.
  Widget& plate = AddPlate(AtScreen(middle, Side::Middle, Side::Low, {280, 36}, 44), "tilt keys");
  plate.object.Add<OnlyForWay>();
  Area line = Inside(plate).Inset(12, 8);
  for (const char* key : {"I", "J", "K", "L"}) AddKeyName(line.CutLeft(21, 4), key);
  AddHudLabel(line, Term("KeyUses/Tilt"), 19);
}

void AddFlyWindow(MatchHud& hud) {
  FlyWindow& window = AddVehicleWindow<FlyWindow>(hud, "in a helicopter");
  window.anchorLeft = AddGroup(window.object, "left");
  window.anchorCenter = AddGroup(window.object, "middle");
  window.anchorRight = AddGroup(window.object, "right");
  // The zone that takes touches is much larger than the stick. With its centre raised by 70 it
  // covers -200 to 200 across and -130 to 270 in height. The stick is a child of it, so hiding the
  // stick leaves the zone there for the next touch.
  SceneObject& zone = AtControl(*window.anchorLeft, "CarJoystick").Add("stick zone");
  BoxCollider& touches = zone.Add<BoxCollider>();
  touches.SetSize({400, 400, 0});
  touches.SetCenter({0, 70, 0});
  window.joystick = AddStick(Area(zone, Vector2{210, 210}));
  zone.Add<JoystickHideControll>().joystickObject = window.joystick->object;
  window.healthBar = AddBar(AtScreen(*window.anchorCenter, Side::Middle, Side::Low, {220, 16}), Palette::Green);
  AddTiltKeys(*window.anchorCenter);
  window.reloadingUI = AddReloadRing(*window.anchorCenter);
  window.interfaceForHelicopterWithWeapon = AddIcon(Area(*window.anchorCenter, Vector2{56, 56}), "aim").object;
  window.buttonShoot = AddRoundButton(AtControl(*window.anchorRight, "CarGas"), "shoot").object;
  window.buttonShoot->Add<butShootFromHelicopter>();
  hud.AddHeldKey("Left Mouse", *window.buttonShoot);
  SceneObject& climb = AddRoundButton(AtControl(*window.anchorRight, "CarHandBrake"), "arrow_up").object;
  climb.Add<butFly>();
  hud.AddHeldKey("W", climb);
  SceneObject& sink = AddRoundButton(AtControl(*window.anchorRight, "CarBrake").Inset(12), "arrow_up").object;
  // The same arrow serves for climbing and sinking; half a turn makes it point down.
  sink.SetLocalEulerAngles({0, 0, 180});
  sink.Add<butFlyDown>();
  hud.AddHeldKey("S", sink);
  for (const Ref<SceneObject>& control : {window.buttonShoot, Ref(sink), Ref(climb)}) hud.AddSign(*control);
  window.lbCountHelicopterBullets =
      AddLabel(FromCorner(*window.anchorRight, Side::High, {226, 296}, 80), "0", TextLook::Heading);
  window.labelBullet = window.lbCountHelicopterBullets->object;
}

// A boat has one way of steering, so the stick and the bag hang straight on the right anchor. The
// count's own object stands for the whole weapon interface, so switching that switches the count.
void AddBoatWindow(MatchHud& hud) {
  BoadWindow& window = AddVehicleWindow<BoadWindow>(hud, "in a boat");
  window.anchorCenter = AddGroup(window.object, "middle");
  window.anchorRight = AddGroup(window.object, "right");
  AddDrivingStick(*window.anchorRight);
  AddDriversBag(hud, *window.anchorRight);
  window.object.Add<KeyboardSteering>();
  window.lbCountBoatBullets =
      AddLabel(FromCorner(*window.anchorRight, Side::High, {226, 296}, 80), "0", TextLook::Heading);
  window.interfaceForBoatWithWeapon = window.lbCountBoatBullets->object;
}

}  // namespace

HUD_PIECE(HudLayer::Windows) {
  AddCarWindow(hud);
  AddFlyWindow(hud);
  AddBoatWindow(hud);
}

HUD_PIECE(HudLayer::Status) {
  // The top window must already be below the root when this piece runs, since the result is used
  // at once.
  GameTopWindow& top = *hud.root.FindBelow<GameTopWindow>(Among::All);
  SceneObject& door = AddRoundButton(AtControl(top.object, "CarDoor"), "door").object;
  door.name = "car door";
  ButtonCar& button = door.Add<ButtonCar>();
  // The last sprite below the button is its icon, the one to change with the kind of vehicle. A
  // tank shares the car's picture.
  button.sprite = door.FindAllBelow<Sprite>(Among::All).back();
  button.carDoor = button.tankDoor = "car";
  button.motoDoor = "motorbike";
  button.boatDoor = "wheel";
  button.helicopterDoor = "helicopter";
  door.SetActive(false);
  top.buttonGetInCar = door;
  hud.AddKey("E", door);
  hud.AddPrompt(door, Term("KeyPrompts/GetIn"));

  // The component sits on the group and not on the button, so the button can be hidden without
  // switching off its caller. The aiming and game type rules apply to the group, and so to all of
  // it.
  butCallCar& caller = AddGroup(hud.onFoot->object, "own vehicle").Add<butCallCar>();
  HideFor(caller.object, UITag::DisableOn_Aim);
  OnlyIn(caller.object, ~GameTypes::Royale);
  caller.button = AddRoundButton(AtControl(caller.object, "CarCall"), "car").object;
  caller.button->name = "call car";
  caller.cooldown = AddRing(Area(*caller.button, Vector2{72, 72}), Palette::Yellow);
  Bind(*caller.button->Find<Button>(), caller, "Call");
  hud.AddKey("V", *caller.button);
  hud.AddSign(*caller.button);
}
