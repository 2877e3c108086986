#include "content/scenes/city/Districts.h"

#include "content/scenes/city/Buildings.h"
#include "content/world/Fittings.h"
#include "content/world/Props.h"

namespace City {
namespace {

constexpr Vector2 wholeLot{CityPlan::lotWidth, CityPlan::lotWidth};
constexpr Color tiles[] = {Palette::Red, Palette::Brick, Palette::DarkStone, Palette::DarkWood, Palette::Orange};

void Pave(const Lot& lot, const Color& color) { lot.Cover({}, wholeLot, color, 0, "Slabs"); }

/// Calls `build` with the lot as seen from each of its streets.
void FromEachSide(const Lot& lot, const std::function<void(const Lot&)>& build) {
  for (int side = 0; side < 4; ++side) build(lot.At({}, side));
}

/// Up a wall, from before it.
void Ladder(const Lot& foot, float height) {
  foot.Fit([height](SceneObject& place) { AddLadder(place, {0, 0, -0.45f}, height); });
}

void Cafe(const Lot& lot) {
  const Lot top = Room(lot, {10, 8}, lot.Pick(pastels));
  Parasol(top.At({-1.5f, 0, 0}));
  Ladder(lot.At({0, 0, 4}, 2), 3.9f);
  for (const float x : {-4.0f, 4.0f}) Parasol(lot.At({x, 0, -7.5f}));
}

// --- Towers ---

/// A lift leads up the lookout, and a zip line from there down to the market.
void Plaza(const Lot& lot) {
  constexpr Building lookout{{16, 16}, 8, pastels[0]};
  Pave(lot, Palette::Sand);
  const Lot roof = Storeys(lot.At({12, 0, 12}), lookout);
  const float height = lookout.Height() + 0.4f;
  lot.At({1.9f, 0, 12}, 1).Fit([height](SceneObject& place) { AddElevator(place, height); });
  Fence(roof.At({0, 0, 8}), 16);
  Fence(roof.At({8, 0, 0}, 1), 16);
  for (const float side : {-4.8f, 4.8f}) {
    Fence(roof.At({side, 0, -8}), 6.4f);
    Fence(roof.At({-8, 0, side}, 1), 6.4f);
  }
  Parasol(roof.At({4, 0, 4}));
  Bench(roof.At({-2, 0, 6}));
  roof.Mass({0, -0.3f, -9.9f}, {3.2f, 0.3f, 3.2f}, Palette::Wood);
  roof.At({0, 0, -10.6f}).Fit([height](SceneObject& place) { AddZipLine(place, {-76, 0.1f - height, -9.4f}); });

  Fountain(lot.At({-8, 0, -8}));
  Cafe(lot.At({-16, 0, 18}));
  for (const float x : {-22.0f, 6.0f, 14.0f, 22.0f}) Tree(lot.At({x, 0, -22}), x == 14 ? Palette::Pink : Palette::Leaf);
  for (const float x : {10.0f, 18.0f}) {
    Bench(lot.At({x, 0, -21}, 2));
    FlowerBed(lot.At({x, 0, -6}), {5, 2});
  }
}

void Towers(const Lot& lot) {
  constexpr Color glazes[] = {Palette::White, pastels[3], pastels[2], pastels[0], pastels[5]};
  Pave(lot, Palette::Concrete);
  const int gap = static_cast<int>(lot.Chance() % 4);
  for (int side = 0; side < 4; ++side) {
    const Lot corner = lot.At({}, side).At({-14, 0, -14});
    if (side == gap) {
      Cafe(corner.At({0, 0, 4}));
      Tree(corner.At({9, 0, -8}));
      continue;
    }
    const char* facade = corner.Pick({"Glazing", "Glazing", "Windows"}, 1);
    const Lot top = Storeys(corner, {{20, 20}, corner.Pick({6, 8, 10, 13, 16}), corner.Pick(glazes, 2), facade});
    const float crown = corner.Pick({8.0f, 12.0f, 20.0f}, 3) - 0.4f;
    top.Mass({}, {12, crown, 12}, corner.Pick(glazes, 2), facade);
    top.Mass({0, crown, 0}, {12.6f, 0.6f, 12.6f}, corner.Pick(gaudy));
    Vents(top.At({0, crown + 0.6f, 0}));
  }
}

// --- Where people live ---

void Market(const Lot& lot) {
  Pave(lot, pastels[1]);
  for (const float z : {-19.0f, 3.0f})
    for (float x = -18; x <= 18; x += 9) Stall(lot.At({x, 0, z}, z < 0 ? 2 : 0));
  Gable(Storeys(lot.At({-12, 0, 18}), {{24, 12}, 2, Palette::Plaster}), {24, 12}, Palette::Red);
  const Lot clock = lot.At({12, 0, 18});
  clock.Mass({}, {7, 24, 7}, Palette::Brick);
  FromEachSide(clock.At({0, 18, 0}), [](const Lot& side) {
    side.Shape({0, 0, -3.5f}, {4.4f, 4.4f, 0.4f}, Palette::White);
    side.Trim({0, 2.1f, -3.75f}, {0.3f, 1.8f, 0.1f}, Palette::Ink);
    side.Trim({0.6f, 2.05f, -3.75f}, {1.4f, 0.3f, 0.12f}, Palette::Ink);
  });
  for (float step = 0; step < 5; ++step)
    clock.Mass({0, 24 + step * 1.4f, 0}, {8.4f - step * 1.8f, 1.4f, 8.4f - step * 1.8f}, Palette::Pine, "Ribs");
}

void OldTown(const Lot& lot) {
  Pave(lot, pastels[4]);
  FromEachSide(lot, [](const Lot& side) {
    for (const float x : {-18.0f, -6.0f, 6.0f}) {
      const Lot house = side.At({x, 0, -18});
      if (x > 0 && house.Chance(4) % 2)
        Gable(Room(house.At({0, 0, -1}), {8, 9}, house.Pick(pastels)), {8, 9}, house.Pick(tiles));
      else
        Gable(Storeys(house, {{12, 12}, house.Pick({2, 3, 4}, 1), house.Pick(pastels)}), {12, 12},
              house.Pick(tiles, 2));
    }
  });
  Tree(lot);
}

void Suburb(const Lot& lot) {
  lot.Cover({}, wholeLot, Palette::Grass);
  FromEachSide(lot, [](const Lot& side) {
    const Lot home = side.At({-12, 0, -14});
    Gable(Room(home, {10, 8}, home.Pick(pastels)), {10, 8}, home.Pick(tiles, 1));
    home.Cover({0, 0, -8}, {2, 8}, Palette::Sand, 1);
    for (const float x : {-7.5f, 7.5f}) Fence(home.At({x, 0, -11.5f}), 11);
    FlowerBed(home.At({3.6f, 0, -5.6f}), {3.4f, 1.2f});
    Tree(home.At({-9, 0, -6}), home.Pick({Palette::Leaf, Palette::Leaf, Palette::Orange}, 2));
    side.Mass({-13, 0, -1}, {20, 1.3f, 1}, Palette::Leaf);
    if (home.Chance(3) % 2) return Fir(home.At({7, 0, 8}));
    home.Cover({4, 0, 8.5f}, {7, 5}, Palette::White, 1);
    home.Cover({4, 0, 8.5f}, {6, 4}, Palette::Water, 2);
  });
}

void Pagoda(Lot lot, float width, int tiers) {
  for (int tier = 0; tier < tiers; ++tier, width -= 2) {
    lot.Mass({}, {width, 4.6f, width}, Palette::Red);
    lot.Trim({0, 2, 0}, {width + 0.2f, 1.6f, width - 3}, Palette::Yellow);
    lot.Trim({0, 2, 0}, {width - 3, 1.6f, width + 0.2f}, Palette::Yellow);
    lot = lot.At({0, 4.6f, 0});
    Eaves(lot, {width, width}, Palette::Pine);
  }
  lot.Shape({}, {0.5f, 6, 0.5f}, Palette::Yellow);
}

void Lanterns(const Lot& lot, bool hasPagoda) {
  Pave(lot, pastels[0]);
  if (hasPagoda) Pagoda(lot, 15, 5);
  else Fountain(lot);
  FromEachSide(lot, [&](const Lot& side) {
    const Lot house = side.At({-16, 0, -16});
    if (hasPagoda) Tree(house, Palette::Pink);
    else
      Eaves(Storeys(house, {{16, 16}, house.Pick({2, 3}), house.Pick({Palette::Plaster, pastels[1]}, 1)}), {16, 16},
            house.Pick({Palette::Pine, Palette::Red}, 2));
    const Lot gate = side.At({0, 0, -24});
    for (const float x : {-3.5f, 3.5f}) gate.Mass({x, 0, 0}, {0.7f, 5.5f, 0.7f}, Palette::Red);
    gate.Shape({0, 5.5f, 0}, {10, 0.6f, 1.6f}, Palette::Pine, "Ribs");
    gate.Trim({0, 4.4f, 0}, {8.6f, 0.4f, 0.4f}, Palette::Red);
    for (const float x : {-2.0f, 0.0f, 2.0f}) gate.Detail({x, 3.6f, 0}, {0.6f, 0.8f, 0.6f}, Palette::Orange);
    Tree(side.At({5, 0, -13}), Palette::Pink);
  });
}

void Hospital(const Lot& lot, bool isMain) {
  lot.Cover({}, wholeLot, Palette::Grass);
  const Building ward{{40, 16}, isMain ? 6 : lot.Pick({3, 4}), isMain ? Palette::White : pastels[3]};
  const Lot roof = Storeys(lot.At({0, 0, 12}), ward);
  lot.Cover({0, 0, -11}, {10, 30}, Palette::Concrete, 1, "Slabs");
  for (const float z : {3.7f, 20.3f}) {
    lot.Shape({0, ward.Height() - 7, z}, {6.6f, 6.6f, 0.6f}, Palette::Green);
    lot.Shape({0, ward.Height() - 6.2f, z}, {1.6f, 5, 0.9f}, Palette::White);
    lot.Shape({0, ward.Height() - 4.5f, z}, {5, 1.6f, 1}, Palette::White);
  }
  for (const float z : {-20.0f, -10.0f}) {
    Tree(lot.At({9, 0, z}));
    Tree(lot.At({20, 0, z + 3}), Palette::Grass);
    Bench(lot.At({4, 0, z + 4}, 1));
  }
  Vents(Room(lot.At({-16, 0, -14}), {12, 10}, Palette::White));
  if (!isMain) return Vents(roof);
  roof.Cover({}, {13, 13}, Palette::Green, 3);
  for (const Vector3 bar : {Vector3{-2, 1, 7}, {2, 1, 7}, {0, 3, 1}})
    roof.Cover({bar.x, 0, 0}, {bar.y, bar.z}, Palette::White, 6);
  lot.At({-12, 0, 1.9f}).Fit([height = ward.Height() + 0.4f](SceneObject& place) { AddLift(place, height); });
}

// --- Where they work ---

void Chimney(const Lot& lot, int rings) {
  lot.Solid({}, {3, 5.0f * static_cast<float>(rings), 3});
  for (int i = 0; i < rings; ++i)
    lot.Shape({0, 5.0f * static_cast<float>(i), 0}, {3, 5, 3}, i % 2 ? Palette::White : Palette::Red);
}

void Works(const Lot& lot, bool hasVat) {
  Pave(lot, Palette::Stone);
  const Lot roof = Hall(lot.At({-4, 0, 12}), {38, 9, 22}, lot.Pick({Palette::Brick, Palette::Metal, Palette::Orange}));
  for (float x = -14; x <= 14; x += 7) roof.Mass({x, 0, 0}, {3.4f, 2, 16}, Palette::WindowGlass, "Ribs");
  Ladder(lot.At({-14, 0, 1}), 9.4f);
  Chimney(lot.At({21, 0, 18}), 7);
  Chimney(lot.At({21, 0, 8}), 5);
  for (const float x : {8.0f, 19.0f}) {
    lot.Mass({x, 0, -16}, {8, 8, 6}, Palette::White, "Ribs");
    lot.Mass({x, 0, -16}, {6, 8.6f, 8}, Palette::White, "Ribs");
    lot.Trim({x, 5.5f, -6}, {0.8f, 0.8f, 14}, Palette::Yellow);
  }
  Crates(lot.At({-3, 0, -8}));
  const Lot yard = lot.At({-15, 0, -15});
  if (!hasVat) return Vents(Room(yard, {10, 9}, Palette::Concrete));
  FromEachSide(yard, [](const Lot& side) { side.Mass({0.25f, 0, -5}, {10, 0.7f, 0.5f}, Palette::Yellow); });
  yard.Shape({}, {9.5f, 0.45f, 9.5f}, Palette::Green, "Bright");
  yard.Fit([](SceneObject& place) { AddDeathZone(place, {8.5f, 0.6f, 8.5f}); });
}

void Crane(const Lot& lot) {
  for (const float x : {-7.0f, 7.0f}) {
    for (const float z : {-4.0f, 4.0f}) lot.Mass({x, 0, z}, {1, 18, 1}, Palette::Yellow);
    lot.Shape({x, 9, 0}, {0.7f, 0.7f, 8}, Palette::Yellow);
  }
  lot.Mass({0, 18, 0}, {15.4f, 1, 9.4f}, Palette::Yellow);
  lot.Mass({0, 19, -12}, {2.4f, 1.6f, 40}, Palette::Orange, "Ribs");
  lot.Mass({4, 19, 0}, {4, 3, 4}, Palette::White);
  lot.Shape({0, 12, -26}, {0.15f, 7, 0.15f}, Palette::Ink);
  Container(lot.At({0, 9.2f, -26}), lot.Pick(gaudy));
  Ladder(lot.At({-7, 0, -4.4f}), 19);
}

void Harbour(const Lot& lot, bool isAtTheQuay) {
  Pave(lot, Palette::Stone);
  for (const float x : {-17.0f, 0.0f, 17.0f})
    for (const float z : {-20.0f, -16.8f, -6.0f}) {
      const Lot stack = lot.At({x, 0, z + (isAtTheQuay ? 28 : 0)});
      for (int i = stack.Pick({0, 0, 1, 2}); i >= 0; --i)
        Container(stack.At({0, 2.8f * static_cast<float>(i), 0}), stack.Pick(gaudy, i + 1));
    }
  if (isAtTheQuay) {
    Crane(lot.At({8, 0, -16}));
    Room(lot.At({-16, 0, -14}), {10, 8}, pastels[3]);
  } else {
    Gable(Hall(lot.At({0, 0, 14}), {44, 7, 18}, lot.Pick({Palette::Blue, Palette::Cyan, Palette::Red})), {44, 18},
          Palette::Metal);
  }
  Crates(lot.At({-8, 0, -1}));
}

void Barracks(const Lot& lot, bool isAirfield) {
  constexpr Color olive = Color::Hex(0x7c8a52);
  lot.Cover({}, wholeLot, Palette::Sand);
  FromEachSide(lot, [](const Lot& side) {
    for (const float x : {-15.0f, 15.0f}) side.Mass({x, 0, -25}, {19, 2.2f, 0.6f}, Palette::Concrete, "Slabs");
  });
  const Lot post = lot.At({-19, 0, -19});
  FromEachSide(post, [](const Lot& side) {
    side.Mass({-1.7f, 0, -1.7f}, {0.4f, 8, 0.4f}, Palette::DarkWood);
    side.Shape({-1.9f, 8.3f, -1.9f}, {0.25f, 2.7f, 0.25f}, Palette::DarkWood);
  });
  post.Mass({0, 8, 0}, {4.6f, 0.3f, 4.6f}, Palette::Wood);
  post.Shape({0, 11, 0}, {5.4f, 0.5f, 5.4f}, olive);
  Ladder(post.At({2, 0, 0}, 3), 8.3f);
  if (isAirfield) {
    Gable(Hall(lot.At({0, 0, 13}), {30, 6, 16}, olive), {30, 16}, olive);
    lot.Cover({8, 0, -10}, {16, 16}, Palette::Asphalt, 1);
    lot.Cover({8, 0, -10}, {10, 1.2f}, Palette::Yellow, 2);
    return;
  }
  for (const float x : {-14.0f, 14.0f}) Gable(Room(lot.At({x, 0, 13}), {14, 9}, olive), {14, 9}, Palette::DarkStone);
  for (const float x : {9.0f, 18.0f}) Gable(lot.At({x, 0, -12}, 1), {9, 6}, olive);
  lot.Mass({}, {0.25f, 11, 0.25f}, Palette::White);
  lot.Shape({1.6f, 9, 0}, {3, 1.8f, 0.1f}, Palette::Orange);
  Crates(lot.At({-10, 0, -8}));
}

// --- Where they play ---

void Pitch(const Lot& lot, Vector2 size, const Color& color) {
  lot.Cover({}, size + Vector2{0.6f, 0.6f}, Palette::White, 1);
  for (const int end : {0, 2}) {
    const Lot half = lot.At({}, end);
    half.Cover({0, 0, size.y / -4 - 0.08f}, {size.x, size.y / 2 - 0.16f}, color, 2);
    for (const float x : {-2.5f, 2.5f}) half.Thing({x, 0, size.y / -2}, {0.2f, 2.4f, 0.2f}, Palette::White);
    half.Detail({0, 2.4f, size.y / -2}, {5.2f, 0.2f, 0.2f}, Palette::White);
  }
}

void Stadium(const Lot& lot, bool isMain) {
  Pave(lot, isMain ? Palette::Brick : Palette::Concrete);
  Pitch(lot, {22, 36}, isMain ? Palette::Grass : lot.Pick({Palette::Cyan, Palette::Orange, Palette::Leaf}));
  for (const int side : {1, 3}) {
    const Lot stand = lot.At({}, side);
    for (int row = 0; row < (isMain ? 12 : 5); ++row) {
      const auto step = static_cast<float>(row);
      stand.Mass({0, 0, -13.5f - step}, {40, 0.45f * (step + 1), 1},
                 row / 2 % 2 ? Palette::White : stand.Pick(gaudy, side));
    }
    for (const float x : {-23.0f, 23.0f}) {
      if (!isMain) Tree(stand.At({x * 0.8f, 0, -22.5f}));
      stand.Mass({x, 0, -23}, {0.7f, 20, 0.7f}, Palette::Metal);
      stand.Shape({x, 20, -23}, {4, 2.4f, 1}, Palette::White, "Bright");
    }
    if (!isMain) continue;
    stand.Mass({0, 0, -25.3f}, {42, 11, 0.6f}, Palette::Blue, "Ribs");
    stand.Mass({0, 11, -20.5f}, {43, 0.5f, 11}, Palette::White, "Ribs");
  }
}

void Park(const Lot& lot, bool hasRide) {
  lot.Cover({}, wholeLot, Palette::Grass);
  if (hasRide) {
    lot.Cover({}, {22, 22}, Palette::Sand, 1);
    lot.Cover({}, {19, 19}, Palette::Water, 2);
    Fountain(lot);
    lot.Fit([](SceneObject& place) { AddSleighRide(place, 17); });
    return FromEachSide(lot, [](const Lot& side) { Fir(side.At({-22, 0, -22})); });
  }
  lot.Cover({}, {4, wholeLot.y}, Palette::Sand, 1);
  lot.Cover({}, {wholeLot.x, 4}, Palette::Sand, 2);
  FromEachSide(lot, [](const Lot& side) {
    side.Mass({-3.5f, 0, -3.5f}, {0.4f, 3.6f, 0.4f}, Palette::White);
    Bench(side.At({-3, 0, -14}, 3));
    FlowerBed(side.At({4, 0, -18}, 1), {6, 1.6f});
    for (const Vector3 place : {Vector3{-20, 0, -21}, {-9, 0, -19}, {-19, 0, -9}, {-11, 0, -10}}) {
      const Lot spot = side.At(place);
      if (spot.Chance(1) % 3 == 0) Fir(spot);
      else Tree(spot, spot.Pick({Palette::Leaf, Palette::Grass, Palette::Leaf, Palette::Yellow, Palette::Pink}, 2));
    }
  });
  Eaves(lot.At({0, 3.6f, 0}), {5, 5}, lot.Pick(tiles));
}

void Beach(const Lot& lot, bool isAtTheSea) {
  lot.Cover({}, wholeLot, Palette::Sand);
  if (isAtTheSea) {
    for (const float x : {-17.0f, 0.0f, 17.0f}) {
      const Lot hut = lot.At({x, 0, 14});
      Gable(Room(hut, {8, 7}, hut.Pick(gaudy, 1)), {8, 7}, Palette::White);
      Parasol(lot.At({x + 3, 0, -8}));
    }
  } else {
    const Building hotel{{40, 12}, lot.Pick({4, 5, 7}), lot.Pick(pastels, 1)};
    Vents(Storeys(lot.At({0, 0, 14}), hotel));
    for (float y = 2 * storey; y < hotel.Height(); y += storey)
      lot.Trim({0, y - 0.2f, 7.3f}, {38, 1, 1.4f}, Palette::White);
    lot.Cover({0, 0, -8}, {26, 15}, Palette::White, 1, "Slabs");
    lot.Cover({0, 0, -8}, {22, 11}, Palette::Water, 2);
    for (const float x : {-17.0f, 17.0f}) Parasol(lot.At({x, 0, -6}));
  }
  for (const float x : {-22.0f, -9.0f, 9.0f, 22.0f}) Palm(lot.At({x, 0, x * x > 100 ? 2.0f : -20.0f}));
}

}  // namespace

void BuildLot(const Lot& lot, CityPlan::Look look, int column, int row) {
  const auto isAt = [&](int c, int r) { return column == c && row == r; };
  using CityPlan::Look;
  switch (look) {
    case Look::Beach:
      return Beach(lot, row == 0);
    case Look::Harbour:
      return Harbour(lot, row == 0);
    case Look::OldTown:
      return isAt(3, 1) ? Market(lot) : OldTown(lot);
    case Look::Towers:
      return isAt(0, 1) ? Plaza(lot) : Towers(lot);
    case Look::Works:
      return Works(lot.At({}, column + 2 * row), isAt(0, 0));
    case Look::Hospital:
      return Hospital(lot.At({}, row * 2), isAt(1, 0));
    case Look::Lanterns:
      return Lanterns(lot, isAt(1, 0));
    case Look::Stadium:
      return Stadium(lot.At({}, column), column == row);
    case Look::Suburb:
      return Suburb(lot);
    case Look::Park:
      return Park(lot, isAt(1, 0));
    case Look::Barracks:
      return Barracks(lot, column == row);
  }
}

}  // namespace City
