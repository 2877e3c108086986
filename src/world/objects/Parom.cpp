#include "world/objects/Parom.h"

#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "foundation/storage/settings.h"

DESCRIBE(Parom, Component) {
  FIELD(startPoint);
  FIELD(endPoint);
  FIELD(speedMove);
}

bool Parom::IsMine() const { return settings::offlineMode() || object.Find<NetView>()->IsMine(); }

void Parom::Start() {
  if (IsMine()) object.SetPosition(startPoint);
  StartParom();
}

void Parom::StartParom() {
  if (!std::exchange(isControlParom, IsMine()) && isControlParom) moveToEnd();
}

void Parom::TimeWayTo(Vector3 landing) { timeMove = Distance(object.Position(), landing) / speedMove; }
