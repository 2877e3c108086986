/*
 * Gives the calls for stun, blinding, slowing, bleeding, regeneration and stuck arrows empty
 * bodies, as well as their Rpc forms. They ignore their arguments and leave the Mortal's state as
 * it is.
 */
#include "combatants/Mortal.h"

void Mortal::GetStun(float) {}
void Mortal::GetBlinding(float) {}
void Mortal::GetSpeedNegative(float, float) {}
void Mortal::GetBleeding(const std::vector<BleedingOrRegenerationParameters>&, float) {}
void Mortal::UseRegenerationBuff(const std::string&, const BleedingOrRegenerationParameters&) {}
void Mortal::ResetStun() {}
void Mortal::ResetBlinding() {}
void Mortal::ResetBleeding() {}
void Mortal::RemoveBuffSpeedNegative() {}
void Mortal::GetStunRpc(float) {}
void Mortal::GetBlindingRpc(float) {}
void Mortal::GetSpeedNegativeRpc(float, float) {}
void Mortal::GetBleedingRpc(const std::string&, float) {}
void Mortal::AttachArrow(const std::string&, Vector3, const Quaternion&, int) {}
