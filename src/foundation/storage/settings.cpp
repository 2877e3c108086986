/*
 * Holds both balances in memory and carries them, with the player's name, counts and choices, to
 * and from the store. Wake loads cash and gold straight into two hidden Balance records. Later
 * changes go through SetBalance, which marks the record as unsaved, and SaveMoneyToStorager writes
 * the marked records and flushes. GiveCash, GiveGold and SpendMoney do both steps, while
 * SetCashCount and SetMonetBCount leave the writing to a later call. Pausing and destruction end
 * in SaveAll, which writes whatever still waits in memory.
 */
#include "foundation/storage/settings.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/picture/Texture.h"
#include "engine/sound/AudioSource.h"
#include "engine/store/Preferences.h"
#include "foundation/BuildNumberForInapps.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/SaveAndLoad.h"
#include "foundation/storage/VolumeController.h"
#include "hud/messages/FlyingPointsController.h"
#include "hud/status/MoneyPanelController.h"
#include "lobby/controllerMenu.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/rounds/BaseGameModSettings.h"

DESCRIBE(settings, Component) {
  FIELD(soundChangeMoney);
  FIELD(soundLackOfMoney);
}

// Every thread has its own copy of these statics, starting from the values given here, so what one
// thread writes another does not see.
thread_local Ref<settings> settings::thisScript;
thread_local std::string settings::verConnectNet = Join("KT_ANDROID_", BuildNumberForInapps::BuildNumber);
thread_local bool settings::isTestScene = false;
thread_local bool settings::isLowPing = false;
thread_local bool settings::learningCompleted = true;
thread_local bool settings::isConnected = false;
thread_local bool settings::seichasPokupaemInapi = false;
thread_local TypeControlCar settings::typeControlerCar = TypeControlCar::button;
thread_local std::string settings::idPlayer;
thread_local std::string settings::tekName = "Player";
thread_local int settings::tekNomSkin = 0;
thread_local int settings::tekKolDead = 0;
thread_local int settings::tekKolKillPVE = 0;
thread_local int settings::tekKolKillPVP = 0;
thread_local int settings::kolStarOnLevel = 10;
thread_local float settings::speedCarForIgnoreEnemy = 2;
thread_local float settings::speedCarForHighDemageEnemy = 60;
thread_local float settings::jetpackFuel = 0;
thread_local float settings::lodSectorRadiusKoef = 1;
thread_local std::string settings::keySelectScene = "keySelectScene";
thread_local Event<> settings::OnChangeMoneyAmount;
thread_local int settings::cashCountForLabels = 0;
thread_local int settings::monetBCountForLabels = 0;
thread_local int settings::cashCountForAnalytics = 0;
thread_local int settings::goldCountForAnalytics = 0;
thread_local Event<> settings::gameModeChange;

namespace {

// needSave is true from a change until the matching save method has written the count.
struct Balance {
  int count = 0;
  bool needSave = false;
};
thread_local Balance cash, gold;
thread_local bool isOffline = false;

/// Stops at the largest number instead of beginning anew below zero.
int Sum(int a, int b) { return Truncated(static_cast<double>(a) + b); }

// Saves at once, unlike a plain Set, so the stored total is current when this returns.
void AddTo(std::string_view key, int count) { ZAVStorage::Set<int>(key, Sum(ZAVStorage::Get<int>(key), count), true); }

bool IsInNormalMatch() { return GameController::instance && GameController::instance->curTypeGame == TypeGame::normal; }

// The order matters: listeners of the event still read the old balance, and the gain is measured
// before the record is overwritten. In a normal match a change from 100 to 150 adds 50 to
// forAnalytics; a change from 150 to 100 adds nothing. The panel comes last, when the record and
// the label count both hold the new value.
void SetBalance(Balance& balance, int value, int& forLabels, int& forAnalytics) {
  settings::OnChangeMoneyAmount();
  if (value > balance.count && IsInNormalMatch()) forAnalytics = Sum(forAnalytics, Sum(value, -balance.count));
  balance = {value, true};
  forLabels = value;
  if (MoneyPanelController::instance) MoneyPanelController::instance->UpdateLabels();
}

void Sound(const Ref<AudioClip>& clip) {
  if (VolumeController::IsSoundEnable()) AudioSource::PlayFlat(clip);
}

void ShowFlyingPoints(Vector3 position, PointsType type, int amount, bool worldToUI) {
  if (const auto& display = FlyingPointsController::instance)
    display->AddFlyingPointsByAmount(position, type, amount, worldToUI);
}

// An empty stored text counts as no choice, so the caller gets the default.
std::string TextOr(std::string_view key, std::string_view otherwise) {
  const std::string text = ZAVStorage::Get<std::string>(key);
  return text.empty() ? std::string(otherwise) : text;
}

}  // namespace

