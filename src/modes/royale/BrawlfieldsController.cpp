/*
 * Leads a battle royale from the waiting room into the match. Wake settles the limits and listens
 * to room and players, Restart prepares zone, plane and air drops, and StartGame fixes the moment
 * of the start and sets everything moving. The master writes that moment into the room. From then
 * on Update hands out the seconds since the start through onTimeTick, which the air drops follow.
 * The test scene goes through StartTest instead, which has a tick but no start of a match.
 */
#include "modes/royale/BrawlfieldsController.h"

#include <algorithm>

#include "backend/config/JSONManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "devtools/testing/TestSceneController.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/ZAVUtils.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/status/ZoneIndicatorController.h"
#include "hud/windows/GameInfoWindow.h"
#include "inventory/chests/ChestController.h"
#include "match/GameController.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/royale/AirDropController.h"
#include "modes/royale/PlaneController.h"
#include "modes/royale/PlayersAliveControll.h"
#include "modes/royale/UnfinishedRoyale.h"
#include "modes/zone/KillSphere.h"
#include "net/connection/NetworkSession.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/maps/MatchSettings.h"
#include "social/party/PartyManager.h"
#include "social/party/PartyWatcher.h"

DESCRIBE(BrawlfieldsController, CheckTimerBaseController) {
  FIELD(killSphere);
  FIELD(zoneIndicatorController);
  FIELD(gravityWithParachute);
}

thread_local Ref<BrawlfieldsController> BrawlfieldsController::instance;
thread_local Event<const MatchResultParams&> BrawlfieldsController::OnRoundEndResultParams;
thread_local int BrawlfieldsController::overrideMinPlayersCount = 0;
thread_local int BrawlfieldsController::overrideMinPartyCount = 0;

bool BrawlfieldsController::testModeRAVLO() { return settings::isTestScene; }

bool BrawlfieldsController::IsForParties() {
  // The room's setting alone doesn't decide: isEachForHimself overrules it for the game that has
  // set it.
  return NetworkSession::GetCustomProperties<bool>(TypeCustomProperties::IsPartyRoom) &&
         !(instance && instance->isEachForHimself);
}

std::optional<double> BrawlfieldsController::StartOfMatch() { return instance ? instance->_start : std::nullopt; }

void BrawlfieldsController::Wake() {
  instance = this;
  matchSettings = ManagerPVPLevels::MatchSettingsOfRoom();
  if (testModeRAVLO()) {
    minPlayerCount = 1;
    timeFindPlayers = timeFinalCountdown = 0;
  }
  // Comes after the test scene's values, so an override wins over them. It also cuts the final
  // countdown to 1.
  if (overrideMinPlayersCount > 0) {
    minPlayerCount = overrideMinPlayersCount;
    timeFinalCountdown = 1;
  }
  if (overrideMinPartyCount > 0) minPartyCount = overrideMinPartyCount;
  GameTypeRulesController::OnInitRule.Add(this, &BrawlfieldsController::SetGameTypeRuleSettings);
  // Covers a master who left before he had written the start: whoever follows him writes it from
  // his own _start.
  NetworkSession::OnChangeMaster.Add(this, [this](NetPlayer&) { TellStart(); });
  NetworkSession::OnCreateAllPlayer.Add(this, &BrawlfieldsController::CatchUp);
  Network::roomJoined.Add(this, [this] {  // else his former self still stands there
    // After a return, an entry with the same user id beside his own means that the room still held
    // his place. Without one the flag is set.
    _wasGivenUp = std::ranges::none_of(Room::Players(), [](const Ref<NetPlayer>& player) {
      return !player->IsMe() && player->UserId() == NetPlayer::Me().UserId();
    });
  });
  PlayerBehavior::OnDead.Add(this, [this](PlayerBehavior& player) {
    // His own death is left out, because the flag is to show that others were there.
    if (&player != PlayerBehavior::MyPlayer().Get()) _hasSomebodyDied = true;
  });
  GameController::OnExitToMenu.Add(this, &BrawlfieldsController::PayBeforeMates);
  GameController::OnRemovePlayer.Add(this, [this](PlayerBehavior&) {
    constexpr float pause = 2;  // who is back from a broken link has another character in a moment
    if (PartyWatcher::CheckInstance()) Later(this, pause, [this] { UpdateTeamInfo(); });
  });
}

void BrawlfieldsController::OnDestroy() {
  // Overrides hold for one controller only and would otherwise reach into the next match.
  overrideMinPlayersCount = overrideMinPartyCount = 0;
  PartyWatcher::RemoveSettings();
  // Leaving the scene drops what was kept for the next start. When the application quits, it has
  // to stay, as that next start is what it is for.
  if (!Application::IsQuitting()) UnfinishedRoyale::Forget();  // a phone may close the game in good order, too
}

