/*
 * Draws a square at the object's place, rebuilt at each Collect from the range, colour and
 * intensity of its light, with the first material only.
 */
#include "engine/picture/renderers/Halo.h"

#include "engine/picture/Light.h"

DESCRIBE(Halo, Renderer) {}

Bounds Halo::WorldBounds() const {
  const Ref<Light> light = object.Find<Light>();
  return {object.Position(), Vector3::One * (light ? light->range : 0)};
}

void Halo::Collect(DrawList& list) const {
  const Ref<Light> light = object.Find<Light>();
  if (!light || !light->IsEnabled() || materials.empty() || !materials[0]) return;
  // Half the edges, turned as the draw list is: a range of 3 gives a square 6 wide.
  const Vector3 right = list.Turn() * Vector3{light->range, 0, 0}, up = list.Turn() * Vector3{0, light->range, 0};
  const Vector3 center = object.Position();
  _square.Clear();
  _square.AddQuad(center - right - up, center - right + up, center + right + up, center + right - up,
                  light->color.WithAlpha(Clamp01(light->intensity)));
  _square.Changed();
  list.Add(_square, *materials[0], {});
}
