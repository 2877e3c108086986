#pragma once

#include <string>

#include "engine/core/SceneObject.h"
#include "engine/picture/renderers/MeshRenderer.h"

class BoxCollider;
class Line;
class WorldText;

/// Short words for building scenes and templates from shapes.
struct Block {
  Vector3 position;
  Vector3 size = Vector3::One;
  Color color;
  const char* shape = "Box";
  const char* material = "Plain";
  Vector3 turn{};  // Euler angles
};

/// One shape below `parent`. Where it is part of a scene's level, say so: what stands still is merged, and
/// instead of "Plain" gets the pattern that goes with its colour (content/picture/Patterns.cpp).
MeshRenderer& Add(SceneObject& parent, const Block& block);
MeshRenderer& AddStatic(SceneObject& parent, const Block& block);
/// An empty object to build something in, or a point on a thing. `turn` is about the upright axis.
SceneObject& AddPlace(SceneObject& parent, const char* name, Vector3 place = {}, float turn = 0);
/// Of one width and colour. Whoever adds it gives it its points.
Line& AddLine(SceneObject& object, float width, const Color& color);
/// Letters in the world, for who looks along the object's forward axis.
WorldText& AddWorldText(SceneObject& object, float size, const std::string& text = "", const Color& color = {});
/// What others run into, or set off as a trigger. Nothing shows it.
BoxCollider& AddBox(SceneObject& object, Vector3 center, Vector3 size);
/// The sun, so high and so far to the side, and the sky and the air that it shines through.
void AddSun(float height = 48, float turn = 32);
/// The name of that material.
const char* PatternOf(const Color& color);
