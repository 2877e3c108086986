#include "vehicles/titans/TitanBehavior.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "foundation/runtime/ColliderEvents.h"
#include "vehicles/cars/lerpTransformNet.h"
#include "vehicles/titans/TitanAnimatorWrapper.h"
#include "vehicles/titans/TitanController.h"
#include "vehicles/titans/TitanTargetDetector.h"
#include "weapons/firing/BaseWeapon.h"

namespace {

bool IsSoundTitanPose(const CallInfo&, Arguments arguments) {
  return lerpTransformNet::IsInTheWorld(arguments[0], arguments[1]);
}

}  // namespace

DESCRIBE(TitanBehavior, EntityBehavior) {
  FIELD(cameraUpOffset);
  FIELD(topTitanPart);
  FIELD(topTitanPartPosition);
  FIELD(bottomTitanPart);
  FIELD(leftArmTransform);
  FIELD(rightArmTransform);
  FIELD(topAnimatorWrapper);
  FIELD(bottomAnimatorWrapper);
  FIELD(titanController);
  FIELD(damageTrigger);
  FIELD(damageLayers);
  FIELD(touchDownDamageRarius);
  FIELD(oneShotSource);
  FIELD(jatpackSource);
  FIELD(moveSource);
  FIELD(brockenSource);
  FIELD(deathAudioClip);
  FIELD(impactClips);
  FIELD(jumpSpeed);
  FIELD(fillJetpackFuelWithTime);
  FIELD(spendJetpackFuelWithTime);
  FIELD(jetpackParticles);
  FIELD(mainWeapons);
  FIELD(additionalWeapons);
  FIELD(mainWeaponsAnimations);
  FIELD(additionalWeaponsAnimations);
  FIELD(mainWeaponReloadAnimation);
  FIELD(additionalWeaponReloadAnimation);
  FIELD(mainWeaponsIsHoming);
  FIELD(additionalWeaponsIsHoming);
  FIELD(timeBetweenMainWeaponShots);
  FIELD(timeBetweenAdditWeaponShots);
  FIELD(cycleShootAnimation);
  FIELD(mainWeaponsMaxTimeToReload);
  FIELD(reloadMainWeaponsTime);
  FIELD(additionalWeaponsShootingTime);
  FIELD(reloadAdditionalWeaponsTime);
  FIELD(spawnFallTime);
  FIELD(fallAudioClip);

  REMOTE(ShowWeaponShot, From::Owner);
  REMOTE(SetPrivateCarPosition, (From::Owner | From::Creator | From::Master).If(&IsSoundTitanPose));
}

TitanTargetDetector& TitanBehavior::TargetDetector() {
  if (!_titanDetector) _titanDetector = object.Find<TitanTargetDetector>();
  if (!_titanDetector) _titanDetector = object.Add<TitanTargetDetector>();
  if (!_titanDetector->myTitan) _titanDetector->myTitan = this;
  return *_titanDetector;
}

void TitanBehavior::SetPrivateCarPosition(Vector3 pos, const Quaternion& rot) { object.SetPose(pos, rot); }

// STAND-IN: it does not ram, blow up, smoke or hide, and whoever boards or hurts it finds a common vehicle
void TitanBehavior::PropperlyHideTitan(float) {}
