#include "engine/physics/CharacterWalk.h"

#include <algorithm>

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"

namespace {

constexpr float hair = 0.002f;       // the gap that it keeps to everything
constexpr float little = 0.02f;      // a way that tells whether it can move at all
constexpr float flattest = 0.706f;   // how far up the normal of a slope of 45 degrees points, and a little less
constexpr float slopeSink = 0.415f;  // how deep the ground of such a slope lies below a round foot, by its radius
constexpr float roundStep = 0.293f;  // how high an edge a round foot rolls over by itself, by its radius

Vector3 Level(Vector3 v) { return {v.x, 0, v.z}; }

/// Whose body a part belongs to.
const SceneObject* PersonOf(const ColliderPart& part) {
  const Ref<CharacterController> legs = part.body ? part.body->object.Find<CharacterController>() : nullptr;
  return legs && legs->isPerson ? &legs->object : nullptr;
}

/// The other side of a right triangle; 0 where there is none.
float Leg(float hypotenuse, float side) { return std::sqrt(std::max(hypotenuse * hypotenuse - side * side, 0.0f)); }

}  // namespace

void CharacterWalk::Go(Vector3 way, bool beganOnGround) {
  _heading = Level(way);
  _isOnGround = beganOnGround && way.y <= 0;
  LookAround(way);
  if (!TryStep(Vector3::Zero)) {
    _people.clear();  // where there is no room beside them it passes through them
    ClimbOut();
  }
  Advance(way);
  // Down a slope of 45 degrees the ground falls as fast as the way goes ahead.
  if (way.y <= 0) Stand(_isOnGround ? _figure.stepOffset + _heading.Length() + 0.01f : 0.005f);
}

/// Collects all that this move can touch.
void CharacterWalk::LookAround(Vector3 way) {
  const float reach = 2 * way.Length() + _figure.stepOffset + _figure.radius;
  const Vector3 half{_figure.radius + reach, _figure.height / 2 + reach, _figure.radius + reach};
  const Bounds region{_feet + Vector3{0, _figure.height / 2, 0}, half};
  const bool isPerson = static_cast<const CharacterController&>(_self.collider).isPerson;
  PhysicsWorld::Latest().ForEachWithin(region, [&](const ColliderPart& part) {
    if (part.isTrigger || !MayMeet(_self, part)) return;
    if (part.object.IsBelow(_self.object)) return;  // carried by a walking machine, with a body of its own
    const SceneObject* person = isPerson ? PersonOf(part) : nullptr;
    if (person && IsWithin(*person)) return;
    AnyPiece(part.volume, region, [&](const ColliderVolume& piece) {
      (person ? _people : _around).push_back({piece, &part.collider, person});
      return false;
    });
  });
}

/// Then they pass through each other, as both would go the same way out.
bool CharacterWalk::IsWithin(const SceneObject& person) const {
  return Level(_feet - person.Position()).Length() < _figure.radius;
}

VolumeGap CharacterWalk::MeasureTo(const Piece& piece, Vector3 feet) const {
  const Vector3 bottom{feet.x, feet.y + _figure.radius, feet.z};
  const Vector3 top{feet.x, feet.y + _figure.height - _figure.radius, feet.z};
  return Measure(bottom, top, piece.volume);
}

CharacterWalk::Sunk CharacterWalk::Deepest(Vector3 feet) const {
  Sunk deepest;
  for (const std::vector<Piece>* pieces : {&_around, &_people})
    for (const Piece& piece : *pieces) {
      const VolumeGap gap = MeasureTo(piece, feet);
      const float depth = _figure.radius + hair - gap.distance;
      if (depth > deepest.depth) deepest = {depth, gap, &piece};
    }
  return deepest;
}

// --- The way ---

/// In steps so short that it cannot pass through anything.
void CharacterWalk::Advance(Vector3 way) {
  const int steps = _around.empty() ? 1 : std::clamp(RoundedUp(2 * way.Length() / _figure.radius), 1, 500);
  const Vector3 step = way / static_cast<float>(steps);
  for (int i = 0; i < steps; ++i)
    if (!TryStep(step) && !TryStep({0, step.y, 0})) {
      TryStep(MoveToward(Vector3::Zero, step, little));  // where it is narrow it may still slip through slowly
      return;
    }
}

bool CharacterWalk::TryStep(Vector3 step) {
  Vector3 feet = _feet + step;
  if (!FindRoom(feet)) return false;
  _feet = feet;
  return true;
}

/// Moves the feet out of whatever the figure sinks into. Says whether there was room near by.
bool CharacterWalk::FindRoom(Vector3& feet) {
  const Vector3 start = feet;
  constexpr int most = 24;
  for (int i = 0; i < most && Distance(start, feet) < _figure.height; ++i) {
    const Sunk sunk = Deepest(feet);
    if (sunk.depth < hair / 2) return true;
    feet += WayOut(sunk, feet);
  }
  return Distance(start, feet) < _figure.height && Deepest(feet).depth < 2 * hair;
}

