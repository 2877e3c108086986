#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Routine.h"
#include "engine/maths/Color.h"
#include "progression/reputation/ReputationMapInfo.h"

class ActivatableButton;
class Animator;
class Button;
class Image;
class Label;
class Sprite;
class Widget;
struct LevelsInfo;

/// A district on the map of the lobby: how the player stands there, its money, and once it is tapped the ways to play
/// there. What has changed since the map was last open is played in MapDistrictAnimations.cpp.
class MapDistrict : public Component {
 public:
  static thread_local Event<const std::string&> EndOfChangeAmountReputationAnimation;  // of the district of that scene
  static thread_local Event<> EndOfAllAnimations, StartAnimations;
  static thread_local Event<> OnTap;  // a district is about to show its buttons
  Event<> DistrictLost;

  // --- Set by whoever puts it on the map ---
  std::string nameScene;
  Ref<Button> districtButton;
  Ref<Image> districtTexture;

  // --- Its look ---
  Color lockedColor{0.5f, 0.5f, 0.5f, 1};
  Color IncreaseReputationCapturedColor{1, 0.92156863f, 0.015686275f, 1};
  Color IncreaseReputationNormalColor{0, 1, 1, 1};
  Color DecreaseReputationColor{1, 0, 0, 1};
  float minBar = 0.2f, maxBar = 0.8f;  // of the round bar of a captured district, that reputation runs along

  // --- Its parts: the second of a pair belongs to an elite district ---
  Ref<Label> lbName, lbNameElite;
  Ref<Image> districtIcon, districtIconElite;
  Ref<SceneObject> stats, locked, glow, failGlow, lostedNote, unlockedNote;
  Ref<Label> lockedLable;
  Ref<SceneObject> rootNormal, rootCaptured, rootCapturedElite;
  Ref<Sprite> reputationNormalBar, reputationCapturedBar, reputationCapturedBarElite;
  Ref<Sprite> reputationNormalAnimationBar, reputationCapturedAnimationBar, reputationCapturedAnimationBarElite;
  Ref<SceneObject> glowCyrcle, glowMoney;
  Ref<ActivatableButton> buttonSingle, buttonSingleElite, buttonPvp, buttonPvpElite, buttonSandbox, buttonSandboxElite;
  Ref<SceneObject> money, cash, gold;
  Ref<Sprite> moneyBar, moneyBarElite;
  Ref<Label> moneyLable, moneyLableButton, moneyLableButtonElite, moneyTimer;
  Ref<Label> lblPopLink;  // says how many play there; it registers itself

  ReputationMapInfo dInfo;
  bool IsElite = false;
  bool infoIsUpdated = false;
  bool isButtonsVisible = false;
  bool isReputationAnimationInProgres = false;

  void InitDistrict();
  /// With `singleDistrictUpdate` it shows the present dInfo again, else that of the map.
  void UpdateInfo(bool singleDistrictUpdate);
  bool captured() const { return dInfo.state == DistrictState::Captured || dInfo.wasCaptured; }
  bool losted() const { return dInfo.wasLosted; }
  const std::string& distName() const { return nameScene; }
  const std::string& levelscene() const { return nameScene; }

  // --- Taps ---
  /// Shows or hides the ways to play.
  void OnDistictTap();
  void OnLockedTap();
  /// Collects its money.
  Routine OnMoneyTap();
  void SetOnlineBtnActive(bool val);
  /// Once what has changed was played.
  void NormalState();

  // --- The ways to play ---
  /// A round on its arena.
  void LoadLevel();
  /// The online city.
  void LoadCity();
  /// The city, alone.
  void LoadPVECity();

  void Wake() override;
  void OnEnable() override { infoIsUpdated = false; }
  void OnDisable() override;
  void Update() override;

 private:
  // --- What it shows ---
  void Disable();
  void ShowTexts();
  void InitStats();
  void SetLocked();
  void SetUnlocked();
  void Tint(const Color& color);
  void ChangeCurrentBar(float val, DistrictState state);
  void ShowMoneyInfo();
  void ShowDistrict(bool val);
  void UpdateButtonsColliders(bool val);
  Routine SwitchButtons();
  void CloseButtons();
  void ShowStatsEventHandler(bool isShown);

  // --- What has changed (MapDistrictAnimations.cpp) ---
  void ShowNewCapturedEventHandler();
  void ShowAnimationUnlock();
  void ShowAnimationLock();
  Routine Unlock();
  Routine Lock();
  Routine AnimationNewReputation();
  Routine Gain();
  Routine Lose();
  void ChangeCurrentAnimationBar(float val, bool decreaseReputation, DistrictState state);
  Routine ShowGlowCyrcle(float val);
  void StartAnimationCycleGlow();
  Routine CycleGlow();
  /// How far the round bar is filled.
  float RoundFill(float val) const { return minBar + (maxBar - minBar) * val; }

  // --- Money ---
  void MoneyLablesInit(int moneyCount);
  void StartTimer(float timeToReward);
  void StopTimer();
  void ShowMoney();
  bool PaysGold() const { return IsElite || dInfo.nextSpawnGold; }

  Ref<Animator> _animator;
  std::vector<Ref<Widget>> allUiChilds;
  RoutineHandle _unlockAnimation, _lockAnimation, _reputationAnimation, _animationCycleGlow, _switchButtons;

  // --- Until its money is ready ---
  bool isTimerStarted = false;
  float timer = 0;  // seconds
  bool isTimerShown = false;
  float changeIndicatorTimer = 3;  // until the time and the amount take turns
};

/// The ground of the map. A touch beside the districts closes their buttons.
class MapRoot : public Component {
 public:
  static thread_local Event<> OnMapPress;

  void OnPress(bool) { OnMapPress(); }
};

/// A label on a district that says how many play there.
class LbDistrictPlayers : public Component {
 public:
  Ref<MapDistrict> district;
  Ref<Label> lbl;

  void Wake() override;
  void OnEnable() override;
};
