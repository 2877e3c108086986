#pragma once

#include "content/Palette.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Label.h"
#include "hud/status/MoneyPanel.h"

/// Both purses get a plus, and the component that opens the bank at a tap.
template <typename Opener>
void LetPursesOpenBank(MoneyPanel& money) {
  for (const Ref<Label>& amount : {money.dollar, money.gold}) {
    Widget& purse = *amount->object.Parent()->Find<Widget>();
    MakeButton(purse).object.Add<Opener>();
    constexpr int sign = 26;
    AddIcon(Inside(purse).Inset(8, 0).CutRight(sign).Square(), "plus", Palette::Green);
    amount->width -= sign;
    amount->object.SetLocalPosition(amount->object.LocalPosition() - Vector3{sign / 2.0f, 0, 0});
  }
}
