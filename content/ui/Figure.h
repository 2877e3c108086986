#pragma once

#include <functional>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"

/// A flat figure for icons and frames, as the distance of each point to its edge: negative inside. Icons live on a
/// square of 48 units, x right, y up.
struct Figure {
  std::function<float(Vector2)> distance;
};

namespace Figures {

Figure Disc(Vector2 center, float radius);
Figure Box(Vector2 center, Vector2 size, float rounding = 0);
/// Any closed figure of straight sides.
Figure Polygon(std::vector<Vector2> corners, float rounding = 0);
/// A stroke with round ends through all the points.
Figure Stroke(std::vector<Vector2> points, float width = 4);
/// A round stroke, counter-clockwise between two angles in degrees, 0 to the right.
Figure Arc(Vector2 center, float radius, float from = 0, float to = 360, float width = 4);

Figure Moved(const Figure& figure, Vector2 by);
Figure Turned(const Figure& figure, float degrees, Vector2 around = {24, 24});
Figure Scaled(const Figure& figure, float factor, Vector2 around = {24, 24});
/// Together with its mirror image about the upright line through the middle.
Figure Mirrored(const Figure& figure, float middle = 24);
/// Wider on all sides.
Figure Grown(const Figure& figure, float by);

/// Both; the first without the second; where both are.
Figure operator|(const Figure& a, const Figure& b);
Figure operator-(const Figure& a, const Figure& b);
Figure operator&(const Figure& a, const Figure& b);

}  // namespace Figures
