/*
 * Keeps the windows below its object and a list of those now shown, oldest first. Wake collects
 * and switches on the windows, Start initialises them, and from then on Show and HideWindow keep
 * the list, isShow and the objects in step.
 */
#include "hud/windows/WindowManager.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "hud/windows/BaseWindow.h"

DESCRIBE(WindowManager, Component) {}

thread_local Ref<WindowManager> WindowManager::instance;

void WindowManager::Wake() {
  instance = this;
  _allWindows = object.FindAllBelow<BaseWindow>(Among::All);
  for (const Ref<BaseWindow>& window : _allWindows) window->object.SetActive(true);  // so that it makes itself known
}

void WindowManager::Start() {
  // All windows get OnInit before the first is hidden. One that was shown before Start is in the
  // list already and stays.
  for (const Ref<BaseWindow>& window : _allWindows) window->OnInit();
  // Those that are only on in order to wake must not be seen.
  for (const Ref<BaseWindow>& window : _allWindows)
    if (std::ranges::count(_shownWindows, window) == 0) HideWindow(window);
}

Ref<BaseWindow> WindowManager::Registered(const std::type_info& type) const {
  // Compares the exact class, so a window of a derived class is not found under its base.
  for (const Ref<BaseWindow>& window : _allWindows)
    if (const BaseWindow* found = window.Get(); found && typeid(*found) == type) return window;
  return nullptr;
}

void WindowManager::Show(const Ref<BaseWindow>& window, const WindowShowParams& parameters) {
  if (!window) return;
  // Walks a copy, since hiding a window erases it from _shownWindows.
  if (parameters.needHideOther)
    for (const Ref<BaseWindow>& other : std::vector(_shownWindows))
      if (other && other != window) other->Hide();

  window->OnPreShow(parameters.userData);
  // A window already shown gets its hooks again but keeps its place: with A then B shown, showing
  // A leaves B on top.
  if (std::ranges::count(_shownWindows, window) == 0) {
    window->object.SetActive(true);
    _shownWindows.push_back(window);
    window->isShow = true;
  }
  window->SetIsVisible(true);
  window->OnShow(parameters.userData);
}

void WindowManager::HideWindow(const Ref<BaseWindow>& window) {
  if (!window || !window->isShow) return;
  window->OnHide();
  window->object.SetActive(false);
  window->SetIsVisible(false);
  std::erase(_shownWindows, window);
  window->isShow = false;
}

void WindowManager::HideAllWindow() {
  for (const Ref<BaseWindow>& window : _allWindows) HideWindow(window);
}
