/*
 * Checks the small indicators of the HUD: health and armour bars, timer, reload ring, red screen,
 * money and link quality. The tests set a value, let a measured time pass and compare fill, colour
 * or text at moments chosen on either side of a change. Most of them open the whole HUD, while the
 * money panel is put together by hand to control the order in which its parts appear, and the link
 * bars run in a simulated room with a set delay.
 */
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "hud/scores/MechdropUI.h"
#include "hud/status/GameTimerUI.h"
#include "hud/status/HealthBarAnim.h"
#include "hud/status/LinkBars.h"
#include "hud/status/MoneyPanel.h"
#include "hud/status/MoneyPanelController.h"
#include "hud/status/ReloadingUI.h"
#include "hud/status/StatsManager.h"
#include "hud/status/rednessScreen.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/WindowManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "support/GameTest.h"
#include "support/TestHud.h"
#include "support/TestRooms.h"

GAME_TEST(StatsManager, ManyHitsTrailInTenStepsAndEachBarPulsesByItself) {
  OpenHud();
  StatsManager& stats = *GameTopWindow::instance->statsManager;
  HealthBarAnim& bar = *stats.healthBarAnim;
  stats.SetHealth(50, 100);
  stats.AddToBarDecreaseQueue(50, 25, 100);
  // The loss of 50 out of 100 is half the bar, cut into ten steps of 0.05. The first has already
  // left the queue, so nine remain.
  EXPECT_EQ(bar.barDecreaseQueue, std::deque<float>(9, 0.05f)) << "and one is under way";
  // Allows one animTime for each of the ten steps and half a second to spare.
  Pass(10 * bar.animTime + 0.5f);
  EXPECT_NEAR(bar.bgBar->FillAmount(), 0.5f, 0.001f);

  stats.SetHealth(10, 100);
  Pass(0.2f);
  // The bar for vehicles starts and stops its own pulse while the first bar is pulsing. If the two
  // shared any state, the first would stop here and its green would not be low below.
  stats.healthBarAnimInCar->PlayLowHpAnim();
  stats.healthBarAnimInCar->StopLowHpAnim();
  Pass(0.6f);
  EXPECT_LT(bar.mainBer->color.g, 0.3f);
  stats.SetHealth(25, 100);
  Pass(0.1f);
  // At 25 of 100 the pulse is over and the plain colour is back. Alpha is set to 1 on the left so
  // that only the colour itself is compared.
  EXPECT_EQ(bar.mainBer->color.WithAlpha(1), bar.colorBelowHalf);

  // A maximum of 0 must give an empty bar, not the result of dividing zero by zero.
  stats.SetArmor(0, 0);
  EXPECT_EQ(stats.armorBar->fillAmount, 0);
  EXPECT_FALSE(stats.armorGameObject->IsActive());
}

GAME_TEST(StatsManager, ArmourMakesWayForAVehicleAndComesBack) {
  OpenHud();
  StatsManager& stats = *GameTopWindow::instance->statsManager;
  // Leaving the vehicle may bring the armour back only if there is some: with 30 it shows again,
  // with 0 it stays off.
  for (const int armor : {30, 0}) {
    stats.SetArmor(armor, 50);
    stats.SwitchHealthBarToEntity(true);
    EXPECT_FALSE(stats.armorGameObject->IsActive());
    stats.SwitchHealthBarToEntity(false);
    EXPECT_EQ(stats.armorGameObject->IsActive(), armor > 0);
  }
}

GAME_TEST(GameTimerUI, IsRedInTheLastSeconds) {
  OpenHud();
  GameTimerUI& timer = CopyBelow(*GameInfoWindow::instance->mechdropUI->gameTimerUI, GameTopWindow::instance->object);
  // The limit lies at 11 seconds: 11.0 is not yet red, 10.9 is. At 0 the colour stays but the
  // animator is off. The jump to 240 comes last to show that a new round takes the red away again.
  for (const auto& [seconds, isRed] : {std::pair(11.0f, false), {10.9f, true}, {0.0f, true}, {240.0f, false}}) {
    timer.SetTimeSeconds(seconds);
    Pass(0.5f);
    EXPECT_EQ(timer._timeLablel->color == timer.endTimerColor, isRed) << seconds;
    EXPECT_EQ(timer.animator->IsEnabled(), seconds == 10.9f) << seconds;
  }
}

