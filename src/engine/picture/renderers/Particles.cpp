/*
 * Emits, ages and draws particles. Each frame that is not paused, Update calls Step, which ages
 * the living, drops the dead and lets EmitDue work out how many are to come; Emit then rolls their
 * values. Positions are stored in the world or, with movesAlong, in the object's own space, so
 * drawing reads them through PlaceOf. Collect adds either a mesh for each particle or one mesh
 * that holds all the squares.
 */
#include "engine/picture/renderers/Particles.h"

#include "engine/core/Clock.h"
#include "engine/maths/Random.h"

DESCRIBE_RECORD(Particles::Range) {
  FIELD(from);
  FIELD(to);
}
DESCRIBE_RECORD(Particles::Burst) {
  FIELD(time);
  FIELD(count);
}
DESCRIBE(Particles, Renderer) {
  FIELD(playsByItself);
  FIELD(loops);
  FIELD(duration);
  FIELD(rate);
  FIELD(bursts);
  FIELD(most);
  FIELD(lifetime);
  FIELD(size);
  FIELD(speed);
  FIELD(turn);
  FIELD(color);
  FIELD(colorOverLife);
  FIELD(sizeAtEnd);
  FIELD(gravity);
  FIELD(radius);
  FIELD(spread);
  FIELD(isDisc);
  FIELD(movesAlong);
  FIELD(mesh);
}

namespace {

/// Not the game's own numbers: what is seen must not change what happens.
thread_local Random dice;

float Draw(Particles::Range range) { return dice.Range(range.from, range.to); }

}  // namespace

template <typename Function>
void Particles::ForAll(Function function) {
  for (const Ref<Particles>& one : object.FindAllBelow<Particles>(Among::All)) function(*one);
}

void Particles::OnEnable() {
  Renderer::OnEnable();
  if (!playsByItself) return;
  _isEmitting = true;
  _isPaused = false;
  _time = 0;
}

void Particles::OnDisable() {
  Renderer::OnDisable();
  _living.clear();
  _isEmitting = _isPaused = false;
}

void Particles::Play() {
  ForAll([](Particles& one) {
    // Only one that was paused while emitting goes on where it was; all others begin a new round.
    // The exchange comes first so that the pause ends in either case.
    if (!std::exchange(one._isPaused, false) || !one._isEmitting) one._time = 0;
    one._isEmitting = true;
  });
}

void Particles::Stop() {
  ForAll([](Particles& one) { one._isEmitting = one._isPaused = false; });
}

void Particles::Pause() {
  ForAll([](Particles& one) { one._isPaused = true; });
}

void Particles::Clear() {
  ForAll([](Particles& one) { one._living.clear(); });
}

void Particles::Update() {
  if (!_isPaused) Step(Clock::FrameTime());
}

void Particles::Advance(float seconds, bool withChildren, bool restarts) {
  const auto advance = [&](Particles& one) {
    if (restarts) {
      one._living.clear();
      one._time = one._due = 0;
      one._isEmitting = true;
    }
    one.Step(seconds);
  };
  if (withChildren) ForAll(advance);
  else advance(*this);
}

void Particles::Step(float seconds) {
  const Vector3 pull = gravity * seconds;
  auto kept = _living.begin();
  // A copy, since survivors are written back to the front of the same vector; the writing place
  // never overtakes the reading one, and their order stays.
  for (Particle p : _living) {
    p.age += seconds;
    if (p.age >= p.lifetime) continue;
    // Before the position, so that the pull already counts in this step's movement.
    p.velocity += pull;
    p.position += p.velocity * seconds;
    p.angle += p.turn * seconds;
    *kept++ = p;
  }
  _living.erase(kept, _living.end());
  // After the ageing, so that new particles start at age 0 and are first moved in the next step.
  if (_isEmitting) EmitDue(seconds);
}

void Particles::EmitDue(float seconds) {
  const float before = _time;
  _time += seconds;
  // Due are those from the step's beginning up to, but not including, its end: one at 0.25 comes
  // in the step from 0.2 to 0.3. A round's first step also takes times below zero.
  for (const Burst& burst : bursts)
    if (burst.time < _time && (burst.time >= before || before == 0)) Emit(burst.count);
  // Counts only the part of the step within the round: at a rate of 10, a step of 0.1 that begins
  // 0.05 before the end adds 0.5.
  _due += rate * std::min(seconds, std::max(duration - before, 0.0f));
  Emit(static_cast<int>(_due));
  // The fraction waits for the next step. Without it a rate of 10 at 60 frames a second, a sixth
  // of a particle each time, would never emit.
  _due -= std::floor(_due);
  if (_time < duration) return;
  _isEmitting = loops;
  // Whatever the step overshot is dropped, not carried into the next round.
  _time = 0;
}

