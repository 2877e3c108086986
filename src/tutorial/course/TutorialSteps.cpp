/*
 * Holds the steps of the course, from choosing a name to the closing picture. In each, OnStart
 * prepares the controls, the text and the analytics name where it has them, and the step then
 * waits for a click, a delay or a condition polled in OnUpdate. OnComplete undoes what the step
 * has changed and hands over to TutorialBase, while OnStop mostly clears the text. The steps share
 * the manager behind Course(), so a button hidden or blocked by one stays so for the next until
 * somebody changes it back.
 */
#include "tutorial/course/TutorialSteps.h"

#include <algorithm>

#include "catalogue/ownership/TimedProducts.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "lobby/profile/Nicknames.h"
#include "lobby/profile/PlayerProfile.h"
#include "tutorial/course/CourseHelpers.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutorialManagerOld.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/firing/BaseWeapon.h"

DESCRIBE(TutorialCreateNickName, TutorialBase) {}
DESCRIBE(TutHello, TutorialBase) {}
DESCRIBE(TutorialStepLookAround, TutorialBase) {}
DESCRIBE(TutMoving, TutorialBase) { FIELD(listCheckPoint); }
DESCRIBE(TutChooseGun, TutorialBase) {}
DESCRIBE(TutorialStepComics, TutorialBase) {
  FIELD(pictureName);
  FIELD(picture);
  FIELD(pictureIsLoading);
  FIELD(timeWaitSkip);
}
DESCRIBE(TutorialStepGetFreeWeapon, TutorialBase) { FIELD(timeWeapon); }
DESCRIBE(TutEnd, TutorialBase) {}
DESCRIBE(ExampleTutor, TutorialBase) { FIELD(timerText); }

namespace {

TutorialManagerOld& Course() { return *TutorialManagerOld::instance; }

/// The control itself, not what stands for it.
void ShowControl(TutorialButtonId id, bool isShown) { SetShown(Course().GetTutorialButtonById(id), isShown); }

}  // namespace

// --- His name ---

void TutorialCreateNickName::OnEnable() {
  // The event is static and outlives this step, so each Add here needs its RemoveAll in OnDisable.
  // Otherwise a press would still reach a step that is disabled.
  WindowMessageNickName::buttonNoChange.Add(this, &TutorialCreateNickName::OnComplete);
}

void TutorialCreateNickName::OnDisable() { WindowMessageNickName::buttonNoChange.RemoveAll(this); }

void TutorialCreateNickName::OnStart() {
  TutorialBase::OnStart();
  Course().stepTutorialForAnalytics = "1 Create nick name";
  WindowMessageNickName::inst->windowNickName->SetActive(true);
  WindowMessageNickName::inst->Init();
  // An empty name and the default "Player" are not proposed; the label then keeps what Init has
  // left in it.
  if (const std::string name = PlayerProfile::PlayerName(); !name.empty() && name != "Player")
    WindowMessageNickName::inst->nicknameLabel->text = name;  // he may keep the one that he has
}

// --- The first moment ---

void TutHello::OnStart() {
  // Nothing is waited for: the step asks for its own completion with a delay of 0. The buttons
  // hidden below stay hidden afterwards, and TutMoving brings back the joystick.
  CallLater("OnComplete", 0);
  TutorialBase::OnStart();
  Course().stepTutorialForAnalytics = "2 Hello";
  TutorialCollider::instance->curCollider = TutorialCollider::TypeCollider::Start;
  ShowControl(TutorialButtonId::shoot, false);
  ShowControl(TutorialButtonId::joystick, false);
}

void TutHello::OnStop() {
  HideText();
  TutorialBase::OnStop();
}

// --- Looking around ---

void TutorialStepLookAround::OnStart() {
  TutorialBase::OnStart();
  Course().stepTutorialForAnalytics = "3 Look Around ";
  TutorialCollider::instance->curCollider = TutorialCollider::TypeCollider::Start;
  StepRotate();
}

