/*
 * Makes the pieces from which the shop's screens are put together: pinned frames, stacks, price
 * tags, chips, turntables, rows of figures and action buttons. A typical builder takes an area,
 * puts a part on an object there, fills its fields with new widgets and answers the part. Three
 * helpers carry the shared work: AddAmount for both price tags, BuildShopRow for single and pooled
 * rows, BuildActionButton for the buy button. Where a part has alternatives, such as cash or gold,
 * they share one place and begin with at least one switched off.
 */
#include "content/market/Words.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/hud/Words.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/localisation/LocalisedLabel.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/widgets/Anchors.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/PressSound.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/GameLayers.h"
#include "inventory/screens/InfoElementHandler.h"
#include "market/buying/MarketMainButtons.h"
#include "market/buying/PriceTags.h"
#include "market/buying/RepairButtons.h"
#include "market/buying/UpgradeLevels.h"
#include "market/previews/RotationObject.h"

// The offset leads from a point of the target, given in fractions, to the middle of the new frame.
// For the showcase, {0, 62} and {500, 310} put the left edge 250 left of the stage's middle and
// the lower edge at 62 - 155 = -93. Only left and bottom are tied, so the frame moves with its
// target but keeps its size.
Area Pinned(SceneObject& parent, const Widget& target, Vector2 place, Vector2 offset, Vector2 size) {
  Widget& frame = AddGroup({parent, size}, "place");
  Anchors& anchors = frame.object.Add<Anchors>();
  anchors.target = target.object;
  anchors.left = {place.x, offset.x - size.x / 2};
  anchors.bottom = {place.y, offset.y - size.y / 2};
  return Inside(frame);
}

Grid& AddStack(const Area& area, Vector2 step) {
  Grid& grid = area.Add("stack").Add<Grid>();
  grid.cellWidth = step.x;
  grid.cellHeight = step.y;
  // A step without width means a column: {0, 31} puts one cell on each line, 31 apart. Any other
  // width leaves the count at 0.
  grid.cellsPerLine = step.x == 0 ? 1 : 0;
  // Centred, so that the stack stays in the middle of its area whatever the number of cells.
  grid.pivot = {0.5f, 0.5f};
  return grid;
}

// --- Prices ---

namespace {

// One price in either currency: a single label with two icons in the same place.
struct Amount {
  SceneObject& object;
  Label& label;
  Sprite &cash, &gold;
};

Amount AddAmount(const Area& area) {
  const PriceTag tag = AddPriceTag(area, PriceLook::Cash);
  // The coin is made inside the cash icon to take its place and size, then moved out beside it. If
  // it stayed a child, switching off the cash icon would hide it too.
  Sprite& gold = AddIcon(Inside(tag.icon), "coin", Palette::Yellow);
  gold.object.SetParent(&tag.object);
  return {tag.object, tag.amount, tag.icon, Off(gold)};
}

}  // namespace

MarketPriceTag& AddMarketPrice(const Area& area) {
  const Area room = Inside(AddGroup(area, "price tag"));
  MarketPriceTag& tag = room.parent->Add<MarketPriceTag>();
  const Amount plain = AddAmount(room);
  tag.holder = plain.object;
  tag.priceLabel = plain.label;
  tag.cashIcon = plain.cash;
  tag.goldIcon = plain.gold;

  // The sale lies over the plain price in the same room and starts switched off. At the buy
  // button's width of 146, the old price gets about 48, and the lowered one what remains.
  Area sale = Inside(AddGroup(room, "sale"));
  tag.saleHolder = Off(*sale.parent);
  const Area old = sale.CutLeft(sale.rect.width * 0.33f, 2);
  tag.saleOldPriceLabel = AddHudLabel(old, "", 16);
  tag.RedLineSprite = AddFrame(old.Middle({old.rect.width, 3}), "plain", Palette::Red);
  const Amount lowered = AddAmount(sale);
  tag.saleNewPriceLabel = lowered.label;
  tag.saleNewCashIcon = lowered.cash;
  tag.saleNewGoldIcon = lowered.gold;
  return tag;
}

SimplePriceTag& AddSimplePrice(const Area& area) {
  const Amount amount = AddAmount(area);
  SimplePriceTag& tag = amount.object.Add<SimplePriceTag>();
  tag.priceLabel = amount.label;
  tag.cashIcon = amount.cash.object;
  tag.goldIcon = amount.gold.object;
  return tag;
}

