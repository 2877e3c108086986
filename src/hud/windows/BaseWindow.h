#pragma once

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

/// Base of the windows of a match, which `WindowManager` shows and hides. There is one of each class.
class BaseWindow : public Component {
 public:
  bool isShow = true;  // the manager's; true too from waking until the first hiding

  /// Whether its panel is enabled; false without one.
  bool isVisible() const;
  void SetIsVisible(bool isVisible);

  virtual void Hide();
  virtual void OnInit() {}
  /// The object of a hidden window is still off.
  virtual void OnPreShow([[maybe_unused]] const Value& userData) {}
  virtual void OnShow([[maybe_unused]] const Value& userData) {}
  /// Its object is still on.
  virtual void OnHide() {}
};
