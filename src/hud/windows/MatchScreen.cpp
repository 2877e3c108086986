/*
 * Decides in each frame which parts of the match HUD are visible. LateUpdate reads the match into
 * a Situation, ScreenParts::For turns that into a set of flags without touching the screen, and
 * Show applies them to the windows and widgets. Vehicles are handed to their windows before these
 * are shown. The one thing kept between frames is _shown, the flags applied last, which lets Show
 * leave alone what has not changed where other code switches the same part.
 */
#include "hud/windows/MatchScreen.h"

#include "combatants/movement/JetpackBehavior.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/HitMarks.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/status/ParachuteHud.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/BoadWindow.h"
#include "hud/windows/CarWindow.h"
#include "hud/windows/FlyWindow.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/KeySigns.h"
#include "hud/windows/WalkWindow.h"
#include "hud/windows/WindowManager.h"
#include "inventory/screens/InventoryUI.h"
#include "match/GameController.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/AimsController.h"
#include "world/map/MapWindow.h"

DESCRIBE(MatchScreen, Component) {}

thread_local Ref<MatchScreen> MatchScreen::_instance;

// --- The situation ---

namespace {

// The order of the tests decides: death outranks everything, and plane, fall and parachute outrank
// a vehicle. Needs GameController::instance, which LateUpdate checks before it asks for the
// situation.
Movement MovementOf(const PlayerBehavior& me) {
  using enum Movement;
  if (me.isDead()) return None;
  if (me.inPlane) return Plane;
  if (me.isFreeFalling) return Falling;
  if (me.inParachute) return Gliding;
  const Ref<EntityBehavior> ride = GameController::instance->carScript;
  if (!ride) {
    if (me.waitingResurrection) return Downed;
    return me.tController && me.tController->playerState == PlayerState::Swimming ? Swimming : OnFoot;
  }
  if (!me.inCar && !me.inHelic) return None;  // he still leaps out
  // Tested before the driver, so whoever sits in a helicopter gets Helicopter, even if he does not
  // fly it.
  if (ride->Type == CarType::Helicopter) return Helicopter;
  if (!me.IsDriver()) return Passenger;
  // Reached by drivers alone; who merely rides along in a boat has already become a Passenger.
  return ride->Type == CarType::Boat ? Boat : Driver;
}

}  // namespace

/// A beginner of the old course first learns to look around.
static bool HasLearntToMove() {
  const Ref<TutorialManagerOld> course = TutorialManagerOld::instance;
  return settings::learningCompleted || (course && course->isMovingTaught);
}

// Each singleton may be absent, and its field then keeps a value that hides or allows by default.
// Without a local player the fields read so far are still returned, with movement None.
Situation Situation::Now() {
  Situation now;
  now.hasKeys = Input::Way() == InputWay::Keys;
  const Ref<GameInfoWindow> rounds = GameInfoWindow::instance;
  now.isBetweenRounds = rounds && rounds->holder->IsActive();
  now.isPlaying = GameTopWindow::instance && GameTopWindow::instance->isInView;
  now.isInventoryOpen = InventoryUI::instance && InventoryUI::instance->IsOpen();
  now.isLargeMapOpen = MapWindow::instance && MapWindow::instance->worldMapShow;
  now.hasMinimap = settings::learningCompleted && !now.isBetweenRounds && !(rounds && rounds->HoldsMapBack()) &&
                   !GameController::IsPlaying(GameTypes::Shootouts);
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return now;
  // Otherwise movement stays None, so a beginner who has not learnt to move gets no walking or
  // driving window.
  if (HasLearntToMove() && !now.isBetweenRounds) now.movement = MovementOf(*me);
  now.hasWeapons = now.canCrouch = !me->isZombie;
  now.canRun = !GameController::IsPlaying(GameTypes::Driven);
  const Ref<ThirdPersonController> motor = me->tController;
  // Without a motor this turns false, which takes away both the jump and the jetpack button.
  now.isUpright = motor && motor->playerState == PlayerState::Stand;
  now.hasJetpack = me->enableJetpackUse && motor && motor->jetpack && motor->jetpack->CanBeActivated();
  return now;
}

