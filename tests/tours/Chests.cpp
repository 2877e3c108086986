/*
 * Checks that a chest's prize is neither lost nor given twice when the game is killed, that chests
 * can be opened once a lost link is back, and that the chest button leaves no listeners or running
 * countdown behind. Values are noted before the disturbance and compared after it.
 */
#include <string>

#include "engine/Frame.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Scenes.h"
#include "engine/localisation/Localisation.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "progression/gacha/GotchaChest.h"
#include "progression/gacha/GotchaManager.h"
#include "progression/gacha/GotchaShowButton.h"
#include "support/Tour.h"
#include "support/TourPlayer.h"
#include "support/TourShopping.h"

TOUR(ChestCutShort) {
  Player ada = tour.Veteran({.stored = StoreShopper});
  ada.GoToLobby();
  ada.Tap("chest button");
  ada.Tap(openWoodenChest);
  ada.Tap("Hud/Take");
  const int gold = ada.Ask(settings::MonetBCount);
  ada.Tap(openWoodenChest);  // the next one has to be paid for
  const int paid = ada.Ask(settings::MonetBCount);
  EXPECT_LT(paid, gold);
  // The prize is settled once the chest is opened, though Take has not been tapped. Its stock is
  // read now, so after two restarts it must have grown by exactly one prize.
  const GotchaReward prize = ada.Ask(GotchaManager::lastSpinReward);
  const int stock = ada.Ask([&] { return StockOf(prize); });

  ada.Kill();
  ada.Restart();
  ada.WaitFor("Chests/YouWon");
  ada.Kill();
  ada.Restart();
  ada.GoToLobby();
  tour.Wait(2);
  EXPECT_FALSE(ada.Sees("Chests/YouWon"));
  EXPECT_EQ(ada.Ask([&] { return StockOf(prize); }), stock + prize.amount);
  // Gold won goes into the same purse: with 90 left and a prize of 5 gold it must hold 95, with
  // another kind of prize 90.
  EXPECT_EQ(ada.Ask(settings::MonetBCount), paid + (prize.type == GotchaRewardType::Gold ? prize.amount : 0));
}

/// She has just come back to the game, and its services do not answer yet.
TOUR(ChestsAskedForTooSoon) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  ada.CutLink();
  ada.Read(Frame::Pause);
  ada.Read(Frame::Resume);
  ada.Tap("chest button");
  ada.WaitFor("Lobby/Reconnecting");
  ada.RestoreLink();
  ada.Tap("chest button");
  ada.WaitFor(openWoodenChest);
}

TOUR(ChestButtonLeavesNothingBehind) {
  Player ada = tour.Veteran();
  ada.GoToLobby();
  const auto listeners = [] { return Localisation::OnChange().Count(); };
  const int before = ada.Ask(listeners);
  ada.Read([] {
    for (int i = 0; i < 3; ++i) GotchaShowButton::instance->SetUI();
    GotchaManager::instance().WoodenChest.Open();
    GotchaShowButton::instance->SetUI();
  });
  EXPECT_EQ(ada.Ask(listeners), before);

  // Its label outlives it here, and would show a countdown that went on.
  const auto time = [] { return Scenes::FindObject("countdown")->Find<Label>()->text; };
  // The new name lets the label be found once the button is gone.
  ada.Read([] { GotchaShowButton::instance->timer->object.name = "countdown"; });
  const std::string first = ada.Ask(time);
  tour.Wait(2);
  const std::string last = ada.Ask(time);
  // The countdown must be seen running, or its standing still later would prove nothing.
  EXPECT_NE(last, first);
  ada.Read([] { DestroyNow(*GotchaShowButton::instance); });
  tour.Wait(2);
  EXPECT_EQ(ada.Ask(time), last);
  // One less than before: the button's own listener goes with it.
  EXPECT_EQ(ada.Ask(listeners), before - 1);
}
