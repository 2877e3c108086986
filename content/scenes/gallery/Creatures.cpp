// Puts a copy of each named creature on the stand, five to a row, with columns from x -2.8 to 2.8.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/modes/critterra/Creatures.h"

#include "content/scenes/gallery/Stand.h"
#include "engine/core/content/Content.h"

GALLERY_STAND(86, "Creatures") {
  for (int i = 0; const std::string& name : CreatureNames()) {
    SceneObject& creature = Copy(*Resources::Load<SceneObject>("Creatures/" + name), {.parent = &stand});
    creature.SetLocalPosition({1.4f * (i % 5 - 2), 0, 1.8f * (i / 5) - 1});
    creature.SetLocalEulerAngles({0, 200, 0});
    ++i;
  }
}
