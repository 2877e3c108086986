/*
 * Leads the player through the list of steps. Wake claims the instance and resets the settings,
 * Start collects the HUD's controls, copies the steps and starts the first, and Update runs the
 * current one each frame. The index stepTutorial ties it together: CompleteCurStepTutorial raises
 * it, and StartStepTutorial stops the old step, waits and starts the new one. Past the end of the
 * list EndTutorial pays the player and loads the lobby.
 */
#include "tutorial/course/TutorialManagerOld.h"

#include <utility>

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/store/Preferences.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/animations/ButtonMover.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/settings.h"
#include "foundation/widgets/ActivityIndicator.h"
#include "hud/Showing.h"
#include "hud/messages/MessageWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "npc/mobs/SectorMobManager.h"
#include "store/adverts/VideoAdWrapper.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "tutorial/course/CoursePanels.h"
#include "tutorial/course/ScriptHuman.h"
#include "tutorial/course/TutorialSteps.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(TutorialManagerOld, Component) {
  FIELD(enableTutorial);
  FIELD(listTutorial);
  FIELD(listStepWait);
  FIELD(startPlayerPosition);
  FIELD(listAnimation);
  FIELD(parentForAnimation);
  FIELD(animBtnTap);
  FIELD(animBtnSwipeLR);
  FIELD(animBtnSwipeFB);
  FIELD(animBtnSwipeLeft);
  FIELD(animBtnSwipeRight);
  FIELD(animBtnRotate);
  FIELD(animBtnTapShoot);
  FIELD(animCarGyroRighr);
  FIELD(animCarGyroLeft);
  FIELD(buttonMover);
  FIELD(interfaceCamera);
  FIELD(ukazatel);
  FIELD(tony);
  FIELD(tonyWaitPoint);
  FIELD(sectorMob);
  FIELD(car);
  FIELD(carPointCollider);
  FIELD(carArrows);
  FIELD(CarControls);
  FIELD(windowFreeWeapon);
  FIELD(buttonFreeWeapon);
  OPERATION(StartNextStep);
  OPERATION(Skip);
  OPERATION(ShowCarControls);
  OPERATION(HideCarControls);
}

// Being thread_local, it is empty on any thread other than the one that ran Wake.
thread_local Ref<TutorialManagerOld> TutorialManagerOld::instance;

/// The course can be played again, but pays each of these only once.
constexpr StoredValue<bool> isCapitalPaid{"OldTutorialCapital"}, isFarePaid{"OldTutorialFare"};

bool TutorialManagerOld::TuturialWorking() {
  // The scene's name also covers the time before Start and the time after EndTutorial, while the
  // lobby is still loading.
  return (instance && instance->tutorialIsStart) || Scenes::Active() == "Tutorial";
}

// --- The beginning ---

void TutorialManagerOld::Wake() {
  ZAVStorage::Set<bool>(settings::keyCryptoTutorialActive, false);
  Save::SaveBool(settings::keyInfoAfterTutorial, true);
  // Leaves the instance unset, by which the steps notice that there is no course.
  if (!enableTutorial) return object.SetActive(false);
  instance = this;
  settings::learningCompleted = false;
  settings::updateOfflineMode(true);
  SetShown(carArrows, false);
}

void TutorialManagerOld::Start() {
  // Without the HUD tutorialIsStart stays false, and Update runs no step.
  if (!GameTopWindow::instance || !WindowManager::instance) return;
  // Comes first because the calls by button id below search the list that it fills.
  TakeHud();
  CopySteps();
  CopyMover();
  ActivityIndicator::activEnabled = false;
  tutorialIsStart = true;
  settings::typeControlerCar = TypeControlCar::button;
  LockCar(true);
  StartRoutine(StartStepTutorial());

  if (MessageWindow::instance) MessageWindow::instance->SetVisiblePanelLoading(false, "");
  WindowManager::instance->HideAllWindow();
  SetActiveButtonId(TutorialButtonId::other, false);
  SetShown(GetTutorialButtonById(TutorialButtonId::sitInCar), false);
}

