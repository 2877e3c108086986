// Who gets the point for a death, and what everybody reads about it.

#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "foundation/Team.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "hud/messages/GameplayNotificationController.h"
#include "hud/messages/KillNotificationController.h"
#include "hud/results/DeathWindowManager.h"
#include "hud/scores/MechdropUI.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "match/GameController.h"
#include "match/deathmatch/DeathMatchController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/GameRoundStatistic.h"
#include "missions/achievements/AchievementsManager.h"
#include "missions/events/GameplayEventsManager.h"
#include "missions/story/ManagerMissions.h"
#include "modes/zombies/ZombieManager.h"
#include "net/connection/NetworkSession.h"
#include "npc/street/EnemyBehavior.h"
#include "store/analytics/KillRateStorage.h"
#include "weapons/firing/BaseWeapon.h"
#include "world/audio/ZAVAudioResource.h"

namespace {

/// How somebody died: the icon in the kill feed, and name and picture in his own death window.
struct CauseOfDeath {
  // The name is already translated, unlike the keys from MishapOf. It is empty for a car, which
  // has just a picture.
  std::string icon, name, picture;
};

CauseOfDeath ByBlast() { return {"Kill_Grenades", ScriptLocalization::Get("Hud/DiedOfBlast"), "Kill_Grenades"}; }

/// `mark` is what followed the weapon's id.
CauseOfDeath CauseOf(std::string_view mark, bool isByCar, bool isHeadShot, const ProductEquippableWeapon& product,
                     DamageType damage) {
  // Marks are looked at before the weapon, so poison or a blast wins over a head shot and over a
  // killer at the wheel.
  if (mark == PlayerBuffManager::posionInc) {
    const std::string icon(PlayerBuffManager::posionTexture);
    return {icon, ScriptLocalization::Get(PlayerBuffManager::posionLoc), icon};
  }
  if (mark == "blast") return ByBlast();
  // The mark "car" decides even with a head shot. Without it a driving killer counts as the cause
  // unless the shot hit the head.
  if (mark == "car" || (!isHeadShot && isByCar)) return {"Kill_Car", "", "Kill_Car"};
  const std::string& texture = product.texture;
  // Bare hands are products too and are known by their texture's name, compared in lower case.
  const bool isFist = LowerCase(texture).find("knuckle") != std::string::npos;
  if (isFist && damage == DamageType::Explosive) return ByBlast();  // with his vehicle
  // A head shot comes before a fist, and a fist before the weapon's kind. It changes the icon
  // alone: the death window still shows the weapon's own name and texture.
  return {.icon = isHeadShot ? "Kill_Headshot"
                  : isFist   ? "Kill_Fist"
                             : Join("Kill_", product.weaponTypeSpecific),
          .name = ScriptLocalization::Get(Join("Market/", product.id, "_title")),
          .picture = isFist ? "Kill_Fist" : texture};
}

// Gives a localization key, not text, so the caller has to translate it. Here Special means a
// fall, and whatever has no case of its own reads as drowning.
const char* MishapOf(DamageType damage) {
  switch (damage) {
    case DamageType::Explosive:
      return "Hud/DiedOfBlast";
    case DamageType::Fire:
      return "Hud/DiedOfFire";
    case DamageType::Kinetic:
      return "Hud/DiedOfCrash";
    case DamageType::Special:
      return "Hud/DiedOfFall";
    default:  // no blow at all
      return "Hud/DiedOfDepth";
  }
}

// Judged from this device's own team, so the same killer is MyTeam on one device and EnemyTeam on
// another. Outside team modes there is no mark.
KillNotificationController::TypeKilled TeamMarkOf(const PlayerBehavior& player) {
  using enum KillNotificationController::TypeKilled;
  if (!TDMManager::isTeamGameType()) return None;
  return player.localTeam() == TDMManager::MyTeam() ? MyTeam : EnemyTeam;
}

}  // namespace

// False as long as this device has no player of its own.
bool PlayerBehavior::IsMyView(int view) { return MyPlayer() && MyPlayer()->viewId() == view; }

// --- Points ---

void PlayerBehavior::OnNewKillAction(int iKillerId, const std::string& killedPlayerId) {
  // Skipped on the dead player's own device; the copies report the kill with the damage info they
  // hold themselves.
  if (!isMine()) OnNewKill(lastDamageInfo, iKillerId, killedPlayerId);
}

// Called on the victim, on the killer's device: nick() and viewId() are those of the dead, while
// MyPlayer() is the killer and has to exist.
void PlayerBehavior::CountKillOfMine() {
  PostKillNotification();
  if (GameplayEventsManager::instance) GameplayEventsManager::instance->NewOnlineKill(lastDamageInfo, indPlayer);
  if (isZombie) AchievementsManager::Count(Deed::KillZombie);
  MyPlayer()->OnKillOnlinePlayer(viewId(), lastDamageInfo);
}

