#include "content/Palette.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"

namespace {

void Look(Material& material, const Color& rim, const Color& throughWalls) {
  material.shader = "Character";
  material.switches = {"RIMLIGHT_ON"};
  material.colors["_RimColor"] = rim;
  material.colors["_ThroughWallsColor"] = throughWalls;
}

void AddPerson(SceneObject& stand, Vector3 place, const Color& shirt, const char* material) {
  SceneObject& person = SceneObject::Create("person", &stand);
  person.SetLocalPosition(place);
  const auto part = [&](Vector3 position, Vector3 size, const Color& color) {
    Add(person, {position, size, color}).materials = {Resources::Load<Material>(Join("Gallery/", material))};
  };
  for (const float side : {-1.0f, 1.0f}) {
    part({side * 0.13f, 0.35f, 0}, {0.23f, 0.7f, 0.26f}, Palette::DarkStone);
    part({side * 0.36f, 1.02f, 0}, {0.2f, 0.66f, 0.24f}, Palette::LightSkin);
    part({side * 0.1f, 1.66f, -0.26f}, {0.07f, 0.09f, 0.02f}, Palette::Ink);
  }
  part({0, 1.03f, 0}, {0.52f, 0.68f, 0.3f}, shirt);
  part({0, 1.63f, 0}, {0.5f, 0.5f, 0.5f}, Palette::LightSkin);
  part({0, 1.92f, 0.02f}, {0.54f, 0.16f, 0.56f}, Palette::DarkWood);
}

}  // namespace

ASSET(Material, "Gallery/Mate") { Look(asset, Palette::Green, Palette::Green.WithAlpha(0.55f)); }
ASSET(Material, "Gallery/Enemy") { Look(asset, Palette::Red, Palette::Red.WithAlpha(0.55f)); }
ASSET(Material, "Gallery/Hit") {
  Look(asset, Palette::Red, {0, 0, 0, 0});
  asset.floats["_Redness"] = 1;
  asset.colors["_Color"] = Palette::Red;
}
ASSET(Material, "Gallery/Ghost") {
  Look(asset, Palette::White, {0, 0, 0, 0});
  asset.floats["_Alpha"] = 0.4f;
}

GALLERY_STAND(5, "People") {
  AddPerson(stand, {-1.6f, 0, -0.6f}, Palette::Blue, "Mate");
  AddPerson(stand, {-0.5f, 0, -0.9f}, Palette::Yellow, "Hit");
  AddPerson(stand, {0.6f, 0, -0.9f}, Palette::White, "Ghost");
  Add(stand, {{1.6f, 0.7f, 0}, {1.4f, 1.2f, 0.3f}, Palette::Stone});
  AddPerson(stand, {1.6f, 0, 0.9f}, Palette::Red, "Enemy");
}
