#pragma once

#include <vector>

#include "combatants/looks/PlayerOutlineShader.h"
#include "engine/core/Component.h"
#include "engine/core/Event.h"

class PlayerBehavior;

/// Lets a dead player look over the shoulders of his team mates, where the rules allow it.
class SpectatorController : public Component {
 public:
  using Players = std::vector<Ref<PlayerBehavior>>;

  /// None outside of a match.
  static thread_local Ref<SpectatorController> instance;
  static thread_local Event<> OnSpectator;

  Players targetList;
  bool inSpectatorMode = false;
  bool exitByEmptyTargets = true;  // else the view stays with the last one

  bool IsActiveMode() const;
  void EnterSpectatorMode(Players targets);
  void ExitSpectatorMode();
  /// The modes tell who may be watched. The one who is stays so while he is among them.
  void UpdateCameraTargets(Players targets);

  const Ref<PlayerBehavior>& CurrentCameraTarget() const { return _currentCameraTarget; }
  bool SetCameraTarget(int index);
  bool SetCameraTarget(const Ref<PlayerBehavior>& player);
  bool ContainsNextTarget() const { return IsIndex(currentCameraTargetIndex + 1); }
  bool ContainsPrevTarget() const { return IsIndex(currentCameraTargetIndex - 1); }
  void ToNextTarget() { SetCameraTarget(currentCameraTargetIndex + 1); }
  void ToPrevTarget() { SetCameraTarget(currentCameraTargetIndex - 1); }

  void Wake() override { instance = this; }
  void Update() override;

 private:
  bool IsIndex(int index) const { return index >= 0 && index < std::ssize(targetList); }
  void SetCurrentCameraTarget(const Ref<PlayerBehavior>& player);

  Ref<PlayerBehavior> _currentCameraTarget;
  int currentCameraTargetIndex = 0;
  TypePlayer _lastOutlineShaderTypePlayer = TypePlayer::none;
  Ref<SceneObject> _lastTarget;
  std::vector<Ref<SceneObject>> _switchedOff;  // of the HUD
};
