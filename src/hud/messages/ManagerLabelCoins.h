#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Color.h"
#include "engine/text/Enums.h"

class Label;

NAMED_ENUM(TypeLabelBonuse, Cash = 0, Gold = 1, Points = 2);

struct BonuseIcons {
  TypeLabelBonuse bonuseType{};
  std::string spriteName;
  Color icoColor;
};

/// Lets amounts that were won or lost rise and fade. For its first half second a label takes further amounts of its
/// kind; those of other kinds wait for labels of their own.
class ManagerLabelCoins : public Component {
 public:
  static thread_local Ref<ManagerLabelCoins> thisScript;

  Ref<Label> instLabel;  // an example; its first child is the icon
  std::vector<BonuseIcons> bonuseIconsList;
  Color colorPlus, colorMinus;

  void AddLabelWithCoins(int countBonuse, TypeLabelBonuse bonuseType);

  void Wake() override { thisScript = this; }

 private:
  struct MessageBonuse {
    TypeLabelBonuse bonuseType;
    int bonuseCount;
  };

  void FlyTextInstantiate(MessageBonuse message);
  void PereshetCoinsLabel(Label& label, int kolCoins) const;
  void StartMoveLabelCoins(Label& label);
  void HideMoveLabelCoins(Label& label);

  Ref<Label> _curLabelActiveForAdd;
  TypeLabelBonuse _curBonuseLabelType{};
  std::deque<MessageBonuse> _queueBonuseMessages;
};
