/*
 * Remembers where its object has been and draws a ribbon through these places. LateUpdate drops
 * the outdated ones and adds new ones; Collect blends width and color by their age.
 */
#include "engine/picture/renderers/Trail.h"

#include "engine/core/Clock.h"
#include "engine/picture/renderers/Line.h"

DESCRIBE(Trail, Renderer) {
  FIELD(duration);
  FIELD(width);
  FIELD(endWidth);
  FIELD(color);
  FIELD(endColor);
  FIELD(step);
}

void Trail::OnDisable() {
  Renderer::OnDisable();
  _way.clear();
}

void Trail::LateUpdate() {
  while (!_way.empty() && Clock::GameTime() - _way.back().time > duration) _way.pop_back();
  const Vector3 here = object.Position();
  if (_way.empty() || Distance(_way.front().place, here) >= step) _way.push_front({here, Clock::GameTime()});
}

Bounds Trail::WorldBounds() const {
  Bounds bounds{object.Position(), Vector3::One * width};
  for (const Passed& passed : _way) bounds.Include({passed.place, Vector3::One * width});
  return bounds;
}

void Trail::Collect(DrawList& list) const {
  // The present place comes first, so the ribbon reaches the object between two steps too.
  std::vector<Line::Point> points{{object.Position(), width, color}};
  for (const Passed& passed : _way) {
    // With a duration of 2, a point 0.5 seconds old has age 0.25; a width going from 0.2 to 0 is
    // then 0.15.
    const float age = Clamp01(static_cast<float>(Clock::GameTime() - passed.time) / std::max(duration, 0.001f));
    points.push_back({passed.place, Lerp(width, endWidth, age), Lerp(color, endColor, age)});
  }
  Line::Draw(points, _ribbon, materials, list);
}
