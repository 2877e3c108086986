/*
 * Connects the room's clock with the rounds of a mode. Waking hooks up the clock and the events,
 * starting gives the clock its length and the callback that ends the game, and each frame the
 * round signal compares the room's state with the one it remembers and raises the start and end
 * events. The clock asks IsDecided whether points or a rule end the round early. The end itself
 * pays and shows the results before the mode's rules close the round.
 */
#include "match/rounds/GameModeControllerBase.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/deathmatch/LocalRound.h"
#include "match/objectives/GameTypeRulesController.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/PVPManager.h"
#include "match/rounds/RoomTimer.h"
#include "match/rounds/Verdict.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(GameModeControllerBase, Component) { FIELD(roomTimer); }

thread_local Event<> GameModeControllerBase::OnStartRound;
thread_local Event<> GameModeControllerBase::OnEndRound;

/// As is everybody who comes to the round. Meanwhile he may have fired, or crashed.
static void RefreshWhoWaited(PlayerBehavior& me) {
  if (!me.props->startPVP || me.isDead()) return;  // he appears anew
  me.FullHealthAndArmor();
  // Only a vehicle that belongs to this player's game is restored here, even if he sits in another
  // one.
  if (const Ref<EntityBehavior>& vehicle = me.CurrentCar(); vehicle && vehicle->isMine()) vehicle->FullHealthAndArmor();
  if (!me.isZombie) DeathMatchEquipManager::Instance().LoadWeapons();
}

void GameModeControllerBase::Wake() {
  // A timer set through the described field is kept. Otherwise one is added, so that the code
  // below can use it without a check.
  if (!roomTimer) roomTimer = object.Add<RoomTimer>();
  roomTimer->isDecided = [this] { return IsDecided(); };
  matchSettings = ManagerPVPLevels::MatchSettingsOfRoom();
  GameTypeRulesController::OnInitRule.Add(this, &GameModeControllerBase::SetGameTypeRuleSettings);
  OnStartRound.Add(this, [] {
    GameRoundStatistic::Reset();  // what he did while he waited is paid in no round
    if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) {
      me->BeginRound();
      RefreshWhoWaited(*me);
    }
    for (const Ref<PlayerBehavior>& player : GameController::Players())
      if (player->IsAway()) player->BeginRound();  // he cannot say so himself
  });
}

void GameModeControllerBase::SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule) {
  // Without a rule the settings are emptied, so that those of an earlier rule do not stay in
  // force.
  if (matchSettings) matchSettings->ruleSettings = rule ? std::optional(rule->settings) : std::nullopt;
}

void GameModeControllerBase::Start() {
  // Without map settings the clock gets no length and no callback here, and no victory points are
  // added.
  if (!matchSettings) return;
  const Ref<TDMinfoUI> info = GameInfoWindow::instance ? GameInfoWindow::instance->tdmInfoUI : nullptr;
  roomTimer->InitTimer(
      static_cast<float>(matchSettings->roundTime), [this](const Verdict& verdict) { EndGame(verdict); },
      info ? info->score->gameTimerUI : nullptr);
  object.Add<VictoryPointController>();
}

int GameModeControllerBase::PointsForKill(Team) const {
  return matchSettings ? matchSettings->VictoryPointForKill() : 0;
}

void GameModeControllerBase::Update() { _round.Follow(*roomTimer); }

bool GameModeControllerBase::IsDecided() const {
  if (!matchSettings || !_round.IsOn()) return false;
  // A limit of 0 or less switches off the end by points. With a limit of 50, the round is decided
  // once the best has 50 or more. The rule below can end it in either case.
  const int enough = matchSettings->VictoryPointForEarlyEndGame();
  const Ref<VictoryPointController>& points = VictoryPointController::instance;
  if (enough > 0 && points && points->MostPoints() >= enough) return true;
  return GameTypeRulesController::instance && GameTypeRulesController::instance->IsEarlyEndGame();
}

// --- The end ---

void GameModeControllerBase::EndGame(const Verdict& verdict) {
  DefaultGameMode& rules = GameController::instance->CurrentGameMode();
  LocalRound::Leave(verdict.MySide());
  Pay(verdict);
  ShowResult(verdict);
  LocalRound::ShowFinalLists(verdict);
  StartRoutine(CloseRound());
  // This has to come before EndRound, which hands a copy to the listeners; later they would get
  // the one made at the round's start, whose matchResult is Winner by default.
  rules.matchResultParams = verdict.MyResult();
  PVPManager::SendTDMStatistics();
  rules.EndRound();
}

void GameModeControllerBase::Pay(const Verdict& verdict) const { LocalRound::Pay(verdict); }

Routine GameModeControllerBase::CloseRound() {
  co_await Seconds(0.5);
  Close();
  LocalRound::Park();
}

void RoundSignal::Follow(const RoomTimer& timer) {
  // Nothing is remembered while results are awaited, so a change in the meantime is still seen as
  // one in a later frame.
  if (timer.HasResultsToCome()) return;
  // What is no flag says nothing: the points of the round would go with it.
  const std::string key = ToText(TypeCustomProperties::TimerStarted);
  // The last known state is the fallback for a value of the wrong type. A missing key counts as
  // off, unless the timer itself says it has started.
  const bool isOn = (Room::Has(key) && Room::Get(key, _isOn)) || timer.TimerIsStarted();
  // After a pause of the link, the end of one and the beginning of the next come at once.
  const double begun = Room::Get(ToText(TypeCustomProperties::RoomTimerStartTimer), _begun);
  // Both values are stored before any return, so that the next frame compares with this one. If
  // the round is on in both frames but its beginning has moved from 100 to 340, the end and then
  // the start are raised. If the round is off in both, a new beginning raises nothing.
  const bool isAnother = std::exchange(_begun, begun) != begun, wasOn = std::exchange(_isOn, isOn);
  if (wasOn == isOn && !(isOn && isAnother)) return;
  if (wasOn) GameModeControllerBase::OnEndRound();
  if (isOn) GameModeControllerBase::OnStartRound();
}
