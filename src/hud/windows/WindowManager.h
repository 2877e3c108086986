#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"

class BaseWindow;

struct WindowShowParams {
  bool needHideOther = false;
  Value userData{};  // for the window's hooks
};

/// Shows and hides the windows below its object, by their classes; a class without a window there is ignored.
/// One window fills the screen and hides the others; those of movement and the map stand beside it.
///
///   WindowManager::instance->ShowWindow<PauseWindow>(true);
class WindowManager : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<WindowManager> instance;

  template <typename T>
  void ShowWindow(bool needHideOther) {
    ShowWindow<T>({.needHideOther = needHideOther});
  }
  template <typename T>
  void ShowWindow(const WindowShowParams& parameters = {}) {
    Show(Registered(typeid(T)), parameters);
  }
  template <typename T>
  void HideWindow() {
    HideWindow(Registered(typeid(T)));
  }
  void HideWindow(const Ref<BaseWindow>& window);
  void HideAllWindow();
  /// The one that came last, or none.
  Ref<BaseWindow> GetTopWindow() const { return _shownWindows.empty() ? nullptr : _shownWindows.back(); }

  void Wake() override;
  void Start() override;

 private:
  Ref<BaseWindow> Registered(const std::type_info& type) const;
  void Show(const Ref<BaseWindow>& window, const WindowShowParams& parameters);

  std::vector<Ref<BaseWindow>> _allWindows;
  std::vector<Ref<BaseWindow>> _shownWindows;  // the oldest first
};
