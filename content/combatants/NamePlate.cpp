/*
 * Builds the plate over a character's head, with name, away sign, markers, health bar and reload
 * ring, and its materials. AddNamePlate hangs everything on a turned face and hands the parts to
 * PlayerNick and HealthBar3D, which work them later. The plate is returned inactive.
 */
#include "content/combatants/NamePlate.h"

#include "combatants/looks/HealthBar3D.h"
#include "combatants/looks/PlayerNick.h"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Build.h"
#include "engine/picture/renderers/WorldText.h"
#include "foundation/GameLayers.h"

/// Measures are those of the plate, which from near is scaled to a fiftieth.

ASSET(Material, "Materials/PlateBack") { asset.shader = "Fill"; }
// All parts lie at depth 0, so the drawing order has to put the front above the backing.
ASSET(Material, "Materials/PlateFront") {
  asset.shader = "Fill";
  asset.order = 3001;
}
// The switch belongs to the material, so rings cannot share the one for plain squares.
ASSET(Material, "Materials/PlateRing") {
  asset.shader = "Fill";
  asset.switches = {"RADIAL"};
}

namespace {

MeshRenderer& AddPlatePart(SceneObject& parent, Vector2 place, Vector2 size, const Color& color, const char* material,
                           float turn = 0) {
  MeshRenderer& part =
      Add(parent, {{place.x, place.y, 0}, {size.x, size.y, 1}, color, "Square", material, {0, 0, turn}});
  part.castsShadow = false;
  return part;
}

}  // namespace

PlayerNick& AddNamePlate(SceneObject& character) {
  SceneObject& plate = SceneObject::Create("name plate", &character);
  PlayerNick& nick = plate.Add<PlayerNick>();
  nick.mask = GameLayers::CameraMask;
  nick.minScale = 0.006f;  // no larger over a mate who is watched from behind, or in a scope
  nick.teamMaterial = Resources::Load<Material>("Materials/Text");
  SceneObject& face = SceneObject::Create("face", &plate);  // the plate looks at the camera
  face.SetLocalEulerAngles({0, 180, 0});

  WorldText& text = AddWorldText(AddPlace(face, "name", {0, 16, 0}), 11);
  text.castsShadow = false;
  nick.textField = text;
  WorldText& away = AddWorldText(AddPlace(face, "away", {0, 33, 0}), 10, "", Palette::Yellow);
  away.castsShadow = false;
  nick.awaySign = away;

  // Turned by 45 degrees, the square becomes a diamond about 7 across, inside the health ring of
  // 13 with the same centre.
  nick.playerIndicator = AddPlatePart(face, {0, -2}, {5, 5}, Palette::White, "PlateFront", 45);
  nick.pointer = AddPlatePart(face, {0, 0}, {7, 7}, Palette::White, "PlateFront", 45);
  nick.spectatorHealth = AddPlatePart(face, {0, -2}, {13, 13}, Palette::Red, "PlateRing");
  // The ring reaches from 21.5 to 30.5, clear of the bar, which ends at 18.
  nick.reloadTime = AddPlatePart(face, {26, 0}, {9, 9}, Palette::Yellow, "PlateRing");
  nick.reloadTime->object.SetActive(false);

  HealthBar3D& bar = SceneObject::Create("health", &face).Add<HealthBar3D>();
  // Backing and bar have the same place and size, so the backing shows only where the bar gets
  // shorter. At a fiftieth, 36 is 0.72 wide.
  bar.backGround = AddPlatePart(bar.object, {0, 4}, {36, 3}, Palette::Ink.WithAlpha(0.6f), "PlateBack");
  bar.healthBar = AddPlatePart(bar.object, {0, 4}, {36, 3}, Palette::White, "PlateFront");
  nick.healthBar = bar;
  plate.SetActive(false);
  return nick;
}
