// Lines up dressed figures, each in a different character material, with a set of armour blocks
// beside them. Look fills in what the four materials share, and some assets then add values of
// their own. AddPerson loads the materials by name, so "Mate" there has to match the asset
// "Gallery/Mate".
#define CONTENT_PACK WORKSHOP_PACK
#include "combatants/looks/EquipmentItem.h"
#include "content/Palette.h"
#include "content/figures/human/Looks.h"
#include "content/picture/Build.h"
#include "content/scenes/gallery/Stand.h"
#include "engine/core/content/Content.h"

namespace {

void Look(Material& material, const Color& rim, const Color& throughWalls) {
  material.shader = "Character";
  material.switches = {"RIMLIGHT_ON"};
  material.colors["_RimColor"] = rim;
  material.colors["_ThroughWallsColor"] = throughWalls;
}

void AddPerson(SceneObject& stand, Vector3 place, const char* look, const char* material) {
  SceneObject& person = Copy(*Resources::Load<SceneObject>("Figures/Human/Person"), {.parent = &stand});
  person.SetLocalPosition(place);
  // A stand's z axis points away from the visitor, so the half turn makes the figure face the
  // visitor.
  person.SetLocalEulerAngles({0, 180, 0});
  looks::Dress(person, look).materials = {Resources::Load<Material>(Join("Gallery/", material))};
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
  AddPerson(stand, {-1.6f, 0, -0.6f}, "Sporty", "Mate");
  AddPerson(stand, {-0.5f, 0, -0.9f}, "Baker", "Hit");
  AddPerson(stand, {0.6f, 0, -0.9f}, "Ranger", "Ghost");
  Add(stand, {{1.6f, 0.7f, 0}, {1.4f, 1.2f, 0.3f}, Palette::Stone});
  // The stone block ends at z = 0.15 and this figure stands behind it at 0.9, which puts the
  // colour for walls to use.
  AddPerson(stand, {1.6f, 0, 0.9f}, "Punk", "Enemy");

  ArmorItem& armor = SceneObject::Create("armour", &stand).Add<ArmorItem>();
  // The arms sit 0.35 to either side of the torso, half its width (0.25) plus half of theirs
  // (0.1), so the blocks touch.
  armor.torsTop = Add(armor.object, {{1.6f, 0.25f, -1.2f}, {0.5f, 0.5f, 0.3f}, Palette::Metal}).object;
  armor.armLeftTop = Add(armor.object, {{1.25f, 0.4f, -1.2f}, {0.2f, 0.2f, 0.26f}, Palette::DarkStone}).object;
  armor.armRightTop = Add(armor.object, {{1.95f, 0.4f, -1.2f}, {0.2f, 0.2f, 0.26f}, Palette::DarkStone}).object;
}
