/*
 * Gives the player here the body, weapons and buffs of his side, and keeps up what goes with them
 * while he plays. A change of team is the switch: it marks any character as zombie or human, but
 * re-equips just one's own. After that two routines poll the match: KeepUp adjusts the boosts,
 * publishes their number for the master and tells the player his task, while Growl lets a zombie
 * be heard. A mode may set nature and the flags once Wake has run, as ZombieController does; they
 * are read when they are needed.
 */
#include "modes/zombies/ZombieForm.h"

#include <algorithm>

#include "backend/loading/SceneLoadBar.h"
#include "buffs/PlayerBuffManager.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/looks/PlayerSounds.h"
#include "combatants/looks/WearableGraphicManager.h"
#include "combatants/looks/WearableGraphicSynchronize.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "foundation/ZAVUtils.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/CooldownManager.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/status/StatsManager.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "inventory/carrying/InstanceConfigFactory.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/items/ProductItemConverter.h"
#include "inventory/screens/ItemSlotsController.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchEquipManager.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/GameModeControllerBase.h"
#include "match/rounds/RoomTimer.h"
#include "modes/zombies/ZombieModePlayerStatistics.h"
#include "modes/zombies/ZombieSettings.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"

DESCRIBE(ZombieForm, Component) {}

thread_local Ref<ZombieForm> ZombieForm::instance;

namespace {

constexpr float asLongAsHeIsOne = Infinity;  // he may wait for others for hours

BuffList BuffsOf(const BuffScriptableObject& set) { return BuffCreator::GetInstances(set.listBuff); }

Ref<PlayerBuffManager> MyBuffs() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me ? me->buffManager : nullptr;
}

bool IsRunning(const std::string& timer) {
  return CooldownManager::instance && CooldownManager::instance->CheckContainsTimer(timer);
}

/// Neither a loading screen nor the results are before his eyes.
bool CanRead() {
  const Ref<GameInfoWindow> results = GameInfoWindow::instance;
  const bool isLoading = SceneLoadBar::instance && SceneLoadBar::instance->object.IsActive();
  return !isLoading && results && !results->holder->IsActive() && GameplayNotificationController::instance;
}

bool HasGoldenWeapon() {
  return std::ranges::any_of(ProductConfig::GetListEquipedProduct(), [](const Ref<Product>& product) {
    return dynamic_cast<ProductWeapon*>(product.Get()) && product->PriceIn() == MoneyType::Gold;
  });
}

}  // namespace

void ZombieForm::Wake() {
  instance = this;
  nature = ZombieSettings::Instance()->buffForZombieDefault;
  PlayerBehavior::OnTeamChange.Add(this, &ZombieForm::ChangeTeam);
  GameModeControllerBase::OnStartRound.Add(this, &ZombieModePlayerStatistics::ResetStatistics);
  // Forgotten between rounds, so that the next one names his task again even if his side is the
  // same.
  DefaultGameMode::OnRoundEnd.Add(this, [this] { _toldTask = Team::None; });
}

void ZombieForm::Start() {
  StartRoutine(KeepUp());
  StartRoutine(Growl());
}

// --- Turning ---

void ZombieForm::ChangeTeam(PlayerBehavior& player) {
  const Team team = player.localTeam();
  // Set for others as well, because the count of the pack and the growling go by this mark.
  player.isZombie = team == Team::One;
  if (&player != PlayerBehavior::MyPlayer().Get()) return;
  // The cast goes by number, so the values of Team and NetTeam have to stay in step.
  ZombieModePlayerStatistics::Instance().team = static_cast<NetTeam>(team);  // the first ones are red
  if (team == Team::One) EquipDefaultZombie(player);
  if (team == Team::Two) EquipDefaultHuman(player);
}

