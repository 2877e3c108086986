/*
 * Drives the car lesson frame by frame from OnUpdate. Until the player rides, LeadToCar alternates
 * between sending him to the car and telling him to get in. BeginRide then sets getCarComplete,
 * and from there StepCheckPoint explains a control when the first inactive place of the route
 * changes. Once none is left, FinishRide stops the car and books the closing lines and the step's
 * end. Controls, hints and the car all come from the manager's instance, which must exist from
 * OnStart on.
 */
#include "tutorial/course/TutCar.h"

#include <algorithm>

#include "combatants/player/PlayerAreaBehavior.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/windows/GameTopWindow.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "lobby/widgets/AnimatedWidgets.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EngineSound.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(TutCar, TutorialBase) {
  FIELD(objPointMoveCar);
  FIELD(chekpointGetCar).Required();
  FIELD(listCheckPoint);
  FIELD(chekpointRotateCarRight);
  FIELD(chekpointRotateCarLeft);
  FIELD(chekpointRotateCarEnd);
  // FinishRide books this call by its name as a string, so the two must be renamed together.
  OPERATION(ShowWeaponMessage);
}

namespace {

struct Instruction {
  const char* term;
  // A pointer to member, because the tables below are static and built once while the hints belong
  // to the current manager; Explain binds the two.
  TutorialButtonId control;
  Ref<SceneObject> TutorialManagerOld::* hint;
};

struct WayOfDriving {
  // Explain uses Move as the index, so this order and that of the enum must stay the same.
  Instruction moves[4];  // forward, right, left, brake
  std::vector<TutorialButtonId> shown, hidden;
};

/// Who steers with automatic gas is told nothing.
const WayOfDriving* ChosenWay() {
  using enum TutorialButtonId;
  using Course = TutorialManagerOld;
  static const WayOfDriving buttons{{{"GasToMove", carForwardAlt, &Course::animBtnTapShoot},
                                     {"MoveRight", carRight, &Course::animBtnTap},
                                     {"MoveLeft", carLeft, &Course::animBtnTap},
                                     {"PullUp", carBackwardAlt, &Course::animBtnTapShoot}},
                                    {carButtonControll, carForwardAlt, carBackwardAlt, carRight, carLeft},
                                    {carJoystickControll, carGyroscopeControll}};
  static const WayOfDriving wheel{{{"JoyMove", carJoystickJoy, &Course::animBtnSwipeFB},
                                   {"JoyRight", carJoystickJoy, &Course::animBtnSwipeRight},
                                   {"JoyLeft", carJoystickJoy, &Course::animBtnSwipeLeft},
                                   {"JoyStop", carJoystickJoy, &Course::animBtnSwipeFB}},
                                  {carJoystickControll, carJoystick, carJoystickJoy},
                                  {carButtonControll, carGyroscopeControll}};
  static const WayOfDriving tilting{{{"GasToMove", carGyroscopeForward, &Course::animBtnTap},
                                     {"GyroRight", carGyroscopeTurn, &Course::animCarGyroRighr},
                                     {"GyroLeft", carGyroscopeTurn, &Course::animCarGyroLeft},
                                     {"PullUp", carGyroscopeBack, &Course::animBtnTap}},
                                    {carGyroscopeControll, carGyroscopeForward, carGyroscopeBack, carGyroscopeTurn},
                                    {carJoystickControll, carButtonControll}};
  // Read anew on each call, so a change of the setting during the ride takes effect with the next
  // explanation.
  switch (settings::typeControlerCar) {
    case TypeControlCar::button:
      return &buttons;
    case TypeControlCar::wheel:
      return &wheel;
    case TypeControlCar::accelerometer:
      return &tilting;
    case TypeControlCar::Auto:
      break;
  }
  return nullptr;
}

TutorialManagerOld& Lesson() { return *TutorialManagerOld::instance; }

PlayerBehavior& Pupil() { return *PlayerBehavior::MyPlayer(); }

}  // namespace

