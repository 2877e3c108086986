/*
 * Checks what players see of each other in a shared match: gear, outlines, name plates and the
 * weapon in hand. The helpers look up a character by name in the game of whichever player is
 * asked, so one question put to several players compares their views of the same person. Changes
 * are made in the game of the player they belong to and then awaited or read in the others.
 * Deaths, respawns, a lost link and a new round come in between, since after each of them the
 * views have to agree again.
 */
#include <set>

#include "catalogue/ownership/MarketController.h"
#include "combatants/looks/HealthBar3D.h"
#include "combatants/looks/PlayerNick.h"
#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/picture/Camera.h"
#include "engine/picture/renderers/WorldText.h"
#include "match/GameController.h"
#include "match/rounds/RoomTimer.h"
#include "support/TourFighting.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

// Serves both as the list to buy and as the exact answer expected later, so a piece too many fails
// just like a missing one.
const std::set<std::string> outfit{"Armor_Body02",  "Armor_Hat02",    "Armor_Boots01", "Clothes_Body01",
                                   "Clothes_Leg02", "Clothes_Head01", "shablon_07"};

// The skin is kept apart from the slots and is added first; slots with an empty id hold nothing
// and are left out.
std::set<std::string> WornByAda() {
  const PlayerBehavior& ada = CharacterOf("Ada");
  std::set<std::string> worn{ada.equipedSkinID};
  for (const WearableGraphicConfig& slot : ada.wearableGraphicManager->config)
    if (!slot.id.empty()) worn.insert(slot.id);
  return worn;
}

// The name is captured by copy because the condition is run after this call has returned. The
// relation is the one seen by the player who is asked, so the same name can be a mate to one and
// an enemy to another.
Player::Condition IsOutlined(std::string name, TypePlayer relation) {
  return [=] { return CharacterOf(name).playerOutlineShader()->currentTypePlayer == relation; };
}

}  // namespace

/// What a mate and an enemy see of a player: her gear, her outline and her plate.
TOUR(MateAndEnemy) {
  const TourStart start{.room = "looks", .mode = TypeGame::TDM};
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.Read([] {
    for (const std::string& id : outfit) EXPECT_TRUE(MarketController::BuyProduct(id)) << id;
  });
  // She had to buy in the lobby first, so the room and mode are set only now and take effect with
  // the restart.
  ada.Start().room = start.room;
  ada.Start().mode = start.mode;
  ada.Restart();
  ada.WaitForSpawn();
  // The checks below count on Bob being placed against Ada and Cleo beside her.
  Player bob = tour.Veteran(start), cleo = tour.Veteran(start);
  const auto expectHerDressed = [&](const char* when) {
    tour.Wait(2);
    // Ada is asked about herself too, so her own view is held to the same gear and the same two
    // reductions as the others'.
    for (const Player& player : {ada, bob, cleo}) {
      SCOPED_TRACE(player.Name() + " " + when);
      EXPECT_EQ(player.Ask(WornByAda), outfit);
      EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").reduceArmorProcent; }), 18);
      EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").reduceHelmetProcent; }), 22);
    }
  };
  expectHerDressed("at first");
  cleo.WaitUntil("Ada is her mate", IsOutlined("Ada", TypePlayer::team), 5);
  ada.WaitUntil("Cleo is her mate", IsOutlined("Cleo", TypePlayer::team), 5);
  bob.WaitUntil("Ada is his enemy", IsOutlined("Ada", TypePlayer::enemy), 5);

  // Only the mate reads her health.
  Face(tour, cleo, ada);
  ada.Read([] { PlayerBehavior::MyPlayer()->SetHealth(40); });
  cleo.TurnTo(ada, 0.3f);
  tour.Wait(0.5);
  // Gives the filled part of the bar as a share of its background, or -1 when the bar is hidden.
  // With a health of 40 Cleo reads about 0.4, while Bob gets -1.
  const auto health = [] {
    const HealthBar3D& bar = *CharacterOf("Ada").playerNickLableScript->healthBar;
    return bar.object.IsActive() ? bar.healthBar->object.LocalScale().x / bar.backGround->object.LocalScale().x : -1;
  };
  EXPECT_NEAR(cleo.Ask(health), 0.4f, 0.01f);
  EXPECT_EQ(bob.Ask(health), -1);
  cleo.Picture("a mate");
  cleo.WalkTo({7, 0, -8});

  Face(tour, bob, ada);
  // Everything below needs her death, so the tour ends here if the shots fail.
  ASSERT_TRUE(ShootAt(bob, ada));
  ada.WaitUntil("Bob is her killer", IsOutlined("Bob", TypePlayer::killer), 4);
  // Asked before she respawns: the outlines for a killer and a dead enemy belong to this moment,
  // and the plain enemy outline has to be back afterwards.
  EXPECT_TRUE(bob.Ask(IsOutlined("Ada", TypePlayer::enemyDead)));
  EXPECT_TRUE(cleo.Ask(IsOutlined("Ada", TypePlayer::team)));
  ada.WaitForSpawn();
  EXPECT_TRUE(ada.Ask(IsOutlined("Bob", TypePlayer::enemy)));
  expectHerDressed("after her respawn");

  const auto isMarkedAway = [] { return !CharacterOf("Ada").playerNickLableScript->awaySign->text.empty(); };
  // While her link is cut only the others can tell that she is away. Once it is back the sign has
  // to go, with her gear and all relations unchanged.
  ada.CutLink();
  cleo.WaitUntil("Ada is marked as away", isMarkedAway, 4);
  ada.RestoreLink();
  tour.Wait(2);
  EXPECT_FALSE(cleo.Ask(isMarkedAway));
  expectHerDressed("after her return");
  EXPECT_TRUE(cleo.Ask(IsOutlined("Ada", TypePlayer::team)));
  EXPECT_TRUE(ada.Ask(IsOutlined("Cleo", TypePlayer::team)));
  EXPECT_TRUE(ada.Ask(IsOutlined("Bob", TypePlayer::enemy)));
}

