/*
 * Leads the player through the first match. Wake prepares the enemies behind the loading screen, a
 * spawn hands out the weapons, and the vanishing of the loading bar starts the first step. Each
 * completed step then starts its successor in tutorialSteps, and the last one, or a skip, ends in
 * OnTutorialComplete, which stores the result and leaves for the menu. The static isActive tells
 * whether the lessons are running and guards the handlers that may be called too early or too
 * late.
 */
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

#include <algorithm>
#include <utility>

#include "backend/bundles/AssetBundleTagManager.h"
#include "backend/config/JSONGameSettingsStorage.h"
#include "backend/loading/SceneLoadBar.h"
#include "buffs/sources/TimedBuff.h"
#include "catalogue/ownership/DurabilityManager.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/network/Network.h"
#include "engine/sound/AudioListener.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/start/PlatformComponents.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "lobby/widgets/Dialogs.h"
#include "match/GameController.h"
#include "npc/mobs/MobBehavior.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"
#include "tutorial/firstmatch/GamePlayTutorialStepKill.h"

DESCRIBE(GamePlayTutorialManager, Component) {
  FIELD(tutorialSteps).Required();
  FIELD(fixProductOnComplete);
  FIELD(timedBuffName);
  FIELD(listMobs);
}

thread_local Ref<GamePlayTutorialManager> GamePlayTutorialManager::instance;
thread_local bool GamePlayTutorialManager::isActive = false;
thread_local Event<> GamePlayTutorialManager::onTutorialStart;

namespace {

constexpr const char* completeKey = "GamePlayTutorialManager_isComplete";

void MakePlayerImmortal() {
  if (const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer()) player->SetIsImmortal(true);
}

}  // namespace

bool GamePlayTutorialManager::isComplete() { return ZAVStorage::Get<bool>(completeKey); }

void GamePlayTutorialManager::SetIsComplete(bool value, std::source_location caller) {
  // Keeps the name of the function that set the flag beside the flag itself, so a stored value can
  // be traced to its origin.
  ZAVStorage::Set<std::string>("GamePlayTutorialManager_StackTraceUtility",
                               Join(value ? "True" : "False", " STACK_TRACE:\n", caller.function_name()), true);
  ZAVStorage::Set<bool>(completeKey, value, true);
}

// --- Behind the loading screen ---

void GamePlayTutorialManager::Wake() {
  instance = this;
  FillPool();
  // Both handlers are taken off again in OnTutorialStart, so weapons are handed out for spawns
  // before the start and not for later ones.
  SceneLoadBar::onDisableSceneLoadBar.Add(this, &GamePlayTutorialManager::OnTutorialStart);
  PlayerBehavior::OnRespawnMyPlayer.Add(this, &GamePlayTutorialManager::SetWeapons);
}

void GamePlayTutorialManager::FillPool() {
  for (const Ref<GamePlayTutorialStep>& step : tutorialSteps) {
    auto* fight = dynamic_cast<GamePlayTutorialStepKill*>(step.Get());
    if (!fight) continue;
    const auto example = std::ranges::find(listMobs, fight->enemyPrefabName, [](const auto& mob) { return mob->name; });
    // A fight whose prefab name is not in listMobs gets no enemies from here.
    if (example == listMobs.end()) continue;
    for (const EnemyParameters& parameters : fight->EnemyParameterses) {
      MobBehavior& enemy = *Copy(**example).Find<MobBehavior>();
      // The enemy starts at the first point of its path. It is active while it is equipped, and
      // OnTutorialStart hides it until its fight.
      enemy.object.SetPosition(parameters.trajectories->Child(0).Position());
      enemy.object.SetActive(true);
      enemy.Respawn();
      enemy.EquipWeapon(parameters.enemyWeapon);
      // The enemy goes into two lists: the step's, for its fight, and the manager's, through which
      // all are hidden at the start.
      fight->enemies.push_back(enemy);
      listMobsActiveMobsBehaviors.push_back(enemy);
    }
  }
}

void GamePlayTutorialManager::SetWeapons() {
  // Remembered only the first time. If he spawned twice, the second call would otherwise save the
  // 2 set here as the normal value, and RestoreCooldown could not bring the real one back.
  if (!defauiltCooldownTime) defauiltCooldownTime = DeathMatchGrenadeCooldown::COOLDOWN_TIME();
  DeathMatchGrenadeCooldown::SetCooldownTime(2);
  PlayerInventory& inventory = *InventoryController::Inventory();
  inventory.AddItem(StorageType::stored, ProductItemConverter::Make("Weapon_Frag01", 20));

  const Ref<ProductWeapon> product = ProductConfig::GetProduct<ProductWeapon>("Weapon_Smg01");
  DurabilityManager::Fix(*product);
  const auto weapon = ItemAs<ItemWeapon>(ProductItemConverter::ProductToItem(product));
  // The gun comes loaded, and one more magazine of its ammunition goes into the store, if there is
  // an item for it.
  weapon->SetCurrAmmo(product->ammo);
  inventory.AddItem(StorageType::firstWeapon, weapon);
  if (const ItemPtr ammo = ProductItemConverter::GetItemAmmo(weapon->WeaponAmmoType, weapon->MaxChargerAmmo))
    inventory.AddItem(StorageType::stored, ammo);
  inventory.SetSelectedWeapon(weapon);
}

// --- From step to step ---

