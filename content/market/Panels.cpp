/*
 * Builds what the shop tells about a product: the stages for models, cars and dressed figures, the
 * cards over them, the window of details, and the panels that compare levels. The builders make a
 * component for each kind of product, mostly switched off, and store it in the controller that
 * holds that group. Card, page and figure come from shared helpers, written as templates where
 * different types have the same fields. The parts are linked through shop.market, whose
 * productsPanel has to be there before AddShopPanels is called.
 */
#include "content/market/Panels.h"

#include <array>

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/combatants/Wardrobe.h"
#include "content/figures/human/Human.h"
#include "content/hud/Words.h"
#include "content/market/Words.h"
#include "content/picture/Build.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/animation/Animator.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Shapes.h"
#include "engine/maths/Vector.h"
#include "engine/picture/Material.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Tweener.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/GameLayers.h"
#include "market/buying/BuyMessagePanel.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/RepairButtons.h"
#include "market/buying/UpgradeLevels.h"
#include "market/previews/CarInShopManager.h"
#include "market/previews/Exhibits.h"
#include "market/previews/MarketPreviewController.h"
#include "market/previews/RotationObject.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductsPanel.h"
#include "market/stats/AdditionalInfoPanels.h"
#include "market/stats/InfoPanelChoice.h"
#include "market/stats/MarketMiniInfoPanel.h"
#include "market/stats/MarketProductInfo.h"
#include "market/stats/UIDiagram.h"
#include "market/stats/VehiclePanels.h"

