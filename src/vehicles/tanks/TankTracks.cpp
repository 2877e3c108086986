/*
 * Poses a tank's running gear from its wheels. Each track piece eases towards the line between its
 * two wheels by way of a helper object, and the spin of one source wheel is passed on to the road
 * wheels of both sides every frame.
 */
#include "vehicles/tanks/TankTracks.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "foundation/Smoothing.h"

DESCRIBE(TankTrack, Component) {
  FIELD(frontWheel).Required();
  FIELD(rearWheel).Required();
}

DESCRIBE(TrackWheelsRotator, Component) {
  FIELD(sourceWheel).Required();
  FIELD(outputWheelsR);
  FIELD(outputWheelsL);
}

void TankTrack::Start() {
  tmp = SceneObject::Create("tmp", object.Parent());
  tmp->SetPosition(object.Position());
}

void TankTrack::Update() {
  tmp->SetForward(frontWheel->Position() - rearWheel->Position());
  const Vector3 hull = tmp->Parent()->LocalEulerAngles();
  // Only the pitch is kept from the look along the wheels.
  tmp->SetLocalEulerAngles({tmp->LocalEulerAngles().x, hull.y, hull.z});
  object.SetLocalRotation(Lerp(object.LocalRotation(), tmp->LocalRotation(), ShareInFrame(15)));
}

void TrackWheelsRotator::Update() {
  const Quaternion spin = sourceWheel->LocalRotation();
  for (const Ref<SceneObject>& wheel : outputWheelsR) wheel->SetLocalRotation({0, 0, spin.z, spin.w});
  // Negating z while w stays gives the opposite turn: 30 degrees on the right becomes -30 here.
  for (const Ref<SceneObject>& wheel : outputWheelsL) wheel->SetLocalRotation({0, 0, -spin.z, spin.w});
}
