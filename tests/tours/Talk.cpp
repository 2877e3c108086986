/*
 * Checks a talk with a passer-by from the meeting to the farewell, once begun with a key and once
 * with a tap. TalkToSomebody() goes through the whole of it and leaves just the way of speaking to
 * him to its caller. FaceNearby() serves as the point to look at and, through IsSomebodyNear(), as
 * the measure of who is close enough.
 */
#include "combatants/player/PlayerBehavior.h"
#include "content/scenes/city/Plan.h"
#include "engine/core/Scenes.h"
#include "engine/widgets/Label.h"
#include "npc/mobs/FakeZombie.h"
#include "npc/mobs/MobSpawner.h"
#include "npc/mobs/Strollers.h"
#include "npc/street/EnemyBehavior.h"
#include "npc/talk/StreetTalk.h"
#include "support/Tour.h"

namespace {

/// Of the nearest passer-by.
Vector3 FaceNearby() {
  std::vector<Vector3> places;
  for (const Ref<EnemyBehavior>& enemy : Scenes::Find<MobSpawner>()->enemies)
    places.push_back(enemy->object.Position());
  for (const auto& [number, figure] : Scenes::Find<Strollers>()->Bodies()) places.push_back(figure->object.Position());
  // With nobody about, the answer is the origin. IsSomebodyNear() then says no as long as the
  // player stands farther than 2.8 from there.
  if (places.empty()) return Vector3::Zero;
  return std::ranges::min(
             places, {}, [](Vector3 place) { return Distance(place, PlayerBehavior::MyPlayer()->object.Position()); }) +
         Vector3::Up * 1.5f;
}

// The face is 1.5 above the ground and the player's position is at his feet, so 2.8 here means
// about 2.4 along level ground.
bool IsSomebodyNear() { return Distance(FaceNearby(), PlayerBehavior::MyPlayer()->object.Position()) < 2.8f; }

/// He stops for as long as he speaks.
void TalkToSomebody(Tour& tour, Player player, const std::function<void()>& address) {
  const auto& speech = [] { return Scenes::Find<StreetTalk>(); };
  player.Read(
      [] { PlayerBehavior::MyPlayer()->object.SetPosition(CityPlan::WalkAround(4, 3)[1] + Vector3{0, 0.2f, -4}); });
  // A passer-by may be gone again before the button shows, so up to ten of them are tried.
  for (int i = 0; i < 10 && !player.Ask([&] { return speech()->button->IsActive(); }); ++i) {
    player.WaitUntil("somebody comes by", IsSomebodyNear, 90);
    player.TurnTo(&FaceNearby);
    tour.Wait(0.3);
  }
  player.Picture(player.Name() + " meets somebody");
  address();
  player.WaitUntil("he is answered", [&] { return speech()->bubble->IsActive(); }, 1);
  tour.Wait(1);
  player.Picture(player.Name() + " is answered");
  // Asked while the bubble is still open, as later there need not be a speaker.
  const Mortal* speaker = player.Ask([&] { return speech()->Speaker().Get(); });  // his body stays in its pool
  const auto place = [=] { return speaker->object.Position(); };
  const Vector3 before = player.Ask(place);
  tour.Wait(0.5);
  EXPECT_LT(Distance(before, player.Ask(place)), 0.1f);
  player.WaitUntil("he has heard it all", [&] { return !speech()->bubble->IsActive(); }, 8);
  // Measured from where he stood while speaking: he moved less than 0.1 then and must get more
  // than 1 away now.
  player.WaitUntil("the other walks on", [&] { return Distance(before, place()) > 1; }, 8);
}

}  // namespace

TOUR(Talk) {
  Player ada = tour.Veteran({.scene = "Level1", .hasMouse = true});
  Player bob = tour.Veteran({.scene = "Level1", .room = "talk", .mode = TypeGame::normal, .language = "ru"});
  TalkToSomebody(tour, ada, [&] { ada.Press("E"); });
  TalkToSomebody(tour, bob, [&] { bob.Tap("talk"); });
}
