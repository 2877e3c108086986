#include "match/rounds/GameModeControllerBase.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(GameModeControllerBase, Component) { FIELD(roomTimer); }

thread_local Event<> GameModeControllerBase::OnStartRound;
thread_local Event<> GameModeControllerBase::OnEndRound;

void GameModeControllerBase::Wake() {
  if (!roomTimer) roomTimer = object.Add<RoomTimer>();
  roomTimer->isDecided = [this] { return IsDecidedBySomebody(); };
  matchSettings = ManagerPVPLevels::MatchSettingsOfRoom();
  GameTypeRulesController::OnInitRule.Add(this, &GameModeControllerBase::SetGameTypeRuleSettings);
}

void GameModeControllerBase::SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule) {
  if (matchSettings) matchSettings->ruleSettings = rule ? std::optional(rule->settings) : std::nullopt;
}

void GameModeControllerBase::Start() {
  if (!matchSettings) return;
  const Ref<TDMinfoUI> info = GameInfoWindow::instance ? GameInfoWindow::instance->tdmInfoUI : nullptr;
  roomTimer->InitTimer(
      static_cast<float>(matchSettings->roundTime), [this] { EndGame(); }, info ? info->score->gameTimerUI : nullptr);
  object.Add<VictoryPointController>();
}

void GameModeControllerBase::Update() {
  const bool isPlaying = PlayerBehavior::MyPlayer() && NetPlayer::Me().Get<bool>(PlayerPropsKeys::startPVP);
  if (isPlaying && !roomTimer->tmpBlocked && IsDecided()) roomTimer->EndTimerImmidetly();

  // What is no flag says nothing: the points of the round would go with it.
  const std::string key = ToText(TypeCustomProperties::TimerStarted);
  SetRoundIsStarted((Room::Has(key) && Room::Get(key, _roundIsStarted)) || roomTimer->TimerIsStarted());
}

/// By the points that this game knows of.
bool GameModeControllerBase::IsDecidedBySomebody() const {
  const int enough = matchSettings ? matchSettings->VictoryPointForEarlyEndGame() : 0;
  const Ref<VictoryPointController>& points = VictoryPointController::instance;
  return IsDecided() || (enough > 0 && points && points->MostPoints() >= enough);
}

bool GameModeControllerBase::IsDecided() const {
  if (!matchSettings || !_roundIsStarted) return false;
  const int enough = matchSettings->VictoryPointForEarlyEndGame();
  if (enough > 0 && VictoryPointManager::Instance().GetVictoryPoint(GetParticipant()) >= enough) return true;
  return GameTypeRulesController::instance && GameTypeRulesController::instance->IsEarlyEndGame();
}

void GameModeControllerBase::SetRoundIsStarted(bool isStarted) {
  if (std::exchange(_roundIsStarted, isStarted) == isStarted) return;
  if (isStarted) OnStartRound();
  else OnEndRound();
}