namespace {

constexpr float PanelWidth = 476;

/// It ends where its rows do. The edge that stays is the lower one for 0, and the upper one for 1.
Sprite& AddRowsCard(MarketMiniInfoPanel& panel, const Area& area, float fixedEdge, const Color& color) {
  // The pivot goes from the middle to the edge that stays, and the card is moved along so that it
  // does not jump. With a height of 200 and a fixedEdge of 0 the position goes down by 100, to the
  // lower edge; a change of height then shows at the top.
  Sprite& card = AddFrame(area, "panel", color);
  card.pivot.y = fixedEdge;
  card.object.SetLocalPosition(card.object.LocalPosition() + Vector3{0, (fixedEdge - 0.5f) * area.rect.height, 0});
  panel.rowsCard = card;
  panel.infoElementsParent = area.Add("rows");
  // Ties the rows to the card's upper edge, wherever that moves. Their origin lies one margin and
  // half a row below it, which is the middle of the first row. BuildVehiclePanel counts on that.
  Anchors& anchors = panel.infoElementsParent->Add<Anchors>();
  anchors.target = card.object;
  anchors.top = {1, -panel.cardMargin - ShopRowSize.y / 2};
  return card;
}

// Icon and text share a group, so that perkDestriptionGO hides both at once and AddMiniPanel can
// move them as one.
void AddPerk(MarketMiniInfoPanel& panel, const Area& area) {
  Area room = Inside(AddGroup(area, "perk"));
  panel.perkDestriptionGO = room.parent;
  panel.perkIcon = AddIcon(room.CutLeft(24, 8), "star", Palette::Yellow);
  panel.perkDestription = AddHudLabel(room, "", 19, Palette::Yellow, Alignment::Left);
}

// --- On the stage ---

/// The name above the model, and a card below it: for so many rows, or without any for the description.
template <typename T>
T& AddMiniPanel(const ShopScreen& shop, SceneObject& parent, const char* name, int rows) {
  T& panel = Off(AddPart<T>(parent, name));
  Area head = Pinned(panel.object, shop.stage, {0, 1}, {194, -126}, {340, 76});
  panel.title = AddHudLabel(head.CutTop(46, 0), "", 40, Palette::White, Alignment::Left);
  head = head.CutLeft(300);
  AddFrame(head, "pill", Palette::Ink.WithAlpha(0.8f));
  head = head.Inset(14, 0);
  panel.rareType = AddHudLabel(head.CutRight(136, 4), "", 20, Palette::White, Alignment::Right);
  panel.productTypeName = AddHudLabel(head, "", 20, Palette::QuietText, Alignment::Left);

  const Color cardColor = Palette::Ink.WithAlpha(0.8f);
  // The extra 34 are the perk's 30 and its gap of 4. Placing the middle at 16 plus half the whole
  // keeps the lower edge 16 above the bottom of the stage for any number of rows. Without rows: 84
  // + 34 = 118, the middle at 75, the lower edge at 75 - 59 = 16.
  const float height = rows == 0 ? 84 : rows * ShopRowSize.y + 28;
  Area foot = Pinned(panel.object, shop.stage, {0.5f, 0}, {0, 16 + (height + 34) / 2}, {PanelWidth, height + 34});
  AddPerk(panel, foot.CutTop(30, 4).Inset(18, 0));
  if (rows == 0) {
    AddFrame(foot, "panel", cardColor);
    panel.description = AddLabel(foot.Inset(18, 10), "");
    return panel;
  }
  // The card changes at its upper edge, so the perk is tied to that edge, 4 above it. Left where
  // it was cut, it would be covered by a higher card and float over a lower one.
  Anchors& perk = panel.perkDestriptionGO->template Add<Anchors>();
  perk.target = AddRowsCard(panel, foot, 0, cardColor).object;
  perk.bottom = {1, 4};
  return panel;
}

SceneObject& AddBrokenSign(const ShopScreen& shop, SceneObject& parent) {
  return Off(*AddChip(shop.Showcase(parent).Middle({180, 34}), Term("Market/Broken"), Palette::Red).object.Parent());
}

// Two discs, given by middle and size. The first reaches from 0 down to -16, so a figure at the
// table's own height stands on it. The second spans -9 to -19 and is 20 wider, which leaves a
// bright rim of 10 around the first.
void AddPedestal(SceneObject& table, float width) {
  ShowInInterface(Add(table, {{0, -8, 0}, {width, 16, width}, Palette::Key, "Cylinder"}).object, GameLayers::Interface);
  ShowInInterface(Add(table, {{0, -14, 0}, {width + 20, 10, width + 20}, Palette::Cyan, "Cylinder", "Bright"}).object,
                  GameLayers::Interface);
}

// A room with a turntable and a pedestal for a dressed figure. The feet are counted from the
// middle of the room: -205 in a room 480 high is 35 above its lower edge. The scale also sets the
// pedestal: 215 makes it about 226 wide.
template <typename T>
T& AddFigurePanel(const ShopScreen& shop, SceneObject& parent, const char* name, float feet, float scale) {
  T& panel = Off(AddPart<T>(parent, name));
  const Area room = Pinned(panel.object, shop.stage, {0.5f, 0.5f}, {0, 0}, {500, 480});
  panel.marketPlayerHolder = AddTurntable(room, 1, 9);
  panel.marketPlayerHolder->SetLocalPosition({0, feet, 0});
  AddPedestal(*panel.marketPlayerHolder, scale * 1.05f);
  panel.scale = scale;
  panel.roatation = {0, 200, 0};
  panel.rotationObject = Off(AddRotator(room, false));
  return panel;
}

void AddMiniPanels(const ShopScreen& shop) {
  MarketMiniProductInfo& info = AddPart<MarketMiniProductInfo>(shop.root, "figures");
  // The market and its products panel share this one object. The products panel must exist by now,
  // since its field is written here.
  shop.market.miniInfoPanel = shop.market.productsPanel->productMiniInfoPanel = info;
  info.gunMiniInfoPanel = AddMiniPanel<MarketGunMiniInfoPanel>(shop, info.object, "weapon", 6);
  info.comsumableMiniInfoPanel = AddMiniPanel<MarketComsumableMiniInfoPanel>(shop, info.object, "grenade", 4);
  info.healthPackAndBoostMiniInfoPanel =
      AddMiniPanel<MarketHealthAndBoostPackMiniInfoPanel>(shop, info.object, "medkit", 4);
  info.productInDevelopmentMiniInfoPanel =
      AddMiniPanel<MarketProductInDevelopmentMiniInfoPanel>(shop, info.object, "announced", 0);
  info.clothesMiniInfoPanel = AddFigurePanel<MarketClothesMiniInfoPanel>(shop, info.object, "clothes", -205, 215);

  auto& vest = AddMiniPanel<MarketArmorMiniInfoPanel>(shop, info.object, "vest", 4);
  vest.brockenBG = AddBrokenSign(shop, vest.object);
  info.armorMiniInfoPanel = vest;
  auto& helmet = AddMiniPanel<MarketWearableMiniInfoPanel>(shop, info.object, "helmet", 4);
  helmet.brockenBG = AddBrokenSign(shop, helmet.object);
  info.wearableMiniInfoPanel = helmet;
}

/// Beside each of the four rows stands what an upgrade makes of it.
std::array<Ref<Label>, 4> BuildVehiclePanel(const ShopScreen& shop, MarketVehicleMiniInfoPanel& panel) {
  // The labels stand at the right end of the rows. They are 24 high, so starting at -12 centres
  // the first on the rows' origin, and each further one lies one row lower.
  std::array<Ref<Label>, 4> values;
  for (int i = 0; i < 4; ++i)
    values[i] =
        AddHudLabel({*panel.infoElementsParent, Rect{ShopRowSize.x / 2 - 42, -12 - i * ShopRowSize.y, 42, 24}}, "", 18);
  // Rows 0 and 3 mean the same for cars and titans. Rows 1 and 2 do not, so the caller takes those
  // from the array that is returned.
  panel.speedCount = values[0];
  panel.strengthCount = values[3];
  panel.improvedTextColor = Palette::Green;
  const Area notice = Pinned(panel.object, shop.stage, {0.5f, 0}, {0, 204}, {260, 28});
  // Both notices take the same place, so at most one of them should be on.
  panel.notForRace = Off(*AddChip(notice, Term("Market/NotForRaces"), Palette::Orange).object.Parent());
  panel.onlyForTitans = Off(*AddChip(notice, Term("Market/OnlyForTitans"), Palette::Orange).object.Parent());
  return values;
}

// Three objects sit inside one another, each with its own task: the table turns, the car stage is
// switched on and off, and the inner one adds a fixed turn of 125 degrees that the other two do
// not disturb.
void AddCarStage(MarketPreviewController& preview, const Area& room) {
  SceneObject& table = AddTurntable(room, 82);
  table.SetLocalPosition({0, -130, 0});
  preview.carPreviewPoint = Off(SceneObject::Create("car stage", &table));
  SceneObject& turned = SceneObject::Create("turned", preview.carPreviewPoint.Get());
  turned.SetLocalEulerAngles({0, 125, 0});
  preview.cars = AddPart<CarInShopManager>(turned, "cars");
  preview.cars->previewMaterial = Resources::Load<Material>("Market/SeeThrough");
  // The floors start off and keep this order, so an index in shadows stands for a width: 0 for 3.4
  // and 3 for 5.8. Their tops lie at -0.1 + 0.08 = -0.02, just below the origin, so they do not
  // cut into what stands there.
  for (const float width : {3.4f, 5.2f, 5.5f, 5.8f}) {
    SceneObject& floor = Add(turned, {{0, -0.1f, 0}, {width, 0.16f, width}, Palette::Key, "Cylinder"}).object;
    ShowInInterface(floor, GameLayers::Interface);
    preview.cars->shadows.push_back(Off(floor));
  }
}

// Sets up a stage for models, one for cars and one for a figure. The car stage and the fitting
// room start off; the model stage does not.
void AddPreview(const ShopScreen& shop) {
  MarketPreviewController& preview = AddPart<MarketPreviewController>(shop.root, "preview");
  shop.market.previewController = preview;
  const Area room = shop.Showcase(preview.object);
  preview.shopPreviewObject = SceneObject::Create("model stage", &AddTurntable(room, 305));
  preview.shopPreviewObject->SetLocalEulerAngles({0, 85, 0});  // models come in showing their side
  preview.rotator = AddRotator(room, true);
  // The rotator gets the model stage and not the turntable below it, so it starts from the 85
  // degrees set above.
  preview.rotator->rotateObject = preview.shopPreviewObject;
  AddCarStage(preview, room);
  preview.fittingRoom = AddFigurePanel<MarketClothesMiniInfoPanel>(shop, preview.object, "fitting room", -128, 175);
  preview.namePanel = AddMiniPanel<MarketSkinMiniInfoPanel>(shop, preview.object, "name", 0);

  preview.carPanel = AddMiniPanel<MarketCarMiniInfoPanel>(shop, preview.object, "car", 4);
  const auto car = BuildVehiclePanel(shop, *preview.carPanel);
  preview.carPanel->accelerationCount = car[1];
  preview.carPanel->controlCount = car[2];
  preview.titanPanel = AddMiniPanel<MarketTitanMiniInfoPanel>(shop, preview.object, "titan", 4);
  const auto titan = BuildVehiclePanel(shop, *preview.titanPanel);
  preview.titanPanel->mainWeaponCount = titan[1];
  preview.titanPanel->secondWeaponCount = titan[2];
}

// --- The window ---

template <typename T>
T& AddPage(const Area& area, const char* name, MarketMiniInfoPreview& preview, int rows) {
  // The area is not cut for the caller, so pages built from the same room lie over one another.
  // They start off for that reason, and one at a time can be shown.
  Area room = Inside(Off(AddGroup(area, name)));
  T& page = room.parent->Add<T>();
  page.productPreview = preview;
  page.description = AddLabel(room.CutTop(56, 8), "", TextLook::Body, Alignment::Left);
  // Has to come before AddRowsCard, which places the rows by it. The 20 in the card's height are
  // this margin above and below. The upper edge is the one that stays, as the description stands
  // right over it.
  page.cardMargin = 10;
  AddRowsCard(page, room.CutTop(rows * ShopRowSize.y + 20, 10), 1, Palette::Card);
  // Decided while compiling, so the other page types need no uiDiagram. Melee weapons use the same
  // type as guns and get a diagram too.
  if constexpr (std::is_same_v<T, WeaponAdditionaInfoPanel>) page.uiDiagram = AddDiagram(room.CutTop(190));
  return page;
}

ProductUpdradesUI& AddLevelRow(const Area& area) {
  Grid& grid = AddStack(area, {54, 0});
  ProductUpdradesUI& row = grid.object.Add<ProductUpdradesUI>();
  row.upgradesGrid = grid;
  // The holder is switched off and not the pip itself, so a copy placed elsewhere shows without
  // being switched on.
  const Area pip = Inside(AddGroup({Off(area.Add("template")), Vector2{48, 24}}, "level"));
  MarketProductUpgradeIndicator& level = pip.parent->Add<MarketProductUpgradeIndicator>();
  level.fill = AddFrame(pip, "card");
  level.outline = AddFrame(pip, "card_outline");
  auto pulse = FadeTo(level.fill->object, 0.7f, 0.6f);
  pulse.loop = true;
  level.animator = Animate(level.object, {pulse});
  // The pulse loops once it runs, but it starts disabled, so a level stays still until its
  // animator is enabled.
  level.animator->SetEnabled(false);
  row.upgradeIndicator = level;
  return row;
}

void AddInfoWindow(const ShopScreen& shop) {
  auto& container = AddPart<MarketProductAdditionalInfoContainer>(shop.root, "details");
  // Reads the miniInfoPanel that AddMiniPanels stored, just as covered below needs the controller
  // from AddPreview.
  shop.market.additionalInfoContainer = shop.market.miniInfoPanel->productAdditionalInfoContainer = container;
  // The container stays outside its window. It is still active while the window is off, and the
  // close button can be bound to it.
  SceneObject& window = Off(AddLayer(container.object, "details window", ShopDepth::Window));
  container.window = window;
  container.covered = {shop.market.previewController->object};
  // The collider makes the cover catch touches that would otherwise reach the lists under it.
  shop.CoverSide(window).FitCollider();
  MarketMiniInfoPreview& preview = window.Add<MarketMiniInfoPreview>();
  preview.marketUpgradeInfoButton = AddLevelPreview(shop.Showcase(window), 458);

  Area room = Pinned(window, shop.side, {0.5f, 0.5f}, {0, 0}, {PanelWidth, 740});
  Area head = room.CutTop(56, 6);
  Button& close = Bind(AddIconButton(head.CutRight(60), "close", ButtonLook::Danger), container, "Hide");
  close.object.name = "close details";
  GiveThumbRoom(close.object);
  container.productUpdradesUI = AddLevelRow(head.CutRight(160));
  // Takes what the close button and the level row leave of the head. There is one title for the
  // pages, and titled gives it to each page passed through it.
  Label& title = AddLabel(head, "", TextLook::Heading, Alignment::Left);
  Area foot = room.CutBottom(80);
  container.marketFixButton = AddFixButton(foot.CutLeft(150));
  container.marketBuyButton = AddBuyButton(foot);

  const auto titled = [&](AdditionalInfoPanel& page) {
    page.title = title;
    return Ref(page);
  };
  container.weaponAdditionaInfoPanel = titled(AddPage<WeaponAdditionaInfoPanel>(room, "gun", preview, 7));
  // The same type as the page for guns, with 2 rows instead of 7.
  container.meleeWeaponAdditionaInfoPanel = titled(AddPage<WeaponAdditionaInfoPanel>(room, "melee", preview, 2));
  container.armorAdditionaInfoPanel = titled(AddPage<ArmorAdditionaInfoPanel>(room, "armour", preview, 4));
  container.grenadesAdditionalInfoPanel = titled(AddPage<GrenadesAdditionalInfoPanel>(room, "grenade", preview, 4));
  container.boostAdditionaInfoPanel = titled(AddPage<BoostAdditionaInfoPanel>(room, "medkit", preview, 4));
  container.clothesAdditionaInfoPanel =
      AddFigurePanel<MarketClothesAdditionaInfoPanel>(shop, window, "clothes", -205, 215);
  // The field has a more general type, hence the cast to reach marketPlayerHolder. As a cast to a
  // reference, it throws std::bad_cast if another kind of panel is stored there.
  container.clothesAdditionaInfoPanel->miniInfoPlayerHolder =
      dynamic_cast<MarketClothesMiniInfoPanel&>(*shop.market.miniInfoPanel->clothesMiniInfoPanel).marketPlayerHolder;
}

// --- The panels that compare levels ---

void AddFullPanels(const ShopScreen& shop) {
  // The panels are laid over one place and start off. The room variable is shared by the two
  // lambdas: add sets it to what its panel has left, and row cuts the next line from it. The rows
  // of a panel must therefore be made before the next call of add.
  SceneObject& layer = AddLayer(shop.root, "comparisons", ShopDepth::Window);
  const Area place = Pinned(layer, shop.side, {0.5f, 0.5f}, {0, 40}, {PanelWidth, 520});
  MarketProductInfo& info = place.parent->Add<MarketProductInfo>();
  shop.market.productsPanel->productInfoPanel = info;
  Area room = place;
  // The type comes in as a type_identity value, because a lambda's template parameter cannot be
  // named plainly in a call.
  const auto add = [&]<typename T>(std::type_identity<T>, const char* name) -> T& {
    room = Inside(Off(AddGroup(place, name)));
    T& panel = room.parent->template Add<T>();
    shop.CoverSide(*room.parent, 700, 55).FitCollider();
    // Cut from a copy, so that the head is still whole for BuildFullPanel, whose title leaves 64
    // free on each side for this button of 60.
    Bind(AddIconButton(Area(room).CutTop(56).CutRight(60), "close", ButtonLook::Danger), info, "HideInfoPanelButton");
    room = BuildFullPanel(panel, room, Pinned(*room.parent, shop.stage, {0.5f, 0}, {0, 100}, {PanelWidth, 110}));
    return panel;
  };
  const auto row = [&](const char* id, bool hasBar = true) {
    return Ref(AddShopRow(room.CutTop(ShopRowSize.y, 0), id, hasBar));
  };

  auto& gun = add(std::type_identity<MarketGunInfoPanel>(), "gun");
  gun.efficiencyInfo = row("Efficiency");
  gun.fireRateInfo = row("Firerate");
  gun.spreadInfo = row("Stability");
  gun.durabilityInfo = row("Durability");
  gun.ammoInfo = row("AmmoCapacity", false);
  info.gunInfoPanel = gun;
  auto& armor = add(std::type_identity<MarketArmorInfoPanel>(), "armour");
  armor.armorInfo = row("Protection");
  armor.durabilityInfo = row("Durability");
  info.armorInfoPanel = armor;
  auto& grenade = add(std::type_identity<MarketComsumableInfoPanel>(), "grenade");
  // These rows have no bar, and the panel keeps just their number labels.
  grenade.damageCount = row("Efficiency", false)->countLabel;
  grenade.areaCount = row("GrenadeArea", false)->countLabel;
  grenade.grenadesCount = row("GreandeCount", false)->countLabel;
  // Takes the place of a fourth row, in the same width and height, but holds an icon and a text.
  Area kind = room.CutTop(ShopRowSize.y).Middle({ShopRowSize.x, 24});
  grenade.damageTypeSprite = AddIcon(kind.CutLeft(24, 8), "blast", Palette::QuietText);
  grenade.damageTypeLabel = AddLabel(kind, "", TextLook::Small, Alignment::Left);
  info.comsumableInfoPanel = grenade;
  info.comsumableTextInfoPanel = add(std::type_identity<MarketComsumableTextInfoPanel>(), "text");
}

// The caption is placed from labelHolder and not from the line, so the text can be moved without
// the line being touched.
DiagramDottedLine& AddGuide(SceneObject& parent, const Rect& caption, Alignment alignment) {
  DiagramDottedLine& guide = AddPart<DiagramDottedLine>(parent, "guide");
  guide.line = AddFrame({guide.object, Vector2{8, 2}}, "dash", Palette::QuietText.WithAlpha(0.45f));
  // Tiled, so that a longer line gets more dashes instead of stretched ones. The pivot at its left
  // end makes it grow to the right alone.
  guide.line->filling = Filling::Tiled;
  guide.line->pivot = {0, 0.5f};
  guide.labelHolder = SceneObject::Create("value", &guide.object);
  guide.label = AddLabel({*guide.labelHolder, caption}, "", TextLook::Small, alignment);
  guide.label->fontSize = 15;
  return guide;
}

}  // namespace

