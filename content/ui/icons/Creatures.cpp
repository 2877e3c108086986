/*
 * Registers a paw and ten creatures, each creature reduced to a filled outline with eyes or other
 * marks cut out of it. Since the pictures are of one colour, such a mark shows only as a hole. The
 * order of joining and cutting therefore counts: a part joined after a cut fills the hole again
 * wherever it covers it. Eyes and Flames supply shapes to the block below, and Mirrored lets one
 * side stand for both.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

namespace {

// Returns filled discs, which callers subtract. `apart` is measured from the middle line, so the
// eyes are twice that far from each other: Eyes(8, 15) gives centres at x = 16 and 32.
Figure Eyes(float apart, float height, float size = 3) { return Mirrored(Disc({24 - apart, height}, size)); }

// The middle flame is written whole, the side flame once and mirrored.
Figure Flames() {
  return Polygon({{24, 47}, {17, 33}, {31, 33}}, 1.5f) | Mirrored(Polygon({{9, 24}, {8, 42}, {22, 30}}, 1));
}

}  // namespace

/// By what each is known from afar.
ICONS() {
  icon("paw", Disc({24, 15}, 10) | Mirrored(Disc({9, 25}, 5)) | Mirrored(Disc({18, 36}, 5.5f)));

  // The stem spans y = 24 to 34. It bridges the gap between the head, which ends at 26, and the
  // half disc above, which starts at 32.
  icon("CritterraIcpn_Mossling", (Box({24, 14}, {36, 24}, 8) - Eyes(8, 15)) | Box({24, 29}, {5, 10}) |
                                     (Disc({24, 32}, 13) & Box({24, 40}, {30, 16})));
  icon("CritterraIcpn_Glimbug", (Disc({24, 16}, 12) - Eyes(5, 17)) |
                                    Mirrored(Polygon({{31, 26}, {46, 38}, {46, 18}, {37, 16}}, 2)) |
                                    Mirrored(Stroke({{27, 27}, {33, 40}}, 2.5f) | Disc({33, 41}, 3.5f)));
  icon("CritterraIcpn_Fluttrex", (Disc({21, 21}, 14) - Disc({24, 25}, 3.2f)) |
                                     Polygon({{31, 29}, {46, 18}, {31, 13}}, 1) | Stroke({{21, 35}, {23, 44}}) |
                                     Stroke({{12, 32}, {9, 41}}) | Stroke({{6, 24}, {2, 30}}));
  // The flames are joined to the head first, so the eyes and the mouth are cut through both.
  icon("CritterraIcpn_Emberkit", (Box({24, 17}, {32, 26}, 8) | Flames()) - Eyes(7, 18) - Disc({24, 11}, 1.8f));
  icon("CritterraIcpn_Vixie", Polygon({{3, 45}, {9, 19}, {24, 4}, {39, 19}, {45, 45}, {31, 34}, {17, 34}}, 1.5f) -
                                  Eyes(7, 23, 2.8f) - Disc({24, 9}, 2.5f));
  // Each ear is hollowed out before it joins the head, while the eyes and the bolt are cut from
  // the joined figure.
  icon("CritterraIcpn_Zappik", (Disc({24, 17}, 13) | (Mirrored(Disc({10, 35}, 10)) - Mirrored(Disc({10, 35}, 5)))) -
                                   Eyes(5, 19, 2.5f) -
                                   Polygon({{26, 14}, {20, 8}, {24, 9}, {22, 5}, {28, 10}, {24, 10}}));
  icon("CritterraIcpn_Flitwing", (Disc({24, 21}, 10) - Eyes(4, 24, 2.2f) - Polygon({{21, 19}, {27, 19}, {24, 14}})) |
                                     Mirrored(Polygon({{33, 26}, {46, 43}, {47, 28}, {42, 16}, {33, 15}}, 1.5f)) |
                                     Polygon({{19, 11}, {29, 11}, {24, 3}}, 1));
  // The box keeps the disc from y = 15 upwards as a dome with a flat base. The eye at {42, 22}
  // lies beyond the dome's edge at x = 38, so the join doesn't fill it.
  icon("CritterraIcpn_Shellpup", (Disc({20, 13}, 18) & Box({20, 26}, {40, 22})) |
                                     (Disc({40, 20}, 7) - Disc({42, 22}, 1.8f)) | Box({10, 10}, {8, 7}, 2) |
                                     Box({30, 10}, {8, 7}, 2));
  icon("CritterraIcpn_Tadswirl", (Disc({19, 17}, 14) - Disc({14, 20}, 3) - Disc({24, 20}, 3)) |
                                     Arc({33, 31}, 9, -70, 190, 5) | Disc({30, 31}, 2.5f));
  // The claw's arc runs from 120 to 400 degrees, which is 40 past the full circle, and so is open
  // for 80 degrees at the top.
  icon("CritterraIcpn_Scuttlet",
       (Box({24, 14}, {28, 15}, 7) - Eyes(5, 15, 2)) | Mirrored(Stroke({{35, 17}, {42, 23}}, 3.5f)) |
           Mirrored(Arc({40, 34}, 6.5f, 120, 400, 4.5f)) | Mirrored(Stroke({{35, 10}, {45, 4}}, 3)) |
           Mirrored(Stroke({{29, 20}, {30, 30}}, 2.5f) | Disc({30, 31}, 3)));
}
