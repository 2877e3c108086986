#include "engine/widgets/Atlas.h"

#include "engine/core/content/Describe.h"

DESCRIBE_RECORD(AtlasPart) {
  field("place", &AtlasPart::place);
  field("border", &AtlasPart::border);
}

DESCRIBE(Atlas, Asset) {
  field("texture", &Atlas::texture);
  field("parts", &Atlas::parts);
  field("pixelsPerUnit", &Atlas::pixelsPerUnit);
}

const AtlasPart* Atlas::Find(const std::string& sprite) const {
  const auto found = parts.find(sprite);
  return found == parts.end() ? nullptr : &found->second;
}

std::vector<std::string> Atlas::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, part] : parts) names.push_back(name);
  return names;
}
