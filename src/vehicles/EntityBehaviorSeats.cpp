#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "hud/windows/GameTopWindow.h"
#include "vehicles/CarSitPointManager.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/SitPoint.h"
#include "vehicles/cars/CarPointForShoot.h"
#include "weapons/firing/BaseWeapon.h"

// --- Who sits where ---

int EntityBehavior::playersCount() const {
  return static_cast<int>(std::ranges::count_if(sitPoints, [](const Ref<SitPoint>& seat) { return !seat->free(); }));
}

bool EntityBehavior::haveDriver() const { return bool(getMainHuman()); }

bool EntityBehavior::isFree() const { return playersCount() < std::ssize(sitPoints); }

Ref<Humanoid> EntityBehavior::getHuman(int n) const {
  return n >= 0 && n < std::ssize(sitPoints) ? sitPoints[n]->inObject() : nullptr;
}

Ref<Humanoid> EntityBehavior::getMainHuman() const { return getHuman(0); }

Ref<SitPoint> EntityBehavior::SeatOf(const Humanoid& player) const {
  const auto seat = std::ranges::find(sitPoints, &player, [](const Ref<SitPoint>& s) { return s->inObject().Get(); });
  return seat != sitPoints.end() ? *seat : nullptr;
}

bool EntityBehavior::ContainsPlayer(const Humanoid& player) const { return bool(SeatOf(player)); }

bool EntityBehavior::ContainsHumanWithId(int ownerId) const {
  return std::ranges::any_of(
      sitPoints, [&](const Ref<SitPoint>& seat) { return !seat->free() && seat->inObject()->ownerId() == ownerId; });
}

bool EntityBehavior::IsOccupants(const SceneObject& part) const { return bool(part.FindAbove<Humanoid>()); }

Ref<CarPointForShoot> EntityBehavior::GetCarPointForShoot(const Ref<PlayerBehavior>& player) const {
  const Ref<BaseWeapon> weapon = player ? player->Weapon() : nullptr;
  if (!weapon || weapon->weaponTypeSpecific == WeaponTypeSpecific::Melee) return carPointForShoot;
  const Ref<SitPoint> seat = SeatOf(*player);
  return seat && seat->carPointForShoot ? seat->carPointForShoot : carPointForShoot;
}

// --- Getting in ---

Ref<SceneObject> EntityBehavior::GetIn(Humanoid& player, int n) {
  const bool isChosen = n >= 1 && n < std::ssize(sitPoints);
  const auto found = isChosen ? sitPoints.begin() + n : std::ranges::find_if(sitPoints, &SitPoint::free);
  if (found == sitPoints.end()) return nullptr;
  SitPoint& seat = **found;

  if (player.isMine()) TagColliders("MyVehicle");
  if (found == sitPoints.begin() && netView()) {
    const auto* character = dynamic_cast<const PlayerBehavior*>(&player);
    if (netViewGroup && character)
      netViewGroup->group = static_cast<uint8_t>(std::max(character->props->netGroupId, 0));
    SetOwnerId(player.ownerId());
  }
  const bool left = seat.object.PointToLocal(player.object.Position()).x < 0;
  // He has his seat before anybody hears of it: how he sits, and whether he may shoot, depends on it.
  player.currentSitPoint = seat;
  seat.GetIn(player, [this, &player](bool show, bool isLeft) { EndGetIn(player, show, isLeft); });
  RiseEvent(this, "OnGetIn", {seat.showAfterSit, left});
  return seat.object;
}

void EntityBehavior::EndGetIn(Humanoid& player, bool showAfterSit, bool left) {
  if (player.isMine() && getMainHuman() == PlayerBehavior::MyPlayer() && GameTopWindow::instance) {
    GameTopWindow::instance->SwitchHealthBarToEntity(true);
    GameTopWindow::instance->SetEntityHealth(health(), maxHealth());
  }
  if (player.isMine()) WarnOfFire();
  if (CarSitPointManager::instance) CarSitPointManager::instance->Refresh();
  RiseEvent(this, "EndGetIn", {showAfterSit, left});
  if (rigidCar) rigidCar->SetAngularVelocity(Vector3::Zero);
}

void EntityBehavior::TagColliders(const std::string& tag) {
  for (const Ref<Collider>& collider : OwnParts<Collider>()) collider->object.tag = tag;
}

// --- Getting out ---

Ref<SceneObject> EntityBehavior::GetOut(Humanoid& player, bool withAnim) {
  onJump = onBoost = false;
  const Ref<Humanoid> atTheWheel = getMainHuman();  // none if he has left the room
  if (netViewGroup && (!atTheWheel || atTheWheel.Get() == &player)) netViewGroup->group = 0;
  const Ref<SitPoint> seat = SeatOf(player);
  if (!seat) return nullptr;
  return seat->GetOut(
      [this, &player](bool show, bool left) { RiseEvent(this, "OnGetOut", {show, left, Ref<Object>(player)}); },
      [this, &player](bool show, bool left) { EndGetOut(player, show, left); }, withAnim);
}

void EntityBehavior::EndGetOut(Humanoid& player, bool showAfterSit, bool left) {
  if (CarSitPointManager::instance) CarSitPointManager::instance->Refresh();
  object.SetParent(initialParent.Get());
  RiseEvent(this, "EndGetOut", {showAfterSit, left, Ref<Object>(player)});
}

void EntityBehavior::KickPlayer() {
  if (playersCount() == 0) return;
  onJump = onBoost = false;
  for (const Ref<SitPoint>& seat : sitPoints) {
    seat->FinishLeaving();
    const Ref<PlayerBehavior> player = dynamic_cast<PlayerBehavior*>(seat->inObject().Get());
    const Vector3 outside = seat->GetFreePoint();
    seat->Disable();
    if (!player) continue;
    player->object.SetPosition(outside);
    player->OnKickedOut();
  }
  RiseEvent(this, "EndGetOut", {true, true});
}

void EntityBehavior::clearSitPoint() {
  onJump = onBoost = false;
  if (netViewGroup) netViewGroup->group = 0;
  for (const Ref<SitPoint>& seat : sitPoints) seat->Disable();
}