// --- Money ---

int settings::CashCount() { return cash.count; }

void settings::SetCashCount(int value) {
  // Compared before SetBalance overwrites the old count. Only cash makes a sound; SetMonetBCount
  // has none.
  const bool isChange = value != cash.count;
  SetBalance(cash, value, cashCountForLabels, cashCountForAnalytics);
  if (isChange) PlayMoneySound();
}

void settings::PlayMoneySound() {
  const bool hasStarted = controllerMenu::thisScript || GameController::instance;
  if (thisScript && hasStarted) Sound(thisScript->soundChangeMoney);
}

int settings::MonetBCount() {
  // Stores cash as well as gold. The methods here that give, check or spend gold read gold.count
  // directly and so do not write to the disk just to look.
  SaveMoneyToStorager();
  return gold.count;
}

void settings::SetMonetBCount(int value) { SetBalance(gold, value, monetBCountForLabels, goldCountForAnalytics); }

void settings::GiveCash(int amount) {
  SetCashCount(Sum(cash.count, amount));
  SaveMoneyToStorager();
}
void settings::GiveGold(int amount) {
  SetMonetBCount(Sum(gold.count, amount));
  SaveMoneyToStorager();
}

void settings::GiveCashWithAnimation(int amount, Vector3 startPosition, bool worldToUI) {
  // The full amount is given and stored first; the limit below applies only to what is displayed.
  // For 10000 coins the balance grows by 10000 and the display gets 4000.
  GiveCash(amount);
  if (Scenes::Active() != "Tutorial")
    ShowFlyingPoints(startPosition, PointsType::Cash, std::min(amount, 4000), worldToUI);
}
void settings::GiveGoldWithAnimation(int amount, Vector3 startPosition, bool worldToUI) {
  GiveGold(amount);
  ShowFlyingPoints(startPosition, PointsType::Gold, std::min(amount, 10), worldToUI);
}

// The player gets the money also when the object has gone meanwhile.
Routine settings::GiveCashWithAnimationDelayd(int amount, Ref<SceneObject> start, bool worldToUI) {
  co_await NextFrame();
  co_await NextFrame();
  // The object is looked at only now, after both waits; if it has gone, the points start from
  // Vector3::Zero.
  GiveCashWithAnimation(amount, start ? start->Position() : Vector3::Zero, worldToUI);
}
Routine settings::GiveGoldWithAnimationDelayd(int amount, Ref<SceneObject> start, bool worldToUI) {
  co_await NextFrame();
  co_await NextFrame();
  GiveGoldWithAnimation(amount, start ? start->Position() : Vector3::Zero, worldToUI);
}

bool settings::CanAfford(int count, MoneyType moneyType) {
  // A type other than gold or cash can never be afforded, so SpendMoney may treat everything that
  // is not gold as cash.
  if (moneyType == MoneyType::Gold) return gold.count >= count;
  return moneyType == MoneyType::Cash && cash.count >= count;
}

bool settings::SpendMoney(int count, MoneyType moneyType) {
  if (!CanAfford(count, moneyType)) {
    if (thisScript) Sound(thisScript->soundLackOfMoney);
    return false;
  }
  if (moneyType == MoneyType::Gold) SetMonetBCount(Sum(gold.count, -count));
  else SetCashCount(Sum(cash.count, -count));
  SaveMoneyToStorager();
  return true;
}

bool settings::AddMoney(int count, MoneyType moneyType) {
  if (count <= 0) return false;
  if (moneyType == MoneyType::Gold) GiveGold(count);
  else if (moneyType == MoneyType::Cash) GiveCash(count);
  else return false;
  return true;
}

void settings::SaveMoneyToStorager() {
  SaveCashToStorager();
  SaveMonetBToStorager();
  Preferences::Flush();
}

void settings::SaveCashToStorager() {
  if (!cash.needSave) return;
  // The stored balance must be read before it is overwritten below, as the difference feeds the
  // lifetime totals. Stored 500 and now 800 adds 300 to the earned total; stored 800 and now 650
  // adds 150 to the spent one. Only the net change between two saves counts: 100 won and 100 spent
  // in between leave both totals as they were.
  const int change = Sum(cash.count, -ZAVStorage::Get<int>(keyKolCoins));
  if (change > 0) AddTo(keyAllEarnedCash, change);
  if (change < 0) AddTo(keyAllSpentCash, -change);
  ZAVStorage::Set<int>(keyKolCoins, cash.count, true);
  Save::SaveInt(keyCollectedCashOnLevel, cash.count);
  cash.needSave = false;
}

void settings::SaveMonetBToStorager() {
  if (!gold.needSave) return;
  ZAVStorage::Set<int>(keyMonetBCount, gold.count, true);
  gold.needSave = false;
}

