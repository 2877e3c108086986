#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class AchivmentProfilePanel;
class Grid;
class InputField;
class Label;
class PakageSettingsListsHolder;
class Sprite;

/// What the player has done in all his life, as it stood when the profile was opened.
class ProfileCounters : public Component {
 public:
  static thread_local Ref<ProfileCounters> instance;

  // Authored
  int allMissions = 0;
  Ref<PakageSettingsListsHolder> pakageLists;

  int coinsCount = 0, coinsCollected = 0;  // hidden in the city
  int comletedMissions = 0;
  int reputationPoints = 0, currentReputationLevel = 0;
  int allEarnedCash = 0, allSpentCash = 0;
  int PVPKills = 0, PVPWins = 0, SendboxKills = 0, SendboxWins = 0;
  std::vector<int> destroyedOnline, destroyedOffline;  // cars, tanks, helicopters, boats, bikes
  std::vector<int> killdOffline;                       // cops, citizens, bandits, zombies

  void UpdateAllCounters();

  void Wake() override { instance = this; }
};

/// A ring of shares, each with its number.
struct ShareChart {
  std::vector<Ref<Label>> labels;
  Ref<SceneObject> legend;          // holds them,
  Ref<SceneObject> hint;            // and gives way to that while there is nothing to share
  std::vector<Ref<Sprite>> shares;  // the first lies on top: each is filled up to its own end
  Ref<Label> total;

  void Show(const std::vector<int>& counts) const;
};

/// The profile: those counters, on tabs.
class ProfilePanelUI : public Component {
 public:
  static thread_local Ref<ProfilePanelUI> instance;

  Ref<Label> totalTimePlayed, cashEarned, cashSpent, playerIdLable;
  Ref<Label> hidenCoinsCountLabel, jobsLabel;  // may be missing
  ShareChart kills, wins, destroyedOnline, destroyedOffline, killdOffline;
  Ref<Grid> achivmentsGrid;
  Ref<AchivmentProfilePanel> achivmentExample;

  void UpdateProfileUI();

  void Wake() override { instance = this; }
  void Update() override;

 private:
  void SetAchivmentsInfo();
  void ListAchievements();

  std::vector<Ref<AchivmentProfilePanel>> allAchivmentPanels;  // made at the first look
  std::string language;                                        // that they were last filled in
};

/// The player's name on the profile.
class PanelProffileName : public Component {
 public:
  static thread_local Ref<PanelProffileName> instance;

  Ref<InputField> input;

  /// One that is no name makes way for his random one.
  void SaveNameProfile();

  void Wake() override { instance = this; }
  void OnEnable() override;
};

/// Shows the player's name and id.
class SetInLabelNameAndId : public Component {
 public:
  Ref<Label> _label;

  void Start() override;
};
