#pragma once

#include "content/scenes/city/Lot.h"

namespace City {

/// What a room that can be entered is used for.
enum class Use { Home, Cafe, Shop, Ward, Office, Quarters, Teahouse };

/// Lines walls, floor and ceiling, and furnishes it. `inside` is measured between the walls. The way from the door,
/// which is in front, to the middle stays free.
void Furnish(const Lot& lot, Vector3 inside, Use use);

/// How far from the middle of a wall its two windows lie, as a share of its length.
inline constexpr float windowPlace = 0.3f;

}  // namespace City
