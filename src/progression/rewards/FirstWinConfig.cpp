/*
 * Pays a configured bonus for the first win of a day in a mode, and shows it on a small panel. The
 * day number of the last win is stored for each mode, and a mode counts as won today when that
 * number equals the current day. TakeBonus checks this, looks up the mode's entry, marks the day
 * and then builds the reward. FirstWinUi only displays the parameters it is given and changes no
 * stored state.
 */
#include "progression/rewards/FirstWinConfig.h"

#include <algorithm>

#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/config/JSONManager.h"
#include "engine/core/content/Describe.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/Showing.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "progression/rewards/RewardGenerator.h"

DESCRIBE_RECORD(FirstWinConfig::WinParameters) {
  FIELD(typeGame);
  FIELD(moneyType);
  FIELD(count);
}

DESCRIBE(FirstWinConfig, Asset) { FIELD(firsWinConfig); }

DESCRIBE(FirstWinUi, Component) {
  FIELD(_uiLabelDescription);
  FIELD(_uiSpriteGold).Required();
  FIELD(_uiSpriteCash).Required();
}

namespace {

std::string KeyOfLastWin(TypeGame typeGame) { return Join(FirstWinConfig::ID_FIRST_WIN, typeGame); }
// A server time of 0 means that it is not known yet.
bool IsDayKnown() { return JSONManager::Instance().GetServerTime() != 0; }

}  // namespace

Ref<FirstWinConfig> FirstWinConfig::instance() { return Resources::Load<FirstWinConfig>("FirstWinConfig"); }

int FirstWinConfig::currentDay() { return WeeklyQuestController::CurrentTime().GetNumDay(); }

std::optional<FirstWinConfig::WinParameters> FirstWinConfig::GetWinParameters(TypeGame typeGame) const {
  // The first entry of a mode counts; a later one for the same mode is ignored.
  const auto found = std::ranges::find(firsWinConfig, typeGame, &WinParameters::typeGame);
  return found == firsWinConfig.end() ? std::nullopt : std::optional(*found);
}

bool FirstWinConfig::GetWinInCurrentDay(TypeGame typeGame) {
  // Answering true here makes TakeBonus return nothing, so no bonus is paid on a day that could
  // not be marked.
  if (!JSONGameSettingsStorage::ActivateFirstWinLogic() || !IsDayKnown()) return true;
  return ZAVStorage::Get<int>(KeyOfLastWin(typeGame)) == currentDay();
}

void FirstWinConfig::SetWinInCurrentDay(TypeGame typeGame) {
  if (IsDayKnown()) ZAVStorage::Set<int>(KeyOfLastWin(typeGame), currentDay());
}

std::optional<Reward> FirstWinConfig::TakeBonus(TypeGame typeGame) {
  const Ref<FirstWinConfig> config = instance();
  if (!config || GetWinInCurrentDay(typeGame)) return std::nullopt;
  const std::optional<WinParameters> bonus = config->GetWinParameters(typeGame);
  // This comes before the marking, so a mode without an entry leaves its stored day untouched.
  if (!bonus) return std::nullopt;
  // Marked before the reward is returned, so a second call on the same day finds the win taken.
  SetWinInCurrentDay(typeGame);
  Reward reward = bonus->moneyType == MoneyType::Gold ? RewardGenerator::GetRewardGold(bonus->count)
                                                      : RewardGenerator::GetRewardCash(bonus->count);
  reward.reason = "Hud/ForFirstWin";
  return reward;
}

// --- In the lobby ---

void FirstWinUi::Wake() {
  if (!_uiLabelDescription) _uiLabelDescription = object.FindBelow<Label>();
  // Both stay hidden until Init picks one by the kind of money.
  for (const Ref<Sprite>& sprite : {_uiSpriteGold, _uiSpriteCash}) SetShown(sprite, false);
}

void FirstWinUi::Init(const FirstWinConfig::WinParameters& parameters) {
  const bool isGold = parameters.moneyType == MoneyType::Gold;
  SetShown(_uiSpriteGold, isGold);
  SetShown(_uiSpriteCash, !isGold);
  _uiLabelDescription->text = Fill(
      ScriptLocalization::GetOr(isGold ? "GameModes/FirstWinGold" : "GameModes/FirstWinCash", "Нет локалтзации {0} "),
      {ToText(parameters.count)});
}
