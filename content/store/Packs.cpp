/*
 * Lists the bank's packs, fills the shop with everything on sale, and draws the pictures of the
 * packs and the subscription. The inAppID ties a pack together, as the shop sells it and its
 * picture is stored under that id. Order counts as well: a pack's place in its list sets the
 * height of its pile.
 */
#include "content/store/Packs.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/catalogue/Possessions.h"
#include "content/picture/Build.h"
#include "content/picture/Portrait.h"
#include "content/store/Offers.h"
#include "store/bank/InAppShop.h"
#include "store/purchases/PurchaseDelivery.h"
#include "store/purchases/RestorePurchases.h"
#include "store/starterpacks/StarterPacksManager.h"
#include "store/subscriptions/InAppSubscriptionsController.h"

std::vector<InAppInfo> Packs::ForRealMoney() {
  // Cash is 50 times the gold of the same price, from 20 and 1000 up to 450 and 22,500. Larger
  // packs give more for a dollar: about 20 gold in the smallest, about 30 in the largest.
  struct Size {
    const char* name;
    float dollars;
    int gold, cash;
  };
  std::vector<InAppInfo> packs;
  for (const MoneyType money : {MoneyType::Gold, MoneyType::Cash})
    for (const Size& size : {Size{"Handful", 0.99f, 20, 1000},
                             {"Pouch", 2.99f, 70, 3500},
                             {"Case", 7.99f, 200, 10'000},
                             {"Vault", 14.99f, 450, 22'500}}) {
      const bool isGold = money == MoneyType::Gold;
      const std::string kind = isGold ? "gold" : "cash";
      // The first pack becomes "gold_Handful", with the text key "Bank/Handful". The name is
      // compared through std::string, because two plain character pointers would be compared by
      // address.
      packs.push_back({.inAppID = Join(kind, "_", size.name),
                       .price = size.dollars,
                       .name = Join("Bank/", size.name),
                       .analyticsName = Join(size.name, " of ", kind),
                       .amount = isGold ? size.gold : size.cash,
                       .moneyType = money,
                       .bestPrice = size.name == std::string("Vault")});
    }
  return packs;
}

std::vector<InAppInfo> Packs::ForGold() {
  std::vector<InAppInfo> packs;
  // One gold brings 20 cash in the smallest pack, about 21.4 in the next and 22.5 in the largest.
  // The alternative price is in gold, and no dollar price is set.
  for (const auto& [name, gold, cash] : {std::tuple("Handful", 20, 400), {"Pouch", 70, 1500}, {"Case", 200, 4500}})
    packs.push_back({.inAppID = Join("exchange_", name),
                     .alternativePrice = gold,
                     .name = Join("Bank/", name),
                     .analyticsName = Join(name, " for gold"),
                     .amount = cash,
                     .moneyType = MoneyType::Cash});
  return packs;
}

POSSESSION(200) {
  root.Add<InAppSubscriptionsController>();
  root.Add<StarterPacksManager>();
  root.Add<PurchaseDelivery>();
  InAppShop& shop = root.Add<InAppShop>();
  shop.HardInAppInfoList = Packs::ForRealMoney();
  shop.SoftInAppInfoList = Packs::ForGold();
  // accountVipIAPs and accountVipDays belong together by index, so both get their entry in the
  // same step.
  for (const Offers::Stretch& vip : Offers::Vip()) {
    shop.accountVipIAPs.push_back({vip.id, vip.dollars});
    shop.accountVipDays.push_back(vip.days);
  }
  for (const StarterPack& pack : Offers::StarterPacks()) shop.starterPackIAPs.push_back({pack.inAppID, pack.price});
  root.Add<RestorePurchases>();
}

// --- Pictures: the larger the pack, the higher the pile ---

namespace {

void AddBar(SceneObject& root, Vector3 place) {
  Add(root, {place, {0.3f, 0.14f, 0.56f}, Palette::Yellow});
  // With places as middles, the bar's top is at 0.07 and this plate reaches 0.085. The next row
  // starts at 0.16 - 0.07 = 0.09, so the plate just fits beneath it.
  Add(root, {place + Vector3{0, 0.075f, 0}, {0.2f, 0.02f, 0.4f}, Palette::Sand});
}

void AddNotes(SceneObject& root, Vector3 place) {
  Add(root, {place, {0.3f, 0.14f, 0.56f}, Palette::Green});
  // Wider and higher than the notes by 0.01, so the band stands out around them instead of sharing
  // their faces.
  Add(root, {place, {0.31f, 0.15f, 0.14f}, Palette::Sand});
}

/// So many in the lowest row, one less in each row above.
void AddPile(SceneObject& root, int width, bool isGold) {
  // A width of 4 gives 4 + 3 + 2 + 1 = 10 pieces, and a width of 0 gives none.
  for (int level = 0; level < width; ++level)
    for (int i = 0; i < width - level; ++i) {
      // Centres the row: four pieces have their middle at 1.5 and stand at -0.51, -0.17, 0.17 and
      // 0.51, and the three above lie over the gaps. The cast comes before the division, which
      // would otherwise drop the half.
      const float middle = static_cast<float>(width - level - 1) / 2;
      (isGold ? AddBar : AddNotes)(root,
                                   {(static_cast<float>(i) - middle) * 0.34f, static_cast<float>(level) * 0.16f, 0});
    }
}

}  // namespace

CONTENT_GROUP() {
  // The remainder starts the piles again at 1 for the first cash pack, whose index is 4, so a
  // fifth size would need this 4 changed. Each lambda copies its pack, since the lists last no
  // longer than the loop.
  for (const auto& packs : {Packs::ForRealMoney(), Packs::ForGold()})
    for (int i = 0; i < std::ssize(packs); ++i)
      content.AddBulk<PackedTexture>("UI_BankTextures/" + packs[i].inAppID,
                                     [width = i % 4 + 1, pack = packs[i]](PackedTexture& picture) {
                                       SceneObject& pile = SceneObject::CreateTemplate("pile");
                                       AddPile(pile, width, pack.moneyType == MoneyType::Gold);
                                       Portray(picture, pile, {.width = 160, .height = 160, .turn = {22, 208, 0}});
                                     });
  content.AddBulk<PackedTexture>(Join("UI_BankTextures/", Offers::subscriptionId), [](PackedTexture& picture) {
    SceneObject& bar = SceneObject::CreateTemplate("bar");
    AddBar(bar, {});
    Portray(picture, bar, {.width = 160, .height = 160, .turn = {22, 208, 0}});
  });
}
