#pragma once

#include <string>

#include "engine/core/Ref.h"
#include "market/shop/MarketPanel.h"

class SceneObject;

/// A tab that is paler while another one is selected.
class MarketSubcategoryButton : public MarketButton {
 public:
  float selectedAlpha = 1, notSelectedAlpha = 0.5f;

  void Init(const std::string& id, MarketPanel& parentPanel) override;
  void OnClick() override;
  void Select(bool selected) override;
};

class MarketCategoryButton : public MarketSubcategoryButton {
 public:
  Ref<SceneObject> saleLabel;  // no category ever shows it

  void OnEnable() override;
};

/// The column of the catalogue's folders.
class MarketCategoriesPanel : public MarketPanel {
 public:
  void InitButtons() override;
  void Select(const std::string& item, bool selectDefault) override;
};

/// The row of the folders within the selected one.
class MarketSubcategoriesPanel : public MarketPanel {
 public:
  int normalButtonWight = 110;

  void InitButtons() override;
  void Select(const std::string& item, bool selectDefault) override;
};
