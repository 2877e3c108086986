/*
 * Runs a round in which humans who die change sides. Wake adds the helpers to the same scene
 * object and subscribes to the events; a death moves the victim to Team::One, at once on his own
 * client and through the master for the room. A routine that ticks every half second repeats moves
 * that may have been lost and ends the round when one side is empty. CheckWinner then settles who
 * has won, and payment and results follow from the verdict. What these steps share lies in
 * InfectionRound.
 */
#include "modes/zombies/ZombieController.h"

#include <algorithm>

#include "combatants/looks/PlayerSounds.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Network.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/windows/GameInfoWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameRoundStatistic.h"
#include "match/rounds/RoomTimer.h"
#include "match/rounds/Verdict.h"
#include "modes/zombies/TeamControllerForZombie.h"
#include "modes/zombies/ZombieForm.h"
#include "modes/zombies/ZombieModePlayerStatistics.h"
#include "modes/zombies/ZombieSettings.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/PlayerPropsKeys.h"
#include "progression/rewards/RewardGenerator.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(InfectionStart, CheckTimerTeamBaseControll) {}

DESCRIBE(ZombieController, GameModeControllerBase) {
  FIELD(_soloPlayer);
  REMOTE(UseBoost, From::Master);
}

thread_local Ref<ZombieController> ZombieController::instance;

static constexpr float watchInterval = 0.5f;

void ZombieController::Wake() {
  // In other modes it stops before instance points here, so OnEnable switches the component off
  // again whenever something enables it.
  if (!GameController::IsPlaying(TypeGame::Zombie)) return SetEnabled(false);
  const ZombieSettings& settings = *ZombieSettings::Instance();
  instance = this;
  GameModeControllerBase::Wake();
  roomTimer->VisibleRoomByTimer(false);
  start = object.Add<InfectionStart>();
  start->timeFindPlayers = settings.timeForStartRound;
  start->minPlayerCountOneTeam = settings.minPlayerCountOneTeam;
  start->minPlayerCountTwoTeam = settings.minPlayerCountTwoTeam;
  teamController = object.Add<TeamControllerForZombie>();
  teamController->SetMaxCountInEachTeam(settings.maxPlayerInOneTeam, settings.maxPlayerInTwoTeam);
  if (const Ref<NetView> view = object.Find<NetView>()) view->streamed.push_back(teamController);
  ZombieForm& form = object.Add<ZombieForm>();
  form.hasGrenades = form.hasGoldenHands = form.isPackLimited = false;
  // ZombieForm::Wake sets a nature of its own, so this has to come after the form was added.
  form.nature = settings.buffForInfected;

  StartRoutine(WatchTeams());
  PlayerBehavior::OnDead.Add(this, &ZombieController::KillPlayer);
  PlayerBehavior::OnTeamChange.Add(this, &ZombieController::OnPlayerChangeTeam);
  RoomTimer::judging.Add(this, &ZombieController::CheckWinner);
  NetworkSession::OnDisconnect.Add(this, [this] { infected.clear(); });  // their numbers are those of the lost room
  // The cast reaches the base part alone: all that InfectionRound holds is reset together,
  // including fields added to it later, while start, teamController and _soloPlayer stay.
  OnStartRound.Add(this, [this] { static_cast<InfectionRound&>(*this) = {}; });
}

void ZombieController::OnEnable() {
  if (instance.Get() != this) SetEnabled(false);
}

void ZombieController::Start() {
  GameModeControllerBase::Start();
  Join();
}

void ZombieController::OnDestroy() { TDMManager::SetMyTeam(Team::None); }

Participant ZombieController::GetParticipant() const { return MatchTeam{TDMManager::MyTeam()}; }

int ZombieController::CountTeam(Team team) const { return teamController->CountTeam(team); }

// --- The beginning ---

void ZombieController::Join() {
  if (RoomTimer::IsRoundRunning()) TDMManager::SetStartPVP(true);
  else start->Restart();
}

