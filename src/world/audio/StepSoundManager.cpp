/*
 * Answers which step sound belongs to a position. GetSfxId asks the laid-out blocks first, then
 * the water level, then the terrain's texture, and the first that answers decides. Blocks and
 * terrain yield a TypeSurface, which StepSoundConfig turns into a sound id, while water gives its
 * id directly. What stays unknown ends as Walk.
 */
#include "world/audio/StepSoundManager.h"

#include <algorithm>
#include <cmath>

#include "engine/core/content/Describe.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/Renderer.h"
#include "engine/text/Text.h"

DESCRIBE_RECORD(StepSoundBlock) {
  FIELD(center);
  FIELD(size);
  FIELD(rotation);
  FIELD(typeSurface);
  FIELD(priority);
}

DESCRIBE(StepSoundBlockHolder, Component) { FIELD(block); }

DESCRIBE_RECORD(TypeSurfaceSoundConfig) {
  FIELD(typeSurface);
  FIELD(sfxId);
}

DESCRIBE(StepSoundConfig, Asset) { FIELD(_config); }

DESCRIBE(StepSoundManager, Component) {
  FIELD(checkDistance);
  FIELD(blocks);
  FIELD(_material);
  FIELD(_texture);
  FIELD(_waterBoat);
}

thread_local Ref<StepSoundManager> StepSoundManager::instance;

bool StepSoundBlock::InBlock(Vector3 position) const {
  // Made once and then kept, so a change to center, size or rotation after the first question has
  // no effect here.
  if (!box) box.emplace(center, size, rotation);
  return box->InSide(position);
}

std::string StepSoundBlockHolder::GetName() const { return "Block_" + ToText(block.typeSurface); }

StepSoundConfig& StepSoundConfig::Instacne() {
  thread_local Ref<StepSoundConfig> config;
  if (!config) config = Resources::Load<StepSoundConfig>("StepSoundSystem/StepSoundConfig");
  return *config;
}

SfxId StepSoundConfig::GetSfxId(TypeSurface typeSurface) const {
  const auto found = std::ranges::find(_config, typeSurface, &TypeSurfaceSoundConfig::typeSurface);
  return found == _config.end() ? SfxId::Walk : found->sfxId;
}

SfxId StepSoundManager::GetSfxId(Vector3 position) const {
  if (const StepSoundBlock* block = BlockAt(position)) return StepSoundConfig::Instacne().GetSfxId(block->typeSurface);
  if (_waterBoat && position.y < _waterBoat->Position().y) return SfxId::WaterWalk;
  const std::optional<TypeSurface> terrain = TerrainBelow(position);
  return terrain ? StepSoundConfig::Instacne().GetSfxId(*terrain) : SfxId::Walk;
}

const StepSoundBlock* StepSoundManager::BlockAt(Vector3 position) const {
  const StepSoundBlock* best = nullptr;
  for (const StepSoundBlock& block : blocks) {
    const Vector3 way = position - block.center;
    if (std::abs(way.x) >= checkDistance || std::abs(way.z) >= checkDistance) continue;
    // Strictly higher, so of equal priorities the first in the list stays. The priority is
    // compared before the box, which spares the costlier test for blocks that could not win.
    if ((!best || block.priority > best->priority) && block.InBlock(position)) best = &block;
  }
  return best;
}

std::optional<TypeSurface> StepSoundManager::TerrainBelow(Vector3 position) const {
  if (!_material || !_texture) return std::nullopt;
  const RayHit hit = Physics::CastRay(position, -Vector3::Up);
  const Ref<Renderer> ground = hit ? hit.object->Find<Renderer>() : nullptr;
  // The texture describes only ground whose first material is _material. Other ground gives no
  // surface, and GetSfxId then falls back to Walk.
  if (!ground || ground->materials.empty() || ground->materials.front() != _material) return std::nullopt;

  const Color pixel = _texture->Pixel(RoundedUp(hit.uv.x * static_cast<float>(_texture->width)),
                                      RoundedUp(hit.uv.y * static_cast<float>(_texture->height)));
  const float largest = std::max({pixel.r, pixel.g, pixel.b, pixel.a});
  // Ties are settled in the order alpha, blue, green, red: a pixel with red and green both at 0.5
  // and the rest lower is Grass.
  if (pixel.a == largest) return TypeSurface::Sand;
  if (pixel.b == largest) return TypeSurface::Rock;
  return pixel.g == largest ? TypeSurface::Grass : TypeSurface::Ground;
}
