/*
 * Builds the lots of the beach district: hotels in row 1, and huts, sports, a funfair or a pool in
 * the other row. BuildBeach spreads the sand first and then chooses by column, either the data for
 * Hotel or a function for the whole lot. SurfClub and Lido share the row of Huts at the back and
 * differ in what lies before it. Larger pieces such as BigWheel are put together around a lot of
 * their own, so they can be moved as one.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"

namespace City {
namespace {

void Surfboards(const Lot& lot) {
  for (const Lot& board : lot.Row(3, 1)) {
    board.Thing({}, {0.7f, 2, 0.1f}, board.Pick(gaudy));
    board.Detail({}, {0.3f, 2.3f, 0.14f}, Palette::White);
  }
}

void Huts(const Lot& lot) {
  lot.Cover({0, 0, -6}, {wholeLot.x, 4}, Palette::Wood, 1);
  for (const Lot& hut : lot.Row(3, 17)) {
    // Kept in a variable because the walls and the roof share the tint.
    const Color color = Lerp(hut.Pick(gaudy, 1), Palette::White, 0.25f);
    TiledRoof(Room(hut, {8, 7}, color, hut.Pick({Use::Home, Use::Shop}, 2), DoorKind::Open), {8, 7}, Palette::White,
              color);
    Surfboards(hut.At({6.3f, 0, -3}));
    Palm(hut.At({-6.5f, 0, 6}));
  }
}

void VolleyballCourt(const Lot& lot) {
  Outline(lot, {16, 9}, 0.16f, Palette::Blue);
  // Turned by a quarter, so that a Row runs across the court. The posts stand 10 apart, half a
  // metre outside the 9 wide court on either side.
  const Lot net = lot.At({}, 1);
  for (const Lot& post : net.Row(2, 10)) post.Thing({}, {0.16f, 2.7f, 0.16f}, Palette::Red);
  for (const float y : {1.7f, 2.1f, 2.5f}) net.Detail({0, y, 0}, {10, 0.06f, 0.04f}, Palette::White);
  for (const Lot& thread : net.Row(11, 0.85f)) thread.Detail({0, 1.72f, 0}, {0.04f, 0.8f, 0.03f}, Palette::White);
  lot.Detail({3, 0, 1}, {0.4f, 0.4f, 0.4f}, Palette::Orange);
}

void BigWheel(const Lot& lot) {
  constexpr int cabins = 12;
  constexpr float radius = 17;
  constexpr Vector3 hub{0, radius + 4.5f, 0};
  // Turns an upright spoke about the hub by 30 degrees for each cabin. Index 12 gives 360 degrees
  // and so index 0 again, which lets the loops below ask for i + 1 and close the ring. With a
  // share of 0.6 the point lies on the inner ring, 10.2 from the hub.
  const auto onRim = [&](int i, float share = 1) {
    return hub + Quaternion::Euler(0, 0, 360.0f * static_cast<float>(i) / cabins) * Vector3{0, radius * share, 0};
  };
  lot.Shape(hub - Vector3::Up * 1.2f, {2.4f, 2.4f, 6}, Palette::Yellow);
  for (const float side : sides) {
    // The wheel's two faces lie at 1.5 on either side, which leaves room for the cabins with roofs
    // 2.4 deep. The legs stand further out, at 2.4, and the axle of 6 reaches past both.
    const Lot face = lot.At({0, 0, side * 1.5f}), frame = lot.At({0, 0, side * 2.4f});
    for (const float x : {-9.0f, 9.0f}) {
      frame.Beam({x, 0, 0}, hub, 0.9f, Palette::Red);
      frame.Mass({x * 0.96f, 0, 0}, {2.4f, 1.8f, 1.6f}, Palette::Concrete);
    }
    for (int i = 0; i < cabins; ++i) {
      face.Beam(hub, onRim(i), 0.25f, Palette::White);
      face.Beam(onRim(i), onRim(i + 1), 0.45f, Palette::White);
      face.Beam(onRim(i, 0.6f), onRim(i + 1, 0.6f), 0.3f, Palette::Cyan);
    }
  }
  for (int i = 0; i < cabins; ++i) {
    // Only the position goes round, so the cabins stay upright. The lowest point of the rim is at
    // 4.5 and its cabin hangs from there down to 1.5; the roof ends at 2.8 of the 3 below the rim.
    const Lot cabin = lot.At(onRim(i) - Vector3::Up * 3);
    // Needs six colours in `gaudy`. With twelve cabins, those opposite each other match.
    const Color color = gaudy[i % 6];
    cabin.Mass({}, {2.6f, 1.1f, 2.2f}, color);
    cabin.Shape({0, 1.1f, 0}, {2.3f, 1.2f, 1.9f}, Palette::WindowGlass);
    cabin.Shape({0, 2.3f, 0}, {2.8f, 0.5f, 2.4f}, color);
  }
}

void Roundabout(const Lot& lot) {
  Drum(lot, 9, 0.11f, Palette::Red);
  lot.Mass({}, {1.4f, 4, 1.4f}, Palette::Yellow);
  for (int ring = 0; ring < 4; ++ring)
    Drum(lot.At({0, 4 + 0.6f * ring, 0}), 10 - 2.6f * ring, 0.6f, ring % 2 ? Palette::White : Palette::Red);
  FromEachSide(lot, [](const Lot& side) {
    side.Detail({0, 0, -3.2f}, {0.1f, 4, 0.1f}, Palette::White);
    // The quarter turn makes the ducks swim round the mast instead of away from it.
    Duck(side.At({0, 0.6f, -3.2f}, 1), 1.2f);
  });
}

void Funfair(const Lot& lot) {
  lot.Cover({}, {48, 48}, Palette::Wood, 1);
  BigWheel(lot.At({0, 0, 12}));
  Roundabout(lot.At({-14, 0, -10}));
  Kiosk(lot.At({16, 0, -14}, 1), "POPCORN", Palette::Red);
  Kiosk(lot.At({16, 0, -5}, 1), "ICE", Palette::Cyan);
  StandingSign(lot.At({0, 0, -23}), 4, "LUNA PARK", 0.28f, Palette::Violet);
  for (const Lot& place : lot.At({0, 0, 2}).Row(4, 8)) Bench(place);
  for (const Lot& corner : lot.Corners({45, 45})) Flag(corner, 8, corner.Pick(gaudy));
}

void SurfClub(const Lot& lot) {
  Huts(lot.At({0, 0, 15}));
  VolleyballCourt(lot.At({-12, 0, -12}));
  Cafe(lot.At({14, 0, -8}), "SURF");
  lot.Cover({14, 0, -13}, {16, 20}, Palette::Wood, 1);
}

void Lido(const Lot& lot) {
  Huts(lot.At({0, 0, 15}));
  Pool(lot.At({-8, 0, -11}), {22, 13});
  Duck(lot.At({-11, 0, -10}, 1), 4);
  for (const Lot& place : lot.At({-8, 0, -1}).Row(6, 3.4f)) Lounger(place);
  Kiosk(lot.At({16, 0, -3}), "COCO", Palette::Orange);
  for (const Lot& place : lot.At({16, 0, -15}).Corners({7, 8})) Parasol(place);
}

void Hotel(const Lot& lot, std::string_view name, int storeys, const Color& color) {
  const Building hotel{{40, 16}, storeys, Lerp(color, Palette::White, 0.8f), "Windows", Foyer};
  const Lot house = lot.At({0, 0, 16}), roof = Storeys(house, hotel);
  // Starting at one storey leaves the ground floor without balconies. Moving out by 0.6, half
  // their depth, sets their backs against the wall.
  for (const int side : {0, 2})
    for (float y = storey; y < hotel.Height(); y += storey)
      for (const Lot& balcony : Wall(house, hotel.size, side).Row(5, 8))
        balcony.Trim({0, y + 0.3f, -0.6f}, {6.8f, 1, 1.2f}, color);
  StandingSign(roof.At({0, 0, -6}), 1, name, 0.55f, color);
  Vents(roof.At({12, 0, 2}));
  RoofGarden(roof.At({-8, 0, 2}));
  Ladder(Wall(house, hotel.size, 1), hotel.Height() + 0.4f);

  lot.Cover({0, 0, -9}, {50, 32}, Palette::Grass, 1);
  // Lies within the grass, hence 2 where the grass has 1.
  lot.Cover({0, 0, -6}, {34, 28}, Palette::Plaster, 2, "Slabs");
  Pool(lot.At({0, 0, -9}), {20, 10});
  for (const Lot& place : lot.At({0, 0, -1}).Row(6, 3)) Lounger(place);
  for (const float side : sides) {
    for (const Lot& place : lot.At({side * 14, 0, -10}, 1).Row(2, 8)) Parasol(place);
    // Three palms at 11 apart run along the side of the garden, as the lot is turned by a quarter.
    for (const Lot& place : lot.At({side * 21, 0, -9}, 1).Row(3, 11)) Palm(place);
    Hedge(lot.At({side * 14, 0, -24}), 20, 1);
  }
}

}  // namespace

void BuildBeach(const Lot& lot, int column, int row) {
  constexpr struct {
    const char* name;
    int storeys;
    Color color;
  } hotels[] = {{"MOTEL", 3, Palette::Orange},
                {"HOTEL PALMA", 7, Palette::Cyan},
                {"CORAL", 4, Palette::Pink},
                {"HOTEL MARE", 5, Palette::Blue}};
  lot.Cover({}, wholeLot, Palette::Sand);
  // Hotel returns nothing, so this only leaves early and keeps the other builders from filling the
  // same lot.
  if (row == 1) return Hotel(lot, hotels[column].name, hotels[column].storeys, hotels[column].color);
  // The array takes its type from its entries, so each must have the same signature. The column
  // must be 0 to 3.
  std::array{SurfClub, Funfair, Lido, SurfClub}[column](lot);
}

}  // namespace City
