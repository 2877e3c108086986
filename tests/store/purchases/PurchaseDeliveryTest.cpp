#include "engine/core/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/outside/DeviceStore.h"
#include "engine/outside/OutsideServices.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/ZAVStorage.h"
#include "store/purchases/PurchaseDelivery.h"
#include "support/GameTest.h"
#include "support/TemporaryFolder.h"

GAME_TEST(PurchaseDelivery, AnOpenPurchaseIsSignedWithTheKeyOfToday) {
  DeviceStore::Stock({{"gold"}});
  DeviceStore::Purchase("gold", "");
  DeviceStore::Decide(true);
  Secrets::Set("receipts", "another key");
  std::vector<StorePurchase> open;
  DeviceStore::queryInventorySucceeded.Add(SceneObject::Create("shop"),
                                           [&](const auto& purchases, const auto&) { open = purchases; });
  DeviceStore::QueryInventory({"gold"});
  Steps(3);
  ASSERT_EQ(open.size(), 1u);
  EXPECT_EQ(open[0].signature, ToHex(HmacSha1("another key", open[0].receipt)));
}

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
