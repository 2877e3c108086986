#pragma once

#include <string>

#include "catalogue/products/ProductChest.h"
#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class Image;
class Label;

/// The lobby's way to the chests. It shows the best one that is ready, or else the one that is next.
class GotchaShowButton : public Component {
 public:
  /// None outside of the lobby.
  static thread_local Ref<GotchaShowButton> instance;

  Ref<Image> texture;
  Ref<Label> timer, info;

  void SetUI();
  void OnClick();

  void Wake() override;
  void OnEnable() override { SetUI(); }

 private:
  Routine FindCestForDisplay();
  Routine ShowChest(GotchaChestType type);
  /// An empty text leaves room for the timer.
  void Show(const char* state, GotchaChestType type, const std::string& text);
  Routine ShowGotchaUI();

  RoutineHandle _display, _opening;
};
