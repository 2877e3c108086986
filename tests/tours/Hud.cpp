/*
 * Brings the displays of a match onto the screen, takes pictures of them and checks what must be
 * seen, hidden or tappable. Some tours play for it, with kills and rounds ended early; others call
 * the windows directly, because the state they need is rare or slow to reach. Such calls run
 * inside one player's game and reach the windows through their instances there, so each game has
 * to be filled by itself. The waits between call and picture leave the displays time to appear.
 */
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/health/DamageType.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Scenes.h"
#include "engine/input/Input.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/HitMarks.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/TrackArrowController.h"
#include "hud/markers/WorldLabels.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/messages/MessageWindow.h"
#include "hud/results/EndPVPMapSelect.h"
#include "hud/results/EndPVPWindow.h"
#include "hud/scores/KillStreak.h"
#include "hud/scores/ListPlayersPVP.h"
#include "hud/scores/PlayersInfoScroll.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/status/BuffManagerUi.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/GameWindow.h"
#include "hud/windows/GameWindowSettings.h"
#include "hud/windows/SpectatorUI.h"
#include "hud/windows/StartGameWindow.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "progression/reputation/ReputationMapInfo.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "progression/rewards/Reward.h"
#include "progression/rewards/RewardsGrid.h"
#include "support/TourFighting.h"
#include "support/TourPlayer.h"

namespace {

/// All that a fight can bring onto the screen at once.
void CrowdTheHud() {
  using Side = KillNotificationController::TypeKilled;
  // "Kill_" has five letters, so icon[5] is the first one of the kind: 'H' in "Kill_Headshot"
  // marks a headshot, 'C' in "Kill_Car" puts the kill on the enemy's side. A new icon whose kind
  // begins with H or C would be treated likewise.
  for (const char* icon : {"Kill_Rifles", "Kill_Headshot", "Kill_Car", "Kill_Grenades", "Kill_Pistols"})
    KillNotificationController::instance->AddNotification("Wilhelmina_2000", "Константин", icon, icon[5] == 'H',
                                                          icon[5] == 'C' ? Side::EnemyTeam : Side::MyTeam);
  GameTopWindow& top = *GameTopWindow::instance;
  top.SetMainHealthBar(64, 100);
  top.SetArmorValue(30, 50);
  top.ShowLeaderIcon(true);
  // Needs a spawned character, so the whole function may run only once the player is in the match.
  top.SetLeader(*PlayerBehavior::MyPlayer());
  top.AddAndShowNextMessage("Cleo has joined", 0);
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("Common/Airdrop_go"), 0,
                                                               TypeOfNotification::Default);
  KillStreaksManager::instance->GiveUnitaryKillStreak("Capture");
  HitMarks::instance->ShowHit(100, 40);
  PointerController::instance->AddPointer(Vector3{0, 2, 0}, {});
  BuffManagerUi::instance->AddRegeneration("Boost_Regeneration", 20);
  BuffManagerUi::instance->AddAcceleration("Boost_Speed", 20);
  BuffManagerUi::instance->AddBoost("Rookie", 0, "shield", false, false);
  GameplayRewardManager::instance->AddToRewardQueue(
      {"HitTheBird", GameplayRewardType::GameplayEventMessage, RewardMessages::Birdbane}, true);
}

}  // namespace

