/*
 * Handles what a car looks like and the upgrades that change it: its map icon, its skin and its
 * state as a ghost. ApplyCarUpgradesRPC works out the factors and the skin in the owner's game,
 * ApplyCarUpgrades sets them, and then the skin's name goes to the others. Blinking is one routine
 * with two ways in: StartBlinking holds it until StopBlinking, BlinkWhileUnheard lasts while the
 * owner is silent. Either way the car turns solid again when nothing stands in it, or as soon as
 * the race no longer lets cars move.
 */
#include <algorithm>

#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "catalogue/products/ProductVehicle.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/physics/Collider.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/widgets/map/MapItem.h"
#include "foundation/GameLayers.h"
#include "foundation/Team.h"
#include "foundation/ZAVExtensions.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/SaveAndLoad.h"
#include "match/GameController.h"
#include "modes/race/RaceController.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "vehicles/cars/BlinkingTrigger.h"
#include "vehicles/cars/CarBehavior.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/garage/CarSlot.h"
#include "vehicles/garage/PrivateCarManager.h"
#include "weapons/firing/BaseWeapon.h"

// --- On the map ---

bool CarBehavior::setIconMiniMap(bool val) {
  if (!HasIcon()) return false;
  // The car that the player sits in gets no icon, and the answer is false although true was asked
  // for.
  if (val && PlayerBehavior::IsMyCurrentVehicle(this)) {
    ShowIcon(false);
    return false;
  }
  // A private car without a driver shows its icon to its owner alone, and with a driver to others
  // too; while justInstantiated is set it shows none. Other cars show theirs just when val is
  // true.
  ShowIcon(privateCar ? !justInstantiated && (val || isMine()) : val);
  if (!val) {
    const bool isMyOwn = PrivateCarManager::instance && PrivateCarManager::instance->currentCar().Get() == this;
    if (privateCar && isMyOwn) SetIconType("MyCar");
    else if (carWithWeapon || privateCar) SetIconType(carWithWeapon ? "tank" : "car");
  } else if (GameController::IsPlaying(TypeGame::TDM | TypeGame::WalkingRobots)) {
    SetIconByTeam();
  } else if (GameController::IsPlaying(TypeGame::tanks)) {
    CoroutineRunner::Instance().StartRoutine(SetIconByTankTeam(this));
  } else {
    SetIconType(carWithWeapon ? "tankWithPlayer" : "CarWithPlayer");
  }
  return val;
}

void CarBehavior::SetIconByTeam() {
  // A driver who is no player fails the cast, and the icon keeps the type it had.
  if (const Ref<PlayerBehavior> player = dynamic_cast<PlayerBehavior*>(getMainHuman().Get()))
    SetIconType(PlayerBehavior::IsTeammate(player) ? "FriendTeam" : "EnemyTeam");
}

Routine CarBehavior::SetIconByTankTeam(Ref<CarBehavior> car) {
  // Friend or enemy cannot be told before the local player has a team, so this asks once a second.
  // The car may be gone after any of the waits, hence the checks.
  while (car && (!PlayerBehavior::MyPlayer() || PlayerBehavior::MyPlayer()->localTeam() == Team::None))
    co_await Seconds(1);
  co_await NextFrame();
  if (!car) co_return;
  const Ref<PlayerBehavior> owner = GameController::instance->FindPlayer(car->ownerId());
  car->SetIconType(PlayerBehavior::IsTeammate(owner) ? "FriendTankTeam" : "EnemyTeam");
  if (const Ref<MapItem> icon = car->object.Find<MapItem>()) icon->isKeptInView = true;
}

// --- Upgrades ---

namespace {

std::string ChosenSkinOf(const std::string& carId) {
  const Ref<Product> chosen =
      ProductConfig::GetProduct(Load::LoadString(Join(MarketController::keyEquipedVehicleSkin, "_", carId)));
  const auto* skin = dynamic_cast<const ProductVehicleSkin*>(chosen.Get());
  // A saved choice counts only if the skin is a default one or has been bought; otherwise the
  // empty name leaves the car as it is.
  return skin && (skin->defaultSkin || skin->Purchased()) ? skin->skinTextureName : "";
}

}  // namespace

void CarBehavior::ApplyCarUpgradesRPC(const std::string& carName) {
  using enum UpgradeType;
  // Compares just the beginning, so an object name with something appended to the product's name
  // still matches.
  if (!privateCar || !isMine() || !object.name.starts_with(carName)) return;
  const std::string id = Product::OriginalId(carName);
  const bool isAlikeForAll = GameController::IsPlaying(TypeGame::race | TypeGame::Boostball);
  // In a race and in Boostball each factor is 1, so bought parts give no advantage; the skin is
  // still applied.
  const auto factor = [&](UpgradeType part) { return isAlikeForAll ? 1 : UpgradesDictionary::FactorOf(part, id); };
  ApplyCarUpgrades(factor(Engine), factor(Intake), factor(Body), factor(Wheels), ChosenSkinOf(id));
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::carSkin, textCar->name);
  RPC("SwitchTexture", To::OthersKept, textCar->name, !isDead());
}

