/*
 * Ties visibility to the Panel on the window's own object, and sends Hide through WindowManager
 * instead of switching the panel directly, so the manager must exist by then.
 */
#include "hud/windows/BaseWindow.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Panel.h"
#include "hud/windows/WindowManager.h"

DESCRIBE(BaseWindow, Component) { OPERATION(Hide); }

bool BaseWindow::isVisible() const {
  const Ref<Panel> panel = object.Find<Panel>();
  return panel && panel->IsEnabled();
}

void BaseWindow::SetIsVisible(bool isVisible) {
  if (const Ref<Panel> panel = object.Find<Panel>()) panel->SetEnabled(isVisible);
}

void BaseWindow::Hide() { WindowManager::instance->HideWindow(this); }
