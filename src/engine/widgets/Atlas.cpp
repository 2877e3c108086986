/*
 * Describes atlases and their parts for content, and looks parts up by the name of their sprite.
 */
#include "engine/widgets/Atlas.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(AtlasPart) {
  FIELD(place);
  FIELD(border);
}

DESCRIBE(Atlas, Asset) {
  FIELD(texture);
  FIELD(parts);
  FIELD(pixelsPerUnit);
}

const AtlasPart* Atlas::Find(const std::string& sprite) const {
  const auto found = parts.find(sprite);
  // Points into the map, so it holds only while that entry stays.
  return found == parts.end() ? nullptr : &found->second;
}

std::vector<std::string> Atlas::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, part] : parts) names.push_back(name);
  return names;
}
