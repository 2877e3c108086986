#pragma once

#include <string>
#include <unordered_map>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class SceneObject;
class Widget;

// Buttons and banners of the lobby for who has just learned to play.

/// Lets the lobby greet the player as after his first match, or starts the game anew.
class ButtonShowTutor : public Component {
 public:
  Ref<SceneObject> ButtonEnabled, ButtonDisabled;  // one of them is shown

  void OnClickEnable();
  void OnClickDisabled();

  void OnEnable() override;

 private:
  void Show(bool isEnabled);
};

/// Reports what the player does first after his tutorial, once per installation.
class ClickFirstButtonAfterTutorial : public Component {
 public:
  static constexpr const char* KEY_FIRST_BUTTON_AFTER_TUTORIAL = "KEY_FIRST_BUTTON_AFTER_TUTORIAL";

  std::string keyButton;  // what this button is called there

  void OnClick();
};

class ButCloseInfoAfterTutorial : public Component {
 public:
  void OnClick();
};

/// The parts of a banner fly in from all sides.
class LevelUpAfterTutorial : public Component {
 public:
  enum class FromPosition { Up = 0, Down = 1, Right = 2, Left = 3 };

  Ref<Widget> levelUpLabel, rewardPanel, blockShotSprite, levelLabelHolder;

  void Wake() override;
  void OnEnable() override;

 private:
  void Animation(Widget& target, FromPosition position);

  std::unordered_map<Ref<Widget>, Vector3> _places;
};
