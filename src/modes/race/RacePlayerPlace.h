#pragma once

#include "engine/core/Component.h"

class WorldText;

/// Another racer's place, over his car.
class RacePlayerPlace : public Component {
 public:
  Ref<WorldText> textMesh;

  void SetPlace(int place);

  /// Faces the camera.
  void LateUpdate() override;
};
