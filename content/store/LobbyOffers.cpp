/*
 * Sets up the lobby's ways to the bank: both purses become buttons, and a card with the threefold
 * offer leads there too. The component behind the card sits on the menu's object and is created
 * first, because the card's buttons are bound to it while the card is built. A screen for
 * restoring purchases comes last and is handed to a component of its own.
 */
#include "content/Palette.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/store/Purses.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "hud/status/MoneyPanel.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "store/bank/BankButtons.h"
#include "store/offers/EventX3Manager.h"
#include "store/offers/X3AndBonusInMenu.h"
#include "store/purchases/RestorePurchases.h"

/// The ways to the bank, and what the lobby offers by itself.
namespace {

/// Whoever does not want it plays on.
SceneObject& AddThreefoldOffer(LobbyScreen& lobby, X3AndBonusInMenu& offers) {
  Area room = AddPanel(lobby.OfferPlace(150));
  SceneObject& card = *room.parent;
  card.name = "threefold offer";
  Area head = room.CutTop(56, 8);
  Button& close = Bind(AddIconButton(head.CutRight(44).Middle({44, 44}), "close"), offers, "Close");
  close.object.name = "close offer";
  GiveThumbRoom(close.object, {0, 1});
  AddImage(head.CutLeft(56), "Money/gold").keepsAspect = true;
  AddLabel(head, Term("Bank/Offer"), TextLook::Small);
  Bind(AddButton(room, Term("Bank/ToBank"), ButtonLook::Good), offers, "OpenShop");
  // Handed back switched off, so the card stays hidden until x3Event is switched on.
  return Off(card);
}

void AddRestoring(LobbyScreen& lobby) {
  SceneObject& screen = lobby.AddScreen("restoring purchases", 540);
  LoadPurchasesBlockScreen& block = screen.Add<LoadPurchasesBlockScreen>();
  const Dialog dialog = AddDialog(screen, Term("Options/Restore"), "", {Term("Lobby/Ok")});
  // The single answer is the way out here, so the cross goes and CloseOnEscape moves to that
  // answer.
  dialog.close.object.SetActive(false);
  Bind(*dialog.answers[0], block, "OnClickHandler").object.Add<CloseOnEscape>();
  block.Button = dialog.answers[0]->object;
  block.LoadAnimation = AddSpinner(Inside(dialog.text).CutBottom(80).Middle({80, 80}));
  block.textLable = dialog.text;
  lobby.menu.object.Add<InfoForRestorePurchase>().blockScreen = block;
}

}  // namespace

LOBBY_PIECE(15) {
  MoneyPanel& money = *lobby.mainMenu.FindBelow<MoneyPanel>(Among::All);
  // Call this once for a panel: each call narrows both amounts by 26 to make room for the plus and
  // shifts them 13 to the left, and a second call would do so again.
  LetPursesOpenBank<butOpenShopCoins>(money);
  SceneObject::Create("threefold money").Add<EventX3Manager>();
  X3AndBonusInMenu& offers = lobby.menu.object.Add<X3AndBonusInMenu>();
  offers.x3Event = AddThreefoldOffer(lobby, offers);
  // An empty object, switched off: it fills the field but has nothing to show.
  offers.bonusEvent = Off(SceneObject::Create("bonus offer", &lobby.mainMenu));
  AddRestoring(lobby);
}
