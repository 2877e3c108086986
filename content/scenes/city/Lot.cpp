#include "content/scenes/city/Lot.h"

#include "content/picture/Build.h"

uint32_t Lot::Chance(int question) const {
  uint32_t mixed = static_cast<uint32_t>(Rounded(_origin.x)) * 0x9E3779B1u ^
                   static_cast<uint32_t>(Rounded(_origin.z) + 1000 * question) * 0x85EBCA77u;
  mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
  return mixed ^ mixed >> 13;
}

Vector3 Lot::ToWorld(Vector3 place) const {
  for (int i = 0; i < _quarters % 4; ++i) place = {place.z, place.y, -place.x};
  return _origin + place;
}

Bounds Lot::Box(Vector3 foot, Vector3 size) const {
  if (_quarters % 2) std::swap(size.x, size.z);
  return {ToWorld({foot.x, foot.y + size.y / 2, foot.z}), size / 2};
}

void Lot::Put(Boxes& list, Vector3 foot, Vector3 size, const Color& color) const {
  list.boxes.push_back(Box(foot, size));
  list.paints.push_back(color);
}

void Lot::Mass(Vector3 foot, Vector3 size, const Color& color, const char* material) const {
  Shape(foot, size, color, material);
  Solid(foot, size);
}

void Lot::Shape(Vector3 foot, Vector3 size, const Color& color, const char* material) const {
  Put(_masonry->coarse[material ? material : PatternOf(color)], foot, size, color);
}

void Lot::Cover(Vector3 middle, Vector2 size, const Color& color, int layer, const char* material) const {
  constexpr float depth = 0.2f, step = 0.02f;
  Shape({middle.x, middle.y - depth, middle.z}, {size.x, depth + step * static_cast<float>(layer), size.y}, color,
        material);
}

void Lot::Marking(Vector3 middle, Vector2 size, const Color& color) const {
  Put(_masonry->fine[TypeOfSector::Ground], middle, {size.x, 0.02f, size.y}, color);
}

void Lot::Trim(Vector3 foot, Vector3 size, const Color& color) const {
  Put(_masonry->fine[TypeOfSector::LargeObjects], foot, size, color);
}

void Lot::Detail(Vector3 foot, Vector3 size, const Color& color) const {
  Put(_masonry->fine[TypeOfSector::LowPriority], foot, size, color);
}

void Lot::Thing(Vector3 foot, Vector3 size, const Color& color) const {
  Detail(foot, size, color);
  Solid(foot, size);
}

void Lot::Fit(std::function<void(SceneObject&)> add) const {
  _masonry->fittings.push_back({_origin, 90.0f * static_cast<float>(_quarters), std::move(add)});
}

namespace City {

void Pave(const Lot& lot, const Color& color) { lot.Cover({}, wholeLot, color, 0, "Slabs"); }

void FromEachSide(const Lot& lot, const std::function<void(const Lot&)>& build) {
  for (int side = 0; side < 4; ++side) build(lot.At({}, side));
}

void ForEachWall(const Lot& lot, Vector2 size, const std::function<void(const Lot&, float)>& build) {
  for (int side = 0; side < 4; ++side)
    build(lot.At({}, side).At({0, 0, (side % 2 ? size.x : size.y) / -2}), side % 2 ? size.y : size.x);
}

}  // namespace City
