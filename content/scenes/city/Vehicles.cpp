/*
 * Builds standing lorries, a forklift and boats out of boxes, with the front towards -z. BoxVan
 * and Hull make the bodies that two vehicles share and return a lot on them, at the foot of the
 * box or on the deck. The callers measure lettering, lights, cabins and masts from that lot, so
 * these follow when a body is moved.
 */
#include "content/scenes/city/Vehicles.h"

#include "content/scenes/city/Signs.h"

namespace City {
namespace {

void Wheels(const Lot& lot, Vector2 base, float size) {
  for (const Lot& wheel : lot.Corners(base)) {
    wheel.Trim({}, {0.4f, size, size}, Palette::Ink);
    wheel.Detail({0, size * 0.3f, 0}, {0.46f, size * 0.4f, size * 0.4f}, Palette::Metal);
  }
}

/// A cab before a white box of that length, whose middle is returned.
Lot BoxVan(const Lot& lot, const Color& color, float length) {
  Wheels(lot, {2.3f, length - 0.8f}, 1);
  lot.Mass({0, 0.3f, 0}, {2, 0.6f, length + 2.3f}, Palette::Card);
  // The box begins at 1 - length / 2, just where the cab, 2 deep, ends. For the Lorry's 5.6 that
  // is -1.8, with the cab from -3.8 to -1.8.
  const Lot cab = lot.At({0, 0.6f, length / -2}), box = lot.At({0, 0.9f, 1});
  cab.Mass({}, {2.3f, 2, 2}, color);
  cab.Trim({0, 1, -0.3f}, {2.38f, 0.75f, 1}, darkGlass);
  const Lot nose = Wall(cab, {2.3f, 2});
  nose.Paint({0, 1}, {2, 0.75f}, darkGlass);
  for (const Lot& light : nose.Row(2, 1.6f)) light.Paint({0, 0.35f}, {0.4f, 0.25f}, pastels[6]);
  box.Mass({}, {2.5f, 2.4f, length}, Palette::White);
  return box;
}

/// Returns its deck.
Lot Hull(const Lot& lot, float length, const Color& color) {
  const float width = length / 3;
  lot.Mass({0, -0.4f, 0}, {width, 1.3f, length * 0.7f}, color);
  // The bow narrows in two steps, each beginning where the one before ends, at -0.35 and -0.47 of
  // the length.
  lot.Mass({0, -0.2f, length * -0.41f}, {width * 0.66f, 1.25f, length * 0.12f}, color);
  lot.Shape({0, 0.2f, length * -0.51f}, {width * 0.3f, 1, length * 0.08f}, color);
  lot.Shape({0, 0.9f, 0}, {width - 0.4f, 0.05f, length * 0.66f}, Palette::Wood);
  return lot.At({0, 0.95f, 0});
}

}  // namespace

void Lorry(const Lot& lot, const Color& cab, std::string_view lettering) {
  const Lot box = BoxVan(lot, cab, 5.6f);
  for (const int side : {1, 3}) Write(Wall(box, {2.5f, 0}, side), {0, 1.3f}, lettering, 0.24f, cab, 0);
}

void Ambulance(const Lot& lot) {
  const Lot box = BoxVan(lot, Palette::White, 3.8f);
  box.Trim({0, 0.3f, 0}, {2.56f, 0.35f, 3.86f}, Palette::Orange);
  // Sits on the roof of the cab: 2.6 above the ground is 1.7 above the foot of the box, which lies
  // at 0.9.
  box.Trim({0, 1.7f, -2.8f}, {1.4f, 0.25f, 0.4f}, Palette::Blue);
  for (const int side : {1, 2, 3})
    Draw(Wall(box, {2.5f, 3.8f}, side), {0, 1.5f}, Emblem::Cross, 0.4f, Palette::Green, 0);
}

void Forklift(const Lot& lot) {
  Wheels(lot, {1.3f, 1.3f}, 0.6f);
  lot.Thing({0, 0.25f, 0.1f}, {1.3f, 0.9f, 2.2f}, Palette::Yellow);
  for (const Lot& post : lot.Corners({1.1f, 1.2f})) post.Detail({0, 1.15f, 0}, {0.1f, 1.1f, 0.1f}, Palette::Card);
  lot.Detail({0, 2.25f, 0}, {1.3f, 0.1f, 1.5f}, Palette::Yellow);
  for (const Lot& fork : lot.Row(2, 0.7f)) {
    fork.Detail({0, 0.1f, -1.1f}, {0.14f, 2.6f, 0.2f}, Palette::Card);
    fork.Detail({0, 0.15f, -1.8f}, {0.14f, 0.08f, 1.2f}, Palette::Metal);
  }
}

void FishingBoat(const Lot& lot) {
  const Lot deck = Hull(lot, 11, lot.Pick({Palette::Blue, Palette::Red, Palette::Pine}));
  deck.Mass({0, 0, -0.8f}, {2.3f, 2.2f, 2.6f}, Palette::White);
  // Stands out by 0.05 in front and at the sides but ends inside the cabin at the back, which
  // therefore shows no glass.
  deck.Shape({0, 1.2f, -0.9f}, {2.4f, 0.6f, 2.5f}, darkGlass);
  deck.Shape({0, 2.2f, -0.8f}, {2.7f, 0.2f, 3}, Palette::Orange);
  deck.Shape({0, 0, 1.6f}, {0.2f, 5, 0.2f}, Palette::DarkWood);
}

void SailingBoat(const Lot& lot) {
  const Lot deck = Hull(lot, 8, Palette::White);
  deck.Shape({0, 0, -1.4f}, {0.2f, 8, 0.2f}, Palette::DarkWood);
  for (int strip = 0; strip < 6; ++strip) {
    const float length = 4.4f - 0.7f * strip;
    // Half the length less 1.3 keeps the front edge of each strip at -1.3, the back of the mast.
    // The last strip, 0.9 long, ends at -0.4.
    deck.Shape({0, 1.2f + 1.1f * strip, length / 2 - 1.3f}, {0.1f, 1.1f, length},
               strip % 2 ? Palette::White : lot.Pick(gaudy));
  }
}

}  // namespace City
