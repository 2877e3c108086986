#pragma once

#include "content/scenes/city/Interiors.h"
#include "content/scenes/city/Lot.h"
#include "content/world/Fittings.h"

/// What the districts are put together of. Each stands in the middle of its lot.
namespace City {

/// Windows lie on a grid of this size in the world: walls that have them begin and end on it.
inline constexpr float storey = 4;

inline constexpr Color tiles[] = {Palette::Red, Palette::Brick, Palette::DarkStone, Palette::DarkWood, Palette::Orange};

// What a wall of that length has on the ground floor
void Shops(const Lot& wall, float length);
/// Glass from end to end, and a door under a canopy.
void Foyer(const Lot& wall, float length);
/// One shop of that name.
void ShopFront(const Lot& wall, float length, std::string_view name, const Color& color);

struct Building {
  Vector2 size;  // width and depth
  int storeys;
  Color wall;
  const char* facade = "Windows";                              // or "Glazing"
  void (*groundFloor)(const Lot& wall, float length) = Shops;  // or none

  float Height() const { return storey * static_cast<float>(storeys); }
};
/// With a flat roof, whose top is returned.
Lot Storeys(const Lot& lot, const Building& building);
/// One furnished room with a door, 7 m a side or more. Returns the top of its flat roof.
Lot Room(const Lot& lot, Vector2 size, const Color& wall, Use use = Use::Home, DoorKind door = DoorKind::Shut);
inline constexpr float roomHeight = 3.9f;  // up to there
/// With tables before it, and a ladder to one on its roof.
void Cafe(const Lot& lot, std::string_view name = "CAFE");
/// A hall with racks inside, and open gates in front and behind. Returns its top.
Lot Hall(const Lot& lot, Vector3 size, const Color& wall, std::string_view name, const char* material = "Ribs");

// Roofs
/// In steps; its ridge runs from left to right.
void Gable(const Lot& top, Vector2 size, const Color& color);
/// A gable with a chimney, whose ends have the colour of the wall.
void TiledRoof(const Lot& top, Vector2 size, const Color& color, const Color& wall);
/// A stepped pyramid. Returns its tip.
Lot Spire(const Lot& top, float width, float height, const Color& color);
/// Wide eaves with raised corners.
void Eaves(const Lot& top, Vector2 size, const Color& color);
void Vents(const Lot& top);
/// Around a roof, but for a gap of that width in the middle of its front.
void Railing(const Lot& top, Vector2 size, float gap, const Color& color = Palette::White);
/// A lawn with loungers, 8 by 6 m.
void RoofGarden(const Lot& top);
/// A square of 13 m with an H, on which a helicopter stands that anybody may take.
void Helipad(const Lot& top);

/// Up a wall, from before it.
void Ladder(const Lot& foot, float height);
/// Out of the sea, onto what stands that little above it.
void QuayLadder(const Lot& edge);
/// Four legs under a floor, which is returned. A ladder leads up its front.
Lot Stilts(const Lot& lot, float width, float height, const Color& color);

}  // namespace City
