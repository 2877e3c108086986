/*
 * Registers icons for places and for the marks on the maps, as unions and cuts of figures with y
 * pointing upwards. The names with "map_" are single flat shapes, or have plain cuts.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("map", Polygon({{5, 36}, {17, 41}, {17, 13}, {5, 8}}, 1) | Polygon({{20, 41}, {29, 36}, {29, 8}, {20, 13}}, 1) |
                  Polygon({{32, 36}, {43, 41}, {43, 13}, {32, 8}}, 1));
  icon("pin", (Disc({24, 29}, 14) | Polygon({{12, 23}, {36, 23}, {24, 4}}, 1)) - Disc({24, 29}, 5.5f));
  icon("door",
       (Box({24, 24}, {28, 38}, 2) - Box({24, 23}, {20, 32})) | Polygon({{15, 9}, {15, 38}, {28, 33}, {28, 5}}, 0.5f));

  // On the maps
  icon("map_heading", Polygon({{24, 45}, {7, 6}, {24, 15}, {41, 6}}, 1));
  icon("map_backing", Disc(iconMiddle, 19));
  icon("map_dot", Disc(iconMiddle, 17));
  // Two triangles are cut out of the plate, one with its tip up at 37 and the other with its tip
  // down at 11.
  icon("map_lift", Box(iconMiddle, {30, 34}, 6) - Polygon({{24, 37}, {16, 26}, {32, 26}}, 0) -
                       Polygon({{24, 11}, {32, 22}, {16, 22}}, 0));
  icon("map_ferry", Polygon({{6, 22}, {13, 11}, {35, 11}, {42, 22}}, 1) | Box({24, 29}, {18, 10}, 2));
}
