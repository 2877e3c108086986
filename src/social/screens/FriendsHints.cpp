/*
 * Switches the message panels of the friends window. FriendsUIMessageManager clears them with
 * HideAll before it shows the one that is due, so that two never overlap. The search panel is an
 * object of its own with three parts, of which Show leaves one on. Opening a tab hands over a
 * count, and zero brings up the hint for an empty list.
 */
#include "social/screens/FriendsHints.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"

DESCRIBE(FriendsUISearchNotification, Component) {
  FIELD(loadingAnimation).Required();
  FIELD(messageWindow).Required();
  FIELD(searchHint).Required();
}
DESCRIBE(FriendsUIMessageManager, Component) {
  FIELD(noFriendsMessagePanel).Required();
  FIELD(noInvitesMessagePanel).Required();
  FIELD(noChatsMessagePanel).Required();
  FIELD(removePlayerMessagePanel).Required();
  FIELD(cantJoinMessagePanel).Required();
  FIELD(cantJoinLabel).Required();
  FIELD(searchMessagePanel).Required();
  OPERATION(HideAll);
}
DESCRIBE(FriendsUIJoinMessage, Component) { OPERATION(HideMessage); }

thread_local Ref<FriendsUIMessageManager> FriendsUIMessageManager::instance;

// --- Searching ---

void FriendsUISearchNotification::HideAll() {
  for (const auto& part : {loadingAnimation, messageWindow, searchHint}) part->SetActive(false);
}

void FriendsUISearchNotification::Show(const Ref<SceneObject>& part) {
  HideAll();
  // The parts lie under this object, so it must be active as well for one to be seen.
  object.SetActive(true);
  part->SetActive(true);
}

void FriendsUISearchNotification::Hide(const Ref<SceneObject>& part) {
  object.SetActive(false);
  part->SetActive(false);
}

// --- The whole window ---

void FriendsUIMessageManager::HideAll() {
  for (const auto& panel : {noFriendsMessagePanel, noInvitesMessagePanel, noChatsMessagePanel, removePlayerMessagePanel,
                            cantJoinMessagePanel})
    panel->SetActive(false);
  searchMessagePanel->object.SetActive(false);
}

bool FriendsUIMessageManager::CanHide() const {
  // Hints for empty lists do not count here; only the removal question, a refusal or the search
  // panel gives false.
  return !removePlayerMessagePanel->IsActiveSelf() && !cantJoinMessagePanel->IsActiveSelf() &&
         !searchMessagePanel->object.IsActiveSelf();
}

void FriendsUIMessageManager::ShowOnly(const Ref<SceneObject>& panel, bool isShown) {
  HideAll();
  panel->SetActive(isShown);
}

void FriendsUIMessageManager::OnFriendsTabOpen(int friendsCount) {
  // With 3 friends a refusal on screen stays; with none the hint replaces it.
  if (friendsCount == 0 || !cantJoinMessagePanel->IsActiveSelf()) ShowOnly(noFriendsMessagePanel, friendsCount == 0);
}

void FriendsUIMessageManager::OnSearchTabOpen(int playersFound) {
  HideAll();
  if (playersFound == 0) searchMessagePanel->ShowHint();
}

void FriendsUIMessageManager::OnCantJoin(const std::string& reason) {
  ShowOnly(cantJoinMessagePanel, true);
  cantJoinLabel->text = reason;
}

void FriendsUIJoinMessage::HideMessage() {
  // Drops a call of this method that is still scheduled, which could otherwise close a message
  // shown later.
  CancelCalls("HideMessage");
  object.SetActive(false);
}
