// Stun, blinding, slowness, bleeding, regeneration, and arrows that stick.

#include "buffs/PlayerBuffManager.h"
#include "buffs/kinds/BleedingOrRegenerationParameters.h"
#include "catalogue/products/Product.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/movement/PlayerStateController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Destroy.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/TransformView.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/ZAVUtils.h"
#include "foundation/runtime/CooldownManager.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/settings.h"
#include "hud/messages/MessageWindow.h"
#include "modes/zombies/ZombieManager.h"
#include "weapons/firing/BaseWeapon.h"
#include "weapons/projectiles/Arrows.h"

namespace {

// Whatever another player asks for.
constexpr float longestHelplessness = 5, longestSlowing = 10, longestEffect = 60;  // seconds
constexpr float mostSlowing = 50;                                                  // per cent
// Applies to each tick of a bleeding, not to its total.
constexpr float mostBleedingDamage = 1000;
constexpr std::size_t mostBleedings = 32;

}  // namespace

// Checked before sending and again where the effect arrives, as the victim may have died in
// between.
bool Mortal::CanBeAffected() const { return !isDead() && !settings::offlineMode(); }

// Say a stun ran from 10 to 14. Asked again at 16, it gets 0, for only 2 s of the 4 s rest have
// passed; at 18 a new one may begin. While one that began at 10 still runs, a request at 12 with a
// longest of 5 gets at most 3 s, so repeated hits cannot stretch it beyond 15.
float Mortal::Bearable(LastingEffect& effect, float seconds, float longest) {
  const double now = Network::Time();
  if (now >= effect.end) {
    if (now - effect.end < effect.end - effect.begin) return 0;
    // Moves only when a new effect starts. An extension keeps the old begin, and the limit is
    // measured from there.
    effect.begin = now;
  }
  return std::min(seconds, static_cast<float>(effect.begin - now) + longest);
}

bool Mortal::Begin(LastingEffect& effect, float seconds, float fadeSeconds, void (Mortal::*reset)()) {
  seconds = Bearable(effect, seconds, longestHelplessness);
  const double end = Network::Time() + seconds;
  // A running effect is replaced only by one that ends later: with an end at 15, a request that
  // would end at 14 changes nothing.
  if (seconds <= 0 || (effect.ending.IsRunning() && end <= effect.end)) return false;
  // The old timer has to go first, or it would reset the longer effect too early.
  effect.ending.Stop();
  effect.end = end;
  // The fade delays the reset but is not part of effect.end, so the rest that Bearable demands is
  // reckoned without it.
  effect.ending = CoroutineRunner::Invoke(seconds + fadeSeconds, [self = Ref<Mortal>(this), reset] {
    if (self) ((*self).*reset)();
  });
  return true;
}

// --- Stun ---

void Mortal::GetStun(float timeStun) {
  if (CanBeAffected() && netView()) netView()->Call("GetStunRpc", To::All, timeStun);
}

void Mortal::GetStunRpc(float timeStun) {
  if (!CanBeAffected() || !Begin(_stun, timeStun, 0, &Mortal::ResetStun)) return;
  // The controls are touched on the victim's own device only; the visible effect below is shown on
  // other copies as well.
  if (const PlayerBehavior* me = AsMyPlayer(); me && me->playerStateController) me->playerStateController->StartStun();
  if (!StunEffect) return;
  const Ref<PlayerBehavior> viewer = PlayerBehavior::MyPlayer();
  const Ref<BaseWeapon> weapon = viewer ? viewer->Weapon() : nullptr;
  const Ref<SceneObject>& place = weapon && weapon->inOpticalAIM && TargetOpticalHit ? TargetOpticalHit : TargetHit;
  if (place) StunEffect->SetPosition(place->Position());
  StunEffect->SetActive(true);
}

void Mortal::ResetStun() {
  // A reset may come early, at the end of a round or on a disconnect. With the timer still
  // running, IsStunned would go on saying yes.
  _stun.ending.Stop();
  if (const PlayerBehavior* me = AsMyPlayer(); me && me->playerStateController) me->playerStateController->EndStun();
  if (StunEffect) StunEffect->SetActive(false);
}

// --- Blinding ---

void Mortal::GetBlinding(float timeBlinding) {
  if (CanBeAffected() && netView()) netView()->Call("GetBlindingRpc", To::All, timeBlinding);
}

void Mortal::GetBlindingRpc(float timeBlinding) {
  // Blinding is a matter of the screen, so other copies do nothing. A hit on a vehicle blinds the
  // one who drives it here.
  if (!CanBeAffected() || !IsFeltHere()) return;
  const Ref<MessageWindow>& window = MessageWindow::instance;
  const float fadeTime = window ? window->GetTimeToKillBlinding() : 0;
  if (!Begin(_blinding, timeBlinding, fadeTime, &Mortal::ResetBlinding) || !window) return;
  window->ToggleBlindingPanel(false);  // it may fade already
  // Takes the time left until the granted end, which may be shorter than the time asked for.
  window->SetDurationBlinding(static_cast<float>(_blinding.end - Network::Time()));
  window->ToggleBlindingPanel(true);
}

