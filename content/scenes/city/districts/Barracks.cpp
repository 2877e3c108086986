#include "content/scenes/city/Buildings.h"
#include "content/scenes/city/Districts.h"
#include "content/scenes/city/Furniture.h"
#include "content/scenes/city/Plants.h"

namespace City {
namespace {

void Barracks(const Lot& lot, bool isAirfield) {
  constexpr Color olive = Color::Hex(0x7c8a52);
  lot.Cover({}, wholeLot, Palette::Sand);
  FromEachSide(lot, [](const Lot& side) {
    for (const float x : {-15.0f, 15.0f}) side.Mass({x, 0, -25}, {19, 2.2f, 0.6f}, Palette::Concrete, "Slabs");
  });
  const Lot post = lot.At({-19, 0, -19});
  FromEachSide(post, [](const Lot& side) {
    side.Mass({-1.7f, 0, -1.7f}, {0.4f, 8, 0.4f}, Palette::DarkWood);
    side.Shape({-1.9f, 8.3f, -1.9f}, {0.25f, 2.7f, 0.25f}, Palette::DarkWood);
  });
  post.Mass({0, 8, 0}, {4.6f, 0.3f, 4.6f}, Palette::Wood);
  post.Shape({0, 11, 0}, {5.4f, 0.5f, 5.4f}, olive);
  Ladder(post.At({2, 0, 0}, 3), 8.3f);
  if (isAirfield) {
    Gable(Hall(lot.At({0, 0, 13}), {30, 6, 16}, olive), {30, 16}, olive);
    lot.Cover({8, 0, -10}, {16, 16}, Palette::Asphalt, 1);
    lot.Cover({8, 0, -10}, {10, 1.2f}, Palette::Yellow, 2);
    return;
  }
  for (const float x : {-14.0f, 14.0f}) Gable(Room(lot.At({x, 0, 13}), {14, 9}, olive), {14, 9}, Palette::DarkStone);
  for (const float x : {9.0f, 18.0f}) Gable(lot.At({x, 0, -12}, 1), {9, 6}, olive);
  lot.Mass({}, {0.25f, 11, 0.25f}, Palette::White);
  lot.Shape({1.6f, 9, 0}, {3, 1.8f, 0.1f}, Palette::Orange);
  Crates(lot.At({-10, 0, -8}));
}

}  // namespace

void BuildBarracks(const Lot& lot, int column, int row) { Barracks(lot, column == row); }

}  // namespace City
