/*
 * Draws a bag and a medkit in one block, and the signs for empty cells and weapon upgrades in
 * another. Garments are first built as local figures, so that one can serve twice: `boot` is an
 * icon of its own and also yields the shoe.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  // The clasp is joined after the pocket is cut; the other way round the cut would remove it.
  icon("bag", (Box({24, 20}, {32, 30}, 8) - Box({24, 14}, {20, 11}, 2)) | Arc({24, 33}, 8, 0, 180, 4) |
                  Box({24, 16}, {5, 5}, 1));
  icon("medkit",
       (Box({24, 21}, {38, 28}, 5) - (Box({24, 21}, {18, 6}) | Box({24, 21}, {6, 18}))) | Arc({24, 33}, 7, 0, 180, 4));
}

/// What belongs into an empty cell.
ICONS() {
  const Figure shirt = Mirrored(Polygon({{24, 6}, {13, 6}, {13, 26}, {7, 23}, {3, 33}, {16, 42}, {24, 38}}, 1));
  const Figure boot = Polygon({{12, 8}, {42, 8}, {42, 15}, {27, 22}, {27, 41}, {12, 41}}, 1);
  const Figure trousers = Mirrored(Polygon({{24, 42}, {13, 42}, {10, 6}, {20, 6}, {24, 28}}, 1));
  // The first box trims the disc below y = 10, and the second opens the face at the lower right.
  icon("cell_helmet", (Disc({24, 22}, 18) & Box({24, 27}, {48, 34})) - Box({34, 15}, {24, 14}, 3));
  icon("cell_vest", Mirrored(Polygon({{24, 6}, {10, 8}, {10, 26}, {14, 30}, {14, 42}, {19, 42}, {24, 33}}, 1)));
  icon("cell_boots", boot);
  // The box starts at y = 18, the disc's centre, so exactly the upper half remains above the peak.
  icon("cell_cap", (Disc({20, 18}, 15) & Box({24, 30}, {48, 24})) | Box({30, 18}, {30, 5}, 2));
  icon("cell_shirt", shirt);
  icon("cell_trousers", trousers);
  // The box ends at 14 + 13 = 27, which takes the top off the boot's shaft, 41 high, and leaves a
  // low shoe.
  icon("cell_shoes", boot & Box({24, 14}, {48, 26}));

  icon("upgrade_sight",
       Box({24, 28}, {30, 8}) | Box({40, 28}, {9, 14}, 2) | Box({7, 28}, {7, 12}, 2) | Box({24, 19}, {12, 10}));
  icon("upgrade_magazine", Polygon({{15, 42}, {29, 42}, {30, 26}, {37, 11}, {24, 5}, {16, 23}}, 1));
  icon("upgrade_handle", Box({24, 38}, {28, 7}, 2) | Box({24, 22}, {11, 32}, 4));
  icon("upgrade_barrel", Box({29, 24}, {30, 13}, 3) | Box({10, 24}, {14, 6}));
}