TOUR(Hud) {
  Player ada = tour.Veteran({.room = "island", .hasMouse = true});
  ada.WaitFor("Hud/Waiting");
  // No offer may stand there after 50 s, but it must after 12 more, so it has to come between
  // about 50 and 62 s of waiting alone.
  tour.Pass(50);
  EXPECT_FALSE(ada.Sees("Hud/WaitingOrTraining")) << "it would lead her away from who looks for her";
  tour.Pass(12);
  EXPECT_TRUE(ada.Sees("Hud/WaitingOrTraining"));
  ada.Picture("alone for a minute");
  Player bob = tour.Veteran({.room = "island", .width = 1024, .height = 768, .language = "ru"});
  tour.Wait(3);
  EXPECT_FALSE(ada.Sees("Hud/WaitingOrTraining"));
  EXPECT_FALSE(ada.Sees("open map")) << "an arena is played without one";
  // Run once in each game, as what is added in Ada's does not fill Bob's.
  for (Player player : {ada, bob}) player.Read(CrowdTheHud);
  tour.Wait(0.6);
  ada.Picture("crowded");
  bob.Picture("crowded on a tablet");

  // The scores show only while the key is held. Unlike the pause below, they must not take the
  // mouse from the game.
  ada.KeyDown("Tab");
  ada.WaitFor("Bob");
  EXPECT_TRUE(ada.Ask(Input::HasMouse)) << "she goes on looking around";
  ada.Picture("scores");
  ada.KeyUp("Tab");
  tour.Wait(0.1);
  EXPECT_FALSE(ada.Sees("Hud/Score"));

  ada.Press("Escape");
  ada.WaitFor("Hud/Resume");
  EXPECT_FALSE(ada.Ask(Input::HasMouse));
  ada.Picture("pause");
  ada.Press("Escape");
  // The joystick stands for the playing screen: once it is back, the pause is over and the mouse
  // may be caught again.
  ada.WaitFor("joystick");
  tour.Wait(0.2);
  EXPECT_TRUE(ada.Ask(Input::HasMouse));

  const int killer = ada.Ask([] { return PlayerBehavior::MyPlayer()->viewId(); });
  // A character can be immortal for a while, and the damage below is dealt only once, so it has to
  // wait for the end of that.
  bob.WaitUntil("he can be hurt", [] { return !PlayerBehavior::MyPlayer()->IsImmortal(); });
  // Runs in Ada's game and skips her own character, which leaves Bob's as the only one hit. The
  // damage carries her view id, and his game must then name who killed him.
  ada.Read([&] {
    for (const Ref<PlayerBehavior>& player : GameController::Players())
      if (!player->isMine())
        player->GetDamage(1000, DamageType::Kinetic, killer, PlayerBehavior::MyPlayer()->object.Position(),
                          std::nullopt, 1, ProductConfig::GetProducts("Weapons", "Rifles").at(0)->id);
  });
  bob.WaitFor("Hud/KilledBy");
  tour.Wait(0.4);
  bob.Picture("dead");

  // Her single kill decides the round, so the results must show her in first place.
  ada.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  ada.WaitFor("Hud/PlayOn");
  EXPECT_FALSE(ada.Ask(Input::HasMouse));
  EXPECT_TRUE(ada.Ask([] { return Scenes::Find<PlayerInfoPanel>()->_firstPlace->IsActive(); })) << "she has her medal";
  ada.Picture("results");
  // Playing on must close the results and catch the mouse again without another tap.
  ada.Tap("Hud/PlayOn");
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Hud/RoundOver"));
  EXPECT_TRUE(ada.Ask(Input::HasMouse));
}

TOUR(HudOfTeams) {
  Player ada = tour.Veteran({.room = "island", .mode = TypeGame::TDM, .width = 2400, .height = 1080});
  // Only Ada's start names the team mode. Bob gives the same room and is expected to see the
  // windows of teams.
  Player bob = tour.Veteran({.room = "island", .width = 1024, .height = 768, .language = "ru"});
  tour.Wait(3);
  ada.Picture("playing");
  bob.Tap("team scores");
  bob.WaitFor("Ada");
  bob.Picture("scores");
  // Nobody has scored, so the round must end in a draw.
  for (Player player : {ada, bob}) player.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
  bob.WaitFor("Hud/PlayOn");
  EXPECT_TRUE(bob.Sees("Common/TeamDraw"));
  bob.Picture("results");
}