void ZombieForm::EquipDefaultZombie(PlayerBehavior& me) {
  DeathMatchEquipManager::Instance().isEquipItems = false;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  // Without an inventory he also gets neither the zombie's buff nor the health bar, which come
  // further down.
  if (!inventory) return;
  InstanceConfigFactory::StartInitialisation(GameController::instance->curTypeGame, *inventory);
  me.wearableGraphicManager->ResetAll();
  DeathMatchEquipManager::Instance().EquipArmor();
  DeathMatchEquipManager::Instance().ClearAllSlots();
  // What he carried goes before the hands and grenades are added, or they would be cleared with
  // it.
  inventory->ClearAllItems(StorageType::stored);
  ClothesEquiper::Equip(*inventory);

  const ZombieSettings& settings = *ZombieSettings::Instance();
  // Golden hands take both the mode's permission and an equipped weapon priced in gold.
  const ItemPtr hands = ProductItemConverter::Make(
      hasGoldenHands && HasGoldenWeapon() ? settings.GetWeaponGoldKnuckles() : settings.GetWeaponKnuckles(), 1);
  inventory->AddItem(StorageType::fourthWeapon, hands);
  if (hasGrenades) inventory->AddItem(StorageType::stored, ProductItemConverter::Make("Weapon_ZombieGrenade", 5));
  inventory->SetSelectedWeapon(hands);

  me.wearableGraphicManager->ShowGraphic(WearableGraphicType::handPlayer, "Zombie_Hand");
  me.wearableGraphicManager->ShowGraphic(WearableGraphicType::headPlayer, "Zombie_Head");
  // Follows the two calls above, so that hand and head are part of what is passed on.
  me.wearableGraphicSynchronize->SetAllToProps();
  if (ItemSlotsController::instance) ItemSlotsController::instance->UpdateAllSlots();
  UseBuffZombieDefault(true);
  if (GameTopWindow::instance) GameTopWindow::instance->statsManager->SwithHealthBarToZombie(true);
}

void ZombieForm::EquipDefaultHuman(PlayerBehavior& me) {
  DeathMatchEquipManager::Instance().isEquipItems = false;
  const Ref<PlayerInventory> inventory = InventoryController::Inventory();
  if (!inventory) return;
  InstanceConfigFactory::StartInitialisation(GameController::instance->curTypeGame, *inventory);
  // Here the store is emptied before ReequipItems, so that nothing it hands back is lost.
  inventory->ClearAllItems(StorageType::stored);
  me.wearableGraphicManager->ResetAll();
  DeathMatchEquipManager::Instance().ReequipItems();
  DeathMatchEquipManager::Instance().EquipArmor();
  ClothesEquiper::Equip(*inventory);
  me.wearableGraphicSynchronize->SetAllToProps();
  if (ItemSlotsController::instance) ItemSlotsController::instance->UpdateAllSlots();
  UseBuffZombieDefault(false);
  // The list is emptied in the same step, so a later infection starts counting from none.
  if (const Ref<PlayerBuffManager> buffs = MyBuffs())  // those of the last round may still run
    for (const std::string& id : std::exchange(_killBoosts, {})) buffs->RemoveBoost(id);
  if (GameTopWindow::instance) GameTopWindow::instance->statsManager->SwithHealthBarToZombie(false);
}

// --- What helps him, and what harms ---

void ZombieForm::UseBuffZombieDefault(bool isOn) {
  const Ref<PlayerBuffManager> buffs = MyBuffs();
  if (!buffs) return;
  // Removed by the same fixed id under which it was added; as its duration is infinite, it would
  // not run out by itself.
  if (!isOn) return buffs->RemoveBoost(uIdBuffZombieDefault);
  buffs->AddBuff(uIdBuffZombieDefault, BuffsOf(*nature), asLongAsHeIsOne, true, false, false,
                 PlayerBuffManager::zombieRegenerationIcon);
}

void ZombieForm::UseBuffZombiePoisoning(float duration) {
  if (const Ref<PlayerBuffManager> buffs = MyBuffs())
    buffs->AddBuff(uIdBuffZombiePoisoning, BuffsOf(*ZombieSettings::Instance()->buffForZombiePoisoning), duration, true,
                   true, false, PlayerBuffManager::nameIconBuffZombiePoisoning);
}

int ZombieForm::CountBonuse() {
  // The list holds ids alone, and the timers know which boosts still run. Ended ones are dropped
  // before counting: of three ids with one timer run out, two remain and the answer is 2.
  std::erase_if(_killBoosts, std::not_fn(IsRunning));
  return static_cast<int>(_killBoosts.size());
}

void ZombieForm::UseBonuse() {
  const Ref<PlayerBuffManager> buffs = MyBuffs();
  // The limit is tested again although the master has done so, because he goes by a number that is
  // published on a half-second tick: two pickups taken in between could both pass his test. The
  // test of buffs comes first, as it is null when there is no player here to ask for his team.
  if (!buffs || CountBonuse() >= maxZombieBuff || PlayerBehavior::MyPlayer()->localTeam() != Team::One) return;
  const ZombieSettings& settings = *ZombieSettings::Instance();
  // A new id for each, so that several boosts run side by side, each for its own time.
  const std::string& id = _killBoosts.emplace_back(ZAVUtils::GetUId() + "Zombie");
  buffs->AddBoost(id, BuffsOf(*settings.buffForZombie), settings.timeForActiveBoost, "", nullptr, nullptr);
}