void InfectionStart::Restart() {
  if (RoomTimer::instance->TimerIsStarted()) return GoToAnotherRoom();
  CheckTimerTeamBaseControll::Restart();
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->canRespawnNow = true;
}

/// All have met while they waited: now each begins on his own side.
void InfectionStart::StartGame() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->FirstSpawn(0);
}

// --- Infection ---

/// In every game, for every death.
void ZombieController::KillPlayer(PlayerBehavior& dead) {
  // A zombie who dies stays what he is, so a second report of the same death ends here once the
  // victim has changed sides.
  if (!RoomTimer::IsRoundRunning() || ZombieSettings::Instance()->dontChangeTeam || dead.localTeam() != Team::Two)
    return;
  _showInfo = true;
  // Written down before the test for the master, so that every client has the list from which
  // WatchTeams repeats the change.
  infected[dead.ownerId()] = dead.GetIdParticipant();
  if (&dead == PlayerBehavior::MyPlayer().Get()) InfectMe(dead);
  if (!Room::IsMaster()) return;
  teamController->ChangeTeamFromMaster(dead.ownerId(), dead.GetIdParticipant(), Team::One);
  // Below the test for the master, or each client would add a pickup of its own for the same
  // death.
  Network::CreateForRoom(ZombieSettings::PATH_ZOMBIE_BUFF, dead.object.Position(), dead.object.Rotation());
}

void ZombieController::InfectMe(PlayerBehavior& me) {
  // These marks are set before he changes sides, because Pay divides the round by them. With 3
  // kills now and 5 at the end, he is paid for 3 as a human and for 5 - 3 = 2 as a zombie.
  ZombieModePlayerStatistics::SetSurvivedTime(Network::Time(), Team::Two);
  ZombieModePlayerStatistics::Instance().wasInfected = true;
  _killPerRound = GameRoundStatistic::Instance().KillPerRound;
  _damagePerRound = GameRoundStatistic::Instance().DamagePerRound;
  teamController->UpdateTeamPlayer(me, Team::One);
  teamController->StopReadMyTeam = true;  // the master may not have heard of it yet
}

void ZombieController::OnPlayerChangeTeam(PlayerBehavior&) {
  const int zombies = CountTeam(Team::One), humans = CountTeam(Team::Two);
  if (zombies == countInOneTeam && humans == countInTwoTeam) return;
  countInOneTeam = zombies;
  countInTwoTeam = humans;
  // The flag is taken back only while both sides have somebody, so the death of the last human
  // announces nothing. With 1 zombie and 3 humans, one death makes it 2 and 2, and that is told
  // once.
  if (zombies > 0 && humans > 0 && std::exchange(_showInfo, false)) TellWhoIsLeft();
}

void ZombieController::TellWhoIsLeft() const {
  const Team mine = TDMManager::MyTeam();
  if (!GameplayNotificationController::instance || (countInTwoTeam == 1 && mine == Team::None)) return;
  // With one human left the text depends on who reads it: the zombies are told of him, and he is
  // told that he is the last. A reader without a team fits neither and was turned away above.
  const char* term = countInTwoTeam > 1 ? "Zombies/Left" : mine == Team::One ? "Zombies/OneLeft" : "Zombies/LastHuman";
  GameplayNotificationController::instance->AddTopNotification(
      Fill(ScriptLocalization::Get(term), {ToText(countInOneTeam), ToText(countInTwoTeam)}), 0,
      TypeOfNotification::Default);
}

void ZombieController::SendWhoUseBonuse(int view) { object.Find<NetView>()->Call("UseBoost", To::All, view); }

void ZombieController::UseBoost(int view) {
  const Ref<PlayerBehavior> player = GameController::instance->FindPlayerViewId(view);
  if (!player) return;
  // The boost is applied by the client whose player took it; the others just hear him.
  if (player == PlayerBehavior::MyPlayer()) ZombieForm::instance->UseBonuse();
  else if (player->soundsManager) player->soundsManager->ZombieBuff();
}