// The label must stay a direct child of the chip's group: AddLevelPreview reaches the whole chip
// through the label's parent in order to switch it off.
Label& AddChip(const Area& area, const Caption& text, const Color& color) {
  const Area room = Inside(AddGroup(area, "chip"));
  AddFrame(room, "pill", color);
  Label& label = AddLabel(room.Inset(6, 1), text, TextLook::Small);
  label.color = Palette::White;
  label.maxLines = 1;
  return label;
}

void AddSecondLine(Label& name) {
  constexpr int growth = 12;  // over the foot of the picture
  name.maxLines = 2;
  name.verticalAlignment = VerticalAlignment::Bottom;
  name.lineSpacing = -2;
  // Growing by 12 and rising by 6 keeps the lower edge where it was: a label from -12 to 12 then
  // reaches from -12 to 24. The halving is in whole numbers, so the growth must be even.
  name.height += growth;
  name.object.SetLocalPosition(name.object.LocalPosition() + Vector3{0, growth / 2, 0});
}

// --- Models ---

RotationObject& AddRotator(const Area& area, bool spins) {
  // Only prepares the turning; the caller still has to set the object that is to turn.
  RotationObject& rotator = area.Add("rotator").Add<RotationObject>();
  const Vector2 half = area.Size() / 2;
  // Two empty objects mark opposite corners, measured from the middle: an area of 100 by 100 gives
  // -50, -50 and 50, 50.
  rotator.pointLeftBot = Area(rotator.object, Rect{-half.x, -half.y, 0, 0}).Add("corner");
  rotator.pointRightTop = Area(rotator.object, Rect{half.x, half.y, 0, 0}).Add("corner");
  rotator.usedAnimation = spins;
  rotator.animationTime = 12;
  // One full turn about the upright axis for each run of the animation.
  rotator.shiftPosition = {0, 360, 0};
  return rotator;
}

// Scale and tilt sit on the table, while the model belongs on a child. Turning that child then
// leaves the tilt as it is.
SceneObject& AddTurntable(const Area& area, float scale, float tilt) {
  SceneObject& table = area.Add("turntable");
  table.SetLocalScale(Vector3::One * scale);
  table.SetLocalEulerAngles({-tilt, 0, 0});
  return table;
}

MarketUpgradeInfoButton& AddLevelPreview(const Area& area, float width) {
  Area room = Inside(AddGroup(area, "level"));
  MarketUpgradeInfoButton& level = room.parent->Add<MarketUpgradeInfoButton>();
  level.previewScale = width;
  level.previewPoint = SceneObject::Create("model", &AddTurntable(room, 1));
  level.previewPoint->SetLocalEulerAngles({0, 220, 0});
  level.rotator = AddRotator(room, true);
  level.rotator->rotateObject = level.previewPoint;
  // Both chips take the same foot and both start hidden, so that whoever shows one must see to it
  // that the other is off. The icon fields hold the whole chips, not just pictures.
  const Area foot = room.CutBottom(26).Middle({104, 26});
  level.lockedLabel = AddChip(foot, "", Palette::Key);
  level.lockedIcon = Off(*level.lockedLabel->object.Parent());
  level.purchasedIcon = Off(*AddChip(foot, Term("Market/Owned"), Palette::DarkGreen).object.Parent());
  return level;
}

// --- Rows of figures ---

namespace {

void BuildShopRow(MarketInfoElement& row, bool hasBar) {
  row.widget = MakeGroup(row.object, ShopRowSize);
  // Icon and name are cut from the left, the two figures from the right, and the bar gets the
  // width between them, so a wider label shortens the bar.
  Area room = Inside(*row.widget);
  row.icon = AddIcon(room.CutLeft(24, 8), "star", Palette::QuietText);
  row.nameLabel = AddLabel(room.CutLeft(148, 6), "", TextLook::Small, Alignment::Left);
  row.nameLabel->maxLines = 1;
  // Cut before the count, so it lies to the right of it. The count is aligned right and this one
  // left, which makes the two meet like one figure with its addition.
  row.countAdditionalLabel = AddHudLabel(room.CutRight(46, 0), "", 18, Palette::White, Alignment::Left);
  row.countAdditionalLabel->depth = 70;
  row.countLabel = AddHudLabel(room.CutRight(60, 6), "", 21, Palette::White, Alignment::Right);
  const Area track = Inside(AddGroup(room.Middle({room.rect.width, 12}), "track"));
  // Without a bar the track is only switched off. The bar fields are filled in either case, so
  // code that sets them needs no distinction.
  track.parent->SetActive(hasBar);
  row.barBG = AddFrame(track, "plain", Palette::Key.WithAlpha(0.7f));
  row.additionalBar = AddFill(track, Palette::Green);
  row.bar = AddFill(track, Palette::White);
}

}  // namespace

