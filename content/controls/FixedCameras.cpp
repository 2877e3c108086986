/*
 * Places two cameras for every view, one per team, and collects them in a controller. It also lays
 * a dark layer over the HUD that fades in when the camera changes.
 */
#include "content/controls/FixedCameras.h"

#include "content/controls/CameraRig.h"
#include "content/hud/Words.h"
#include "controls/spectating/StaticCamerasController.h"
#include "engine/picture/Camera.h"

StaticCamerasController& AddFixedCameras(SceneObject& hud, std::initializer_list<FixedView> views) {
  StaticCamerasController& all = SceneObject::Create("fixed cameras").Add<StaticCamerasController>();
  for (const FixedView& view : views)
    for (const Team team : {Team::One, Team::Two}) {
      // Half a turn around the vertical axis negates x and z: {20, 14, 26} becomes {-20, 14, -26}
      // for the second team. The point looked at is turned, too.
      const Quaternion side = Quaternion::Euler(0, team == Team::One ? 0 : 180, 0);
      Camera& camera = AddWorldCamera(SceneObject::Create("fixed camera", &all.object));
      // Every one of them is marked as main by AddWorldCamera, so they start disabled and do not
      // take the view from the player's camera.
      camera.SetEnabled(false);
      camera.object.SetPosition(side * view.place);
      camera.object.LookAt(side * view.view);
      all._cameras.push_back({team, camera});
    }

  SceneObject& layer = AddLayer(hud, "change of camera", HudDepth::Overlays + 1);
  ChangeCameraUi& change = layer.Add<ChangeCameraUi>();
  // Starts switched off and fully clear; the animation brings it to full darkness in 0.15.
  SceneObject& dark = Off(AddOverlay(layer, "dark", Palette::Ink.WithAlpha(0), true)).object;
  change._sprite = dark;
  change._animatorOnEnable = Animate(dark, {FadeTo(dark, 1, 0.15f)});
  return all;
}
