#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "weapons/effects/TypeSurface.h"

class AudioClip;
class AudioSource;
struct RayHit;

/// What a hit on one kind of surface looks like.
struct SmartImpact {
  TypeSurface tag = TypeSurface::None;
  Ref<SceneObject> holeObject;
};

/// A bullet's hole, lent out of a pool for a while.
class Impact : public Component {
 public:
  static constexpr const char* SMART_HOLE = "SMART_HOLE";

  std::vector<SmartImpact> listSmartHole;
  Ref<AudioSource> _audioSource;
  std::vector<Ref<AudioClip>> _soundsOfHit;
  float timeForHide = 10;

  /// One out of the pool, if there is any. On a door it swings along.
  static void ShowAt(const RayHit& hit);
  /// `tag` is that of what was hit.
  void ShowHole(std::string nameFromPool, std::string_view tag, Vector3 position, Vector3 normal);
  void ForceHide();

 private:
  Routine HideLater();

  std::string _nameFromPool;
  RoutineHandle _hiding;
};

/// A hole that goes by itself.
class HoleScript : public Component {
 public:
  float liveTime = 5;

  void Start() override;
};
