/*
 * Builds the hospital blocks of the city. BuildHospital lays the grass and hands the lot, turned
 * to suit its row, to one function from a table, which places buildings, paving and small pieces
 * by offsets in the lot's own axes. Ward and Pavilion are shared between the blocks. Ward returns
 * its roof as a Lot, so a caller can go on building up there.
 */
#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"
#include "content/scenes/city/Signs.h"
#include "content/scenes/city/Vehicles.h"
#include "content/world/Fittings.h"

namespace City {
namespace {

/// Along the back of a lot. Returns its roof.
Lot Ward(const Lot& lot, const Building& ward, std::string_view name) {
  const Lot house = lot.At({0, 0, 12}), roof = Storeys(house, ward);
  for (const int side : {0, 2}) {
    const Lot wall = Wall(house, ward.size, side);
    // The panel and both bars of the cross share one centre, 4 below the roof: -7.5 + 7 / 2, -6.6
    // + 5.2 / 2 and -4.85 + 1.7 / 2 all give -4. A change to one height has to move its offset
    // too.
    wall.Shape({0, ward.Height() - 7.5f, -0.15f}, {7, 7, 0.3f}, Palette::Green);
    wall.Shape({0, ward.Height() - 6.6f, -0.3f}, {1.7f, 5.2f, 0.3f}, Palette::White);
    wall.Shape({0, ward.Height() - 4.85f, -0.3f}, {5.2f, 1.7f, 0.3f}, Palette::White);
    Sign(wall.At({0, 3.1f, -1.5f}), name, 0.18f, Palette::Green);
  }
  for (const Lot& corner : house.Corners(ward.size)) corner.Mass({}, {1.2f, ward.Height(), 1.2f}, pastels[2]);
  // For a ward 16 deep this slab is 24 deep and runs from z 0 to 24. The path after it runs from
  // -26 to 0, so the two meet without overlapping.
  lot.Cover({0, 0, 12}, ward.size + Vector2{6, 8}, Palette::Plaster, 1, "Slabs");
  lot.Cover({0, 0, -13}, {8, 26}, Palette::Plaster, 1, "Slabs");
  return roof;
}

void Pavilion(const Lot& lot, std::string_view name, Use use) {
  // Room returns its roof, so the sign stands up there, 0.2 behind the front edge at -5.
  StandingSign(Room(lot, {12, 10}, Palette::White, use).At({0, 0, -4.8f}), 0.1f, name, 0.2f, Palette::Green);
  lot.Cover({0, 0, -8.5f}, {2.4f, 7}, Palette::Plaster, 2, "Slabs");
  for (const Lot& bed : lot.At({0, 0, -6.5f}).Row(2, 7.2f)) FlowerBed(bed, {3.4f, 1.2f});
}

void Grounds(const Lot& lot) {
  Pool(lot, {7, 7}, Palette::Stone);
  FromEachSide(lot, [](const Lot& side) {
    Tree(side.At({-7.5f, 0, -7.5f}), side.At({-7, 0, -7}).Pick({Palette::Leaf, Palette::Grass, Palette::White}));
    Bench(side.At({0, 0, 6}));
    Flowers(side.At({0, 0, 8.5f}), {7, 2});
  });
}

/// Where the lift arrives: along the edges of the roof, whose helipad lies open beside it.
void LandingRailing(const Lot& landing) {
  constexpr float width = 16, gap = 3.6f;
  // Side 3 gets no railing, which keeps the way to the helipad open.
  for (const int side : {1, 2}) Fence(Wall(landing, {width, width}, side), width);
  // The front is split to let people in from the lift. Each half is (16 - 3.6) / 2 = 6.2 long with
  // its middle 4.9 out, so it runs from 1.8 to the corner at 8.
  for (const Lot& half : Wall(landing, {width, width}).Row(2, (width + gap) / 2)) Fence(half, (width - gap) / 2);
}

void MainHouse(const Lot& lot) {
  constexpr Building ward{{40, 16}, 6, Palette::White, "Windows", Foyer};
  const Lot roof = Ward(lot, ward, "HOSPITAL");
  Helipad(roof);
  LandingRailing(roof.At({-12, 0, 0}));
  Vents(roof.At({14, 0, 2}));
  Flag(roof.At({9, 0, -6}), 4, Palette::Orange);
  Duck(roof.At({-16, 0, 5}));
  roof.Mass({11, -0.3f, -9.9f}, {3.2f, 0.3f, 3.2f}, Palette::Wood);
  // The drop takes the ward's height off again, so the far end stays at one level however many
  // storeys there are. The sideways offsets are fixed and fit only while this block keeps its cell
  // in the table of BuildHospital.
  roof.At({11, 0, -10.6f}).Fit([height = ward.Height()](SceneObject& place) {
    AddZipLine(place, {-22, -0.2f - height, -83.9f});  // into the yard of the castle
  });
  // The lift shares x -12 with the landing, so it comes up at the gap in the railing.
  lot.At({-12, 0, 1.9f}).Fit([height = ward.Height() + 0.4f](SceneObject& place) { AddLift(place, height); });

  Pavilion(lot.At({-16, 0, -14}), "DOCTOR", Use::Ward);
  const Lot bay = lot.At({15, 0, -13});
  bay.Cover({}, {18, 26}, Palette::Asphalt, 1);
  for (const Lot& post : bay.Corners({15, 8})) post.Mass({}, {0.4f, 4.4f, 0.4f}, Palette::White);
  bay.Mass({0, 4.4f, 0}, {17, 0.6f, 10}, Palette::Red);
  Sign(bay.At({0, 4.2f, -5}), "SOS", 0.26f, Palette::White, Palette::Red);
  for (const Lot& place : bay.Row(2, 7)) Ambulance(place);
}

void Clinic(const Lot& lot) {
  Vents(Ward(lot, {{40, 16}, lot.Pick({3, 4}), pastels[3], "Windows", Foyer}, "CLINIC"));
  Pavilion(lot.At({-16, 0, -14}), lot.Pick({"PHARMA", "OPTICS"}), Use::Shop);
  Grounds(lot.At({15, 0, -13}));
}

/// Those who walk about on the crossing have come out of here.
void Quarantine(const Lot& lot) {
  lot.Cover({}, {46, 46}, Palette::Concrete, 1, "Slabs");
  ForEachWall(lot, {46, 46}, [](const Lot& side, float) {
    // Halves 19 long stand 13.5 either side of the middle and run from 4 to 23, which closes the
    // corners and leaves an opening 8 wide at the sign.
    for (const Lot& half : side.Row(2, 27)) FrailFence(half, 19, Palette::Yellow);
    StandingSign(side, 3.6f, "QUARANTINE", 0.18f, Palette::Red);
  });
  for (const Lot& place : lot.At({0, 0, 13}).Row(4, 11)) {
    Tent(place, {7, 10}, Palette::White);
    Draw(Wall(place, {7, 10}), {2.3f, 1.3f}, Emblem::Cross, 0.4f, Palette::Green);
  }
  Pavilion(lot.At({-13, 0, -9}), "LAB", Use::Ward);
  Ambulance(lot.At({14, 0, -4}, 1));
  for (const Lot& place : lot.At({14, 0, -16}).Row(3, 4)) Barrels(place);
  lot.Marking({12, 0.02f, -13}, {5, 3}, Palette::Green);
}

}  // namespace

// Both column and row must be 0 or 1, and the table is read row first. Row 1 is turned by two
// quarters, so its blocks face the opposite way to those of row 0.
void BuildHospital(const Lot& lot, int column, int row) {
  constexpr void (*blocks[2][2])(const Lot&) = {{Clinic, MainHouse}, {Quarantine, Clinic}};
  lot.Cover({}, wholeLot, Palette::Grass);
  blocks[row][column](lot.At({}, row * 2));
}

}  // namespace City
