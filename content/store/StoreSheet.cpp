/*
 * Fills the shelf of the store sheet with what is sold for real money, and builds the dialog that
 * asks for payment. The entries come from the same lists as the shop's, so ids and prices agree;
 * packs paid in gold are left out.
 */
#include "store/purchases/StoreSheet.h"

#include "content/catalogue/Possessions.h"
#include "content/hud/Words.h"
#include "content/store/Offers.h"
#include "content/store/Packs.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "foundation/GameLayers.h"
#include "lobby/widgets/CloseOnEscape.h"

/// On an interface of its own: a store lies over every game.
POSSESSION(190) {
  StoreSheet& store = root.Add<StoreSheet>();
  for (const InAppInfo& pack : Packs::ForRealMoney())
    store.shelf.push_back({pack.inAppID, pack.name, Join("Lobby_ShopCoins/lb_", pack.moneyType), pack.price});
  // An entry holds the id, two text keys and the price. A stretch of 7 days finds its name under
  // "Vip/7".
  for (const Offers::Stretch& vip : Offers::Vip())
    store.shelf.push_back({vip.id, Join("Vip/", vip.days), "Vip/Title", vip.dollars});
  for (const StarterPack& pack : Offers::StarterPacks())
    store.shelf.push_back({pack.inAppID, "StarterPacks/" + pack.LocalizerKey(), "StarterPacks/Title", pack.price});
  store.shelf.push_back({Offers::subscriptionId, "Bank/GoldEveryDay", "Bank/Subscription", Offers::subscriptionPrice});
  SceneObject& screen = Off(SceneObject::Create("store", &root));
  store.window = screen;
  const Dialog dialog = AddDialog(AddInterface(screen, GameLayers::Loading, std::nullopt), Term("Store/Title"),
                                  Term("Store/Nothing"), {Term("Store/Cancel"), Term("Store/Pay")});
  dialog.CloseWith(store, "Cancel");
  dialog.close.object.Add<CloseOnEscape>();
  // Answers follow the order of their labels, 0 for Cancel and 1 for Pay, so reordering the labels
  // means changing this index.
  Bind(*dialog.answers[1], store, "Pay");
  Area room = Inside(dialog.text);
  // Moves the text to the bottom, because the top 44 + 4 + 44 = 92 go to the title and the price.
  dialog.text.verticalAlignment = VerticalAlignment::Bottom;
  store.titleLabel = AddHudLabel(room.CutTop(44, 4), "", 30);
  store.priceLabel = AddHudLabel(room.CutTop(44), "", 34, Palette::Yellow);
}
