/*
 * Draws six icons and then lends existing ones to many further names: map marks, causes of death,
 * streaks and feats. Also records just a pair of names, so the picture may well be drawn in
 * another file, as `skull`, `crown` and `medal` are. One icon can serve many names, but a name
 * leads to one icon, and a later entry for it would replace the earlier.
 */
#include "content/ui/icons/Icons.h"
#include "content/ui/icons/Motifs.h"

using namespace Figures;

ICONS() {
  icon("pointer_arrow", Polygon({{24, 44}, {6, 8}, {24, 17}, {42, 8}}, 1));
  // The centre lies far below the square, so just a shallow piece of a large circle shows. Its top
  // is at -36 + 62 = 26, and its ends, at 72 and 108 degrees, are near y = 23 and x = 43 and 5.
  icon("hit_arc", Arc({24, -36}, 62, 72, 108, 7));
  // The ring's inner edge is at 19 - 1.75 = 17.25, which keeps it clear of the head's disc of 10.
  icon("headshot", (Arc(iconMiddle, 19, 0, 360, 3.5f) | Disc({24, 26}, 10) | Box({24, 16}, {11, 9}, 2)) -
                       Mirrored(Disc({19.5f, 25}, 3)));
  // Nine points make 18 corners, 20 degrees apart, that alternate between 22 and 22 * 0.55 = 12.1
  // units from the middle.
  icon("blast", Star(iconMiddle, 22, 9, 0.55f));
  icon("drop", Disc({24, 18}, 13) | Polygon({{24, 45}, {13, 24}, {35, 24}}, 1));
  // An X of two strokes, and a P drawn as a single line that goes up the stem, round the bowl and
  // back to the stem at y = 23.
  icon("experience", Stroke({{6, 14}, {20, 34}}, 5) | Stroke({{6, 34}, {20, 14}}, 5) |
                         Stroke({{29, 14}, {29, 34}, {38, 34}, {42, 31}, {42, 26}, {38, 23}, {29, 23}}, 5));

  // The icon comes first, then the names that shall show it.
  icon.Also("pin", {"IconMap_Area"});
  icon.Also("pointer_arrow", {"IconMap_Location"});

  // Causes of death
  icon.Also("rifle", {"Kill_Rifles", "Kill_Non"});
  // The icon is named by its exact key, capitals included; this one and the next are drawn with
  // the folders in Shop.cpp.
  icon.Also("Shotguns", {"Kill_Shotguns"});
  icon.Also("SniperRifles", {"Kill_SniperRifles"});
  icon.Also("pistol", {"Kill_Pistols"});
  icon.Also("knife", {"Kill_Melee"});
  icon.Also("fist", {"Kill_Fist", "knuckles"});
  icon.Also("grenade", {"Kill_Grenades"});
  icon.Also("car", {"Kill_Car"});
  icon.Also("headshot", {"Kill_Headshot"});
  icon.Also("skull", {"Kill_Suicide"});
  icon.Also("drop", {"Kill_Poison"});

  // Streaks
  icon.Also("headshot", {"KillStreak_Headshot"});
  icon.Also("fist", {"KillStreak_Brawler"});
  icon.Also("refresh", {"KillStreak_Revenge"});
  icon.Also("people", {"KillStreak_Avenger", "KillStreak_Assist"});
  icon.Also("medal", {"KillStreak_Spree"});
  icon.Also("fire", {"KillStreak_Rampage"});
  icon.Also("crown", {"KillStreak_Unstoppable"});
  icon.Also("skull", {"KillStreak_DoubleKill", "KillStreak_TripleKill", "KillStreak_MegaKill"});
  icon.Also("medkit", {"KillStreak_Medic_Human", "KillStreak_Medic_Zombie"});
  icon.Also("flag", {"KillStreak_Capture"});
  icon.Also("door", {"KillStreak_Gate"});

  // Feats
  icon.Also("headshot", {"Kill"});
  // These names are keys that are compared letter by letter, so a tidied spelling would be a
  // different key.
  icon.Also("skull",
            {"Multikill", "Gostkill", "Spaunkill", "Kill_30_zomby", "Kill_30_kop", "Kill_30_gungsta", "Kill_30_mob"});
  icon.Also("knife", {"Mincer"});
  icon.Also("car", {"Split", "VehicleGunKill", "Hightfly", "Stealing_30"});
  icon.Also("blast", {"Boomkill", "Destruktion"});
  icon.Also("helicopter", {"Birdbane"});
  icon.Also("fuel", {"Jetshoot"});
  icon.Also("refresh", {"Revange"});
  icon.Also("run", {"Wanted_30_Bullets"});
  icon.Also("star", {"BoostballGoal_1", "BoostballGoal_2"});
  icon.Also("shield", {"BoostballGoal_Save"});
  icon.Also("cash", {"Cash_animation_1", "Cash_animation_2", "Cash_animation_3"});
}
