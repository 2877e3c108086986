/*
 * Works out how far shots stray, how hard the weapon kicks, how fast it fires and what distance
 * leaves of its damage. The Update methods move spread, strength, rate of fire and the count of
 * recent rounds by the time of one frame, and the getters combine these with attachments, stance
 * and zoom settings. Buffs of the local player are added on reading and are not stored in the
 * spread itself. The bounds of spread are computed anew at each use, so a change of attachment or
 * stance takes effect at the next update.
 */
#include <algorithm>

#include "buffs/PlayerBuffManager.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "foundation/storage/CustomiseSettings.h"
#include "weapons/aiming/AimsController.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

/// Attachments and tables may put the lower bound above the upper one; it then holds.
float Between(float value, float least, float most) { return std::max(least, std::min(value, most)); }

Ref<PlayerBuffManager> LocalBuffs() {
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  return player ? player->buffManager : nullptr;
}

/// What the local player's buffs add to a figure of his weapon.
float ByBuffs(BuffType type, float figure) {
  const Ref<PlayerBuffManager> buffs = LocalBuffs();
  // An amount to add, so 0 stands for no player or no buffs.
  return buffs ? buffs->GetBuff(type, figure) : 0;
}

}  // namespace

// --- Spread ---

float BaseWeapon::MinSpreadWeapon() const {
  // The stance has no say in the lower bound, only in the upper one. While aiming, spreadWeapon()
  // answers this value whatever has been stored.
  return WithAttachments(minSpreadWeapon, PropertiesType::minSpreadWeaponFactor, PropertiesType::minSpreadWeaponConst);
}

float BaseWeapon::MaxSpreadWeapon() const {
  using enum PropertiesType;
  const float spread = WithAttachments(maxSpreadWeapon, maxSpreadWeaponFactor, maxSpreadWeaponConst,
                                       GetPlayerStateProperties(maxSpreadWeaponFactor));
  return CustomiseSettings::AutoFire ? spread * zoomSettings.scatterInAutoFireMultiplier : spread;
}

float BaseWeapon::SpreadGrowth() const {
  return WithAttachments(spreadGrowth, PropertiesType::spreadGrowthFactor, PropertiesType::spreadGrowthConst);
}

float BaseWeapon::GetCurrentSpreadReduction() const {
  // Single shots that the game fires by itself recover at a rate of their own, by default 10 a
  // second instead of 2.
  const bool isAssisted = currentShootingType == ShootingType::Single && CustomiseSettings::AutoFire;
  return WithAttachments(isAssisted ? spreadReductionSingleAssistedFire : spreadReduction,
                         PropertiesType::spreadReductionFactor, PropertiesType::spreadReductionConst);
}

void BaseWeapon::SetSpreadWeapon(float spread) {
  // An unchanged spread raises no event and leaves the crosshair alone.
  if (spread == _spreadWeapon) return;
  _spreadWeapon = spread;
  ShowSpread();
}

/// Added to each shot anew: what the buffs give or take never piles up.
float BaseWeapon::Scatter() const {
  const float plain = spreadWeapon();
  return std::max(0.0f, plain + (_isMine ? ByBuffs(BuffType::SpreadFromShooting, plain) : 0));
}

void BaseWeapon::ShowSpread() {
  const float scatter = Scatter();
  RiseEvent(this, "ChangeSpread", {scatter});
  if (_isMine && AimsController::instance) AimsController::instance->Shoot(scatter);
}

