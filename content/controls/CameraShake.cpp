/*
 * Fills the asset that says how strongly the camera shakes and zooms for each kind of event. It is
 * data alone: each kind maps to one set of numbers, and a field that is not named keeps its
 * default.
 */
#include "content/Builder.h"
#include "controls/camera/CameraShakeConfig.h"

ASSET(CameraShakeConfig, "CameraShakeConfig") {
  using Kind = StateCameraShake;
  asset.coefShakeDamage = 0.5f;
  asset.coefShakeExplosion = 1.2f;  // more would throw his own back over the crosshair
  asset.timeToKillDeformationPanel = 0.3f;
  // Designated initialisers have to follow the order in which the fields are declared, so zoom
  // comes before shake and the deformation last. Damage names no deltas for X and Y, and the
  // explosion is the one kind that switches the deformation on.
  asset._shakeConfigs = {
      {Kind::None, {}},
      {Kind::Movement,
       {.counterShake = 1,
        .deltaShakeX = 0.008f,
        .deltaShakeY = 0.014f,
        .deltaShakeIn = 0.14f,
        .deltaShakeOut = 0.14f}},
      {Kind::Shoot,
       {.counterZoom = 1,
        .deltaZoom = -0.03f,
        .deltaZoomIn = 0.03f,
        .deltaZoomOut = 0.09f,
        .counterShake = 1,
        .deltaShakeX = 0.004f,
        .deltaShakeY = 0.008f,
        .deltaShakeIn = 0.03f,
        .deltaShakeOut = 0.09f}},
      {Kind::Damage, {.counterShake = 1, .deltaShakeIn = 0.05f, .deltaShakeOut = 0.25f}},
      {Kind::Fall,
       {.counterShake = 1, .deltaShakeX = 0.006f, .deltaShakeY = 0.05f, .deltaShakeIn = 0.07f, .deltaShakeOut = 0.3f}},
      {Kind::FreeFall,  // until he has landed
       {.counterShake = 100000,
        .deltaShakeX = 0.03f,
        .deltaShakeY = 0.03f,
        .deltaShakeIn = 0.07f,
        .deltaShakeOut = 0.07f}},
      {Kind::Explosion,
       {.counterZoom = 1,
        .deltaZoom = -0.01f,
        .deltaZoomIn = 0.06f,
        .deltaZoomOut = 0.3f,
        .counterShake = 4,
        .deltaShakeX = 0.008f,
        .deltaShakeY = 0.008f,
        .deltaShakeIn = 0.05f,
        .deltaShakeOut = 0.08f,
        .isActiveDeformation = true}},
  };
}
