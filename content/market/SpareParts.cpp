// Assembles one template that holds a sample of each spare tile, button and panel, wired like the
// real ones. A framed area is cut from the top into a strip of buttons and a row of tiles, and
// what remains goes to three columns of panels. Each builder puts the shop's parts on fresh
// objects and fills their fields with the widgets it has just made. The define stands above the
// includes so that the headers already see it.
#define CONTENT_PACK WORKSHOP_PACK

#include <vector>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/market/Panels.h"
#include "content/market/Words.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/maths/Vector.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "market/buying/BuyMessagePanel.h"
#include "market/buying/PriceTags.h"
#include "market/buying/RepairButtons.h"
#include "market/previews/SkinExport.h"
#include "market/shop/MarketProductButton.h"
#include "market/shop/ShopEntries.h"
#include "market/stats/AdditionalInfoPanels.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "market/stats/MarketProductInfo.h"
#include "market/stats/UIDiagram.h"

/// What the shop can show, though none of its screens asks for it. A copy below the open shop works.

namespace {

void AddSpareTiles(Area room) {
  const PictureTile paint = AddTile(room.CutLeft(170), "", Palette::Blue);
  auto& coat = paint.object.Add<MarketVehicleSkinButton>();
  coat.buttonPanel = paint.object.Add<Panel>();
  coat.widget = coat.background = paint.back;
  coat.title = paint.name;
  coat.texture = paint.picture;
  // The part gets the marker's sprite and not its object, so the object must be on for the sprite
  // to be able to show.
  paint.selected.SetActive(true);
  coat.selectedBG = paint.selected.Find<Sprite>();
  coat.boughtBackground = AddIcon(paint.foot, "check");

  const PictureTile offer = AddTile(room.CutLeft(170), "", Palette::Violet, "AtlasShopGuns/Weapon_Rifle02", 44);
  WeaponBox& box = offer.object.Add<WeaponBox>();
  box.productID = "Weapon_Rifle02";
  box.itemName = offer.name;
  box.textureWeapon = offer.picture;
  // Tick and buy button share the foot of the tile; the tick starts switched off.
  box.buttonEquiped = Off(AddIcon(offer.foot, "check")).object;
  Button& buy = Bind(AddButton(offer.foot, "", ButtonLook::Main), box, "BuyCurrentWeapon");
  box.buttonBuy = buy.object;
  const SimplePriceTag& price = AddSimplePrice(FaceOf(buy));
  box.Price = price.priceLabel;
  box.iconDollar = price.cashIcon;
  box.iconGold = price.goldIcon;
  // This part points at labels the box holds too: the price, and the tile's name as its count.
  // Text set through one part therefore replaces what the other has set.
  DoubleLablesInShop& doubled = offer.object.Add<DoubleLablesInShop>();
  doubled.price = price.priceLabel;
  doubled.count = offer.name;

  SkinsExporterPanel& skins = room.Add("skins").Add<SkinsExporterPanel>();
  skins.buttonsGrid = AddGrid(room, room.rect.height, 4);
  // The tile sits in the grid's template cell and serves as the example for the panel's buttons.
  const PictureTile skin = AddTile(TemplateCell(*skins.buttonsGrid), "", Palette::Key, "", 0);
  skins.buttonExample = skin.object.Add<SkinForExportButton>();
  skins.buttonExample->title = skin.name;
  skins.buttonExample->texture = skin.picture;
  skin.selected.SetActive(true);
  skins.buttonExample->selectedBG = skin.selected.Find<Sprite>();
}

void AddSpareButtons(const Area& area) {
  // All seven places are taken, so one more button needs a higher count here.
  const std::vector<Area> places = area.Columns(7);
  AddIconButton(places[0], "shop").object.Add<butShopFromGame>();
  AddIconButton(places[1], "rifle").object.Add<butShowShopGunsFromHero>();
  AddIconButton(places[2], "coin").object.Add<butDialogToShop>();
  // The action's object is named before the call, because the button inside takes over that name.
  BuildActionButton(places[3].Add("export").Add<MarketExportSkinButton>(), places[3].Size(), ButtonLook::Plain);
  // Field and button are neighbours but belong together: a click in place 5 calls Damage on this
  // part, which holds the input of place 4.
  MarketDamageButton& damage = places[4].Add("damage").Add<MarketDamageButton>();
  damage.uiInput = AddInput(places[4], "100");
  Bind(AddIconButton(places[5], "blast", ButtonLook::Danger), damage, "Damage");
  AddLabel(places[6], Term("Market/Broken")).object.Add<DieMessageInShop>();
}

void AddSparePanels(const Area& area) {
  const std::vector<Area> columns = area.Columns(3);
  const Area left = Inside(AddGroup(columns[0], "skin")), middle = Inside(AddGroup(columns[1], "wearable"));
  // The strip is cut from a copy, so the panel still gets the column at full height, with the
  // strip over its lowest 110. Cutting the column itself would make the result depend on the order
  // in which the arguments are evaluated.
  Area rest = BuildFullPanel(left.parent->Add<MarketSkinInfoPanel>(), left, Area(left).CutBottom(110));
  rest.Add("text").Add<MarketComsumableTextMiniInfoPanel>().description = AddLabel(rest, "");

  auto& wearable = middle.parent->Add<MarketWearableInfoPanel>();
  const std::vector<Area> cells = BuildFullPanel(wearable, middle, Area(middle).CutBottom(110)).CutTop(32).Columns(4);
  wearable.armorCount = AddLabel(cells[0], "");
  wearable.armorCountADD = AddLabel(cells[1], "");
  wearable.rareTypeSprite = AddIcon(cells[2], "RareType_Common");
  wearable.rareTypeLabel = AddLabel(cells[3], "");

  // A copy that shrinks with each cut, so diagram, level preview and rows follow one another
  // downwards.
  Area right = columns[2];
  right.parent->Add<EffectiveDistanceDiagram>().uiDiagram = AddDiagram(right.CutTop(170));
  auto& medkit = right.Add("medkit").Add<HealthPackAdditionaInfoPanel>();
  // The preview is a part on the medkit's own object, while its level button lies in the area cut
  // below the diagram.
  medkit.productPreview = medkit.object.Add<MarketMiniInfoPreview>();
  medkit.productPreview->marketUpgradeInfoButton = AddLevelPreview(right.CutTop(100), 100);
  medkit.infoElementsParent = right.CutTop(ShopRowSize.y).Add("rows");
}

}  // namespace

TEMPLATE("Market/SpareParts") {
  AddInterfacePanel(root, 140);  // between the shop's tiles and that of a coat of paint
  Area room(root, Vector2{980, 740});
  AddFrame(room, "panel", Palette::Ink);
  // The frame is already drawn at full size; only what follows keeps the margin. The panels come
  // last because they take all the height the two strips leave.
  room = room.Inset(16, 12);
  AddSpareButtons(room.CutTop(64));
  AddSpareTiles(room.CutTop(200));
  AddSparePanels(room);
}
