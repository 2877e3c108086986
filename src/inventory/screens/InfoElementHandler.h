#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class Label;
class Sprite;
class Widget;

/// One figure of a product: its name, its value and a bar.
// STAND-IN: only what the inventory needs of the shop's rows; no icon, depth, second text or reversed comparison
class MarketInfoElement : public Component {
 public:
  Ref<Label> nameLabel, countLabel;
  Ref<Sprite> bar, additionalBar, barBG;
  Ref<Widget> widget;

  void SetInfo(const std::string& count, float fillAmount, std::optional<Color> color = std::nullopt);
  /// Shows A. The difference to B is green where B is more, and red where it is less.
  void SetInfoCompare(float countA, float countB, float fillAmountA, float fillAmountB);
};

/// A column of such rows.
// STAND-IN: there is no InfoElementPool and no comparison; rows are copies of the template of their type
class InfoElementHandler : public Component {
 public:
  Ref<SceneObject> infoElementsParent;

  void AddinfoElement(const std::string& infoElementType, int depth, const std::string& infoId,
                      const std::string& count, float fillAmount);
  void ReturnAllInfoElements();

 private:
  float currentHeight = 0;
};
