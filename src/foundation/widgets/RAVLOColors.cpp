/*
 * Looks colours up by name in a palette that is loaded on first use and indexed from its list into
 * a map.
 */
#include "foundation/widgets/RAVLOColors.h"

#include "engine/core/content/Resources.h"

DESCRIBE_RECORD(ColorPreset) {
  FIELD(name);
  FIELD(color);
}
DESCRIBE(RAVLOColors, Component) { FIELD(colorsList); }

RAVLOColors& RAVLOColors::Instance() {
  // Each thread loads and indexes its own palette.
  thread_local Ref<RAVLOColors> instance;
  if (instance) return *instance;
  instance = Resources::Load<RAVLOColors>("RAVLOColors");
  // Of two presets with one name the first in the list wins; the later is only logged.
  for (const ColorPreset& preset : instance->colorsList)
    if (!instance->colorsDictionary.try_emplace(preset.name, preset.color).second)
      Log::Error("RAVLOColors has two colors with name: ", preset.name);
  return *instance;
}

bool RAVLOColors::Contains(const std::string& name) { return Instance().colorsDictionary.contains(name); }

Color RAVLOColors::Get(const std::string& name) {
  const auto& colors = Instance().colorsDictionary;
  const auto color = colors.find(name);
  if (color != colors.end()) return color->second;
  Log::Error("RAVLOColors doesn't contains color with name: ", name);
  return {1, 0, 1, 1};
}
