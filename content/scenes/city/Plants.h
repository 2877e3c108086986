#pragma once

#include "content/scenes/city/Lot.h"

/// What grows in the city. Each stands in the middle of its lot.
namespace City {

void Tree(const Lot& lot, const Color& leaves = Palette::Leaf);
void Fir(const Lot& lot);
void Palm(const Lot& lot);
void Bamboo(const Lot& lot);
void Bush(const Lot& lot);
/// From left to right.
void Hedge(const Lot& lot, float length, float height = 1.3f);
void FlowerBed(const Lot& lot, Vector2 size);
/// Strewn over so much grass.
void Flowers(const Lot& lot, Vector2 size);
void PotPlant(const Lot& lot);
void Rocks(const Lot& lot);

}  // namespace City