// --- While he plays ---

Routine ZombieForm::KeepUp() {
  for (;;) {
    co_await Seconds(0.5);
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    // FindNearZombiePlayer and TellHisTask use the player here without asking whether he exists,
    // so they rely on this test.
    if (!me) continue;
    if (me->StartPVPInProps()) UpdateBonuse(FindNearZombiePlayer());
    // The master asks this before he gives him another one.
    if (const int count = CountBonuse(); std::exchange(_toldBoosts, count) != count)
      NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::stackZombieBoost, count);
    TellHisTask();
  }
}

int ZombieForm::FindNearZombiePlayer() const {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // Zero makes UpdateBonuse take away whatever pack boosts he still has.
  if (!me->isZombie) return 0;
  const ZombieSettings& settings = *ZombieSettings::Instance();
  // Dead mates nearby count too, unless the pack is limited.
  const auto near = std::ranges::count_if(GameController::Players(), [&](const Ref<PlayerBehavior>& mate) {
    return mate != me && mate->isZombie && (!isPackLimited || !mate->isDead()) &&
           Distance(mate->object.Position(), me->object.Position()) < settings.distanceForBuffZombie;
  });
  // With a limit of 3 and five living mates near, the answer is 3; in an unlimited pack it is 5.
  return static_cast<int>(isPackLimited ? std::min<std::ptrdiff_t>(near, settings.maxGroupBuffZombie) : near);
}

/// One boost for each, by the timers that run: a round's end stops them all. The first shows the sign of the pack.
void ZombieForm::UpdateBonuse(int count) {
  const Ref<PlayerBuffManager> buffs = MyBuffs();
  if (!buffs) return;
  const auto id = [](int i) { return Join(i, "ZombieBuff"); };
  for (int i = 0; i < count; ++i)
    if (!IsRunning(id(i)))
      buffs->AddBoost(id(i), BuffsOf(*ZombieSettings::Instance()->buffForNearZombie), asLongAsHeIsOne,
                      i == 0 ? PlayerBuffManager::nameIconBuffZombieBonuse : "", nullptr, nullptr);
  // Goes up from count to the first id that does not run, so the numbers must have no gaps; the
  // loop above fills those below count. From three boosts to a count of 1, it removes 1 and 2 and
  // stops at 3.
  for (int i = count; IsRunning(id(i)); ++i) buffs->RemoveBoost(id(i));
}

void ZombieForm::TellHisTask() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  const Team team = me->localTeam();
  // Nothing is noted as told before all of this holds, so a message that comes at a bad moment is
  // put off and not lost.
  if (team == Team::None || me->isDead() || !me->StartPVPInProps() || !CanRead() || !RoomTimer::instance) return;
  const auto tell = [](const std::string& text) {
    GameplayNotificationController::instance->AddTopNotification(text, 0, TypeOfNotification::Default, false);
  };
  if (!RoomTimer::instance->TimerIsStarted()) {
    // Before the start the title is shown anew on each tick, and _toldTask stays as it is.
    if (!RoomTimer::RoomSaysStarted()) tell(GameController::instance->CurrentGameMode().GameModeTitle());
    return;
  }
  // The text depends on the step between sides. From none to Two he is told to be a human, from
  // Two to One that he was infected, and from none to One that he begins as a zombie. The same
  // side twice says nothing.
  const Team before = std::exchange(_toldTask, team);
  if (before == team) return;
  tell(ScriptLocalization::Get(team == Team::Two     ? "Zombies/BeHuman"
                               : before == Team::Two ? "Zombies/Infected"
                                                     : "Zombies/BeZombie"));
}

/// Humans hear one of those around them.
Routine ZombieForm::Growl() {
  for (;;) {
    co_await Seconds(Random::Shared().Range(4.0f, 9.0f));
    std::vector<Ref<PlayerBehavior>> zombies = GameController::Players();
    // Works on a copy, so the game's own list of players keeps its members.
    std::erase_if(zombies, [](const Ref<PlayerBehavior>& player) {
      return !player->isZombie || player->isDead() || !player->StartPVPInProps();
    });
    // An empty list has to be turned away before Pick chooses from it.
    if (zombies.empty() || !RoomTimer::instance || !RoomTimer::instance->TimerIsStarted()) continue;
    const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
    const Ref<PlayerBehavior> voice = me && me->isZombie ? me : Random::Shared().Pick(zombies);
    if (voice->soundsManager) voice->soundsManager->IdleSound();
  }
}
