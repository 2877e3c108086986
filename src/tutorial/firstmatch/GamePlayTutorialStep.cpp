/*
 * Runs one step of the tutorial. OnStart hides the tagged objects, puts hints on controls and
 * reports to the manager before it shows the texts; Update then asks IsDone until OnComplete takes
 * this back and reports again. The kinds below differ in what they add after the base OnStart, in
 * what IsDone looks at and in what CleanUp undoes. The manager's instance must exist before a step
 * starts, and while its isActive is false Update and OnComplete do nothing.
 */
#include "tutorial/firstmatch/GamePlayTutorialStep.h"

#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "foundation/ZAVDebug.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/markers/PointerController.h"
#include "hud/messages/MessageWidgets.h"
#include "hud/windows/WalkWindow.h"
#include "inventory/carrying/InventoryController.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/scene/GameUI.h"
#include "tutorial/firstmatch/DialogPanel.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

DESCRIBE_RECORD(ObjectAndTag) {
  FIELD(tag);
  FIELD(obj).Required();
}

DESCRIBE(GamePlayTutorialStep, Component) {
  FIELD(stepName);
  FIELD(showMessagesOnStart);
  FIELD(dialogPersonId);
  FIELD(gialogMessage).Term();
  FIELD(gialogMessageTime);
  FIELD(taskMessage).Term();
  FIELD(taskMessageTime);
  FIELD(hideDialogOnComplete);
  FIELD(disableOnUpdate);
  FIELD(ojectsTagsToDisable);
  FIELD(uiAnimations);
}
DESCRIBE(GamePlayTutorialStepMessage, GamePlayTutorialStep) {}
DESCRIBE(GamePlayTutorialStepGoToPoint, GamePlayTutorialStep) {
  FIELD(point).Required();
  FIELD(maxDistance);
  FIELD(pointerIcon);
}
DESCRIBE(GamePlayTutorialStepSelectWeapon, GamePlayTutorialStep) { FIELD(weaponId); }
DESCRIBE(GamePlayTutorialStepUIPanel, GamePlayTutorialStep) { FIELD(uiPanelPrefab).Required(); }

// --- What all steps do ---

void GamePlayTutorialStep::OnStart() {
  _isActive = true;
  for (const std::string& tag : ojectsTagsToDisable)
    for (const Ref<SceneObject>& tagged : MultiTagManager::GetObjects(tag)) ojectsToDisable.push_back(tagged);
  ToggleObjects(false);
  SetUiAnimations();
  UIEvents::onPress.Add(this, &GamePlayTutorialStep::OnUiPress);
  object.SetActive(true);
  GamePlayTutorialManager::instance->OnTutorialStepStart(*this);
  if (showMessagesOnStart) ShowMessages();
}

void GamePlayTutorialStep::Update() {
  if (!_isActive || !GamePlayTutorialManager::isActive) return;
  if (disableOnUpdate) ToggleObjects(false);
  if ((ZAVDebug::isDebugBuild && Input::WentDown("C")) || IsDone()) OnComplete();
}

void GamePlayTutorialStep::OnComplete() {
  if (!_isActive || !GamePlayTutorialManager::isActive) return;
  // Cleared first, so that a second call, such as a late timer of the message step, returns at the
  // check above. What was hidden is shown before the manager hears of the end, because a step it
  // then starts may hide the same objects, and those must stay hidden.
  _isActive = false;
  ToggleObjects(true);
  RemoveAllAnimations();
  UIEvents::onPress.RemoveAll(this);
  object.SetActive(false);
  if (hideDialogOnComplete) DialogPanel::instance->HideWithAnimation();
  MessagePanel::instance->Hide();
  GamePlayTutorialManager::instance->OnTutorialStepComplete(*this);
  CleanUp();
}

void GamePlayTutorialStep::ShowMessages() {
  if (gialogMessage.empty()) ShowTask();
  else ShowDialog([self = Ref(this)] { self->ShowTask(); });
}

// The panel is told to show even an empty text; the caller learns of it from the result and has to
// go on by itself.
bool GamePlayTutorialStep::ShowDialog(std::function<void()> onComplete) {
  const std::string text = Fill(ScriptLocalization::Get(gialogMessage), {PlayerProfile::PlayerName()});
  DialogPanel::instance->Show(dialogPersonId, text, hideDialogOnComplete, gialogMessageTime, std::move(onComplete));
  return !text.empty();
}

