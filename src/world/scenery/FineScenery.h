#pragma once

#include <optional>

#include "engine/core/Component.h"

/// What is below its object is there only from a quality of the picture on; areas of billboards then work.
class FineScenery : public Component {
 public:
  int fromQuality = 1;

  void Update() override;

 private:
  Routine Show(bool isShown);

  std::optional<bool> _isShown;
};
