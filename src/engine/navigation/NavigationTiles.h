#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/maths/Shapes.h"
#include "engine/navigation/NavigationObstacle.h"

struct dtTileCacheCompressor;

/// The surface is cut into square tiles, with a storey for each floor above another. A storey is kept twice: as packed
/// cells, into which holes can be cut, and as the polygons that ways are found on.
namespace NavigationTiles {

// Metres.
inline constexpr float cell = 0.3f, cellHeight = 0.05f;
inline constexpr float walkerRadius = 0.3f, walkerHeight = 1.8f, highestStep = 0.3f;

inline constexpr int cellsAcross = 48;
inline constexpr float across = cell * cellsAcross;
inline constexpr int cellsOfAStep = 6, cellsOfAWalker = 36;
/// Between the two neighbours of a cell on a slope, which may rise by a step on either side.
inline constexpr int cellsAcrossASlope = 2 * cellsOfAStep;

/// The tiles that a piece of ground touches, first and last of each way.
struct Range {
  Range(const Bounds& surface, const Bounds& piece);
  int west, east, south, north;
};

dtTileCacheCompressor& Packer();

/// Empty where nothing is left to walk on.
std::string MakePolygons(std::string cells, std::span<const NavigationHole> holes);

}  // namespace NavigationTiles
