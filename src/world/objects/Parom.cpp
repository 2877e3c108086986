#include "world/objects/Parom.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "foundation/storage/settings.h"
#include "world/objects/Triggers.h"

DESCRIBE(Parom, Component) {
  FIELD(startPoint);
  FIELD(endPoint);
  FIELD(speedMove);
}

DESCRIBE(FerryHull, Component) { FIELD(deck); }

bool Parom::IsMine() const { return settings::offlineMode() || object.Find<NetView>()->IsMine(); }

void Parom::Start() {
  if (IsMine()) object.SetPosition(startPoint);
  StartParom();
}

void Parom::StartParom() {
  if (!std::exchange(isControlParom, IsMine()) && isControlParom) moveToEnd();
}

void Parom::TimeWayTo(Vector3 landing) { timeMove = Distance(object.Position(), landing) / speedMove; }

/// By the nearer end.
void FerryHull::OnTriggerStay(Collider& other) {
  if (!IsOwnCharacter(other)) return;
  PlayerBehavior& swimmer = *PlayerBehavior::MyPlayer();
  const Vector3 place = object.PointToLocal(swimmer.object.Position());
  if (swimmer.isDead() || place.y > deck.y - 0.5f) return;
  swimmer.object.SetPosition(
      object.PointToWorld({std::clamp(place.x, -deck.x, deck.x), deck.y, std::copysign(deck.z, place.z)}));
  swimmer.tController->ResetFlyDown();
}
