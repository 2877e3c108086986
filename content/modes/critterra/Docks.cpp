/*
 * Builds the dock where one team delivers its creatures and hands it over as a DocStantion
 * component that is ready to use. AddDock makes the floor, the beam, the trigger box and the
 * sound, and calls AddStand once for every creature that a win takes. AddStand appends one point
 * and one lamp to the dock in the same call, so the same index in both lists means the same stand.
 * What changes during play is built here in its starting state: rings hidden, lamps dark.
 */
#include "content/Palette.h"
#include "content/modes/critterra/Creatures.h"
#include "content/world/Props.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioSource.h"
#include "modes/critterra/CritterraController.h"
#include "modes/critterra/DocStantion.h"

namespace {

constexpr float width = 11, depth = 6;

/// A stool for one creature, with the ring that is seen below it and the lamp above.
void AddStand(DocStantion& dock, float x) {
  constexpr float height = 0.9f;
  // The half turn makes the stand's own -z point to the rear of the dock. The stand is at z = 3 -
  // 1.2 = 1.8, so a lamp at -0.7 ends up at 2.5, in line with the beam.
  SceneObject& stand = AddPlace(dock.object, "stand", {x, 0, depth / 2 - 1.2f}, 180);
  AddSolid(stand, {{0, height / 2, 0}, {1.5f, height, 1.5f}, Palette::Stone});
  AddStatic(stand, {{0, height - 0.02f, 0}, {1.7f, 0.12f, 1.7f}, Palette::Concrete});
  SceneObject& place = AddPlace(stand, "place", {0, height + 0.05f, 0});
  Add(place, {{}, {1.4f, 0.05f, 1.4f}, Palette::Yellow, "Cylinder", "Bright"});
  place.SetActive(false);
  dock._points.emplace_back(place);

  AddStatic(stand, {{0, 3.05f, -0.7f}, {0.1f, 0.5f, 0.1f}, Palette::DarkWood});
  DocLight& lamp = dock._docLight.emplace_back();
  for (const auto& [light, name, color] :
       {std::tuple(&lamp.onLight, "lit", Palette::Yellow), {&lamp.offLight, "dark", Palette::DarkStone}}) {
    *light = AddPlace(stand, name, {0, 2.65f, -0.7f});
    Add(**light, {{}, {0.36f, 0.4f, 0.36f}, color, "Box", color == Palette::Yellow ? "Bright" : "Plain"});
  }
  lamp.onLight->SetActive(false);
}

}  // namespace

DocStantion& AddDock(SceneObject& parent, NetTeam team, Vector3 place, float turn) {
  SceneObject& object = AddPlace(parent, "dock", place, turn);
  DocStantion& dock = object.Add<DocStantion>();
  dock._team = team;
  AddStatic(object, {{0, 0.02f, 0}, {width, 0.06f, depth}, Palette::Wood});
  // Steps of 2 from -4: stands 0 to 4 are at -4, -2, 0, 2 and 4. The row is centred for five
  // stands; with another count the 2.0f has to change too.
  for (int i = 0; i < CritterraController::maxCritterrasForWin; ++i) AddStand(dock, 2 * (i - 2.0f));

  // A beam over the stands with the team's colours, and a light to be seen from all over the level.
  for (const float x : {-width / 2 + 0.2f, width / 2 - 0.2f})
    AddSolid(object, {{x, 1.9f, depth / 2 - 0.5f}, {0.35f, 3.8f, 0.35f}, Palette::DarkWood}, Surface::Wood);
  AddStatic(object, {{0, 3.6f, depth / 2 - 0.5f}, {width, 0.3f, 0.4f}, Palette::DarkWood});
  dock.colours = AddPlace(object, "colours");
  for (int i = 0; i < 6; ++i)
    Add(*dock.colours, {{1.8f * (i - 2.5f), 4.1f, depth / 2 - 0.5f}, {1.2f, 0.7f, 0.1f}, Palette::White});
  Add(*dock.colours, {{0, 0.05f, -depth / 2 + 0.2f}, {width, 0.06f, 0.3f}, Palette::White, "Box", "Bright"});
  for (const float x : {-width / 2 + 0.2f, width / 2 - 0.2f})
    Add(*dock.colours, {{x, 8.8f, depth / 2 - 0.5f}, {0.3f, 10, 0.3f}, Palette::White, "Box", "Bright"}).castsShadow =
        false;

  object.SetLayer(GameLayers::DontUseAim);
  // Shifted by 0.6 to the front, the box covers z from -3.6 to 2.4, so it begins a little before
  // the edge of the floor at -3.
  AddBox(object, {0, 1.5f, -0.6f}, {width, 3, depth}).SetTrigger(true);
  dock.pointerOnDocStantio = AddPlace(object, "pointer", {0, 4, 0});
  dock._dropCritterra = object.Add<AudioSource>();
  dock._dropCritterra->clip = Resources::Load<AudioClip>("Sounds/Creatures/Delivered");
  dock._dropCritterra->output = Resources::Load<MixerGroup>("Mixers/Sound/World");
  dock._dropCritterra->maxDistance = 120;
  return dock;
}
