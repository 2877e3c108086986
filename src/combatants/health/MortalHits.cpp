// The local player's hits on the way to the owner, and what they look like.

#include <algorithm>

#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductWeapon.h"
#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/CameraShakeController.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Maths.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "hud/markers/HitDisplayController.h"
#include "hud/markers/HitMarks.h"
#include "hud/windows/CarWindow.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/titans/TitanSpawner.h"

// --- To the owner: the first at once, those that follow together ---

void Mortal::AccumulateHit(float damage, DamageType damageType, const std::string& weaponId) {
  ++_akumulatorDamagesCount;
  _damageAkumulator += damage;
  _damageTypeAkumulator = damageType;
  _lastWeaponId = weaponId;
  if (!_sendOnline.IsRunning()) _sendOnline = CoroutineRunner::Instance().StartRoutine(SendHits(this));
}

/// Goes on while the object is switched off, and ends with it or once there is nothing to send.
Routine Mortal::SendHits(Ref<Mortal> self) {
  constexpr float pause = 0.05f;  // so much later the victim may learn of it
  co_await NextFrame();           // a shot may hit several times, and one that kills says so itself
  for (; self && self->_damageAkumulator > 0; co_await Seconds(pause)) self->SendHitsToOwner();
}

void Mortal::SendHitsToOwner() {
  _guessTime = Network::Time();
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (const Ref<NetView> view = netView(); view && me)
    view->Call("GetDamage", view->Owner(), _damageAkumulator, _damageTypeAkumulator, me->viewId(),
               me->object.Position(), isCriticalDamage, std::optional<Vector3>(), _akumulatorDamagesCount,
               _lastWeaponId);
  ForgetHits();
}

void Mortal::ForgetHits() {
  _akumulatorDamagesCount = 0;
  _damageAkumulator = 0;
}

// --- For the medals of the one who hits ---

void Mortal::RememberMyHit(const std::string& weaponId) {
  const Ref<Product> product = ProductConfig::GetProduct(weaponId);
  const auto* weapon = dynamic_cast<const ProductEquippableWeapon*>(product.Get());
  if (!weapon) return PlayerBehavior::MyPlayer()->SetPlayerLastDamageInfo(*this, WeaponType::VehicleGun, nullptr);
  const auto* gun = dynamic_cast<const ProductWeapon*>(weapon);
  const bool isGrenade = weapon->weaponTypeSpecific == WeaponTypeSpecific::Grenades;
  const WeaponType type = gun ? gun->weaponType : isGrenade ? WeaponType::Bomb : WeaponType::Non;
  PlayerBehavior::MyPlayer()->SetPlayerLastDamageInfo(*this, type, product);
}

void Mortal::RememberMyHit(WeaponType vehicle) {
  isCriticalDamage = false;
  PlayerBehavior::MyPlayer()->SetPlayerLastDamageInfo(*this, vehicle, nullptr);
}

// --- To the eyes of the one who hits ---

void Mortal::ShowHit(float damage, std::optional<Vector3> hitPoint) {
  if (!HitDisplayController::instance) return;
  const int amount = std::clamp(RoundedUp(damage), 1, std::max(maxHealth(), 1));
  const Vector3 place = hitPoint.value_or(object.Position() + Vector3::Up);
  HitDisplayController::instance->ShowHit(*this, place, amount, isCriticalDamage);
}

void Mortal::ShowTankHit(float damage) {
  const Ref<EntityBehavior> tank = PlayerBehavior::MyPlayer()->CurrentCar();
  if (!GameController::IsPlaying(TypeGame::tanks) || !tank || tank.Get() == this || !CarWindow::instance) return;
  CarWindow::instance->ShowHit(RoundedUp(damage / static_cast<float>(maxHealth()) * 100), object.Position());
}

// --- To the eyes of the one who is hit ---

void Mortal::ShowWhereItCameFrom(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me || damageType == DamageType::Poisoning) return;
  const bool isRiding = static_cast<bool>(me->CurrentCar());
  if (damageType == DamageType::Kick && isRiding) return;

  if (isRiding || !IsVehicle()) {
    const std::optional<float> angle =
        positionKiller == Vector3::Zero ? HitMarks::RotateDamage(iKillerId) : HitMarks::RotateDamage(positionKiller);
    if (HitMarks::instance) {
      HitMarks::instance->ShowHit(angle, damage);
      HitMarks::instance->ShowStartHit(angle, damage, positionKiller);
    }
    ShakeCamera(angle, damage);
  }
  if (me.Get() != this || !GameController::IsPlaying(TypeGame::MechdropV2)) return;
  TitanSpawner& spawner = TitanSpawner::Instance();
  spawner.SetTitanSpawnRecharge(spawner.titanSpawnRecharge() +
                                std::min(damage, 500.0f) * spawner.myDamagePointsMuliplaer);
}

/// Away from the blow.
void Mortal::ShakeCamera(std::optional<float> angle, float damage) {
  const Ref<CameraShakeConfig> config = CameraShakeConfig::GetCameraShakeConfig();
  auto shake = config ? config->GetSettingsShake(StateCameraShake::Damage) : std::nullopt;
  if (!shake || !CameraShakeController::instance) return;
  const Vector2 sides[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};  // struck from the front, the right, behind, the left
  const Vector2 side = angle ? sides[(Rounded(*angle / 90) + 4) % 4] : Vector2();
  const float strength = config->coefShakeDamage * damage / 100;
  shake->deltaShakeX = side.x * strength;
  shake->deltaShakeY = side.y * strength;
  CameraShakeController::instance->SetSettingsShakeCamera(StateCameraShake::Damage, *shake);
}
