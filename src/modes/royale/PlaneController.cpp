/*
 * Chooses one of the configured paths for the room and flies a local copy of the plane along it by
 * the network clock. GenerateRandomPath has to be called before MovePlane, because the flight
 * waits for a running choice and then uses the points and distances it has set. Whether the player
 * presses the button, the bot wants out or the drop point is reached, the jump goes through
 * GetOutFromPlane, which starts the altitude display and the free fall.
 */
#include "modes/royale/PlaneController.h"

#include <algorithm>

#include "backend/bundles/AssetBundleCommander.h"
#include "combatants/player/PlayerBehavior.h"
#include "devtools/testing/PlayerBotManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/sound/AudioSource.h"
#include "foundation/storage/VolumeController.h"
#include "hud/Showing.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/generation/SharedRandom.h"
#include "modes/royale/BrawlfieldsController.h"
#include "modes/royale/JumpHud.h"
#include "net/connection/NetworkSession.h"

DESCRIBE_RECORD(PathOfPlane) {
  FIELD(canGetOutPlanePositions);
  FIELD(dropAllPlanePositions);
}

DESCRIBE(PlaneController, Component) {
  FIELD(planeSpeed);
  FIELD(cameraAngel);
  FIELD(pathesOfPlane);
  FIELD(audioClipActiveteButton);
}

thread_local Ref<PlaneController> PlaneController::instance;

void PlaneController::Start() {
  const Ref<GameTopWindow> top = GameTopWindow::instance;
  if (!top) return;
  for (const Ref<SceneObject>& part : {top->butOutPlane, top->butParachuteStage, top->altitudeIndicator})
    SetShown(part, false);
}

Ref<SceneObject> PlaneController::plane() {
  if (!_plane) {
    // The asset is copied once and the copy is kept; this first pose only holds until
    // GeneratePlanePath sets the real one.
    _plane = Copy(*AssetBundleCommander::GetAsset<SceneObject>("vehicles", "PlaneRAVLO"));
    _plane->SetPose({0, 500, 0}, Quaternion::Identity);
  }
  return _plane;
}

// --- Its way ---

void PlaneController::GenerateRandomPath() {
  if (!_getRandomPath.IsRunning()) _getRandomPath = StartRoutine(AwaitPath());
}

/// Whoever is the master by then chooses. Where he does not, all games draw it from the room's seed.
Routine PlaneController::AwaitPath() {
  // With 0.1 seconds between looks, the room's seed decides after about five seconds.
  constexpr int patience = 50;  // looks into the room
  const int count = static_cast<int>(pathesOfPlane.size());
  for (int look = 0; look < patience; ++look, co_await Seconds(0.1)) {
    // Checked at each look, as the master may change meanwhile; a path already in the room is not
    // overwritten.
    if (Room::IsMaster() && !PathInRoom())
      NetworkSession::SetCustomProperties(TypeCustomProperties::RavloNumOfPlanePath, Random::Shared().Range(0, count));
    if (const PathOfPlane* path = PathInRoom()) co_return GeneratePlanePath(*path);
  }
  GeneratePlanePath(pathesOfPlane.at(SharedRandom::OfRoom().NextInRange(0, count)));
}

// Null if no path is set, for which -1 stands, or if the number does not fit this list, so the
// caller never gets a pointer outside it.
const PathOfPlane* PlaneController::PathInRoom() const {
  const int path = Room::Get(ToText(TypeCustomProperties::RavloNumOfPlanePath), -1);
  return 0 <= path && path < std::ssize(pathesOfPlane) ? &pathesOfPlane[path] : nullptr;
}

// The plane starts 300 before the first point and ends 50 past the second. If the points are 1000
// apart, jumping opens at 300, everybody is out at 1300 and the flight ends at 1350. The points
// must differ, or there is no direction.
void PlaneController::GeneratePlanePath(const PathOfPlane& path) {
  constexpr float before = 300, beyond = 50;
  const Vector3 way = path.dropAllPlanePositions - path.canGetOutPlanePositions, direction = way.Normalized();
  startPlanePos = path.canGetOutPlanePositions - direction * before;
  endPlanePos = path.dropAllPlanePositions + direction * beyond;
  _wayToJump = before;
  _wayToDrop = before + way.Length();
  planeAltitude = startPlanePos.y;
  pointForRespawnPlayer = {startPlanePos, Quaternion::Look(direction)};
  plane()->SetPose(pointForRespawnPlayer.position, pointForRespawnPlayer.rotation);
}

// --- The flight ---

void PlaneController::MovePlane() {
  if (!BrawlfieldsController::testModeRAVLO() && !_startMovingPlane.IsRunning())
    _startMovingPlane = StartRoutine(StartMovingPlane());
}

Routine PlaneController::StartMovingPlane() {
  while (_getRandomPath.IsRunning()) co_await NextFrame();
  // The start time must be set by now, as it is read unchecked.
  const double start = *BrawlfieldsController::StartOfMatch();
  PlayerBotManager& bot = PlayerBotManager::Instance();
  bot.ForgetExit();
  const float wholeWay = Distance(startPlanePos, endPlanePos);
  for (float flown = 0; flown < wholeWay; co_await NextFrame()) {
    // The distance comes from the clock and not from summed frames, so a slow or late game shows
    // the plane where the others see it: at speed 2 it is 200 along after 100 seconds. The maximum
    // keeps it from flying backwards if the clock is set back.
    flown = std::max(flown, planeSpeed * static_cast<float>(Network::Time() - start));
    plane()->SetPosition(Lerp(startPlanePos, endPlanePos, flown / wholeWay));
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    if (!player || !player->inPlane) continue;
    const bool botJumps = bot.IsActive() && bot.WantsOut(flown, wholeWay);
    // The forced drop is tested first; in the span before it only a bot that wants out leaves
    // here, and others get the button.
    if (flown >= _wayToDrop || (flown >= _wayToJump && botJumps)) GetOutFromPlane();
    else if (flown >= _wayToJump) OfferJump();
  }
  plane()->SetActive(false);
}

void PlaneController::OfferJump() const {
  const Ref<SceneObject> button = GameTopWindow::instance ? GameTopWindow::instance->butOutPlane : nullptr;
  // Called in each frame of the jump span; a button already shown ends it here, so the sound plays
  // only once.
  if (!button || button->IsActiveSelf()) return;
  button->SetActive(true);
  if (audioClipActiveteButton && VolumeController::IsSoundEnable()) AudioSource::PlayFlat(audioClipActiveteButton);
}

void PlaneController::GetOutFromPlane() {
  if (GameTopWindow::instance) SetShown(GameTopWindow::instance->butOutPlane, false);
  // Shown before the fall begins, so that the indicator takes its start height from where he
  // jumps.
  AltitudeIndicator::Show();
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->FreeFallStage();
}
