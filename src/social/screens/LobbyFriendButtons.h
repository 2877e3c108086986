#pragma once

#include "engine/core/Component.h"

class Label;
class Panel;

/// Opens the friends window, and shows how much news of friends there is.
class ButtonFriends : public Component {
 public:
  Ref<Label> lbNotification;  // its parent is shown with it

  void OnClick();

  void OnEnable() override;
  void OnDisable() override;

 private:
  static Routine OpenWindow();
  void UpdateNotification();
};

/// Puts the friends window, which has a scene of its own, beside the lobby's interface.
class FriendParentChanger : public Component {
 public:
  Ref<SceneObject> friendTransform;

  void Wake() override;
};

/// Copies the player's id, by which friends find him.
class butPlayerIdCopy : public Component {
 public:
  void OnClick();
};

/// Opens the page of the game's group, which is Russian.
class GroupPageButton : public Component {
 public:
  Ref<Panel> panel;

  void OnClick();

  void OnEnable() override;
};
