#pragma once

#include "content/scenes/city/Lot.h"

/// What grows in the city. Each stands in the middle of its lot.
namespace City {

void Tree(const Lot& lot, const Color& leaves = Palette::Leaf);
void Fir(const Lot& lot);
void Palm(const Lot& lot);
void FlowerBed(const Lot& lot, Vector2 size);

}  // namespace City
