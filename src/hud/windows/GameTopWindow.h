#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"
#include "hud/windows/BaseWindow.h"

class DeathMessage;
class Label;
class LeaderHUD;
class Panel;
class PlayerBehavior;
class PvPLeaderbord;
class ReloadingUI;
class Sprite;
class StatsManager;

/// Health, points and news of the match: in view whenever the player plays. With it come the controls that fit how he
/// moves, and the map (`MatchScreen`). Much of what it holds is switched by other subsystems.
class GameTopWindow : public BaseWindow {
 public:
  /// None outside of match scenes.
  static thread_local Ref<GameTopWindow> instance;

  bool isInView = false;

  // --- The player ---
  Ref<StatsManager> statsManager;
  Ref<SceneObject> healthBar, healtsIcon;
  Ref<SceneObject> panelLevel;
  Ref<Sprite> resurrectionHPBar;
  Ref<SceneObject> healingParticles;                                     // plays whenever it is switched on
  Ref<SceneObject> fireParticles, freezePanel, stunPanel, electroPanel;  // over the screen
  Ref<DeathMessage> deathMessagePanel;
  Ref<SceneObject> ReloadAnimation, ApplicationMedKitAnimation;
  Ref<ReloadingUI> reloading;

  void SetMainHealthBar(int value, int maximum);
  void SetArmorValue(int value, int maximum);
  /// The bar of the player's health sinks, in as many steps as there were hits.
  void SetAnimatedHealthBar(float damage, int damagesCount, int maxHealth);
  /// Not back while he sits in a car.
  void SwitchHealthBarToEntity(bool isInVehicle);
  void SetEntityHealth(int value, int maximum);
  void SetExperienceValue(int value, int maximum);
  void SetLvLValue(int level);
  void HideAllHealth();
  void SetActiveIndictorExp(bool isShown);
  void SetIsDeath(bool isDead);
  void ShowHealing();
  void DisableFireEffect();

  // --- The match ---
  Ref<Label> lbPoints, lbKillPVP, playerKillsLabel, lbTimeGame;
  Ref<SceneObject> containerKill, indicatorPVP, pvpTime, pvpKills;
  Ref<SceneObject> indicatorTimeGame, indicatorPoints, indicatorIamWinner;
  Ref<SceneObject> leaderIcon;
  Ref<LeaderHUD> leaderHud;
  Ref<SceneObject> leaderboard, leaderBoardButton, messageWait;
  Ref<PvPLeaderbord> pvpLeaderboard;

  /// As at the beginning of a level.
  void StartInit();
  void SetPoints(int points);
  /// In all counters that a mode may show.
  void ShowKills(int kills);
  void updateLbTimeGame();
  void SetIamWinnerActive(bool isShown);
  void ShowLeaderIcon(bool isShown);
  void SetLeader(PlayerBehavior& leader);

  // --- Lines of text ---
  Ref<Label> lbMessage1, lbMessage2, lbMessage3;     // the newest first
  Ref<Label> lbMessage21, lbMessage22, lbMessage23;  // a second feed
  Ref<Label> lbWarning;

  /// The feed is 0 or 1. Each line stays for five seconds, but nobody who speaks holds all lines of a feed.
  void AddAndShowNextMessage(const std::string& text, int feed, int speaker = 0);
  /// A blinking warning. One that comes meanwhile takes over what is left of its two seconds.
  void ShowMessages(const std::string& text);
  void HideMessages();

  // --- Effects ---
  Ref<Label> hitPercentObjectRAVLO;  // an example
  Ref<SceneObject> anchorCenter;

  /// It swells for a moment.
  static void BonusAnimation(SceneObject& receiver);
  static void BonusAnimation(const std::vector<Ref<SceneObject>>& receivers);
  void ShowHit(int damagePercent, Vector3 worldPosition);

  // --- Held for others ---
  Ref<SceneObject> parentForHPAndInventory;  // nothing reads this yet
  Ref<SceneObject> inventoryShowButton, butChat;
  Ref<SceneObject> buttonGetInCar;
  Ref<Sprite> sprIndicator;  // of the private car; nothing reads this yet
  Ref<SceneObject> butOutPlane, butParachuteStage, altitudeIndicator, spherePanel;  // in a battle royale
  Ref<Label> sphereWarning;                                                         // on that panel
  Ref<SceneObject> missionHud, panelAchievement;
  // Of the old course; none elsewhere.
  Ref<Label> lbTextTutorial, lbTextTutorialTony;
  Ref<Sprite> sprEndTutor;
  Ref<Panel> aggressiveLabel;

  void HideAggressiveLabel();

  void Wake() override;
  void Start() override;
  void OnPreShow(const Value&) override;
  void OnShow(const Value&) override;
  void OnHide() override;

 private:
  std::array<std::array<int, 3>, 2> _speakers{};  // of the lines of each feed
};
