/*
 * Draws a drone and a case, both even on the left and right.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("drone", Box({24, 22}, {18, 11}, 4) | Box({24, 29}, {38, 4}, 1) | Mirrored(Box({7, 33}, {3, 8}, 1)) |
                    Mirrored(Box({8, 37}, {15, 3}, 1.5f)));
  // The flat box is as wide as the case and cuts a slit of 2 units between lid and body.
  icon("case", (Box({24, 19}, {36, 25}, 3) - Box({24, 21}, {36, 2})) | Arc({24, 32}, 7, 0, 180, 3.5f));
}
