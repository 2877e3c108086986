#pragma once

#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/widgets/controls/ActionList.h"

class Grid;
class SelectableButtonController;

/// A button that stays selected, such as a tab. Of a group one is selected at most.
class SelectableButton : public Component {
 public:
  Ref<SelectableButtonController> selectableButtonController;  // its group, if any
  bool selected = false;
  bool enabled = true;  // may be selected
  std::string id;       // for those who look for it
  Ref<SceneObject> selectedBG, notSelectedBG, disabledBG;
  ActionList customCallback;  // runs when it becomes selected

  virtual void OnClick();
  virtual void Enable();
  virtual void Disable();
  virtual void Select(bool select, bool byUser);
  void InvokeCustomCallback() { customCallback.Run(); }
};

class SelectableButtonController : public Component {
 public:
  Ref<Grid> grid;  // for owners that lay their buttons out
  Ref<SelectableButton> selectedButton;
  std::vector<Ref<SelectableButton>> allButtons;

  /// None takes the selection away. False where nothing became selected.
  virtual bool SelectButton(const Ref<SelectableButton>& button, bool byUser);
  virtual void DisableButton(const Ref<SelectableButton>& button);
  virtual void EnableButton(const Ref<SelectableButton>& button);
  /// Destroys their objects.
  virtual void ClearAllButtons();
  /// The button's own group is left to the caller.
  virtual void AddNewButton(SelectableButton& newButton) { allButtons.emplace_back(newButton); }
};
