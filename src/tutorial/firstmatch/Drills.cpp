/*
 * Gives the first match its practice steps, each of which decides in IsDone whether the player has
 * managed one control, and the window that sets automatic fire. OnStart, where it is overridden,
 * creates the situation that IsDone then measures.
 */
#include "tutorial/firstmatch/Drills.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "foundation/storage/CustomiseSettings.h"
#include "inventory/carrying/InventoryController.h"
#include "inventory/chests/ChestController.h"
#include "store/analytics/AnalyticsWrapperStatistic.h"

DESCRIBE(GamePlayTutorialStepLook, GamePlayTutorialStepGoToPoint) {}
DESCRIBE(GamePlayTutorialStepPickUp, GamePlayTutorialStepGoToPoint) { FIELD(contents); }
DESCRIBE(GamePlayTutorialStepReload, GamePlayTutorialStep) {}
DESCRIBE(GamePlayTutorialStepHeal, GamePlayTutorialStep) { FIELD(health); }
DESCRIBE(ShootingTypeChoice, Component) {
  FIELD(closing);
  OPERATION(ChooseAutoFire);
  OPERATION(ChooseButton);
  OPERATION(Close);
}

bool GamePlayTutorialStepLook::IsDone() {
  constexpr float tolerance = 12;  // degrees
  const SceneObject& camera = TPSCamera::instance->cameraForShoot->object;
  Vector3 view = camera.Forward(), way = point->Position() - camera.Position();
  // Only the direction on the ground counts. Looking 10 degrees past the point is enough even with
  // the view raised by 40; exactly 12 also passes.
  view.y = way.y = 0;
  return Angle(view, way) <= tolerance;
}

void GamePlayTutorialStepPickUp::OnStart() {
  GamePlayTutorialStepGoToPoint::OnStart();
  _chest = ChestController::instance->PutLocalChestWithItems(TypeChest::PVPChest, point->Position(), contents.Items());
}

// A chest that is gone, or was never made, counts as emptied, so the step cannot hang on it.
bool GamePlayTutorialStepPickUp::IsDone() { return !_chest || _chest->listItem.empty(); }

bool GamePlayTutorialStepReload::IsDone() {
  const PlayerInventory& inventory = *InventoryController::Inventory();
  return std::ranges::none_of(inventory.Weapons(), [&](const std::shared_ptr<ItemWeapon>& gun) {
    // A gun holds up the step only if it has room and there is ammunition for it. One with 20 of
    // 30 rounds and no spare ones is passed over.
    return gun->CurrAmmo() < gun->MaxChargerAmmo && inventory.GetCountAmmo(gun->WeaponAmmoType) > 0;
  });
}

void GamePlayTutorialStepHeal::OnStart() {
  GamePlayTutorialStep::OnStart();
  PlayerBehavior::MyPlayer()->SetHealth(health);
}

// Rises from 40 to 41 suffice. The health set here must lie below his maximum, or this can never
// become true.
bool GamePlayTutorialStepHeal::IsDone() { return PlayerBehavior::MyPlayer()->health() > health; }

void ShootingTypeChoice::Start() { object.FindAbove<KeyFingers>()->keys.push_back(closing); }

// Chooses the current value again, so closing is reported to the analytics like a real choice.
void ShootingTypeChoice::Close() { Choose(CustomiseSettings::AutoFire); }

void ShootingTypeChoice::Choose(bool autoFire) {
  CustomiseSettings::AutoFire = autoFire;
  AnalyticsWrapperStatistic::ShootingType(autoFire);
  object.SetActive(false);
}
