/*
 * Draws four icons out of polygons, arcs and strokes on a square whose y grows upwards, and hands
 * each to the writer under its name.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  // Only the left half is written out; Mirrored adds the right one, so the points at x = 24 lie on
  // the seam.
  icon("shield", Mirrored(Polygon({{24, 43}, {8, 37}, {9, 20}, {24, 5}}, 1)));
  icon("slow", Arc({20, 25}, 10, 0, 360, 6) | Disc({20, 25}, 3) | Stroke({{5, 11}, {34, 11}, {39, 16}, {39, 26}}, 6) |
                   Stroke({{35, 36}, {39, 26}, {44, 36}}, 2.5f));
  icon("lightning", Polygon({{28, 44}, {10, 21}, {22, 21}, {19, 4}, {38, 28}, {26, 28}}, 1));
  icon("fire", Polygon({{24, 44}, {33, 30}, {37, 34}, {39, 19}, {32, 7}, {16, 7}, {9, 18}, {13, 28}, {18, 25}}, 2) -
                   Polygon({{25, 24}, {30, 15}, {26, 8}, {21, 8}, {18, 15}}, 0.5f));
}
