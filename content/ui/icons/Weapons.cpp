/*
 * Registers the icons of weapons as unions and cuts of simple figures, with y pointing upwards.
 * The longer drawings have a function each, which ICONS calls by name.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

namespace {

Figure Rifle() {
  // Drawn level, which keeps the numbers easy to edit, and then turned as a whole.
  return Turned(Box({25, 26}, {36, 6}, 1) | Box({42, 27}, {8, 3}, 1) |
                    Polygon({{5, 18}, {5, 29}, {15, 28}, {15, 23}}, 1) |
                    Polygon({{23, 24}, {30, 24}, {27, 12}, {21, 13}}, 1) |
                    Polygon({{15, 24}, {19, 24}, {17, 15}, {13, 15}}, 1) | Box({22, 31}, {10, 3}, 1),
                25);
}

Figure Pistol() {
  return Box({25, 31}, {32, 9}, 2) | Polygon({{10, 28}, {21, 28}, {17, 10}, {8, 11}}, 2) |
         Arc({24, 24}, 5, 180, 360, 3);
}

Figure Knife() {
  return Turned(
      Polygon({{21, 19}, {27, 19}, {27, 38}, {21, 45}}, 0.5f) | Box({24, 17}, {15, 4}, 1) | Box({24, 9}, {6, 14}, 2),
      -45);
}

Figure Grenade() {
  // The inner parentheses matter: - binds tighter than |, so without them the second bar would be
  // added to the disc instead of cut out.
  return (Disc({22, 18}, 13) - (Box({22, 18}, {30, 2}) | Box({22, 18}, {2, 30}))) | Box({22, 34}, {9, 6}, 1) |
         Arc({33, 37}, 5, 0, 360, 3) | Stroke({{20, 38}, {31, 38}}, 3);
}

}  // namespace

ICONS() {
  icon("rifle", Rifle());
  icon("pistol", Pistol());
  icon("knife", Knife());
  // Three upright grooves divide the block into four fingers.
  icon("fist", (Box({24, 27}, {32, 22}, 7) | Box({24, 12}, {20, 14}, 3)) -
                   (Stroke({{16.5f, 40}, {16.5f, 27}}, 2) | Stroke({{24, 40}, {24, 27}}, 2) |
                    Stroke({{31.5f, 40}, {31.5f, 27}}, 2) | Stroke({{10, 22}, {28, 22}}, 2)));
  icon("grenade", Grenade());
}
