#pragma once

#include "combatants/looks/WearableGraphicManager.h"
#include "engine/core/SceneObject.h"

/// Gives a figure that has its bones a renderer for each part of its dress, and the slots that fill them. It is bare
/// until the manager is told what to show; the renderer of the chest is on the child "Body".
WearableGraphicManager& AddWardrobe(SceneObject& figure);