// --- To the car ---

void TutCar::Wake() {
  if (!TutorialManagerOld::instance) return;
  if (const Ref<TutorialButton> door = Lesson().GetTutorialButtonById(TutorialButtonId::sitInCar))
    door->object.Add<ButtonFlicker>();
}

void TutCar::OnStart() {
  TutorialBase::OnStart();
  Lesson().stepTutorialForAnalytics = "8 car";
  TutorialCollider::instance->curCollider = TutorialCollider::TypeCollider::Start;
  Lesson().car->SetLocalPosition({});
  Lesson().LockCar(false);
  pointer = PointerController::instance->AddPointer(Lesson().car, {.drawIconOnVisibleTarget = false});
  // ShowButtonForTut leaves the fire button as it was when a step does not name it, so it is
  // hidden here.
  SetShown(Lesson().GetTutorialButtonById(TutorialButtonId::shoot), false);
  Lesson().SetActiveButtonId(TutorialButtonId::switchWeapon, false);
}

void TutCar::OnUpdate() {
  if (getCarComplete) {
    StepCheckPoint();
    // Counted afresh each frame. A route without places is therefore complete on the first frame
    // after he gets in.
    chekpointComplete = !NextCheckpoint();
  } else {
    LeadToCar();
  }
  if (chekpointComplete) FinishRide();
}

void TutCar::LeadToCar() {
  // Riding is tested as well, so that he counts as arrived whether or not the button is still
  // there. If he walks off before getting in, the next frame goes back to StepMoveToCar and its
  // line is said again.
  const bool canGetIn = Pupil().areaBehavior->nearCar && GameTopWindow::instance->buttonGetInCar->IsActive();
  if (canGetIn || Pupil().IsRiding()) {
    chekpointGetCar->OtklCheckPoint();
    StepSitCar();
  } else {
    chekpointGetCar->VklCheckPoint();
    StepMoveToCar();
  }
}

void TutCar::StepMoveToCar() {
  // The exchange stores the new stage and returns the old one, so the rest runs only on the frame
  // in which the stage changes.
  if (std::exchange(_stage, Stage::MoveToCar) == Stage::MoveToCar) return;
  LetGuideSay("src_Tutorial_Car_ComeClose");
  Lesson().StopAnimAllButton();
  Lesson().SetActiveButtonId(TutorialButtonId::sitInCar, false);
}

void TutCar::StepSitCar() {
  // Comes before the stage test, which would return early for a player who was already told to get
  // in.
  if (Pupil().IsRiding()) return BeginRide();
  if (std::exchange(_stage, Stage::SitCar) == Stage::SitCar) return;
  HideText();
  Lesson().PlayAnimButton(TutorialButtonId::sitInCar);
}

// --- In the car ---

void TutCar::BeginRide() {
  SetShown(Lesson().tony, false);
  SetShown(objPointMoveCar, true);
  getCarComplete = true;
  PointerController::instance->RemovePointer(pointer);
  HideText();
  Lesson().StopAnimAllButton();
  // Sets the flag that StepCheckPoint waits for, without opening the panel where the way of
  // driving is chosen.
  Lesson().SetCarControlsSelected();
}

Ref<TutorialCheckpoint> TutCar::NextCheckpoint() const {
  // The order of the list decides: with A active, B inactive and C active the answer is B, so a
  // place reached too early does not move the route on. Null means that all are active or that
  // there are none.
  const auto next = std::ranges::find_if(listCheckPoint, [](const auto& place) { return !place->isActive; });
  return next == listCheckPoint.end() ? nullptr : *next;
}

