#pragma once

#include "engine/core/Component.h"
#include "match/GameController.h"

/// What kind of level this is; there once its scene is set up.
class ParametersLevel : public Component {
 public:
  static thread_local Ref<ParametersLevel> instance;

  mapType currentMapType = mapType::Global;
  bool _havePreloadSectors = false;

  bool havePreloadSectors() const { return _havePreloadSectors; }

  void Wake() override { instance = this; }
};
