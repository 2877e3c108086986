/*
 * Tells whether a position lies over a rectangle on the ground, so that the controller can take
 * this object's height as the ceiling for cameras there.
 */
#include "controls/camera/ItemMapClampingCamera.h"

#include "controls/camera/MapSettingsController.h"
#include "engine/core/content/Describe.h"

DESCRIBE(ItemMapClampingCamera, Component) {
  FIELD(widthX);
  FIELD(widthZ);
  FIELD(mapSettingsController);
}

void ItemMapClampingCamera::OnEnable() {
  if (mapSettingsController && !mapSettingsController->show) object.SetActive(false);
}

void ItemMapClampingCamera::Init(float alpha, bool isViewed) {
  ChangeAlpha(alpha);
  ChangeViewGizmos(isViewed);
}

bool ItemMapClampingCamera::IsInside(Vector3 position) const {
  const Vector3 way = position - object.Position();
  // The object's rotation is ignored: widthX runs along the world's x axis.
  return std::abs(way.x) <= widthX / 2 && std::abs(way.z) <= widthZ / 2;
}
