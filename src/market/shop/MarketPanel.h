#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "foundation/animations/UIAnimator.h"

class Grid;
class Image;
class Label;
class MarketControllerUI;
class Panel;
class Product;
class Sprite;
class Widget;

class MarketPanel;

/// A button of the shop: a category, a subcategory or a product.
class MarketButton : public Component {
 public:
  Ref<Widget> widget;
  Ref<Widget> holder;  // fades in
  Ref<Sprite> background;
  Ref<Label> title;
  Ref<Sprite> icon;
  Ref<Image> texture;
  Ref<Sprite> selectedBG;
  Ref<Sprite> notSelectedBG;
  Ref<ZAV::UI::Animation::UIAnimator> uiAnimation;

  Ref<MarketPanel> parentPanel;
  std::string id;

  virtual void Init(const std::string& id, MarketPanel& parentPanel);
  virtual void OnClick() { Select(true); }
  virtual void Select(bool selected);
  void SetIcon();
  /// The picture comes in the next frame.
  void LoadProductTexture(const Product& product);
  void UnloadProductTexture();

 private:
  Routine LoadTexture(std::string path);

  RoutineHandle resourceRequest;
};

/// A grid of such buttons, one of them selected. They are copied from one example, and used again.
class MarketPanel : public Component {
 public:
  Ref<MarketControllerUI> marketControllerUI;
  Ref<Panel> panel;
  Ref<Grid> buttonsGrid;
  Ref<MarketButton> buttonExample;

  std::vector<Ref<MarketButton>> panelButtons;
  Ref<MarketButton> selectedButton;
  Ref<Product> selectedProduct;
  std::string selected;  // a folder's name or a product's id; it outlasts the buttons

  virtual void InitButtons() { ClearButtons(); }
  void ClearButtons();
  /// With `selectDefault` the panels below follow.
  virtual void Select(const std::string& item, bool selectDefault);
  virtual void Unselect();

  void Wake() override;

 protected:
  /// As the last of those that are shown, switched on, and named so that it sorts there.
  MarketButton& PlaceButton(Grid& grid, std::string name);
  void SetButton(const std::string& id, std::optional<int> width = std::nullopt);

 private:
  std::deque<Ref<MarketButton>> buttonsPull;
};