GAME_TEST(ReloadingUI, TheLastCallDecidesWhenItGoesOffEvenBehindAWindow) {
  OpenHud();
  ReloadingUI& ring = *GameTopWindow::instance->reloading;
  ring.ReloadAnimation(2);
  Pass(1);
  // Called after 1 second for 2 more, so the ring has to go off at 3. It is still on at 2.8, when
  // the end of the first call at 2 has long passed, and off at 3.1.
  ring.ReloadAnimation(2);
  WindowManager::instance->HideAllWindow();
  Pass(1.8f);
  // Asks for the ring's own switch, since the windows around it are hidden and would make it
  // inactive in any case.
  EXPECT_TRUE(ring.object.IsActiveSelf());
  Pass(0.3f);
  EXPECT_FALSE(ring.object.IsActiveSelf());
}

GAME_TEST(RednessScreen, PulsesAtLowHealthUntilTheRoundEnds) {
  OpenHud();
  // Held by reference, so each check below reads the present value.
  const float& alpha = rednessScreen::inst->sprite->color.a;
  PlayerBehavior::Redness(50);
  EXPECT_EQ(alpha, 0);
  PlayerBehavior::Redness(10);
  EXPECT_FLOAT_EQ(alpha, 0.9f);
  // Without a further call the alpha has moved from 0.9 to about 0.4, which shows that it pulses
  // by itself.
  Pass(4);
  EXPECT_NEAR(alpha, 0.4f, 0.02f);
  DefaultGameMode::OnRoundEnd();
  Pass(1);
  EXPECT_EQ(alpha, 0);
}

GAME_TEST(MoneyPanel, RisesAreCountedUpToTheTrueBalance) {
  // The balance lies in a shared setting. The panel hears of a change only when the controller is
  // told to update its labels.
  const auto pay = [](int balance) {
    settings::cashCountForLabels = balance;
    MoneyPanelController::instance->UpdateLabels();
  };
  SceneObject& object = SceneObject::Create("money");
  // The object stays off until both labels are set, so the panel is not switched on without them.
  // The controller is created later still, and the panel has to find it all the same.
  object.SetActive(false);
  MoneyPanel& panel = object.Add<MoneyPanel>();
  panel.dollar = SceneObject::Create("cash").Add<Label>();
  panel.gold = SceneObject::Create("gold").Add<Label>();
  object.SetActive(true);
  SceneObject::Create("comes later").Add<MoneyPanelController>();
  Steps(1);

  pay(100);
  Pass(1);
  // After a second the figure is on its way, anywhere from 30 to 90, neither at the start nor at
  // the full 100.
  EXPECT_NEAR(ReadInt(panel.dollar->text).value(), 60, 30);
  pay(200);
  Pass(3.2f);
  EXPECT_EQ(panel.dollar->text, "200");
  pay(90);
  // No time passes between the payment and this check: a fall is shown at once, only a rise is
  // counted.
  EXPECT_EQ(panel.dollar->text, "90");
  // The controller goes first, so switching the panel off must work without it.
  DestroyNow(MoneyPanelController::instance->object);
  object.SetActive(false);
}

TEST(LinkBars, FewerAreLitTheLongerNewsTake) {
  TestRooms rooms(1);
  rooms.Gather();
  rooms.In(0, [] {
    LinkBars& link = SceneObject::Create("link").Add<LinkBars>();
    // Unlit bars are made fully transparent, which lets the count below tell lit ones by their
    // alpha.
    link.unlit = {0, 0, 0, 0};
    for (int i = 0; i < 4; ++i) link.bars.push_back(SceneObject::Create("bar").Add<Sprite>());
  });
  for (const auto& [trip, lit] : {std::pair(0.05, 4), {0.15, 3}, {0.25, 2}, {0.4, 1}}) {
    // The delay applies to one way, so half of the trip is set and a message there and back takes
    // the whole. The many steps after it let the display settle on the new value.
    rooms.delay = trip / 2;
    rooms.Step(480);
    rooms.In(0, [&] {
      EXPECT_EQ(std::ranges::count_if(Scenes::FindAll<Sprite>(), [](const auto& bar) { return bar->color.a > 0; }), lit)
          << trip;
    });
  }
}
