#pragma once

#include <string>
#include <vector>

#include "content/picture/Build.h"
#include "engine/physics/Collider.h"
#include "engine/picture/BoxMesh.h"

/// What fittings are put together from. What moves is one model each, "Fittings/…", and so one draw call.

void SetBlocks(BoxMesh& model, std::initializer_list<Block> blocks);
MeshRenderer& ShowModel(SceneObject& object, const std::string& name);
/// Shown, and solid in each of its blocks.
SceneObject& AddSolidModel(SceneObject& parent, const char* name);
/// It is not drawn while it would be a speck.
void HideFromAfar(Renderer& renderer);

/// It stops neither shots nor looks.
SceneObject& AddZone(SceneObject& parent, const char* name, Vector3 size);
void AddWire(SceneObject& holder, std::vector<Ref<SceneObject>> ends);
