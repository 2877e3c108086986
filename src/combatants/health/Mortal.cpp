/*
 * Decides which remote calls about damage, death and lasting effects are accepted, and keeps
 * health and armour within bounds. A call has to pass the sender rule and the predicate registered
 * beside its method, and the predicates share the tests for ownership, teammates and lateness.
 * Health is the owner's to count: another copy shows hits ahead of him and remembers them as
 * guesses, which BoundGuess later weighs against the health he reports. Changes to health and
 * armour go through the two clamping setters, also from the damage and effect code.
 */
#include "combatants/health/Mortal.h"

#include <algorithm>

#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/storage/settings.h"
#include "hud/markers/HitDisplayController.h"
#include "match/GameController.h"
#include "match/rounds/DefaultGameMode.h"
#include "match/rounds/RoomTimer.h"
#include "net/connection/NetworkSession.h"
#include "vehicles/EntityBehavior.h"
#include "weapons/aiming/TargetDetector.h"

DESCRIBE_RECORD(DamageTypeMultiplier) {
  FIELD(type);
  FIELD(value);
}

namespace {

/// A mate does nothing to one's character, nor to the vehicle that one drives.
bool IsByMate(const CallInfo& info) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  // What the sender does to a view of his own is not a mate's doing, so it is let through before
  // the teams are compared.
  if (!me || !info.view || info.view->Owner() == info.sender || !PlayerBehavior::IsTeammate(info.sender)) return false;
  const Ref<Mortal> victim = info.view->object.Find<Mortal>();
  return victim == me || (me->IsDriver() && victim == me->CurrentCar());
}

/// Only the owner counts what others did; his state tells all the rest. The master tells what the computer did.
template <int CountArgument>
bool IsHitForTheOwner(const CallInfo& info, Arguments arguments) {
  // The killer's view is argument 2 in both registered forms of GetDamage. The count is argument 5
  // in one and 6 in the other, where the critical flag stands before it; hence the template
  // parameter.
  const int killer = arguments[2].Or(0);
  const Ref<NetView> shooter = NetView::Find(killer);
  // Ids of 0 or below, such as MobView or NoKiller, name no view, so ownership and team are looked
  // up for positive ones only.
  if (killer > 0 && (!shooter || shooter->Owner() != info.sender || IsByMate(info))) return false;
  constexpr float mostDamage = 100'000;
  constexpr int mostHits = 1000;
  const float damage = arguments[0].Or(0.0f);
  const int hits = arguments[CountArgument].Or(0);
  // A missing damage reads as 0 and is refused. So is NaN, for which both comparisons are false. A
  // count of 0 passes.
  return info.view && info.view->IsMine() && Mortal::IsInTime(info) && damage > 0 && damage <= mostDamage &&
         hits >= 0 && hits <= mostHits;
}

bool HasCharacter(int player) { return GameController::instance && GameController::instance->FindPlayer(player); }

/// Who has just come back tells what he still suffers from before he is on the others' lists.
bool IsHimself(const CallInfo& info) { return info.view && info.view->Owner() == info.sender; }

bool IsByAHit(const CallInfo& info) { return HasCharacter(info.sender) && Mortal::IsInTime(info); }

// Argument is the place of the seconds: 0 for stun and blinding, 1 for slowing, whose first
// argument is the per cent.
template <int Argument>
bool IsTimeFromAPlayer(const CallInfo& info, Arguments arguments) {
  return arguments[Argument].Or(0.0f) > 0 && (IsHimself(info) || IsByAHit(info));
}

/// The owner tells everybody. The killer tells only him, who knows best whom nothing may hurt now.
bool IsForTheOwnerOrFromHim(const CallInfo& info, Arguments) {
  // The owner's word is taken without a look at the time, so a late report of his death still
  // counts. Without a view the answer is no.
  if (!info.view || info.view->Owner() == info.sender) return bool(info.view);
  const Ref<Mortal> victim = info.view->object.Find<Mortal>();
  // Runs to a yes only in the owner's game: a killer's claim that reaches another copy is refused
  // there, and that copy waits for the owner.
  return info.view->IsMine() && Mortal::IsInTime(info) && victim && !victim->IsImmortal() && !IsByMate(info);
}

/// Who makes somebody bleed does it in his own name, or bleeds himself.
bool IsInOwnName(const CallInfo& info, Arguments arguments) {
  if (IsHimself(info)) return true;
  if (!IsByAHit(info)) return false;
  const std::string list = arguments[0].Or<std::string>({});
  const auto isHis = [&](const BleedingOrRegenerationParameters& p) {
    const Ref<NetView> causer = NetView::Find(p.customParameters.playerOwnerId);
    return causer && causer->Owner() == info.sender;
  };
  // One entry in somebody else's name refuses the whole list. An empty list passes, and
  // GetBleedingRpc then finds nothing to do.
  return std::ranges::all_of(BleedingBuffRpc::FromJson(list).list, isHis);
}

}  // namespace

