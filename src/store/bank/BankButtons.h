#pragma once

#include "engine/core/Component.h"

class Label;

/// Opens the bank at the gold; on the purses of the shop.
class ButShopCoins : public Component {
 public:
  void OnClick();
};

/// The same for the purses of the lobby, where a newcomer may go first.
class butOpenShopCoins : public Component {
 public:
  void OnClick();
};

/// Closes the bank.
class butBackBank : public Component {
 public:
  void OnClick();
};

/// Brings the bank, which comes in a scene of its own, under the shop's screen.
class BankParentChanger : public Component {
 public:
  Ref<SceneObject> bankTransform;

  void Wake() override;
};

/// What a tile gives on top: an earlier form. The bank's tiles show the whole amount of an offer.
class BankAdditionalMoney : public Component {
 public:
  Ref<Label> amountLabel;
  Ref<SceneObject> goldIcon, cashIcon;

  void SetAdditionalMoney(int amount, bool cash);
};

/// Marks what a tile without such a bonus leaves out.
class RemoveBonusMoney : public Component {};