void BrawlfieldsController::SetGameTypeRuleSettings(const Ref<GameTypeRulesBase>& rule) {
  if (matchSettings) matchSettings->ruleSettings = rule ? std::optional(rule->settings) : std::nullopt;
}

// --- Before the match ---

void BrawlfieldsController::Restart() {
  // The test scene has no zone to ask for. The air drops below can be requested before the stages
  // are known, since their routine waits for them.
  if (!testModeRAVLO()) killSphere->GetSphereSettings();
  PlaneController::instance->GenerateRandomPath();
  if (AirDropController::instance) AirDropController::instance->GenerateAirDrops();
  gameIsStarted = true;
  CheckTimerBaseController::Restart();
}

void BrawlfieldsController::TestMode() {
  // With a minimum of 1, StartGame doesn't turn away a lone player, and playAlone keeps it from
  // starting the account.
  minPlayerCount = 1;
  minPartyCount = timeFindPlayers = timeFinalCountdown = 0;
  playAlone = true;
}

void BrawlfieldsController::RestartGame() {
  // The old room has to be left before the next one is joined.
  NetworkSession::instance->LeaveRoom(false);
  NetworkSession::instance->JoinNextRoom(TypeGame::Brawlfields);
}

// --- Its start, in all games at the same moment ---

void BrawlfieldsController::StartGame() {
  // Comes before anything is set, so a match that is called off has no _start and tells the room
  // nothing. A minimum of 1 skips the check, for those who play alone on purpose.
  if (minPlayerCount > 1 && GameController::Players().size() < 2) return RestartGame();  // all others have left
  if (const Ref<Camera> camera = Camera::Main()) camera->farDistance = 4000;
  // Must be a time of the shared clock, because Update subtracts it from Network::Time().
  _start = currentTimer;
  // Deaths and seconds from before the start must not count for this match.
  _hasSomebodyDied = false;
  _secondsPlayed = 0;
  TellStart();
  PlayersAliveControll::instance->SetNumberOfPlayersStarted();
  if (TPSCamera::instance) TPSCamera::instance->currentCameraAmgle = 35;
  PlaneController::instance->MovePlane();
  killSphere->PreStartGame();
  ChestController::instance->GenerateAllChest();
  if (PartyManager::instance) PartyManager::instance->InitParty();
  _tickingSince = _start;
  StartRoutine(ReplaceSilentMaster());
  if (!playAlone && !testModeRAVLO()) StartRoutine(KeepAccount());
  timeStartGame = JSONManager::Instance().GetServerTime();
  // Takes the other players off the mini map and leaves his own icon.
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player != PlayerBehavior::MyPlayer() && player->iconMiniMap) player->iconMiniMap->SetEnabled(false);
}

/// The master does, also for one who left before he did.
void BrawlfieldsController::TellStart() const {
  // Writes only where no start is in the room yet, so a later master can't move the moment that
  // others already go by. Calls before the start do nothing.
  if (_start && Room::IsMaster() && !NetworkSession::ContainsKey(TypeCustomProperties::StartRoundTime))
    NetworkSession::SetCustomProperties(TypeCustomProperties::StartRoundTime, *_start);
}

/// One who never says how the zone goes drops no crates either.
Routine BrawlfieldsController::ReplaceSilentMaster() {
  for (;;) {
    co_await ZAVUtils::WaitForRealSeconds(10);
    if (NetworkSession::ContainsKey(TypeCustomProperties::RavloSphereSettings)) co_return;
    const Ref<NetPlayer> master = Room::Master(), next = master ? Room::NextAfter(*master) : nullptr;
    if (next) Room::SetMaster(*next);
  }
}

void BrawlfieldsController::Update() {
  // Time without a link isn't counted as played, while the tick below goes on by the shared clock.
  if (_start && !NetworkSession::IsCutOff()) _secondsPlayed += Clock::FrameTime();
  // Subtracted as double and only then narrowed: a long clock reading could lose its fractions in
  // a float, the seconds of a match hardly do.
  if (_tickingSince) onTimeTick(static_cast<float>(Network::Time() - *_tickingSince));
}

void BrawlfieldsController::StartTest() {
  PlayersAliveControll::instance->SetNumberOfPlayersStarted();
  PlayerBehavior::MyPlayer()->FirstSpawn(1);
  if (const Ref<Camera> camera = Camera::Main()) camera->farDistance = 600;
  if (TestSceneController::instance) TestSceneController::instance->GenerateChests();
  if (PartyManager::instance) PartyManager::instance->InitParty();
  // Only the tick gets a beginning here. _start stays empty, so no played seconds add up and
  // TellStart writes nothing.
  _tickingSince = Network::Time();
  if (GameInfoWindow::instance) GameInfoWindow::instance->Hide();
}
