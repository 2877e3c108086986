/*
 * Reads the player's lifetime counters from storage and shows them as labels, ring charts and a
 * sorted list of achievements. UpdateAllCounters copies the stored values into the shared
 * ProfileCounters instance and UpdateProfileUI draws that copy, so the counters have to be
 * refreshed first for the panel to be current. The played time stands apart: Update reads it anew
 * each frame. Two small components at the end let the player change his name and show it with his
 * id.
 */
#include "lobby/profile/ProfilePanelUI.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/localisation/Localisation.h"
#include "engine/maths/Maths.h"
#include "engine/text/Text.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/InputField.h"
#include "engine/widgets/layout/Grid.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/ZAVUtils.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "lobby/profile/PlayerProfile.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/achievements/AchivmentProfilePanel.h"
#include "missions/story/ManagerMissions.h"
#include "missions/story/MissionBase.h"
#include "progression/rewards/PakageSettingsList.h"

DESCRIBE(ProfileCounters, Component) {
  FIELD(allMissions);
  FIELD(pakageLists);
}

DESCRIBE_RECORD(ShareChart) {
  FIELD(labels);
  FIELD(legend).Required();
  FIELD(hint).Required();
  FIELD(shares);
  FIELD(total);
}

DESCRIBE(ProfilePanelUI, Component) {
  FIELD(totalTimePlayed).Required();
  FIELD(cashEarned).Required();
  FIELD(cashSpent).Required();
  FIELD(playerIdLable).Required();
  FIELD(hidenCoinsCountLabel);
  FIELD(jobsLabel);
  FIELD(kills);
  FIELD(wins);
  FIELD(destroyedOnline);
  FIELD(destroyedOffline);
  FIELD(killdOffline);
  FIELD(achivmentsGrid).Required();
  FIELD(achivmentExample).Required();
}

DESCRIBE(PanelProffileName, Component) {
  FIELD(input).Required();
  OPERATION(SaveNameProfile);
}

DESCRIBE(SetInLabelNameAndId, Component) { FIELD(_label).Required(); }

thread_local Ref<ProfileCounters> ProfileCounters::instance;
thread_local Ref<ProfilePanelUI> ProfilePanelUI::instance;
thread_local Ref<PanelProffileName> PanelProffileName::instance;

void ProfileCounters::UpdateAllCounters() {
  const auto read = [](std::string_view key) { return ZAVStorage::Get<int>(key); };
  // A stored total of 0 is taken as no record yet and is replaced by CashCount(), so that the
  // earnings start from there instead of from nothing.
  if (read(settings::keyAllEarnedCash) == 0) ZAVStorage::Set<int>(settings::keyAllEarnedCash, settings::CashCount());
  allEarnedCash = read(settings::keyAllEarnedCash);
  allSpentCash = read(settings::keyAllSpentCash);
  comletedMissions = 0;
  // Each mission adds 1 at most, even if both tests hold, since || yields a single bool. Without a
  // mission manager the count stays 0.
  if (const Ref<ManagerMissions> missions = ManagerMissions::instance)
    for (const Ref<MissionBase>& mission : missions->listMission)
      comletedMissions += mission->MissionIsComplete() || mission->WasDoneBefore();
  // The totals are read after RefreshAllCoins, which brings them up to date. Without the lists
  // both coin counts keep their former values.
  if (pakageLists) {
    pakageLists->RefreshAllCoins();
    coinsCount = pakageLists->allCoinsCount;
    coinsCollected = pakageLists->allCoinsCollected;
  }

  reputationPoints = read(settings::keyReputationPoints);
  currentReputationLevel = read(settings::keyCurrentReputationLevel);
  PVPKills = read(settings::keyPVPKills);
  PVPWins = read(settings::keyPVPWins);
  SendboxKills = read(settings::keySandboxKills);
  SendboxWins = read(settings::keySandboxWins);
  // The order of the entries matters here and in the two lists below: ShareChart pairs a count
  // with its label and its share by index alone, so a moved entry would appear under another's
  // label.
  destroyedOnline = {read(settings::keyDestroyedOnlineCars), read(settings::keyDestroyedOnlineTanks),
                     read(settings::keyDestroyedOnlineHelicopters), read(settings::keyDestroyedOnlineBoats),
                     read(settings::keyDestroyedOnlineBikes)};
  destroyedOffline = {read(settings::keyDestroyedOfflineCars), read(settings::keyDestroyedOfflineTanks),
                      read(settings::keyDestroyedOfflineHelicopters), read(settings::keyDestroyedOfflineBoats),
                      read(settings::keyDestroyedOfflineBikes)};
  killdOffline = {read(settings::keyKilldOfflineCops), read(settings::keyKilldOfflineCitizens),
                  read(settings::keyKilldOfflineBandits), read(settings::keyKilldOfflineZombies)};
}