// --- The end ---

Routine ZombieController::WatchTeams() {
  for (;;) {
    co_await Seconds(watchInterval);
    if (!RoomTimer::IsRoundRunning()) {
      LeaveLeadToWhoWaits();
      if (HasMissedRound()) start->Restart();
      continue;
    }
    GameModeControllerBase::Update();  // it may have begun in this frame
    LeaveIfAllRest();
    // CheckWinner measures from these times how long somebody has been away.
    for (const Ref<PlayerBehavior>& player : GameController::Players())
      if (!player->IsAway()) lastThere[player->ownerId()] = Network::Time();
    // The master who heard of a death may have left before he could say so.
    for (const auto& [number, id] : infected) teamController->ChangeTeamFromMaster(number, id, Team::One);
    if (!IsOneSideEmpty()) continue;
    zombieWin = CountTeam(Team::Two) == 0;
    co_await Seconds(0.5);
    // The timer may have run out during the pause, and a round that is over must not be ended
    // again.
    if (RoomTimer::IsRoundRunning()) roomTimer->EndTimerImmidetly();
  }
}

/// Without a zombie that comes for them, the others have nobody to play with. While one hunts, another may lie in wait.
void ZombieController::LeaveIfAllRest() {
  // The time grows by 0.5 a tick while the player here could hunt and no living zombie has gone
  // further than 1 from his noted place; at 40.5 he leaves the match. The place moves only when
  // that distance is passed, so slow steps add up: at 0.3 a tick the fourth makes 1.2 and counts
  // as coming forward.
  constexpr float patience = 40, step = 1;
  for (const Ref<PlayerBehavior>& zombie : TeamController::GetListPlayer(Team::One)) {
    const Vector3 place = zombie->object.Position();
    if (zombie->isDead()) restingPlaces.erase(zombie->ownerId());  // he wakes elsewhere, and may sleep on
    else if (Vector3& last = restingPlaces.try_emplace(zombie->ownerId(), place).first->second;
             Distance(last, place) > step) {
      last = place;
      restingTime = 0;
    }
  }
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const bool canHunt = me && me->localTeam() == Team::One && !me->isDead() && me->MayMove() && !roomTimer->tmpBlocked;
  // Time in which he could not have hunted is not merely left out: the count begins again from
  // zero.
  restingTime = canHunt ? restingTime + watchInterval : 0;
  if (restingTime > patience) NetworkSession::instance->LeaveIdleMatch();
}

/// It was on as he came, and over before he was in it.
bool ZombieController::HasMissedRound() const {
  return Room::IsJoined() && !start->IsGathering() && !roomTimer->TimerIsStarted() && !roomTimer->tmpBlocked;
}

void ZombieController::LeaveLeadToWhoWaits() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!Room::IsJoined() || !Room::IsMaster() || !me || me->props->startPVP) return;
  const auto waits = [](const auto& player) {
    return !player->IsAway() && player->template Get<bool>(PlayerPropsKeys::startPVP);
  };
  const std::vector<Ref<NetPlayer>> players = Room::Players();
  // The first in the room's list who is connected and ready takes over; if there is none, the lead
  // stays here.
  if (const auto next = std::ranges::find_if(players, waits); next != players.end()) Room::SetMaster(**next);
}

bool ZombieController::IsOneSideEmpty() const {
  // Anybody but the master needs a team of his own before the counts are believed. The comparison
  // below holds when exactly one side is empty: 3 and 0 end the round, while 0 and 0, with no
  // sides drawn yet, do not.
  const bool knowsAll = teamController->FindAllPlayer() && (Room::IsMaster() || TDMManager::MyTeam() != Team::None);
  return !_soloPlayer && knowsAll && !NetworkSession::AwaitsOthers() &&
         (CountTeam(Team::One) == 0) != (CountTeam(Team::Two) == 0);
}