// Here the object is the killer. One kill goes to the round's statistics, the score, the mode and
// the missions; copies do nothing, so it is counted on one device.
void PlayerBehavior::OnKillOnlinePlayer(int victinId, const KillInfo& kill) {
  if (!isMine()) return;
  ++GameRoundStatistic::Instance().KillPerRound;
  if (kill.headshot) ++GameRoundStatistic::Instance().HeadshotKills;
  SetPoints(_points + 1);
  // Asked after the point has been added, so the new score is already in place.
  if (GameController::IsPlaying(TypeGame::normal) && !settings::offlineMode()) SetImLeader(IsLeader(*this));
  // Counted separately for each victim's view, so a second kill of the same player gives 2.
  ++victinIDs[victinId];
  if (DeathMatchController::instance) DeathMatchController::instance->OnKillPlayer();
  if (ZombieManager::instance) ZombieManager::instance->OnKillPlayer();
  ManagerMissions::OnKillPlayer();
}

void PlayerBehavior::CountMyDeathForTheMode(int killerView) {
  const Team others = ZAVExtensions::GetOppositeTeam(_localTeam);
  // A death by his own hand is not passed to the deathmatch. The team mode below hears of every
  // death, together with the opposite team.
  if (DeathMatchController::instance && killerView != viewId())
    DeathMatchController::instance->KillPlayer(*this, FindPlayer(killerView));
  if (TDMManager::instance) TDMManager::instance->KillPlayer(*this, others);
}

void PlayerBehavior::SetPoints(int value) {
  if (value == _points) return;
  const int change = value - _points;
  // Points do not fall below zero, whatever is asked for.
  _points = std::max(0, value);
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->Refrash();
  RiseEvent(this, "PointsChanged", {_points, change});
  // Copies end here: the counters on screen and the saved total belong to this device's own
  // player.
  if (!isMine()) return;
  if (GameTopWindow::instance) GameTopWindow::instance->ShowKills(_points);
  if (GameInfoWindow::instance) GameInfoWindow::instance->mechdropUI->SetMyKill(_points);
  // The saved total only grows: a reset from 5 to 0 is a change of -5 and takes nothing away.
  // Points restored on a reconnect were counted before and are left out.
  if (change > 0 && !NetworkSession::IsReconnect() && !settings::offlineMode()) settings::updateKolKillPVP(change);
}

void PlayerBehavior::SetSessionCupsCount(int value) {
  if (value == _sessionCupsCount) return;
  // Stores the new value and hands back the old one in a single step: from 3 to 5 the change is 2.
  // Listeners of the event thus already find the new count.
  const int change = value - std::exchange(_sessionCupsCount, value);
  RiseEvent(this, "SessionCupsChanged", {value, change});
  if (PvPLeaderbord::instance) PvPLeaderbord::instance->Refrash();
}

// --- Messages ---

/// A mark may follow the weapon's id, after a comma.
void PlayerBehavior::TellOfKill(int killerView, bool isHeadShot, const std::string& weaponId) {
  const std::size_t comma = weaponId.find(',');
  // "17,car" gives product 17, and "17" without a comma is taken whole. An empty id stands for no
  // weapon.
  const Ref<Product> product = ProductConfig::GetProduct(weaponId.empty() ? NoWeapon : weaponId.substr(0, comma));
  const auto* weapon = dynamic_cast<const ProductEquippableWeapon*>(product.Get());
  // An id that is not an equippable weapon ends it here: no message, no statistics, no sound.
  if (!weapon) return;
  // The missing comma needs its own case, because npos + 1 wraps to 0 and the whole id would pass
  // as a mark.
  PlayerDeadMessage(killerView, isHeadShot, *weapon, comma == std::string::npos ? "" : weaponId.substr(comma + 1));

  KillRateStorage& rates = KillRateStorage::Instance();
  const TypeGame mode = GameController::instance->curTypeGame;
  // A death is booked on the weapon in his own hand, a kill on the weapon that did it.
  if (isMine()) rates.IncDeath(mode, dynamic_cast<const ProductEquippableWeapon*>(ProductInHand().Get()));
  else if (IsMyView(killerView)) {
    rates.IncKill(mode, weapon);
    ZAVAudioResource::Instance().PlaySound("Kill", false);
  }
  const Ref<PlayerBehavior> killer = FindPlayer(killerView);
  // Dying by one's own hand, or with no player behind it, gives nobody a frag.
  if (!killer || killer.Get() == this) return;
  rates.IncAllPlayerFrags(*killer);
  const bool isTooFarToSaySo = !killer->isMine() && !killer->IsPlayerSubscribed();
  // A killer whom this device is not subscribed to gets his point here, so that the royale table
  // still counts it.
  if (isTooFarToSaySo && GameController::IsPlaying(GameTypes::Royale)) killer->SetPoints(killer->Points() + 1);
}