// --- What it means for the screen ---

ScreenParts ScreenParts::For(const Situation& now) {
  ScreenParts parts;
  // The large map shows even when isPlaying is false; the minimap needs isPlaying. Both are the
  // same window.
  parts.map = now.isLargeMapOpen || (now.isPlaying && now.hasMinimap);
  parts.hurtMarks = now.isPlaying;
  parts.keySigns = now.hasKeys;
  parts.standing = !now.isBetweenRounds;
  // Outside play the windows stay off, while parts such as actions, run and health keep their
  // default of true, so they are not switched off behind a menu.
  if (!now.isPlaying) return parts;

  switch (now.movement) {
    case Movement::None:
      break;
    case Movement::Plane:
      parts.health = parts.crosshair = false;
      break;
    case Movement::OnFoot:
      parts.onFoot = parts.weapons = parts.bag = true;
      // Jump and jetpack exclude each other, and both need him upright: crouching on foot he has
      // neither button.
      parts.jump = now.isUpright && !now.hasJetpack;
      parts.jetpack = now.isUpright && now.hasJetpack;
      break;
    case Movement::Swimming:
      parts.onFoot = true;
      // With the actions the crouch button goes too, as it is derived from them below. Run stays,
      // unlike in a fall.
      parts.actions = parts.quickSlots = false;
      break;
    case Movement::Falling:
    case Movement::Gliding:
      parts.onFoot = true;
      parts.actions = parts.run = parts.quickSlots = parts.health = parts.crosshair = false;
      parts.parachute = now.movement == Movement::Gliding;
      break;
    case Movement::Downed:
      parts.onFoot = parts.lifeLeft = true;
      parts.actions = parts.run = parts.quickSlots = parts.health = parts.crosshair = false;
      break;
    case Movement::Passenger:
      parts.inCar = parts.weapons = parts.bag = parts.isKillFeedLow = true;
      parts.areSlotsInCar = true;
      break;
    case Movement::Driver:
      parts.inCar = parts.isKillFeedLow = true;  // with a bag of its own
      // At the wheel the weapon panel comes up just while the inventory is open; a passenger has
      // it all the time.
      parts.weapons = now.isInventoryOpen;
      break;
    case Movement::Boat:
      parts.inBoat = parts.isKillFeedLow = true;
      parts.weapons = now.isInventoryOpen;
      break;
    case Movement::Helicopter:
      parts.inHelicopter = true;  // without the bag: its key tilts there
      parts.weapons = now.isInventoryOpen;
      break;
  }
  // These limits follow the switch, so they hold for whatever movement was chosen: a zombie as
  // Passenger is given weapons above and loses them here.
  parts.weapons &= now.hasWeapons;
  parts.run &= now.canRun;
  // The prompts need the final vehicle flags, and crouch needs the final actions, so both are
  // worked out last.
  parts.keyPrompts = parts.keySigns && !parts.inCar && !parts.inBoat && !parts.inHelicopter;
  parts.crouch = parts.onFoot && parts.actions && now.canCrouch;
  return parts;
}

// --- Bringing it about ---

namespace {

template <typename Window>
void ShowWindow(bool isShown) {
  const Ref<Window> window = Window::instance;
  // This runs every frame, so the manager is called just when the wanted state differs from the
  // window's own.
  if (!window || window->isShow == isShown) return;
  if (isShown) WindowManager::instance->ShowWindow<Window>();
  else WindowManager::instance->HideWindow<Window>();
}

void ShowWalkWindow(bool isShown) {
  const Ref<WalkWindow> window = WalkWindow::instance;
  if (!window) return;
  // The stick is let go, or he would walk on by himself when it comes back.
  if (window->isShow && !isShown) window->joystickWalk->ResetParameters();
  ShowWindow<WalkWindow>(isShown);
  SetShown(window->panelJoystick, isShown);
}

}  // namespace