/// The windows that no rule of a match opens by itself.
TOUR(HudWindows) {
  Player ada = tour.Veteran({.scene = "pvp1_island", .width = 1024, .height = 768, .language = "ru"});
  ada.Read([] {
    // Goes through the reward queue like a real reward, hence the wait before the picture.
    GameplayRewardManager::instance->AddToRewardQueue({"Local", GameplayRewardType::NewReputationLevel}, true);
  });
  tour.Wait(0.6);
  ada.Picture("reputation");

  ada.Read([] {
    const std::string rifle = ProductConfig::GetProducts("Weapons", "Rifles").at(0)->id;
    // The same rifle appears once as a product and once as rent, so the picture shows how the
    // window tells them apart.
    RewardWindowUI::Instance().ShowRewards({{RewardGroups::Cash, "", 250},
                                            {RewardGroups::Product, rifle, 0},
                                            {RewardGroups::ProductRent, rifle, 5400},
                                            {RewardGroups::Coins, "", 5}},
                                           false);
  });
  tour.Wait(0.2);
  ada.Picture("rewards");
  ada.Tap("Hud/Take");
  ada.WaitUntil("the window is gone", [] { return !Scenes::Find<RewardsGrid>(); });

  ada.Read([] {
    using enum RewardMessages;
    // The first pair gives the list its type, so the others can stand in bare braces. "HitTheBird"
    // comes twice, which shows how a repeated streak is handled.
    for (const auto& [name, look] : {std::pair("DeathFromAbove", JetShoot),
                                     {"HitTheBird", Birdbane},
                                     {"Mincer", Mincer},
                                     {"HitTheBird", Birdbane},
                                     {"CarKill", CarKill}})
      GameplayRewardManager::instance->AddKillStreak(name, look);
    EndPVPWindow::instance->SlowMotion(true);
  });
  tour.Wait(4);
  ada.Picture("caption");
  ada.Read([] { EndPVPWindow::instance->ShowMainPVPMenu({.sceneName = "", .maxReputation = 100}, 40); });
  tour.Wait(7);
  ada.Read([] {
    // The second map does not exist. It must be left out without harm to the first, hence exactly
    // one button below.
    EndPVPWindow::instance->endPVPMapSelect->Show(
        {{"Track", DistrictState::Captured, 20, 100}, {"no such map", DistrictState::Unlocked, 80, 100}});
  });
  tour.Wait(0.6);
  EXPECT_EQ(ada.Ask([] { return Scenes::FindAll<EndPvpMapBtn>().size(); }), 1);
  ada.Picture("end of the match");
  ada.Tap("Hud/PlayOn");
  ada.Tap("pause");
  // The options have to replace the pause menu, not lie over it, so "Hud/Resume" must be gone.
  ada.Tap("Hud/Options");
  tour.Wait(0.3);
  EXPECT_FALSE(ada.Sees("Hud/Resume"));
  ada.Picture("options");

  ada.Read([] { MessageWindow::instance->showPanelReconnect(); });
  ada.WaitFor("Hud/ToLobby");
  ada.Picture("connection lost");
}

/// The city has the most on its screen.
TOUR(HudInTheCity) {
  // Three shapes of screen, each with a new player who quits at the end of the pass. Only the one
  // 1024 wide is in Russian.
  for (const auto& [width, height] : {std::pair(1280, 720), {2400, 1080}, {1024, 768}}) {
    Player player =
        tour.Veteran({.scene = "Level1", .width = width, .height = height, .language = width == 1024 ? "ru" : "en"});
    player.Read([] {
      CrowdTheHud();
      TrackArrowController::instance->AddTrack({.positionTrack = {300, 0, 100}, .unlimited = true}, false);
    });
    tour.Wait(0.6);
    // Asks for more than sight: the button must take a tap although everything else is on the
    // screen.
    EXPECT_TRUE(player.CanTap("open map"));
    player.Picture(ToText(width));
    // Looks the car up in the scene of the game that runs it, so it is called only inside Read and
    // Ask. It takes the first object of the first group of cars found.
    const auto car = [] {
      return Scenes::FindObject("parked cars")->FindBelow<StaticCarGroupIndicator>()->staticObj[0]->Position();
    };
    // Four units beside the car and a little above its position, so that she stands close enough
    // for its mark without standing in it.
    player.Read([&] { PlayerBehavior::MyPlayer()->object.SetPosition(car() + Vector3{4, 0.1f, 0}); });
    player.WaitUntil("the nearest car is marked", [] { return bool(Scenes::FindObject("StaticCarIndicator")); }, 2);
    player.TurnTo(player.Ask(car) + Vector3::Up * 2);
    player.Picture(Join("parked cars ", width));
    player.Quit();
  }
}

