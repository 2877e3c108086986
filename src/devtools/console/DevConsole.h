#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/widgets/controls/ActionList.h"

class DevButtonExample;
class DevInputExample;
class DevToggleExample;
class Grid;

struct DevCommand {
  std::string term;  // of its name
  ActionList action;
};

/// Lists the commands that open a window or do something at once, and the values that can be changed. No scene of a
/// player keeps one.
class DevConsole : public Component {
 public:
  std::vector<DevCommand> commands;
  Ref<Grid> commandList, valueList;
  Ref<DevButtonExample> buttonExample;
  Ref<DevInputExample> inputExample;
  Ref<DevToggleExample> toggleExample;

  void Wake() override;
  void Start() override;
  /// The values as they are now.
  void OnEnable() override;
  /// Takes over what was changed.
  void Apply();
  /// What it led to is to be seen.
  void OnSceneLoaded(const std::string&) override { object.SetActive(false); }

 private:
  std::vector<Ref<DevInputExample>> _inputs;
  std::vector<Ref<DevToggleExample>> _toggles;
};

/// Opens the console. Like it, it goes where there are no tools.
class ButtonShowDevConsole : public Component {
 public:
  Ref<SceneObject> console;

  void Start() override;
  void OnClick();
};

/// Keeps what it stands on from players.
class ButtonDisablerIfNotDebug : public Component {
 public:
  void Wake() override { OnEnable(); }
  void OnEnable() override;
};

/// Makes the player a VIP for ten days, and gives him every product that one can own.
class DevPanelFriends : public Component {
 public:
  void OnClick();

 private:
  static Routine BuyEverything();
};
