// Builds a glade with a fire, animals and a ball above a table, and four buttons that act on its
// lights and colliders. The components sit on the level object, and the buttons reach them by
// method name. The ground, the ball and the buttons have "coltabu" in their names, which keeps
// them out of the collider switch.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/Builder.h"
#include "content/figures/Deer.h"
#include "content/ui/Ui.h"
#include "content/world/Fittings.h"
#include "content/world/Landscape.h"
#include "content/world/Props.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/Camera.h"
#include "world/atmosphere/Lights.h"
#include "world/objects/ColliderEnablers.h"

/// The tools that switch all lights and all colliders of a scene, at a camp fire.
SCENE("Switches") {
  SceneObject& level = AddLevel("glade");
  // The ground keeps its collider through its name, so the ball still has something to land on
  // when the others are off.
  AddSolid(level, {{0, -0.5f, 0}, {400, 1, 400}, Palette::Grass}).name = "coltabu ground";
  AddCampfire(AddPlace(level, "fire", {}));
  AddBalloons(AddPlace(level, "balloons", {1.8f, 0, 5}));
  AddDeer(AddPlace(level, "stag", {-4, 0, 1.5f}, 130), {}, DeerKind::Stag);
  AddDeer(AddPlace(level, "doe", {-1.8f, 0, 3.5f}, 110), {}, DeerKind::Doe).speed = 0.7f;
  AddDeer(AddPlace(level, "fawn", {-2.2f, 0, -0.5f}, 140), {}, DeerKind::Fawn).speed = 1.2f;

  AddSolid(level, {{3.2f, 1.1f, 0}, {1.8f, 0.16f, 1.2f}, Palette::Wood});
  for (const float x : {2.4f, 4.0f}) AddStatic(level, {{x, 0.52f, 0}, {0.16f, 1.04f, 1}, Palette::DarkWood});
  // The table's top is at 1.1 + 0.08 = 1.18, and the ball is dropped from above it. The table has
  // no "coltabu" name, so with colliders off the ball falls through to the ground.
  SceneObject& ball = Add(level, {{3.2f, 2, 0}, Vector3::One * 0.8f, Palette::Red, "Ball"}).object;
  ball.name = "coltabu ball";
  ball.Add<SphereCollider>();
  ball.Add<RigidBody>();

  Camera& camera = SceneObject::Create("camera").Add<Camera>();
  camera.isMain = true;
  // The interface layer is left out, so this camera does not draw the buttons as part of the
  // glade.
  camera.layers = ~GameLayers::Of(GameLayers::Interface);
  camera.fieldOfView = 45;
  camera.object.SetPosition({0, 3, -9});
  camera.object.LookAt({0, 1.3f, 0});

  const auto places = AtScreen(AddInterface(), Side::Middle, Side::Low, {900, 60}).Columns(4);
  const auto addButton = [&](int place, const char* text) -> Button& {
    Button& button = AddButton(places[place], text);
    button.object.name = Join("coltabu ", text);  // or it would switch itself off
    return button;
  };
  for (const auto& [place, text, factor] : {std::tuple(0, "Darker", 0.5f), {1, "Brighter", 2}}) {
    LightAnigilator& dimmer = level.Add<LightAnigilator>();
    dimmer.multipler = factor;
    Button& button = addButton(place, text);
    // The handlers are bound in the order of use: collect the lights, change them, forget them.
    // Each press thus starts from a fresh collection.
    for (const char* operation : {"CachLights", "Apply", "ClearCach"}) Bind(button, dimmer, operation);
  }
  // One component serves both buttons, so the object that switched the colliders off is also the
  // one that switches them on.
  CollidersInSceneEnabler& colliders = level.Add<CollidersInSceneEnabler>();
  Bind(addButton(2, "Colliders off"), colliders, "DisableColliders");
  Bind(addButton(3, "Colliders on"), colliders, "EnableColliders");
}