void BaseWeapon::UpdateAccuracy() {
  const float seconds = Clock::FrameTime();
  const float least = MinSpreadWeapon(), most = MaxSpreadWeapon(), reduction = GetCurrentSpreadReduction();
  // First the spread narrows, then movement below may widen it again.
  SetSpreadWeapon(Between(spreadWeapon() - reduction * seconds, least, most));

  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (!player) return;
  const Vector3 place = player->object.Position();
  // Swaps in the new place and measures from the old one. In the first frame there is no old one,
  // and the way is 0.
  const float way = Distance(std::exchange(_inHand.lastPos, place).value_or(place), place);
  // Both buffs are reckoned from the same upper bound, so neither increases the other.
  const float mostMoving =
      most + ByBuffs(BuffType::SpreadFromRunning, most) + ByBuffs(BuffType::SpreadFromJumping, most);
  // True above one unit of way per second, the speed at which widening would just undo the
  // narrowing above. With a reduction of 10, a frame of 0.02 s and a speed of 5, the way is 0.1:
  // the spread loses 0.2 and gains 1.
  if (way > seconds && spreadWeapon() < mostMoving)
    SetSpreadWeapon(Between(spreadWeapon() + way * reduction, least, mostMoving));
}

Vector3 BaseWeapon::GetDirectionWithAccuracytyFromPoint(Vector3 start, Vector3 end, float spread, float& distance) {
  Vector3 way = end - start;
  distance = way.Length();
  // `spread` is only a switch. How far the shot strays comes from Scatter(), and `distance` keeps
  // the length of the straight way.
  if (spread != 0) {
    const float inScope = inOpticalAIM && !considerScatter ? zoomSettings.coefSpreadInOptical : 1;
    // The offset grows with the distance, so the angle is the same near and far. Six draws
    // typically give about 0.24 on an axis; times 0.05 that is 0.012 for a spread of 1, or about
    // 0.7 degrees.
    way += Vector3{normalRandom(6), normalRandom(6), normalRandom(6)} * (Scatter() * inScope * distance * 0.05f);
  }
  return way.Normalized();
}

/// From -1 to 1; the more draws, the closer to 0.
float BaseWeapon::normalRandom(int draws) {
  float sum = 0;
  for (int i = 0; i < draws; ++i) sum += rnd.Value();
  // The mean of the draws lies between 0 and 1 and is stretched around its middle: 0.75 becomes
  // 0.5. `draws` has to be above 0.
  return (sum / draws - 0.5f) * 2;
}

// --- Strength and rate of fire ---

void BaseWeapon::SetStrength(float strength) {
  if (strength == _strength) return;
  // The share of the way from the minimum to 1: with a minimum of 0.4, a strength of 0.7 gives
  // 0.5. A minimum of 1 leaves no range to divide by, so only full strength counts as 1.
  const float share = minStrenght < 1 ? (strength - minStrenght) / (1 - minStrenght) : strength == 1;
  // Raised before the field changes; a listener that asks strength() still gets the old value.
  RiseEvent(this, "ChangeStrength", {share});
  _strength = strength;
}

void BaseWeapon::UpdateStrength() {
  if (_isReloading) return SetStrength(minStrenght);
  // With an empty magazine the strength stays where it is, neither growing nor falling.
  if (chargerAmmoNew() == 0) return;
  const float change = lastStart ? strenghtGrowth : -strenghtReduction;
  SetStrength(Between(_strength + change * Clock::FrameTime(), minStrenght, 1));
}

void BaseWeapon::UpdateSpeedShoot() {
  if (maxSpeedShootFactor <= minSpeedShootFactor) return;
  const float seconds = Clock::FrameTime();
  // A long enough pause or a reload takes the weapon back to its slowest rate, and both clocks
  // start over.
  if (_inHand.timeShootFactorReduction >= timeForStartShootFactorReduction || _isReloading) {
    speedShootFactor = minSpeedShootFactor;
    _inHand.timeShootFactorGrowth = _inHand.timeShootFactorReduction = 0;
    return;
  }
  if (!isShoting()) {
    // A shorter pause costs nothing: the rate and the time already fired are kept.
    _inHand.timeShootFactorReduction += seconds;
    return;
  }
  _inHand.timeShootFactorReduction = 0;
  _inHand.timeShootFactorGrowth += seconds;
  if (_inHand.timeShootFactorGrowth < timeForStartShootFactorGrowth) return;
  // With a growth of 0.5 from 1 to 2, the climb takes 2 s once the starting time is over. Without
  // a growth the rate jumps straight to its maximum. TimeBetweenShots divides by this factor, so 2
  // halves the wait.
  speedShootFactor = speedShootFactorGrowth > 0 ? Between(speedShootFactor + speedShootFactorGrowth * seconds,
                                                          minSpeedShootFactor, maxSpeedShootFactor)
                                                : maxSpeedShootFactor;
}