void TutorialManagerOld::TakeHud() {
  const GameTopWindow& top = *GameTopWindow::instance;
  lbTextTutorial = top.lbTextTutorial;
  lbTextTutorialTony = top.lbTextTutorialTony;
  sprEndTutor = top.sprEndTutor;
  SetShown(sprEndTutor, true);
  for (const Ref<TutorialButton>& control : WindowManager::instance->object.FindAllBelow<TutorialButton>(Among::All))
    listTutButton.push_back(control);
}

void TutorialManagerOld::CopySteps() {
  for (Ref<TutorialBase>& step : listTutorial) {
    if (!step) continue;
    // The copy takes the example's place in the list, so OnStop later destroys only the copy.
    step = Copy(*step, {.name = step->object.name, .parent = &object});
    step->object.SetActive(false);
  }
}

void TutorialManagerOld::CopyMover() {
  if (!buttonMover || !interfaceCamera) return;
  buttonMover = CopyBelow(*buttonMover, *interfaceCamera);
  buttonMover->object.SetActive(false);
}

// --- From step to step ---

Ref<TutorialBase> TutorialManagerOld::CurrentStep() const {
  // Null stands both for the end of the list and for an empty entry in it.
  return stepTutorial < std::ssize(listTutorial) ? listTutorial[stepTutorial] : nullptr;
}

Routine TutorialManagerOld::StartStepTutorial() {
  // A finished step is stopped here, since its OnComplete only moves the index on.
  for (const Ref<TutorialBase>& step : listTutorial)
    if (step && step->isStarted) step->OnStop();
  const int number = stepTutorial;
  // An empty entry is passed over without its wait: with A, nothing, C, index 1 leads straight on
  // to 2. An empty list ends the course at once.
  if (!CurrentStep()) {
    CompleteCurStepTutorial();
    co_return;
  }
  StopAnimAllButton();
  // Steps beyond the end of the list of waits start without one.
  co_await Seconds(number < std::ssize(listStepWait) ? listStepWait[number] : 0);
  co_await Until{[] { return bool(PlayerBehavior::MyPlayer()); }};  // the steps talk to him
  // The index may have moved during the waits. If this routine began for step 3 and StartNextStep
  // has gone on to 4, it must give up, because step 4 has a routine of its own. A skipped course
  // ends it too.
  if (number != stepTutorial || !tutorialIsStart) co_return;
  // The buttons are set before OnStart, so that a step can still change them there, as TutCar
  // does.
  if (CurrentStep()->needActiveButtonOnStart) ShowButtonForTut(*CurrentStep());
  CurrentStep()->OnStart();
}

void TutorialManagerOld::CompleteCurStepTutorial() {
  if (++stepTutorial < std::ssize(listTutorial)) StartRoutine(StartStepTutorial());
  else EndTutorial();
}

void TutorialManagerOld::StartNextStep() {
  if (stepTutorial >= std::ssize(listTutorial)) return;
  const Ref<TutorialBase> step = CurrentStep();
  // A running step gets one more OnUpdate and decides for itself whether it is done. One that is
  // still waiting to start is skipped.
  if (step && step->isStarted) step->OnUpdate();
  else CompleteCurStepTutorial();
}

void TutorialManagerOld::Update() {
  const Ref<TutorialBase> step = CurrentStep();
  if (tutorialIsStart && step && step->isStarted) step->OnUpdate();
}

void TutorialManagerOld::OnPause(bool isPaused) {
  if (isPaused)
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_TUTORIAL_CLOSE,
                               {{"Otval new", stepTutorialForAnalytics}, {"Percent passed", "Skipped"}});
}

// --- The end ---

void TutorialManagerOld::EndTutorial() {
  if (std::exchange(_hasEnded, true)) return;  // the lobby takes a moment to come
  StopAnimAllButton();
  ZAVStorage::Set<bool>(settings::keyCryptoTutorialActive, true);
  Save::SaveBool(settings::keyInfoAfterTutorial, false);
  Save::SaveBool(settings::keyShowLevelAfterTutorial, true);
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_TUTORIAL_CLOSE, {{"Percent passed", "Passed"}});
  AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_NEW_PLAYERS);
  if (VideoAdWrapper::instance) VideoAdWrapper::instance->leaveLocation = ADSLocation::LeaveTutorial;
  TutorialShowMessageInGame::AskForAll();
  GiveStartingCapital();
  // From here on Update runs no step, and a step that still waits to start gives up.
  tutorialIsStart = false;
  StartRoutine(AssetBundleCommander::LoadSceneAsync("Lobby"));
}

