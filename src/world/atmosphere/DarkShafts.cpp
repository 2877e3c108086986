/*
 * Copies pose and field of view of the watched camera to its own, keeps that one switched on only
 * while a light is in or near the picture, and draws the shafts in four steps between the screen
 * and two spare images. LateUpdate and Redraw both go through Follow, which places the camera and
 * also answers whether it is needed.
 */
#include "world/atmosphere/DarkShafts.h"

#include "engine/core/content/Describe.h"
#include "engine/device/Screen.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Material.h"

DESCRIBE(DarkShafts, ImageEffect) {
  FIELD(mat).Required();
  FIELD(parrentCamera);
  FIELD(lightPivot1).Required();
  FIELD(lightPivot2).Required();
  FIELD(blueNoise);
  FIELD(shaftLength);
  FIELD(shaftIntensity);
}

/// While no light is in view the camera rests, and the effect with it.
void DarkShafts::LateUpdate() {
  Camera& thisCamera = *object.Find<Camera>();
  // The quality is tested first, so at level 1 or below the camera is not even moved.
  const bool isWanted = Screen::QualityLevel() > 1 && Follow(thisCamera);
  if (isWanted != thisCamera.IsEnabled()) thisCamera.SetEnabled(isWanted);
}

bool DarkShafts::Follow(Camera& thisCamera) const {
  constexpr float around = 0.6f;  // of the picture
  const Ref<Camera> seen = parrentCamera ? parrentCamera : Camera::Main();
  if (!seen || !seen->IsActive()) return false;
  object.SetPose(seen->object.Position(), seen->object.Rotation());
  thisCamera.fieldOfView = seen->fieldOfView;
  return std::ranges::any_of(std::array{lightPivot1, lightPivot2}, [&](const Ref<SceneObject>& light) {
    const Vector3 place = thisCamera.WorldToViewport(light->Position());
    // The middle is at 0.5, so the margin of 0.6 lets a light count from -0.6 to 1.6 on both axes.
    // A z above 0 leaves out what lies behind the camera.
    return place.z > 0 && std::abs(place.x - 0.5f) < 0.5f + around && std::abs(place.y - 0.5f) < 0.5f + around;
  });
}

void DarkShafts::Redraw(ScreenImages& images) {
  using enum ScreenImages::Image;
  Camera& thisCamera = *object.Find<Camera>();
  Follow(thisCamera);  // to where the other one has gone since
  const auto placeOf = [&](const SceneObject& light) {
    const Vector3 place = thisCamera.WorldToViewport(light.Position());
    return Vector4{place.x, place.y, place.z, 0};
  };
  mat->textures["_BlueNoise"] = blueNoise;
  mat->vectors["_lPos1"] = placeOf(*lightPivot1);
  mat->vectors["_lPos2"] = placeOf(*lightPivot2);
  const auto draw = [&](int pass, ScreenImages::Image from, ScreenImages::Image to) {
    mat->floats["_Pass"] = static_cast<float>(pass);
    images.Draw(*mat, from, to);
  };
  draw(0, Screen, First);
  mat->floats["_ShaftLength"] = shaftLength * 0.01f;
  draw(1, First, Second);
  // The same pass runs again over its own result at a quarter of the length: a shaftLength of 0.2
  // gives 0.002 and then 0.0005.
  mat->floats["_ShaftLength"] = shaftLength * 0.01f * 0.25f;
  draw(1, Second, First);
  mat->floats["_ShaftIntensity"] = shaftIntensity;
  draw(2, First, Screen);
}
