#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/scenes/city/Lot.h"

class ContentBuilder;

/// A part of a large level. Its coarse form and all that is solid are always there; a PreloadSector adds the trim and
/// the furniture of its blocks while the player is near.
struct Sector {
  std::string name;  // of its own among all levels
  Vector2 middle;
  float radius;
  std::vector<Masonry> blocks;

  /// Of all its blocks together, which makes fewer draw calls.
  std::map<std::string, Boxes> Coarse() const;
};

///   const std::vector<Sector>& MySectors() { static const std::vector<Sector> sectors = LayOut(); return sectors; }
///   CONTENT_GROUP() { for (const Sector& sector : MySectors()) AddSectorMeshes(content, sector); }
///   … for (const Sector& sector : MySectors()) AddSector(level, sector);
void AddSectorMeshes(ContentBuilder& content, const Sector& sector);
void AddSector(SceneObject& level, const Sector& sector);
