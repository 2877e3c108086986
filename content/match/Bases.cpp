/*
 * Lays out two team bases by running the caller's painter once for each side below a shared
 * "colours" object, and offers a painter that draws a base from thin boxes.
 */
#include "content/match/Bases.h"

#include "content/Palette.h"
#include "content/picture/Build.h"
#include "match/teams/SideColours.h"

SceneObject& AddSideColours(SceneObject& level,
                            const std::function<void(SceneObject& side, const Color& team)>& paint) {
  SceneObject& colours = AddPlace(level, "colours");
  colours.Add<SideColours>();
  paint(AddPlace(colours, "own side"), Palette::Blue);
  paint(AddPlace(colours, "other side", {}, 180), Palette::Red);
  return colours;
}

void PaintBase(SceneObject& side, Vector3 middle, Vector2 size, const Color& team) {
  constexpr float line = 0.4f, thick = 0.03f;
  // The emblem is turned by 45 degrees, so its diagonal counts: 1.41 * 0.4 is about 0.57 of the
  // shorter side. A base of 4 by 10 gets min(2.1, 1.6, 4) = 1.6.
  const float emblem = std::min({2.1f, size.x * 0.4f, size.y * 0.4f});
  const auto paint = [&](Vector3 place, Vector2 piece, const Color& color, float turn = 0) {
    Add(side, {middle + place, {piece.x, thick, piece.y}, color, "Box", "Plain", {0, turn, 0}});
  };
  for (const float end : {-0.5f, 0.5f}) {
    paint({end * (size.x - line), 0, 0}, {line, size.y}, team);
    // Shorter by the two strips at the sides, so that no corner is painted twice.
    paint({0, 0, end * (size.y - line)}, {size.x - 2 * line, line}, team);
  }
  paint({}, {emblem, emblem}, team, 45);
  // Raised by 0.01, or its top would lie level with that of the coloured emblem.
  paint({0, 0.01f, 0}, {emblem * 0.45f, emblem * 0.45f}, Palette::White, 45);
}
