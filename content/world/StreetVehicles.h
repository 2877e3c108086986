#pragma once

#include "content/picture/Build.h"

/// Vehicles that stand in an arena to hide behind. Nobody drives them. They look forward, and lie on the ground around
/// `place`.

void AddBus(SceneObject& parent, Vector3 place, float turn, const Color& paint);
SceneObject& AddSaloon(SceneObject& parent, Vector3 place, float turn, const Color& paint);
void AddPatrolCar(SceneObject& parent, Vector3 place, float turn);

struct Van {
  Vector3 size{2.4f, 2.85f, 6.1f};
  Color paint, stripe;
  Color lamp;  // on its roof
};
/// Gives the box behind its cab, for signs: its floor is at the origin.
SceneObject& AddVan(SceneObject& parent, Vector3 place, float turn, const Van& van);