/// It was put where it does not fit, or grew there: up onto what it sticks in, if that is no higher than itself.
void CharacterWalk::ClimbOut() {
  if (Deepest(_feet).depth < _figure.radius / 4) return;  // it is only squeezed
  for (Vector3 feet = _feet; feet.y < _feet.y + _figure.height;) {
    const Sunk sunk = Deepest(feet);
    if (sunk.depth < 2 * hair) return void(_feet = feet);
    feet.y = std::max(sunk.piece->volume.bounds.Max().y, feet.y) + hair;
  }
}

Vector3 CharacterWalk::WayOut(const Sunk& sunk, Vector3 feet) {
  const VolumeGap& gap = sunk.gap;
  if (sunk.piece->person) return WayAround(sunk, feet);
  if (gap.distance == 0) return WayOutOfInside(sunk.piece->volume, feet);
  if (const float rise = Rise(sunk, feet); rise > 0) return {0, rise, 0};
  const bool isCeiling = gap.normal.y < -flattest;
  _touched = _touched | (isCeiling ? Touched::Above : Touched::Sides);
  if (!isCeiling || _isOnGround) return Aside(gap);
  const float across = Level(gap.corePoint - gap.point).Length();
  return {0, gap.point.y - Leg(_figure.radius + hair, across) - gap.corePoint.y, 0};
}

/// Level, so that whoever comes down on a head slips off it.
Vector3 CharacterWalk::WayAround(const Sunk& sunk, Vector3 feet) {
  constexpr float upright = 0.3f;
  _touched = _touched | Touched::Sides;
  const Vector3 side = Level(sunk.gap.normal);
  const Vector3 away = side.Length() > upright ? side : Level(feet - sunk.piece->person->Position());
  return away.Normalized() * sunk.depth;
}

/// Level, until the round of the figure just touches the point.
Vector3 CharacterWalk::Aside(const VolumeGap& gap) const {
  const Vector3 apart = gap.corePoint - gap.point;
  const Vector3 level = Level(apart);
  return level.Normalized() * (Leg(_figure.radius + hair, apart.y) - level.Length());
}

/// By the nearest side, but never down through the floor.
Vector3 CharacterWalk::WayOutOfInside(const ColliderVolume& volume, Vector3 feet) const {
  Vector3 best;
  float shortest = Infinity;
  const auto tryOut = [&](Vector3 normal, float plane) {
    if (normal.y < -0.1f) return;
    const float bottom = Dot(feet, normal) + _figure.radius * normal.y;
    const float top = Dot(feet, normal) + (_figure.height - _figure.radius) * normal.y;
    const float way = plane + _figure.radius + hair - std::min(bottom, top);
    if (way < shortest) shortest = way, best = normal * way;
  };
  const auto tryBoth = [&](Vector3 normal, Vector3 center, float half) {
    tryOut(normal, Dot(center, normal) + half);
    tryOut(-normal, -Dot(center, normal) + half);
  };
  const auto& axes = volume.axes;
  switch (volume.kind) {
    case ColliderVolume::Kind::Box:
      tryBoth(axes[0], volume.center, volume.half.x);
      tryBoth(axes[1], volume.center, volume.half.y);
      tryBoth(axes[2], volume.center, volume.half.z);
      break;
    case ColliderVolume::Kind::Triangle:
      tryBoth(Cross(axes[1] - axes[0], axes[2] - axes[0]).Normalized(), axes[0], 0);
      break;
    default:
      tryOut(Vector3::Up, volume.bounds.Max().y);
  }
  return best;
}

/// How far up the figure has to go to stand on what it touches; 0 where that is no floor for it.
float CharacterWalk::Rise(const Sunk& sunk, Vector3 feet) const {
  const VolumeGap& gap = sunk.gap;
  if (gap.normal.y < -0.01f) return 0;
  const auto top = IsFlatFace(sunk) ? std::optional(gap.point) : EdgeOfStep(gap, feet);
  if (!top) return 0;
  const float rise = top->y + Leg(_figure.radius + hair, Level(*top - feet).Length()) - _figure.radius - feet.y;
  // Who walks toward an edge steps up; who stands beyond it slips off.
  const Vector3 toward = -Level(gap.normal);
  const bool isBeyond = toward.SquaredLength() > 1e-6f && Dot(toward, _heading) <= 0;
  return isBeyond && !HasFooting(feet + Vector3{0, rise, 0}) && !IsWedged(feet) ? 0 : rise;
}

