/*
 * Writes a debug line with the group and the object's name each time that the component is enabled
 * or disabled.
 */
#include "devtools/testing/LogOnEnableOnDisable.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"

DESCRIBE(LogOnEnableOnDisable, Component) { FIELD(logGroup); }

void LogOnEnableOnDisable::OnEnable() { Log::Debug(logGroup, ": ", object.name, " is on"); }
void LogOnEnableOnDisable::OnDisable() { Log::Debug(logGroup, ": ", object.name, " is off"); }
