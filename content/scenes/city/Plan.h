#pragma once

#include <array>
#include <utility>
#include <vector>

#include "engine/maths/Shapes.h"

/// Where everything lies in the city. It is a square island around the origin, with straight streets between square
/// blocks; columns count from the west (x), rows from the south (z). Across a street and a block:
///
///   | road 12 | pavement 4 | lot 52 | pavement 4 | road 12 |
namespace CityPlan {

inline constexpr int blocks = 8;    // each way; there is one street more
inline constexpr float pitch = 72;  // from street to street
inline constexpr float roadWidth = 12, pavementWidth = 4, lotWidth = pitch - roadWidth - 2 * pavementWidth;
inline constexpr float toFurniture = lotWidth / 2 + pavementWidth - 0.6f;  // from a block's middle
inline constexpr float kerb = 0.1f;  // the height of pavements and lots, which feet step up; roads lie at 0
inline constexpr float shore = 300;  // from the middle, behind the outer street and its promenade
inline constexpr float waterLevel = -1.3f;

/// The x or z of the middle of a street, from 0 to `blocks`.
constexpr float Street(int index) { return (static_cast<float>(index) - blocks / 2) * pitch; }

constexpr Vector3 BlockMiddle(int column, int row) {
  return {Street(column) + pitch / 2, kerb, Street(row) + pitch / 2};
}

/// The corners of the way around a block, from the south-west on, clockwise. Nothing stands on that way.
constexpr std::array<Vector3, 4> WalkAround(int column, int row) {
  constexpr float out = lotWidth / 2 + 1.6f;
  const Vector3 middle = BlockMiddle(column, row);
  return {middle + Vector3{-out, 0, -out}, middle + Vector3{-out, 0, out}, middle + Vector3{out, 0, out},
          middle + Vector3{out, 0, -out}};
}

enum class Look { Beach, Harbour, OldTown, Towers, Works, Hospital, Lanterns, Stadium, Suburb, Park, Barracks };

struct District {
  Look look;
  const char* name;
  int column, row, columns, rows;  // its blocks
  const char* arena;               // the scene that its reputation goes by

  /// In x and z, from the middle of a street to that of another.
  constexpr Rect Ground() const {
    return {Street(column), Street(row), static_cast<float>(columns) * pitch, static_cast<float>(rows) * pitch};
  }
  /// Their columns and rows.
  std::vector<std::pair<int, int>> Blocks() const {
    std::vector<std::pair<int, int>> blocks;
    for (int z = row; z < row + rows; ++z)
      for (int x = column; x < column + columns; ++x) blocks.emplace_back(x, z);
    return blocks;
  }
};

inline constexpr District districts[] = {
    {Look::Beach, "Beach", 0, 0, 4, 2, "pvp5_beach"},         {Look::Harbour, "Harbour", 4, 0, 4, 2, "pvp6_port"},
    {Look::OldTown, "OldTown", 0, 2, 4, 2, "pvp11_Zombie"},   {Look::Towers, "Towers", 4, 2, 2, 4, "pvp2_invincible"},
    {Look::Works, "Works", 6, 2, 2, 2, "pvp9_road66"},        {Look::Hospital, "Hospital", 0, 4, 2, 2, "pvp8_hospital"},
    {Look::Lanterns, "Lanterns", 2, 4, 2, 2, "pvp4_china"},   {Look::Stadium, "Stadium", 6, 4, 2, 2, "pvp7_stadium"},
    {Look::Suburb, "Suburb", 0, 6, 3, 2, "pvp10_Roofs"},      {Look::Park, "Park", 3, 6, 3, 2, "pvp1_island"},
    {Look::Barracks, "Barracks", 6, 6, 2, 2, "pvp3_military"}};

/// The square among the towers on which players appear.
inline constexpr Vector3 plaza = BlockMiddle(4, 3);

/// Where a district leads to its arena. Nothing stands within three metres of it.
struct Entrance {
  const char* arena;
  Vector3 place;
};
inline constexpr Entrance entrances[] = {{"pvp6_port", BlockMiddle(4, 1) + Vector3{22, 0, 0}},
                                         {"pvp8_hospital", BlockMiddle(1, 4) + Vector3{0, 0, -22}},
                                         {"pvp1_island", BlockMiddle(5, 6) + Vector3{0, 0, -24}}};

/// What its map shows, in x and z: the lighthouse too.
inline constexpr Rect mapped{-370, -420, 740, 740};

}  // namespace CityPlan
