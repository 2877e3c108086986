/*
 * Explains a buff in a panel while a finger rests on its bar. BuffHoldUi stores the product or
 * icon name in the shared BuffInfoHolder at the press, waits for its delay and then has the panel
 * shown; release hides it and clears the choice. The choice must be stored before ShowInfoItem,
 * which picks its texts by it. BuffInfoItem fills a single line of text and does not depend on the
 * holding.
 */
#include "hud/status/BuffInfoHolder.h"

#include <algorithm>

#include "catalogue/products/ProductComsumable.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/Grid.h"
#include "engine/widgets/touch/Finger.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"

DESCRIBE_RECORD(BuffInfoHolder::BuffInfoByNameIcon) {
  FIELD(nameIcon);
  FIELD(keyTitle).Required().Term();
  FIELD(keyDescription).Required().Term();
}

DESCRIBE(BuffInfoHolder, Component) {
  FIELD(deltaOffset);
  FIELD(title).Required();
  FIELD(description).Required();
  FIELD(_uiSpriteInfoHolder).Required();
  FIELD(listBuffInfoByNameIcon);
  FIELD(infoGrid);
}

DESCRIBE(BuffHoldUi, Component) {
  FIELD(_delay);
  FIELD(_nameIcon);
  OPERATION(OnPress);
}

DESCRIBE(BuffInfoItem, Component) { FIELD(_uiLabel).Required(); }

thread_local Ref<BuffInfoHolder> BuffInfoHolder::instance;

namespace {

// A term without a translation shows this Russian notice that the localisation is missing.
std::string BuffText(const std::string& term) { return ScriptLocalization::GetOr(term, "Нет локализации!"); }

}  // namespace

// --- The panel ---

void BuffInfoHolder::Start() { object.SetActive(false); }

void BuffInfoHolder::ShowInfoItem(bool isActive, Vector3 targetPosition) {
  if (!isActive) {
    // The choice is cleared along with the lines. A product left behind could win over the icon
    // name of the next bar, because WriteTexts looks at the product first.
    ClearAllInfoElements();
    return object.SetActive(false);
  }
  // Without a text for the choice the panel is neither moved nor switched on.
  if (!WriteTexts()) return;
  const Widget& back = *_uiSpriteInfoHolder;
  // Half the width, rounded down, and the gap: a width of 301 and a deltaOffset of 10 give 150 +
  // 10 = 160.
  const float aside = deltaOffset + std::floor(static_cast<float>(back.width) / 2);
  // Sideways the panel moves towards the middle: by -160 from a bar at x = 5, by 160 from one at x
  // = -5. Below the middle it also goes up by its own height.
  const Vector3 away{targetPosition.x >= 0 ? -aside : aside,
                     targetPosition.y >= 0 ? 0 : static_cast<float>(back.height), 0};
  // First to the bar in world space, then aside in local space, because the width, height and gap
  // are local measures.
  object.SetPosition({targetPosition.x, targetPosition.y, 0});
  object.SetLocalPosition(object.LocalPosition() + away);
  object.SetActive(true);
}

bool BuffInfoHolder::WriteTexts() {
  // Other kinds of product have no text of their own here and fall through to the icon name.
  if (dynamic_cast<ProductConsumableCooldown*>(SelectedProduct.Get())) {
    title->text = BuffText(Join("Market/", SelectedProduct->id, "_title"));
    description->text = BuffText(Join("Market/", SelectedProduct->id, "_info"));
    return true;
  }
  // The first entry with this icon name wins.
  const auto entry = std::ranges::find(listBuffInfoByNameIcon, SelectedNameIcon, &BuffInfoByNameIcon::nameIcon);
  if (entry == listBuffInfoByNameIcon.end()) return false;
  title->text = BuffText(entry->keyTitle);
  description->text = BuffText(entry->keyDescription);
  return true;
}

void BuffInfoHolder::ClearAllInfoElements() {
  if (infoGrid)
    for (const Ref<SceneObject>& element : infoGrid->object.Children()) Destroy(*element);
  SelectedProduct = nullptr;
  SelectedNameIcon.clear();
}

// --- Holding a bar ---

void BuffHoldUi::OnPress(bool isPress) {
  // A repeated press would otherwise start a second wait, and a repeated release would hide a
  // panel that another bar may have opened.
  if (isPress == _isPress) return;
  if (!isPress) return Reset();
  _isPress = true;
  BuffInfoHolder& panel = *BuffInfoHolder::instance;
  // The product goes before the icon name if the bar has both.
  if (_myProduct) panel.SelectedProduct = _myProduct;
  else if (!_nameIcon.empty()) panel.SelectedNameIcon = _nameIcon;
  const Finger& finger = Finger::Current();
  // The position is worked out now and handed over, so the panel appears where the press began
  // even if the finger moves during the delay.
  StartRoutine(CheckDelay(finger.camera->ScreenRay(finger.position).origin));
}

Routine BuffHoldUi::CheckDelay(Vector3 position) {
  // A release during this time stops the routine in Reset, so a short tap shows nothing.
  co_await Seconds(_delay);
  BuffInfoHolder::instance->ShowInfoItem(true, position);
}

void BuffHoldUi::Reset() {
  // Also reached when the delay is still running; hiding a hidden panel just clears the choice
  // again.
  if (BuffInfoHolder::instance) BuffInfoHolder::instance->ShowInfoItem(false, Vector3::Zero);
  _isPress = false;
  StopAllRoutines();
}

// --- A line ---

Ref<Widget> BuffInfoItem::widget() const { return object.Find<Widget>(); }

void BuffInfoItem::SetInfo(bool isBuffProduct, const std::string& id) {
  // The id "x" gives the term "Market/x_info" for a product and "Common/x" for the rest.
  _uiLabel->text = BuffText(isBuffProduct ? Join("Market/", id, "_info") : "Common/" + id);
}

void BuffInfoItem::SetInfo(const std::string& id, const std::vector<float>& values) {
  // Three places are handed over. With one value the other two get an empty text, and a fourth
  // value is ignored.
  const auto value = [&](std::size_t i) { return i < values.size() ? ToText(values[i]) : std::string(); };
  _uiLabel->text = Fill(BuffText("InfoElement/" + id), {value(0), value(1), value(2)});
}
