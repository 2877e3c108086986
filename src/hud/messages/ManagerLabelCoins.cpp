/*
 * Floats won or lost amounts upward as labels copied from an example. While a label is in its
 * first half second, an amount of the same kind is added to its number, and amounts of other kinds
 * go to the back of a queue. When that half second ends, the label stops taking amounts, the front
 * of the queue gets a label of its own, and the old one rises on and fades.
 */
#include "hud/messages/ManagerLabelCoins.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Vector.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "hud/Showing.h"

DESCRIBE_RECORD(BonuseIcons) {
  FIELD(bonuseType);
  FIELD(spriteName);
  FIELD(icoColor);
}

DESCRIBE(ManagerLabelCoins, Component) {
  FIELD(instLabel).Required();
  FIELD(bonuseIconsList);
  FIELD(colorPlus);
  FIELD(colorMinus);
}

thread_local Ref<ManagerLabelCoins> ManagerLabelCoins::thisScript;

void ManagerLabelCoins::AddLabelWithCoins(int countBonuse, TypeLabelBonuse bonuseType) {
  // With a Cash label at 50, another 100 of Cash turns it into 150, while 5 Gold waits in the
  // queue. Queued amounts are not added together, so each gets its own label later.
  if (!_curLabelActiveForAdd) FlyTextInstantiate({bonuseType, countBonuse});
  else if (bonuseType == _curBonuseLabelType) PereshetCoinsLabel(*_curLabelActiveForAdd, countBonuse);
  else _queueBonuseMessages.push_back({bonuseType, countBonuse});
}

void ManagerLabelCoins::FlyTextInstantiate(MessageBonuse message) {
  Label& label = CopyBelow(*instLabel, object);
  Sprite& icon = *label.object.Child(0).Find<Sprite>();
  for (const BonuseIcons& look : bonuseIconsList)
    if (look.bonuseType == message.bonuseType) {
      icon.sprite = look.spriteName;
      icon.color = look.icoColor;
      icon.TakeOwnSize();
    }
  _curBonuseLabelType = message.bonuseType;
  _curLabelActiveForAdd = label;
  // The text holds the running sum and is read back as a number, so it has to be a valid one
  // before the first amount is added.
  label.text = "0";
  label.color.a = 0;
  PereshetCoinsLabel(label, message.bonuseCount);
  StartMoveLabelCoins(label);
}

void ManagerLabelCoins::PereshetCoinsLabel(Label& label, int kolCoins) const {
  const int64_t sum = ReadInt64(label.text).value() + kolCoins;
  label.text = ToText(sum);
  // The colour follows the sign of the sum, not of the last amount: 50 and then -80 gives -30 in
  // colorMinus. The alpha is kept, since the label may still be fading in.
  label.color = (sum < 0 ? colorMinus : colorPlus).WithAlpha(label.color.a);
}

void ManagerLabelCoins::StartMoveLabelCoins(Label& label) {
  Tweens::Alpha(label, 1, 0.2f);
  Tweens::LocalPosition(label.object, Axis::Y, 50, 0.5f).OnComplete(this, [this, &label] {
    HideMoveLabelCoins(label);
  });
}

void ManagerLabelCoins::HideMoveLabelCoins(Label& label) {
  // This comes before the queue is served, because FlyTextInstantiate sets it to the next label.
  _curLabelActiveForAdd = nullptr;
  if (!_queueBonuseMessages.empty()) {
    FlyTextInstantiate(_queueBonuseMessages.front());
    _queueBonuseMessages.pop_front();
  }
  Tweens::LocalPosition(label.object, Axis::Y, 150, 1);
  // The fade ends after 0.7 + 0.3 = 1 second, together with the rise, and only then is the label
  // destroyed.
  Tweens::Alpha(label, 0, 0.3f).Delay(0.7f).OnComplete(label, [&label] { Destroy(label.object); });
}