/// Whom nobody could infect for long has not held out.
void ZombieController::CheckWinner() {
  constexpr double longest = 10;
  const std::vector<Ref<PlayerBehavior>> humans = TeamController::GetListPlayer(Team::Two);
  const auto isGone = [&](const auto& human) {
    return human->IsAway() && lastThere[human->ownerId()] < Network::Time() - longest;
  };
  // A human is gone if he is away and was last seen more than 10 seconds ago: at 500, one seen at
  // 485 is gone and one seen at 495 is not. One who was never noted reads as 0. With no humans at
  // all the test holds too, so the zombies win.
  if (CountTeam(Team::One) > 0 && std::ranges::all_of(humans, isGone)) zombieWin = true;
  VictoryPointManager::Instance().AddVictoryPoint(MatchTeam{zombieWin ? Team::One : Team::Two}, 1);
}

void ZombieController::EndGame(const Verdict& verdict) {
  start->EndGame();
  GameModeControllerBase::EndGame(verdict);
  if (!Room::IsMaster()) return;
  AnalyticsWrapperStatistic::SendZombiModeMatchResult(
      NetworkSession::GetCustomProperties<std::string>(TypeCustomProperties::NameLevel), verdict.winner == Team::One);
  AnalyticsWrapperStatistic::SendTimeByMatch(ToText(TypeGame::Zombie),
                                             Rounded(static_cast<float>(verdict.end - verdict.round)));
}

/// What he has done as a human counts in full, and so does the time for which he has been one.
void ZombieController::Pay(const Verdict& verdict) const {
  ZombieModePlayerStatistics::SetSurvivedTime(verdict.end, verdict.MySide());
  const ZombieSettings& settings = *ZombieSettings::Instance();
  const GameRoundStatistic& round = GameRoundStatistic::Instance();
  const ZombieModePlayerStatistics& mine = ZombieModePlayerStatistics::Instance();
  Reward cash = RewardGenerator().GetRewardCash(
      settings.RewardsOf(verdict.MySide()).GetRewardInfo(TypeGame::Zombie), static_cast<float>(verdict.PlayerCount()),
      0, static_cast<float>(round.KillPerRound - _killPerRound), round.DamagePerRound - _damagePerRound);
  // The cut comes before the human's share is added, so it touches just what was earned since the
  // infection. Who was never infected has marks of 0: the call above covers his whole round,
  // uncut.
  if (mine.wasInfected) cash.rewardAmount = Truncated(static_cast<float>(cash.rewardAmount) * settings.percentPenalty);
  const RewardConfig::RewardInfo human = settings.RewardsOf(Team::Two).GetRewardInfo(TypeGame::Zombie);
  cash.rewardAmount += RewardGenerator::GetRewarForKill(human, static_cast<float>(_killPerRound)) +
                       RewardGenerator::GetRewardForDamage(human, _damagePerRound) +
                       Truncated(mine.surviveTimeInSeconds * settings.cashForSurvive);
  LocalRound::Pay(verdict, cash);
}

void ZombieController::ShowResult(const Verdict& verdict) const {
  const Ref<GameInfoWindow>& window = GameInfoWindow::instance;
  if (!window) return;
  const ZombieModePlayerStatistics& mine = ZombieModePlayerStatistics::Instance();
  window->SetPlayerInfo({mine.wasInfected, ZAVUtils::ConvertSecondsToTime(mine.surviveTimeInSeconds)});
  window->ShowResult(verdict.ResultOf(Team::One));  // of the zombies
}

void ZombieController::Close() {
  // Must be lifted before the teams are drawn again, or the player here would keep the side on
  // which he ended.
  teamController->StopReadMyTeam = false;
  if (!RoomTimer::RoomSaysStarted()) teamController->DrawAnew();  // else the others are playing
}
