#pragma once

#include "engine/picture/renderers/SkinnedRenderer.h"

/// What people look like: "Sporty", "Ranger", "Punk" and "Baker" so far.
namespace looks {

/// Gives a figure that has its bones a body.
SkinnedRenderer& Dress(SceneObject& figure, const std::string& look);

}  // namespace looks