void GamePlayTutorialStep::ShowTask() const {
  MessagePanel::instance->Show(ScriptLocalization::Get(taskMessage), taskMessageTime);
}

void GamePlayTutorialStep::PointAt(SceneObject& target, const std::string& icon) {
  PointerController::instance->AddPointer(target,
                                          {.iconSpriteName = icon, .showDistance = false, .color = Color{1, 1, 1, 1}});
}

void GamePlayTutorialStep::ToggleObjects(bool enabled) const {
  for (const Ref<SceneObject>& hidden : ojectsToDisable) SetShown(hidden, enabled);
}

void GamePlayTutorialStep::SetUiAnimations() {
  if (Input::Way() == InputWay::Keys) return;  // they are fingers
  for (const auto& [tag, hint] : uiAnimations) {
    const std::vector<Ref<SceneObject>> controls = MultiTagManager::GetObjects(tag);
    if (controls.empty()) Log::Warning("No objects with tag: ", tag);
    for (const Ref<SceneObject>& control : controls) currentUiAnimations.push_back({tag, CopyBelow(*hint, *control)});
  }
}

void GamePlayTutorialStep::OnUiPress(const std::vector<std::string>& tags, SceneObject& control, bool pressed) {
  if (!pressed) return;
  for (const std::string& tag : tags) RemoveAnimation(tag, control);
}

void GamePlayTutorialStep::RemoveAnimation(const std::string& tag, const SceneObject& parent) {
  std::erase_if(currentUiAnimations, [&](const ObjectAndTag& hint) {
    // With two controls tagged Fire, a press on one removes only the copy under that one. A copy
    // may have gone along with its control, so it is checked before its parent is asked.
    const bool isOnIt = hint.obj && hint.tag == tag && hint.obj->Parent() == &parent;
    if (isOnIt) Destroy(hint.obj);
    return isOnIt;
  });
}

void GamePlayTutorialStep::RemoveAllAnimations() {
  for (const ObjectAndTag& hint : std::exchange(currentUiAnimations, {})) Destroy(hint.obj);
}

// --- A message ---

void GamePlayTutorialStepMessage::OnStart() {
  GamePlayTutorialStep::OnStart();
  // The dialog and the line below might both call this; the first OnComplete to run clears
  // _isActive, and the other then does nothing.
  const auto whenRead = [this] { Later(this, 1, [this] { OnComplete(); }); };
  if (!ShowDialog(whenRead)) whenRead();  // a missing translation must not keep him here
}

// --- A way ---

void GamePlayTutorialStepGoToPoint::OnStart() {
  GamePlayTutorialStep::OnStart();
  PointAt(*point, pointerIcon);
}

bool GamePlayTutorialStepGoToPoint::IsDone() {
  // The limit itself counts: with maxDistance 3 he is done at 3.0 and not at 3.1. At the default
  // of 0 he would have to stand exactly on the point.
  return Distance(PlayerBehavior::MyPlayer()->object.Position(), point->Position()) <= maxDistance;
}

void GamePlayTutorialStepGoToPoint::CleanUp() { PointerController::instance->RemovePointer(point); }

// --- A weapon ---

bool GamePlayTutorialStepSelectWeapon::IsDone() {
  // No weapon in hand counts as not done. If he already holds the right one when the step starts,
  // its first Update ends it.
  const ItemPtr& selected = InventoryController::Inventory()->SelectedWeapon();
  return selected && selected->Id == weaponId;
}

// --- A window ---

void GamePlayTutorialStepUIPanel::OnStart() {
  GamePlayTutorialStep::OnStart();
  PlayerBehavior& player = *PlayerBehavior::MyPlayer();
  player.canMove = player.canShoot = false;
  WalkWindow::instance->joystickWalk->ResetParameters();
  uiPanel = CopyBelow(*uiPanelPrefab, GameUI::instance->object);
}

// Only the window's own switch counts, so it has to turn itself off to end the step; hiding what
// it hangs on is not enough.
bool GamePlayTutorialStepUIPanel::IsDone() { return !uiPanel->IsActiveSelf(); }

void GamePlayTutorialStepUIPanel::CleanUp() {
  // After the last step he has gone with the room.
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->canMove = player->canShoot = true;
  // The window can still be open here, when the debug key has ended the step.
  uiPanel->SetActive(false);
}
