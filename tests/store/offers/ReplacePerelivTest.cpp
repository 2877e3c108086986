/*
 * Follows a promotional banner from its settings to its reward, and checks which size of picture
 * is asked for. The controller gets its picture from an HTTP carrier, opens an address, and pays
 * when the player comes back to the game.
 */
#include "engine/device/Application.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/picture/Texture.h"
#include "engine/widgets/Image.h"
#include "foundation/storage/settings.h"
#include "store/adverts/PromoActionManager.h"
#include "store/offers/ReplacePerelivController.h"
#include "support/GameTest.h"

GAME_TEST(ReplacePereliv, PaysOnceForFollowingABanner) {
  Texture picture;
  picture.Resize(40, 20);
  // Every request gets this same picture, whatever its address.
  Http::SetCarrier([file = picture.EncodePng()](Transfer& transfer) {
    transfer.status = 200;
    transfer.answer = file;
    transfer.isFinished = true;
  });
  PromoActionManager::NewUser(0);  // the first question makes a newcomer
  PromoActionManager::jsonReaded = true;
  PromoActionManager::ReplacePereliv = {.enabled = true,
                                        .imageUrls = {"https://localhost/a.png"},
                                        .adUrls = {"https://localhost/a", "https://localhost/b"},
                                        .countCash = {50},
                                        .ShowTimesTotal = 3};
  SceneObject& lobby = SceneObject::Create("lobby");
  // The lobby stays inactive until the banner has its widgets, so that it does not start half
  // filled.
  lobby.SetActive(false);
  ReplacePerelivController& banner = lobby.Add<ReplacePerelivController>();
  banner.Container = SceneObject::Create("window", &lobby);
  banner.successPerelivObj = SceneObject::Create("thanks", &lobby);
  banner.TextureImage = SceneObject::Create("picture", &lobby).Add<Image>();
  banner.Bg = SceneObject::Create("back", &lobby).Add<Image>();
  lobby.SetActive(true);

  const int before = settings::CashCount();
  // The first round opens the address and is paid 50 on return. In the second no window appears,
  // and another pause and return must not pay again.
  for (int i = 0; i < 2; ++i) {
    banner.ShowPromo(false);
    Steps(5);
    EXPECT_EQ(banner.ShowWindows(), i == 0);
    if (i == 0) banner.OpenUrl();
    Frame::Pause();
    Frame::Resume();
    EXPECT_EQ(settings::CashCount(), before + 50);
  }
  EXPECT_EQ(Application::TakeOpenedAddresses(), std::vector<std::string>{"https://localhost/a"});
  EXPECT_FALSE(banner.ShowButton());

  // A raised index together with a true entry brings back the banner that was already followed.
  PromoActionManager::ReplacePereliv.showAgainList = {true};
  PromoActionManager::ReplacePereliv.showAgainIndex = 1;
  banner.ShowAgainInit();
  EXPECT_TRUE(banner.ShowButton());
}

TEST(ReplacePereliv, TakesThePictureThatFitsTheScreen) {
  // The folder has a dot too, which shows that the size is put before the last dot only.
  const std::string address = "https://a.b/c.d/e.png";
  EXPECT_EQ(ReplacePerelivController::ForScreen(address, 480), address);
  EXPECT_EQ(ReplacePerelivController::ForScreen(address, 720), "https://a.b/c.d/e-Medium.png");
  EXPECT_EQ(ReplacePerelivController::ForScreen(address, 1080), "https://a.b/c.d/e-Hi.png");
}
