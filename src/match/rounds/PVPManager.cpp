/*
 * Follows an online match from this player's game. Each frame it notices the start of a round and
 * reads the player's points, of which saving writes only the growth since the last time. A routine
 * keeps comparing where the other players sit with what their properties say, and puts them into
 * or out of vehicles where the two differ for too long. The time of the round comes from a room
 * property.
 */
#include "match/rounds/PVPManager.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/settings.h"
#include "hud/markers/HitMarks.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "missions/events/GameplayEventsManager.h"
#include "net/connection/NetworkSession.h"
#include "net/properties/PlayerPropsKeys.h"
#include "store/analytics/AnalyticsWrapper.h"
#include "vehicles/cars/CarBehavior.h"

DESCRIBE(PVPManager, Component) {
  FIELD(countPlayerForStart);
  OPERATION(EndTDMwithDelay);
  OPERATION(EndTDM);
  OPERATION(EndSandbox);
  OPERATION(ResetAllCar);
  REMOTE(UpdateRondCount, From::Master);
}

thread_local Ref<PVPManager> PVPManager::instance;
thread_local Event<> PVPManager::onPVPStarted;

void PVPManager::Wake() {
  instance = this;
  if (settings::offlineMode()) SetEnabled(false);
}

void PVPManager::Start() {
  Init();
  StartRoutine(KeepSeats());
}

void PVPManager::Update() {
  const bool isInRound = RoomTimer::instance && RoomTimer::instance->TimerIsStarted();
  // The exchange stands first so that it runs in every frame. Behind the other test it would be
  // skipped between rounds, the old true would stay, and the next start would go unnoticed.
  if (!std::exchange(_isInRound, isInRound) && isInRound) onPVPStarted();
  CountPoints();
}

void PVPManager::Init() {
  if (GameTopWindow::instance) GameTopWindow::instance->SetIamWinnerActive(false);
}

void PVPManager::SaveCounters() {
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->SaveConters();  // his series of kills goes on
  if (instance) {
    // Counts once more, so that kills since the last frame are saved too.
    instance->CountPoints();
    instance->SavePoints();
  }
  Preferences::Flush();
}

/// In free play alone: a round counts its kills as it pays. His character may be gone before the match is.
void PVPManager::CountPoints() {
  if (!GameController::IsPlaying(TypeGame::normal)) return;
  // Without a character the last known points stay.
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) _points = me->Points();
  // If 12 points are saved and a new round sets them to 0, the mark falls to 0 as well. Three new
  // kills then add 3, where the old mark would give -9.
  _savedPoints = std::min(_savedPoints, _points);  // a new round begins with none
}

void PVPManager::SavePoints() {
  // Only the growth is written: with 10 points and 7 saved it adds 3, and a second call straight
  // after adds 0.
  GameplayEventsManager::SaveCounter(_points - _savedPoints, settings::keySandboxKills);
  _savedPoints = _points;
}

// --- Rounds ---

void PVPManager::SetCurrentRound(int round) {
  // The remote is declared for calls from the master, so the others send nothing.
  if (Room::IsMaster()) object.Find<NetView>()->Call("UpdateRondCount", To::All, round);
}

double PVPManager::TimeOfRoundStart() const {
  const std::string key = ToText(TypeCustomProperties::StartRoundTime);
  // The moment may be stored as a double, a float or an int. Each type is the fallback of the one
  // before it, and -1 stands for no usable moment.
  const double start = Room::Get<double>(key, Room::Get<float>(key, static_cast<float>(Room::Get<int>(key, -1))));
  return std::isfinite(start) ? start : -1;
}

double PVPManager::GetTime() const {
  if (!Room::IsJoined()) return GameController::instance->CurrentGameMode().RoundSeconds();
  // A start at 100 and a clock at 130 give 30. The absolute value keeps the result from being
  // negative where the start lies ahead of this clock, and a missing start counts as 0.
  return std::abs(Network::Time() - std::max(0.0, TimeOfRoundStart()));
}

