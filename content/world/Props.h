#pragma once

#include "content/picture/Build.h"
#include "foundation/GameLayers.h"

/// What levels are built from. Everything stands still, casts shadows and can be run into; places are local to
/// `parent`, on the ground, and `turn` is about the upright axis.

/// Says what it sounds like to walk on and to be shot at.
namespace Surface {
inline constexpr const char *Ground = "ground", *Wood = "Wood", *Metal = "Metal";
}

/// A block of the level that others run into.
SceneObject& AddSolid(SceneObject& parent, const Block& block, const char* surface = Surface::Ground,
                      int layer = GameLayers::Default);

void AddTree(SceneObject& parent, Vector3 place, float size = 1);
void AddPalm(SceneObject& parent, Vector3 place, float height = 4, float turn = 0);
void AddBush(SceneObject& parent, Vector3 place, float size = 1);
void AddRock(SceneObject& parent, Vector3 place, float size = 1, float turn = 0);
void AddFlowers(SceneObject& parent, Vector3 place, const Color& color);
void AddCrate(SceneObject& parent, Vector3 place, float size = 1, float turn = 0);
void AddBarrel(SceneObject& parent, Vector3 place, const Color& color);
/// From one point to another, on posts.
void AddFence(SceneObject& parent, Vector3 from, Vector3 to);
/// A wall to hide behind, with a capstone.
void AddWall(SceneObject& parent, Vector3 place, float length, float height, float turn = 0);

struct WallOpening {
  float center, width, bottom, top;
};
/// A wall along x with openings from left to right.
void AddWallWithOpenings(SceneObject& parent, Vector3 place, float length, float height, const Color& color,
                         std::initializer_list<WallOpening> openings, float turn = 0);

struct House {
  Vector3 size{7, 3.2f, 6};  // outside; the door is in front, which faces back
  Color wall;
  Color roof;
};
/// With a door, windows to shoot through, and a flat roof to stand on.
void AddHouse(SceneObject& parent, Vector3 place, const House& house, float turn = 0);

/// Climbable from its front, which faces back, up to a floor behind it at that height.
void AddLadder(SceneObject& parent, Vector3 foot, float height, float turn = 0);
/// The same for a ladder that is shown otherwise.
void MakeClimbable(SceneObject& ladder, float height);
/// Steps that rise forward.
void AddStairs(SceneObject& parent, Vector3 foot, float width, float height, float turn = 0);
