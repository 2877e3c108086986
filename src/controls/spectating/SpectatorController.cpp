/*
 * Keeps the TPSCamera on one player out of a list that others supply. Entering stores the list and
 * picks whom to watch, and Update then checks each frame whether to show him, his vehicle or the
 * place kept in _lastTarget. Whoever is watched wears the spectator outline, so each change of
 * target goes through SetCurrentCameraTarget, which gives the former one his colours back.
 */
#include "controls/spectating/SpectatorController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraModeControl.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "hud/markers/UITagManager.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/SpectatorUI.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "net/maps/MatchSettings.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(SpectatorController, Component) {}

thread_local Ref<SpectatorController> SpectatorController::instance;
thread_local Event<> SpectatorController::OnSpectator;

namespace {

void Spectate(SceneObject& target) {
  using enum BaseCamera::CameraType;
  const BaseCamera::CameraType type = target.Find<EntityBehavior>() ? Vehicle : Spectator;
  TPSCamera& view = *TPSCamera::instance;
  // Update asks for this every frame; the test lets SetCamera run only when the object or the type
  // of camera changes.
  if (!view.Shows(target, type)) view.SetCamera(type, target, false, false, true);
}

/// He, or what he rides in.
SceneObject& SeenOf(const PlayerBehavior& player) {
  return player.CurrentCar() ? player.CurrentCar()->object : player.object;
}

}  // namespace

bool SpectatorController::IsActiveMode() const {
  const Ref<MatchSettings> rules = GameController::instance->CurrentGameMode().GetMatchSettings();
  return rules && rules->SpectratorMode();
}

// --- Beginning and end ---

void SpectatorController::EnterSpectatorMode(Players targets) {
  if (!IsActiveMode()) return;
  // Entering again only replaces the list. A second switching off would overwrite _switchedOff,
  // which ExitSpectatorMode needs to bring the same parts back.
  if (!std::exchange(inSpectatorMode, true))
    _switchedOff = UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Spectator, false);
  if (SpectatorUI::instance) SpectatorUI::instance->ToggleUI(true);
  // Needs inSpectatorMode to be set already, or it would store the list and select nobody.
  UpdateCameraTargets(std::move(targets));
  OnSpectator();
}

void SpectatorController::ExitSpectatorMode() {
  if (!std::exchange(inSpectatorMode, false)) return;
  SetCurrentCameraTarget(nullptr);
  if (_lastTarget) Destroy(*std::exchange(_lastTarget, nullptr));
  UITagManager::instance().ToggleUIobjects(UITag::DisableOn_Spectator, true, std::exchange(_switchedOff, {}));
  if (SpectatorUI::instance) SpectatorUI::instance->ToggleUI(false);
  if (GameInfoWindow::instance) GameInfoWindow::instance->OnExitSpectatorMode();
  CameraModeControl::instance->OnRespawn();
}

// --- Who is watched ---

/// He gets into a vehicle, and out again. Once he is gone, or parked high above, the view stays where he was in play.
void SpectatorController::Update() {
  // Half the parking height separates the two: with a parking place at 1000, a player at 499 is in
  // play and one at 500 is parked.
  constexpr float parked = PlayerBehavior::ParkingPlace.y / 2;
  if (!inSpectatorMode || !_lastTarget) return;
  const bool isThere = _currentCameraTarget && _currentCameraTarget->object.Position().y < parked;
  Spectate(isThere ? SeenOf(*_currentCameraTarget) : *_lastTarget);
}

void SpectatorController::UpdateCameraTargets(Players targets) {
  targetList = std::move(targets);
  if (!inSpectatorMode) return;
  if (!targetList.empty()) {
    const auto watched = std::ranges::find(targetList, _currentCameraTarget);
    // The index follows the player, not the place: if C is watched in {A, B, C} and {B, C}
    // arrives, it goes from 2 to 1. If he is missing, the first in the list is taken.
    SetCameraTarget(watched == targetList.end() ? 0 : static_cast<int>(watched - targetList.begin()));
    if (SpectatorUI::instance) SpectatorUI::instance->UpdateUI();
  } else if (exitByEmptyTargets) {
    ExitSpectatorMode();
  }
}

bool SpectatorController::SetCameraTarget(int index) {
  if (!IsIndex(index) || !SetCameraTarget(targetList[index])) return false;
  // Stored only once the player is accepted, so a refused step at either end of the list changes
  // nothing.
  currentCameraTargetIndex = index;
  return true;
}

bool SpectatorController::SetCameraTarget(const Ref<PlayerBehavior>& player) {
  if (!inSpectatorMode || !player) return false;
  // Only for a new player: UpdateCameraTargets selects the watched one again with each list, and
  // that must not undo how the view was turned.
  if (player != _currentCameraTarget)  // it may still look down on his own body
    TPSCamera::instance->SetPivotRotation({10, player->object.EulerAngles().y, 0});
  SetCurrentCameraTarget(player);
  if (!_lastTarget) _lastTarget = SceneObject::Create("LastTargetTransform");
  _lastTarget->SetPose(player->object.Position(), player->object.Rotation());
  Spectate(SeenOf(*player));
  return true;
}

void SpectatorController::SetCurrentCameraTarget(const Ref<PlayerBehavior>& player) {
  if (_currentCameraTarget) _currentCameraTarget->playerOutlineShader()->SetColors(_lastOutlineShaderTypePlayer, false);
  _currentCameraTarget = player;
  GameController::instance->SetTargetedPlayer(player);
  if (!player) return;
  // Has to be read before the spectator colours go on, since this is what he gets back when the
  // view leaves him.
  _lastOutlineShaderTypePlayer = player->playerOutlineShader()->currentTypePlayer;
  player->playerOutlineShader()->SetColors(TypePlayer::spectator, false);
}