// --- Offline play ---

bool settings::offlineMode() { return isOffline; }

void settings::SetOfflineMode(bool value) {
  // Listeners hear only of real changes, and hear of them after the new mode is in force.
  if (value == isOffline) return;
  isOffline = value;
  gameModeChange();
}

void settings::updateOfflineMode(bool value) {
  // SetOfflineMode alone lasts until Wake next reads the stored mode; this one also changes what
  // Wake will read.
  SetOfflineMode(value);
  Save::SaveBool(keyOfflineMode, value);
}

// --- The player ---

void settings::setNewName(const std::string& name) { PlayerProfile::SetPlayerName(name); }

// Removes three forms in turn: [-], six hex digits and eight hex digits in brackets.
// "[FF0000]Max[-]" first becomes "[FF0000]Max" and then "Max". Other brackets, such as "[clan]",
// stay.
std::string settings::RemoveBbcode(std::string text) {
  // isxdigit is undefined for negative values, which a char of a non-ASCII name can be; hence the
  // cast.
  const auto isHex = [](char c) { return std::isxdigit(static_cast<unsigned char>(c)); };
  const auto erase = [&](std::size_t size, const auto& fits) {
    for (std::size_t at = 0; (at = text.find('[', at)) != std::string::npos;) {
      // Near the end of the text this is shorter than size; the length test below then rejects it
      // before the closing bracket is looked up.
      const std::string_view inside = std::string_view(text).substr(at + 1, size);
      const bool isMark =
          text.size() > at + size + 1 && text[at + size + 1] == ']' && std::ranges::all_of(inside, fits);
      // After an erase the search goes on from the same place, because the rest of the text has
      // moved there. That way both marks in "[-][-]" go.
      if (isMark) text.erase(at, size + 2);
      else ++at;
    }
  };
  erase(1, [](char c) { return c == '-'; });
  erase(6, isHex);
  erase(8, isHex);
  return text;
}

void settings::UpdateIdPlayer() { idPlayer = ZAVStorage::Get<std::string>(keyIdPlayer); }
// The flag is derived from the stored armour, so it has to be renewed after keyArmor changes; Wake
// does so too.
void settings::updateArmorEnabled() { Save::SaveBool(keyArmorEnabled, Load::LoadInt(keyArmor) > 0); }

void settings::updateKolDead(int count) { Save::SaveInt(keyKolDead, tekKolDead = count); }
void settings::updateKolKill(int count) { Save::SaveInt(keyKolKill, tekKolKillPVE = count); }
void settings::updateKolKillPVP(int points) {
  // Adds to the total, while the two methods above replace theirs: 40 and 5 points make 45.
  tekKolKillPVP = Sum(tekKolKillPVP, points);
  Save::SaveInt(keyKolMaxPoints, tekKolKillPVP);
}

Ref<Texture> settings::getTekSkin() { return Resources::Load<Texture>("Skins/shablon_" + Padded(tekNomSkin, 2)); }

bool settings::LeftHandControlEnable() { return Preferences::Int(leftHandControlKey) > 0; }
void settings::SetLeftHandControlEnable(bool value) {
  // An unchanged choice costs no flush to the disk.
  if (value == LeftHandControlEnable()) return;
  Preferences::SetInt(leftHandControlKey, value);
  Preferences::Flush();
}

// --- Counts by name ---

std::string settings::GetRoundCountKeyForGameMode(TypeGame typeGame) {
  std::string mode = ToText(typeGame);
  // Modes of one group must yield the same key to share a count: race and Boostball both give
  // "CarsMode_roundsCount".
  if (typeGame == TypeGame::race || typeGame == TypeGame::Boostball) mode = "CarsMode";
  if (typeGame == TypeGame::WalkingRobots || typeGame == TypeGame::MechdropV2) mode = "TitansMode";
  return mode + "_roundsCount";
}
int settings::GetRoundCountForGameMode(TypeGame typeGame) {
  return ZAVStorage::Get<int>(GetRoundCountKeyForGameMode(typeGame));
}
void settings::IncreaseRoundCountForGameMode(TypeGame typeGame, int addCount) {
  AddTo(GetRoundCountKeyForGameMode(typeGame), addCount);
}

int settings::GetConsumableCount(std::string_view key) { return ZAVStorage::Get<int>(Join(keyCountItem, key)); }
void settings::SetConsumableCount(std::string_view key, int count) {
  // Not saved at once: the count waits in memory for a later save, such as the one on pause.
  ZAVStorage::Set<int>(Join(keyCountItem, key), count);
}
void settings::addConsumable(int count, std::string_view key, int max) {
  // With 8 in stock, 5 more and a max of 10 the result is 10; with 2 in stock and a count of -5 it
  // is 0. The lower limit is applied last, so the result is never negative.
  SetConsumableCount(key, std::max(0, std::min(Sum(GetConsumableCount(key), count), max)));
}