void GamePlayTutorialManager::OnTutorialStart() {
  if (!InventoryController::Inventory()) return;  // the bar also goes when the game is closed behind it
  if (JSONGameSettingsStorage::ActivateSkipTutorialButton()) {
    for (const Ref<SceneObject>& button : MultiTagManager::GetObjects(KEY_SKIP_TUTORIAL_BUTTON))
      button->SetActive(true);
    UIEvents::onPress.Add(this, &GamePlayTutorialManager::OnPressButton);
  }
  GameController::changeLevel.Add(this, &GamePlayTutorialManager::Skip);  // he leaves through the pause window
  SceneLoadBar::onDisableSceneLoadBar.RemoveAll(this);
  PlayerBehavior::OnRespawnMyPlayer.RemoveAll(this);
  isActive = true;

  AudioListener::SetVolume(0);
  MakePlayerImmortal();
  Later(this, 4, MakePlayerImmortal);  // the protection after his spawn has ended by then
  // Runs apart from this component and captures nothing of it, so the sound comes back even if the
  // manager is destroyed within that second.
  CoroutineRunner::Invoke(1, [] { AudioListener::SetVolume(1); });
  CustomiseSettings::SetDefaults();
  // Has to follow SetDefaults, which would overwrite it. Update turns it off again as soon as a
  // mouse is found.
  CustomiseSettings::AutoFire = true;
  // Puts away the gun that SetWeapons has selected; it stays in the inventory.
  InventoryController::Inventory()->SetSelectedWeapon(nullptr);
  for (const Ref<MobBehavior>& enemy : listMobsActiveMobsBehaviors) enemy->object.SetActive(false);

  // There must be at least one step, since front is not valid on an empty list.
  tutorialSteps.front()->OnStart();
  AnalyticsWrapperStatistic::StartTutorial();
  onTutorialStart();
}

void GamePlayTutorialManager::OnTutorialStepStart(GamePlayTutorialStep& step) {
  // Listeners are called first, so during the event currentTutorialStep is still the step before,
  // or null at the first one.
  onTutorialStepStart(step);
  currentTutorialStep = step;
}

void GamePlayTutorialManager::OnTutorialStepComplete(GamePlayTutorialStep& step) {
  onTutorialStepComplete(step);
  const auto finished = std::ranges::find(tutorialSteps, &step, &Ref<GamePlayTutorialStep>::Get);
  // Of five steps, the fourth leaves a distance of 2 and goes on, the fifth leaves 1 and ends the
  // tutorial. A step that is not in the list leaves 0 and ends it too.
  if (tutorialSteps.end() - finished <= 1) return OnTutorialComplete();
  AnalyticsWrapperStatistic::SendCompleteStepTutorial(currentTutorialStep->stepName);
  finished[1]->OnStart();
}

// The mouse is the game's only while no window wants it.
void GamePlayTutorialManager::Update() {
  if (!isActive || _hasKeys || !Input::HasMouse()) return;
  // Done once, so a choice that the player makes later in ShootingTypeChoice is not overwritten.
  _hasKeys = true;
  CustomiseSettings::AutoFire = false;  // else its button would not fire
}

void GamePlayTutorialManager::OnPause(bool isPaused) {
  if (!isActive || !currentTutorialStep) return;
  // A pause is reported as an unsuccessful end at the current step, because he may not return. If
  // he does, the resume is reported for the same step.
  if (isPaused) AnalyticsWrapperStatistic::SendEndTutorial(currentTutorialStep->stepName, false);
  else AnalyticsWrapperStatistic::SendResumeTutorial(currentTutorialStep->stepName);
}

// --- The end ---

void GamePlayTutorialManager::OnPressButton(const std::vector<std::string>& tags, SceneObject&, bool pressed) {
  // Reacts to the press and not to the release, so the question is asked once per tap.
  if (!pressed || std::ranges::count(tags, KEY_SKIP_TUTORIAL_BUTTON) == 0) return;
  ConfirmWindowUI::Instance().Show(ScriptLocalization::Get("Tutorial/SkipQuestion"), [this] { Skip(); }, nullptr);
}

void GamePlayTutorialManager::Skip() {
  if (!isActive) return;  // he passed it while he was asked
  AnalyticsWrapperStatistic::SkipTutorial();
  // Skipping goes the same way as finishing: the tutorial is stored as complete, and the repairs
  // and the buff are granted as well.
  OnTutorialComplete();
}

void GamePlayTutorialManager::OnTutorialComplete() {
  UIEvents::onPress.RemoveAll(this);
  RestoreCooldown();
  AssetBundleTagManager::ExecuteCheck(AssetBundleTagManager::KEY_TAG_TUTORIAL);
  AssetBundleTagManager::ExecuteCheck(AssetBundleTagManager::KEY_TAG_TUTORIAL_COMPLETE);
  SetIsComplete(true);
  // Cleared before the game is left below. Should leaving raise changeLevel, Skip finds it false
  // and the end does not run a second time.
  isActive = false;
  onTutorialComplete();

  // The network stays offline only where ForcedOfflineSwitch demands it.
  Network::SetOffline(ForcedOfflineSwitch::isEnable);
  settings::SetOfflineMode(false);
  for (const std::string& id : fixProductOnComplete)
    if (const Ref<Product> product = ProductConfig::GetProduct(id)) DurabilityManager::Fix(*product);
  TimedBuffManager::SetActiveTimedBuff(timedBuffName, true);
  AnalyticsWrapperStatistic::SendEndTutorial("Successful", true);
  GameController::instance->exitToMenu();
}

void GamePlayTutorialManager::RestoreCooldown() {
  // The saved value is taken out as it is used. OnDestroy after a regular end therefore changes
  // nothing, nor does a call before any weapons were handed out.
  if (const std::optional<float> seconds = std::exchange(defauiltCooldownTime, std::nullopt))
    DeathMatchGrenadeCooldown::SetCooldownTime(*seconds);
}

// He may also begin again.
void GamePlayTutorialManager::OnDestroy() {
  RestoreCooldown();
  // The flag is static and would outlive this manager, so it has to be cleared when the scene goes
  // without a regular end.
  isActive = false;
}
