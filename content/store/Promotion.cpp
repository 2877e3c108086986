/*
 * Adds a promotion banner that leads out of the game, the thanks for a bonus, and two lobby
 * buttons with components of their own. One ReplacePerelivController on the menu's object serves
 * both screens, and their buttons call it by method name.
 */
#include "content/lobby/LobbyScreen.h"
#include "content/texts/Texts.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "progression/adverts/ButtonBannersContainer.h"
#include "store/offers/ReplacePerelivController.h"

namespace {

ReplacePerelivController& AddBanner(LobbyScreen& lobby) {
  ReplacePerelivController& banner = lobby.menu.object.Add<ReplacePerelivController>();
  SceneObject& screen = lobby.AddScreen("promotion", 150);
  banner.Container = screen;
  Window window = AddWindow(screen, Term("Promotion/Title"), {820, 560});
  Bind(window.close, banner, "CloseBanner").object.Add<CloseOnEscape>();
  AddLabel(window.content.CutBottom(30), Term("Promotion/Leads"), TextLook::Small);
  // Card and image fill the same area, the card first so that it lies behind. The image is given
  // no picture here; the controller gets it as TextureImage.
  banner.Bg = AddFrame(window.content, "card", Palette::Card);
  banner.TextureImage = AddImage(window.content);
  Bind(MakeButton(*banner.TextureImage), banner, "OpenUrl").object.name = "follow the promotion";

  // Depth 551 against the banner's 150 keeps the thanks on top.
  banner.successPerelivObj = lobby.AddScreen("promotion paid", 551);
  const Dialog thanks =
      AddDialog(*banner.successPerelivObj, Term("Promotion/Title"), Term("Promotion/Paid"), {Term("Lobby/Ok")});
  thanks.CloseWith(banner, "CloseSuccessMessage");
  thanks.close.object.Add<CloseOnEscape>();
  return banner;
}

}  // namespace

LOBBY_PIECE(17) {
  AddBanner(lobby);
  const Area place = lobby.BesidePurses(1);
  // Sits on the parent and not on the button, so the component stays on when its button is
  // switched off. The star below is arranged the same way, and does start switched off.
  ButtonBannersContainer& entry = place.parent->Add<ButtonBannersContainer>();
  Button& free = Quiet(AddSignButton(place, "coin", Term("Bank/FreeMoney"), Palette::Green));
  free.object.name = "free money";
  entry.Button = Bind(free, entry, "ButtonClick").object;

  // Of the 132 in height the lowest 56 are used, which leaves 76 free above the star.
  const Area below = AtScreen(lobby.mainMenu, Side::High, Side::High, {64, 132}, 20).CutBottom(56);
  ButPromoAction& again = below.parent->Add<ButPromoAction>();
  again.butObj = Off(Bind(AddIconButton(below, "star"), again, "ShowPromoWindow")).object;
}

TEXTS("Promotion") {
  text("Title", "More from us", "Ещё от нас");
  text("Leads", "A tap on the picture leaves the game.", "Нажатие на картинку откроет страницу вне игры.");
  text("Paid", "Thank you! Your bonus is in your purse.", "Спасибо! Бонус уже в кошельке.");
}
