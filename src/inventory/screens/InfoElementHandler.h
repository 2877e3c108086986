#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Color.h"

class Label;
class SceneObject;
class Sprite;
class Widget;

/// One figure of a product: its name, its value and a bar. The shop and the inventory share it.
class MarketInfoElement : public Component {
 public:
  Ref<Label> nameLabel, countLabel;
  Ref<Sprite> icon;
  Ref<Label> countAdditionalLabel;  // for a difference
  Ref<Sprite> bar, barBG;
  Ref<Sprite> additionalBar;  // behind the bar, for a comparison
  Ref<Widget> widget;

  void SetDepth(int depth);
  /// Name and icon.
  void SetId(const std::string& id);
  void SetInfo(const std::string& count, float fillAmount, std::optional<Color> color = std::nullopt);
  /// Shows A. The difference to B is green where B is less; with `revers` where it is more.
  void SetInfoCompare(float countA, float countB, float fillAmountA, float fillAmountB,
                      const std::string& additionalString, bool revers, const std::string& prefixString = "");
  /// After SetInfo: what its bar has beyond that fill becomes green, what it lacks red.
  void MarkDifferenceTo(float fillAmount);
  void Hide();
};

struct PoolObject {
  std::string id;
  Ref<MarketInfoElement> prefab;
  int startCount = 5;
};

/// Rows that no panel uses, by the id of their template, which is also their name.
class InfoElementPool : public Component {
 public:
  /// A copy of the template "InfoElementPool" at the first call in a scene.
  static InfoElementPool& instance();

  std::vector<PoolObject> poolObjects;

  /// None, and an error in the log, for an unknown id.
  Ref<MarketInfoElement> Get(const std::string& id);
  void Return(MarketInfoElement& row, const std::string& id);

  void Wake() override;

 private:
  bool Knows(const std::string& id) const;
  MarketInfoElement& MakeRow(const PoolObject& entry);

  std::map<std::string, std::deque<Ref<MarketInfoElement>>> pool;
};

/// A column of such rows.
class InfoElementHandler : public Component {
 public:
  Ref<SceneObject> infoElementsParent;  // none on a panel without rows
  std::vector<Ref<MarketInfoElement>> infoElementsInUse;

  Ref<MarketInfoElement> AddinfoElement(const std::string& infoElementType, int depth, const std::string& infoId,
                                        const std::string& count, float fillAmount,
                                        std::optional<Color> color = std::nullopt);
  void AddinfoElementCompare(const std::string& infoElementType, int depth, const std::string& infoId, float countA,
                             float countB, float maxCount, const std::string& additionalString, bool revers,
                             const std::string& prefixString = "");
  void ReturnAllInfoElements();
  float HeightOfRows() const { return -currentHeight; }

 private:
  Ref<MarketInfoElement> PlaceRow(const std::string& infoElementType, int depth, const std::string& infoId);

  float currentHeight = 0;
};
