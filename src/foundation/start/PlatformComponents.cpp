/*
 * Small, independent scene components: each does its one job in an engine callback (Wake, Start or
 * Update) or, for Navigator and ButtonOpenURL, in an operation that works on a field described
 * here.
 */
#include "foundation/start/PlatformComponents.h"

#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/device/DeviceFacts.h"
#include "engine/input/Input.h"
#include "match/GameController.h"

DESCRIBE(Navigator, Component) {
  FIELD(scenes);
  OPERATION(NavigateTo);
}
DESCRIBE(DefaultChecker, Component) {}
DESCRIBE(DeactivateForGameMode, Component) {}
DESCRIBE(QuitOnEscapeOrBack, Component) {}
DESCRIBE(ButtonOpenURL, Component) {
  FIELD(urlToOpen);
  OPERATION(OnClick);
}
DESCRIBE(CheckPostProcessSupport, Component) {}
DESCRIBE(ForcedOfflineSwitch, Component) {}

void DeactivateForGameMode::Wake() {
  const Ref<GameController>& game = GameController::instance;
  // With no controller, or in any other mode, the children stay; the object itself is kept in
  // every case.
  if (!game || (game->curTypeGame != TypeGame::tanks && game->curTypeGame != TypeGame::race)) return;
  for (const Ref<SceneObject>& child : object.Children()) Destroy(child);
}

void QuitOnEscapeOrBack::Update() {
  if (Input::WentDown("Escape")) Application::Quit();
}

void ButtonOpenURL::OnClick() { Application::OpenAddress(urlToOpen); }

void CheckPostProcessSupport::Start() {
  if (!DeviceFacts::Mine().supportsImageEffects) object.SetActive(false);
}

thread_local bool ForcedOfflineSwitch::isEnable = false;

void ForcedOfflineSwitch::Wake() { object.Persist(); }

// at() throws for a level below 0 or past the end, so no wrong scene is loaded.
void Navigator::NavigateTo(int level) { Scenes::Load(scenes.at(level)); }

void DefaultChecker::Start() { Destroy(*this); }