void TutCar::StepCheckPoint() {
  if (!std::exchange(checkPointEnabled, true))
    for (const Ref<TutorialCheckpoint>& place : listCheckPoint) place->object.SetActive(true);
  if (!Lesson().carControlsSelected) return;
  if (_stage != Stage::CheckPoint) {
    ExplainForward();
    // The first place is taken as already seen, so the forward hint stays up until it is passed.
    // For A, B, C nothing changes while A is next; once A is active, B is next, the old text goes
    // and B's turn is explained if a list names it.
    prevCheckpoint = listCheckPoint.empty() ? nullptr : listCheckPoint.front();
  }

  const Ref<TutorialCheckpoint> next = NextCheckpoint();
  if (next == prevCheckpoint) return;
  prevCheckpoint = next;
  HideText();
  Lesson().StopAnimAllButton();
  if (!next) return;
  // Each explanation replaces the one before it, so a place in both lists ends up with the left
  // turn, and braking wins over both. Braking is only considered when the next place changes and
  // one is left.
  if (std::ranges::count(chekpointRotateCarRight, next) > 0) Explain(Move::Right);
  if (std::ranges::count(chekpointRotateCarLeft, next) > 0) Explain(Move::Left);
  if (chekpointRotateCarEnd && chekpointRotateCarEnd->isActive && !startCPEnd) Explain(Move::Brake);
}

void TutCar::ExplainForward() {
  const WayOfDriving* way = ChosenWay();
  // Without a way the stage stays as it was, so this is tried again every frame while the route
  // itself still counts.
  if (!way) return;
  TutorialCollider::instance->curCollider = TutorialCollider::TypeCollider::Car;
  _stage = Stage::CheckPoint;
  for (const TutorialButtonId control : way->shown) Lesson().SetActiveButtonId(control, true);
  for (const TutorialButtonId control : way->hidden) Lesson().SetActiveButtonId(control, false);
  Explain(Move::Forward);
}

void TutCar::Explain(Move move) {
  const WayOfDriving* way = ChosenWay();
  if (!way) return;
  // Move::Right with the wheel takes moves[1], which gives the term "src_Tutorial_Car_JoyRight"
  // and the swipe to the right on carJoystickJoy.
  const Instruction& instruction = way->moves[static_cast<int>(move)];
  Narrate(Join("src_Tutorial_Car_", instruction.term));
  Lesson().PlayAnimButton(instruction.control, Lesson().*instruction.hint);
  if (move == Move::Brake) startCPEnd = true;
}

// --- The end ---

void TutCar::FinishRide() {
  const Ref<EntityBehavior>& ride = Pupil().CurrentCar();
  // Runs every frame after the last place, and the waiting call marks that the end is already
  // booked. The guide speaks at once, again after 4 seconds, and after 8 the next step follows.
  // OnComplete raises the manager's index, so Update no longer reaches this step and nothing is
  // booked twice. Until then the other branch waits for the car to stand and silences its engine
  // once.
  if (!IsCallWaiting("OnComplete")) {
    Lesson().StopAnimAllButton();
    for (const Ref<TutorialButton>& control : Lesson().listTutButton)
      if (control) control->SetActive(false);
    if (ride) ride->ActivateCar(false, -1, false);
    LetGuideSay("src_Tutorial_Car_Psycho");
    CallLater("OnComplete", 8);
    CallLater("ShowWeaponMessage", 4);
  } else if (ride && ride->isStopDrive && !std::exchange(justStopCar, true)) {
    StopEngineSound();
  }
}

void TutCar::ShowWeaponMessage() { LetGuideSay("src_Tutorial_Get_Weapon"); }

void TutCar::StopEngineSound() const {
  const Ref<EntityBehavior>& ride = Pupil().CurrentCar();
  if (const Ref<EngineSound> sound = ride ? ride->object.FindBelow<EngineSound>() : nullptr) sound->Stop();
}

void TutCar::OnStop() {
  HideText();
  // Repeated here for a car that had not come to a stop before the step ended. The base destroys
  // the object, so it is called last.
  StopEngineSound();
  TutorialBase::OnStop();
}