void CarBehavior::ApplyCarUpgrades(float maxSpeedCoef, float engineTorqueCoef, float maxHealthCoef,
                                   float steeringHelperStrengthCoef, const std::string& newSkin) {
  CarController& controller = *kitCarController;
  // Factors go on the initial values and not on the current ones, so applying them again does not
  // add up: 1.2 applied twice to 100 gives 120, not 144.
  controller.maxSpeed = initialMaxSpeed * maxSpeedCoef;
  // A tank keeps its torque, and the same factor raises the damage of its gun instead.
  if (controller.type != VehicleType::Tank) controller.engineTorque = initialEngineTorque * engineTorqueCoef;
  else if (vehicleWeapon()) vehicleWeapon()->damage = initialDamage * engineTorqueCoef;
  // The fraction is dropped: 150 times 1.25 is 187.5 and gives 187.
  SetMaxHealth(Truncated(static_cast<float>(initialMaxHealth) * maxHealthCoef));
  // Steering help is a share from 0 to 1, so 0.8 times 1.5 ends at 1.
  controller.steeringAssist = Clamp01(initialSteeringHelperStrength * steeringHelperStrengthCoef);

  if (newSkin.empty()) SwitchTexture(textCar, !isDead());
  else SwitchTexture(newSkin, !isDead());
  if (isMine() && PrivateCarManager::instance && !PrivateCarManager::instance->slots.empty())
    PrivateCarManager::instance->slots[0]->LoadAndAddTexture(*this);
}

// --- Its picture ---

void CarBehavior::ToggleRenderers(bool enable) {
  for (const Ref<MeshRenderer>& part : OwnParts<MeshRenderer>()) part->SetEnabled(enable);
}

void CarBehavior::SetRenderQueue(int renderQueue) {
  for (const Ref<MeshRenderer>& part : OwnParts<MeshRenderer>())
    for (int slot = 0; slot < std::ssize(part->materials); ++slot) part->OwnMaterial(slot).order = renderQueue;
}

// --- Blinking ---

void CarBehavior::StartBlinking() {
  needBlinking = true;
  // A routine that still runs sees needBlinking at its next check and goes on, so a second one is
  // not needed; two would fight over the ghost state.
  if (!blinkingIE.IsRunning()) blinkingIE = StartRoutine(Blink());
}

void CarBehavior::BlinkWhileUnheard() {
  // Leaves needBlinking alone, so the routine can end by itself once the owner is heard again.
  if (IsUnheard() && !blinkingIE.IsRunning()) blinkingIE = StartRoutine(Blink());
}

bool CarBehavior::IsUnheard() const { return !isMine() && lerpScript && lerpScript->IsOwnerSilent(); }

const std::vector<Ref<BlinkingTrigger>>& CarBehavior::BlinkingTriggers() {
  // Kept after the first search, because searching again would add a second trigger component to
  // each collider.
  if (!blinkingTriggers.empty()) return blinkingTriggers;
  for (const Ref<Collider>& collider : OwnParts<Collider>()) {
    const bool isBoxOrMesh = dynamic_cast<BoxCollider*>(collider.Get()) || dynamic_cast<MeshCollider*>(collider.Get());
    if (!isBoxOrMesh || collider->IsTrigger()) continue;  // a sensor must not end up solid
    blinkingTriggers.push_back(collider->object.Add<BlinkingTrigger>());
    blinkingTriggers.back()->SetCollider(*collider);
  }
  return blinkingTriggers;
}

Routine CarBehavior::Blink() {
  const auto show = [&](float alpha) {
    if (blinkingMaterial) blinkingMaterial->floats["_Alpha"] = alpha;
  };
  const auto setGhost = [&](bool isGhost) {
    // A copy of another player's car stays kinematic after the blinking too; just the owner's
    // physics moves the car.
    rigidCar->SetKinematic(isGhost || !isMine());
    for (const Ref<BlinkingTrigger>& trigger : BlinkingTriggers()) trigger->SetTriggerActive(isGhost);
  };
  for (const Ref<MeshRenderer>& part : OwnParts<MeshRenderer>()) {
    const int layer = part->object.Layer();
    if (part->object.tag == "Weapon" || layer == GameLayers::OtherPlayer || layer == GameLayers::FirstPerson) continue;
    // The first part that fits lends its material if none was set, and the other parts join it, so
    // one alpha value reaches them all.
    if (!blinkingMaterial) blinkingMaterial = part->OwnMaterial();
    part->JoinMaterial(blinkingMaterial);
  }
  show(1);
  setGhost(true);

  const auto isRaceOn = [] { return RaceController::instance && RaceController::instance->enableMove; };
  // Becoming solid with another car inside would make the physics push the two apart, so the
  // routine waits until all triggers are free. The condition is read once per round, so after
  // StopBlinking the car can remain a ghost for up to about a second.
  while (isRaceOn() &&
         (needBlinking || IsUnheard() || !std::ranges::all_of(BlinkingTriggers(), &BlinkingTrigger::NotEnteredCar))) {
    co_await Seconds(0.5);
    // In Boostball the car is a ghost without flickering, and the check comes twice as often.
    if (GameController::IsPlaying(TypeGame::Boostball)) continue;
    show(0.3f);
    co_await Seconds(0.5);
    show(0.7f);
  }
  show(1);
  setGhost(false);
}
