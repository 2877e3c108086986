/*
 * Puts together the furniture of streets, squares, gardens and yards out of boxes, written
 * straight into the lot that is passed in. A box is given by the middle of its underside and its
 * size, so heights add up: what stands on a part begins at that part's foot plus its height.
 * Pieces with a front have it towards negative z. Nothing is kept between calls; variety comes
 * from what the lot picks.
 */
#include "content/scenes/city/Furniture.h"

#include "content/scenes/city/Signs.h"
#include "content/world/Fittings.h"

namespace City {

// --- Streets ---

void Lamp(const Lot& lot) {
  lot.Thing({}, {0.2f, 5.4f, 0.2f}, Palette::Key);
  // The arm reaches from 0.2 behind the post to 1.6 before it, so the lot has to face what is to
  // be lit. The light hangs right under it, from 5.25 to 5.4.
  lot.Detail({0, 5.4f, -0.7f}, {0.4f, 0.16f, 1.8f}, Palette::Key);
  lot.Detail({0, 5.25f, -1.2f}, {0.32f, 0.15f, 0.7f}, Palette::Yellow);
}

void Lantern(const Lot& lot, const Color& post, const Color& light) {
  lot.Thing({}, {0.16f, 3.4f, 0.16f}, post);
  lot.Detail({}, {0.34f, 0.7f, 0.34f}, post);
  lot.Detail({0, 3.4f, 0}, {0.5f, 0.6f, 0.5f}, light);
  lot.Detail({0, 4, 0}, {0.7f, 0.14f, 0.7f}, post);
}

void Bin(const Lot& lot) {
  lot.Thing({}, {0.55f, 0.85f, 0.55f}, Palette::Pine);
  lot.Detail({0, 0.85f, 0}, {0.65f, 0.12f, 0.65f}, Palette::Card);
}

void Hydrant(const Lot& lot) {
  lot.Thing({}, {0.3f, 0.8f, 0.3f}, Palette::Red);
  lot.Detail({0, 0.45f, 0}, {0.54f, 0.16f, 0.16f}, Palette::White);
}

void Bench(const Lot& lot) {
  lot.Thing({0, 0.38f, 0}, {2, 0.12f, 0.6f}, Palette::Wood);
  lot.Detail({0, 0.6f, 0.3f}, {2, 0.4f, 0.1f}, Palette::Wood);
  for (const float side : sides) lot.Detail({side * 0.8f, 0, 0.06f}, {0.12f, 0.62f, 0.52f}, Palette::Card);
}

void Flag(const Lot& lot, float height, const Color& color) {
  lot.Mass({}, {0.16f, height, 0.16f}, Palette::White);
  // The cloth is two pieces that meet at x 1.28, the outer one a little lower and further back, as
  // if it waved. Both hang from the top, so the pole must be well over 1.55 high.
  lot.Shape({0.68f, height - 1.4f, 0}, {1.2f, 1.3f, 0.08f}, color);
  lot.Shape({1.78f, height - 1.55f, 0.08f}, {1, 1.3f, 0.08f}, color);
}

void Fence(const Lot& lot, float length, const Color& color) {
  // The block that stops people is one plain box without a colour; what one sees of the fence is
  // trim.
  lot.Solid({}, {length, 1, 0.15f});
  for (const float y : {0.35f, 0.75f}) lot.Trim({0, y, 0}, {length, 0.16f, 0.08f}, color);
  // Rounding up keeps fields at 3 m or less, and one more post than fields closes both ends: 10 m
  // make 4 fields of 2.5 m and 5 posts. The length has to be above zero, as it is divided by the
  // fields.
  const int fields = RoundedUp(length / 3);
  for (const Lot& post : lot.Row(fields + 1, length / static_cast<float>(fields)))
    post.Trim({}, {0.18f, 1.1f, 0.18f}, color);
}

void FrailFence(const Lot& lot, float length, const Color& color) {
  const int pieces = RoundedUp(length / 4);
  const float size = length / static_cast<float>(pieces);
  // Each piece is a whole fence with posts at both its ends, so it still looks complete when its
  // neighbour is gone. 10 m make 3 pieces of 3.33 m. The lambda holds copies of size and colour,
  // and builds on the lot it is given, not on `piece`.
  for (const Lot& piece : lot.Row(pieces, size)) piece.Frail([=](const Lot& place) { Fence(place, size, color); });
}

void Garland(const Lot& lot, int count, float gap, Vector3 size, std::span<const Color> colors) {
  // The string is one gap longer than the row of hooks, which leaves half a gap at either end: 4
  // hooks 1 m apart hang on 4 m.
  lot.Trim({}, {gap * static_cast<float>(count), 0.05f, 0.05f}, Palette::Card);
  std::size_t next = lot.Chance();
  // Colours follow each other from a start left to chance, and begin again at the end, so there
  // must be at least one. Things hang down by their own height, with their tops at the string.
  for (const Lot& hook : lot.Row(count, gap)) hook.Trim({0, -size.y, 0}, size, colors[next++ % colors.size()]);
}

// --- Squares ---

void Stall(const Lot& lot) {
  constexpr Color fruit[] = {Palette::Red, Palette::Orange, Palette::Yellow, Palette::Grass, Palette::Violet};
  lot.Mass({}, {3.6f, 0.9f, 1.6f}, Palette::Wood);
  lot.Shape({0, 2.6f, 0}, {4.2f, 0.25f, 3}, lot.Pick(gaudy));
  lot.Shape({0, 2.85f, 0}, {4.2f, 0.25f, 1.5f}, lot.Pick(gaudy));
  for (const float side : sides) {
    lot.Trim({side * 1.7f, 0.9f, 0}, {0.14f, 1.7f, 0.14f}, Palette::DarkWood);
    // The white stripes wrap the lower cloth: they reach from 2.5 to 2.89 where it lies from 2.6
    // to 2.85, and stand out 0.04 before and behind, so their faces never share a plane with it.
    lot.Trim({side * 0.9f, 2.5f, 0}, {0.7f, 0.39f, 3.08f}, Palette::White);
  }
  for (const Lot& tray : lot.Row(3, 1.05f)) {
    tray.Detail({0, 0.9f, 0}, {0.95f, 0.15f, 1.3f}, Palette::Sand);
    tray.Detail({0, 1.05f, 0}, {0.75f, 0.18f, 1.1f}, tray.Pick(fruit, 1));
  }
}

void Kiosk(const Lot& lot, std::string_view name, const Color& color) {
  lot.Mass({}, {3.6f, 2.8f, 2.6f}, color);
  // Shifted forward, the roof juts out 0.9 over the counter but only 0.3 behind.
  lot.Mass({0, 2.8f, -0.3f}, {4.2f, 0.2f, 3.8f}, Palette::White);
  ForEachWall(lot, {3.6f, 2.6f}, [](const Lot& wall, float length) {
    wall.Paint({0, 1.1f}, {length - 0.7f, 1.3f}, darkGlass);
    // A quarter of the wall between wares keeps all three on the glass: on the 3.6 m wall they end
    // 1.1 from the middle and the glass at 1.45, on the 2.6 m wall 0.85 and 0.95.
    for (const Lot& ware : wall.Row(3, length / 4)) ware.Paint({0, 1.1f}, {0.4f, 0.5f}, ware.Pick(pastels), 1);
  });
  lot.Detail({0, 1, -1.5f}, {3.2f, 0.1f, 0.4f}, Palette::White);
  Sign(lot.At({0, 3, -1.6f}), name, 0.14f, color);
}

void Parasol(const Lot& lot) {
  lot.Thing({}, {0.12f, 2.5f, 0.12f}, Palette::White);
  lot.Trim({0, 2.4f, 0}, {3, 0.2f, 3}, lot.Pick(gaudy));
  lot.Trim({0, 2.6f, 0}, {1.6f, 0.2f, 1.6f}, Palette::White);
  lot.Thing({0, 0.7f, 0}, {1.2f, 0.08f, 1.2f}, Palette::White);
  for (const float side : sides) lot.Detail({side * 1.1f, 0, 0}, {0.5f, 0.45f, 0.5f}, lot.Pick(gaudy));
}

void Fountain(const Lot& lot) {
  ForEachWall(lot, {7, 7}, [](const Lot& rim, float) {
    rim.Mass({}, {6, 0.6f, 0.6f}, Palette::White);
    // Each wall sets the post at one of its ends only, so four walls make four corners. The rim is
    // 6 long to end where the posts begin, 3 from the middle, and the water below reaches 3.2,
    // just to the rim's inner face.
    rim.Mass({3.5f, 0, 0}, {1, 0.8f, 1}, Palette::Stone);
  });
  lot.Mass({}, {6.4f, 0.4f, 6.4f}, Palette::Water);
  lot.Mass({}, {0.7f, 2.1f, 0.7f}, Palette::White);
  for (const auto& [height, width] : {std::pair(1.0f, 2.6f), {1.8f, 1.4f}}) {
    lot.Shape({0, height, 0}, {width, 0.22f, width}, Palette::White);
    lot.Trim({0, height + 0.22f, 0}, {width - 0.3f, 0.05f, width - 0.3f}, Palette::Water);
    FromEachSide(lot, [&](const Lot& side) {
      // Water falls from each edge of a bowl onto what lies beneath: from the lower one it spans
      // 1.24 down to 0.4, the top of the basin, and from the upper one 2.04 down to 1.2, just into
      // the lower bowl.
      side.Detail({0, height - 0.6f, width / -2 - 0.04f}, {0.3f, 0.84f, 0.08f}, Palette::WindowGlass);
    });
  }
  lot.Fit(AddSpray);
}

void Statue(const Lot& lot, const Color& color) {
  lot.Mass({}, {3.4f, 0.4f, 3.4f}, Palette::Stone);
  lot.Mass({0, 0.4f, 0}, {2.2f, 1.8f, 2.2f}, Palette::Plaster);
  // The pedestal is 0.4 and 1.8 high, so the figure starts at 2.2 and its heights count from its
  // feet. One arm hangs, the other is raised, with the yellow piece on its end at 4.3.
  const Lot figure = lot.At({0, 2.2f, 0});
  for (const Lot& leg : figure.Row(2, 0.66f)) leg.Shape({}, {0.56f, 1.5f, 0.6f}, color);
  figure.Shape({0, 1.5f, 0}, {1.3f, 1.5f, 0.7f}, color);
  figure.Shape({0, 3.05f, 0}, {0.95f, 0.95f, 0.95f}, color);
  figure.Shape({-0.9f, 1.6f, 0}, {0.45f, 1.4f, 0.5f}, color);
  figure.Shape({0.9f, 2.6f, 0}, {0.45f, 1.7f, 0.5f}, color);
  figure.Shape({0.9f, 4.3f, 0}, {0.7f, 0.7f, 0.7f}, Palette::Yellow);
}

// --- Leisure ---

void Pool(const Lot& lot, Vector2 size, const Color& rim) {
  lot.Cover({}, size, Palette::Water, 4);
  // Each edge is shifted along by half its breadth, so it covers one corner and leaves the other
  // to its neighbour; the four close the rim without overlapping.
  ForEachWall(lot, size, [&](const Lot& edge, float length) { edge.Mass({0.4f, 0, 0}, {length, 0.11f, 0.8f}, rim); });
  for (const Lot& ripple : lot.Grid(3, 3, size / 3.6f))
    ripple.Marking({ripple.Pick({-0.03f, 0.0f, 0.04f}) * size.x, 0.08f, 0}, {size.x / 12, 0.12f}, Palette::WindowGlass);
}

void Lounger(const Lot& lot) {
  lot.Thing({}, {0.8f, 0.3f, 2}, Palette::White);
  lot.Detail({0, 0.3f, -0.25f}, {0.66f, 0.08f, 1.4f}, lot.Pick(gaudy));
  lot.Detail({0, 0.3f, 0.7f}, {0.66f, 0.4f, 0.5f}, lot.Pick(gaudy));
}

void Swing(const Lot& lot) {
  for (const Lot& post : lot.Row(2, 3.6f)) post.Thing({}, {0.2f, 2.8f, 0.2f}, lot.Pick(gaudy));
  lot.Detail({0, 2.8f, 0}, {4, 0.2f, 0.24f}, lot.Pick(gaudy));
  for (const Lot& seat : lot.Row(2, 1.5f)) {
    seat.Detail({0, 0.5f, 0}, {0.8f, 0.08f, 0.35f}, Palette::Wood);
    // Ropes begin on top of the seat, at 0.58, and end at 2.8, where the beam lies.
    for (const Lot& rope : seat.Row(2, 0.66f)) rope.Detail({0, 0.58f, 0}, {0.04f, 2.22f, 0.04f}, Palette::White);
  }
}

void Tent(const Lot& lot, Vector2 size, const Color& color) {
  // All heights follow from the width: 5 m give walls of 1.5 and four roof steps of 0.4, 3.1 in
  // all. The steps narrow from 0.85 of the width to 0.16.
  const float wall = size.x * 0.3f, rise = size.x * 0.08f;
  lot.Mass({}, {size.x, wall, size.y}, color);
  for (float step = 0; step < 4; ++step)
    lot.Mass({0, wall + step * rise, 0}, {size.x * (0.85f - step * 0.23f), rise, size.y}, color);
  Draw(Wall(lot, size), {0, size.x * 0.2f}, ".#./.#./###/###", size.x / 10, Palette::Card, 0);
}

void Telescope(const Lot& lot) {
  lot.Thing({}, {0.16f, 1.4f, 0.16f}, Palette::Card);
  lot.Detail({0, 1.4f, 0}, {0.26f, 0.26f, 0.9f}, Palette::Cyan);
  lot.Detail({0, 1.35f, -0.55f}, {0.36f, 0.36f, 0.2f}, Palette::Yellow);
}

void Duck(const Lot& lot, float size) {
  // Foot and shape grow together, so the parts still touch at every size. Only the body's box is
  // passed to `Solid`, not the head or the beak.
  const auto part = [&](Vector3 foot, Vector3 shape, const Color& color) {
    lot.Trim(foot * size, shape * size, color);
  };
  lot.Solid({}, Vector3{0.9f, 0.6f, 1.2f} * size);
  part({}, {0.9f, 0.6f, 1.2f}, Palette::Yellow);
  part({0, 0.2f, 0.05f}, {1.06f, 0.3f, 0.6f}, Palette::Yellow);
  part({0, 0.45f, 0.6f}, {0.5f, 0.3f, 0.3f}, Palette::Yellow);
  part({0, 0.6f, -0.35f}, {0.6f, 0.55f, 0.6f}, Palette::Yellow);
  part({0, 0.7f, -0.78f}, {0.4f, 0.14f, 0.26f}, Palette::Orange);
  part({0, 0.92f, -0.48f}, {0.64f, 0.11f, 0.11f}, Palette::Ink);
}

// --- Yards ---

void Container(const Lot& lot, const Color& color) {
  constexpr Vector2 size{10, 2.8f};
  lot.Mass({}, {size.x, 2.8f, size.y}, color, "Ribs");
  // Even sides are the long walls, which get a white panel; the odd ones after them are the ends,
  // with two bars each.
  for (const int side : {0, 2}) {
    Wall(lot, size, side).Paint({-3.4f, 1.7f}, {2, 0.6f}, Palette::White);
    for (const Lot& bar : Wall(lot, size, side + 1).Row(2, 0.6f)) bar.Paint({0, 0.2f}, {0.1f, 2.4f}, Palette::Metal);
  }
}

void Crates(const Lot& lot) {
  lot.Mass({}, {1.5f, 1.5f, 1.5f}, Palette::Wood);
  lot.Mass({1.4f, 0, 0.3f}, {1.1f, 1, 1.1f}, Palette::DarkWood, "Planks");
  lot.Mass({0.1f, 1.5f, 0}, {0.9f, 0.9f, 0.9f}, Palette::Sand, "Planks");
}

void Barrels(const Lot& lot) {
  // Picked once, before the loop, so that the three barrels match.
  const Color color = lot.Pick({Palette::Blue, Palette::Red, Palette::Yellow, Palette::Pine});
  for (const Vector3 place : {Vector3{-0.5f, 0, 0}, {0.5f, 0, 0.1f}, {0, 0, 1.05f}}) {
    lot.Thing(place, {0.8f, 1.2f, 0.8f}, color);
    lot.Detail(place + Vector3{0, 0.5f, 0}, {0.86f, 0.2f, 0.86f}, Palette::White);
  }
}

Lot Drum(const Lot& lot, float width, float height, const Color& color) {
  // Three crossed boxes pass for a round one, as their corners lie almost equally far out: at a
  // width of 10 about 5.6, 5.7 and 5.6 from the middle. The lot returned is the top, to build on.
  for (const Vector2 share : {Vector2{1, 0.5f}, {0.8f, 0.8f}, {0.5f, 1}})
    lot.Mass({}, {width * share.x, height, width * share.y}, color, "Grained");
  return lot.At({0, height, 0});
}

}  // namespace City
