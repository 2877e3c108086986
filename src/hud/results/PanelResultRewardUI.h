#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

class Grid;
class Label;
class Sprite;

/// A card with the reward of a match, with a VIP account or without. All its parts are off at first.
class PanelResultReward : public Component {
 public:
  Ref<Label> title1, title2;
  Ref<SceneObject> noVipBG, vipBG, bonus;
  Ref<SceneObject> activeFrame;                // on the card that counts
  Ref<SceneObject> buttonBuyVip, labelBuyVip;  // before and after he has bought

  void SetTitle(const std::string& title);
};

/// A line on such a card.
class PanelEndGameRewardLine : public Component {
 public:
  Ref<Sprite> texture;
  Ref<Label> count, title;

  int Count() const { return _count; }
  void SetCount(int value);

 private:
  int _count = 0;
};

/// Shows both cards side by side, and lets the player take his reward once each time. Matches show tiles instead of
/// what they have paid already, which is the same with a VIP account.
class PanelResultRewardUI : public Component {
 public:
  /// Whoever listens pays it.
  static thread_local Event<> giveReward;

  Ref<SceneObject> panelAccountVipBuy;
  Ref<PanelResultReward> panelRewardExample;
  Ref<Grid> grid;

  int BonusFactorAward = 0;  // above 1 it is the mode's bonus of the day
  bool IsActiveVip = false;

  void Show();
  void GiveReward();
  void BuyAccountVip();
  void BuyAccountVipSuccsesful();

  void OnEnable() override;
  void OnDisable() override;

 private:
  PanelResultReward& AddCard(const std::string& term);
  void MarkCard();
  void Clear();

  Ref<PanelResultReward> _noVipReward, _vipReward;
  bool _blockGiveAward = false;
};
