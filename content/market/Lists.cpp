/*
 * Builds the part of the shop that is browsed: the column of categories, the row of subcategories,
 * the tiles of products and supplies, and the buttons to buy, equip, tune and repair. Places are
 * found by cutting strips off areas, and the widgets made there are stored in fields of the
 * market's components. A list gets one example button or tile, built in its grid's template cell.
 * Marks for a product's state mostly start switched off, and the finished panels are hung on
 * shop.market.
 */
#include "content/Palette.h"
#include "content/hud/Words.h"
#include "content/market/Panels.h"
#include "content/market/Words.h"
#include "content/tutorial/Courses.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/layout/Grid.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/PriceTags.h"
#include "market/buying/RepairButtons.h"
#include "market/rentals/EndRentUI.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketPanel.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/stats/MarketProductInfo.h"

namespace {

constexpr Vector2 TileCell{176, 194};
// AddFolders and AddTileList both place their parts by these, so that column, tabs and tiles stay
// clear of one another when one size changes.
constexpr float CategoryWidth = 112, TabWidth = 96, TabsHeight = 84, ListHeight = 586;

// --- Folders ---

template <typename Kind>
Kind& AddFolderButton(const Area& cell, const Color& chosen, float iconSize) {
  // Serves categories and tabs alike. The plain and the chosen card fill the same room, so the
  // later one covers the other while it shows. The title takes the lowest 22, and the icon is
  // centred in what that leaves.
  Widget& widget = AddGroup(cell, "folder");
  Kind& button = widget.object.Add<Kind>();
  Area room = Inside(widget).Inset(3);
  button.widget = widget;
  button.background = button.notSelectedBG = AddFrame(room, "card", Palette::Card);
  button.selectedBG = AddFrame(room, "card", chosen);
  room = room.Inset(3, 6);
  button.title = AddHudLabel(room.CutBottom(22, 0), "", 17);
  button.icon = AddIcon(room.Middle({iconSize, iconSize}), "star");
  button.notSelectedAlpha = 0.75f;
  MakeButton(widget).target = button.title;
  return button;
}

// Adds a clipped layer with a grid to the area and ties it to the market. The layout of the grid
// comes in as a plain function pointer, so a lambda passed for it must not capture anything.
template <typename Kind>
Kind& AddFolderPanel(const ShopScreen& shop, const Area& area, const char* name, Grid& (*addGrid)(const Area&)) {
  SceneObject& object = AddLayer(*area.parent, name, ShopDepth::List);
  Kind& panel = object.Add<Kind>();
  panel.marketControllerUI = shop.market;
  panel.panel = object.Find<Panel>();
  panel.panel->clipSize = area.Size();
  panel.buttonsGrid = addGrid({object, area.Size()});
  panel.buttonsGrid->sortsByName = true;
  return panel;
}

// Offsets lead from the upper left corner of the side to the middle of a part. The column is 112
// wide, so 8 + 56 keeps it 8 from the edge, and it hangs from -84 down to -670. The tabs take 5 x
// 96 = 480, from 10 to 490, and end at -80, which is 4 above the column.
void AddFolders(const ShopScreen& shop) {
  const Area column = Pinned(shop.root, shop.side, {0, 1}, {8 + CategoryWidth / 2, -TabsHeight - ListHeight / 2},
                             {CategoryWidth, ListHeight});
  auto& categories = AddFolderPanel<MarketCategoriesPanel>(shop, column, "categories",
                                                           [](const Area& area) -> Grid& { return AddGrid(area, 97); });
  // The cell is widened by 3, and the inset of 3 in AddFolderButton takes that back: the card
  // fills the cell, while the button itself reaches into the gap around it.
  categories.buttonExample =
      AddFolderButton<MarketCategoryButton>(TemplateCell(*categories.buttonsGrid).Inset(-3), Palette::Blue, 48);
  shop.market.categoriesPanel = categories;

  const Area row = Pinned(shop.root, shop.side, {0, 1}, {10 + 2.5f * TabWidth, -44}, {5 * TabWidth, 72});
  auto& tabs = AddFolderPanel<MarketSubcategoriesPanel>(shop, row, "subcategories",
                                                        [](const Area& area) -> Grid& { return AddGrid(area, 72, 5); });
  tabs.normalButtonWight = TabWidth;
  // Widened by 4 against the same inset of 3, so the card of a tab stands out over its cell by 1
  // on each side.
  tabs.buttonExample =
      AddFolderButton<MarketSubcategoryButton>(TemplateCell(*tabs.buttonsGrid).Inset(-4), Palette::Orange, 32);
  shop.market.subcategoriesPanel = tabs;
}

// --- A tile ---

SceneObject& AddState(const Area& foot, const Caption& text, const Color& color) {
  // AddChip answers the label. Its parent is the chip as a whole, and that is what is switched off
  // and answered, or the coloured ground would stay without its text.
  return Off(*AddChip(foot, text, color).object.Parent());
}

// The states of the foot share one place, so two of them shown together would cover each other.
// They start off, and the price is what a new tile has there.
void AddStates(MarketProductButton& tile, const Area& foot, Area top) {
  tile.normalBG = foot.Add("for sale");
  tile.priceTag = AddMarketPrice(foot);
  tile.purchasedBG = AddState(foot, Term("Market/Owned"), Palette::Card);
  tile.equippedBG = AddState(foot, Term("Market/Equipped"), Palette::DarkGreen);
  tile.rentedProductBG = AddState(foot, Term("Market/Rented"), Palette::Card);
  tile.rentedProductEquippedBG = AddState(foot, Term("Market/RentedAndEquipped"), Palette::DarkGreen);
  tile.brokenBG = AddState(foot, Term("Market/Broken"), Palette::Red);
  tile.inDevelopmentBG = AddState(foot, Term("Market/Soon"), Palette::Key);
  tile.consumablePurchasedBG = Off(AddIcon(top.CutLeft(24), "bag", Palette::Ink)).object;
}

// Cuts two strips off the top of the picture and one off its foot. Most tags are then cut from a
// copy of their strip, so that one does not shorten the room of the next. The price of this is
// that tags at the same end overlap, as the timer and the level chip do at the upper left.
void AddTags(MarketProductButton& tile, Area picture) {
  Area top = picture.CutTop(24, 2), second = picture.CutTop(24), foot = picture.CutBottom(24);
  tile.countLabel = AddHudLabel(Area(foot).CutRight(60), "", 21, Palette::White, Alignment::Right);
  tile.saleTagLabel = AddChip(Area(second).CutLeft(62), "", Palette::Red);
  tile.saleTag = Off(*tile.saleTagLabel->object.Parent());
  tile.newTag = AddState(Area(foot).CutLeft(72), Term("Market/New"), Palette::Pink);
  tile.bestPriceTag = AddState(Area(second).CutRight(84), Term("Market/BestPrice"), Palette::Orange);
  tile.uniqueRentedProductLebel = Off(AddHudLabel(foot, Term("Market/NotSold"), 15));

  Label& time = AddChip(Area(top).CutLeft(96), "", Palette::Ink.WithAlpha(0.8f));
  // The component sits on the chip and not on the label, so that switching it off takes the ground
  // away together with the time.
  tile.rentedProductTimer = Off(time.object.Parent()->Add<RentedProductTimer>());
  tile.rentedProductTimer->timer = time;
  Label& levels = AddChip(Area(top).CutLeft(52), "", Palette::Ink.WithAlpha(0.8f));
  tile.upgradeIndicator = levels.object.Parent()->Add<MarketProductIndicator>();
  tile.upgradeIndicator->_countUpgraid = levels;
  tile.upgradeIndicator->fill = AddFrame(Inside(levels).Inset(-6, -1), "card_outline");

  Sprite& more = AddIcon(top.CutRight(30).Middle({30, 30}), "round", Palette::Ink.WithAlpha(0.8f));
  more.object.name = "more";
  more.depth = AddIcon(Inside(more).Inset(4), "search").depth = 1;  // over the name, or the tile would take its touches
  tile.infoButton = Bind(MakeButton(more), tile, "ShowInfoPanel");
  GiveThumbRoom(more.object, {-1, -1}, 60);  // who means the tile does not meet it
}

// Starts from the general tile of AddTile and gives its parts to the MarketProductButton. The
// order matters from the picture on: the name's room and the gauge are cut off first, and the
// states and tags then share what is left.
MarketProductButton& AddProductTile(const Area& cell) {
  const PictureTile parts = AddTile(cell, "", Palette::Key, "", 28);
  MarketProductButton& tile = parts.object.Add<MarketProductButton>();
  tile.buttonPanel = parts.object.Add<Panel>();
  tile.widget = tile.background = parts.back;
  tile.title = parts.name;
  parts.button.target = parts.name;  // the background has the colour of the rarity
  parts.name.effect = TextEffect::Outline;
  parts.name.effectColor = Palette::Ink;
  parts.name.depth = 1;  // over the shade of what is locked
  AddSecondLine(parts.name);
  parts.selected.SetActive(true);
  tile.selectedBG = parts.selected.Find<Sprite>();
  tile.selectedBG->color = Palette::White;
  tile.selectedBG->width += 4;
  tile.selectedBG->height += 4;
  tile.texture = parts.picture;
  const Vector3 middle = parts.picture.object.LocalPosition();
  // Both settings keep the place that AddTile gave the picture and differ in size: 150 x 100 for
  // weapons, 136 x 100 for the rest.
  tile.weaponTextureSettings = {middle, {}, {150, 100}};
  tile.normalTextureSettings = {middle, {}, {136, 100}};

  Area picture = Inside(parts.back).Inset(9);
  picture.CutBottom(62, 0);
  // After a strip of 14, a gap of -11 takes just 3 off the picture, so the gauge lies over its
  // lower edge.
  tile.durabilityBar = AddGauge(picture.CutBottom(14, -11).Inset(14, 0), Palette::White);
  tile.durabilityObject = tile.durabilityBar->object.Parent();
  tile.durabilityBarNormalColorID = "CompareGreen";
  tile.durabilityBarBrokenColorID = "BrokenRed";
  // Cut from a copy, since AddTags takes its strips from the same picture. The bag therefore
  // shares the upper left corner with the timer and the level chip.
  AddStates(tile, parts.foot, Area(picture).CutTop(24));
  AddTags(tile, picture);

  // Shade, padlock and notice hang on one object, so the lock is shown or hidden with a single
  // switch. The notice takes the rect of the foot and so covers the price.
  tile.blockObject = SceneObject::Create("lock", &parts.object);
  AddFrame({*tile.blockObject, Inside(parts.back).rect}, "panel", Palette::Ink.WithAlpha(0.45f));
  AddIcon(Area(*tile.blockObject, picture.rect).Middle({46, 46}), "lock");
  tile.blockLabel = AddChip({*tile.blockObject, parts.foot.rect}, "", Palette::Ink);
  tile.blockedTextureAlpha = 0.6f;
  AddProductMark(tile);
  return tile;
}

// --- The lists ---

/// As wide as four tiles: what a screen has no room for stays empty.
List AddTileList(const ShopScreen& shop, MarketPanel& panel) {
  // 4 x 176 + 18 makes 722. The left edge lies at 112 + 20 = 132, which is 12 beyond the end of
  // the category column at 120.
  constexpr Vector2 size{4 * TileCell.x + 18, ListHeight};
  AddInterfacePanel(panel.object, ShopDepth::List);
  const List list = AddList(
      Pinned(panel.object, shop.side, {0, 1}, {CategoryWidth + 20 + size.x / 2, -TabsHeight - size.y / 2}, size),
      TileCell.y, 4);
  // The view lets go of its bar before the bar is switched off.
  list.view.verticalBar = nullptr;
  Off(list.bar);
  list.grid.sortsByName = true;
  panel.marketControllerUI = shop.market;
  panel.panel = list.view.object.Find<Panel>();
  // A little wider than the list, so that what stands out at the sides of a tile is not cut off.
  panel.panel->clipSize = panel.panel->clipSize + Vector2{12, 0};
  panel.buttonsGrid = list.grid;
  panel.buttonExample = AddProductTile(TemplateCell(list.grid).Inset(1));
  // The market keeps a list of the grids that hold tiles. A further grid has to be added here as
  // well, as AddProducts does with its copies.
  shop.market.productGrids.push_back(list.grid);
  return list;
}

void AddProducts(const ShopScreen& shop) {
  MarketProductsPanel& products = AddPart<MarketProductsPanel>(shop.root, "products");
  products.scrollView = AddTileList(shop, products).view;
  // Moved right by half the category column, to stand in the middle of what the column leaves
  // free.
  Area empty = Pinned(products.object, shop.side, {0.5f, 0.5f}, {CategoryWidth / 2, 20}, {320, 170});
  products.emptyNotice = Off(*empty.parent);
  AddIcon(empty.CutTop(96), "clock", Palette::Key);
  AddLabel(empty, Term("Market/NothingYet")).color = Palette::QuietText;
  shop.market.productsPanel = products;

  // Takes the same place as the products, so the two must not be on together. This one starts off.
  MarketSuppliesPanel& supplies = Off(AddPart<MarketSuppliesPanel>(shop.root, "supplies"));
  // The three grids below are copied from this list's own once AddTileList has set it up. They are
  // children of the same view, so they scroll as one.
  const List list = AddTileList(shop, supplies);
  supplies.scrollView = list.view;
  // In one place, since a folder has only one kind.
  for (Ref<Grid>* kind : {&supplies.grenadesGrid, &supplies.medKitGrid, &supplies.boostsGrid})
    shop.market.productGrids.push_back(*kind = Copy(list.grid, {.parent = &list.view.object}));
  shop.market.suppliesPanel = supplies;
}

// --- The buttons ---

MarketFixAllButton& AddFixAllButton(const Area& area) {
  // The component sits on a holder around the button, so switching it off at the end hides the
  // button with its caption and prices.
  Widget& holder = AddGroup(area, "repair all");
  MarketFixAllButton& fix = holder.object.Add<MarketFixAllButton>();
  fix.holder = holder;
  Button& button = Bind(AddButton(Inside(holder), ""), fix, "OnClick");
  button.object.name = "repair all";
  Grid& lines = AddStack(FaceOf(button), {0, 24});
  // The caption and both prices are built on the same line, and the stack sets them one below the
  // other: 3 x 24 = 72 fits into the height of 80.
  const Area line(lines.object, Vector2{area.rect.width - 10, 24});
  AddHudLabel(line, Term("Market/RepairAll"), 17);
  fix.cashFixPrice = AddSimplePrice(line);
  fix.goldFixPrice = AddSimplePrice(line);
  return Off(fix);
}

void AddMainButtons(const ShopScreen& shop) {
  const Area row = Pinned(shop.root, shop.side, {0.5f, 0}, {CategoryWidth / 2 + 4, 50}, {340, 80});
  Grid& grid = AddStack(row, {175, 0});
  MarketMainButtons& buttons = row.parent->Add<MarketMainButtons>();
  buttons.grid = grid;
  buttons.buyButton = AddBuyButton({grid.object, row.Size()});
  buttons.buyButton->openAdditionalInfoIoPress = true;
  buttons.equipButton = AddPart<MarketEquipButton>(grid.object, "equip");
  BuildActionButton(*buttons.equipButton, row.Size(), ButtonLook::Good);
  buttons.upgradeButton = AddPart<MarketVehicleUpgradeButton>(grid.object, "tune");
  BuildActionButton(*buttons.upgradeButton, row.Size(), ButtonLook::Plain);
  // Not part of the grid: it is pinned to the upper right of the stage, while the button that
  // repairs everything stands below the category column.
  buttons.fixButton = AddFixButton(Pinned(shop.root, shop.stage, {1, 1}, {-86, -128}, {144, 78}));
  buttons.fixAllButton =
      AddFixAllButton(Pinned(shop.root, shop.side, {0, 0}, {10 + CategoryWidth / 2, 50}, {CategoryWidth, 80}));
  shop.market.mainButtons = buttons;
}

}  // namespace

// Has to run before AddShopPanels, which writes into the productsPanel that AddProducts hangs on
// the market.
void AddShopLists(const ShopScreen& shop) {
  AddFolders(shop);
  AddProducts(shop);
  AddMainButtons(shop);
}
