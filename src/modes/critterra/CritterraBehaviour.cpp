/*
 * Registers a free creature with the hunt, marks it on the map and by a pointer, and raises an
 * event when the player here touches it. Start hangs it under the hunt's object, where EndGame
 * looks for what to destroy, and OnDestroy takes it off the list of free ones. The pointer follows
 * the hunt's catch and drop events, so a catch hides it and a drop brings it back.
 */
#include "modes/critterra/CritterraBehaviour.h"

#include <algorithm>

#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/sound/AudioSource.h"
#include "engine/widgets/map/MapItem.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "modes/critterra/CritterraController.h"

DESCRIBE(CritterraBehaviour, Component) {
  FIELD(nameCritterra);
  FIELD(_pointerOnCritterra).Required();
}

thread_local Event<const std::string&> CritterraBehaviour::OnCritterraCollision;

void CritterraBehaviour::OnEnable() {
  CritterraController::MeCatchCritterra.Add(this, &CritterraBehaviour::HidePointer);
  CritterraController::MeDropCritterra.Add(this, &CritterraBehaviour::ShowPointer);
}

void CritterraBehaviour::Start() {
  // The room's own are the master's; one that a player has made is nothing.
  if (const Ref<NetView> view = object.Find<NetView>(); view && view->Creator() != 0) return object.SetActive(false);
  const Ref<CritterraController> hunt = CritterraController::instance;
  if (hunt) hunt->AddCreature(*this);
  _iconMiniMap = object.Add<MapItem>();
  _iconMiniMap->SetType("Critterra");
  if (!hunt) return;
  // A creature that appears while the player carries one gets its pointer only with
  // MeDropCritterra.
  if (!hunt->hasCritterra) ShowPointer();
  object.SetParent(&hunt->object);
}

void CritterraBehaviour::OnDestroy() {
  const Ref<CritterraController> hunt = CritterraController::instance;
  if (!hunt) return;
  std::erase(hunt->actualCritterras, Ref(*this));
  hunt->ShowCapturedCritterraParticle(object.Position());
}

// This only passes the touch on; TryCatckCritterra limits how often a lasting one becomes a
// request.
void CritterraBehaviour::OnTriggerStay(Collider& other) {
  if (CritterraController::IsMyHand(other)) OnCritterraCollision(nameCritterra);
}

void CritterraBehaviour::ShowPointer() {
  if (_pointer || !PointerController::instance) return;
  _pointer = PointerController::instance->AddPointer(_pointerOnCritterra,
                                                     {.iconSpriteName = "CritterraIcpn_" + nameCritterra});
}

void CritterraBehaviour::HidePointer() {
  if (PointerController::instance) PointerController::instance->RemovePointer(_pointer);
}
