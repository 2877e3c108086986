/*
 * Adds two lobby windows: one lists what a rental's end took away, the other offers a weapon and a
 * piece of armour once a trial is over. Each builder puts a controller part on the lobby's root,
 * builds a window on a screen of its own, and hands the widgets to the controller's fields.
 * Buttons reach the controller by method names given as text, so renaming a method there means
 * changing the text here too.
 */
#include <string>
#include <vector>

#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/market/Words.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/text/Text.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "market/rentals/EndRentUI.h"
#include "market/rentals/TemporalProductEndTimeWindow.h"

/// The windows that tell of what has run out.

namespace {

void AddEndOfRent(LobbyScreen& lobby) {
  EndRentUI& ended = AddPart<EndRentUI>(lobby.root, "rentals");
  ended.holder = lobby.AddScreen("end of rent", 145);
  Window window = AddLobbyWindow(*ended.holder, Term("Market/RentEnded"), {720, 480});
  Button& ok = AddButton(window.content.CutBottom(64).Middle({260, 64}), Term("Lobby/Ok"), ButtonLook::Main);
  // The button and the window's cross end in the same call, so both ways out behave alike.
  for (Button* button : {&ok, &window.close}) Bind(*button, ended, "Hide");

  const List list = AddList(window.content, 144);
  ended.grid = list.grid;
  // The one row built here is the example for the list. Picture and icon take its sides, the title
  // the top 52 of what is left, and the description the rest, so the order of the cuts is the
  // layout.
  ListRow row = AddRow(TemplateCell(list.grid));
  ProductUI& card = row.object.Add<ProductUI>();
  MakeButton(row.back);
  card.texture = AddImage(row.content.CutLeft(180));
  card.texture->keepsAspect = true;
  AddIcon(row.content.CutRight(40), "shop", Palette::Yellow);
  card.title = AddLabel(row.content.CutTop(52, 0), "", TextLook::Heading, Alignment::Left);
  card.description = AddLabel(row.content, "", TextLook::Small, Alignment::Left);
  ended.productUiExample = card;
}

// The kind completes the method names: "Weapon" binds the tile to ShowWeapon and its button to
// BuyWeapon. The id names both the picture and the product in the answer.
TemporalProductOffer AddOffer(const Area& area, TemporalProductEndTimeWindow& window, const std::string& id,
                              const char* kind) {
  const PictureTile tile = AddTile(area, "", Palette::Blue, "AtlasShopGuns/" + id, 72);
  Bind(tile.button, window, Join("Show", kind));
  // The tick and the buy button lie on the same foot and would overlap if both were shown, so both
  // groups are handed back.
  Widget& owned = AddGroup(tile.foot, "owned");
  AddIcon(Inside(owned).Inset(8), "check", Palette::White);
  Widget& buy = AddGroup(tile.foot, "buy");
  Button& button = Bind(AddButton(Inside(buy), "", ButtonLook::Main), window, Join("Buy", kind));
  // The values go by position. The last two are both widgets, so swapping them would still
  // compile.
  return {id, AddPriceTag(FaceOf(button).Middle({170, 40}), PriceLook::Cash).amount, tile.name, buy, owned};
}

void AddEndOfTrial(LobbyScreen& lobby) {
  auto& offers = AddPart<TemporalProductEndTimeWindow>(lobby.root, "trials");
  offers.window = lobby.AddScreen("end of trial", 142);
  Window window = AddLobbyWindow(*offers.window, Term("Market/TrialEnded"), {680, 500});
  Bind(window.close, offers, "HideWindow");
  AddLabel(window.content.CutTop(44), Term("Market/KeepForGood"));
  const std::vector<Area> halves = window.content.Columns(2, 20);
  offers.weapon = AddOffer(halves[0], offers, "Weapon_Smg01", "Weapon");
  offers.armor = AddOffer(halves[1], offers, "Armor_Body01", "Armor");
}

}  // namespace

LOBBY_PIECE(11) {
  AddEndOfRent(lobby);
  AddEndOfTrial(lobby);
}
