/*
 * Draws a calendar, whose two day marks are joined after the page is cut out, since the cut would
 * otherwise remove them.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("calendar", (Box({24, 22}, {36, 32}, 4) - Box({24, 18}, {28, 17}, 1)) | Mirrored(Box({15, 39}, {5, 9}, 2)) |
                       Box({18, 19}, {6, 6}, 1) | Box({30, 19}, {6, 6}, 1));
}
