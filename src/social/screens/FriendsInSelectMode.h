#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Grid;
class Image;
class Label;
class Sprite;
class Widget;

/// Shows how many friends the player takes along into his next match, and opens the choice of them.
class FriendsButtonInSelectMode : public Component {
 public:
  Ref<SceneObject> friendsPanel;
  Ref<Label> countMark;  // its parent is shown with it

  void OnClick();

  void Update() override;
};

/// A friend who is online, with a mark where the player takes him along.
class FriendsInSelectModePanel : public Component {
 public:
  static constexpr int COUNT_MAX_INVITE = 3;

  Ref<Label> nameLable;
  Ref<Image> skin;
  Ref<SceneObject> checkMark;

  std::string IdPlayer;

  void SetName(const std::string& name);
  void SetSkin(const std::string& skinId);
  void RefreshMark();
  void OnClick();
};

/// The friends who are online. A tap beside it closes it.
class FriendsInSelectModeUI : public Component {
 public:
  Ref<Grid> contentGrid;
  Ref<FriendsInSelectModePanel> examplePlayer;
  Ref<Widget> spriteFriendsPanel, SpriteFriendsButton;

  void OnEnable() override;
  void Update() override;

 private:
  void Init();
  void ClearList();

  std::vector<Ref<FriendsInSelectModePanel>> freindsList;
};
