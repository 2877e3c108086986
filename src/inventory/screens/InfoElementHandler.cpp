/*
 * Builds columns of labelled bars from pooled rows. InfoElementHandler asks InfoElementPool for a
 * row by template id, places it below the previous one and fills it through MarketInfoElement;
 * ReturnAllInfoElements gives the rows back and resets the height. The pool files rows under the
 * template id, which each row also carries as its object name, so that name must not change while
 * a row is in use.
 */
#include "inventory/screens/InfoElementHandler.h"

#include <algorithm>
#include <utility>

#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"

DESCRIBE(MarketInfoElement, Component) {
  FIELD(nameLabel).Required();
  FIELD(countLabel).Required();
  FIELD(icon);
  FIELD(countAdditionalLabel);
  FIELD(bar).Required();
  FIELD(barBG).Required();
  FIELD(additionalBar);
  FIELD(widget).Required();
}

DESCRIBE_RECORD(PoolObject) {
  FIELD(id);
  FIELD(prefab).Required();
  FIELD(startCount);
}

DESCRIBE(InfoElementPool, Component) { FIELD(poolObjects); }
DESCRIBE(InfoElementHandler, Component) { FIELD(infoElementsParent); }

// --- A row ---

void MarketInfoElement::SetDepth(int depth) {
  // A row spans four depths: at depth 10 the labels, icon and bar are at 10, the additional bar at
  // 9, the bar's background at 8 and the widget at 7. Rows or panels that overlap need at least
  // that distance.
  nameLabel->depth = countLabel->depth = bar->depth = depth;
  if (icon) icon->depth = depth;
  if (additionalBar) additionalBar->depth = depth - 1;
  barBG->depth = depth - 2;
  widget->depth = depth - 3;
}

void MarketInfoElement::SetId(const std::string& id) {
  if (icon) icon->sprite = "InfoElement_" + id;
  nameLabel->text = ScriptLocalization::Get("InfoElement/" + id);
}

void MarketInfoElement::SetInfo(const std::string& count, float fillAmount, std::optional<Color> color) {
  countLabel->text = count;
  // Rows are reused, so the second label and the additional bar are emptied here to remove what an
  // earlier comparison left.
  if (countAdditionalLabel) countAdditionalLabel->text.clear();
  bar->SetFillAmount(fillAmount);
  bar->color = color.value_or(RAVLOColors::Get("CompareDefault"));
  if (additionalBar) additionalBar->SetFillAmount(0);
  // Rows leave the pool hidden; this is what makes them visible.
  object.SetActive(true);
}

void MarketInfoElement::SetInfoCompare(float countA, float countB, float fillAmountA, float fillAmountB,
                                       const std::string& additionalString, bool revers,
                                       const std::string& prefixString) {
  // The row is hidden but keeps its place in the column, since PlaceRow has already counted its
  // height.
  if (!additionalBar) {
    Log::Error("No additionalBar!");
    return Hide();
  }
  // Without a second label, a non-empty additionalString takes the place of the number. With one,
  // the number stays and the string goes to the second label.
  const bool showsNumber = countAdditionalLabel || additionalString.empty();
  // The front bar shows the smaller fill and the one behind it the larger, so only the difference
  // sticks out. With fills 0.3 for A and 0.5 for B, the stretch from 0.3 to 0.5 shows in the
  // second color.
  SetInfo(prefixString + (showsNumber ? ToText(countA) : additionalString), std::min(fillAmountA, fillAmountB));
  additionalBar->SetFillAmount(std::max(fillAmountA, fillAmountB));
  // For A = 30 and B = 50 the difference is red, and with `revers` green; for A = 50 and B = 30 it
  // is the other way round. Equal values get the neutral color.
  additionalBar->color = RAVLOColors::Get(countA == countB              ? "CompareDefault"
                                          : (countB > countA) == revers ? "CompareGreen"
                                                                        : "CompareRed");
  if (!countAdditionalLabel) return;
  countAdditionalLabel->text = additionalString;
  countAdditionalLabel->color = additionalBar->color;
}

