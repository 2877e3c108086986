/*
 * Draws the general signs of the interface: marks, arrows, media buttons, lists, a lock and an
 * eye. Many are one motif in several positions, so a change to Chevron, Arrow or Cross in
 * Motifs.cpp shows in all of its signs at once. Lock and Eye are local because just this file uses
 * them, each for a pair of icons.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

namespace {

// `open` shifts the shackle sideways. At 0 its legs stand at x = 15 and 33, both over the body,
// which spans 9 to 39; at -9 they stand at 6 and 24, so one hangs free on the left.
Figure Lock(float open) {
  return (Box({24, 17}, {30, 22}, 4) - (Disc({24, 19}, 3.2f) | Box({24, 14}, {3, 7}, 1))) |
         Arc({24 + open, 28}, 9, 0, 180, 5);
}

Figure Eye() {
  // Two discs of 25, with centres 28 apart, overlap from y = 13 to 35, which gives a lens 22 high
  // and about 41 wide. Taking a smaller copy from it leaves the rim.
  const Figure lens = Disc({24, 10}, 25) & Disc({24, 38}, 25);
  return (lens - Scaled(lens, 0.78f)) | Disc({24, 24}, 6.5f);
}

}  // namespace

ICONS() {
  icon("check", Stroke({{9, 24}, {20, 13}, {39, 35}}, 7));
  // The same cross is a plus at 0 degrees and a close sign at 45.
  icon("close", Cross(45));
  icon("plus", Cross());
  icon("minus", Box(iconMiddle, {34, 7}, 2));
  icon("next", Chevron());
  icon("back", Turned(Chevron(), 180));
  // The chevron points right, and positive degrees turn against the clock, so 90 is up and -90 is
  // down.
  icon("up", Turned(Chevron(), 90));
  icon("down", Turned(Chevron(), -90));
  icon("arrow", Arrow());
  icon("arrow_up", Turned(Arrow(), 90));
  icon("menu", Stroke({{9, 36}, {39, 36}}, 6) | Stroke({{9, 24}, {39, 24}}, 6) | Stroke({{9, 12}, {39, 12}}, 6));
  icon("more", Disc({11, 24}, 4.5f) | Disc(iconMiddle, 4.5f) | Disc({37, 24}, 4.5f));
  icon("info", Disc({24, 37}, 4) | Box({24, 19}, {7, 24}, 2));
  icon("warning", Polygon({{24, 41}, {6, 9}, {42, 9}}, 3) - (Box({24, 25}, {5, 13}, 2) | Disc({24, 13}, 3)));
  // The arc ends at -60 degrees, near {28, 24}, where the stroke of the stem takes over.
  icon("question", Arc({24, 31}, 8.5f, -60, 180, 6) | Stroke({{28, 24}, {24, 20}, {24, 17}}, 6) | Disc({24, 8}, 4));
  // The arrowhead covers the arc's start at 40 degrees, near {35, 33}; the gap from 330 to 40 lies
  // below it.
  icon("refresh", Arc(iconMiddle, 14, 40, 330, 5.5f) | Polygon({{42, 30}, {27, 30}, {37, 41}}, 1));
  icon("search", Arc({20, 28}, 11, 0, 360, 5.5f) | Stroke({{29, 19}, {40, 8}}, 7));
  icon("download",
       Stroke({{24, 41}, {24, 19}}, 6) | Stroke({{13, 27}, {24, 16}, {35, 27}}, 6) | Stroke({{9, 8}, {39, 8}}, 6));
  // Drawn upright with the tip at the bottom, then turned as a whole, which brings the tip to the
  // lower left.
  icon("edit",
       Turned(Box({24, 28}, {10, 26}, 1) | Polygon({{19, 13}, {29, 13}, {24, 4}}, 0.5f) | Box({24, 43}, {10, 3}, 1),
              -45));
  icon("star", Star({24, 23}, 20));
  icon("heart", Heart({24, 25}, 42));
  icon("clock", (Disc(iconMiddle, 19) - Disc(iconMiddle, 14)) | Stroke({{24, 33}, {24, 24}, {31, 19}}, 4.5f));
  icon("lock", Lock(0));
  icon("unlock", Lock(-9));
  icon("play", Polygon({{14, 8}, {40, 24}, {14, 40}}, 2));
  // One bar at x = 15 is mirrored to 33.
  icon("pause", Mirrored(Box({15, 24}, {10, 32}, 2)));
  icon("exit", (Box({18, 24}, {24, 36}, 4) - Box({20, 24}, {18, 26}, 1)) | Stroke({{20, 24}, {39, 24}}, 5) |
                   Stroke({{33, 32}, {41, 24}, {33, 16}}, 5));
  icon("list", Disc({9, 36}, 3.5f) | Disc({9, 24}, 3.5f) | Disc({9, 12}, 3.5f) | Stroke({{19, 36}, {41, 36}}, 5) |
                   Stroke({{19, 24}, {41, 24}}, 5) | Stroke({{19, 12}, {41, 12}}, 5));
  icon("eye", Eye());
  icon("eye_off", Without(Eye()));
}