/// What it touches is a wall or an edge: of a step that is low enough, if there is a floor right behind it.
std::optional<Vector3> CharacterWalk::EdgeOfStep(const VolumeGap& gap, Vector3 feet) const {
  const Vector3 toward = -Level(gap.normal).Normalized();
  const float highest = std::max(_figure.stepOffset, roundStep * _figure.radius) + 2 * hair;
  const auto floorBeside = [&](float way) -> std::optional<float> {
    const Vector3 beside = gap.point + toward * way;
    const Vector3 above{beside.x, feet.y + highest, beside.z};
    const auto depth = FloorBelow(above, highest + _figure.radius);
    return depth ? std::optional(above.y - *depth) : std::nullopt;
  };
  const auto isLevel = [&](std::optional<float> floor) { return floor && std::abs(*floor - gap.point.y) < little; };
  const auto beyond = floorBeside(0.01f);
  if (!isLevel(beyond) && isLevel(floorBeside(-0.01f))) return gap.point;  // the end of a slope
  if (!beyond) return std::nullopt;
  return Vector3{gap.point.x, *beyond, gap.point.z};
}

/// Whether it touches a side that is flat enough to stand on, and not an edge.
bool CharacterWalk::IsFlatFace(const Sunk& sunk) const {
  const Vector3 normal = sunk.gap.normal;
  if (normal.y < flattest) return false;
  const auto face = Cast(sunk.gap.point + normal * 0.01f, -normal, 0.02f, sunk.piece->volume);
  return face && Dot(face->normal, normal) > 0.999f;
}

// --- The ground ---

/// Goes down to the ground, if there is any within reach.
void CharacterWalk::Stand(float reach) {
  float drop = reach;
  const Piece* ground = nullptr;
  for (const Piece& piece : _around)
    if (const float d = Drop(piece, drop); d < drop) drop = d, ground = &piece;
  Vector3 feet = _feet - Vector3{0, drop, 0};
  // Not where it would have to give way to the side: who stands still does not creep.
  const bool isFree = ground && FindRoom(feet) && Level(feet - _feet).Length() < _heading.Length() + hair;
  if (isFree && HasFooting(feet)) {
    _feet = feet;
    _ground = ground->collider;
    _touched = _touched | Touched::Below;
  } else if (IsHeld()) {
    _touched = _touched | Touched::Below;
  }
}

/// Whether it cannot sink any deeper, whatever it is stuck between.
bool CharacterWalk::IsHeld() {
  Vector3 feet = _feet - Vector3{0, little, 0};
  return !FindRoom(feet) || feet.y > _feet.y - little / 2;
}

/// How deep it can go down onto a piece that is flat enough to stand on; the whole reach where it meets none.
float CharacterWalk::Drop(const Piece& piece, float reach) const {
  float drop = 0;
  for (int i = 0; i < 12 && drop < reach; ++i) {
    const VolumeGap gap = MeasureTo(piece, _feet - Vector3{0, drop, 0});
    const float apart = gap.distance - _figure.radius - hair;
    if (apart < hair / 10) return gap.normal.y >= flattest ? drop : reach;
    if (gap.normal.y <= 0) return reach;
    drop += apart / gap.normal.y;  // all of a convex piece lies behind the plane through its nearest point
  }
  return std::min(drop, reach);
}

/// Whether there is ground to stand on right below, as deep as a step or a slope lets it be.
bool CharacterWalk::HasFooting(Vector3 feet) const {
  const float length = _figure.radius + std::max(_figure.stepOffset, slopeSink * _figure.radius) + 0.02f;
  // A ray may fall into the seam between two floors, but not all three of these.
  constexpr Vector3 places[] = {{0, 0, 0}, {0.01f, 0, 0.005f}, {-0.005f, 0, 0.01f}};
  return std::ranges::any_of(places, [&](Vector3 place) {
    return FloorBelow(feet + place + Vector3{0, _figure.radius, 0}, length).has_value();
  });
}

/// How deep the first thing below lies, if that is flat enough to stand on.
std::optional<float> CharacterWalk::FloorBelow(Vector3 from, float length) const {
  VolumeHit first{length, {}};
  for (const Piece& piece : _around)
    if (const auto met = Cast(from, -Vector3::Up, first.distance, piece.volume)) first = *met;
  return first.normal.y >= flattest ? std::optional(first.distance) : std::nullopt;
}

/// Whether it rests on things at opposite sides: over a gap, or between two slopes.
bool CharacterWalk::IsWedged(Vector3 feet) const {
  constexpr float near = 0.02f;
  std::vector<Vector3> sides;
  for (const Piece& piece : _around) {
    const VolumeGap gap = MeasureTo(piece, feet);
    if (gap.distance > _figure.radius + near || gap.normal.y < 0.05f) continue;
    const Vector3 side = Level(gap.normal);
    if (std::ranges::any_of(sides, [&](Vector3 other) { return Dot(side, other) < -1e-4f; })) return true;
    sides.push_back(side);
  }
  return false;
}
