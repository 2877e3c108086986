// Registers a scene that holds a single object without components.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"

SCENE("Empty") { SceneObject::Create("nothing"); }
