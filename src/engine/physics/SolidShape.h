#pragma once

#include <LinearMath/btTransform.h>

#include <memory>

#include "engine/physics/ColliderVolume.h"

class btCollisionShape;

/// The solver's shape for a volume. Pieces of dynamic bodies have to be convex: of a mesh they are the hull.
std::unique_ptr<btCollisionShape> MakeShape(const ColliderVolume& volume, bool isPiece);
btTransform PoseOf(const ColliderVolume& volume);

/// The same shape, wherever it stands.
bool IsAlike(const ColliderVolume& a, const ColliderVolume& b);
/// Alike and at the same place, but for the rounding of positions far from the origin.
bool IsNear(const ColliderVolume& a, const ColliderVolume& b);
/// As seen from a body.
ColliderVolume Within(ColliderVolume volume, Vector3 position, const Quaternion& rotation);

/// Half of its shortest side.
float ThicknessOf(const ColliderVolume& volume);
/// To weigh volumes against each other.
float SizeOf(const ColliderVolume& volume);