// Pinned to the left edge of the side: the middle of a width of 1000 is put at 500, so the cover
// begins at that edge and reaches to the right.
Sprite& ShopScreen::CoverSide(SceneObject& parent, float height, float up) const {
  constexpr float width = 1000;
  return AddFrame(Pinned(parent, side, {0, 0.5f}, {width / 2, up}, {width, height}), "plain", Palette::Ink);
}

// The order counts. AddInfoWindow uses the miniInfoPanel with its clothes panel from
// AddMiniPanels, and the previewController from AddPreview.
void AddShopPanels(const ShopScreen& shop) {
  AddMiniPanels(shop);
  AddPreview(shop);
  AddInfoWindow(shop);
  AddFullPanels(shop);
}

// Fills what the comparing panels have in common and answers the room below title and description,
// from which the caller cuts its rows. The levels go into the strip, which may lie elsewhere, as
// AddFullPanels puts it under the stage.
Area BuildFullPanel(MarketProductInfoPanel& panel, Area room, const Area& strip) {
  panel.title = AddLabel(room.CutTop(56, 0).Inset(64, 0), "", TextLook::Heading);
  panel.description = AddLabel(room.CutTop(50), "", TextLook::Small);
  panel.upgradesGrid = AddStack(strip, {150, 0});
  // Kept under a holder that is off, like the pip in AddLevelRow, so the button itself stays
  // active for copying.
  panel.upgradeButton = AddLevelPreview({Off(strip.Add("template")), Vector2{104, 80}}, 100);
  panel.upgradeButton->object.Find<Widget>()->FitCollider();
  panel.upgradeButton->object.Add<ScaleTweener>();
  return room;
}

