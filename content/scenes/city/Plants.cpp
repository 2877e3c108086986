#include "content/scenes/city/Plants.h"

namespace City {

void Tree(const Lot& lot, const Color& leaves) {
  const float size = lot.Pick({1.3f, 1.5f, 1.8f});
  lot.Mass({}, {0.55f, 2.2f * size, 0.55f}, Palette::DarkWood);
  lot.Shape({0, 2 * size, 0}, Vector3{2.5f, 1.4f, 2.5f} * size, leaves, "Grass");
  lot.Shape({0.2f, 3.4f * size, 0}, Vector3{1.6f, 0.7f, 1.6f} * size, Lerp(leaves, Palette::Sand, 0.2f), "Grass");
}

void Fir(const Lot& lot) {
  lot.Mass({}, {0.6f, 2.4f, 0.6f}, Palette::DarkWood);
  for (float tier = 0; tier < 4; ++tier)
    lot.Shape({0, 2.2f + tier * 1.6f, 0}, {4.4f - tier * 1.1f, 1.6f, 4.4f - tier * 1.1f}, Palette::Pine);
}

void Palm(const Lot& lot) {
  const float height = lot.Pick({5.5f, 6.5f, 7.5f});
  lot.Mass({}, {0.45f, height, 0.45f}, Palette::Wood);
  lot.Shape({0, height, 0}, {4.4f, 0.3f, 1}, Palette::Leaf);
  lot.Shape({0, height + 0.1f, 0}, {1, 0.3f, 4.4f}, Palette::Leaf);
  for (int side = 0; side < 4; ++side)
    lot.At({}, side).Trim({0, height - 0.5f, 2.4f}, {0.8f, 0.6f, 0.9f}, Palette::Grass);
  lot.Trim({0, height - 0.45f, 0}, {0.9f, 0.45f, 0.9f}, Palette::DarkWood);
}

void FlowerBed(const Lot& lot, Vector2 size) {
  lot.Thing({}, {size.x, 0.35f, size.y}, Palette::Stone);
  lot.Detail({0, 0.35f, 0}, {size.x - 0.4f, 0.2f, size.y - 0.4f}, Palette::Leaf);
  for (int i = 0; i < 7; ++i) {
    const float along = static_cast<float>(i - 3) / 8, across = i % 2 ? 0.2f : -0.2f;
    lot.Detail({along * size.x, 0.55f, across * size.y}, {0.3f, 0.2f, 0.3f}, lot.Pick(gaudy, i % 2));
  }
}

}  // namespace City
