#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/maths/Color.h"
#include "engine/maths/Shapes.h"
#include "engine/picture/PackedTexture.h"
#include "engine/picture/Surroundings.h"

/// Pictures of templates and scenes, drawn while the content is baked:
///
///   ASSET(PackedTexture, "Pictures/Crate") { Portray(asset, *Resources::Load<SceneObject>("Props/Crate")); }
///   PortrayScene(card, "pvp1_island", Shot::View({40, 25, -40}, {}, 512, 288));
///   PortrayScene(map, "pvp1_island", Shot::Map({-60, -60, 120, 120}, 512));
///
/// They show the meshes that are switched on, in sunlight; views of a scene in the colours of its own light. The
/// processor draws them, so that building needs no graphics and gives the same bytes everywhere; one whose meshes have
/// not changed is taken from the last bake.
struct Shot {
  /// Who stands before the eye, like an actor before a backdrop: right of it, above it and ahead, in metres.
  struct Actor {
    std::string model;  // of a template
    Vector3 place;
    float turn = 180;  // towards the eye
    float scale = 1;
  };

  int width = 224, height = 224;
  Vector3 turn{20, 215, 0};  // of the camera; this looks at the front from above and aside

  /// In perspective from there, with a sky behind.
  std::optional<Vector3> eye;
  float fieldOfView = 50;
  Surroundings::Values air{};
  Color sunLight{};
  std::vector<Actor> cast{};
  /// Without an eye: what is shown, across and up as the camera sees it. Without this either, the picture is cut to the
  /// thing, no larger than its size says, and gives it a dark outline.
  std::optional<Rect> frame;
  bool isFilled = false;  // where nothing is, in the mean colour of the rest

  /// Of a person, who looks a little aside.
  static Shot Face(int size);
  static Shot View(Vector3 eye, Vector3 target, int width, int height);
  /// From straight above, north up: `ground` is x and z.
  static Shot Map(const Rect& ground, int width);
};

void Portray(PackedTexture& picture, const SceneObject& model, const Shot& shot = {});
/// So many views of it, side by side in one picture: each shows it from further round, as a camera sees it that has
/// turned right.
void PortrayAround(PackedTexture& picture, const SceneObject& model, int views, const Shot& first);
/// That scene must not refer to the picture; it may load it by its path. `without` names a part of it to leave out.
void PortrayScene(PackedTexture& picture, const std::string& scene, const Shot& shot, const char* without = nullptr);