// Draws the frame and the axes, and gives UIDiagram the points and pieces from which a curve can
// be drawn. No curve is drawn here.
UIDiagram& AddDiagram(const Area& area) {
  Area room = Inside(AddGroup(area, "diagram"));
  UIDiagram& diagram = room.parent->Add<UIDiagram>();
  AddFrame(room, "panel", Palette::Card);
  room = room.Inset(16, 8);
  AddLabel(room.CutTop(24, 12), Term("Market/DamageOverDistance"), TextLook::Small, Alignment::Left);
  // Room for captions: 36 at the left for those beside the upright axis and 22 below for those
  // under the level one.
  room.CutLeft(36, 0);
  room.CutRight(12, 0);
  room.CutBottom(22, 0);
  const Rect& plot = room.rect;
  // The axes are 2 thick and start 1 before the edge, so their middle lies on the edge of the
  // plot.
  AddFrame({diagram.object, Rect{plot.x - 1, plot.y, 2, plot.height}}, "plain", Palette::QuietText);
  AddFrame({diagram.object, Rect{plot.x, plot.y - 1, plot.width, 2}}, "plain", Palette::QuietText);
  // Empty objects that mark the corners of the plot. By position, xAxisPoint is the upper end of
  // the upright axis and yAxisPoint the right end of the level one.
  diagram.zeroPoint = Area(diagram.object, Rect{plot.x, plot.y, 0, 0}).Add("zero");
  diagram.xAxisPoint = Area(diagram.object, Rect{plot.x, plot.y + plot.height, 0, 0}).Add("top");
  diagram.yAxisPoint = Area(diagram.object, Rect{plot.x + plot.width, plot.y, 0, 0}).Add("end");
  diagram.dottedLinesHolder = SceneObject::Create("lines", &diagram.object);

  SceneObject& templates = Off(SceneObject::Create("templates", &diagram.object));
  // The captions lie beside their holder: this one spans -42 to -6, left of it, and the next spans
  // -22 to -2, below it.
  diagram.xDottedLine = AddGuide(templates, {-42, -10, 36, 20}, Alignment::Right);
  diagram.yDottedLine = AddGuide(templates, {-20, -22, 40, 20}, Alignment::Center);
  diagram.segment = AddFrame({templates, Vector2{8, 4}}, "plain", Palette::Yellow);
  // With the pivot at the left end, a piece can be put on one point of the curve, then turned and
  // stretched towards the next. Its depth keeps it over the guides.
  diagram.segment->pivot = {0, 0.5f};
  diagram.segment->depth = 1;
  return diagram;
}

/// The body of a car, around the part that an upgrade changes.
ASSET(Material, "Market/SeeThrough") {
  // AddCarStage loads this by its path, so the two names have to agree.
  asset.shader = "Glass";
  asset.colors["_Color"] = Palette::Cyan.WithAlpha(0.4f);
}

TEMPLATE("Prefabs/Lobby/MarketPlayerControllerNew") {
  SceneObject& figure = human::AddPerson(root, "figure", "Market");
  // Needs the person that AddPerson has just built, as does the search for the Animator below.
  AddWardrobe(figure);
  AnimationPlayDemo& demo = root.Add<AnimationPlayDemo>();
  demo.animator = figure.Find<Animator>();
  demo.dispersion = 4;
}
