/*
 * Builds five body poses from a disc for the head and strokes for torso and limbs, then names them
 * beside aiming marks, a hand, a camera and a parachute. Each pose is a function without arguments
 * that returns one joined figure, and the ICONS() block at the end calls it. The torso has the
 * widest stroke in every pose, 8 to 10 units against about 5 for the limbs.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

namespace {

// The first stroke is the torso, the next two are the arms and the last two the legs. Limbs start
// within a unit or so of a torso end, inside its width of 8, so the joined figure shows no gap
// there.
Figure Runner() {
  return Disc({31, 40}, 5) | Stroke({{28, 32}, {22, 21}}, 8) | Stroke({{28, 32}, {37, 27}, {41, 31}}, 4.5f) |
         Stroke({{27, 32}, {16, 33}, {12, 26}}, 4.5f) | Stroke({{23, 20}, {31, 14}, {29, 5}}, 5.5f) |
         Stroke({{22, 20}, {17, 11}, {7, 10}}, 5.5f);
}

// One arm and one leg are written out, left of x = 24; Mirrored makes the other pair.
Figure Standing() {
  return Disc({24, 41}, 5) | Stroke({{24, 32}, {24, 22}}, 10) | Mirrored(Stroke({{17, 32}, {15, 20}}, 4.5f)) |
         Mirrored(Stroke({{21, 20}, {20, 5}}, 5.5f));
}

Figure Crouching() {
  return Disc({28, 35}, 5) | Stroke({{25, 26}, {17, 16}}, 9) | Stroke({{18, 15}, {30, 18}, {28, 6}}, 5.5f) |
         Stroke({{17, 14}, {13, 6}, {21, 6}}, 5) | Stroke({{26, 27}, {36, 24}}, 4.5f);
}

// Seen from the side and kept low: the top of the head, at 21 + 5 = 26, is the highest point.
Figure Lying() {
  return Disc({39, 21}, 5) | Stroke({{30, 15}, {18, 13}}, 8.5f) | Stroke({{17, 12}, {5, 12}}, 5.5f) |
         Stroke({{31, 14}, {40, 11}}, 4.5f);
}

Figure Jumping() {
  return Disc({25, 38}, 5) | Stroke({{24, 30}, {23, 21}}, 9) | Stroke({{27, 31}, {37, 38}}, 4.5f) |
         Stroke({{20, 31}, {11, 37}}, 4.5f) | Stroke({{25, 20}, {33, 16}, {30, 8}}, 5.5f) |
         Stroke({{21, 20}, {14, 13}, {8, 16}}, 5.5f);
}

}  // namespace

ICONS() {
  icon("shoot", Bullet({13, 22}) | Bullet({24, 26}) | Bullet({35, 22}));
  icon("aim", Arc(iconMiddle, 13, 0, 360, 4) | Stroke({{24, 43}, {24, 31}}) | Stroke({{24, 5}, {24, 17}}) |
                  Stroke({{5, 24}, {17, 24}}) | Stroke({{43, 24}, {31, 24}}));
  // Four corners, outside of a ring of the same size.
  const Figure corner = Stroke({{38, 45}, {45, 45}, {45, 38}}, 4);
  // Turning by 90 degrees goes against the clock, so the tip at {45, 45} comes to {3, 45}, then to
  // {3, 3} and {45, 3}.
  icon("locked_on", corner | Turned(corner, 90) | Turned(corner, 180) | Turned(corner, 270));
  // Angles may run past the full circle: 110 to 400 ends at 40 degrees and leaves a gap of 70. The
  // triangle sits on that end, near {36, 34}, as the arrowhead.
  icon("reload", Arc(iconMiddle, 16, 110, 400, 4.5f) | Polygon({{44, 30}, {28, 30}, {36, 42}}, 0.5f) |
                     Scaled(Bullet({24, 22}), 0.75f));
  icon("jump", Jumping());
  icon("crouch", Crouching());
  icon("lie", Lying());
  icon("stand", Standing());
  icon("run", Runner());
  // The four fingers are 4.6 wide and stand 5.7 apart, which leaves slits of 1.1 between them; a
  // wider finger would close these.
  icon("hand", Box({24, 16}, {22, 20}, 7) | Box({15.5f, 30}, {4.6f, 18}, 2.3f) | Box({21.2f, 33}, {4.6f, 20}, 2.3f) |
                   Box({26.9f, 33}, {4.6f, 20}, 2.3f) | Box({32.6f, 30}, {4.6f, 18}, 2.3f) |
                   Stroke({{15, 13}, {7, 23}}, 5));
  // The brackets matter: 9 less 5.5 is a ring, and cutting out just the ring leaves a filled lens
  // in the middle.
  icon("camera", (Box({24, 21}, {38, 26}, 5) | Box({24, 34}, {16, 8}, 3)) - (Disc({24, 21}, 9) - Disc({24, 21}, 5.5f)));
  // The box spans y = 26 to 46 and so keeps the upper half of the disc, as the canopy.
  icon("parachute", (Disc({24, 26}, 19) & Box({24, 36}, {48, 20})) | Stroke({{7, 26}, {24, 9}, {41, 26}}, 2.5f) |
                        Stroke({{18, 26}, {24, 9}, {30, 26}}, 2.5f) | Disc({24, 8}, 4));
}
