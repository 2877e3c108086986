/*
 * Draws a flag and a skull for the match.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("flag", Stroke({{11, 6}, {11, 42}}, 4.5f) | Polygon({{14, 40}, {40, 33}, {14, 20}}, 1));
  // The eyes, the nose and the gaps between the teeth are joined first and then cut out of head
  // and jaw in one go.
  icon("skull", (Disc({24, 27}, 16) | Box({24, 12}, {18, 14}, 3)) -
                    (Mirrored(Disc({17, 25}, 4.8f)) | Polygon({{24, 20}, {21, 15}, {27, 15}}) |
                     Stroke({{21, 10}, {21, 5}}, 2) | Stroke({{27, 10}, {27, 5}}, 2)));
}
