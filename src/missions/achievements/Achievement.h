#pragma once

#include <string>

#include "combatants/health/KillInfo.h"
#include "progression/rewards/Reward.h"

/// What players do that achievements count. Kills and wrecks have tests of their own.
NAMED_ENUM(Deed, Non = 0, TravelOnFoot = 1, TravelInCar = 2, TravelInAir = 3, TravelInWater = 4, Jump = 5,
           CollectCash = 6, CollectBullets = 7, CollectMedKit = 8, CollectHiddenCoin = 9, KillBandit = 10,
           KillPolice = 11, KillZombie = 12, KillMob = 13, KillPlayer = 14, EscapeFromPolice = 15, HitWithFire = 16,
           HitWithBlast = 17, SpringboardJump = 18, SpringboardCrazyJump = 19, FlyOnJetpack = 20, UpgradeGun = 21,
           BuyCar = 22, DriveLoop = 23, StealCar = 24, EarnMedal = 25, EarnStreak = 26, FinishMission = 27,
           PassCheckpoint = 28, PlayRound = 29, WinDeathmatch = 30, WinTeamBattle = 31, WinBattleRoyale = 32,
           SurviveZombies = 33, WinRace = 34, WinTankBattle = 35);

/// A goal of many matches, which is paid once. It stands in one of the scene's lists and is known to the
/// AchievementsManager from `Init` on. Only `Init` unlocks it, by the count that is stored: so one that is reached in a
/// match is announced in the lobby, and the other way round.
struct Achievement {
  virtual ~Achievement() = default;

  // Authored
  std::string achievementNameID;  // also of its picture, and the stem of its texts and stored values
  int sortIndex = 0;
  int neededCount = 1;
  Reward reward;
  Deed deed = Deed::Non;  // what it counts

  std::string achievementIcon;
  int currentCount = 0;
  bool achieved = false, rewarded = false;
  bool canGiveReward = false;
  Ref<Object> list;  // that it stands in

  virtual void Init();
  virtual bool CheckAchievement(const KillInfo&) const { return true; }
  virtual void UnlockAchivment();
  /// The money flies from that place of the screen.
  virtual void GiveReward(Vector3 position);

  /// Counts and stores it.
  void AddProgress(int amount);
  /// For one that would unlock in the middle of a match: none does, so nothing changes.
  bool Increment(int, bool) const { return false; }
  void IncrementCounter(int value);

  void SaveAchievementState() const;
  void SaveAchieved(bool value) { achieved = value; }
  void SaveRewarded(bool value) { rewarded = value; }
  /// What is stored, not what is in memory.
  void Unset() const;

  std::string Title() const;
  std::string Description() const;
};

/// `Non` is any weapon.
struct KillAchievement : Achievement {
  WeaponType neededWeapon = WeaponType::Non;
  WeaponTypeSpecific neededWeaponSpecific = WeaponTypeSpecific::Non;
  bool neededSniperMod = false, neededHeadshot = false;

  void Init() override;
  bool CheckAchievement(const KillInfo& kill) const override;
};

struct DestroyAchievement : Achievement {
  WeaponType neededCarType = WeaponType::Car;

  using Achievement::CheckAchievement;
  void Init() override;
  bool CheckAchievement(const KillInfo&, WeaponType carType) const { return carType == neededCarType; }
};
