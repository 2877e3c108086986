#pragma once

#include "engine/picture/ImageEffect.h"

class Camera;
class Texture;

/// Shafts of light from two points, past whatever stands before them. It belongs on a camera of its own that draws
/// nothing, and is a matter of the finest picture.
class DarkShafts : public ImageEffect {
 public:
  Ref<Material> mat;
  Ref<Camera> parrentCamera;  // whose picture it is; else the main one
  Ref<SceneObject> lightPivot1, lightPivot2;
  Ref<Texture> blueNoise;
  float shaftLength = 0.2f;
  float shaftIntensity = 4;

  void LateUpdate() override;
  void Redraw(ScreenImages& images) override;

 private:
  bool Follow(Camera& thisCamera) const;
};
