/*
 * Keeps the flag that says whether a character is on a ladder, and leaves the other operations
 * without effect; Start only passes on to the base class.
 */
#include "combatants/ControllsModifire.h"

#include "engine/core/Describe.h"

DESCRIBE(ControllsModifire, SynchronizedGameObject) {}

void ControllsModifire::Start() { SynchronizedGameObject::Start(); }
// The ladder itself is not looked at, so a null one will do.
void ControllsModifire::OnStair(bool onStair, const Ref<SceneObject>&) { _onStair = onStair; }
void ControllsModifire::DisableMoveControl(bool) {}
void ControllsModifire::Breack() {}
void ControllsModifire::EnableMoveControllOnRespawn() {}
void ControllsModifire::SitInOnline(const std::string&) {}
void ControllsModifire::OnTriggerEnter(Collider&) {}
void ControllsModifire::OnTriggerExit(Collider&) {}
void ControllsModifire::OnDestroy() {}
