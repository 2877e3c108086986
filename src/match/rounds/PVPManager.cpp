#include "match/rounds/PVPManager.h"

#include <algorithm>
#include <cmath>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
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

void PVPManager::Update() {
  const bool isInRound = RoomTimer::instance && RoomTimer::instance->TimerIsStarted();
  if (!std::exchange(_isInRound, isInRound) && isInRound) onPVPStarted();
  CountPoints();
}

void PVPManager::Init() {
  if (GameTopWindow::instance) GameTopWindow::instance->SetIamWinnerActive(false);
}

void PVPManager::SaveCounters() {
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->SaveAndReset();
  if (!instance) return;
  instance->CountPoints();
  instance->SavePoints();
}

/// His character may be gone before the match is.
void PVPManager::CountPoints() {
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) _points = me->Points();
  _savedPoints = std::min(_savedPoints, _points);  // a new round begins with none
}

void PVPManager::SavePoints() {
  GameplayEventsManager::SaveCounter(_points - _savedPoints, settings::keySandboxKills);
  _savedPoints = _points;
}

// --- Rounds ---

void PVPManager::SetCurrentRound(int round) {
  if (Room::IsMaster()) object.Find<NetView>()->Call("UpdateRondCount", To::All, round);
}

double PVPManager::TimeOfRoundStart() const {
  const std::string key = ToText(TypeCustomProperties::StartRoundTime);
  const double start = Room::Get<double>(key, Room::Get<float>(key, static_cast<float>(Room::Get<int>(key, -1))));
  return std::isfinite(start) ? start : -1;
}

double PVPManager::GetTime() const {
  if (!Room::IsJoined()) return GameController::instance->CurrentGameMode().RoundSeconds();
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
  co_await Until{[] { return Room::IsJoined() && std::ssize(GameController::Players()) == Room::PlayerCount(); }};
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    if (player != PlayerBehavior::MyPlayer()) UpdateOtherCarsWhenConnect(*player);

  constexpr float boarding = 2;
  co_await Seconds(boarding);  // who was getting in as this game came had not told so yet
  for (const Ref<PlayerBehavior>& player : GameController::Players()) {
    const Ref<NetPlayer> owner = Room::Player(player->ownerId());
    const bool isSeated = owner && owner->Get<bool>(PlayerPropsKeys::isInCar);
    const bool isLeaving = bool(player->currentSitPoint);
    if (player != PlayerBehavior::MyPlayer() && isSeated && !isLeaving) UpdateOtherCarsWhenConnect(*player);
  }
}

void PVPManager::UpdateOtherCarsWhenConnect(PlayerBehavior& player) {
  const Ref<NetPlayer> owner = Room::Player(player.ownerId());
  if (!owner) return;
  const bool isSeated = owner->Get<bool>(PlayerPropsKeys::isInCar);
  if (isSeated == (player.inCar || player.inHelic)) return;
  if (!isSeated) return player.GetOutOfCar(true);
  player.GetInCarWithConfirmation(player.viewId(), owner->Get<int32_t>(PlayerPropsKeys::carWeAreInId, -1), true);
}

void PVPManager::UpdatePlayer(PlayerBehavior& player) {
  const Ref<NetPlayer> owner = Room::Player(player.ownerId());
  if (!owner || !std::exchange(_firstCall, false) || !owner->Get<bool>(PlayerPropsKeys::hasCar)) return;
  const Ref<NetView> view = NetView::Find(owner->Get<int32_t>(PlayerPropsKeys::privateCarId));
  const Ref<CarBehavior> car = view && view->Creator() == owner->Number() ? view->object.Find<CarBehavior>() : nullptr;
  if (!car) return;
  car->SetCarFromProps(owner->Get<Vector3>(PlayerPropsKeys::privateCarPosition),
                       owner->Get<Quaternion>(PlayerPropsKeys::privateCarRotation));
  car->SwitchTexture(owner->Get<std::string>(PlayerPropsKeys::carSkin), true);
}
