#include "engine/core/Log.h"
#include "engine/outside/OutsideServices.h"
#include "engine/store/Preferences.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/purchases/PurchaseDelivery.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

GAME_TEST(PurchaseDelivery, TheStoreKeepsWhatTheDiskDoesNotHoldYet) {
  const TemporaryFolder disk;
  Preferences::Open(disk.path / "game");
  PurchaseDelivery& delivery = SceneObject::Create("delivery").Add<PurchaseDelivery>();
  const auto consumed = [&] {
    delivery.Deliver({.token = "paid"});
    return std::ranges::count_if(OutsideServices::Calls(),
                                 [](const auto& call) { return call.starts_with("store: consume"); });
  };
  std::filesystem::remove(disk.path / "game");
  Log::Redirect([](LogLevel, const std::string&) {});
  ZAVStorage::Set<std::string>("DeliveredPurchases", "paid,");
  ZAVStorage::SaveAll(false);
  EXPECT_EQ(consumed(), 0);
  Log::Redirect(nullptr);
  std::filesystem::create_directory(disk.path / "game");
  EXPECT_EQ(consumed(), 1);
}
