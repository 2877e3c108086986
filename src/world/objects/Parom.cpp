/*
 * Runs ferries and what belongs to them. Parom starts its way in the game that controls it;
 * FerrySign counts down from the platform's own clock; FerryHull lifts swimmers aboard, pushes
 * boats aside and carries vehicles along. FerryHull moves players and vehicles only in the game
 * they belong to, as IsOwnCharacter and isMine decide.
 */
#include "world/objects/Parom.h"

#include <set>

#include "combatants/movement/ThirdPersonController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/storage/settings.h"
#include "vehicles/EntityBehavior.h"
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
  // Starts the way only when control has just come to this game; a repeated call finds the flag
  // set and does nothing.
  if (!std::exchange(isControlParom, IsMine()) && isControlParom) moveToEnd();
}

void Parom::TimeWayTo(Vector3 landing) { timeMove = Distance(object.Position(), landing) / speedMove; }

void FerrySign::Update() {
  const float since = ferry->SinceArrival(isAtFarEnd);
  if (std::exchange(_shownSecond, static_cast<int>(since)) == _shownSecond) return;
  const bool isHere = since < ferry->timeWait;
  // Both count from the arrival here: with moveTime 60 and timeWait 5, second 2 leaves 3 until
  // departure and second 20 leaves 40 until the next arrival.
  const float left = (isHere ? ferry->timeWait : static_cast<float>(ferry->moveTime)) - since;
  const std::string text = Fill(ScriptLocalization::Get(isHere ? "Ferry/Leaves" : "Ferry/Comes"),
                                {ToText(static_cast<int>(std::ceil(left)))});
  for (const Ref<WorldText>& face : faces) face->text = text;
}

void FerryHull::OnTriggerStay(Collider& other) {
  if (IsOwnCharacter(other)) TakeAboard(*PlayerBehavior::MyPlayer());
  else if (const Ref<EntityBehavior> boat = other.object.FindAbove<EntityBehavior>()) PushAside(*boat);
}

void FerryHull::LateUpdate() {
  const Vector3 way = object.Position() - std::exchange(_place, object.Position());
  if (way == Vector3::Zero) return;
  constexpr Vector3 halfRoom{3.4f, 1, 6};
  // The cargo still stands where the deck was before this move, so the box is taken back by way.
  // It reaches from the deck to 2 m above it.
  const Vector3 middle = object.PointToWorld({0, deck.y + halfRoom.y, 0}) - way;
  // A set, since a vehicle with several colliders would otherwise be moved once for each.
  std::set<EntityBehavior*> cargo;
  for (const Ref<Collider>& collider : Physics::OverlapBox(middle, halfRoom, object.Rotation()))
    if (const Ref<EntityBehavior> vehicle = collider->object.FindAbove<EntityBehavior>()) cargo.insert(vehicle.Get());
  for (EntityBehavior* vehicle : cargo)
    if (vehicle->isMine()) vehicle->object.Move(way);
}

/// Else it would be crushed at the landing.
void FerryHull::PushAside(EntityBehavior& boat) const {
  constexpr float speed = 8;
  if (!boat.isMine()) return;
  const Vector3 right = object.Rotation() * Vector3::Right, velocity = boat.rigidCar->Velocity();
  const float side = std::copysign(speed, object.PointToLocal(boat.object.Position()).x);
  if (boat.rigidCar->IsKinematic()) boat.object.Move(right * side * Clock::PhysicsStep);  // nobody is in it
  else boat.rigidCar->SetVelocity(velocity + right * (side - Dot(velocity, right)));
}

/// By the nearer end.
void FerryHull::TakeAboard(PlayerBehavior& swimmer) const {
  constexpr float reach = 3.4f;  // two metres before the bow, which a slow device covers in one frame
  const Vector3 place = object.PointToLocal(swimmer.object.Position());
  if (swimmer.isDead() || place.y > deck.y - 0.5f || std::abs(place.z) > deck.z + reach) return;
  // The sign of z picks the end: with deck.z 10, z = -4 lands at -10, while x is only held within
  // the deck.
  swimmer.object.SetPosition(
      object.PointToWorld({std::clamp(place.x, -deck.x, deck.x), deck.y, std::copysign(deck.z, place.z)}));
  swimmer.tController->ResetFlyDown();
}
