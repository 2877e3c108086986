/*
 * Picks a sprite's colour from a list of fill limits.
 */
#include "foundation/widgets/SpriteColorChanger.h"

#include "engine/widgets/Sprite.h"

DESCRIBE_RECORD(AmountAndColor) {
  FIELD(color);
  FIELD(amountForPaint);
}
DESCRIBE(SpriteColorChanger, Component) {
  FIELD(sprite);
  FIELD(listAmountAndColor);
}

void SpriteColorChanger::Wake() {
  if (!sprite) sprite = object.Find<BasicSprite>();
}

void SpriteColorChanger::Update() {
  const float amount = sprite->FillAmount();
  if (!(std::abs(amount - _oldAmount) < 0.01f)) return;
  // Later entries override earlier ones: with limits 1, 0.5 and 0.2, a fill of 0.4 takes the
  // colour of 0.5.
  for (const AmountAndColor& entry : listAmountAndColor)
    if (amount <= entry.amountForPaint) sprite->color = entry.color;
  _oldAmount = amount;
}
