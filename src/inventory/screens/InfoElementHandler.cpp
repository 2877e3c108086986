#include "inventory/screens/InfoElementHandler.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/widgets/RAVLOColors.h"

DESCRIBE(MarketInfoElement, Component) {
  FIELD(nameLabel).Required();
  FIELD(countLabel).Required();
  FIELD(bar).Required();
  FIELD(additionalBar).Required();
  FIELD(barBG).Required();
  FIELD(widget).Required();
}
DESCRIBE(InfoElementHandler, Component) { FIELD(infoElementsParent).Required(); }

void MarketInfoElement::SetInfo(const std::string& count, float fillAmount, std::optional<Color> color) {
  countLabel->text = count;
  bar->SetFillAmount(fillAmount);
  bar->color = color.value_or(RAVLOColors::Get("CompareDefault"));
  additionalBar->SetFillAmount(0);
  object.SetActive(true);
}

void MarketInfoElement::SetInfoCompare(float countA, float countB, float fillAmountA, float fillAmountB) {
  SetInfo(ToText(countA), std::min(fillAmountA, fillAmountB));
  additionalBar->SetFillAmount(std::max(fillAmountA, fillAmountB));
  additionalBar->color = RAVLOColors::Get(countB > countA ? "CompareGreen" : "CompareRed");
}

void InfoElementHandler::AddinfoElement(const std::string& infoElementType, int, const std::string& infoId,
                                        const std::string& count, float fillAmount) {
  MarketInfoElement& row =
      Copy(*Resources::Load<MarketInfoElement>("Inventory/" + infoElementType), {.parent = infoElementsParent.Get()});
  row.object.SetLocalPosition({0, currentHeight, 0});
  currentHeight -= row.widget->height;
  row.nameLabel->text = ScriptLocalization::Get("InfoElement/" + infoId);
  row.SetInfo(count, fillAmount);
}

void InfoElementHandler::ReturnAllInfoElements() {
  for (const Ref<SceneObject>& row : infoElementsParent->Children()) Destroy(row);
  currentHeight = 0;
}
