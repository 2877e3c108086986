#pragma once

#include <vector>

#include "engine/core/Component.h"

class Animator;
class EntityBehavior;
class Renderer;

/// Hides its vehicle while the camera is far away, and puts it to rest when it stands without a driver.
class ActivateCar : public Component {
 public:
  Ref<SceneObject> objPlayer;  // from where it is measured; else the camera
  float distDeactivate = 300;
  bool isActive = true;

  void Start() override;

 private:
  Routine Check();
  void Show(bool val);
  void RestIfAbandoned();

  Ref<EntityBehavior> entityBehavior;
  std::vector<Ref<Renderer>> arrRenderObj;
  std::vector<Ref<Animator>> arrAnimation;
};
