#include "support/Tour.h"

namespace {

void WalkAlong(Player player, std::initializer_list<Vector2> corners) {
  for (const Vector2 corner : corners) player.WalkTo({corner.x, 0, corner.y});
}

}  // namespace

TOUR(Hospital) {
  Player ada = tour.Veteran({.scene = "pvp8_hospital"});
  ada.Picture("start");
}

TOUR(Port) {
  Player ada = tour.Veteran({.scene = "pvp6_port"});
  ada.Picture("start");
  if (0) WalkAlong(ada, {});
}
