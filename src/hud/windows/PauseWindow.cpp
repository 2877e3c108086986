/*
 * Switches the menu of a match between its first page and the options, and brings in the editor of
 * the controls on request. ShowSettings copies the options from their template once and keeps the
 * copy for later visits. The editor arrives through a routine, so LoadControllSettings has to be
 * called, and its loading finished, before ShowControlSettings has any effect.
 */
#include "hud/windows/PauseWindow.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/scene/LoadingPanel.h"

DESCRIBE(PauseWindow, BaseWindow) {
  FIELD(pause).Required();
  OPERATION(ShowSettings);
}

thread_local Ref<PauseWindow> PauseWindow::instance;

DESCRIBE(ChoosePauseWindow, Component) {
  FIELD(offline).Required();
  FIELD(online).Required();
  FIELD(quest).Required();
}

namespace {

void ShowLoadingPanel(bool isShown) {
  if (LoadingPanel::instance) LoadingPanel::instance->ShowLoadingPanel(isShown);
}

}  // namespace

void PauseWindow::ShowPauseMenu() {
  pause->SetActive(true);
  SetShown(pauseSettings, false);
}

void PauseWindow::ShowSettings() {
  if (!pauseSettings) {
    const auto page = Resources::Load<SceneObject>("Prefabs/Lobby/Lobby_Settings");
    if (!page) return Log::Error("The options cannot be shown: their template is missing");
    pauseSettings = CopyBelow(*page, object);
  }
  pauseSettings->SetActive(true);
  pause->SetActive(false);
}

// Starts nothing when the editor is there or its loading still runs, so repeated calls do not make
// a second copy.
void PauseWindow::LoadControllSettings() {
  if (!_controlsPositionsSaver && !_controlSettings.IsRunning()) _controlSettings = StartRoutine(LoadEditor());
}

Routine PauseWindow::LoadEditor() {
  ShowLoadingPanel(true);
  const auto load = Resources::LoadLater("Prefabs/Lobby/PanelSettingsControl");
  co_await load;
  SceneObject& editor = CopyBelow(*load->Get<SceneObject>(), *object.Parent());
  _controlsPositionsSaver = editor.FindBelow<ControlsPositionsSaver>(Among::All);
  // Off again once its saver is found; the editor waits unseen until ShowControlSettings calls
  // ShowThis.
  editor.SetActive(false);
  ShowLoadingPanel(false);
}

void PauseWindow::ShowControlSettings() {
  if (_controlsPositionsSaver) _controlsPositionsSaver->ShowThis();
}

void ChoosePauseWindow::OnEnable() {
  const bool isOffline = settings::offlineMode();
  offline->SetActive(isOffline);
  online->SetActive(!isOffline);
  // Offline the quest part stands at x = 0, online at x = 250.
  quest->SetLocalPosition({isOffline ? 0.0f : 250, 100, 0});
  quest->SetActive(true);
}
