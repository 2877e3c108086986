/*
 * Draws six icons, from a house to a note, mostly by joining a few plain figures and mirroring
 * what has two like sides.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("home", Polygon({{5, 23}, {24, 41}, {43, 23}}, 1.5f) | (Box({24, 16}, {26, 20}, 2) - Box({24, 12}, {8, 13}, 1)));
  icon("settings", Gear(iconMiddle, 19));
  // The handle's arc, 70 to 290 degrees, is open towards the cup, and Mirrored adds the one on the
  // right.
  icon("trophy", (Box({24, 31}, {22, 20}, 3) | Disc({24, 23}, 11)) | Mirrored(Arc({12, 31}, 6, 70, 290, 3.5f)) |
                     Box({24, 11}, {6, 8}) | Box({24, 7}, {22, 5}, 1.5f));
  icon("crown",
       Polygon({{7, 13}, {5, 35}, {15, 25}, {24, 40}, {33, 25}, {43, 35}, {41, 13}}, 1) | Box({24, 9}, {34, 4}, 1));
  // The star is a hole in the disc, not a figure on top of it.
  icon("medal",
       (Disc({24, 18}, 13) - Star({24, 18}, 8)) | Mirrored(Polygon({{10, 43}, {18, 43}, {23, 32}, {17, 29}}, 0.5f)));
  // The polygon fills the 7 units below the upper stroke, which makes the thick beam between the
  // stems.
  icon("music", Disc({13, 12}, 6.5f) | Disc({34, 16}, 6.5f) | Stroke({{18, 12}, {18, 36}, {39, 40}, {39, 16}}, 4) |
                    Polygon({{18, 29}, {18, 36}, {39, 40}, {39, 33}}));
}
