#pragma once

#include "engine/core/Component.h"

class DevConsoleSelectAchievement;
class Grid;
class InputField;
class Label;
class Sprite;
struct Achievement;

/// An entry of the list of achievements.
class DevConsoleAchievement : public Component {
 public:
  Ref<Label> name, goal;
  Ref<Sprite> icon, background;
  Ref<Achievement> achievement;

  void Init(const Ref<Achievement>& _achievement);
  /// Shows whether it is achieved.
  void Refresh();
  void OnClick();
};

/// The achievements of this scene, anew each time that the list is opened.
class DevConsoleAchievementsScroll : public Component {
 public:
  Ref<DevConsoleAchievement> example;
  Ref<Grid> grid;

  void OnEnable() override;
};

/// Shows one of them, and lets its progress be changed. The list stands below it.
class DevConsoleSelectAchievement : public Component {
 public:
  Ref<Achievement> achievement;
  Ref<Sprite> icon;
  Ref<Label> name, goal;
  Ref<InputField> progressLeft;
  Ref<Label> progressRight;
  Ref<SceneObject> selected;  // the entry, which is larger

  void Select(const Ref<Achievement>& ach);
  void PlaySelect(SceneObject& newItem);
  void ApplyProgress();
  /// As if nothing had ever been done for it.
  void RevertAchievement();

 private:
  void ShowProgress();
};
