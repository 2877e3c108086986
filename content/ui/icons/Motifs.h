#pragma once

#include "content/ui/Figure.h"

/// What icons of several subsystems are drawn from.
namespace Figures {

inline constexpr Vector2 iconMiddle{24, 24};

Figure Gear(Vector2 center, float radius);
Figure Star(Vector2 center, float radius, int points = 5, float depth = 0.48f);
Figure Heart(Vector2 c, float size);
Figure Arrow();
Figure Chevron();
Figure Cross(float degrees = 0);
Figure Person(Vector2 at, float size);
Figure Bubble();
Figure Bullet(Vector2 at);
/// Crossed out.
Figure Without(const Figure& figure);

}  // namespace Figures