void Mortal::ResetBlinding() {
  _blinding.ending.Stop();
  // The end of a round resets every listening copy. Without this check, another player's copy
  // would close the panel of the one who plays here.
  if (IsFeltHere() && MessageWindow::instance) MessageWindow::instance->ToggleBlindingPanel(false);
}

// --- Slowness ---

void Mortal::GetSpeedNegative(float percentSpeed, float duration) {
  if (CanBeAffected() && netView()) netView()->Call("GetSpeedNegativeRpc", To::All, percentSpeed, duration);
}

void Mortal::GetSpeedNegativeRpc(float percentSpeed, float duration) {
  const PlayerBehavior* me = AsMyPlayer();
  if (!CanBeAffected() || !me || !me->buffManager) return;
  // Slowing is a negative per cent: -80 becomes -50, and a positive value becomes 0, so nobody is
  // sped up this way.
  percentSpeed = std::clamp(percentSpeed, -mostSlowing, 0.0f);
  duration = Bearable(_slowing, duration, longestSlowing);
  if (duration <= 0) return;
  // Keeps the latest end, from which Bearable reckons the rest before the next slowing.
  _slowing.end = std::max(_slowing.end, Network::Time() + duration);
  const auto slowing =
      BuffCreator::GetInstance({.buffType = BuffType::RunningSpeedChangeNegative, .valueX = percentSpeed});
  me->buffManager->AddBuff(SpeedNegativeId(), {slowing}, duration, true, true, false,
                           PlayerBuffManager::nameIconBuffSpeedNegative);
}

void Mortal::RemoveBuffSpeedNegative() {
  const PlayerBehavior* me = AsMyPlayer();
  if (me && me->buffManager) me->buffManager->RemoveBoost(SpeedNegativeId());
}

// The same owner gives the same id each time, which is how RemoveBuffSpeedNegative finds what
// GetSpeedNegativeRpc added.
std::string Mortal::SpeedNegativeId() const { return Join("SpeedNegative", ownerId()); }

// --- Bleeding, poison and healing: again and again, while a timer runs. Only players suffer it ---

void Mortal::GetBleeding(const std::vector<BleedingOrRegenerationParameters>& listBleedingParameters,
                         float procentSpeed) {
  if (CanBeAffected() && !IsImmortal() && netView())
    netView()->Call("GetBleedingRpc", To::All, BleedingBuffRpc{listBleedingParameters}.ToJson(), procentSpeed);
}

void Mortal::GetBleedingRpc(const std::string& list, float) {
  const Ref<CooldownManager>& timers = CooldownManager::instance;
  if (!AsMyPlayer() || !timers) return;
  for (BleedingOrRegenerationParameters& parameters : BleedingBuffRpc::FromJson(list).list) {
    // Poison is let in even when the list is full, because it has one fixed id and so adds one
    // entry at most.
    if (_bleedingDictionary.size() >= mostBleedings && !parameters.isPoisoning) continue;
    parameters.duration = std::min(parameters.duration, longestEffect);
    parameters.damage = std::min(parameters.damage, mostBleedingDamage);
    // Bleedings get ids of their own and run side by side. New poison replaces the old under the
    // shared id.
    const std::string uId = parameters.isPoisoning ? "poisoning" : ZAVUtils::GetUId();
    _bleedingDictionary[uId] = std::make_shared<BleedingOrRegenerationParameters>(parameters);
    // The id of poison may have a timer already; where adding fails, that timer is given the new
    // duration.
    if (!timers->AddTimer(uId, parameters.duration)) timers->RewriteTimer(uId, parameters.duration);
    if (parameters.isPoisoning && ZombieManager::instance)
      ZombieManager::instance->UseBuffZombiePoisoning(parameters.duration);
  }
}

void Mortal::ResetBleeding() {
  // Emptied before the timers are reset, so that an OnRemoveTimer called meanwhile does not erase
  // from the map being walked.
  const auto bleeding = std::exchange(_bleedingDictionary, {});
  if (const Ref<CooldownManager>& timers = CooldownManager::instance)
    for (const auto& [uId, parameters] : bleeding) timers->ResetTimer(uId);
}

void Mortal::UseRegenerationBuff(const std::string& uId, const BleedingOrRegenerationParameters& parameters) {
  // Starts no timer: the caller has to run one under the same id, or OnTick will not find this
  // entry.
  if (!isDead()) _regenerationDictionary[uId] = std::make_shared<BleedingOrRegenerationParameters>(parameters);
}

