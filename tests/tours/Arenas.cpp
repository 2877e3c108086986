/*
 * Walks through two arenas corner by corner, taking pictures on the way and checking by height
 * that stairs, ramps and water were really reached. Which half a player appears in is not known
 * beforehand, so the corners are turned to fit it.
 */
#include "support/Tour.h"

namespace {

/// Both halves of an arena are alike: the way is told for the northern one, and turned for who appears in the south.
class HalfOfArena {
 public:
  // The side is settled here once, so make it before the player crosses the middle.
  explicit HalfOfArena(Player player) : _player(player), _side(player.Place().z > 0 ? 1 : -1) {}

  float Across() const { return _player.Place().x * _side; }
  void Walk(std::initializer_list<Vector2> corners) {
    // Half a turn about the origin: {9, 16.7} becomes {-9, -16.7} in the south.
    for (const Vector2 corner : corners) _player.WalkTo({corner.x * _side, 0, corner.y * _side}, 0.4f);
  }
  void Picture(const std::string& name, Vector3 view) {
    _player.TurnTo({view.x * _side, view.y, view.z * _side});
    _player.Picture(name);
  }

 private:
  Player _player;
  float _side;
};

}  // namespace

TOUR(Hospital) {
  Player ada = tour.Veteran({.scene = "pvp8_hospital", .room = "ward", .mode = TypeGame::TDM});
  HalfOfArena way(ada);
  // Who appears at 9 walks both legs, since 5 is still more than -7; who appears at -9 walks
  // neither.
  if (way.Across() > 7) way.Walk({{9, 16.7f}, {5, 16.7f}});
  if (way.Across() > -7) way.Walk({{-4, 16}, {-5, 12.7f}, {-9, 12.7f}});
  way.Walk({{-9.5f, 12.5f}});
  way.Picture("ward", {-16, 1, 18});
  way.Walk({{-15.5f, 12}, {-15.5f, 1.8f}, {-10, 1.8f}, {-4, -1}});
  way.Picture("yard", {5, 2, 10});
  way.Walk({{1.5f, 8.7f}, {11, 8.7f}, {15.5f, 8.7f}});
  // The corners give no height, so this shows that the steps carried her up.
  EXPECT_GT(ada.Place().y, 4);
  way.Picture("terrace", {-8, 3, 0});
}

TOUR(Port) {
  Player ada = tour.Veteran({.scene = "pvp6_port", .room = "quay", .mode = TypeGame::TDM});
  HalfOfArena way(ada);
  // Straight ahead first, at whatever place across she appeared.
  way.Walk({{way.Across(), 51}, {8, 51}});
  way.Picture("warehouse", {0, 2, 40});
  way.Walk({{8, 42}, {11, 37}});
  way.Picture("banners", {0, 3, 45});
  way.Walk({{11, 30}, {9.8f, 29}, {9.8f, 22.6f}, {7.5f, 21}});
  EXPECT_GT(ada.Place().y, 2.5f);
  way.Picture("lanes", {0, 2, 0});
  way.Walk({{12, 19}, {20, 19}, {33, 19}, {33, 24}});
  EXPECT_LT(ada.Place().y, -1.3f);
  way.Picture("water", {0, 4, 0});
  way.Walk({{19, 24}});
  EXPECT_GT(ada.Place().y, -0.2f) << "the slipway leads out again";
}
