#pragma once

#include "content/scenes/city/Lot.h"

/// What stands about in streets and yards, each in the middle of its lot.
namespace City {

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
