/*
 * Strews trees, bushes and cover over a piece of ground, wherever it is dry and clear of roads and
 * places. BuildWilds goes over the ground twice: first it plants by chance, thicker where WoodAt
 * is higher, and then it fills the gaps that are left with walls, rocks or crates. Both passes
 * share one list of what already stands, so the planting must come first.
 */
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/land/Places.h"
#include "engine/maths/Maths.h"

/// What grows and lies about between the places of the land.
namespace Land {

using namespace City;

namespace {

constexpr float farthestCover = 19;  // so that nobody runs far in the open

// A Chance of 2345 gives 0.345. BuildWilds asks each of its questions under a number of its own.
float Share(const Lot& lot, int question) { return static_cast<float>(lot.Chance(question) % 1000) / 1000; }

// Keeps 2.5 m off a road's edge, which is 6.5 m from the middle of a paved one.
bool IsFree(Vector2 place) {
  return LandPlan::IsDry(place) && LandPlan::WayToRoad(place) > 2.5f && LandPlan::WayToPlace(place) > 0;
}

// Sunk by 15 cm, so that on a slope no gap shows under the lower side.
Lot LotAt(Masonry& wilds, Vector2 place) { return {wilds, LandPlan::GroundAt(place) - Vector3::Up * 0.15f}; }

// All trees are seen at once from the plane: from afar they are but their crowns.

void Trunk(const Lot& lot, Vector3 size) {
  lot.Solid({}, size);
  lot.Trim({}, size, Palette::DarkWood);
}

// The layers stand on each other: 2.2 + 2.1 = 4.3, 4.3 + 2.4 = 6.7, and the tip ends at 8.5. The
// trunk reaches 0.4 into the lowest one.
void Pine(const Lot& lot) {
  Trunk(lot, {0.6f, 2.6f, 0.6f});
  lot.Shape({0, 2.2f, 0}, {4.4f, 2.1f, 4.4f}, Palette::Pine, "Leaves");
  lot.Shape({0, 4.3f, 0}, {2.8f, 2.4f, 2.8f}, Palette::Pine, "Leaves");
  lot.Trim({0, 6.7f, 0}, {1.3f, 1.8f, 1.3f}, Palette::Pine);
}

void Broadleaf(const Lot& lot, const Color& leaves) {
  // Everything scales with it: at 1.5 the trunk is 3.3 high, the crown goes from 3 to 5.4, and its
  // cap ends at 6.3.
  const float size = lot.Pick({1.3f, 1.5f, 1.8f}) + 0.15f * Share(lot, 6);  // no two tops in one plane
  Trunk(lot, {0.57f, 2.2f * size, 0.57f});
  lot.Shape({0, 2 * size, 0}, Vector3{2.6f, 1.6f, 2.5f} * size, leaves, "Leaves");
  lot.Trim({0.2f, 3.6f * size, 0}, Vector3{1.6f, 0.6f, 1.6f} * size, Lerp(leaves, Palette::Sand, 0.2f));
}

/// Dark firs in the north, autumn in the east, limes elsewhere.
void WoodTree(const Lot& lot, Vector2 place) {
  // The border of the firs wavers between z = 110 and 170. They also take the far south, and as
  // they are asked first, they win over the autumn trees in the east.
  if (place.y > 140 + 30 * std::sin(place.x / 40) || place.y < -330) return Pine(lot);
  if (place.x > 110) Broadleaf(lot, lot.Pick({Palette::Orange, Palette::Red, Palette::Yellow, Palette::Orange}, 3));
  else Broadleaf(lot, lot.Pick({Palette::Leaf, Palette::Leaf, Palette::Green}, 3));
}

void DryWall(const Lot& lot) {
  const Lot wall = lot.At({}, lot.Pick({0, 1}));
  wall.Mass({}, {6, 1.3f, 0.8f}, Palette::Stone, "Bricks");
  wall.Mass({2.4f, 1.3f, 0}, {1.2f, 0.4f, 0.8f}, Palette::Stone, "Bricks");
}

void Boulders(const Lot& lot) {
  Rocks(lot);
  lot.Mass({-1.5f, 0, 0.4f}, {1.9f, 1.5f, 1.7f}, Palette::Stone);
}

/// Somebody has hidden something behind it.
void Cache(const Lot& lot) {
  Crates(lot);
  lot.At({0, 0, -1.7f}).Floor();
}

// Of the five entries two are boulders, two are caches and one is a wall.
void Cover(const Lot& lot) { lot.Pick({Boulders, DryWall, Cache, Boulders, Cache}, 5)(lot); }

}  // namespace

void BuildWilds(Masonry& wilds, const Rect& ground) {
  constexpr float gap = 8.5f;
  std::vector<Vector2> covers;
  for (float z = ground.y; z < ground.y + ground.height; z += gap)
    for (float x = ground.x; x < ground.x + ground.width; x += gap) {
      // Only there to draw the chances for this cell; nothing is built on it.
      const Lot about(wilds, {x, 0, z});
      const Vector2 place{x + gap * Share(about, 1), z + gap * Share(about, 2)};
      const float wood = LandPlan::WoodAt(place);
      // A tree in 3% of the cells in the open, in 63% where the wood is thickest. The draw comes
      // first, as IsFree has to search all roads.
      if (Share(about, 3) > 0.03f + 0.6f * wood || !IsFree(place)) continue;
      covers.push_back(place);
      if (Share(about, 4) > 0.12f) WoodTree(LotAt(wilds, place), place);
      else Bush(LotAt(wilds, place));
    }
  for (float z = ground.y + 7; z < ground.y + ground.height; z += farthestCover / 2)
    for (float x = ground.x + 7; x < ground.x + ground.width; x += farthestCover / 2) {
      const Vector2 place{x, z};
      // Tries a spot every 9.5 m and takes it only if nothing on this ground stands within 19 m.
      // Each new cover joins the list at once, or its neighbours would be filled too.
      if (!IsFree(place) || std::ranges::any_of(covers, [&](Vector2 c) { return Distance(c, place) < farthestCover; }))
        continue;
      covers.push_back(place);
      Cover(LotAt(wilds, place));
    }
}

}  // namespace Land
