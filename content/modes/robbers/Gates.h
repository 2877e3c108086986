#pragma once

#include "content/Palette.h"
#include "engine/core/SceneObject.h"

class CRGate;

// What the levels of the chase have in common.

namespace bank {
inline constexpr Vector3 bonus{-17, 0, 1};
}
namespace mine {
inline constexpr Vector3 bonus{16, 1.5f, -3};
}

inline constexpr Vector2 gateSize{6, 4.4f};

/// In an opening of that size, which runs from left to right. Robbers come from behind the back of `place`. The later
/// it falls, the stronger it is.
CRGate& AddGate(SceneObject& place, int number, const Color& color);
/// After the gates, in the order in which they fall.
void AddChase(const std::vector<Ref<CRGate>>& gates);
