#include "vehicles/titans/TitanSpawner.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Particles.h"
#include "vehicles/titans/TitanBehavior.h"

DESCRIBE(TitanSpawner, Component) {
  FIELD(maxSpawnRechargeValue);
  FIELD(timePoints);
  FIELD(myDamagePointsMuliplaer);
  FIELD(layerMask);
  FIELD(halfExtents);
  FIELD(additinalForwardOfset);
  FIELD(additinalUpOfset);
  FIELD(spawnTitanParticles);
}

thread_local Ref<TitanSpawner> TitanSpawner::instance;

// STAND-IN: it is to be a copy of the template "TitanSpawner"
TitanSpawner& TitanSpawner::Instance() {
  return instance ? *instance : SceneObject::Create("TitanSpawner").Add<TitanSpawner>();
}

float TitanSpawner::titanSpawnRecharge() const { return 0; }
void TitanSpawner::SetTitanSpawnRecharge(float) {}
void TitanSpawner::ResetTitanSpawnRecharge() {}
bool TitanSpawner::canSpawnTitanHere() const { return false; }
std::optional<PositionCar> TitanSpawner::titanSpawnPosition() { return {}; }
void TitanSpawner::SpawnTitan() {}
void TitanSpawner::HideMyTitanWithDelay(float) {}
