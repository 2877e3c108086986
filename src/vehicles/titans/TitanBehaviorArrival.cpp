#include "vehicles/titans/TitanBehavior.h"

// STAND-IN: a mech that is called stands where it was put, and nobody is led to it

void TitanBehavior::SpawnTitanAnimations() {}
void TitanBehavior::SpawnTitanImmediately() {}
