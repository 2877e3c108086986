#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("bag", (Box({24, 20}, {32, 30}, 8) - Box({24, 14}, {20, 11}, 2)) | Arc({24, 33}, 8, 0, 180, 4) |
                  Box({24, 16}, {5, 5}, 1));
  icon("medkit",
       (Box({24, 21}, {38, 28}, 5) - (Box({24, 21}, {18, 6}) | Box({24, 21}, {6, 18}))) | Arc({24, 33}, 7, 0, 180, 4));
}
