/*
 * Shows a number over a car and copies the camera's rotation, not its position, so that the text
 * stays parallel to the screen.
 */
#include "modes/race/RacePlayerPlace.h"

#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/WorldText.h"

DESCRIBE(RacePlayerPlace, Component) { FIELD(textMesh).Required(); }

void RacePlayerPlace::SetPlace(int place) { textMesh->text = ToText(place); }

void RacePlayerPlace::LateUpdate() {
  if (TPSCamera::instance) object.SetRotation(TPSCamera::instance->object.Rotation());
}
