#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Grid;
class Label;
class Product;
class Sprite;
class Widget;

/// Tells what a buff is, beside the finger that holds its bar.
class BuffInfoHolder : public Component {
 public:
  struct BuffInfoByNameIcon {
    std::string nameIcon, keyTitle, keyDescription;
  };

  /// None outside of match scenes.
  static thread_local Ref<BuffInfoHolder> instance;

  float deltaOffset = 120;  // between finger and panel
  Ref<Label> title, description;
  Ref<Sprite> _uiSpriteInfoHolder;
  std::vector<BuffInfoByNameIcon> listBuffInfoByNameIcon;
  Ref<Grid> infoGrid;

  Ref<Product> SelectedProduct;  // what the held bar stands for
  std::string SelectedNameIcon;

  /// Does not open for what it knows nothing about.
  void ShowInfoItem(bool isActive, Vector3 targetPosition);

  void Wake() override { instance = this; }
  void Start() override;

 private:
  bool WriteTexts();
  void ClearAllInfoElements();
};

/// On a bar: holding it opens the panel.
class BuffHoldUi : public Component {
 public:
  float _delay = 0;
  std::string _nameIcon;

  void SetMyProduct(const Ref<Product>& product) { _myProduct = product; }
  void SetNameIcon(std::string nameIcon) { _nameIcon = std::move(nameIcon); }
  void OnPress(bool isPress);

  void OnDisable() override { Reset(); }

 private:
  Routine CheckDelay(Vector3 position);
  void Reset();

  bool _isPress = false;
  Ref<Product> _myProduct;
};

/// One more line for the panel's grid.
class BuffInfoItem : public Component {
 public:
  Ref<Label> _uiLabel;

  Ref<Widget> widget() const;
  void SetInfo(bool isBuffProduct, const std::string& id);
  /// With one to three values.
  void SetInfo(const std::string& id, const std::vector<float>& values);
};