/// Whoever leads the list of players.
TOUR(NamesAboveEachOther) {
  const TourStart start{.room = "names"};
  Player ada = tour.Veteran(start), bob = tour.Veteran(start), cleo = tour.Veteran(start), dan = tour.Veteran(start);
  Face(tour, ada, cleo);
  const Vector3 place = cleo.Place();
  // Bob and Dan stand 0.9 and 1.8 from Cleo along one line and a little to either side, so that
  // the three plates would cover each other from where Ada looks. Each is moved in his own game.
  bob.Read([=] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{-0.25f, 0, -0.9f}); });
  dan.Read([=] { PlayerBehavior::MyPlayer()->object.SetPosition(place + Vector3{0.25f, 0, -1.8f}); });
  tour.Wait(1);
  ada.TurnTo(cleo, 0.3f);
  // The height on Ada's screen, not in the world, since only there can plates overlap.
  const auto heightOf = [&](const Player& player) {
    return ada.Ask([&] {
      return Camera::Main()->WorldToScreen(CharacterOf(player.Name()).playerNickLableScript->object.Position()).y;
    });
  };
  for (int first = 0; first < 4; ++first) {
    ada.Read([] {
      // Moves the first player to the end: A B C D becomes B C D A. Four rounds put everybody in
      // the lead once.
      std::ranges::rotate(GameController::instance->listPlayers, GameController::instance->listPlayers.begin() + 1);
    });
    tour.Wait(0.2);
    // These are all the pairs among the three she looks at; any two plates must be more than 20
    // apart.
    for (const auto& [one, other] : {std::pair(bob, cleo), {cleo, dan}, {bob, dan}})
      EXPECT_GT(std::abs(heightOf(one) - heightOf(other)), 20) << first << one.Name() << other.Name();
  }
  ada.Picture("names");
}

TOUR(Swim) {
  Player ada = tour.Veteran({.room = "swim"}), bob = tour.Veteran({.room = "swim"});
  const auto weapon = [] { return CharacterOf("Ada").Weapon() ? CharacterOf("Ada").Weapon()->name : ""; };
  // Puts her into the water and lets her go further out, then waits until both players see her
  // with RAVLO_knuckles, which stand for empty hands. It leaves her swimming, so the caller
  // decides how she gets out.
  const auto swim = [&] {
    ada.Read([] { PlayerBehavior::MyPlayer()->object.SetPosition({3, -1, 29}); });
    ada.WalkTo({3, 0, 37});
    for (Player player : {ada, bob}) {
      player.WaitUntil("her hands are empty", [&] { return weapon() == "RAVLO_knuckles"; }, 2);
      EXPECT_EQ(player.Ask([] { return CharacterOf("Ada").tController->playerState; }), PlayerState::Swimming);
    }
    EXPECT_FALSE(ada.CanTap("fire"));
  };
  // The third weapon rather than the first, so that getting the same one back differs from simply
  // drawing the first.
  ada.Press("3");
  bob.WaitUntil("she has changed weapons", [&] { return weapon() == "Weapon_Sniper01"; });

  swim();
  ada.Press("1");
  // Time for a wrong change of weapon to show before it is ruled out.
  tour.Wait(1);
  EXPECT_EQ(ada.Ask(weapon), "RAVLO_knuckles") << "no key draws one in the water";
  ada.Picture("swimming");
  ada.WalkTo({3, 0, 28});
  for (Player player : {ada, bob})
    player.WaitUntil("she has the same one again", [&] { return weapon() == "Weapon_Sniper01"; }, 3);

  swim();
  // She dies while her weapon is put away; the respawn has to bring back both it and the controls
  // that the water took.
  ada.Read([] { PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Fire, 1); });
  ada.WaitForSpawn();
  for (Player player : {ada, bob})
    player.WaitUntil("who died in the water is armed again", [&] { return weapon() == "Weapon_Sniper01"; }, 3);
  EXPECT_TRUE(ada.CanTap("fire") && ada.CanTap("jump"));

  swim();
  // Both happen in one step, so the round ends while she is dead and before any respawn could
  // restore her controls.
  ada.Read([] {
    PlayerBehavior::MyPlayer()->GetDamage(1000, DamageType::Fire, 1);
    RoomTimer::instance->EndTimerImmidetly();
  });
  ada.Tap("Hud/PlayOn");
  ada.WaitForSpawn();
  tour.Wait(1);
  for (const char* control : {"fire", "jump", "crouch", "grenades"})
    EXPECT_TRUE(ada.CanTap(control)) << control << " after a death in the water and a new round";
}
