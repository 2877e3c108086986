/*
 * Puts scenes together from small parts: each function adds an object or a component, sets it up
 * and hands back a reference, so that the caller can go on changing it. Add turns a Block into an
 * object with a renderer, and AddStatic builds on it for what stands still. Meshes and materials
 * are loaded by name, so the names in a Block have to exist as resources.
 */
#include "content/picture/Build.h"

#include "content/Palette.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Light.h"
#include "engine/picture/Surroundings.h"
#include "engine/picture/renderers/Line.h"
#include "engine/picture/renderers/WorldText.h"

SceneObject& AddPlace(SceneObject& parent, const char* name, Vector3 place, float turn) {
  SceneObject& object = SceneObject::Create(name, &parent);
  object.SetLocalPosition(place);
  object.SetLocalEulerAngles({0, turn, 0});
  return object;
}

BoxCollider& AddBox(SceneObject& object, Vector3 center, Vector3 size) {
  BoxCollider& box = object.Add<BoxCollider>();
  box.SetCenter(center);
  box.SetSize(size);
  return box;
}

void AddSun(float height, float turn) {
  // The height goes in as the angle about x and the turn as the one about the upright axis, both
  // in degrees.
  SceneObject::Create("sun").Add<Light>().object.SetEulerAngles({height, turn, 0});
  SceneObject::Create("surroundings").Add<Surroundings>();
}

// The first match wins, and a colour that equals none of these ends as "Grained", so there is a
// name for every colour.
const char* PatternOf(const Color& color) {
  if (color == Palette::Grass || color == Palette::Leaf || color == Palette::Pine) return "Grass";
  if (color == Palette::Sand) return "Sand";
  if (color == Palette::Wood) return "Planks";
  if (color == Palette::Brick) return "Bricks";
  return "Grained";
}

MeshRenderer& Add(SceneObject& parent, const Block& block) {
  SceneObject& object = SceneObject::Create(block.shape, &parent);
  object.SetLocalPosition(block.position);
  object.SetLocalEulerAngles(block.turn);
  object.SetLocalScale(block.size);
  MeshRenderer& renderer = object.Add<MeshRenderer>();
  // The shape names both the object and its mesh: "Box" loads "Shapes/Box".
  renderer.mesh = Resources::Load<Mesh>(Join("Shapes/", block.shape));
  renderer.materials = {Resources::Load<Material>(Join("Materials/", block.material))};
  renderer.tint = block.color;
  return renderer;
}

MeshRenderer& AddStatic(SceneObject& parent, const Block& block) {
  Block patterned = block;
  // Compares the letters, not the pointers. Only "Plain" gives way to a pattern: a wooden block
  // becomes "Planks", while one that asks for "Glass" keeps it. The block is copied first because
  // the caller's is const; its colour still goes on as the tint.
  if (std::string_view(block.material) == "Plain") patterned.material = PatternOf(block.color);
  MeshRenderer& renderer = Add(parent, patterned);
  renderer.isStatic = true;
  return renderer;
}

Line& AddLine(SceneObject& object, float width, const Color& color) {
  Line& line = object.Add<Line>();
  line.materials = {Resources::Load<Material>("Materials/Line")};
  // A line has a width and a colour for either end, so both are set, or it could taper or fade.
  line.width = line.endWidth = width;
  line.color = line.endColor = color;
  return line;
}

WorldText& AddWorldText(SceneObject& object, float size, const std::string& text, const Color& color) {
  WorldText& letters = object.Add<WorldText>();
  letters.materials = {Resources::Load<Material>("Materials/Text")};
  letters.size = size;
  letters.text = text;
  letters.color = color;
  return letters;
}
