/*
 * Draws a cart, a coin and a banknote; the last two are discs and boxes nested around the middle.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("shop", Polygon({{12, 33}, {41, 33}, {36, 17}, {15, 17}}, 1) | Stroke({{5, 40}, {10, 40}, {16, 16}}, 4) |
                   Disc({18, 9}, 3.8f) | Disc({33, 9}, 3.8f));
  // The inner brackets make a ring from 13 to 15, which is then cut into the coin as a groove.
  icon("coin", (Disc(iconMiddle, 19) - (Disc(iconMiddle, 15) - Disc(iconMiddle, 13))) - Box(iconMiddle, {5, 15}, 1));
  icon("cash", (Box(iconMiddle, {40, 24}, 3) - Disc(iconMiddle, 8)) | Disc(iconMiddle, 4.5f));
}
