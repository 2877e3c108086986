/*
 * Drives the widgets shown when a player dies, a round ends or the score list is open, and checks
 * what they display. Nearly all tests first build a HUD with OpenHud or load a scene, call the
 * widget as the game would, and then let time run with Pass or Steps before reading its public
 * fields. Many widgets are reached through static instances, so the HUD has to exist before they
 * are touched. The last test also puts its own carrier under Http, so that the answers of the
 * server are chosen by the test.
 */
#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/layout/ScrollView.h"
#include "hud/Showing.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/results/EndPVPMapSelect.h"
#include "hud/results/EndPVPWindow.h"
#include "hud/results/PanelResultRewardUI.h"
#include "hud/scores/FriendRequestRow.h"
#include "hud/scores/ListPlayersPVP.h"
#include "hud/scores/PvPLeaderbord.h"
#include "lobby/widgets/Dialogs.h"
#include "match/rounds/DefaultGameMode.h"
#include "progression/reputation/ReputationMapInfo.h"
#include "progression/rewards/GameplayRewardManager.h"
#include "social/friends/FriendsController.h"
#include "social/friends/FriendsUIGame.h"
#include "social/friends/ServerResponse.h"
#include "support/GameTest.h"
#include "support/TestHud.h"

GAME_TEST(DeathWindow, CountsDownOnlyDuringARoundAndStopsAtTheRespawn) {
  OpenHud();
  DeathWindowManager& death = *DeathWindowManager::instance;
  // With the round over, the same two calls that open the window further down must leave its
  // container off. OnRestartRound is what makes them work again.
  DefaultGameMode::OnRoundEnd();
  death.SetRespawnTime(5);
  death.ShowWindow();
  EXPECT_FALSE(death._container->IsActive());

  DefaultGameMode::OnRestartRound();
  death.SetRespawnTime(5);
  death.ShowWindow();
  Pass(2.5f);
  // Of the 5 seconds 2.5 have passed, and the 2.5 that are left read as 3, not 2.
  EXPECT_EQ(TextsBelow(*death._containerRespawn), std::vector<std::string>{"3"});
  death.HideWindow();
  Pass(1);
  // Had the countdown gone on behind the hidden window, 1.5 seconds would be left by now and the
  // text would have changed. The label keeps its old text, and only its being inactive takes it
  // off the screen.
  EXPECT_EQ(death._timer->text, "3");
  EXPECT_TRUE(TextsBelow(death.object).empty());
}

GAME_TEST(EndPVPWindow, SlowsTheGameAndThenPlaysItsBoard) {
  OpenHud();
  EndPVPWindow& end = *EndPVPWindow::instance;
  // Filled here only so that the check below can tell that the board has used up the list.
  GameplayRewardManager::instance->GenerateRandomListKillStreakEvent(30);
  end.average = 7;
  end.SlowMotion(true);
  Pass(0.1f);
  // The slowing is gradual: after 0.1 seconds the scale is between 1 and 0.5, after 1.6 it has
  // reached 0.5, and after 3.2 it must be exactly 1 again, or the game would stay slow.
  EXPECT_NEAR(Clock::TimeScale(), 0.66f, 0.04f);
  Pass(1.5f);
  EXPECT_FLOAT_EQ(Clock::TimeScale(), 0.5f);
  Pass(1.6f);
  EXPECT_EQ(Clock::TimeScale(), 1);

  // The 90 given here and the 30 added below come to 120, more than the maximum of 100. The bar
  // must stop at 100% and still call back, since whoever waits for the callback would otherwise
  // wait for ever.
  end.ShowMainPVPMenu({.sceneName = "", .maxReputation = 100}, 90);
  bool isAdded = false;
  end.respectBar->AddFillAmount(30, [&] { isAdded = true; });
  Pass(13);
  EXPECT_EQ(end.labelKillPVP->text, "7");
  EXPECT_EQ(end.labelWinCash->text, "0") << "only the winner's counts up";
  EXPECT_EQ(end.anchorLeft->Find<Widget>()->color.a, 1);
  EXPECT_TRUE(GameplayRewardManager::instance->listKillStreakEvent.empty());
  EXPECT_TRUE(isAdded);
  EXPECT_EQ(end.respectBar->progreslabel->text, "100%");
}

GAME_TEST(EndPVPMapSelect, OffersTheUrgentDistrictsAndANewOne) {
  using enum DistrictState;
  // The maximum is 100 for each district, so the reputation can be read as a percentage.
  const auto district = [](const char* name, DistrictState state, float reputation, bool isNew = false) {
    return ReputationMapInfo{
        .sceneName = name, .state = state, .curReputation = reputation, .maxReputation = 100, .wasUnlocked = isNew};
  };
  EndPVPMapSelect& vote = SceneObject::Create("vote").Add<EndPVPMapSelect>();
  std::string names;
  // The names end in a space so that the joined text shows both the choice and its order. A
  // captured district at 10 comes first, then an open one at 80, then the newly unlocked one. The
  // locked one and the one held firmly at 90 are left out.
  for (const ReputationMapInfo& chosen : vote.Choose(
           {district("locked ", Locked, 0), district("new ", Unlocked, 0, true), district("safe ", Captured, 90),
            district("nearly ", Unlocked, 80), district("slipping ", Captured, 10)}))
    names += chosen.sceneName;
  EXPECT_EQ(names, "slipping nearly new ");
}