// Each share is filled up to the running sum, and the earlier ones cover the later. Counts of 3
// and 1 fill the first to 0.75 and the second to 1, so that only the last quarter of the second is
// seen. There must be at least as many labels and shares as counts, or at() fails.
void ShareChart::Show(const std::vector<int>& counts) const {
  // Summed in 64 bits, since several int counts together may exceed an int.
  int64_t sum = 0, soFar = 0;
  for (const int count : counts) sum += count;
  for (std::size_t i = 0; i < counts.size(); ++i) {
    soFar += counts[i];
    labels.at(i)->text = ToText(counts[i]);
    // With nothing to share each ring is left empty, which also avoids a division by 0.
    shares.at(i)->SetFillAmount(sum > 0 ? static_cast<float>(soFar) / static_cast<float>(sum) : 0);
  }
  total->text = ToText(sum);
  legend->SetActive(sum > 0);
  hint->SetActive(sum == 0);
}

// Needs a ProfileCounters that has woken, as its instance is used without a check. It draws what
// was last read there and reads no counter from storage itself.
void ProfilePanelUI::UpdateProfileUI() {
  const ProfileCounters& counters = *ProfileCounters::instance;
  if (hidenCoinsCountLabel) hidenCoinsCountLabel->text = Join(counters.coinsCollected, " / ", counters.coinsCount);
  if (jobsLabel) jobsLabel->text = Join(counters.comletedMissions, " / ", counters.allMissions);
  cashEarned->text = ToText(counters.allEarnedCash);
  cashSpent->text = ToText(counters.allSpentCash);
  playerIdLable->text = PlayerProfile::PlayerID();

  // Online comes first and sandbox second, in this chart and in the next, to match the order of
  // their labels.
  kills.Show({counters.PVPKills, counters.SendboxKills});
  wins.Show({counters.PVPWins, counters.SendboxWins});
  destroyedOnline.Show(counters.destroyedOnline);
  destroyedOffline.Show(counters.destroyedOffline);
  killdOffline.Show(counters.killdOffline);
  if (AchievementsManager::instanse) SetAchivmentsInfo();
}

// --- The achievements ---

void ProfilePanelUI::SetAchivmentsInfo() {
  // Compared before the member is overwritten, because the rows are told whether the language is
  // still the one they were last filled in.
  const bool isSameLanguage = language == Localisation::Language();
  language = Localisation::Language();
  // The rows are made once. Later looks refill them in place, so they keep the order of the first
  // look even if an achievement has moved on since.
  if (allAchivmentPanels.empty()) return ListAchievements();
  for (const Ref<AchivmentProfilePanel>& row : allAchivmentPanels) row->Init(row->achievement, isSameLanguage);
}

/// First those that are achieved, then those that are begun, the nearest to its end first.
void ProfilePanelUI::ListAchievements() {
  // A copy, so that sorting leaves the manager's own list as it was.
  std::vector<Ref<Achievement>> all = AchievementsManager::instanse->allAchievements;
  // Pairs compare by the group first and by the second number only within a group. In the middle
  // group that is needed / current, which shrinks towards the end: 8 of 10 gives 1.25 and stands
  // before 2 of 10 with 5. Counts below 1 have been sent to the last group by then, so the
  // division never meets a 0.
  const auto place = [](const Ref<Achievement>& achievement) {
    const Achievement& one = *achievement;
    if (one.achieved) return std::pair(0, static_cast<float>(one.sortIndex));
    if (one.currentCount < 1) return std::pair(2, static_cast<float>(one.sortIndex));
    return std::pair(1, static_cast<float>(one.neededCount) / static_cast<float>(one.currentCount));
  };
  // Stable, so that achievements with equal keys keep the manager's order among themselves.
  std::ranges::stable_sort(all, {}, place);
  for (const Ref<Achievement>& achievement : all) {
    AchivmentProfilePanel& row = CopyBelow(*achivmentExample, achivmentsGrid->object);
    row.Init(achievement, false);
    allAchivmentPanels.emplace_back(row);
  }
  // Laid out once, after the last row has been added.
  achivmentsGrid->LayOut();
}

void ProfilePanelUI::Update() {
  if (!settings::thisScript) return;
  const int seconds = Truncated(settings::thisScript->PlayedTime());
  // The days are whole ones, by integer division, padded to two digits: 90000 seconds give "01" in
  // front of the time.
  totalTimePlayed->text =
      Join(Padded(seconds / ZAVUtils::DayToSeconds(1), 2), ":", ZAVExtensions::SecondsToTimeLong(seconds));
}

// --- The name ---

void PanelProffileName::OnEnable() { input->SetValue(settings::tekName); }

void PanelProffileName::SaveNameProfile() {
  std::string name = PlayerProfile::CleanName(input->Value());
  // The leading space is looked for in the raw input, because name has already been through
  // CleanName and may no longer show it.
  if (name.empty() || name == "player" || name == "Player" || input->Value().starts_with(' '))
    name = ZAVStorage::Get<std::string>(settings::keyRandomNickName);
  settings::setNewName(name);
  input->Deselect();
  // Read back from the settings after setNewName, so that the field shows the name in use rather
  // than what was typed.
  input->SetValue(settings::tekName);
}

// Filled in once; this class doesn't follow a later change of name.
void SetInLabelNameAndId::Start() { _label->text = Join(settings::tekName, "  ", PlayerProfile::PlayerID()); }
