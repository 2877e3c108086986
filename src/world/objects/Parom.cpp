#include "world/objects/Parom.h"

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "world/objects/NavigationByPoints.h"
#include "world/objects/Triggers.h"

DESCRIBE(Parom, Component) {
  FIELD(startPoint);
  FIELD(endPoint);
  FIELD(speedMove);
}

DESCRIBE(FerrySign, Component) {
  FIELD(ferry).Required();
  FIELD(isAtFarEnd);
  FIELD(faces);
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

void FerrySign::Update() {
  const float since = ferry->SinceArrival(isAtFarEnd);
  if (std::exchange(_shownSecond, static_cast<int>(since)) == _shownSecond) return;
  const bool isHere = since < ferry->timeWait;
  const float left = (isHere ? ferry->timeWait : static_cast<float>(ferry->moveTime)) - since;
  const std::string text = Fill(ScriptLocalization::Get(isHere ? "Ferry/Leaves" : "Ferry/Comes"),
                                {ToText(static_cast<int>(std::ceil(left)))});
  for (const Ref<WorldText>& face : faces) face->text = text;
}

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
