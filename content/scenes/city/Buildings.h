#pragma once

#include "content/scenes/city/Lot.h"

/// What the districts are put together of. Each stands in the middle of its lot.
namespace City {

/// Windows lie on a grid of this size in the world: walls that have them begin and end on it.
inline constexpr float storey = 4;

inline constexpr Color pastels[] = {Color::Hex(0xffd9a0), Color::Hex(0xf7b2a0), Color::Hex(0xbfe3c0),
                                    Color::Hex(0xb8d8f5), Color::Hex(0xf6ead2), Color::Hex(0xe6c4ec),
                                    Color::Hex(0xfff0a8)};
inline constexpr Color gaudy[] = {Palette::Red,  Palette::Orange, Palette::Yellow, Palette::Green,
                                  Palette::Cyan, Palette::Blue,   Palette::Pink};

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
Lot Room(const Lot& lot, Vector2 size, const Color& wall);
/// A hall of ribbed sheet with a gate. Returns its top.
Lot Hall(const Lot& lot, Vector3 size, const Color& wall);

// Roofs
/// In steps; its ridge runs from left to right.
void Gable(const Lot& top, Vector2 size, const Color& color);
/// Wide eaves with raised corners.
void Eaves(const Lot& top, Vector2 size, const Color& color);
void Vents(const Lot& top);

// Plants
void Tree(const Lot& lot, const Color& leaves = Palette::Leaf);
void Fir(const Lot& lot);
void Palm(const Lot& lot);
void FlowerBed(const Lot& lot, Vector2 size);

// Furniture
void Lamp(const Lot& lot);
void Bench(const Lot& lot);
void Stall(const Lot& lot);
void Parasol(const Lot& lot);
void Fountain(const Lot& lot);
void Container(const Lot& lot, const Color& color);
void Crates(const Lot& lot);
/// From left to right.
void Fence(const Lot& lot, float length, const Color& color = Palette::White);

}  // namespace City
