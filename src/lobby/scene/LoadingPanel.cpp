/*
 * Switches the blocking panel and the loading animation together, with a delayed call to Hide that
 * ends the blocking if nothing else does.
 */
#include "lobby/scene/LoadingPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(LoadingPanel, Component) {
  FIELD(blockPanel).Required();
  FIELD(loadAnimation).Required();
  OPERATION(Hide);
}

thread_local Ref<LoadingPanel> LoadingPanel::instance;

void LoadingPanel::Wake() {
  instance = this;
  Hide();
}

void LoadingPanel::ShowLoadingPanel(bool isShown) {
  blockPanel->SetActive(isShown);
  loadAnimation->SetActive(isShown);
  // Hiding cancels the pending call, which could otherwise cut a later showing short.
  if (isShown) CallLater("Hide", 10);
  else CancelCalls("Hide");
}