DESCRIBE(Mortal, SynchronizedGameObject) {
  FIELD(TargetHit);
  FIELD(TargetOpticalHit);
  FIELD(StunEffect);
  FIELD(netViewGroup);
  FIELD(damageMultiplier);
  FIELD(_bodyHeight);
  FIELD(_health);
  FIELD(_maxHealth);
  FIELD(_armor);
  FIELD(_maxArmor);

  using Hit = void (Mortal::*)(float, DamageType, int, Vector3, std::optional<Vector3>, int, const std::string&);
  using Hits = void (Mortal::*)(float, DamageType, int, Vector3, bool, std::optional<Vector3>, int, const std::string&);
  constexpr From hitter = (From::OwnerOfViewIn(2) | From::Master).AtMost(20);
  // GetDamage has several overloads, so the cast picks the one meant. Both forms go by the same
  // remote name and differ in their arguments.
  remote("GetDamage", static_cast<Hit>(&Mortal::GetDamage), hitter.If(&IsHitForTheOwner<5>));
  remote("GetDamage", static_cast<Hits>(&Mortal::GetDamage), hitter.If(&IsHitForTheOwner<6>));
  // Argument 0 is the killer's view, so the call may come from the victim's owner or from the
  // owner of that view.
  REMOTE(Kill, (From::Owner | From::OwnerOfViewIn(0)).If(&IsForTheOwnerOrFromHim));
  REMOTE(GetStunRpc, From::Anyone.If(&IsTimeFromAPlayer<0>));
  REMOTE(GetBlindingRpc, From::Anyone.If(&IsTimeFromAPlayer<0>));
  REMOTE(GetSpeedNegativeRpc, From::Anyone.If(&IsTimeFromAPlayer<1>));
  REMOTE(GetBleedingRpc, From::Anyone.If(&IsInOwnName).UpTo(4000));
  REMOTE(AttachArrow, From::OwnerOfViewIn(3));
}

/// By the last frame: what has come during a long one was in time.
bool Mortal::IsInTime(const CallInfo& info) {
  // An empty info means a call made here, which is in time. With the clock at 100.0 and a last
  // frame of 0.5 s, news from 98.75 or later passes, since 99.5 <= 98.75 + 0.75.
  return !info || Network::Time() - Clock::RealFrameTime() <= info.time + longestWay;
}

void Mortal::Wake() {
  SynchronizedGameObject::Wake();
  if (HitDisplayController::instance) HitDisplayController::instance->AddHitInfo(*this);
  if (!isMine() || IsVehicle()) TargetDetector::InsertToTargetList(*this);  // whoever drives it later
}

void Mortal::ListenToEffects() {
  DefaultGameMode::OnRoundEnd.Add(this, &Mortal::ResetBlinding);
  DefaultGameMode::OnRoundEnd.Add(this, &Mortal::ResetStun);
  // The timers below drive bleeding and healing, which change health, so a copy of somebody else's
  // character does not listen to them.
  if (!isMine()) return;
  CooldownManager::OnTickComplete.Add(this, &Mortal::OnTick);
  CooldownManager::OnRemoveTimer.Add(this, &Mortal::OnRemoveTimer);
  NetworkSession::OnDisconnect.Add(this, &Mortal::Disconnect);
}

void Mortal::Start() {
  SynchronizedGameObject::Start();
  ResetLastDamageInfo();
}

bool Mortal::IsFeltHere() const { return isMine() && (ownerNetView || PlayerBehavior::MyPlayer().Get() == this); }

Ref<PlayerBehavior> Mortal::FindPlayer(int viewId) {
  const Ref<GameController>& match = GameController::instance;
  return match ? match->FindPlayerViewId(viewId) : nullptr;
}

// --- Health and armour ---

void Mortal::SetHealth(int value) { _health = std::clamp(value, 0, std::max(_maxHealth, 0)); }

// The maximum is raised to at least 0 because std::clamp is undefined when its upper bound lies
// below the lower one. A negative maximum thus gives 0, here as in SetHealth.
void Mortal::SetArmor(int value) { _armor = std::clamp(value, 0, std::max(_maxArmor, 0)); }

void Mortal::FullHealthAndArmor() {
  damagByMe = 0;
  SetHealth(maxHealth());
  SetArmor(maxArmor());
}

// SetHealth cuts off what exceeds the maximum: 25 on top of 90 out of 100 gives 100. The healer's
// id is not used here.
void Mortal::SetHeal(float health, int) { SetHealth(this->health() + Rounded(health)); }

bool Mortal::IsAway() const {
  if (settings::offlineMode()) return false;
  // While the link is merely cut, one's own character can still be hurt; only a reconnect puts him
  // out of reach. For anybody else a break on either side is enough.
  if (IsFeltHere()) return NetworkSession::IsReconnect();
  const Ref<NetPlayer> owner = Room::Player(ownerId());
  return NetworkSession::IsCutOff() || (owner && owner->IsAway());
}

bool Mortal::IsInReach() const { return !IsAway() && (isMine() || !RoomTimer::IsOverHere()); }

// Say the owner reports 80 at 10.0, and hits of 30 at 9.0 and 15 at 9.5 are shown here. The first
// is old enough to be in his number, as 10.0 is not below 9.75; the second may not be. Health is
// then held between 65 and 80: a shown 55 rises to 65, and a shown 70 stays.
void Mortal::BoundGuess(int ownersHealth, double ownersTime) {
  // Neither revives nor kills: a copy shown dead and a report of 0 are left to Respawn and Kill.
  if (isDead() || ownersHealth < 1) return;
  int mostOnTheirWay = 0;
  for (const Guess& guess : _guesses)
    if (ownersTime < guess.time + longestWay) mostOnTheirWay += guess.damage;
  // The lower bound is at least 1, so hits still on their way cannot bring a living copy to 0
  // here.
  SetHealth(std::clamp(health(), std::max(1, ownersHealth - mostOnTheirWay), ownersHealth));
}

float Mortal::gamagePercentByMe() const { return damagByMe / static_cast<float>(maxHealth()) * 100; }

int Mortal::GetBodyHeight() const {
  constexpr int DefaultMortalHeight = 3;
  return _bodyHeight == 0 ? DefaultMortalHeight : _bodyHeight;
}
