/*
 * Plays the deeds of players against each other in one room, where Ada acts and Bob, once with
 * Cleo, is the victim. Challenge sets the scene: they face each other, she gets the weapon and he
 * is left with one point of health; then the row shoots, throws or strikes. Every row sets it
 * anew, so a victim who fell in the last one does not matter. The round is sat out in the last row
 * of the first table, when her kills have been made.
 */
#include "combatants/player/PlayerBehavior.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "support/TourFighting.h"
#include "tours/deeds/Deeds.h"

namespace {

constexpr Vector3 eastOfTheTower{7, 0.1f, 0};

/// One hit is enough for him.
void Weaken(Player victim) {
  victim.Read([] { PlayerBehavior::MyPlayer()->SetHealth(1); });
}

/// She stands before Bob, with that in her hands.
void Challenge(DeedsDay& day, const char* weapon) {
  Face(day.tour, day.ada, day.bob, eastOfTheTower);
  Hand(day.ada, weapon);
  Weaken(day.bob);
  day.tour.Wait(1);
}

void ShootHim(DeedsDay& day, const char* weapon) {
  Challenge(day, weapon);
  EXPECT_TRUE(ShootAt(day.ada, day.bob));
}

/// Behind him, where it hardly reaches her.
void ThrowAtHim(DeedsDay& day, const char* grenade) {
  Challenge(day, "Weapon_Rifle01");
  day.ada.Read([&] {
    PlayerInventory& inventory = *InventoryController::Inventory();
    const ItemPtr item = ProductItemConverter::Make(grenade);
    // The same item is stored and then equipped, so that what she throws is one that her inventory
    // holds.
    inventory.AddItem(StorageType::stored, item);
    inventory.SetEquippedGrenade(ItemAs<ItemGrenade>(item));
  });
  // Aimed at (8.5, 0.1, 4.5), about 4.7 metres from the spot around which the two were placed.
  ThrowTo(day.tour, day.ada, eastOfTheTower + Vector3{1.5f, 0, 4.5f});
}

const DeedTable inADuel{
    {{"defeats three in one life", "killOnlinePlayers*3 rifle_kills*3 Quests/Defeat*3 streaks Quests/Spree",
      [](DeedsDay& day) {
        // Challenge runs again for each of the three, as Bob has to be back and weak every time,
        // while Ada must live through them all.
        for (int i = 0; i < 3; ++i) ShootHim(day, "Weapon_Rifle01");
      }},
     {"shoots with a pistol", "killOnlinePlayers pistol_kills Quests/Defeat Quests/Pistol",
      [](DeedsDay& day) { ShootHim(day, "Weapon_Pistol01"); }},
     {"shoots with a shotgun", "killOnlinePlayers shotgun_kills Quests/Defeat",
      [](DeedsDay& day) { ShootHim(day, "Weapon_Shotgun01"); }},
     {"uses her fists", "killOnlinePlayers melee_kills Quests/Defeat Quests/Melee",
      [](DeedsDay& day) { ShootHim(day, "Weapon_knuckles"); }},
     {"hits a head with a pistol",
      "killOnlinePlayers pistol_kills pistol_headshots headshots Quests/Defeat Quests/Pistol Quests/Headshot",
      [](DeedsDay& day) {
        Challenge(day, "Weapon_Pistol01");
        // Higher than the 0.9 of the scope row, because this shot has to strike the head. One
        // press is one shot, so no second hit blurs the count.
        day.ada.TurnTo(day.bob, 1.65f);
        day.ada.Press("Left Mouse");
      }},
     {"looks through a scope", "killOnlinePlayers sniper_kills aimed_kills Quests/Defeat",
      [](DeedsDay& day) {
        Challenge(day, "Weapon_Sniper01");
        // The button switches the scope on, and the same press at the end switches it off again,
        // so that the next row does not begin while she is still looking through it. The second of
        // waiting lets it open before she aims.
        day.ada.Press("Right Mouse");
        day.tour.Wait(1);
        day.ada.TurnTo(day.bob, 0.9f);
        day.ada.Press("Left Mouse");
        day.tour.Wait(1);
        day.ada.Press("Right Mouse");
      }},
     {"jumps twice", "jump*2",
      [](DeedsDay& day) {
        for (int i = 0; i < 2; ++i) {
          day.ada.Press("Space");
          // Long enough to come down again: a press in mid-air might not count as a second jump.
          day.tour.Wait(1.5);
        }
      }},
     {"defeats two in a row", "killOnlinePlayers*2 rifle_kills*2 Quests/Defeat*2 Quests/DoubleKill",
      [](DeedsDay& day) {
        // Cleo is placed first, a metre beside the spot, because Challenge then turns Ada to Bob,
        // who is shot first. Both are weakened before the first shot, so that the two fall quickly
        // enough one after the other to count as a double kill.
        Face(day.tour, day.ada, day.cleo, eastOfTheTower + Vector3::Right);
        Challenge(day, "Weapon_Rifle01");
        Weaken(day.cleo);
        day.tour.Wait(0.5);
        for (const Player& victim : {day.bob, day.cleo}) EXPECT_TRUE(ShootAt(day.ada, victim));
      }},
     {"wins the round", "rounds deathmatch_wins Quests/Play", [](DeedsDay& day) { SitOutRound(day.tour, day.ada); }}}};

const DeedTable withGrenades{
    {{"throws a grenade", "killOnlinePlayers grenade_kills setWeponeffect_Freeze Quests/Defeat",
      [](DeedsDay& day) { ThrowAtHim(day, "Weapon_Frag01"); }},
     {"sets somebody on fire", "killOnlinePlayers grenade_kills setWeponeffect_Fire Quests/Defeat",
      [](DeedsDay& day) { ThrowAtHim(day, "Weapon_Fire01"); }}}};

}  // namespace

TOUR(DeedsInADuel) {
  tour.SetDelay(0.1);
  const TourStart start{.room = "deeds"};
  const Player ada = tour.Veteran(start);
  // The rule is set while Ada is alone in the room, before the others come in.
  PlayRule(ada, "Plain");
  const Player bob = tour.Veteran(start), cleo = tour.Veteran(start);
  inADuel.Try({tour, ada, bob, cleo});
}

TOUR(DeedsWithGrenades) {
  tour.SetDelay(0.1);
  // Only Ada gets a mouse, since she alone aims and throws; cleo is left to be a copy of her.
  const Player ada = tour.Veteran({.room = "deeds", .hasMouse = true}), bob = tour.Veteran({.room = "deeds"});
  withGrenades.Try({tour, ada, bob});
}