// --- Recoil ---

void BaseWeapon::UpdateAmmoCountForRecoil() {
  _inHand.sinceRoundForgotten = countAmmoForRecoil > 0 ? _inHand.sinceRoundForgotten + Clock::RealFrameTime() : 0;
  if (countAmmoForRecoil == 0 || _inHand.sinceRoundForgotten < timeScatterByAmmo) return;
  // The remainder is carried over, so the pace does not depend on the length of frames: 0.52 s
  // against a limit of 0.5 leaves 0.02. At most one round is forgotten in a frame.
  _inHand.sinceRoundForgotten -= timeScatterByAmmo;
  --countAmmoForRecoil;
}

Vector3 BaseWeapon::GetVectorRecoilAndScatterByType(TypeShooting type) const {
  using enum PropertiesType;
  const auto recoil = std::ranges::find(listParametrsRecoilAndScatter, type, &ParametRecoilScatter::typeShooting);
  if (recoil == listParametrsRecoilAndScatter.end()) return Vector3::Zero;

  Vector3 most = recoil->parametsRecoilAndScatter;
  // Applied before the attachments, so their summands are not scaled by it.
  if (CustomiseSettings::AutoFire) most *= zoomSettings.recoilInAutoFireMultiplier;
  most.x = WithAttachments(most.x, recoilAndScatterXFactor, recoilAndScatterXConst,
                           GetPlayerStateProperties(recoilAndScatterXFactor));
  most.y = WithAttachments(most.y, recoilAndScatterYFactor, recoilAndScatterYConst,
                           GetPlayerStateProperties(recoilAndScatterYFactor));
  // The more rounds were fired lately, the further along the curve; this scales the attachments'
  // summands too.
  most *= recoil->curveRecoilAndScatter.At(static_cast<float>(countAmmoForRecoil));
  Random& random = Random::Shared();
  // The x part goes one way only, from 0 to -most.x. The y part may go both ways: with 2 and a
  // recoilAndScatterPersent of 0.5 it lies between 2 and -1.
  return {-most.x * random.Value(), Lerp(most.y, -most.y * recoilAndScatterPersent, random.Value()), 0};
}

// --- Distance ---

float BaseWeapon::CalculetionDamage(std::span<const EffectiveDistanceSettings> bands, float unchanged) const {
  if (bands.empty()) return unchanged;
  // Takes the first band that reaches far enough, so the bands have to be sorted by rising
  // distance.
  const auto band = std::ranges::find_if(bands, [this](const auto& b) { return b.distance >= rayLength; });
  // Past the last band the percentages no longer count, and the damage falls evenly to 0 at
  // maxDistance: at 80 of 100, a fifth is left.
  if (band == bands.end()) return Damage() * Clamp01(1 - rayLength / maxDistance);

  // A single band falls from 100 percent. The first of several has its own percentage throughout,
  // and a later one starts from that of the band before.
  float before = bands.size() == 1 ? 100 : band->damegePercent;
  if (band != bands.begin()) before = std::prev(band)->damegePercent;
  // For a single band of 60 percent at 50, a hit at 25 is halfway from 100 to 60 and keeps 80
  // percent.
  return Damage() * Lerp(before, band->damegePercent, rayLength / band->distance) / 100;
}

float BaseWeapon::UseDistanceBasedDamage(float unchanged) const {
  const Ref<PlayerBuffManager> buffs = _isMobWeapon ? nullptr : LocalBuffs();
  // Where the buff has bands, the result is reckoned from Damage() and replaces `unchanged`
  // instead of scaling it.
  return buffs ? CalculetionDamage(buffs->GetBuff(BuffType::DistanceBasedDamage), unchanged) : unchanged;
}
