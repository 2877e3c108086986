/*
 * Moves the closing zone by the shared clock and hurts the local player outside it. PreStartGame
 * starts Begin, which obtains the stages, then sets _start and starts WatchPlayer. From then on
 * Update works out state, stage and timer anew from the elapsed time, places the wall, measures
 * the player against it and marks his way on the maps. That order matters, since each step reads
 * what an earlier one wrote. Damage runs apart from this, once a second.
 */
#include "modes/zone/KillSphere.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/map/MapItem.h"
#include "engine/widgets/map/MapView.h"
#include "foundation/MapTypes.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "hud/status/ZoneIndicatorController.h"
#include "hud/windows/GameTopWindow.h"
#include "modes/royale/BrawlfieldsController.h"
#include "net/connection/NetworkSession.h"
#include "world/map/MapWindow.h"

DESCRIBE(KillSphere, Component) {
  FIELD(sphereInfoList);
  FIELD(listPoints);
  FIELD(_radiusBorderSphere);
  FIELD(_prestartTimer);
  FIELD(_sphereObject).Required();
}

namespace {

// Drops the height, so that distances are measured along the ground however high the player is.
Vector3 OnMap(Vector3 place) { return {place.x, 0, place.z}; }

}  // namespace

void KillSphere::Wake() {
  _nearestEdge = SceneObject::Create("way out of the zone", &object).Add<MapItem>();
  _nearestEdge->object.SetActive(false);
  // A new master may find a room without stages and must then lay them out. For everyone else the
  // call returns at once.
  NetworkSession::OnChangeMaster.Add(this, [this](NetPlayer&) { GetSphereSettings(); });
}

// --- Beginning and end ---

void KillSphere::PreStartGame() {
  GetSphereSettings();
  // A second call while Begin is still waiting must not start another one.
  if (!_begin.IsRunning()) _begin = StartRoutine(Begin());
}

/// Whoever is the master by then says how it goes. Where he does not, or not so that it can be, all draw it themselves.
Routine KillSphere::Begin() {
  constexpr int patience = 50;  // looks into the room
  int looks = 0;
  while (!TakeStages() && ++looks < patience) co_await Seconds(0.1);
  // The count reaches 50 only if the last look failed too, because a success ends the loop before
  // the increment. That is about five seconds of waiting.
  if (looks == patience) _listPointsSphere = GenerateSpheres();
  // Set only after the stages are there: Update does nothing without it, and once it is set
  // TakeStages no longer replaces them.
  _start = BrawlfieldsController::StartOfMatch();
  _coroutineWatchPlayer = StartRoutine(WatchPlayer());
}

void KillSphere::EndGame() {
  _coroutineWatchPlayer.Stop();
  playerOutsideSphere = false;
  if (GameTopWindow::instance) SetShown(GameTopWindow::instance->spherePanel, false);
}

void KillSphere::StateFinish() {
  // Without a start Update returns early, so the state set here is not worked out anew in the next
  // frame.
  _start.reset();
  _state = LogicSphere::Finish;
}

// --- Its course ---

void KillSphere::Update() {
  if (!_start || !Room::IsJoined()) return;
  ConvertSecondsToState(Network::Time() - *_start);
  if (_state == LogicSphere::PreStart) return;
  _stage = std::max(_stage, 1);  // it rests on the last circle, as the end of the last move
  ShowWall();
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) MeasurePlayer(*player);
  ShowWayOnMaps();
  ZoomMinimap();
}

void KillSphere::ConvertSecondsToState(double seconds) {
  // Tries one state against the time that is left, and uses up its length if that time lies beyond
  // it. With 10 s before the first rest, then a rest of 20 s and a move of 5 s, second 32 leaves
  // 22, then 2, and so falls into the move with 3 s on the timer. The exact end of a state still
  // belongs to it.
  const auto isIn = [&](LogicSphere state, float length) {
    _state = state;
    currentTimer = static_cast<float>(length - seconds);
    seconds -= length;
    return seconds <= 0;
  };
  _stage = static_cast<int>(_listPointsSphere.size()) - 1;
  if (isIn(LogicSphere::PreStart, _prestartTimer)) return;
  for (; _stage > 0; --_stage) {
    const SphereInfo& stage = _listPointsSphere[_stage];
    if (isIn(LogicSphere::Pause, stage.waitTime) || isIn(LogicSphere::Start, stage.startMoveTime)) return;
  }
  _state = LogicSphere::Finish;
  currentTimer = 0;
}

