/*
 * Draws the hand that points things out in the tutorial and gives three icons from elsewhere a
 * further name.
 */
#include "content/ui/icons/Icons.h"

using namespace Figures;

ICONS() {
  // It points down.
  icon("finger", Box({26, 35}, {25, 20}, 7) | Stroke({{17.5f, 30}, {17.5f, 6}}, 8) |
                     Stroke({{25.5f, 30}, {25.5f, 22}}, 6.5f) | Stroke({{32.5f, 30}, {32.5f, 24}}, 6.5f) |
                     Stroke({{16, 37}, {8, 28}}, 7));
  // The blank and the capitals are part of the key.
  icon.Also("ring", {"iconMap_Red Cercle"});
  icon.Also("pin", {"Icon_Sprint"});
  icon.Also("skull", {"icon_kills"});
}
