// Lays out a header with one league and one rating, and below it a list with a tile for each
// catalogue entry that is on offer. The scene cuts the header off first and gives the rest to the
// list. Each helper builds widgets and stores them in the fields of a component, which then has
// them at hand to update.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/catalogue/Offer.h"
#include "content/ui/Ui.h"
#include "progression/levels/League.h"
#include "progression/levels/RatingManager.h"

/// "Products" shows all that is sold, and the widgets of leagues and ratings, which no screen of the game holds.
namespace {

// The rarity's number is the index into seven colours, so its values must stay within 0 to 6 and
// keep this order. A value of 3, for example, gives Violet.
Color ColorOfRarity(RareType rare) {
  using namespace Palette;
  return std::array{Key, Green, Blue, Violet, Orange, Red, Pink}[static_cast<int>(rare)];
}

void AddProductTile(const Area& area, const Offer& offer) {
  const PictureTile tile = AddTile(area, Term("Market/" + offer.id + "_title"), ColorOfRarity(offer.rare),
                                   "AtlasShopGuns/" + offer.Model(), 26);
  AddPriceTag(tile.foot, offer.cost.money == MoneyType::Gold ? PriceLook::Coins : PriceLook::Cash,
              ToText(offer.cost.amount));
  LeagueAvailableProduct& product = tile.object.Add<LeagueAvailableProduct>();
  product.productName = tile.name;
  product.productTexture = tile.picture;
  Bind(tile.button, product, "ShowProduct");
}

void AddLeague(Area area) {
  LeagueElement& league = area.Add("league").Add<LeagueElement>();
  league.backGround = AddFrame(area, "panel", Palette::Card);
  league.curLeagueBackground = AddFrame(area, "outline", Palette::Yellow);
  // Both backgrounds take the full area, so the inset for the cup and the name has to come after
  // them.
  area = area.Inset(10);
  league.iconCup = AddImage(area.CutLeft(56), "LigasIcons/GoldLeague");
  league.iconCup->keepsAspect = true;
  league.nameCup = AddLabel(area, Term("Game_Common/GoldLeague"), TextLook::Heading);
}

void AddRating(const Area& area) {
  RatingUI& rating = area.Add("rating").Add<RatingUI>();
  Area room = AddCard(area).Inset(6);
  AddIcon(room.CutLeft(44), "medal", Palette::Yellow);
  rating.ratingGroupLabel = AddLabel(room.CutLeft(40), "", TextLook::Heading);
  // Cuts from the right run inward: the rating text takes the outer 130 and the ring the 44 beside
  // it.
  rating.ratingLabel = AddLabel(room.CutRight(130), "");
  rating.ratingBar = AddRing(room.CutRight(44), Palette::Green);
}

}  // namespace

SCENE("Products") {
  Area screen = AtScreen(AddInterface(Palette::Ink), Side::Middle, Side::Middle, {980, 720});
  const std::vector<Area> head = screen.CutTop(76).Columns(2);
  AddLeague(head[0]);
  AddRating(head[1]);
  const List list = AddList(screen, 200, 5);
  for (const CatalogueEntry& entry : Catalogue::All())
    if (entry.offer.cost.isOffered) AddProductTile(NextCell(list.grid), entry.offer);
}
