#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/content/Resources.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/settings.h"
#include "progression/rewards/Reward.h"

class Label;
class Sprite;

/// What the first win of a day pays in each mode: the resource "FirstWinConfig". Its day is that of the weekly quests.
class FirstWinConfig : public Asset {
 public:
  struct WinParameters {
    TypeGame typeGame{};
    MoneyType moneyType = MoneyType::Cash;
    int count = 0;
  };
  static constexpr std::string_view ID_FIRST_WIN = "ID_FIRST_WIN";

  std::vector<WinParameters> firsWinConfig;

  /// None where the resource is missing.
  static Ref<FirstWinConfig> instance();
  static int currentDay();

  std::optional<WinParameters> GetWinParameters(TypeGame typeGame) const;
  /// That of today is taken. So it is while nobody knows what day it is, and where the bonus is switched off.
  static bool GetWinInCurrentDay(TypeGame typeGame);
  static void SetWinInCurrentDay(TypeGame typeGame);
  /// For who has won: the bonus, if there is one today. From then on it is taken; the caller gives it.
  static std::optional<Reward> TakeBonus(TypeGame typeGame);
};

/// Tells of that bonus.
class FirstWinUi : public Component {
 public:
  Ref<Label> _uiLabelDescription;  // else the first one below
  Ref<Sprite> _uiSpriteGold, _uiSpriteCash;

  void Init(const FirstWinConfig::WinParameters& parameters);

  void Wake() override;
};
