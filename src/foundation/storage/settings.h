#pragma once

#include <string>
#include <string_view>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"
#include "engine/text/Enums.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"

class AudioClip;
class BaseGameModSettings;
class Texture;
enum class TypeControlCar : int;

NAMED_ENUM(MoneyType, Cash = 0, Gold = 1);

/// The game's global state: both balances, the player's name, offline play, and the names under which values are
/// stored. The component reads it from the store when it wakes and writes it back when the application pauses or ends.
class settings : public Component {
 public:
  static thread_local Ref<settings> thisScript;

  // --- State that everybody reads and writes ---
  static thread_local std::string verConnectNet;  // players meet others of the same version only
  static thread_local bool isTestScene;
  static thread_local bool isLowPing;
  static thread_local bool learningCompleted;
  static thread_local bool isConnected;
  static thread_local bool seichasPokupaemInapi;  // a purchase is under way: pausing then saves nothing
  static thread_local TypeControlCar typeControlerCar;
  static thread_local std::string idPlayer;
  static thread_local std::string tekName;
  static thread_local int tekNomSkin;
  static thread_local int tekKolDead, tekKolKillPVE, tekKolKillPVP;
  static thread_local int kolStarOnLevel;
  static thread_local float speedCarForIgnoreEnemy;
  static thread_local float speedCarForHighDemageEnemy;
  static thread_local float jetpackFuel;
  static thread_local float lodSectorRadiusKoef;
  static thread_local std::string keySelectScene;  // the scene chosen for offline play
  static constexpr std::string_view shopTextureFolderPath = "AtlasShopGuns/";

  // --- Money ---
  /// Raised before a balance changes.
  static thread_local Event<> OnChangeMoneyAmount;
  static thread_local int cashCountForLabels, monetBCountForLabels;
  /// Won in matches of the normal type since the analytics last took it.
  static thread_local int cashCountForAnalytics, goldCountForAnalytics;

  static int CashCount();
  static void SetCashCount(int value);
  /// Of coins that come or go. What he is given before the lobby or a match is there is silent.
  static void PlayMoneySound();
  /// Gold. A read stores pending balances.
  static int MonetBCount();
  static void SetMonetBCount(int value);
  static void GiveCash(int amount);
  static void GiveGold(int amount);
  static void GiveCashWithAnimation(int amount, Vector3 startPosition, bool worldToUI);
  static void GiveGoldWithAnimation(int amount, Vector3 startPosition, bool worldToUI);
  /// Two frames later, from where the object is then.
  static Routine GiveCashWithAnimationDelayd(int amount, Ref<SceneObject> start, bool worldToUI);
  static Routine GiveGoldWithAnimationDelayd(int amount, Ref<SceneObject> start, bool worldToUI);
  /// False, and nothing changes, when there is not enough.
  static bool SpendMoney(int count, MoneyType moneyType);
  static bool CanAfford(int count, MoneyType moneyType);
  /// False for nothing or less.
  static bool AddMoney(int count, MoneyType moneyType);
  /// Changed balances to the disk.
  static void SaveMoneyToStorager();

  // --- Offline play ---
  static thread_local Event<> gameModeChange;
  static bool offlineMode();
  static void SetOfflineMode(bool value);
  /// Stores it too.
  static void updateOfflineMode(bool value);

  // --- The player ---
  static void setNewName(const std::string& name);
  /// Without the marks that colour a label's text.
  static std::string RemoveBbcode(std::string text);
  static void UpdateIdPlayer();
  static void updateArmorEnabled();
  static void updateKolDead(int count);
  static void updateKolKill(int count);
  static void updateKolKillPVP(int points);
  static Ref<Texture> getTekSkin();
  static bool LeftHandControlEnable();
  static void SetLeftHandControlEnable(bool value);

