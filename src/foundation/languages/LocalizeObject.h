#pragma once

#include "engine/core/SceneObject.h"

class Material;

/// A sign in the world with a plane for English and one for every other language.
class LocalizeObject : public Component {
 public:
  Ref<SceneObject> enPlane;
  Ref<SceneObject> ruPlane;
  Ref<SceneObject> lookAt;  // what both planes face

  void OnChangeLanguage();
  /// The transparency of the materials that the planes share with others.
  void SetA(float alpha);

  void Start() override;
  void Update() override;
};
