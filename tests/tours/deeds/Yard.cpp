#include "support/TourFighting.h"
#include "tours/deeds/Deeds.h"

namespace {

void Take(Player player, const std::string& id) {
  player.Press("I");
  player.Tap(LyingAround(id));
  player.Press("I");
}

const DeedTable inTheYard{
    {{"takes a rifle", "", [](DeedsDay& day) { Take(day.ada, "RAVLO_Weapon_Rifle01"); }},
     {"takes rounds", "collectBullets", [](DeedsDay& day) { Take(day.ada, "RAVLO_ammoRifle"); }},
     {"takes a medkit", "collectMedKits", [](DeedsDay& day) { Take(day.ada, "RAVLO_Medkit_Kit"); }}}};

}  // namespace

TOUR(DeedsInTheYard) {
  Player ada = tour.Veteran({.scene = "Loot", .room = "deeds"});
  ada.WalkTo({0, 0, 9}, 0.3f);
  ada.TurnTo({0, 0.6f, 12});
  inTheYard.Try({tour, ada});
}