void TutorialManagerOld::GiveStartingCapital() {
  if (isCapitalPaid) return;
  // Set in the same call as the payment, so a second pass through the course stops at the test
  // above.
  isCapitalPaid = true;
  settings::addConsumable(10, "grenade", 999);
  settings::GiveCash(40000);
  settings::GiveGold(150);
  Preferences::Flush();
  ZAVStorage::SaveAll(false);
}

void TutorialManagerOld::OnDestroy() {
  // Paid when the object goes, whether or not the course was finished.
  if (!isFarePaid) settings::GiveCash(5);
  isFarePaid = true;
  if (enableTutorial) settings::learningCompleted = true;  // whatever comes next is played with all controls
  instance = nullptr;
}

// --- How he drives ---

void TutorialManagerOld::LockCar(bool isLocked) {
  // Does nothing if there is no car or it has no EntityBehavior.
  if (const Ref<EntityBehavior> vehicle = car ? car->Find<EntityBehavior>() : nullptr) vehicle->SetBlocked(isLocked);
}

void TutorialManagerOld::ShowCarControls() {
  // If the panel was hidden a moment ago, DisableCarControls is still waiting and would switch it
  // off again after it has reappeared.
  _hidingCarControls.Stop();
  CarControls->SetActive(true);
  Panel& panel = *CarControls->Find<Panel>();
  panel.alpha = 0;
  // A fade to 0 that still runs would work against the one started below.
  Tweens::KillAllOf(panel);
  Tweens::Value(panel, &Panel::alpha, 1, 0.5f).Target(panel);
  // TutCar explains no driving until a way is chosen again.
  carControlsSelected = false;
}

void TutorialManagerOld::HideCarControls() {
  CarControls->SetActive(true);
  Panel& panel = *CarControls->Find<Panel>();
  Tweens::KillAllOf(panel);
  Tweens::Value(panel, &Panel::alpha, 0, 0.25f).Target(panel);
  _hidingCarControls = StartRoutine(DisableCarControls());
  SetCarControlsSelected();
}

Routine TutorialManagerOld::DisableCarControls() {
  // A little longer than the fade of 0.25 seconds, so the panel is switched off only once it can
  // no longer be seen.
  co_await Seconds(0.3);
  CarControls->SetActive(false);
}

void TutorialManagerOld::SetCarControlsSelected() {
  carControlsSelected = true;
  SetShown(carArrows, true);
  SetShown(carPointCollider, false);
}

// --- Picture stories ---

void TutorialManagerOld::StartLoadNextComics() {
  for (const Ref<TutorialBase>& step : listTutorial) {
    const Ref<TutorialStepComics> story = step ? dynamic_cast<TutorialStepComics*>(step.Get()) : nullptr;
    // LoadComics sets this flag before it waits and nothing here clears it, so each call takes the
    // next story: the first call loads the first one, the second call the second. Other kinds of
    // step fail the cast and are passed over.
    if (!story || story->pictureIsLoading) continue;
    StartRoutine(LoadComics(story));
    return;
  }
}

Routine TutorialManagerOld::LoadComics(Ref<TutorialStepComics> step) {
  step->pictureIsLoading = true;
  const std::shared_ptr<ResourceLoad> load =
      Resources::LoadLater(Join(TutorialStepComics::picturesPath, step->pictureName));
  co_await load;
  const Ref<SceneObject> original = load->Get<SceneObject>();
  // The step may have been stopped and destroyed while its picture was loading.
  if (!original || !step) co_return;
  step->picture = CopyBelow(*original, *CarControls->Parent());
  // Stays hidden here, since it is loaded ahead while another step may still be running.
  step->picture->SetActive(false);
}