void MatchScreen::Refresh() {
  // Does the whole step at once. The regular LateUpdate still runs and works from a fresh
  // situation.
  if (_instance) _instance->LateUpdate();
}

void MatchScreen::LateUpdate() {
  if (!WindowManager::instance || !GameController::instance) return;
  const Situation now = Situation::Now();
  const Ref<EntityBehavior> ride = GameController::instance->carScript;
  // Gives the vehicle to the window that fits the movement and null to the others, so a window
  // does not keep a vehicle he has left.
  const auto rideIf = [&](bool isHere) { return isHere ? ride : nullptr; };
  const bool isDriver = now.movement == Movement::Driver;
  if (CarWindow::instance)
    CarWindow::instance->SetRide(rideIf(isDriver || now.movement == Movement::Passenger), isDriver);
  if (FlyWindow::instance) FlyWindow::instance->vehicle = rideIf(now.movement == Movement::Helicopter);
  // Depends on the vehicle alone, not on the movement, so it is set whatever window is open.
  if (BoadWindow::instance) SetShown(BoadWindow::instance->interfaceForBoatWithWeapon, ride && ride->carWithWeapon);
  Show(ScreenParts::For(now));
}

void MatchScreen::Show(const ScreenParts& parts) {
  ShowWalkWindow(parts.onFoot);
  ShowWindow<CarWindow>(parts.inCar);
  ShowWindow<BoadWindow>(parts.inBoat);
  ShowWindow<FlyWindow>(parts.inHelicopter);
  ShowWindow<MapWindow>(parts.map);

  if (const Ref<InventoryUI> inventory = InventoryUI::instance) inventory->ShowHideWeaponPanel(parts.weapons);
  if (const Ref<GameTopWindow> top = GameTopWindow::instance) {
    SetShown(top->inventoryShowButton, parts.bag);
    // Written on a change alone, because others switch this bar too; writing it every frame would
    // undo what they did. The other comparisons with _shown work the same way.
    if (parts.health != _shown.health) SetShown(top->healthBar, parts.health);
    SetShown(top->resurrectionHPBar, parts.lifeLeft);
  }
  if (const Ref<WalkWindow> onFoot = WalkWindow::instance) {
    // A weapon that is chosen meanwhile shows its buttons.
    if (!parts.actions || !_shown.actions) onFoot->ShowActions(parts.actions);
    if (parts.run != _shown.run) SetShown(onFoot->buttonRun, parts.run);
    if (parts.quickSlots != _shown.quickSlots) onFoot->ShowQuickSlots(parts.quickSlots);
    if (parts.areSlotsInCar != _shown.areSlotsInCar)
      GameController::instance->ChangeParentForSlotSelector(parts.areSlotsInCar);
    SetShown(onFoot->buttonCrouch, parts.crouch);
    SetShown(onFoot->jumpButton, parts.jump);
    SetShown(onFoot->jetpackButton, parts.jetpack);
  }

  if (AimsController::instance && parts.crosshair != _shown.crosshair)
    AimsController::instance->ToggleAimsActive(parts.crosshair);
  SetShown(ParachuteHud::instance, parts.parachute);

  if (GameInfoWindow::instance) SetShown(GameInfoWindow::instance->standing, parts.standing);
  SetShown(DeathWindowManager::instance, parts.standing);
  SetShown(HitMarks::instance, parts.hurtMarks);
  SetShown(rednessScreen::inst, parts.hurtMarks);
  if (const Ref<KillNotificationController> feed = KillNotificationController::instance) {
    if (parts.isKillFeedLow) feed->ShowDownNotification();
    else feed->ShowTopNotifiction();
  }
  if (KeySigns::instance) KeySigns::instance->Show(parts.keySigns, parts.keyPrompts);
  // Must come last, since the comparisons above need the flags of the previous call.
  _shown = parts;
}
