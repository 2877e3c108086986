/*
 * Keeps grass standing in the nodes around the player by moving a fixed stock of objects about,
 * instead of making and destroying them as he walks. Update works in a set order: a change of
 * picture quality first empties the nodes and makes missing pools, then the player's place goes to
 * the materials, then IsRefreshDue exchanges nodes if he has entered another one. Fill only puts
 * objects in place, hidden; Refresh decides which are shown. The id lists of the nodes and freeIds
 * of the pools record the same loans, so they must change together.
 */
#include "world/scenery/GrassSystem.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/picture/Material.h"
#include "world/scenery/CustomLod.h"

DESCRIBE_RECORD(GrassSystem::GrassUnit) {
  FIELD(grassObject);
  FIELD(grassMaterial);
  FIELD(startPullSize);
  FIELD(maxPullSize);
}

// The active mark and both id lists are left out, as Fill and Empty set them during play.
DESCRIBE_RECORD(GrassSystem::Node) {
  FIELD(id);
  FIELD(pos);
  FIELD(greenGrassPoses);
  FIELD(redGrassPoses);
  FIELD(greenGrassUp);
  FIELD(redGrassUp);
}

DESCRIBE(GrassSystem, Component) {
  FIELD(_greenPixelGrass);
  FIELD(_redPixelGrass);
  FIELD(_width);
  FIELD(_gridWidth);
  FIELD(_cullingDistance);
  FIELD(_cullingDistanceMediumDevices);
  FIELD(trashHold);
  FIELD(_nodes);
}

namespace {

constexpr const char *fadeDistance = "_MaxDIstance", *playerPlace = "_PlayerPos";

void Release(GrassSystem::GrassUnit& unit, std::vector<int>& ids) {
  for (const int id : ids | std::views::reverse) {
    unit.pull[id]->SetActive(false);
    unit.freeIds[id] = true;
  }
  ids.clear();
}

/// Gives each place a free object, as long as there are any, and puts it there.
template <typename Put>
void Take(GrassSystem::GrassUnit& unit, std::size_t places, std::vector<int>& ids, Put put) {
  // The lowest free number goes first. ids.size() is the place to be filled next, so ids[i]
  // belongs to place i: with number 0 lent out, 1 goes to place 0 and 2 to place 1. When the pool
  // runs out, the later places stay bare.
  for (std::size_t id = 0; id < unit.pull.size() && ids.size() < places; ++id) {
    if (!unit.freeIds[id]) continue;
    unit.freeIds[id] = false;
    put(unit.pull[id]->object, ids.size());
    ids.push_back(static_cast<int>(id));
  }
}

}  // namespace

void GrassSystem::Start() {
  for (GrassUnit* unit : {&_greenPixelGrass, &_redPixelGrass}) {
    if (unit->grassObject)
      if (const auto lod = unit->grassObject->Find<CustomLod>()) lod->SetActive(false);
    if (unit->grassMaterial) unit->fadeDistance = unit->grassMaterial->Float(fadeDistance);
  }
  const Vector3 place = object.Position();
  // With this object at 0 and 20 nodes of width 30, the land runs from -15 to 585.
  _minPos = Vector2{place.x, place.z} - Vector2{_width, _width} / 2;
  _maxPos = _minPos + Vector2{_width, _width} * static_cast<float>(_gridWidth);
  lastPlayerPose = TrackedPosition();
}

/// Materials outlast the level.
void GrassSystem::OnDestroy() {
  if (_quality == 1) Fade(_greenPixelGrass.fadeDistance, _redPixelGrass.fadeDistance);
}

void GrassSystem::Update() {
  if (_quality != Screen::QualityLevel()) FollowQuality();
  if (_quality == 0) return;
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer())
    for (const GrassUnit* unit : {&_greenPixelGrass, &_redPixelGrass})
      if (unit->grassMaterial && unit->grassMaterial->Has(playerPlace)) {
        const Vector3 place = player->object.Position();
        unit->grassMaterial->vectors[playerPlace] = {place.x, place.y, place.z, 0};
      }
  if (IsRefreshDue()) Refresh();
}

/// The options can be changed in the middle of a match.
void GrassSystem::FollowQuality() {
  _quality = Screen::QualityLevel();
  for (Node& node : _nodes)
    if (node.active) Empty(node);
  _adjacentNodes.fill(outside);
  // Makes the next IsRefreshDue fill the block even if the player has not left his node.
  _isInited = false;
  if (_quality == 0) return;

  const bool isMedium = _quality == 1;
  _shownWithin = isMedium ? _cullingDistanceMediumDevices : _cullingDistance;
  // With a culling distance of 80 the materials get 70, less than the distance at which ShowNear
  // hides the objects. The other branch puts back what Start has read.
  if (isMedium) Fade(_cullingDistanceMediumDevices - 10, _cullingDistanceMediumDevices - 10);
  else Fade(_greenPixelGrass.fadeDistance, _redPixelGrass.fadeDistance);
  for (GrassUnit* unit : {&_greenPixelGrass, &_redPixelGrass})
    if (unit->pull.empty()) MakePool(*unit);
}

