/*
 * Registers the icons of the driving controls and of a car, a wheel, fuel, a motorbike and a
 * helicopter. Each one is composed of simple figures: | unites two of them and - cuts the second
 * out of the first. The y axis points upwards, so the car has its wheels at 12 and its roof at 36.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

namespace {

Figure Car() {
  // The window is cut from the cabin before the body is united with it, so the cut cannot bite
  // into the body.
  return (Polygon({{10, 25}, {15, 36}, {33, 36}, {38, 25}}, 2) - Polygon({{15, 26}, {18, 33}, {30, 33}, {33, 26}})) |
         Box({24, 20}, {38, 13}, 4) | Box({12, 12}, {7, 8}, 2) | Box({36, 12}, {7, 8}, 2);
}

}  // namespace

ICONS() {
  icon("car", Car());
  icon("wheel", (Disc(iconMiddle, 20) - Disc(iconMiddle, 15)) | Disc(iconMiddle, 5.5f) |
                    Stroke({{7, 26}, {41, 26}}, 4.5f) | Stroke({{24, 24}, {24, 7}}, 5));
  icon("fuel", (Box({18, 23}, {24, 34}, 3) - Box({18, 31}, {15, 10}, 1)) |
                   Stroke({{30, 18}, {37, 18}, {38, 31}, {33, 37}}, 3.5f) | Stroke({{4, 7}, {32, 7}}, 4));
  icon("motorbike", Arc({10, 16}, 6.5f, 0, 360, 4) | Arc({38, 16}, 6.5f, 0, 360, 4) |
                        Stroke({{38, 16}, {31, 35}, {26, 36}}, 3.5f) |
                        Polygon({{7, 29}, {19, 26}, {24, 30}, {33, 29}, {26, 15}, {18, 15}}, 1));
  // Shared by both pedals: laid across the tall one, and turned a quarter for the wide one.
  const Figure ribs = Box({24, 16}, {12, 3}, 1) | Box({24, 24}, {12, 3}, 1) | Box({24, 32}, {12, 3}, 1);
  icon("gas", Box(iconMiddle, {22, 40}, 5) - ribs);
  icon("brake", Box(iconMiddle, {40, 24}, 5) - Turned(ribs, 90));
  icon("handbrake", Arc(iconMiddle, 14, 0, 360, 3.5f) | Mirrored(Arc(iconMiddle, 21, -38, 38, 3.5f)) |
                        Stroke({{24, 31}, {24, 24}}, 4) | Disc({24, 17}, 2.4f));
  icon("helicopter", Stroke({{6, 39}, {42, 39}}, 4) | Stroke({{26, 38}, {26, 32}}, 4) |
                         (Disc({28, 23}, 11) - Polygon({{30, 30}, {38, 24}, {30, 22}})) |
                         Stroke({{19, 25}, {5, 28}, {5, 33}}, 4.5f) | Stroke({{17, 7}, {38, 7}}, 3.5f) |
                         Stroke({{24, 13}, {23, 8}}, 3) | Stroke({{32, 13}, {33, 8}}, 3));
}