  // --- Counts by name ---
  /// Modes with vehicles share one, and so do those with walking mechs.
  static std::string GetRoundCountKeyForGameMode(TypeGame typeGame);
  static int GetRoundCountForGameMode(TypeGame typeGame);
  static void IncreaseRoundCountForGameMode(TypeGame typeGame, int addCount);
  static int GetConsumableCount(std::string_view key);
  static void SetConsumableCount(std::string_view key, int count);
  /// Between 0 and max.
  static void addConsumable(int count, std::string_view key, int max);

  // --- Choices for the next scene ---
  static std::string RaceCarName();
  static void SetRaceCarName(const std::string& name);
  static std::string SelectedTankName();
  static void SetSelectedTankName(const std::string& name);
  static std::string SelectedTitanName();
  static void SetSelectedTitanName(const std::string& name);
  static void SetAreaNameForRespawn(const std::string& key, bool clearSpriteName);
  static void SetAreaNameForLoading(const std::string& keyLoadingImage);
  static Ref<BaseGameModSettings> GetSettings(TypeGame type);

  // --- The component ---
  Ref<AudioClip> soundChangeMoney, soundLackOfMoney;

  void Wake() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;
  /// Seconds, in all runs.
  double PlayedTime() const;
  void SavePlayedTime();

  // --- Names in the typed store (ZAVStorage) ---
  // int
  static constexpr std::string_view keyKolCoins = "keyKolCoins";
  static constexpr std::string_view keyMonetBCount = "keyMonetBCount";
  static constexpr std::string_view keyAllEarnedCash = "AllEarnedCash";
  static constexpr std::string_view keyAllSpentCash = "AllSpentCash";
  static constexpr std::string_view keyMaxCountPVPKills = "keyMaxCountPVPKill";
  static constexpr std::string_view keyFirstStartApplication = "FirstStartApplication";
  static constexpr std::string_view keyCountItem = "keyCountItem";
  static constexpr std::string_view keyReputationPoints = "ReputationPoints";
  static constexpr std::string_view keyCurrentReputationLevel = "CurrentReputationLevel";
  static constexpr std::string_view keyPVPKills = "PVPKills";
  static constexpr std::string_view keyPVPWins = "PVPWins";
  static constexpr std::string_view keySandboxKills = "SandboxKills";
  static constexpr std::string_view keySandboxWins = "SandboxWins";
  static constexpr std::string_view keyDestroyedOnlineCars = "DestroyedOnlineCars";
  static constexpr std::string_view keyDestroyedOnlineTanks = "DestroyedOnlineTanks";
  static constexpr std::string_view keyDestroyedOnlineHelicopters = "DestroyedOnlineHelicopters";
  static constexpr std::string_view keyDestroyedOnlineBoats = "DestroyedOnlineBoats";
  static constexpr std::string_view keyDestroyedOnlineBikes = "DestroyedOnlineBikes";
  static constexpr std::string_view keyDestroyedOfflineCars = "DestroyedOfflineCars";
  static constexpr std::string_view keyDestroyedOfflineTanks = "DestroyedOfflineTanks";
  static constexpr std::string_view keyDestroyedOfflineHelicopters = "DestroyedOfflineHelicopters";
  static constexpr std::string_view keyDestroyedOfflineBoats = "DestroyedOfflineBoats";
  static constexpr std::string_view keyDestroyedOfflineBikes = "DestroyedOfflineBikes";
  static constexpr std::string_view keyKilldOfflineCops = "KilldOfflineCops";
  static constexpr std::string_view keyKilldOfflineCitizens = "KilldOfflineCitizens";
  static constexpr std::string_view keyKilldOfflineBandits = "KilldOfflineBandits";
  static constexpr std::string_view keyKilldOfflineZombies = "KilldOfflineZombies";
  // bool
  static constexpr std::string_view keyCryptoTutorialActive = "keyCryptoTutorialActive";
  static constexpr std::string_view keyNewSaveNickName = "keyNewSaveNickName";
  // text
  static constexpr std::string_view keyCryptoName = "keyCryptoName";
  static constexpr std::string_view keyRandomNickName = "keyRandomNickName";
  static constexpr std::string_view keyIdPlayer = "keyIdPlayerRAVLO";
  static constexpr std::string_view keyNameArea = "keyNameArea";
  static constexpr std::string_view keyForShowLoadingSprite = "keyForShowLoadingSprite";
  static constexpr std::string_view keyTotalTimePlayed = "TotalTimePlayed";