void GrassSystem::Fade(float green, float red) {
  if (_greenPixelGrass.grassMaterial) _greenPixelGrass.grassMaterial->floats[fadeDistance] = green;
  if (_redPixelGrass.grassMaterial) _redPixelGrass.grassMaterial->floats[fadeDistance] = red;
}

void GrassSystem::MakePool(GrassUnit& unit) {
  const Ref<CustomLod> original = unit.grassObject ? unit.grassObject->Find<CustomLod>() : nullptr;
  if (!original) return;
  unit.pull.reserve(unit.maxPullSize);
  // The pool does not grow after this, however large maxPullSize is.
  for (int i = 0; i < unit.startPullSize; ++i) {
    unit.pull.emplace_back(Copy(*original, {.parent = &object}));
    unit.pull.back()->SetActive(false);
  }
  unit.freeIds.assign(unit.pull.size(), true);
}

Vector3 GrassSystem::TrackedPosition() const {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return (player ? player->object : object).Position();
}

bool GrassSystem::IsRefreshDue() {
  _playerPos = TrackedPosition();
  // This comes down to the distance from this object in node widths, rounded: 40 to the side is 40
  // / 30 = 1.33, so column 1.
  const int x =
      Rounded(static_cast<float>(_gridWidth) * (_playerPos.x - _minPos.x - _width / 2) / (_maxPos.x - _minPos.x));
  const int y =
      Rounded(static_cast<float>(_gridWidth) * (_playerPos.z - _minPos.y - _width / 2) / (_maxPos.y - _minPos.y));
  // Counts the way walked, not the distance from the last refresh, so walking in circles uses it
  // up too.
  distanceToUpdate -= Distance(_playerPos, lastPlayerPose);
  lastPlayerPose = _playerPos;
  if (_isInited && x == oldx && y == oldy) return distanceToUpdate <= 0;

  _isInited = true;
  ChangeNeighbourhood(x, y);
  // Zero keeps a refresh due. While the player is in the sky, Refresh leaves before it sets a new
  // distance, so the next frame asks again.
  distanceToUpdate = 0;
  oldx = x;
  oldy = y;
  return true;
}

/// What stands in both blocks stays as it is. Beyond the grid the last block stays.
void GrassSystem::ChangeNeighbourhood(int x, int y) {
  const auto isInGrid = [&](int place) { return place >= 0 && place < _gridWidth; };
  if (!isInGrid(x) || !isInGrid(y)) return;
  constexpr int ways[][2] = {{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, -1}, {-1, 1}, {1, -1}, {1, 1}};
  Block block;
  std::ranges::transform(ways, block.begin(), [&](const int(&way)[2]) {
    const int column = x + way[0], row = y + way[1];
    return isInGrid(column) && isInGrid(row) ? column + row * _gridWidth : outside;
  });
  // A step from column 5 to 6 inside the grid drops three nodes and brings three. Emptying comes
  // first, so that the freed objects can serve the new nodes.
  for (const int node : _adjacentNodes)
    if (node != outside && std::ranges::count(block, node) == 0) Empty(_nodes[node]);
  for (const int node : block)
    if (node != outside && !_nodes[node].active) Fill(_nodes[node]);
  _adjacentNodes = block;
}

void GrassSystem::Empty(Node& node) {
  node.active = false;
  Release(_greenPixelGrass, node.IdsGreen);
  Release(_redPixelGrass, node.IdsRed);
}

void GrassSystem::Fill(Node& node) {
  constexpr Vector3 middleOfGreen{0, 0.4f, 0};
  node.active = true;
  Take(_greenPixelGrass, node.greenGrassPoses.size(), node.IdsGreen, [&](SceneObject& grass, std::size_t place) {
    grass.SetPosition(node.greenGrassPoses[place] + middleOfGreen);
    // Green grass turns its forward axis to the stored direction, red grass its upward one. A node
    // with fewer directions than places makes at() throw.
    grass.SetForward(node.greenGrassUp.at(place));
  });
  Take(_redPixelGrass, node.redGrassPoses.size(), node.IdsRed, [&](SceneObject& grass, std::size_t place) {
    grass.SetPosition(node.redGrassPoses[place]);
    grass.SetUp(node.redGrassUp.at(place));
  });
}

/// Who drops from the sky sees none grow below him.
void GrassSystem::Refresh() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer(); player && player->IsInTheSky()) return;
  distanceToUpdate = trashHold;
  for (const int place : _adjacentNodes) {
    if (place == outside) continue;
    const Node& node = _nodes[place];
    ShowNear(_greenPixelGrass, node.greenGrassPoses, node.IdsGreen);
    ShowNear(_redPixelGrass, node.redGrassPoses, node.IdsRed);
  }
}

void GrassSystem::ShowNear(const GrassUnit& unit, const std::vector<Vector3>& poses,
                           const std::vector<int>& ids) const {
  // Height does not count. Grass 18 aside and 24 ahead gives 324 + 576 = 900, which is not below
  // 30 * 30, so it is hidden. A short pool leaves ids shorter than poses, hence the bound.
  for (std::size_t i = 0; i < ids.size(); ++i) {
    const Vector3 way = poses[i] - _playerPos;
    unit.pull[ids[i]]->SetActive(way.x * way.x + way.z * way.z < _shownWithin * _shownWithin);
  }
}
