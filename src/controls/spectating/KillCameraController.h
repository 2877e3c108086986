#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/tweens/Ease.h"

class MatchSettings;
class PlayerBehavior;
class Tween;

/// The view of a dead player until his respawn: first on his own body, then on his killer, from a fixed camera or over
/// another player's shoulder, as the rules of the match allow.
class KillCameraController : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<KillCameraController> instance;
  /// The camera begins and stops to show that player.
  static thread_local Event<const Ref<PlayerBehavior>&> OnSwitchOn, OnSwitchOff;

  Ease easeType = Ease::Linear;  // of the zoom
  float normalFov = 60;

  bool inKillCameraMode = false;
  bool inGame = true;  // a round runs

  void Wake() override;
  void Update() override;

  /// Without a killer it stays with the body.
  void EnterKillCamera(const Ref<PlayerBehavior>& killer);
  void ExitKillCamera();

  bool IsActiveObservationEnemyMode() const;
  bool IsActiveStaticCameraMode() const;
  /// There is time left for one before the respawn.
  bool CanIncludeStaticCamera() const;
  void ActivateStaticCamera();

 private:
  static Ref<MatchSettings> Rules();
  static void AskForStaticCamera();
  float minTimeForIncludeStaticCamera() const;

  Routine ObserveKiller();
  void SwitchOnKiller();
  void LookAtTarget();
  Routine HandOverToSpectator();
  Routine AnnounceRespawn();
  void OnPlayerDead(PlayerBehavior& player);
  void OnPlayerGone(PlayerBehavior& player);
  void SwitchOff();

  Ref<PlayerBehavior> _targetPlayer;  // the killer, and after his death a teammate
  float _saveSpeedLerp = 2;           // the cameraSpeed of the TPSCamera, for afterwards
  float _cameraSpeed = 2;             // of turning to the target
  RoutineHandle _observationEnemyStep;
  Ref<Tween> _zoom;
};

/// What lies over the kill camera's view.
class KillCameraUI : public Component {
 public:
  /// None outside of a match.
  static thread_local Ref<KillCameraUI> instance;

  Ref<SceneObject> _buttonPanoramicView;

  void Wake() override;
  void ToggleUI(bool enable);
};
