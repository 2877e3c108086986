#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"

class BasicSprite;

struct AmountAndColor {
  Color color;
  float amountForPaint = 0;
};

/// Colours a bar by how full it is. A bar that jumps keeps its colour until it comes back to where it was.
class SpriteColorChanger : public Component {
 public:
  Ref<BasicSprite> sprite;
  std::vector<AmountAndColor> listAmountAndColor;  // the last one whose amount is not passed counts

  void Wake() override;
  void Update() override;

 private:
  float _oldAmount = 1;
};