// --- Choices for the next scene ---

std::string settings::RaceCarName() { return TextOr("RaceCarName", "_car_muscle_Race"); }
void settings::SetRaceCarName(const std::string& name) { ZAVStorage::Set<std::string>("RaceCarName", name); }
std::string settings::SelectedTankName() { return TextOr("SelectedTankName", "_car_tank_Free"); }
void settings::SetSelectedTankName(const std::string& name) { ZAVStorage::Set<std::string>("SelectedTankName", name); }
std::string settings::SelectedTitanName() { return TextOr("SelectedTitanName", "Titanic_02"); }
void settings::SetSelectedTitanName(const std::string& name) {
  ZAVStorage::Set<std::string>("SelectedTitanName", name);
}

void settings::SetAreaNameForRespawn(const std::string& key, bool clearSpriteName) {
  ZAVStorage::Set<std::string>(keyNameArea, key);
  // With the flag set, the area's key also becomes the loading image; otherwise the image chosen
  // earlier stays.
  if (clearSpriteName) SetAreaNameForLoading(key);
}
void settings::SetAreaNameForLoading(const std::string& keyLoadingImage) {
  ZAVStorage::Set<std::string>(keyForShowLoadingSprite, keyLoadingImage);
}

// Only two modes have settings here; callers get nullptr for the others and must test for it.
Ref<BaseGameModSettings> settings::GetSettings(TypeGame type) {
  if (type == TypeGame::CopsAndRobbers) return Resources::Load<BaseGameModSettings>("Settings/CRSettings");
  if (type == TypeGame::Zombie) return Resources::Load<BaseGameModSettings>("Settings/ZombeSettings");
  return nullptr;
}

// --- The component ---

void settings::Wake() {
  thisScript = this;
  isConnected = false;
  learningCompleted = true;
  Screen::SetTargetFrameRate(CustomiseSettings::Need60FPS ? 60 : 30);
  typeControlerCar = BtnTypeControlCar::ConvertIntToTypeControl(Load::LoadInt(keyTypeControlCar));
  // Written directly rather than through SetBalance: loading is no gain, so it raises no event,
  // plays no sound, counts nothing for analytics and marks nothing as unsaved.
  cash.count = ZAVStorage::Get<int>(keyKolCoins);
  gold.count = ZAVStorage::Get<int>(keyMonetBCount);
  updateArmorEnabled();
  tekNomSkin = Load::LoadInt(keyShooseSkin);

  // Runs once, as the flag set at the end closes it. It must come before tekName is read below, or
  // a name carried over would be missing in this run. The default "Player" is not carried over.
  if (!ZAVStorage::Get<bool>(keyNewSaveNickName)) {  // older versions kept the name unprotected
    const std::string oldName = Load::LoadString(keyName);
    if (!oldName.empty() && oldName != "Player") ZAVStorage::Set<std::string>(keyCryptoName, oldName);
    ZAVStorage::Set<bool>(keyNewSaveNickName, true);
  }
  tekName = ZAVStorage::Get<std::string>(keyCryptoName);
  tekKolDead = Load::LoadInt(keyKolDead);
  tekKolKillPVE = Load::LoadInt(keyKolKill);
  tekKolKillPVP = Load::LoadInt(keyKolMaxPoints);
  monetBCountForLabels = MonetBCount();
  cashCountForLabels = CashCount();
  // Raises gameModeChange only if the stored mode differs from the one in force.
  SetOfflineMode(Load::LoadBool(keyOfflineMode));
}

void settings::OnPause(bool isPaused) {
  if (isPaused && !seichasPokupaemInapi) SaveAll();
}

// A window that is closed gives no notice of a pause.
void settings::OnDestroy() { SaveAll(); }

void settings::SaveAll() {
  // Puts the play time into memory first, so that the last step takes it along. That step saves
  // everything at once rather than by frame, since no further frame is certain after a pause or at
  // the end.
  SavePlayedTime();
  SaveMoneyToStorager();
  ZAVStorage::SaveAll(false);
}

double settings::PlayedTime() const {
  // The stored total plus the time since it was last stored. With "3600" stored at second 100 of
  // the run, second 160 gives 3660. Text that is missing or unreadable counts as 0.
  return ReadDouble(ZAVStorage::Get<std::string>(keyTotalTimePlayed)).value_or(0) + Clock::RealTime() - _savedPlayTime;
}

void settings::SavePlayedTime() {
  ZAVStorage::Set<std::string>(keyTotalTimePlayed, ToText(PlayedTime()));
  // Moves the mark only after PlayedTime has used the old one; without this step the next save
  // would count the same seconds again.
  _savedPlayTime = Clock::RealTime();
}
