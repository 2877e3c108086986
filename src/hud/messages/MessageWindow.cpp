#include "hud/messages/MessageWindow.h"

#include "engine/core/content/Describe.h"

DESCRIBE(MessageWindow, Component) { FIELD(deformationPanel); }

thread_local Ref<MessageWindow> MessageWindow::instance;

void MessageWindow::ToggleDeforamationPanel(bool isActive, float timeToKill) {
  if (!deformationPanel) return;
  if (isActive) {
    _hidingDeformation.Stop();
    deformationPanel->SetActive(true);
  } else if (deformationPanel->IsActiveSelf() && !_hidingDeformation.IsRunning()) {
    _hidingDeformation = StartRoutine(HideDeformation(timeToKill));
  }
}

Routine MessageWindow::HideDeformation(float delay) {
  co_await Seconds(delay);
  deformationPanel->SetActive(false);
}