void TutorialStepLookAround::StepRotate() {
  Narrate("src_Tutorial_Look_Around");
  Course().StopAnimAllButton();
  btnRotate = TutorialButton::OnView();
  // Without a button for the view there is nothing to drag, so the whole course ends here instead
  // of waiting forever.
  if (!btnRotate) return Course().EndTutorial();
  btnRotate->StartAnimation(Course().animBtnRotate);
  // Forgets an earlier drag, which would otherwise complete the step before the player has tried
  // anything.
  btnRotate->moveComplete = btnRotate->dragComplete = false;
  btnRotate->startDetectDrag = true;
  isLookAround = false;
}

void TutorialStepLookAround::OnUpdate() {
  if (isLookAround) return;
  // Starts the lesson anew on the other button, so a drag begun on the old one no longer counts.
  // btnRotate may be null after this, hence the check on the next line.
  if (btnRotate != TutorialButton::OnView()) StepRotate();  // he has changed hands
  if (!btnRotate || !btnRotate->isPlayAnim || !btnRotate->dragComplete) return;
  // Has to be set along with the delayed call: OnUpdate goes on running for those 1.5 seconds and
  // would order a further completion in each frame.
  isLookAround = true;
  CallLater("OnComplete", 1.5f);
}

void TutorialStepLookAround::OnComplete() {
  // Points the player to the guide, to whom he is to walk next. TutMoving::OnComplete removes this
  // pointer.
  PointerController::instance->AddPointer(Course().tony->object,
                                          {.iconSpriteName = "iconMap_Red Cercle", .drawIconOnVisibleTarget = false});
  TutorialBase::OnComplete();
}

void TutorialStepLookAround::OnStop() {
  HideText();
  TutorialBase::OnStop();
}

// --- Walking ---

void TutMoving::OnStart() {
  ShowText(TextOf("src_Tutorial_Move"), 0, false);
  TutorialBase::OnStart();
  Course().stepTutorialForAnalytics = "4 Moving";
  Course().PlayAnimButton(TutorialButtonId::joystick);
  TutorialCollider::instance->curCollider = TutorialCollider::TypeCollider::Start;
  ShowControl(TutorialButtonId::shoot, false);
  ShowControl(TutorialButtonId::joystick, true);
  Course().isMovingTaught = true;
  Course().tony->ToggleCallPlayerAnimation(true);
}

void TutMoving::OnUpdate() {
  // Every checkpoint has to be active at the same time. An empty list satisfies this at once, so
  // the greeting then starts at the first update. The flag keeps it from starting twice.
  if (!beginStepHello &&
      std::ranges::all_of(listCheckPoint, &TutorialCheckpoint::isActive, &Ref<TutorialCheckpoint>::operator*))
    StepHello();
}

void TutMoving::StepHello() {
  beginStepHello = true;
  Course().StopAnimAllButton();
  Course().SetActiveButtonId(TutorialButtonId::joystick, false);
  ShowControl(TutorialButtonId::joystick, false);
  // The player stands still while he is greeted. The joystick is reset as well as hidden, so that
  // no push is left in it when it comes back after 4 seconds.
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  player.tController->joyScript->ResetParameters();
  player.canMove = false;
  Course().tony->ToggleCallPlayerAnimation(false);
  LetGuideSay("src_Tutorial_Hello");
  CallLater("OnComplete", 4);
}

void TutMoving::OnComplete() {
  // Gives back what StepHello has taken: the joystick in both respects and the right to move.
  // Whatever is locked there must be unlocked here.
  ShowControl(TutorialButtonId::joystick, true);
  Course().SetActiveButtonId(TutorialButtonId::joystick, true);
  PlayerBehavior::MyPlayer()->canMove = true;
  Course().tony->SetTarget(*Course().tonyWaitPoint);
  Course().tony->SetState(ScriptHumanState::MoveTarget);
  PointerController::instance->RemoveAllPointers();
  TutorialBase::OnComplete();
}

void TutMoving::OnStop() {
  HideText();
  TutorialBase::OnStop();
}

// --- Drawing a weapon ---

void TutChooseGun::OnStart() {
  btnSwitchWeapon = Course().GetTutorialButtonById(TutorialButtonId::switchWeapon);
  TutorialBase::OnStart();
  Course().stepTutorialForAnalytics = "6 Choose gun";
  LetGuideSay("src_Tutorial_ChooseGun");
  Course().PlayAnimButton(TutorialButtonId::switchWeapon);
}

