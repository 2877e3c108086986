/*
 * Finds a way on foot by testing the physics of the scene at each step. If the straight line
 * fails, a search over a grid of half-metre strides takes the most promising stand first, by
 * metres walked plus metres left. Step decides for both whether he can go on, and IsAt whether he
 * has arrived. The chain of stands is then cut down to the corners between which he can go
 * straight.
 */
#include "support/WayAround.h"

#include <algorithm>
#include <map>
#include <optional>
#include <queue>
#include <tuple>

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "foundation/GameLayers.h"

namespace {

constexpr float stride = 0.5f, highestStep = 0.4f, deepestStep = 2;  // metres
constexpr LayerMask solid =
    GameLayers::CameraMask | GameLayers::Of(GameLayers::Car, GameLayers::DontUseAim, GameLayers::Streetlight);

Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }

/// The ground under his feet once he has gone on there; none where something stops him.
std::optional<Vector3> Step(Vector3 from, Vector3 to) {
  // The ray starts 0.4 above his feet and is 2.4 long: what rises higher than a step is not met
  // from above, and a drop of more than 2 metres counts as no ground.
  const std::vector<RayHit> below = Physics::CastRayThrough({to.x, from.y + highestStep, to.z}, -Vector3::Up,
                                                            highestStep + deepestStep, solid | GameLayers::GroundMask);
  const auto ground = std::ranges::find_if(below, [](const RayHit& hit) { return !hit.collider->IsTrigger(); });
  if (ground == below.end()) return std::nullopt;
  const Vector3 chest = ground->point + Vector3::Up * 1.1f;
  const std::vector<Ref<Collider>> around =
      Physics::OverlapBox(chest, {0.3f, 0.65f, 0.3f}, Quaternion::Identity, solid);
  if (std::ranges::any_of(around, [](const Ref<Collider>& collider) { return !collider->IsTrigger(); }))
    return std::nullopt;
  return ground->point;
}

}  // namespace

std::optional<Vector3> GoStraight(Vector3 place, Vector3 goal, float within) {
  while (!IsAt(place, goal, within)) {
    const Vector3 way = Level(goal - place);
    // He is right above or below the goal, or beside a hidden one, and has no direction left to go
    // in.
    if (way.Length() < 0.01f) return std::nullopt;
    // The last stride is cut short: with 2 metres left he goes a quarter of the way, with 0.3 all
    // of it.
    const std::optional<Vector3> next = Step(place, place + way * std::min(1.0f, stride / way.Length()));
    if (!next) return std::nullopt;
    place = *next;
  }
  return place;
}

namespace {

struct Stand {
  Vector3 place;
  float walked = 0;
  const Stand* before = nullptr;
};

/// Only those at which he has to turn.
std::vector<Vector3> Corners(const Stand& end) {
  constexpr float atCorner = 0.1f;
  std::vector<Vector3> steps;
  for (const Stand* stand = &end; stand; stand = stand->before) steps.push_back(stand->place);
  std::ranges::reverse(steps);
  std::vector<Vector3> corners;
  // From each corner the farthest stand that can be reached straight becomes the next; the one
  // directly after is taken untested. If 0 to 4 is clear but not 0 to 5 or 6, of seven stands 4
  // and then 6 remain. The start is left out.
  for (std::size_t at = 0; at + 1 < steps.size();) {
    std::size_t next = steps.size() - 1;
    while (next > at + 1 && !GoStraight(steps[at], steps[next], atCorner)) --next;
    corners.push_back(steps[at = next]);
  }
  return corners;
}

}  // namespace

bool IsAt(Vector3 place, Vector3 goal, float within) {
  constexpr float sizeOfGoal = 1.2f;
  const float far = Level(goal - place).Length();
  if (far > within) return false;
  // Beyond 1.2 metres the goal must also be in view, so that he does not stop behind a wall. The
  // line ends 1.2 metres short of it, or the goal's own body would block it.
  return far <= sizeOfGoal ||
         !Physics::CastSegment(place + Vector3::Up * 1.5f,
                               goal + Vector3::Up + (place - goal).Normalized() * sizeOfGoal, GameLayers::CameraMask);
}

std::vector<Vector3> WayAround(Vector3 from, Vector3 goal, float within) {
  constexpr std::size_t mostStands = 20'000;
  if (const std::optional<Vector3> end = GoStraight(from, goal, within)) return {*end};
  within = std::max(within, stride);  // no stand may be nearer

  using Spot = std::tuple<int, int, int>;
  // The key is strides east and north of the start, and the height in whole metres, which keeps a
  // bridge apart from the road below. A map leaves its entries in place when it grows, and the
  // `before` pointers rely on that.
  std::map<Spot, Stand> stands{{{0, 0, 0}, {from}}};
  const auto left = [&](Vector3 place) { return Level(goal - place).Length(); };
  std::priority_queue<std::pair<float, Spot>, std::vector<std::pair<float, Spot>>, std::greater<>> open;
  open.push({left(from), {0, 0, 0}});
  while (!open.empty() && stands.size() < mostStands) {
    const auto [length, spot] = open.top();
    open.pop();
    const Stand& stand = stands.at(spot);
    // Improved stands are queued again and their old entries stay in, so those are dropped here.
    if (length > stand.walked + left(stand.place) + 0.01f) continue;  // a shorter way there was found since
    if (IsAt(stand.place, goal, within)) return Corners(stand);
    const auto [x, z, _] = spot;
    for (const auto& [east, north] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) {
      // Reckoned from the start and not from the stand, so that rounding does not add up and spots
      // stay on the grid.
      const Vector3 aside = from + Vector3{stride * (x + east), 0, stride * (z + north)};
      const std::optional<Vector3> place = Step(stand.place, aside);
      if (!place) continue;
      const float walked = stand.walked + stride * std::hypot(1.0f * east, 1.0f * north);
      const Spot next{x + east, z + north, Rounded(place->y)};
      const auto [found, isNew] = stands.try_emplace(next);
      // A new entry still says 0 metres walked and would win the comparison, so isNew has to be
      // asked first.
      if (!isNew && found->second.walked <= walked) continue;
      found->second = {*place, walked, &stand};
      open.push({walked + left(*place), next});
    }
  }
  // No way, or none within 20,000 stands; the caller cannot tell which.
  return {};
}
