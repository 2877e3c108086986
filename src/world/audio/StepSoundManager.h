#pragma once

#include <optional>
#include <string>
#include <vector>

#include "combatants/looks/SfxSounds.h"
#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector.h"
#include "weapons/effects/TypeSurface.h"
#include "world/audio/ZAVBox.h"

class Material;
class Texture;

/// A part of a level whose ground is of one kind.
struct StepSoundBlock {
  Vector3 center;
  Vector3 size = Vector3::One;
  Quaternion rotation{};
  TypeSurface typeSurface = TypeSurface::None;
  float priority = 0;                   // the higher one counts where blocks overlap
  mutable std::optional<ZAVBox> box{};  // made at the first question

  bool InBlock(Vector3 position) const;
};

/// Carries a block on an object of its own, for whoever lays out a level.
class StepSoundBlockHolder : public Component {
 public:
  StepSoundBlock block;

  std::string GetName() const;
};

struct TypeSurfaceSoundConfig {
  TypeSurface typeSurface = TypeSurface::None;
  SfxId sfxId = SfxId::Walk;
};

/// What steps on each kind of ground sound like.
class StepSoundConfig : public Asset {
 public:
  static StepSoundConfig& Instacne();

  std::vector<TypeSurfaceSoundConfig> _config;

  /// Walk where nothing is set.
  SfxId GetSfxId(TypeSurface typeSurface) const;
};

/// Knows the ground of its level. A level may have none.
class StepSoundManager : public Component {
 public:
  static thread_local Ref<StepSoundManager> instance;

  float checkDistance = 100;  // blocks whose centre is farther off along x or z do not count
  std::vector<StepSoundBlock> blocks;
  Ref<Material> _material;      // of the terrain
  Ref<Texture> _texture;        // its map: red is ground, green grass, blue rock, alpha sand
  Ref<SceneObject> _waterBoat;  // at the height of the water

  /// By the blocks, else the water, else the terrain.
  SfxId GetSfxId(Vector3 position) const;

  void Wake() override { instance = this; }

 private:
  const StepSoundBlock* BlockAt(Vector3 position) const;
  std::optional<TypeSurface> TerrainBelow(Vector3 position) const;
};
