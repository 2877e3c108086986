/*
 * Tells where an item lies in a chest's model and drives a column of particles. Points share one
 * numbering, the big ones before the small ones, so an index from FindFreePoint fits the list that
 * itemPoints builds.
 */
#include "inventory/chests/ChestItemsPreset.h"

#include <numbers>

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"

DESCRIBE(ChestItemsPreset, Component) {
  FIELD(bigItemPoints);
  FIELD(smallItemPoints);
  FIELD(particlesForBetterWeapon);
}
DESCRIBE(BarrelField_FX_Settings, Component) {
  FIELD(color);
  FIELD(rotationSpeed);
  FIELD(radius);
  FIELD(heigth);
  FIELD(planes);
  FIELD(ps).Required();
}

std::vector<Ref<SceneObject>> ChestItemsPreset::itemPoints() const {
  std::vector<Ref<SceneObject>> points = bigItemPoints;
  points.insert(points.end(), smallItemPoints.begin(), smallItemPoints.end());
  return points;
}

int ChestItemsPreset::FindFreePoint(const ItemBase& item, const ItemList& allItems) const {
  const ChestPresetPoint size = item.Prototype->chestPresetPoint;
  if (size == ChestPresetPoint::Non) return -1;
  // With 2 big and 3 small points, a small item searches 2 to 4. It never falls back to a big
  // point.
  const int first = size == ChestPresetPoint::Big ? 0 : bigItemPoints.size();
  const int count = (size == ChestPresetPoint::Big ? bigItemPoints : smallItemPoints).size();
  for (int index = first; index < first + count; ++index)
    if (std::ranges::count(allItems, index, &ItemBase::chestPreviewPointIndex) == 0) return index;
  return -1;
}

void BarrelField_FX_Settings::SetColor(const Color& newColor) {
  const float lifetime = ps->lifetime.from;
  // A particle climbs two thirds of heigth in its life: heigth 3 and lifetime 2 give speed 1, so
  // it rises 2. The lifetime must not be zero.
  const float speed = heigth / lifetime / 1.5f;
  const float turn = rotationSpeed * 180 / std::numbers::pi_v<float>;
  ps->color = color = newColor;
  ps->size = {radius, radius};
  ps->speed = {speed, speed};
  ps->turn = {turn, turn};
  // Emitting planes particles per lifetime keeps about that many alive.
  ps->rate = planes / lifetime;
  ps->loops = true;
  ps->Play();
}

void BarrelField_FX_Settings::OnEnable() { SetColor(color); }

void BarrelField_FX_Settings::OnDisable() { ps->Stop(); }
