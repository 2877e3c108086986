#pragma once

#include <vector>

#include "engine/core/Component.h"

class MeshRenderer;

/// Hides what a scene draws, some at a time, to see what it costs.
class AlternatelyTurnOffMeshRenderers : public Component {
 public:
  std::vector<Ref<MeshRenderer>> listMeshes;

  void DisableTenRenderers() { Disable(10); }
  void DisableOneHundreadRenderers() { Disable(100); }
  void DisableOneThousRenderers() { Disable(1000); }
  void EnableAllRenderers();

 private:
  void Disable(int count);

  int _countDisabled = 0;
};

/// Each tap hides one more object; the last one stays.
class ArrayHideObjectOnButton : public Component {
 public:
  std::vector<Ref<SceneObject>> arrayHideObject;

  void OnClick();

 private:
  int index = 0;
};