  // --- Names of plain values (Save and Load) ---
  // int
  static constexpr std::string_view keyTypeControlCar = "keyTypeControlCar";
  static constexpr std::string_view keyShooseSkin = "keyShooseSkin";
  static constexpr std::string_view keyKolDead = "keyKolDead";
  static constexpr std::string_view keyKolKill = "keyKolKill";
  static constexpr std::string_view keyKolMaxPoints = "keyKolMaxPoints";
  static constexpr std::string_view keyArmor = "keyArmor";
  static constexpr std::string_view keyCurLevel = "keyCurLevel";
  static constexpr std::string_view keyCamActive = "keyCamActive";
  static constexpr std::string_view keyCollectedCashOnLevel = "CollectedCashOnLevel";
  static constexpr std::string_view keyDonateCashOnLevel = "DonateCashOnLevel";
  static constexpr std::string_view keyBuyingCash = "BuyingCash";
  static constexpr std::string_view keyBuyingGold = "BuyingGold";
  // bool
  static constexpr std::string_view keyOfflineMode = "keyOfflineMode";
  static constexpr std::string_view keyArmorEnabled = "keyArmorEnabled";
  static constexpr std::string_view keyEnableShadow = "keyEnableShadow";
  static constexpr std::string_view keyTutorialActive = "keyTutorialActiveNew";
  static constexpr std::string_view keyInfoAfterTutorial = "keyInfoAfterTutorial";
  static constexpr std::string_view keyShowLevelAfterTutorial = "keyShowLevelAfterTutorial";
  static constexpr std::string_view keyLoadPVPMenu = "keyLoadPVPMenu";
  static constexpr std::string_view keyPayment = "PayingUser";
  static constexpr std::string_view KeyFirsPurchasedCash = "FirsPurchasedCash";
  static constexpr std::string_view KeyFirsPurchasedGold = "FirsPurchasedGold";
  static constexpr std::string_view KeyActionAfterTutor = "ActionAfterTutor";
  static constexpr std::string_view keyName = "keyName";                           // text; of older versions
  static constexpr std::string_view keyEnterPassword = "keyEnterPassword";         // text
  static constexpr std::string_view keyRoomPass = "keyRoomPass";                   // text
  static constexpr std::string_view keyRoomName = "keyRoomName";                   // text
  static constexpr std::string_view KeyLastGameMode = "LastGameMode";              // text
  static constexpr std::string_view keyLastPaymentDate = "LastPayment";            // text
  static constexpr std::string_view keyAllPayments = "AllPayments";                // float
  static constexpr std::string_view keyStartSesionTime = "StartSesionTime";        // long
  static constexpr std::string_view KeyTopUsedWeaponName = "TopUsedWeaponName";    // text array
  static constexpr std::string_view KeyTopUsedWeaponCount = "TopUsedWeaponCount";  // int array

  // --- Names in Preferences itself, int ---
  static constexpr std::string_view keyHowTakeMoneyFreePlay = "keyHowTakeMoneyFreePlay";
  static constexpr std::string_view keyHowTakeMoneyOnline = "keyHowTakeMoneyOnline";
  static constexpr std::string_view keyTimeStartNewUser = "TimeStartNewUser";
  static constexpr std::string_view leftHandControlKey = "LeftHandControlKey";

 private:
  static void SaveCashToStorager();
  static void SaveMonetBToStorager();
  void SaveAll();

  double _savedPlayTime = 0;  // when the play time was last stored
};