void TutChooseGun::OnUpdate() {
  // Polled instead of bound to the button, so it does not matter how the rifle came into his
  // hands. If he holds it already, the step is over at its first update.
  if (switchWeaponComplete || !HoldsRifleOfTheCourse()) return;
  switchWeaponComplete = true;
  OnComplete();
}

void TutChooseGun::OnComplete() {
  Course().tony->SetTarget(PlayerBehavior::MyPlayer()->object);
  // Blocks the button once the rifle is drawn, so the choice stands for what follows.
  if (btnSwitchWeapon) btnSwitchWeapon->SetBlock(true);
  TutorialBase::OnComplete();
}

void TutChooseGun::OnStop() {
  HideText();
  TutorialBase::OnStop();
}

// --- Picture stories ---

void TutorialStepComics::OnStart() {
  // The next picture begins to load while this one is being looked at.
  Course().StartLoadNextComics();
  TutorialBase::OnStart();
  HideText();  // the last step has left its line
  picture->SetActive(true);
  if (const Ref<Animator> animator = picture->Find<Animator>()) animator->SetTrigger("Start");
  // The picture must have a Button below it, while an Animator is optional. A click goes straight
  // to OnComplete, which decides whether it counts.
  picture->FindBelow<Button>()->onClick.Add(this, &TutorialStepComics::OnComplete);
}

void TutorialStepComics::OnUpdate() { timeFromStart += Clock::FrameTime(); }

void TutorialStepComics::OnComplete() {
  // With the default of 1 second, a tap after 0.8 seconds is ignored and one after 1.2 is
  // accepted. The test stands here, so it holds for whoever calls OnComplete, and an early tap
  // leaves picture and step untouched.
  if (timeFromStart <= timeWaitSkip) return;
  Destroy(picture);
  TutorialBase::OnComplete();
}

// --- A present ---

void TutorialStepGetFreeWeapon::OnStart() {
  TutorialBase::OnStart();
  Course().buttonFreeWeapon->onClick.Add(this, &TutorialStepGetFreeWeapon::OnComplete);
  Course().windowFreeWeapon->SetActive(true);
  // Being on foot is normal; only a player who sits in a vehicle has a pending reset to cancel.
  if (const Ref<EntityBehavior> ride = PlayerBehavior::MyPlayer()->CurrentCar()) ride->CancelResetCarWithDelayOnline();
}

void TutorialStepGetFreeWeapon::OnComplete() {
  Course().windowFreeWeapon->SetActive(false);
  // The rifle and the armour are lent for the same time, 900 by default, which is 15 minutes.
  for (const std::string_view key : {TutorialManagerOld::weaponKey, TutorialManagerOld::armorKey})
    TemporalProductManager::AddProduct(std::string(key), timeWeapon, std::string(key));
  TutorialBase::OnComplete();
}

// --- The end ---

void TutEnd::OnStart() {
  constexpr float seconds = 3;
  Course().StopAnimAllButton();
  TutorialBase::OnStart();
  if (const Ref<Sprite> picture = Course().sprEndTutor) {
    // Made transparent before it is switched on, so it does not flash up at full strength. The
    // fade and the delayed completion share one duration, and without a picture the course still
    // ends after 3 seconds.
    picture->color.a = 0;
    picture->object.SetActive(true);
    Tweens::Alpha(*picture, 1, seconds);
  }
  CallLater("OnComplete", seconds);
}

void TutEnd::OnStop() {
  HideText();
  TutorialBase::OnStop();
}

// --- An example ---

void ExampleTutor::OnStart() {
  TutorialBase::OnStart();
  textIsShow = true;
  ShowText("Здарова, Бро. Ты в самом сердце Tessergrad! Давай посмотрим, на что ты способен.", 0, false);
}

void ExampleTutor::OnUpdate() {
  if (!textIsShow) return;
  // Counts down first and ends an update later. With frames of 0.5 seconds the 6 reach 0 in the
  // 12th update, go below it in the 13th, and the line is hidden in the 14th.
  if (timerText >= 0) {
    timerText -= Clock::FrameTime();
    return;
  }
  textIsShow = false;
  HideText();
  OnComplete();
}
