/*
 * Fills the small panel that describes one product: localized texts, rarity and perk first, then
 * rows of figures whose bars are marked against what the player has equipped. The subclasses call
 * the base SetInfo before their own work, because it stores currentProduct, which Rival and TermOf
 * read. Their figures come as ProductStats lists, and ShowRows turns these into row elements. The
 * clothes panel has no rows and dresses a copied figure instead.
 */
#include "market/stats/MarketMiniInfoPanel.h"

#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductComsumable.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "catalogue/products/ProductWearable.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGrapichInitialisation.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/GameLayers.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/previews/Exhibits.h"
#include "market/previews/RotationObject.h"
#include "market/shop/MarketTexts.h"
#include "market/stats/ProductStats.h"

DESCRIBE(MarketMiniInfoPanel, InfoElementHandler) {
  FIELD(title);
  FIELD(description);
  FIELD(productTypeName);
  FIELD(rareType);
  // The perk label and icon are used untested once this object is set, so the three belong
  // together.
  FIELD(perkDestriptionGO);
  FIELD(perkDestription);
  FIELD(perkIcon);
  FIELD(rowsCard);
  FIELD(cardMargin);
}

DESCRIBE(MarketSkinMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketComsumableTextMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketProductInDevelopmentMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketGunMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketComsumableMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketHealthAndBoostPackMiniInfoPanel, MarketMiniInfoPanel) {}
DESCRIBE(MarketArmorMiniInfoPanel, MarketMiniInfoPanel) { FIELD(brockenBG).Required(); }

DESCRIBE(MarketWearableMiniInfoPanel, MarketMiniInfoPanel) {
  FIELD(brockenBG).Required();
  FIELD(additinalInfo);
}

DESCRIBE(MarketClothesMiniInfoPanel, MarketMiniInfoPanel) {
  FIELD(marketPlayerHolder).Required();
  FIELD(rotationObject).Required();
  FIELD(scale);
  FIELD(roatation);
  FIELD(position);
}

void MarketMiniInfoPanel::SetInfo(Product& product) {
  // Has to come first: the term lookup, the rarity and the perk below all read currentProduct, not
  // the parameter.
  currentProduct = product;
  if (title) title->text = ScriptLocalization::GetOr(TermOf("_title"), NoPanelText);
  if (description) description->text = ScriptLocalization::Get(TermOf("_info"));
  if (productTypeName) productTypeName->text = product.GetProductTypeName();
  if (rareType) SetRare();
  if (perkDestriptionGO) SetPerkDestription();
}

// With an original id of Gun1 and the ending _title, the term is Market/Gun1_title.
std::string MarketMiniInfoPanel::TermOf(std::string_view ending) const {
  return Join("Market/", Product::OriginalId(currentProduct->id), ending);
}

void MarketMiniInfoPanel::SetRare() {
  rareType->color = RareColorOf(*currentProduct);
  rareType->text =
      ScriptLocalization::Get(Join("Market/RareType_", ZAVUtils::GetBestRareTypeInLastUpgraid(currentProduct)));
  // The cast also matches classes derived from ProductComsumable, unlike the exact test that
  // chooses the panel. Setting the state both ways lets one panel serve products of different
  // kinds in turn.
  rareType->object.SetActive(!dynamic_cast<ProductComsumable*>(currentProduct.Get()));
}

void MarketMiniInfoPanel::SetPerkDestription() {
  perkDestription->text = currentProduct->GetPerkDestription();
  perkIcon->sprite = currentProduct->perkIconID;
  // Products without a perk text hide the whole block, so the text must be set before this test.
  perkDestriptionGO->SetActive(!perkDestription->text.empty());
}

std::string MarketMiniInfoPanel::GetDeltaString(float a, float b) {
  // The plus is added by hand, while a minus comes with the number: 5 against 8 gives -3 after the
  // two spaces.
  return a == b ? "" : Join(a > b ? "  +" : "  ", a - b);
}

void MarketMiniInfoPanel::ShowRows(const ProductStats& stats, const RowLook& look, const ProductStats& rival) {
  // Rows of the product before go back first, otherwise the new ones would be added below them.
  ReturnAllInfoElements();
  for (const ProductStat& stat : stats) {
    // A stat with a fill gets the row with a bar; one without gets the plain row and passes 0 as
    // its fill.
    const auto row = AddinfoElement(stat.fill ? look.withBar : look.noBar, look.depth, stat.id, stat.text,
                                    stat.fill.value_or(0), stat.color);
    // Rows are paired by id and not by position, since the two lists can differ in length. A row
    // stays unmarked if the rival lacks that id or has no fill for it.
    const auto other = std::ranges::find(rival, stat.id, &ProductStat::id);
    if (row && other != rival.end() && other->fill) row->MarkDifferenceTo(*other->fill);
  }
  // The margin counts twice, above and below: rows of 100 with a margin of 14 make a card of 128.
  if (rowsCard) rowsCard->height = Rounded(HeightOfRows() + 2 * cardMargin);
}

