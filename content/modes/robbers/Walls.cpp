/*
 * Builds the walls of the chase levels out of boxes: the wall with the gate's opening, the high
 * walls along the sides, and low covers. All lengths run along the x axis of the given place or of
 * the new object, so a turn swings the whole piece. The opening is sized by gateSize from Gates.h,
 * which AddGate uses as well, so the gate fills it.
 */
#include "content/modes/robbers/Walls.h"

#include <cmath>

#include "content/modes/robbers/Gates.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"

void AddGateWall(SceneObject& place, float length, float gate, const Color& color) {
  constexpr float height = 5, walk = 3.7f, sill = walk + 0.4f, depth = 2.6f, thickness = 0.9f, stairs = 5.4f,
                  lintel = 1.2f;
  for (const float to : {-1.0f, 1.0f}) {
    // Each half runs from the edge of the opening to the end of the wall. With length 40 and gate
    // 5, the right half goes from 8 to 20, with its middle at 14 and a side of 12; the left one
    // goes from 2 to -20, with its middle at -9 and a side of 22.
    const float post = gate + to * gateSize.x / 2, end = to * length / 2;
    const float middle = (post + end) / 2, side = std::abs(end - post);
    AddSolid(place, {{middle, sill / 2, 0}, {side, sill, thickness}, color}, Surface::Ground, GameLayers::Walls);
    // Merlons start 2 from the opening and stop 1 before the end: a side of 12 gets them at 2,
    // 4.8, 7.6 and 10.4. They rise from the sill at 4.1 to 5.
    for (float x = 2; x < side - 1; x += 2.8f) {
      const float merlon = post + to * x;
      AddSolid(place, {{merlon, (sill + height) / 2, 0}, {1.3f, height - sill, thickness}, color}, Surface::Ground,
               GameLayers::Walls);
      AddStatic(place, {{merlon, height + 0.08f, 0}, {1.5f, 0.16f, thickness + 0.2f}, Palette::White});
    }
    // The slab is 0.3 thick and centred 0.15 lower, so its top is exactly at the height of the
    // walk, where the stairs lead.
    AddSolid(place,
             {{middle, walk - 0.15f, (thickness + depth) / 2}, {side, 0.3f, depth}, Palette::Concrete, "Box", "Slabs"});
    AddStairs(place, {end - to * 1.1f, 0, thickness / 2 + depth + stairs}, 2, walk, 180);

    AddSolid(place, {{post + to * 0.5f, (height + lintel) / 2, 0}, {1, height + lintel, 1.7f}, Palette::DarkStone},
             Surface::Ground, GameLayers::Walls);
    AddStatic(place,
              {{post + to * 0.5f, height + lintel + 0.2f, 0}, {0.6f, 0.4f, 0.6f}, Palette::Yellow, "Box", "Bright"});
  }
  // Closes the wall above the opening, from 4.4 to 5.6.
  AddSolid(place, {{gate, gateSize.y + lintel / 2, 0}, {gateSize.x, lintel, thickness}, color}, Surface::Ground,
           GameLayers::Walls);
}

void AddSideWall(SceneObject& parent, Vector3 place, float length, float turn, const Color& color) {
  constexpr float height = 9;
  SceneObject& wall = AddPlace(parent, "side wall", place, turn);
  AddSolid(wall, {{0, height / 2, 0.5f}, {length, height, 1}, color}, Surface::Ground, GameLayers::Walls);
  AddStatic(wall, {{0, height + 0.15f, 0.4f}, {length, 0.3f, 1.5f}, Palette::White});
  // A window every 6, kept away from both ends: a wall of 20 gets them at -7, -1 and 5. The wall's
  // face is at z = 0, so the frame stands out a little and the glass a little more.
  for (float x = 3 - length / 2; x < length / 2 - 2; x += 6) {
    AddStatic(wall, {{x, 5.6f, -0.02f}, {2.2f, 2.6f, 0.1f}, Palette::White});
    AddStatic(wall, {{x, 5.6f, -0.06f}, {1.8f, 2.2f, 0.1f}, Palette::WindowGlass});
  }
  // Starts where the visible wall ends, at 9, and has the same footprint.
  AddUnseenAbove(wall, {0, height, 0.5f}, {length, 1});
}

void AddCover(SceneObject& parent, Vector3 place, float length, float turn, const Color& color) {
  SceneObject& cover = AddPlace(parent, "cover", place, turn);
  AddSolid(cover, {{0, 0.6f, 0}, {length, 1.2f, 0.7f}, color});
  AddStatic(cover, {{0, 1.24f, 0}, {length + 0.16f, 0.1f, 0.86f}, Palette::White});
}