void Mortal::OnTick(const std::string& uId, float time) {
  // Adds up the time and says when a tick is full. With a tick of 1 and steps of 0.4 the counter
  // reaches 1.2 on the third call; that one is due, and 0.2 is carried over. The shared pointer
  // keeps the parameters alive even if the damage they cause empties the map.
  const auto isDue = [&](const LastingDamages& all) -> std::shared_ptr<BleedingOrRegenerationParameters> {
    const auto found = all.find(uId);
    if (found == all.end()) return nullptr;
    BleedingOrRegenerationParameters& p = *found->second;
    p.customCounter += time;
    if (p.customCounter < p.tick) return nullptr;
    p.customCounter -= p.tick;
    return found->second;
  };
  if (const auto bleeding = isDue(_bleedingDictionary)) Bleed(*bleeding);
  // Healing reads damage as per cent of the maximum and drops fractions: 2.5 with a maximum of 100
  // gives 2. Death is tested here because the bleeding just before may have killed him.
  if (const auto healing = isDue(_regenerationDictionary); healing && !isDead())
    SetHealth(health() + static_cast<int>(healing->damage / 100 * static_cast<float>(maxHealth())));
}

void Mortal::Bleed(const BleedingOrRegenerationParameters& parameters) {
  const Ref<Product> product = ProductConfig::GetProduct(parameters.customParameters.idProduct);
  std::string weaponId = product ? product->id : "";
  if (parameters.isPoisoning) weaponId += Join(",", PlayerBuffManager::posionInc);
  // The source is put 3 units behind the victim, as there is no real one to point to. The causer's
  // id goes along, so a death by bleeding is credited to him.
  GetDamage(parameters.damage, parameters.isPoisoning ? DamageType::Poisoning : DamageType::Fire,
            parameters.customParameters.playerOwnerId, object.Position() - object.Forward() * 3, false, std::nullopt, 1,
            weaponId);
}

void Mortal::OnRemoveTimer(const std::string& uId) {
  // The id does not tell which kind it was, so both maps are asked; erasing an unknown key does
  // nothing.
  _bleedingDictionary.erase(uId);
  _regenerationDictionary.erase(uId);
}

// --- A lost connection: what is left of it goes on after the return ---

void Mortal::Disconnect() {
  const double now = Network::Time();
  // The seconds left are handed over for the return. An effect that is already over gives a
  // negative number.
  if (const PlayerBehavior* me = AsMyPlayer(); me && me->buffManager)
    me->buffManager->SetReconnetParameters(static_cast<float>(_blinding.end - now),
                                           static_cast<float>(_stun.end - now));
  ResetStun();
  ResetBlinding();
}

// --- Arrows ---

void Mortal::AttachArrow(const std::string& objName, Vector3 pos, const Quaternion& rotation, int id) {
  constexpr int mostArrows = 9;
  constexpr float lifeTime = 15, farthest = 100;
  // Written as a negation so that a NaN position, for which the comparison is false, is refused as
  // well.
  if (!(pos.Length() < farthest) || !TransformView::IsSound(rotation)) return;
  const Ref<NetView> view = NetView::Find(id);
  const Ref<SceneObject> named = object.Descendant(objName);
  const Ref<SceneObject> part = named ? named : Ref(object);  // his own has another name in each game
  if (!view || !(view->object.Find<OnChargeArrow_v2>() || view->object.Find<OnChargeArrow>())) return;
  // An arrow hung on itself or on something below it would close a circle of parents.
  if (part == Ref(view->object) || part->IsBelow(view->object)) return;
  SceneObject& arrow = view->object;
  // What is left of it is seen, and can still be destroyed by its owner.
  for (const Ref<Component>& component : arrow.Components())
    if (!dynamic_cast<MeshRenderer*>(component.Get()) && !dynamic_cast<FlyingCharge*>(component.Get()) &&
        component != view)
      Destroy(component);
  arrow.SetParent(part.Get());
  // The position and rotation are relative to the part, so they are set after the parent.
  arrow.SetLocalPosition(pos);
  arrow.SetLocalRotation(rotation);
  Destroy(arrow, lifeTime);

  // Arrows whose time has run out leave empty references. They go first, so that they do not count
  // towards the nine.
  std::erase_if(_countAttachedOnObject, [](const Ref<SceneObject>& a) { return !a; });
  _countAttachedOnObject.push_back(arrow);
  if (std::ssize(_countAttachedOnObject) <= mostArrows) return;
  // The tenth arrow removes the one that has stuck the longest.
  Destroy(_countAttachedOnObject.front());
  _countAttachedOnObject.pop_front();
}