void Particles::Emit(int count) {
  // Those beyond the limit are dropped, not made up for later.
  for (; count > 0 && Count() < most; --count) {
    Vector3 place = dice.InUnitBall() * radius;
    if (isDisc) place.z = 0;
    // Tilts away from the forward axis by up to the spread, then turns about that axis, which
    // gives a direction within a cone.
    const Quaternion away = Quaternion::AngleAxis(dice.Range(0.0f, 360.0f), Vector3::Forward) *
                            Quaternion::AngleAxis(dice.Range(0.0f, spread), Vector3::Right);
    Vector3 velocity = away * Vector3::Forward * Draw(speed);
    // Converted once at birth, so that later movements of the object leave the particle where it
    // is.
    if (!movesAlong) {
      place = object.PointToWorld(place);
      velocity = object.DirectionToWorld(velocity);
    }
    _living.push_back({place, velocity, 0, Draw(lifetime), Draw(size), dice.Range(0.0f, 360.0f), Draw(turn), color});
  }
}

Color Particles::ColorOf(const Particle& p) const {
  if (colorOverLife.empty()) return p.color;
  // With three colours, an age of 0.75 of the lifetime gives 1.5, halfway between the second and
  // the third. At the very end the following index is held at the last colour.
  const float place = Clamp01(p.age / p.lifetime) * (colorOverLife.size() - 1);
  const auto first = static_cast<std::size_t>(place);
  return p.color *
         Lerp(colorOverLife[first], colorOverLife[std::min(first + 1, colorOverLife.size() - 1)], place - first);
}

Bounds Particles::WorldBounds() const {
  if (_living.empty()) return {object.Position(), {}};
  Vector3 low = _living[0].position, high = low;
  // The larger of the sizes at birth and at death, so the bounds hold at every age. The full size
  // as reach also covers the corners of a turned square.
  const float growth = std::max(1.0f, sizeAtEnd);
  for (const Particle& p : _living) {
    const Vector3 reach = Vector3::One * (p.size * growth);
    low = Lower(low, p.position - reach);
    high = Upper(high, p.position + reach);
  }
  const Bounds bounds = Bounds::FromMinMax(low, high);
  return movesAlong ? bounds.Transformed(object.ToWorld()) : bounds;
}

Vector3 Particles::PlaceOf(const Particle& p) const {
  return movesAlong ? object.PointToWorld(p.position) : p.position;
}
float Particles::SizeOf(const Particle& p) const { return p.size * Lerp(1, sizeAtEnd, p.age / p.lifetime); }

void Particles::Collect(DrawList& list) const {
  if (_living.empty() || materials.empty() || !materials[0]) return;
  if (!mesh) {
    DrawSquares(list.Turn());
    return list.Add(_squares, *materials[0], {});
  }
  for (const Particle& p : _living) {
    const Quaternion turned = Quaternion::AngleAxis(p.angle, Vector3{1, 1, 0}.Normalized());
    list.Add(*mesh, *materials[0], Matrix::Pose(PlaceOf(p), turned, Vector3::One * SizeOf(p)), ColorOf(p));
  }
}

void Particles::DrawSquares(const Quaternion& view) const {
  const std::size_t count = _living.size() * 4, drawn = _squares.uv.size();
  _squares.vertices.resize(count);
  _squares.colors.resize(count);
  _squares.normals.assign(count, view * -Vector3::Forward);
  _squares.uv.resize(count);
  // The pattern repeats every four corners, so those kept from the last call are still right and
  // only added ones are filled.
  for (std::size_t i = drawn; i < count; ++i)
    _squares.uv[i] = std::array<Vector2, 4>{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}}[i % 4];
  _squares.JoinQuads();

  const Vector3 right = view * Vector3::Right, up = view * Vector3::Up;
  Vector3 low = PlaceOf(_living[0]), high = low;
  auto vertex = _squares.vertices.begin();
  auto color = _squares.colors.begin();
  for (const Particle& p : _living) {
    const float angle = Radians(p.angle), half = SizeOf(p) / 2;
    const float cosine = std::cos(angle) * half, sine = std::sin(angle) * half;
    // Half edges of the square, turned by the angle within the plane of the view: at 90 degrees a
    // points up and b to the left.
    const Vector3 center = PlaceOf(p), a = right * cosine + up * sine, b = up * cosine - right * sine;
    for (const Vector3 corner : {center - a - b, center - a + b, center + a + b, center + a - b}) {
      low = Lower(low, corner);
      high = Upper(high, corner);
      *vertex++ = corner;
    }
    color = std::fill_n(color, 4, ColorOf(p));
  }
  _squares.bounds = Bounds::FromMinMax(low, high);
  _squares.Changed();
}
