/*
 * Draws one person, a group, a speech bubble and a bell, the first two from the shared Person at
 * several sizes.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("person", Person(iconMiddle, 40));
  icon("people", Person({15, 23}, 27) | Person({34, 23}, 27) | (Person({24, 20}, 32) | Grown(Person({24, 20}, 32), 0)));
  // The three dots are holes in the bubble.
  icon("chat", Bubble() - (Disc({15, 27}, 2.8f) | Disc({24, 27}, 2.8f) | Disc({33, 27}, 2.8f)));
  icon("bell",
       Mirrored(Disc({24, 27}, 11) | Polygon({{13, 27}, {9, 14}, {24, 14}, {24, 30}}, 1)) | Disc({24, 9}, 4.5f));
}