void PVPManager::TimeOut() {
  if (Room::IsMaster()) {
    AnalyticsWrapper::LogEvent(AnalyticsWrapper::EV_PVP_MAP_METRIX, {{"Match amount", Scenes::Active()}});
    Room::SetListed(false);
  }
  if (HitMarks::instance) HitMarks::instance->ResetMark();
}

// --- Coming in ---

Routine PVPManager::WaitForSectorsLoad(std::function<void()> action) {
  co_await NextFrame();
  if (action) action();
}

void PVPManager::ReadyToTakeInfo() { StartRoutine(UpdateOtherPlayers()); }

Routine PVPManager::UpdateOtherPlayers() {
  // Characters may appear later than the room counts their players, so the comparison waits until
  // both numbers agree.
  co_await Until{[] { return Room::IsJoined() && std::ssize(GameController::Players()) == Room::PlayerCount(); }};
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (!SitsAsHeSays(*player)) UpdateOtherCarsWhenConnect(*player);
}

/// Everybody says himself whether he sits in a vehicle. The call that seats him may have come before this game did.
Routine PVPManager::KeepSeats() {
  constexpr double longestWay = 3;  // into a seat or out of it, until all have heard so
  // The map holds the moment at which each player was first found in the wrong place, and
  // try_emplace leaves an earlier one alone. Doubt since 10.0 is not yet enough at 13.0, but a
  // check at 13.5 corrects him. Agreement in between clears the doubt, and after a correction the
  // three seconds begin anew.
  for (std::map<int, double> doubtfulSince;; co_await Seconds(0.5)) {
    const double now = Clock::GameTime();
    for (const Ref<PlayerBehavior>& player : GameController::Players()) {
      const int number = player->ownerId();
      if (SitsAsHeSays(*player)) doubtfulSince.erase(number);
      else if (doubtfulSince.try_emplace(number, now).first->second + longestWay < now) {
        doubtfulSince.erase(number);
        UpdateOtherCarsWhenConnect(*player);
      }
    }
  }
}

bool PVPManager::SitsAsHeSays(const PlayerBehavior& player) {
  // This player himself, and one whose owner is not in the room, count as agreeing. The correction
  // below depends on that, as it uses the owner without a check.
  const Ref<NetPlayer> owner = player.isMine() ? nullptr : Room::Player(player.ownerId());
  return !owner || owner->Get<bool>(PlayerPropsKeys::isInCar) == player.IsRiding();
}

void PVPManager::UpdateOtherCarsWhenConnect(PlayerBehavior& player) {
  // It is called where the two differ, so one who rides here has said that he does not, and gets
  // out. Otherwise he is put into the vehicle whose number his properties give.
  if (player.IsRiding()) return player.GetOutOfCar(true);
  const Ref<NetPlayer> owner = Room::Player(player.ownerId());
  player.GetInCarWithConfirmation(player.viewId(), owner->Get<int32_t>(PlayerPropsKeys::carWeAreInId, -1), true);
}

void PVPManager::UpdatePlayer(PlayerBehavior& player) {
  const Ref<NetPlayer> owner = Room::Player(player.ownerId());
  // The order matters: a call that finds no owner stops before the exchange and does not use up
  // the first call.
  if (!owner || !std::exchange(_firstCall, false) || !owner->Get<bool>(PlayerPropsKeys::hasCar)) return;
  const Ref<NetView> view = NetView::Find(owner->Get<int32_t>(PlayerPropsKeys::privateCarId));
  // The view must have been created by this same player; a number that leads to somebody else's
  // vehicle is ignored.
  const Ref<CarBehavior> car = view && view->Creator() == owner->Number() ? view->object.Find<CarBehavior>() : nullptr;
  if (!car) return;
  car->SetCarFromProps(owner->Get<Vector3>(PlayerPropsKeys::privateCarPosition),
                       owner->Get<Quaternion>(PlayerPropsKeys::privateCarRotation));
  car->SwitchTexture(owner->Get<std::string>(PlayerPropsKeys::carSkin), true);
}