/// Also in a match without rounds, and of somebody who has left and come back meanwhile.
TOUR(KillsInLists) {
  // Builds the text inside the reader's game and returns only that. The list must have a row
  // already, as at(0) throws on an empty one.
  const auto firstRow = [](const Player& reader) {
    return reader.Ask([] {
      const butScrollPlayers& row = *PvPLeaderbord::instance->playersScroll_1->butPlayersList.at(0);
      return Join(row.labelNamePlayers->text, " ", row.labelPointsPlayers->text);
    });
  };
  // The room is named after the mode, so the two passes do not meet in one room.
  for (const TypeGame mode : {TypeGame::normal, TypeGame::deathmath}) {
    const TourStart start{.room = ToText(mode), .mode = mode};
    Player victim = tour.Veteran(start), reader = tour.Veteran(start), killer = tour.Veteran(start);
    // One kill, then the first row as a third player sees it, who neither kills nor dies. The view
    // id is asked anew at each call, so the function still works after the killer has restarted.
    // The second's wait lets the score reach the reader before he opens the list.
    const auto kill = [&] {
      Face(tour, killer, victim);
      killer.Read([&] {
        CharacterOf(victim.Name())
            .GetDamage(1000, DamageType::Kinetic, PlayerBehavior::MyPlayer()->viewId(), {}, std::nullopt, 1,
                       "Weapon_Rifle01");
      });
      tour.Wait(1);
      reader.KeyDown("Tab");
      tour.Wait(0.2);
      const std::string row = firstRow(reader);
      reader.KeyUp("Tab");
      return row;
    };
    EXPECT_EQ(kill(), killer.Name() + " 1");
    // The killer leaves and comes back between two kills. The count must go on from 1 to 2 and not
    // begin again, both in the list and in the results.
    if (mode == TypeGame::deathmath) {
      killer.Restart();
      EXPECT_EQ(kill(), killer.Name() + " 2");
      for (const Player& player : tour.Players()) player.Read([] { RoomTimer::instance->EndTimerImmidetly(); });
      reader.WaitFor("Hud/PlayOn");
      EXPECT_EQ(reader.Ask([] { return Scenes::Find<PlayerInfoPanel>()->stateLabel2->text; }), "2");
    }
    for (Player player : tour.Players()) player.Quit();
  }
}

/// What the modes that wait for their players show before and after a round.
TOUR(HudOfRounds) {
  Player ada = tour.Veteran({.room = "rounds", .mode = TypeGame::TDM, .width = 1024, .height = 768, .language = "ru"});
  tour.Veteran({.room = "rounds"});
  tour.Wait(3);
  // This room plays by the rules of TDM, which is why the windows of other modes are called by
  // hand.
  ada.Read([] {
    StartGameWindow::instance->StartTimer(3.5f, false);
    SpectatorUI& bar = *SpectatorUI::instance;
    bar.ToggleUI(true);
    bar.exitButton->SetActive(true);
  });
  ada.WaitFor("Hud/StopWatching");
  ada.Picture("countdown");

  ada.Read([] {
    SpectatorUI::instance->ToggleUI(false);
    // Cleared before the call, so that the window does not count as hidden already.
    GameInfoWindow::instance->startWindowHided = false;
    GameInfoWindow::instance->ShowStartGameWindow();
    StartGameWindow::instance->StartTimer(20, true);
  });
  ada.WaitFor("Hud/GetReady");
  ada.WaitFor("Bob");
  ada.Picture("start");

  ada.Read([] {
    StartGameWindow::instance->StopTimer();
    // Asks for the window of a mode that is not being played. It is filled in the callback, once
    // there is a window to fill.
    GameWindowSettings::Instance().GetEndLeaderboard(
        TypeGame::Zombie, Team::One, *GameInfoWindow::instance->holder, [](GameWindow& window) {
          const GameWindow::Rows rows = GameController::instance->CurrentGameMode().GetPlayersList();
          GameInfoWindow::instance->roundEnded = true;
          // Both lists get the same rows, so neither is empty with only two players in the room.
          window.SetLeaderboardInfo("Hud/Kills", rows, rows);
          window.ShowResult(TDMResult::Loser);
          window.SetPlayerInfo({true, "2:41"});
          window.SetRewardInfo({{RewardGroups::Cash, "", 250}, {RewardGroups::Expiriance, "", 110}});
        });
  });
  // In the zombie window the result Loser, given for Team::One, has to read as a victory of the
  // humans.
  ada.WaitFor("Hud/HumansWin");
  ada.Picture("zombies");
}

TOUR(HudGallery) {
  Player ada = tour.Veteran({.scene = "Results", .language = "ru"});
  ada.Tap("Show");
  ada.WaitFor("Game_Common/vip_acc_withVipAcc");
  ada.Picture("cards");
  // Taking the reward must close the card at once: the check follows the tap without a wait.
  ada.Tap("Hud/Take");
  EXPECT_FALSE(ada.Sees("Game_Common/vip_acc_withVipAcc"));
}
