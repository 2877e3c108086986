#pragma once

#include <string>

#include "engine/core/Component.h"

class Label;

/// What the search tab says instead of a list.
class FriendsUISearchNotification : public Component {
 public:
  Ref<SceneObject> loadingAnimation;
  Ref<SceneObject> messageWindow;  // nobody was found
  Ref<SceneObject> searchHint;

  void HideAll();
  void ShowMessageWindow() { Show(messageWindow); }
  void ShowLoading() { Show(loadingAnimation); }
  void HideLoading() { Hide(loadingAnimation); }
  void ShowHint() { Show(searchHint); }

  void OnDisable() override { HideAll(); }

 private:
  void Show(const Ref<SceneObject>& part);
  void Hide(const Ref<SceneObject>& part);
};

/// The messages over the lists of the friends window, one at a time.
class FriendsUIMessageManager : public Component {
 public:
  static thread_local Ref<FriendsUIMessageManager> instance;

  Ref<SceneObject> noFriendsMessagePanel, noInvitesMessagePanel, noChatsMessagePanel;
  Ref<SceneObject> removePlayerMessagePanel;  // asks whether he is meant
  Ref<SceneObject> cantJoinMessagePanel;
  Ref<Label> cantJoinLabel;
  Ref<FriendsUISearchNotification> searchMessagePanel;

  void HideAll();
  /// Nothing is shown that the player has still to read or to answer.
  bool CanHide() const;

  void OnFriendsTabOpen(int friendsCount);
  void OnInvitesTabOpen(int invitesCount) { ShowOnly(noInvitesMessagePanel, invitesCount == 0); }
  void OnChatsTabOpen(int friendsCount) { ShowOnly(noChatsMessagePanel, friendsCount == 0); }
  void OnSearchTabOpen(int playersFound);
  void OnRemovePlayer() { ShowOnly(removePlayerMessagePanel, true); }
  void OnCantJoin(const std::string& reason);

  /// They belong to the lobby, and come anew with it.
  void Wake() override { instance = this; }

 private:
  void ShowOnly(const Ref<SceneObject>& panel, bool isShown);
};

/// A message that goes away by itself: an earlier form of FriendsUINotification.
class FriendsUIJoinMessage : public Component {
 public:
  void HideMessage();
  void Hide(float time) { CallLater("HideMessage", time); }
};
