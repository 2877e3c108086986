#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Value.h"
#include "foundation/Team.h"
#include "match/rounds/MatchResultParams.h"
#include "match/rounds/PlayerInfoPanelParams.h"

class GameWindow;
class Label;
class LabelCountPlayerToStart;
class MechdropUI;
class TDMBarTimer;
class TDMinfoUI;
struct Reward;

/// The screen before a round and after it. What stands in it is a `GameWindow` of the game type; whatever that is told
/// before it is there, it gets when it comes.
class GameInfoWindow : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<GameInfoWindow> instance;

  Ref<SceneObject> holder;  // shown while the window is
  Ref<SceneObject> hidebutton, restartButton, lobbyButton, KastilButtonObject;
  Ref<SceneObject> loadAnimation, moneyPanel, levelUI;
  Ref<LabelCountPlayerToStart> labelToStart;

  // In view during a round, below one object:
  Ref<SceneObject> standing;
  Ref<MechdropUI> mechdropUI;
  Ref<TDMinfoUI> tdmInfoUI;
  Ref<TDMBarTimer> timerBar;

  bool startWindowHided = false;   // the round was begun from the window, which does not come up for it again
  bool refreshLeaderboard = true;  // else the lists stay as they are
  bool roundEnded = false;         // from the end window until the next round

  void ShowStartGameWindow();
  /// That of his side, where each has its own.
  void ShowEndGameWindow(Team side = Team::None);
  /// A round begins.
  void HideInterface();
  void TurnLoadAnimation(bool isOn);
  void ShowMechdropInfo(bool show);
  void ShowTDMInfo(bool show);
  void KastilSetActiveButtonTimer(bool active);
  void ShowMiniMap();
  /// For the first seconds of a round.
  bool HoldsMapBack() const;

  // --- For the window that is there, or comes next ---
  /// A later one takes the place of one that still waits.
  void UpdateScrollForCurrentGameMode();
  void ShowLists(const std::string& pointsTerm, const std::vector<PlayerInfoPanelParams>& mine,
                 const std::optional<std::vector<PlayerInfoPanelParams>>& others);
  void ShowReward(const std::vector<Reward>& rewards);
  void SetPlayerInfo(const ValueList& values);
  void ShowResult(TDMResult result);
  void SaveMatchResult(TDMResult result);
  void ShowScore(int ours, int theirs);

  // --- Its buttons ---
  /// Begins the round.
  void Hide();
  void RestartGame();
  void BackToLobby();
  void PlayAlone();
  void KastilStartTimer();

  // --- Battle royale ---
  void SetRAVLOScroll(int myPlace, int countPlayerStarted, int placeCash, int killCash, int damageCash, int kills,
                      int expReward);
  void SetRAVLOWaitOtherTeam();
  void EnterSpectatorMode();
  void OnExitSpectatorMode();

  void Wake() override;

 private:
  using Request = std::function<void(GameWindow&)>;

  void ShowHolder(bool isShown);
  void ShowEndButtons();
  void ShowRoyaleWindow(ValueList values);
  void Receive(GameWindow& window);
  RoutineHandle Defer(Request request);
  Routine WaitForWindow(Request request);
  static float CameraDelay();

  double _mapSince = 0;
  Ref<GameWindow> _currentWindow;
  bool _loadWindow = false;
  RoutineHandle _updateLeaderboard;
};

/// Says in a word how the team's match has ended.
class GameResultWindow : public Component {
 public:
  Ref<SceneObject> baseCaptured;
  Ref<Label> _resultMatch;

  bool showing = false;

  void Show();
  void ShowReward() { object.SetActive(true); }
  void Hide() { object.SetActive(false); }
  void SetResult(TDMResult result);

  void OnDisable() override { showing = false; }
};
