#pragma once

#include "engine/core/SceneObject.h"

/// The tutorial's level: a walled camp by the sea, which is crossed from south to north.
namespace camp {

// Where things happen, in their order.
inline constexpr Vector3 start{0, 0, -32};
inline constexpr Vector3 coach{12.5f, 0, -24.5f};
inline constexpr Vector3 firstChest{14, 0, -28.5f};
inline constexpr Vector3 firingLine{0, 0, -14};
inline constexpr Vector3 throwingLine{0, 0, 2};
inline constexpr Vector3 pen{0, 0, 16};
inline constexpr Vector3 secondChest{10.5f, 0, 11};
inline constexpr Vector3 barricade{8, 0, 27};

void Build();

}  // namespace camp
