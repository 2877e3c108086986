#include "match/objectives/GameTypeRulesController.h"

#include <algorithm>

#include "backend/loading/SceneLoadBar.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/Team.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/messages/GoalCard.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/GameModeControllerBase.h"
#include "match/rounds/RoomTimer.h"
#include "match/teams/SpawnPointChief.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(GameTypeRulesBase, Component) {
  FIELD(settings);
  FIELD(goal).Term();
}
DESCRIBE(GameTypeRulesKills, GameTypeRulesBase) {}
DESCRIBE(GameTypeRulesController, Component) {}

thread_local Ref<GameTypeRulesController> GameTypeRulesController::instance;
thread_local Event<const Ref<GameTypeRulesBase>&> GameTypeRulesController::OnInitRule;

// --- A rule ---

/// With the side on which he is to do something.
static bool IsInTheRound() {
  if (TDMManager::isTeamGameType() && TDMManager::MyTeam() == Team::None) return false;
  const bool isLoading = SceneLoadBar::instance && SceneLoadBar::instance->object.IsActive();
  return !isLoading && PlayerBehavior::MyPlayer() && NetPlayer::Me().Get<bool>(PlayerPropsKeys::startPVP);
}

/// The room's own are the master's. One of a guest would hear of captures and count points, like them.
void GameTypeRulesBase::Wake() {
  if (const Ref<NetView> view = object.Find<NetView>(); view && view->Creator() != 0) Destroy(object);
}

void GameTypeRulesBase::Start() {
  if (GameTypeRulesController::instance) GameTypeRulesController::instance->ChooseRule();
  if (Goal().empty() || !GoalCard::instance) return;
  When(this, &IsInTheRound, [this] {
    if (!IsReplaced()) GoalCard::instance->Show(ScriptLocalization::Get(Goal()));
  });
}

void GameTypeRulesBase::OnDestroy() {
  if (GoalCard::instance) GoalCard::instance->Hide();  // else the rest of it would begin the next round
  const Ref<GameTypeRulesController>& controller = GameTypeRulesController::instance;
  if (controller && controller->CurrentRule().Get() == this) controller->ChooseRule();
}

bool GameTypeRulesBase::IsReplaced() const {
  const Ref<GameTypeRulesController>& controller = GameTypeRulesController::instance;
  return controller && controller->CurrentRule() && controller->CurrentRule().Get() != this;
}

std::string GameTypeRulesKills::Goal() const {
  const std::string term = Join("Tasks/", GameController::instance->curTypeGame);
  return ScriptLocalization::GetOr(term, "").empty() ? "" : term;
}

// --- Which one is in force ---

void GameTypeRulesController::Start() {
  instance = this;
  _matchSettings = ManagerPVPLevels::MatchSettingsOfRoom();
  StartRoutine(DrawFirstRule());
  GameModeControllerBase::OnEndRound.Add(this, [this] {
    if (!RoomTimer::RoomSaysStarted()) ReinitRule();  // else he has been away, and the others play the next one
  });
  NetworkSession::OnCreateAllPlayer.Add(this, &GameTypeRulesController::KeepRule);
  Room::masterChanged.Add(this, [this](NetPlayer&) {  // the one before may have left before he drew it
    if (!NetworkSession::IsReconnect()) StartRoutine(DrawFirstRule());
  });
}

/// All matches on the map share its settings.
void GameTypeRulesController::OnDestroy() {
  if (_matchSettings) _matchSettings->ruleSettings.reset();
}

/// Where the lead was passed on just then, two masters have drawn one each: all games keep the same.
void GameTypeRulesController::ChooseRule() {
  const std::vector<Ref<GameTypeRulesBase>> rules = Scenes::FindAll<GameTypeRulesBase>();
  const auto number = [](const Ref<GameTypeRulesBase>& rule) {
    const Ref<NetView> view = rule->object.Find<NetView>();
    return view ? view->number : 0;
  };
  const Ref<GameTypeRulesBase> chosen = rules.empty() ? nullptr : std::ranges::max(rules, {}, number);
  for (const Ref<GameTypeRulesBase>& rule : rules)
    if (rule != chosen && Room::IsMaster()) Network::Destroy(rule->object);
  if (chosen != _currentRule) SetCurrentRule(chosen);
}

void GameTypeRulesController::SetCurrentRule(const Ref<GameTypeRulesBase>& rule) {
  if (SpawnPointChief::instance) SpawnPointChief::instance->ClearRulePoint();  // those of the rule before
  _currentRule = rule;
  if (rule) _lastRule = rule->object.name.substr(0, rule->object.name.find('('));  // a copy of that template
  OnInitRule(rule);
  if (!_matchSettings) return;
  _matchSettings->ruleSettings = rule ? std::optional(rule->settings) : std::nullopt;
  if (const int enough = _matchSettings->VictoryPointForEarlyEndGame(); enough > 0)
    VictoryPointManager::Instance().maxPoint = enough;
}

/// A room that stood empty has kept its rule, which comes right after the own character.
Routine GameTypeRulesController::DrawFirstRule() {
  co_await Until{[] { return bool(PlayerBehavior::MyPlayer()); }};
  co_await NextFrame();
  if (!_currentRule) InitRule();
}

/// A room that had to be made anew knows nothing of it.
void GameTypeRulesController::KeepRule() {
  if (_currentRule || _lastRule.empty() || !Room::IsMaster()) return;
  Network::CreateForRoom("GameTypeRules/" + _lastRule, {}, Quaternion::Identity);
}

void GameTypeRulesController::InitRule() {
  if (!Room::IsMaster() || !_matchSettings || _matchSettings->rules.empty() || settings::offlineMode()) return;
  Network::CreateForRoom("GameTypeRules/" + ZAVExtensions::RandomElement(_matchSettings->rules), {},
                         Quaternion::Identity);
}

/// Also one that an earlier master has left behind. In the other games it ends with its object.
void GameTypeRulesController::DestoryRules() {
  for (const Ref<GameTypeRulesBase>& rule : Scenes::FindAll<GameTypeRulesBase>()) Network::Destroy(rule->object);
  SetCurrentRule(nullptr);
}

/// When the room says that the round is over: the master may only watch it.
void GameTypeRulesController::ReinitRule() {
  if (!Room::IsMaster()) return;
  DestoryRules();
  InitRule();
}
