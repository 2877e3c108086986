#include "tutorial/guided/InGameTutorial.h"

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(InGameTutorialBtn, Component) { FIELD(enableOnStart); }
