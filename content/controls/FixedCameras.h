#pragma once

#include <initializer_list>

#include "engine/core/SceneObject.h"

class StaticCamerasController;

struct FixedView {
  Vector3 place;
  Vector3 view{0, 1, 0};  // that it looks at
};

/// The cameras that show an arena before a round, behind its results and to the dead. These are the blue team's; the
/// red one gets them turned by half a turn around the middle.
///
///   AddFixedCameras(AddMatchHud(), {{{20, 14, 26}}, {{-12, 6, 18}, {0, 1, -5}}});
StaticCamerasController& AddFixedCameras(SceneObject& hud, std::initializer_list<FixedView> views);
