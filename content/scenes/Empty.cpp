/*
 * A scene with a single bare object in it.
 */
#include "content/Builder.h"

SCENE("Empty") { SceneObject::Create("nothing"); }
