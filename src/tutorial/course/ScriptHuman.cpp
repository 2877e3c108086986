#include "tutorial/course/ScriptHuman.h"

#include "engine/core/content/Describe.h"

DESCRIBE(ScriptHuman, Component) {}

void ScriptHuman::SetState(ScriptHumanState) {}
void ScriptHuman::SetTarget(SceneObject&) {}
void ScriptHuman::ToggleCallPlayerAnimation(bool) {}
