#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "match/rounds/RoomTimer.h"
#include "npc/street/EnemyBehavior.h"
#include "support/TourDriving.h"
#include "support/TourFighting.h"
#include "tours/deeds/Deeds.h"
#include "world/objects/JetpackPickUp.h"

namespace {

void DefeatAnOpponent(Player ada) {
  ada.WaitUntil("somebody comes", [] { return bool(Opponent()); }, 20);
  EnemyBehavior* enemy = ada.Ask([] { return Opponent().Get(); });
  ada.Read([&] {
    enemy->SetHealth(1);
    PlayerBehavior::MyPlayer()->object.SetPosition(enemy->object.PointToWorld({0, 0.1f, 3}));
  });
  for (int i = 0; i < 10 && !ada.Ask([&] { return enemy->isDead(); }); ++i) {
    ada.TurnTo([&] { return enemy->object.Position() + Vector3::Up; });
    ada.Hold("Left Mouse", 0.2);
  }
}

void SitOutTheRest(DeedsDay& day) {
  SitOutRound(day.tour, day.ada);
  day.ada.Tap("Hud/PlayOn");
  day.ada.WaitUntil("the next round runs", RoomTimer::IsRoundRunning);
}

const DeedTable inTheTraining{
    {{"flies with a jetpack and touches the ground on her way", "flyOnJetpack*16",
      [](DeedsDay& day) {
        const auto jetpack = [] { return Scenes::FindAll<JetpackPickUp>().at(0)->object.PointToWorld({0, 0.1f, 0}); };
        Put(day.ada, day.ada.Ask(jetpack));
        day.ada.WaitUntil("she wears it", [] { return PlayerBehavior::MyPlayer()->jetpackShow(); }, 5);
        const Vector3 ground = day.ada.Place();
        day.ada.KeyDown("Space");
        for (const double seconds : {3, 13}) {
          day.tour.Wait(seconds);
          Put(day.ada, ground);
        }
        day.ada.KeyUp("Space");
        day.tour.Wait(4);
      }},
     {"does nothing until the round is over", "", &SitOutTheRest},
     {"defeats an opponent", "rifle_kills Quests/Defeat", [](DeedsDay& day) { DefeatAnOpponent(day.ada); }},
     {"fights a round to its end", "rounds Quests/Play", &SitOutTheRest}}};

}  // namespace

TOUR(DeedsInTheTraining) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.Tap("Lobby/Training");
  ada.Tap("PVP_map_info/pvp6_port");
  ada.Tap("Lobby/Start");
  ada.WaitForSpawn();
  ada.WaitUntil("the round runs", RoomTimer::IsRoundRunning);
  inTheTraining.Try({tour, ada});
}
