#pragma once

#include "content/scenes/city/Lot.h"

/// What stands about in streets and yards and on roofs, each in the middle of its lot. What is long runs from left to
/// right.
namespace City {

// Streets
void Lamp(const Lot& lot);
/// A light in a housing on top of its post.
void Lantern(const Lot& lot, const Color& post, const Color& light);
void Bin(const Lot& lot);
void Hydrant(const Lot& lot);
void Bench(const Lot& lot);
void Flag(const Lot& lot, float height, const Color& color);
void Fence(const Lot& lot, float length, const Color& color = Palette::White);
/// The same, for gardens and yards: a fast vehicle leaves a gap in it.
void FrailFence(const Lot& lot, float length, const Color& color = Palette::White);
/// A string at the height of the lot. What hangs on it takes the colours in turn.
void Garland(const Lot& lot, int count, float gap, Vector3 size, std::span<const Color> colors);

// Squares
void Stall(const Lot& lot);
void Kiosk(const Lot& lot, std::string_view name, const Color& color);
/// Over a table with two stools.
void Parasol(const Lot& lot);
void Fountain(const Lot& lot);
void Statue(const Lot& lot, const Color& color);

// Leisure
/// Shallow, within a rim that feet step over.
void Pool(const Lot& lot, Vector2 size, const Color& rim = Palette::White);
void Lounger(const Lot& lot);
void Swing(const Lot& lot);
void Tent(const Lot& lot, Vector2 size, const Color& color);
void Telescope(const Lot& lot);
/// One sits wherever it is hard to get to.
void Duck(const Lot& lot, float size = 1);

// Yards
void Container(const Lot& lot, const Color& color);
void Crates(const Lot& lot);
void Barrels(const Lot& lot);
/// As round as three boxes get. Returns its top.
Lot Drum(const Lot& lot, float width, float height, const Color& color);

}  // namespace City
