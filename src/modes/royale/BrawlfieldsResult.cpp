// What the local player gets for a battle royale.

#include <algorithm>

#include "backend/cloud/GameServicesWrapper.h"
#include "backend/config/JSONManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/spectating/SpectatorController.h"
#include "engine/core/Clock.h"
#include "engine/maths/Maths.h"
#include "engine/network/Room.h"
#include "foundation/storage/StoreTransaction.h"
#include "hud/Showing.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/rounds/GameRoundStatistic.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/royale/UnfinishedRoyale.h"
#include "net/connection/NetworkSession.h"
#include "progression/levels/LevelManager.h"
#include "progression/rewards/RewardGenerator.h"
#include "social/party/PartyWatcher.h"
#include "world/map/MapWindow.h"

namespace {

/// While his side still fights.
int StandingPlace() { return std::max(PlayersAliveControll::instance->placeOfMySide, 2); }

// The caller lends the generator because Pay afterwards reads the shares for place, kills and
// damage from the same one.
Reward CashFor(int place, RewardGenerator& generator) {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  return generator.GetRewardCash(
      GameController::instance->curTypeGame, static_cast<float>(PlayersAliveControll::instance->startedCountForLabel),
      static_cast<float>(place), static_cast<float>(round.KillPerRound), round.DamagePerRound);
}

}  // namespace

// Can be called again and again: once paid, it returns at once. While the place is still open,
// because his side fights on, it pays nothing and only shows the waiting window, and not even that
// to somebody who is already watching.
void BrawlfieldsController::ResultMatch() {
  if (_isPaid || !Room::IsJoined()) return;
  if (playAlone) {
    MapWindow::HideWorldMap();  // it would cover the result
    if (GameInfoWindow::instance) GameInfoWindow::instance->SetRAVLOScroll(1, 1, 0, 0, 0, 0, 0);
    return;
  }
  if (const std::optional<int> place = MyPlace()) return Pay(*place);
  const bool isWatching = SpectatorController::instance && SpectatorController::instance->inSpectatorMode;
  if (!GameInfoWindow::instance || isWatching) return;
  MapWindow::HideWorldMap();
  GameInfoWindow::instance->SetRAVLOWaitOtherTeam();
}

// The order matters. If the last two sides fall together, both have kept place 2 from the last
// count, and HasMySideFallenLast lifts one of them to 1. A fallen side otherwise keeps its last
// count. Empty means that his side lives and others do too, so nothing is settled yet.
std::optional<int> BrawlfieldsController::MyPlace() const {
  const PlayersAliveControll& players = *PlayersAliveControll::instance;
  if (players.HasMySideFallenLast()) return 1;
  if (!players.IsMySideAlive()) return players.placeOfMySide;
  return players.CountPlayerOrTeam() == 1 ? std::optional(1) : std::nullopt;
}

// Settles what is still unpaid in a match that has started. A dead player takes the usual way
// through ResultMatch; a living one is paid only if the match is over, he was given up and no
// mates are active.
void BrawlfieldsController::CatchUp() {
  constexpr int placeAfterWinner = 2;
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!_start || _isPaid || !me) return;
  if (me->isDead()) {  // perhaps he lost his link before he had begun to watch
    LevelManager::SetAddExpirianceimmediately(true);
    PartyWatcher::Init();
    return ResultMatch();
  }
  const bool isOver = NetworkSession::GetCustomProperties<bool>(TypeCustomProperties::EndBrawlfield);
  const bool hasMates = PartyManager::instance && !PartyManager::instance->activePlayersInMyTeam().empty();
  if (isOver && _wasGivenUp && !hasMates) Pay(placeAfterWinner);  // else nobody has won but him
}

// Leaving alive never counts as a win: StandingPlace turns 0 or 1 into 2, while 7 stays 7.
void BrawlfieldsController::GiveUp() {
  if (_start && !_isPaid) Pay(StandingPlace());
}

