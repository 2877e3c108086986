#include "modes/zone/KillSphere.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/map/MapItem.h"

DESCRIBE(KillSphere, Component) {
  FIELD(sphereInfoList);
  FIELD(listPoints);
  FIELD(safeSphereIcon);
  FIELD(unsafeSphereIcon);
}

void KillSphere::GetSphereSettings() {}
void KillSphere::PreStartGame() {}
void KillSphere::EndGame() {}
int KillSphere::CurrentStage() const { return 0; }
LogicSphere KillSphere::ReturnCurrentLogicStage() const { return LogicSphere::Finish; }
std::optional<SphereInfo> KillSphere::GetCurrentSphere() const { return {}; }
Vector3 KillSphere::GetSafeSphereCenter(int) const { return {}; }
float KillSphere::GetSafeSphereRadius(int) const { return 0; }
float KillSphere::GetSafeSphereRadius() const { return 0; }
float KillSphere::GetTimeUntillWaitTimeStage(int) const { return 0; }
float KillSphere::GetWaitTimeBeforeStage(int) const { return 0; }
void KillSphere::StateFinish() {}
void KillSphere::DisableDamageKillSphere() {}
