/*
 * GetLabels searches below parentObject when that is set, else everywhere. ChangeFonts makes sure
 * that there is a font and at least one label before it touches anything.
 */
#include "foundation/languages/FontChanger.h"

#include "engine/core/Scenes.h"
#include "engine/picture/Font.h"
#include "engine/widgets/Label.h"

DESCRIBE(FontChanger, Component) {
  FIELD(parentObject);
  FIELD(wantedFont);
  OPERATION(ChangeFonts);
}

std::vector<Ref<Label>> FontChanger::GetLabels() const {
  if (parentObject) {
    Log::Info("Getting label from: ", parentObject->name);
    return parentObject->FindAllBelow<Label>(Among::All);
  }
  Log::Info("Getting label from all scene");
  return Scenes::FindAll<Label>(Among::All);
}

// Nothing calls this yet.
void FontChanger::ChangeFonts() {
  if (!wantedFont) return Log::Error("Set wanted font!");
  const auto labels = GetLabels();
  if (labels.empty()) return Log::Error("Can't find labels!");
  for (const auto& label : labels) {
    // Labels that already have the font stay out of the log, which thus lists just the real
    // changes.
    if (label->font == wantedFont) continue;
    Log::Info("Changing font on: ", label->object.name);
    label->font = wantedFont;
  }
  Log::Info("Done!");
}