// Tells three cases apart: another player did it, he did it himself or the zone did, or neither.
// The feed line is marked as one's own when this device's player is the killer or the dead.
void PlayerBehavior::PlayerDeadMessage(int idKiller, bool isHeadShot, const ProductEquippableWeapon& product,
                                       const std::string& inc) {
  const Ref<KillNotificationController>& feed = KillNotificationController::instance;
  const Ref<PlayerBehavior> killer = FindPlayer(idKiller);
  CauseOfDeath cause;
  if (killer && killer.Get() != this) {
    cause = CauseOf(inc, killer->IsDriver(), isHeadShot, product, killerInfo.damageType);
    if (feed)
      feed->AddNotification(killer->nick(), nick(), cause.icon, isMine() || killer->isMine(), TeamMarkOf(*killer));
  } else if (killer ? !settings::offlineMode() : idKiller == KilledByZone || idKiller == 0) {
    // The feed line has an empty second name, since there is no killer apart from him.
    cause = {"Kill_Suicide", ScriptLocalization::Get("Common/suicide"), "Kill_Suicide"};
    if (feed) feed->AddNotification(nick(), "", cause.icon, isMine(), TeamMarkOf(*this));
  } else {
    // Nothing is announced for other causes, such as a mob, nor for a suicide offline.
    return;
  }
  if (isMine() && DeathWindowManager::instance) DeathWindowManager::instance->SetWeapon(cause.name, cause.picture);
}

/// What his own death window says where no other player did it.
void PlayerBehavior::TellOfMishap(int killerView) {
  const auto text = [](const std::string& term) { return ScriptLocalization::Get(term); };
  // Used unchecked, so a death window has to exist before this is called.
  DeathWindowManager& window = *DeathWindowManager::instance;
  // The last mob is looked at only if the killer is a mob; otherwise it may be left from an
  // earlier hit.
  const auto* enemy = killerView == MobView ? dynamic_cast<const EnemyBehavior*>(lastDamageMob.Get()) : nullptr;
  const Ref<Product> weapon =
      enemy && enemy->weaponScript ? ProductConfig::GetProduct(enemy->weaponScript->name) : nullptr;
  if (const auto* product = dynamic_cast<const ProductEquippableWeapon*>(weapon.Get())) {
    // No mark, car or head shot is known for a mob, so the weapon and the damage type decide.
    const CauseOfDeath cause = CauseOf("", false, false, *product, killerInfo.damageType);
    // Police officers are named as one group, the others by their enemy type.
    window.SetCause("StreetPeople/KilledBy",
                    text(Join("StreetPeople/", enemy->isPolice ? "Police" : ToText(enemy->enemyType))));
    return window.SetWeapon(cause.name, cause.picture);
  }
  // The zone is told by the killer's number, so it is checked before the damage type is consulted.
  // A mob without a known weapon ends up here as well.
  window.SetCause("Hud/Killed", text(killerView == KilledByZone ? "Hud/DiedOfZone" : MishapOf(killerInfo.damageType)));
  window.SetWeapon(text("Common/suicide"), "Kill_Suicide");
}

// Called on the victim, while the text is for this device's player. Without a weapon in his hand
// there is no notification, not even for a kill by car.
void PlayerBehavior::PostKillNotification() const {
  const Ref<BaseWeapon> weapon = MyPlayer()->Weapon();
  if (!GameplayNotificationController::instance || !weapon) return;
  const auto text = [](std::string_view term) { return ScriptLocalization::Get(term); };
  // Empty places in the list are skipped. The killer is among the living, hence the 1 taken off
  // below: with 5 alive he reads 4.
  const auto living = std::ranges::count_if(GameController::instance->listPlayers,
                                            [](const Ref<PlayerBehavior>& p) { return p && !p->isDead(); });
  const std::string line = Fill(
      text(GameController::IsPlaying(TypeGame::Brawlfields) ? "Common/ravloMainStats" : "Common/dmMainStats"),
      {text("Common/lb_You"), nick(),
       text(MyPlayer()->IsDriver() ? "Common/ravlCar" : Join("Market/", weapon->name, "_title")), ToText(living - 1)});
  GameplayNotificationController::instance->AddDownNotification(line, 0, TypeOfNotification::YouKilled, true, false);
}
