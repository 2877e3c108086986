#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

/// The pictures of the loading screens, as large as any screen. The game shows one at a time and passes it on from
/// screen to screen, so that all have them in this order.
std::vector<Ref<SceneObject>> AddPosters(SceneObject& parent);
