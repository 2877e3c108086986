#pragma once

#include "content/scenes/city/Lot.h"
#include "content/world/Fittings.h"

/// What the districts are put together of. Each stands in the middle of its lot.
namespace City {

/// Windows lie on a grid of this size in the world: walls that have them begin and end on it.
inline constexpr float storey = 4;

inline constexpr Color tiles[] = {Palette::Red, Palette::Brick, Palette::DarkStone, Palette::DarkWood, Palette::Orange};

struct Building {
  Vector2 size;  // width and depth
  int storeys;
  Color wall;
  const char* facade = "Windows";  // or "Glazing"

  float Height() const { return storey * static_cast<float>(storeys); }
};
/// With shops all round on the ground, and a flat roof whose top is returned.
Lot Storeys(const Lot& lot, const Building& building);
/// One room with a door, and some furniture. Returns the top of its flat roof.
Lot Room(const Lot& lot, Vector2 size, const Color& wall, DoorKind door = DoorKind::Shut);
/// A hall of ribbed sheet with a gate. Returns its top.
Lot Hall(const Lot& lot, Vector3 size, const Color& wall);
void Cafe(const Lot& lot);

// Roofs
/// In steps; its ridge runs from left to right.
void Gable(const Lot& top, Vector2 size, const Color& color);
/// Wide eaves with raised corners.
void Eaves(const Lot& top, Vector2 size, const Color& color);
void Vents(const Lot& top);
/// Up a wall, from before it.
void Ladder(const Lot& foot, float height);

}  // namespace City