void KillSphere::ShowWall() {
  const SphereInfo &from = _listPointsSphere[_stage], &to = _listPointsSphere[_stage - 1];
  float moved = _state == LogicSphere::Finish ? 1 : 0;
  // Goes from 0 to 1 as the timer runs down: 3 s left of a 5 s move give 0.4. A move without
  // length counts as done, which avoids dividing by zero. During a rest it stays 0.
  if (_state == LogicSphere::Start) moved = from.startMoveTime > 0 ? 1 - currentTimer / from.startMoveTime : 1;
  const float diameter = Lerp(static_cast<float>(from.diameter), static_cast<float>(to.diameter), moved);
  _sphereObject->SetPosition(Lerp(from.position, to.position, moved));
  // The wall has diameter 1, so its scale is its diameter, and Radius() reads it back from there.
  _sphereObject->SetLocalScale(Vector3::One * diameter);
  // What follows is for the frame in which the wall first appears, so the indicator is not started
  // again in every frame.
  if (_sphereObject->IsActiveSelf()) return;
  _sphereObject->SetActive(true);
  const Ref<BrawlfieldsController> match = BrawlfieldsController::instance;
  if (match && match->zoneIndicatorController) match->zoneIndicatorController->StartWatchZoneIndicator();
}

Vector3 KillSphere::Middle() const { return OnMap(_sphereObject->Position()); }
float KillSphere::Radius() const { return _sphereObject->LocalScale().x / 2; }

// --- The local player ---

void KillSphere::MeasurePlayer(const PlayerBehavior& player) {
  const Vector3 place = OnMap(player.object.Position()), safe = OnMap(GetSafeSphereCenter());
  const Vector3 outward = (place - Middle()).Normalized();
  currentDistancePlayerToSafezone = Distance(place, safe) - GetSafeSphereRadius();
  // The signed distance makes this land on the circle from either side. For a radius of 20, a
  // player 30 m from the centre goes 10 m inward, and one at 12 m goes 8 m outward.
  _nearestSafe = place + (safe - place).Normalized() * currentDistancePlayerToSafezone;
  _nearestUnsafe = Middle() + outward * Radius();
  // The wall as it stood when this stage began, on the player's side but taken from its present
  // middle.
  const Vector3 wallBefore = Middle() + outward * GetUnSafeSphereRadius(_stage);
  currentDistancePlayerToUnsafeZone = Distance(place, _nearestUnsafe);
  // Unlike the distance above, this one keeps its sign: positive outside the wall, negative
  // inside. WhereToRun depends on that.
  currentDistancePlayerToUnsafeZoneForLastRay = Distance(place, Middle()) - Radius();
  distanceUnsafeToSafeThroughtPlayer = Distance(wallBefore, _nearestSafe);
  currentDistanceUnsafeToSafezone = Distance(_nearestUnsafe, _nearestSafe);
}

/// Once a second. Who stands on the edge is outside.
Routine KillSphere::WatchPlayer() {
  // The wait stands in the loop header so that the continue below passes through it too.
  for (;; co_await Seconds(1)) {
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    playerOutsideSphere = player && !player->isDead() && !_isHarmless && _sphereObject->IsActiveSelf() &&
                          Distance(OnMap(player->object.Position()), Middle()) >= Radius();
    Warn();
    if (!playerOutsideSphere) continue;
    // The player is not null here, since the flag is only true with one. The damage is that of the
    // current stage.
    const auto damage = static_cast<float>(_listPointsSphere[_stage].damagePlayer);
    player->GetDamage(damage, DamageType::Special, PlayerBehavior::KilledByZone, 1);
  }
}

/// Once it has closed there is no way back into it.
void KillSphere::Warn() const {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  if (!top || !top->sphereWarning) return;
  SetShown(top->spherePanel, playerOutsideSphere);
  top->sphereWarning->text = ScriptLocalization::Get(Radius() > 0 ? "Royale/Outside" : "Royale/Closed");
}

// --- His maps ---

std::optional<Vector3> KillSphere::WhereToRun() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  const bool isSafe = currentDistancePlayerToSafezone <= 0;
  if (_state == LogicSphere::PreStart || !player || player->isDead() || isSafe) return std::nullopt;
  // Above stage 2 he is sent to the next circle even while still inside the wall. In the last two
  // stages he is sent only to the wall, and only from outside it.
  if (_stage > 2) return _nearestSafe;
  return currentDistancePlayerToUnsafeZoneForLastRay > 0 ? std::optional(_nearestUnsafe) : std::nullopt;
}

void KillSphere::ShowWayOnMaps() {
  const std::optional<Vector3> way = WhereToRun();
  _nearestEdge->object.SetActive(way.has_value());
  if (!way) return;
  _nearestEdge->object.SetPosition(*way);
  // Uses the same limit as WhereToRun, so that the mark fits the circle the place lies on; the two
  // must change together.
  _nearestEdge->type = _stage > 2 ? MapTypes::SafeZoneEdge : MapTypes::UnsafeZoneEdge;
}

void KillSphere::ZoomMinimap() const {
  const Ref<MapView> map = MapWindow::instance ? MapWindow::instance->miniMapView : nullptr;
  // Covers a share of the remaining way in each frame, 4% at 0.02 s. The cap keeps a frame longer
  // than half a second from overshooting.
  if (map) map->zoom = Lerp(map->zoom, _listPointsSphere[_stage].miniMapZoom, std::min(1.0f, 2 * Clock::FrameTime()));
}
