#pragma once

#include <vector>

#include "engine/core/Component.h"

class Label;
class Sprite;

/// What the lobby, or a match, says about the link. Each has only the notices that it needs.
class NetworkStatusUI : public Component {
 public:
  static thread_local Ref<NetworkStatusUI> instance;

  Ref<SceneObject> _noConnection;
  Ref<Label> _uiLabelCheckNetwork;  // joins that after two seconds
  Ref<SceneObject> _lowPingLobby;   // why the last match was left
  Ref<SceneObject> _lowPingGame;

  void OnNoConnect(bool isActive);
  void OnLowPingLobby(bool isActive);
  void OnLowPingGame(bool isActive);
  /// Closes the screens that need the connection.
  void ButtonInActiveNoConnect();
  void ButtonInActiveLowPingLobby() { OnLowPingLobby(false); }

  void Wake() override;
  void Update() override;

 private:
  Routine ShowHint();

  RoutineHandle _coroutineNoConnect;
};

/// Lets some controls work only while connected, and shows some notices only while not.
class NoInternetHandlerUI : public Component {
 public:
  float startDelay = 2;
  float checkConnectionTime = 0.1f;
  bool diasableOnAwake = true;  // until the first check neither is there
  std::vector<Ref<Component>> objectsToDisable;
  std::vector<Ref<SceneObject>> objectsToEnable;

  void Wake() override;
  void OnEnable() override { StartRoutine(CheckConnection()); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  Routine CheckConnection();
  void Apply(bool areControlsOn, bool areNoticesOn);
};

/// During offline play it tries to connect again and again, and lights up while it cannot. It begins switched off.
class OfflineInternetChecker : public Component {
 public:
  Ref<Sprite> indicator;
  float checkRate = 2;

  void Wake() override;
  void Start() override;

 private:
  Routine ConnectLater();
  void StartChecker();
  Routine ShowConnection();

  RoutineHandle checker;
};

/// Gives up coming back into the match.
class butCancelRecconect : public Component {
 public:
  void OnClick();
};

/// Closes the notice that purchases cannot be restored without a connection. Players are told by
/// LoadPurchasesBlockScreen.
class ButHideNoInternet : public Component {
 public:
  void OnClick();
};
