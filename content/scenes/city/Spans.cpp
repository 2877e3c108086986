/*
 * Hangs things across a road, from pennants to a crane's load. Each function first sets two masts
 * with Masts, and then places its load at heights that must match theirs: changing a mast's height
 * means moving what it carries.
 */
#include "content/scenes/city/Spans.h"

#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Signs.h"

namespace City {
namespace {

// One mast on either side, as far in from the edge of the pitch as the street furniture.
void Masts(const Lot& road, float height, float thickness, const Color& color) {
  for (const Lot& mast : road.Row(2, CityPlan::pitch - 2 * CityPlan::toFurniture))
    mast.Mass({}, {thickness, height, thickness}, color, "Grained");
}

}  // namespace

void Bunting(const Lot& road) {
  Masts(road, 6.4f, 0.16f, Palette::Card);
  Garland(road.At({0, 6.2f, 0}), 12, 1.1f, {0.6f, 0.6f, 0.04f}, gaudy);
}

void PaperLanterns(const Lot& road) {
  Masts(road, 6.4f, 0.2f, Palette::Red);
  Garland(road.At({0, 6.2f, 0}), 8, 1.65f, {0.65f, 0.8f, 0.65f}, std::array{Palette::Red, Palette::Yellow});
}

void PipeBridge(const Lot& road) {
  Masts(road, 6.5f, 0.6f, Palette::DarkStone);
  road.Shape({0, 6.5f, 0}, {14.4f, 0.3f, 2.2f}, Palette::DarkStone);
  // The pipes lie on the deck, whose top is at 6.8, and leave 0.3 free between them.
  for (const float side : sides)
    road.Shape({0, 6.8f, side * 0.55f}, {15, 0.8f, 0.8f}, side < 0 ? Palette::Yellow : Palette::Cyan);
}

void StringOfLamps(const Lot& road) {
  Masts(road, 6, 0.16f, Palette::White);
  Garland(road.At({0, 5.8f, 0}), 9, 1.45f, {0.3f, 0.36f, 0.3f}, std::array{pastels[6], Palette::White});
}

void Gantry(const Lot& road) {
  Masts(road, 11, 0.7f, Palette::Yellow);
  for (const Lot& beam : road.Grid(1, 2, {0, 1.2f})) beam.Shape({0, 11, 0}, {15, 0.7f, 0.5f}, Palette::Yellow);
  road.Shape({2, 11.7f, 0}, {2, 1.2f, 2}, Palette::Orange);
  // The ropes fill the space from the load's top, 6.2 + 2.8 = 9, up to the beams at 11.
  for (const Lot& rope : road.At({2, 9, 0}).Row(2, 3)) rope.Shape({}, {0.12f, 2, 0.12f}, Palette::Ink);
  road.Shape({2, 6.2f, 0}, {5, 2.8f, 2.6f}, road.Pick(gaudy), "Ribs");
}

void RacingArch(const Lot& road) {
  Masts(road, 7.4f, 0.5f, Palette::White);
  road.Shape({0, 7.4f, 0}, {14, 0.4f, 0.9f}, Palette::Red);
  // The board is 7 dots of 0.25 high and starts at 5.7, so it ends at 7.45, slightly inside the
  // red beam.
  StandingSign(road.At({0, 5.6f, 0}), 0.1f, road.Pick({"START", "FINISH", "RACE", "TURBO"}, 2), 0.25f, Palette::Red);
  // Two rows of twelve squares, centred on the road; the sum of both indices alternates the
  // colours.
  for (int x = 0; x < 12; ++x)
    for (int z = 0; z < 2; ++z)
      road.Marking({x - 5.5f, 0.02f, z - 0.5f}, {1, 1}, (x + z) % 2 ? Palette::White : Palette::Ink);
}

void CamouflageNet(const Lot& road) {
  Masts(road, 6, 0.25f, Palette::DarkWood);
  for (const Lot& patch : road.At({0, 5.7f, 0}).Grid(9, 4, {1.5f, 1.5f}))
    if (patch.Chance() % 5)
      patch.Shape({0, patch.Pick({0.0f, 0.12f, 0.24f}), 0}, {1.5f, 0.1f, 1.5f}, patch.Pick({olive, Palette::Pine}, 1));
}

}  // namespace City
