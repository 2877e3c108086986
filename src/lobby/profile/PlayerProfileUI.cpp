/*
 * Runs the profile window: name, ID and the statistics of one game type at a time. ShowProfile
 * fills it and keeps the menu from turning; CloseProfile takes over the typed name and lets the
 * menu turn again, so the two belong together. The buttons for the game types all end in
 * SetStatsUI, which reads the counters from PlayerProfile and works out the ratios.
 */
#include "lobby/profile/PlayerProfileUI.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/InputField.h"
#include "foundation/TypeGame.h"
#include "foundation/languages/ScriptLocalization.h"
#include "lobby/controllerMenu.h"
#include "lobby/profile/PlayerProfile.h"
#include "lobby/widgets/SelectableButton.h"

DESCRIBE(PlayerProfileUI, Component) {
  FIELD(playerProfile).Required();
  FIELD(playerName).Required();
  FIELD(gameTypeButtonController).Required();
  FIELD(playerNameInput).Required();
  FIELD(playerIDLabel).Required();
  FIELD(roundsCount).Required();
  FIELD(winsCount).Required();
  FIELD(killsCount).Required();
  FIELD(top5reultCount).Required();
  FIELD(maxKillsCount).Required();
  FIELD(headshotsCount).Required();
  FIELD(winRatingCount).Required();
  FIELD(top5RatioCount).Required();
  FIELD(killRatingCount).Required();
  FIELD(kdRatioCount).Required();
  OPERATION(CloseProfile);
  OPERATION(OnSubmitPlayerName);
  OPERATION(CopyID);
  OPERATION(SetStatsTDM);
  OPERATION(SetStatsDeathmath);
  OPERATION(SetStatsBrawlfields);
}

thread_local Ref<PlayerProfileUI> PlayerProfileUI::instance;

void PlayerProfileUI::Wake() {
  instance = this;
  // Only a player without a stored name is asked for one. The menu then stays still until
  // PlayerNameUI::Exit or CloseProfile lets it turn.
  if (!PlayerProfile::PlayerName().empty()) return;
  playerName->SetActive(true);
  controllerMenu::AllowTurning(false);
}

void PlayerProfileUI::ShowProfile() {
  playerProfile->SetActive(true);
  playerNameInput->SetValue(PlayerProfile::PlayerName());
  playerIDLabel->text = "ID: " + PlayerProfile::PlayerID();
  // The first tab and the TDM figures belong together: if the order of the buttons changes, the
  // call below must change too.
  gameTypeButtonController->SelectButton(gameTypeButtonController->allButtons.at(0), false);
  SetStatsTDM();
  controllerMenu::AllowTurning(false);
}

void PlayerProfileUI::CloseProfile() {
  // A name typed but not submitted is kept as well.
  OnSubmitPlayerName();
  playerProfile->SetActive(false);
  controllerMenu::AllowTurning(true);
}

void PlayerProfileUI::OnSubmitPlayerName() {
  PlayerProfile::SetPlayerName(playerNameInput->Value());
  playerNameInput->Deselect();
  // Shows what was really stored: 25 plain letters come back as 19, and a name of nothing but
  // blanks brings back the old one.
  playerNameInput->SetValue(PlayerProfile::PlayerName());
}

void PlayerProfileUI::CopyID() {
  // The bare ID, without the "ID: " that the label puts before it.
  Application::SetClipboard(PlayerProfile::PlayerID());
  controllerMenu::thisScript->showMessage(ScriptLocalization::Get("Friends/lb_NotificationCopyPaste"));
}

void PlayerProfileUI::SetStatsTDM() { SetStatsUI(TypeGame::TDM); }
void PlayerProfileUI::SetStatsDeathmath() { SetStatsUI(TypeGame::deathmath); }
void PlayerProfileUI::SetStatsBrawlfields() { SetStatsUI(TypeGame::Brawlfields); }

void PlayerProfileUI::SetStatsUI(TypeGame type) {
  const auto stat = [type](std::string_view id) { return PlayerProfile::GetStat(id, type); };
  const int rounds = stat(PlayerProfile::RoundsPlayedKey), wins = stat(PlayerProfile::RoundsWinKey);
  const int kills = stat(PlayerProfile::PlayersKilldKey), top5 = stat(PlayerProfile::Top5ResultsKey);
  roundsCount->text = ToText(rounds);
  winsCount->text = ToText(wins);
  killsCount->text = ToText(kills);
  top5reultCount->text = ToText(top5);
  maxKillsCount->text = ToText(stat(PlayerProfile::MaxRoundKillsKey));
  headshotsCount->text = ToText(stat(PlayerProfile::HeadshotsKey));
  // Shares are shown as fractions and not as percentages: 3 wins in 4 rounds read 0.75.
  winRatingCount->text = UIDivide(wins, rounds);
  top5RatioCount->text = UIDivide(top5, rounds);
  killRatingCount->text = UIDivide(kills, rounds);
  kdRatioCount->text = UIDivide(kills, stat(PlayerProfile::DeathsKey));
}

// Without rounds or deaths there is no ratio, so a dash stands in its place. The cast keeps 3 / 4
// from becoming 0 in whole numbers.
std::string PlayerProfileUI::UIDivide(int x, int y) { return y == 0 ? "-" : Fixed(static_cast<double>(x) / y, 2); }