GAME_TEST(PanelResultRewardUI, PaysOnceForEachShowing) {
  MountContent();
  Scenes::Load("Results");
  Steps(2);
  PanelResultRewardUI& panel = *Scenes::Find<PanelResultRewardUI>();
  int payments = 0;
  PanelResultRewardUI::giveReward.Add(panel, [&] { ++payments; });
  // Three calls in each round could pay, but the count may rise by one only: 1 after the first
  // showing, 2 after the second. Show must therefore make the panel ready to pay again.
  for (int showing = 1; showing <= 2; ++showing) {
    panel.Show();
    panel.GiveReward();
    panel.GiveReward();
    panel.BuyAccountVipSuccsesful();  // the cards are gone
    EXPECT_EQ(payments, showing);
  }
}

GAME_TEST(ListPlayersPVP, OpensWhereThePlayerStandsHoweverLongItIs) {
  OpenHud();
  ListPlayersPVP& list = *PvPLeaderbord::instance->playersScroll_1;
  constexpr int count = 30;
  // Thirty rows are far more than the prefab's single button. LayOut has to follow the copying,
  // because the rows' positions are read below.
  for (int i = 0; i < count; ++i) list.butPlayersList.emplace_back(CopyBelow(*list.playerButton, list.greed->object));
  list.greed->LayOut();
  for (const int place : {0, 9, 17, count - 1}) {
    // The active background is what marks a row as the player's own. It is set before Show, which
    // picks the place to open at.
    for (int i = 0; i < count; ++i) list.butPlayersList[i]->backgroundMyPlayer->SetActive(i == place);
    list.Show(true);
    Steps(1);
    // The row's position is brought into the coordinates of the scroll view, the same in which the
    // visible region is given, so the two can be compared directly.
    const Rect seen = list.parentSV->object.Find<Panel>()->Region();
    const float row = list.parentSV->object.PointToLocal(list.butPlayersList[place]->object.Position()).y;
    EXPECT_GT(row, seen.y) << place;
    EXPECT_LT(row, seen.y + seen.height) << place;
    list.Show(false);
  }
}

GAME_TEST(FriendRequestRow, FollowsTheRequestsOfTheMatch) {
  OpenHud();
  FriendsUIGame& requests = *FriendsUIGame::instance;
  butScrollPlayers& row = CopyBelow(*PvPLeaderbord::instance->playersScroll_1->playerButton, requests.object);
  SceneObject::Create("friends").Add<FriendsController>();
  ZAVServer::idPlayer = "5";
  std::string reply;
  // Each request is finished at once with whatever the reply holds at that moment. That is why ask
  // sets the reply before it presses the button.
  Http::SetCarrier([&](Transfer& transfer) {
    transfer.status = 200;
    transfer.answer = reply;
    transfer.isFinished = true;
  });
  // Sends one invitation and changes the player in the row before the steps in which the answer is
  // handled. A different last argument thus stands for a list that was sorted anew while the
  // answer was on its way.
  const auto ask = [&](const char* player, ServerResponse answer, const char* inRowByThen) {
    reply = ToText(static_cast<int>(answer));
    row.idPlayer = player;
    row.ClickButton();
    ConfirmWindowUI::Instance().ClickOk();
    row.idPlayer = inRowByThen;
    Steps(3);
  };
  ask("7", ServerResponse::ServerFail, "7");
  // A failure of the server uses up none of the three invitations and leaves the button for
  // another try.
  EXPECT_EQ(requests.curInvitePlayer, 3) << "he can try again";
  EXPECT_TRUE(row.addPlayer->IsActive());
  row.ClickButton();
  ConfirmWindowUI::Instance().ClickCancel();
  EXPECT_EQ(requests.curInvitePlayer, 3);
  ask("7", ServerResponse::EntityExists, "7");
  EXPECT_TRUE(row.addedPlayer->IsActive());
  ask("8", ServerResponse::Successful, "9");
  // Player 8 was asked, though the row shows 9 when the answer arrives. The id noted must be the
  // one that was sent, not the one now in the row.
  EXPECT_EQ(requests.listSendedIds, (std::vector<std::string>{"7", "8"})) << "the row shows somebody else by now";
  for (int i = 0; i < 2; ++i) ask("9", ServerResponse::WrongFormat, "9");
  EXPECT_EQ(requests.curInvitePlayer, 0);
  EXPECT_TRUE(row.addPlayerInactive->IsActive());
  // Brings the invitations back after they have run down to 0.
  requests.CleanInvitePlayer();
  EXPECT_TRUE(requests.CanSendInvite());
}