// Needs a row that has an additionalBar. With an own fill of 0.6 against 0.4, the bar shrinks to
// 0.4 and the stretch up to 0.6 is green; with 0.4 against 0.6 that stretch is red.
void MarketInfoElement::MarkDifferenceTo(float fillAmount) {
  const float own = bar->FillAmount();
  bar->SetFillAmount(std::min(own, fillAmount));
  additionalBar->SetFillAmount(std::max(own, fillAmount));
  additionalBar->color = RAVLOColors::Get(own > fillAmount ? "CompareGreen" : "CompareRed");
}

void MarketInfoElement::Hide() { object.SetActive(false); }

// --- The pool ---

InfoElementPool& InfoElementPool::instance() {
  static thread_local Ref<InfoElementPool> _instance;
  if (!_instance) _instance = Copy(*Resources::Load<InfoElementPool>("InfoElementPool"), {});
  return *_instance;
}

void InfoElementPool::Wake() {
  for (const PoolObject& entry : poolObjects) {
    // Creates the queue even when startCount is 0, so the id is known and Get can make rows on
    // demand.
    auto& rows = pool[entry.id];
    while (std::ssize(rows) < entry.startCount) rows.push_back(MakeRow(entry));
  }
}

MarketInfoElement& InfoElementPool::MakeRow(const PoolObject& entry) {
  MarketInfoElement& row = Copy(*entry.prefab, {.name = entry.id, .parent = &object});
  row.Hide();
  return row;
}

bool InfoElementPool::Knows(const std::string& id) const {
  if (!pool.contains(id)) Log::Error("Objects pool doesn't contain key: ", id);
  return pool.contains(id);
}

Ref<MarketInfoElement> InfoElementPool::Get(const std::string& id) {
  if (!Knows(id)) return nullptr;
  auto& rows = pool[id];
  // The keys of the pool come from poolObjects in Wake, so the search finds its entry as long as
  // that list is not changed afterwards.
  if (rows.empty()) return MakeRow(*std::ranges::find(poolObjects, id, &PoolObject::id));
  const Ref<MarketInfoElement> row = rows.front();
  rows.pop_front();
  return row;
}

void InfoElementPool::Return(MarketInfoElement& row, const std::string& id) {
  if (!Knows(id)) return;
  row.Hide();
  // Moves the row out of the panel's column and back under the pool, where MakeRow first put it.
  row.object.SetParent(&object, false);
  pool[id].push_back(row);
}

// --- A column ---

Ref<MarketInfoElement> InfoElementHandler::PlaceRow(const std::string& infoElementType, int depth,
                                                    const std::string& infoId) {
  const Ref<MarketInfoElement> row = InfoElementPool::instance().Get(infoElementType);
  if (!row) return nullptr;
  row->object.SetParent(&*infoElementsParent, false);
  row->object.SetLocalPosition({0, currentHeight, 0});
  // Positions run downwards: three rows of height 30 sit at 0, -30 and -60, and HeightOfRows then
  // gives 90.
  currentHeight -= row->widget->height;
  row->SetDepth(depth);
  row->SetId(infoId);
  // Recorded here so that ReturnAllInfoElements can find it. The row stays hidden until SetInfo or
  // SetInfoCompare is called on it.
  return infoElementsInUse.emplace_back(row);
}

Ref<MarketInfoElement> InfoElementHandler::AddinfoElement(const std::string& infoElementType, int depth,
                                                          const std::string& infoId, const std::string& count,
                                                          float fillAmount, std::optional<Color> color) {
  const Ref<MarketInfoElement> row = PlaceRow(infoElementType, depth, infoId);
  if (row) row->SetInfo(count, fillAmount, color);
  return row;
}

void InfoElementHandler::AddinfoElementCompare(const std::string& infoElementType, int depth, const std::string& infoId,
                                               float countA, float countB, float maxCount,
                                               const std::string& additionalString, bool revers,
                                               const std::string& prefixString) {
  if (const Ref<MarketInfoElement> row = PlaceRow(infoElementType, depth, infoId))
    row->SetInfoCompare(countA, countB, countA / maxCount, countB / maxCount, additionalString, revers, prefixString);
}

void InfoElementHandler::ReturnAllInfoElements() {
  // The exchange empties the member list at once, so the handler holds no rows that already belong
  // to the pool again.
  for (const Ref<MarketInfoElement>& row : std::exchange(infoElementsInUse, {}))
    InfoElementPool::instance().Return(*row, row->object.name);
  currentHeight = 0;
}
