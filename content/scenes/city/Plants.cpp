/*
 * Puts plants and rocks together from boxes that it hands to a Lot. A position gives the lower
 * edge of a box, so parts are stacked by adding up heights. The choice of size, turn or colour
 * comes from the lot's Pick and Chance, and where one plant makes several choices, a number passed
 * along tells them apart.
 */
#include "content/scenes/city/Plants.h"

namespace City {
namespace {
constexpr Color blossoms[] = {Palette::Red, Palette::Yellow, Palette::Pink, Palette::White, Palette::Violet};
}

void Tree(const Lot& lot, const Color& leaves) {
  const float size = lot.Pick({1.3f, 1.5f, 1.8f});
  // The trunk reaches 0.2 * size into the crown, so no gap shows. With a size of 1.5 it ends at
  // 3.3, while the crown runs from 3 to 5.1 and its lighter top from there to 6.15.
  lot.Mass({}, {0.55f, 2.2f * size, 0.55f}, Palette::DarkWood);
  lot.Shape({0, 2 * size, 0}, Vector3{2.5f, 1.4f, 2.5f} * size, leaves, "Leaves");
  lot.Shape({0.2f, 3.4f * size, 0}, Vector3{1.6f, 0.7f, 1.6f} * size, Lerp(leaves, Palette::Sand, 0.2f), "Leaves");
  lot.At({}, lot.Pick({0, 1, 2, 3}, 5))
      .Shape(Vector3{-0.9f, 1.75f, 0.8f} * size, Vector3{1.4f, 1, 1.5f} * size, Lerp(leaves, Palette::Pine, 0.15f),
             "Leaves");
}

void Fir(const Lot& lot) {
  lot.Mass({}, {0.6f, 2.4f, 0.6f}, Palette::DarkWood);
  // Each tier starts where the last one ends and is 1.1 narrower: the first is 4.4 wide at 2.2,
  // the fourth 1.1 wide at 7.
  for (float tier = 0; tier < 4; ++tier)
    lot.Shape({0, 2.2f + tier * 1.6f, 0}, {4.4f - tier * 1.1f, 1.6f, 4.4f - tier * 1.1f}, Palette::Pine, "Leaves");
}

void Palm(const Lot& lot) {
  const float height = lot.Pick({5.5f, 6.5f, 7.5f});
  lot.Mass({}, {0.45f, height, 0.45f}, Palette::Wood);
  lot.Shape({0, height, 0}, {4.4f, 0.3f, 1}, Palette::Leaf, "Leaves");
  // Raised by 0.1, so that the tops of the two crossed fronds do not coincide in the middle.
  lot.Shape({0, height + 0.1f, 0}, {1, 0.3f, 4.4f}, Palette::Leaf, "Leaves");
  for (int side = 0; side < 4; ++side)
    lot.At({}, side).Trim({0, height - 0.5f, 2.4f}, {0.8f, 0.6f, 0.9f}, Palette::Grass);
  lot.Trim({0, height - 0.45f, 0}, {0.9f, 0.45f, 0.9f}, Palette::DarkWood);
}

void Bamboo(const Lot& lot) {
  int cane = 0;
  for (const Lot& foot : lot.Corners({0.9f, 0.7f})) {
    // The picks lie 0.7 apart, so the added 0.1 per cane keeps neighbours from being equally high
    // even when both pick 3.1.
    const float height = lot.Pick({3.1f, 3.8f, 4.5f}, cane) + 0.1f * static_cast<float>(cane);
    foot.Trim({}, {0.14f, height, 0.14f}, Palette::Grass);
    foot.At({}, cane++).Trim({0.2f, height, 0}, {1.2f, 0.5f, 0.5f}, Palette::Leaf);
  }
  lot.Solid({}, {1, 3, 0.8f});
}

void Bush(const Lot& lot) {
  const Lot bush = lot.At({}, lot.Pick({0, 1, 2, 3}));
  bush.Mass({}, {1.7f, 1.1f, 1.5f}, Palette::Leaf);
  bush.Shape({0.7f, 0, 0.5f}, {1.3f, 0.7f, 1.3f}, Palette::Pine);
}

void Hedge(const Lot& lot, float length, float height) { lot.Mass({}, {length, height, 1}, Palette::Leaf); }

void FlowerBed(const Lot& lot, Vector2 size) {
  lot.Thing({}, {size.x, 0.35f, size.y}, Palette::Plaster);
  lot.Detail({0, 0.35f, 0}, {size.x - 0.3f, 0.2f, size.y - 0.3f}, Palette::Leaf);
  for (int i = 0; i < 7; ++i) {
    // Seven blossoms zigzag from -0.375 to 0.375 of the length, 0.2 of the depth to either side of
    // the middle line.
    const float along = static_cast<float>(i - 3) / 8, across = i % 2 ? 0.2f : -0.2f;
    lot.Detail({along * size.x, 0.55f, across * size.y}, {0.3f, 0.2f, 0.3f}, lot.Pick(blossoms, i % 2));
  }
}

void Flowers(const Lot& lot, Vector2 size) {
  // Turns a remainder of 0 into -0.5 and one of 99 into 0.49, which is then a share of the bed's
  // depth.
  const auto share = [&](int question) { return static_cast<float>(lot.Chance(question) % 100) / 100 - 0.5f; };
  for (int i = 0; i < 6; ++i) {
    const Lot flower = lot.At({size.x * (static_cast<float>(i) - 2.5f) / 6, 0, size.y * share(i)});
    flower.Detail({}, {0.07f, 0.3f, 0.07f}, Palette::Pine);
    flower.Detail({0, 0.3f, 0}, {0.26f, 0.16f, 0.26f}, lot.Pick(blossoms, i % 2));
  }
}

void PotPlant(const Lot& lot) {
  lot.Thing({}, {0.6f, 0.55f, 0.6f}, Palette::Brick);
  lot.Detail({0, 0.55f, 0}, {0.12f, 0.35f, 0.12f}, Palette::DarkWood);
  lot.Detail({0, 0.9f, 0}, {0.8f, 0.8f, 0.8f}, Palette::Leaf);
}

void Rocks(const Lot& lot) {
  const Lot heap = lot.At({}, lot.Pick({0, 1, 2, 3}));
  heap.Mass({}, {1.9f, lot.Pick({1.0f, 1.4f, 1.9f}, 1), 1.5f}, Palette::Stone);
  heap.Mass({1.1f, 0, 0.6f}, {1.2f, 0.6f, 1.3f}, Palette::DarkStone);
}

}  // namespace City