Ref<Product> MarketMiniInfoPanel::Rival() const {
  // Vehicles are looked up by their equipped key, other products by their subcategory.
  if (currentProduct->IsVehicle()) return ProductConfig::GetEquipedProductByKey(currentProduct->GetEquipedKey());
  return MarketController::GetEquipedProduct(currentProduct->subCategoryName);
}

// --- With figures ---

void MarketGunMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  // Null if the equipped product is no weapon; the empty list then passed on leaves the bars
  // unmarked.
  const auto* rival = dynamic_cast<const ProductWeapon*>(Rival().Get());
  // The rival is listed in full so that it has the distance row even when it carries a sight. In
  // the short form that row would be missing, and a weapon without a sight would have nothing to
  // be compared with.
  ShowRows(WeaponStats(dynamic_cast<ProductWeapon&>(product), false), MiniRows,
           rival ? WeaponStats(*rival, true) : ProductStats());
}

void MarketArmorMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  brockenBG->SetActive(product.IsBroken());
  const auto* rival = dynamic_cast<const ProductWearable*>(Rival().Get());
  // The units differ without harm, because ShowRows takes just the id and the fill from the rival.
  ShowRows(WearableStats(dynamic_cast<ProductWearable&>(product), "%"), MiniRows,
           rival ? WearableStats(*rival, "") : ProductStats());
}

void MarketWearableMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  brockenBG->SetActive(product.IsBroken());
  if (additinalInfo) additinalInfo->text = ScriptLocalization::GetOr(TermOf("_additional_info"), NoPanelText);
  const auto* rival = dynamic_cast<const ProductWearable*>(Rival().Get());
  ShowRows(WearableStats(dynamic_cast<ProductWearable&>(product), ""), MiniRows,
           rival ? WearableStats(*rival, "") : ProductStats());
}

void MarketComsumableMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  // The usual row prefabs, but at depth 32 instead of 13, and with no rival to mark against.
  ShowRows(GrenadeStats(dynamic_cast<ProductComsumable&>(product)), {MiniRows.withBar, MiniRows.noBar, 32});
}

void MarketHealthAndBoostPackMiniInfoPanel::SetInfo(Product& product) {
  MarketMiniInfoPanel::SetInfo(product);
  // The reference cast throws std::bad_cast for a product of another class.
  ShowRows(MedkitStats(dynamic_cast<ProductConsumableCooldown&>(product)), MiniRows);
}

// --- On the figure ---

void MarketClothesMiniInfoPanel::SetInfo(Product& product) {
  // Tested before the base call, so another kind of product leaves the panel as it was.
  if (!dynamic_cast<ProductClothes*>(&product)) return;
  MarketMiniInfoPanel::SetInfo(product);
  TryOn(product);
}

void MarketClothesMiniInfoPanel::TryOn(Product& product) {
  // The figure is made on first use and kept for later calls.
  if (!_figure) Init();
  const Ref<WearableGraphicManager> wearableGraphicManager = _figure->FindBelow<WearableGraphicManager>(Among::All);
  if (!wearableGraphicManager) return;
  WearableGrapichInitialisation::InitByMarket(*wearableGraphicManager);
  // Wearables end here; what follows is for skins, which are applied through the preview of the
  // product.
  if (const auto* wearable = dynamic_cast<const ProductWearable*>(&product))
    return wearableGraphicManager->ShowGraphic(*wearable);
  wearableGraphicManager->ResetAll();  // clothes would hide a skin
  wearableGraphicManager->SetSkin(product.preview);
}

void MarketClothesMiniInfoPanel::Init() {
  _figure =
      Copy(*Resources::Load<SceneObject>("Prefabs/Lobby/MarketPlayerControllerNew"), {.parent = &*marketPlayerHolder});
  _figure->SetLocalEulerAngles(roatation);
  _figure->SetLocalPosition(position);
  // One factor for all three axes, so the figure keeps its proportions; the default is 250.
  _figure->SetLocalScale(Vector3::One * scale);
  ShowInInterface(*_figure, GameLayers::Interface);
  // The target is set before the object is switched on, so that it has something to turn from the
  // start.
  rotationObject->rotateObject = _figure;
  rotationObject->object.SetActive(true);
}
