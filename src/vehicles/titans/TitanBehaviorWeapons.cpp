#include "vehicles/titans/TitanBehavior.h"

// STAND-IN: no weapon of a mech fires, and none has a range

float TitanBehavior::MainWeaponsMaxDistance() const { return 0; }
float TitanBehavior::AdditionalWeaponsMaxDistance() const { return 0; }
float TitanBehavior::MainWeaponsMinDistance() const { return 0; }
float TitanBehavior::AdditionalWeaponsMinDistance() const { return 0; }
float TitanBehavior::MinDistanceForHomingWeapon() const { return 0; }
void TitanBehavior::StartShootingAdditionalWeapons() {}
void TitanBehavior::UpdateWeapons() {}
void TitanBehavior::ResetWeapons() {}