// The id serves three times: "Armor" would name the object, pick the sprite InfoElement_Armor and
// the term InfoElement/Armor. Pooled rows get neither sprite nor term here, so their user has to
// set them.
MarketInfoElement& AddShopRow(const Area& area, const std::string& id, bool hasBar) {
  MarketInfoElement& row = area.Add(id).Add<MarketInfoElement>();
  BuildShopRow(row, hasBar);
  row.icon->sprite = "InfoElement_" + id;
  row.nameLabel->object.Add<LocalisedLabel>().term = "InfoElement/" + id;
  return row;
}

TEMPLATE("InfoElementPool") {
  InfoElementPool& pool = root.Add<InfoElementPool>();
  // The rows below are patterns to copy, so their parent is switched off to keep them from
  // showing.
  SceneObject& templates = Off(SceneObject::Create("templates", &root));
  templates.SetLayer(GameLayers::Interface);
  for (const bool hasBar : {true, false}) {
    const char* ending = hasBar ? "WithBar" : "NoBar";
    MarketInfoElement& row = AddPart<MarketInfoElement>(templates, ending);
    BuildShopRow(row, hasBar);
    // One row is entered under two names, such as Market_WithBar and Market_Upgrade_WithBar, so a
    // change to it affects both. The loot row is loaded instead of built, and its resource must
    // bear the same name as its entry.
    pool.poolObjects.push_back({Join("Market_", ending), row});
    pool.poolObjects.push_back({Join("Market_Upgrade_", ending), row, 0});
    const std::string loot = Join("LootPanel_InfoElement_", ending);
    pool.poolObjects.push_back({loot, Resources::Load<MarketInfoElement>("Inventory/" + loot), 3});
  }
}

// --- Buttons ---

Button& BuildActionButton(MarketActionButton& action, Vector2 size, ButtonLook look) {
  // The button becomes a child of the action's object and takes its name, so that name must be set
  // before the call. Clicks go to the action's OnClick.
  action.holder = action.object.Add<Widget>();
  Button& button = Bind(AddButton({action.object, size}, "", look), action, "OnClick");
  button.object.name = action.object.name;
  action.buttonSprite = button.object.Find<Sprite>();
  action.title = LabelOn(button);
  action.title->width = 148;
  action.title->fontSize = 26;
  return button;
}

MarketBuyButton& AddBuyButton(const Area& area) {
  MarketBuyButton& buy = area.Add("buy").Add<MarketBuyButton>();
  Button& button = BuildActionButton(buy, area.Size(), ButtonLook::Main);
  buy._click = buy._shop = button.object.Find<PressSound>()->clip;
  // Title and price form one stack, so a single switch hides both. The title moves in before the
  // price is made, which puts it on the first line.
  Grid& lines = AddStack(FaceOf(button), {0, 31});
  buy._defaultObject = lines.object;
  buy.title->object.SetParent(&lines.object, false);
  buy.title->height = 32;
  buy.priceTag = AddMarketPrice({lines.object, Vector2{146, 28}});

  // The barred face covers the button and starts hidden. FillScreen provides its anchors, which
  // are then aimed at the button instead of the screen, so it follows the button's size.
  Sprite& barred = AddFrame(Inside(*buy.buttonSprite), "button", Palette::Key);
  FillScreen(barred);
  barred.object.Find<Anchors>()->target = button.object;
  buy._canNotUpgradeTitle = AddLabel(Inside(barred).Middle({150, 56}), "", TextLook::Small);
  buy._canNotUpgradeObject = Off(barred).object;
  return buy;
}

MarketFixButton& AddFixButton(const Area& area) {
  Widget& holder = AddGroup(area, "repair");
  MarketFixButton& fix = holder.object.Add<MarketFixButton>();
  fix.holder = holder;
  Button& button = Bind(AddButton(Inside(holder), "", ButtonLook::Good), fix, "OnClick");
  button.object.name = "repair";
  Area face = FaceOf(button);
  fix.fixPrice = AddSimplePrice(face.CutBottom(28, 2));
  AddHudLabel(face, Term("Market/Repair"), 22);
  // The part sits on the holder, so this switches off button and price together; the caller gets
  // it hidden and has to show it.
  return Off(fix);
}