// Keeps on record what he would get if he left now, and renews it until he is paid. Pay discards
// the record.
Routine BrawlfieldsController::KeepAccount() {
  constexpr double interval = 30;  // a write to the disk may hold up a frame
  while (!_isPaid) {
    RewardGenerator generator;
    Reward cash = CashFor(StandingPlace(), generator);
    Reward experience = generator.GetRewardExp(GameController::instance->curTypeGame, StandingPlace());
    for (Reward* reward : {&cash, &experience}) reward->rewardAmount = PartOf(reward->rewardAmount);
    UnfinishedRoyale::Keep(cash, experience);
    // HasFought raises PartTaken to 1 at once. After 45 seconds without a fight the record holds a
    // quarter, so waiting out the interval could leave it far too low.
    const bool hadFought = HasFought();  // a first blow brings the most
    const double next = Clock::GameTime() + interval;
    co_await Until{[=, this] { return HasFought() != hadFought || Clock::GameTime() > next; }};
  }
}

// Pays a fallen player the place his side holds at this moment, though his mates may still improve
// it. _isPaid then shuts out a second payment. Place 0 means that the survivors have not been
// counted yet.
void BrawlfieldsController::PayBeforeMates() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const int place = PlayersAliveControll::instance->placeOfMySide;
  const bool isOut = me && (me->isDead() || me->waitingResurrection);
  if (place > 0 && !_isPaid && !playAlone && !testModeRAVLO() && isOut) Pay(place);
}

// Taking a hit counts as much as dealing damage.
bool BrawlfieldsController::HasFought() const {
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  return round.DamagePerRound > 0 || round.WasHit;
}

bool BrawlfieldsController::HasMetSomebody() const { return _hasSomebodyDied || HasFought(); }

// Without a fight the share grows with time: 45 seconds give 0.25, and 180 or more give 1. Thus an
// amount of 100 becomes 25 in PartOf after 45 seconds.
float BrawlfieldsController::PartTaken() const {
  constexpr float secondsForAll = 180;
  return HasFought() ? 1 : Clamp01(_secondsPlayed / secondsForAll);
}

int BrawlfieldsController::PartOf(int amount) const { return Rounded(static_cast<float>(amount) * PartTaken()); }

// All payments come through here, and each caller checks _isPaid first. The transaction lives
// until the function returns, so it spans both the forgetting of the record and the payout.
void BrawlfieldsController::Pay(int place) {
  const StoreTransaction transaction;
  UnfinishedRoyale::Forget();
  // Set before the early return below, so that a match without a reward is closed as well and
  // KeepAccount stops writing.
  _isPaid = true;
  MapWindow::HideWorldMap();
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  const TypeGame type = GameController::instance->curTypeGame;
  const int started = PlayersAliveControll::instance->startedCountForLabel;
  // A win in which nobody died and no blow fell earns nothing; the window shows first place with
  // zeros.
  if (playAlone || (place == 1 && !HasMetSomebody())) {
    if (GameInfoWindow::instance) GameInfoWindow::instance->SetRAVLOScroll(1, started, 0, 0, 0, 0, 0);
    return;
  }
  RewardGenerator generator;
  const Reward cash = CashFor(place, generator);
  if (DeathWindowManager::instance) DeathWindowManager::instance->HideWindow();
  const Ref<GameInfoWindow> window = GameInfoWindow::instance;
  // Only the place's share and the experience are scaled by PartOf here; the shares for kills and
  // damage are shown whole.
  if (window)
    window->SetRAVLOScroll(place, started, PartOf(generator.PlaceCash), generator.KillCash, generator.DamageCash,
                           round.KillPerRound, PartOf(generator.GetRewardExp(type, place).rewardAmount));
  LocalRound::PayOut(place, std::nullopt, cash);
  if (window) SetShown(window->levelUI, true);
  OnRoundEndResultParams({.typeGame = TypeGame::Brawlfields,
                          .place = place,
                          .matchResult = place == 1 ? TDMResult::Winner : TDMResult::Loser});
  ReportAchievements(place);
}

// Reached only at the end of a paid match. Place 1 unlocks both achievements, places 2 to 5 only
// the first.
void BrawlfieldsController::ReportAchievements(int place) const {
  constexpr int placeForFirst = 5, placeForSecond = 1;
  const auto unlock = [](const char* achievement) { GameServicesWrapper::UnlockAchievement(achievement, [](bool) {}); };
  if (place <= placeForFirst) unlock("royale_place");
  if (place == placeForSecond) unlock("royale_win");
  const int now = JSONManager::Instance().GetServerTime();
  // A start of 0 or one not before the server's time adds nothing. Whole minutes count: 659
  // seconds add 10.
  if (0 < timeStartGame && timeStartGame < now)
    GameServicesWrapper::IncrementAchievement("royale_minutes", (now - timeStartGame) / 60, [](bool) {});
}
