// Makes a muzzle flash for each row of one table and a keeper that lists the flashes by kind of
// weapon. Both groups go through the same table and FlashPath, so a flash is looked up under the
// path it was registered with, and a new row reaches both.
#define CONTENT_PACK "particles"
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/picture/Emitters.h"
#include "engine/picture/Material.h"
#include "weapons/effects/WeaponParticlesKeeper.h"

namespace {

struct Flash {
  WeaponTypeSpecific kind;
  // Scales lengths and speeds but no lifetimes.
  float size;
  float spread;  // degrees
};

constexpr Flash flashes[] = {{WeaponTypeSpecific::Pistols, 0.7f, 8},
                             {WeaponTypeSpecific::Rifles, 1, 7},
                             {WeaponTypeSpecific::Shotguns, 1.4f, 20},
                             {WeaponTypeSpecific::SniperRifles, 1.5f, 5}};

Particles& AddPuff(SceneObject& parent, const char* name, const char* material, int count, Color color) {
  Particles& puff = AllAtOnce(AddParticles(parent, name, material), count);
  puff.object.tag = "Weapon";
  puff.playsByItself = false;
  puff.color = color;
  puff.movesAlong = true;
  return puff;
}

/// A ball of light, and a tongue of flame that leaves it.
void BuildFlash(SceneObject& root, const Flash& flash) {
  Particles& light = AddPuff(root, "light", "Glow", 1, Palette::Orange);
  // For shotguns, with size 1.4, the light sits 0.112 ahead and is 0.42 to 0.56 across.
  light.object.SetLocalPosition({0, 0, 0.08f * flash.size});
  light.lifetime = {0.05f, 0.06f};
  light.size = {0.3f * flash.size, 0.4f * flash.size};  // the crosshair stays clear of it
  light.speed = {0, 0};

  Particles& flame = AddPuff(root, "flame", "Bright", 6, Palette::White);
  flame.mesh = Resources::Load<Mesh>("Shapes/Box");
  flame.colorOverLife = {Palette::Plaster, Palette::Yellow, Palette::Orange};
  flame.lifetime = {0.045f, 0.065f};
  flame.size = {0.05f * flash.size, 0.11f * flash.size};
  flame.sizeAtEnd = 0.4f;
  // As the lifetime is the same for all, the speed sets the length of the tongue: at size 1 the
  // fastest piece gets about 0.45 units far, at 1.5 about 0.68.
  flame.speed = {1 * flash.size, 7 * flash.size};
  flame.spread = flash.spread;
  flame.turn = {-900, 900};
}

// The kind is the only part that differs, so no kind may stand in the table twice.
std::string FlashPath(const Flash& flash) { return Join("particles/Flash", flash.kind); }

}  // namespace

CONTENT_GROUP() {
  // The builder keeps a reference to the row, which stays valid because the table is a constant of
  // the whole program.
  for (const Flash& flash : flashes)
    content.AddTemplate(FlashPath(flash), [&flash](SceneObject& root) { BuildFlash(root, flash); });
}

TEMPLATE("particles/WeaponParticlesKeeper") {
  WeaponParticlesKeeper& keeper = root.Add<WeaponParticlesKeeper>();
  for (const Flash& flash : flashes)
    keeper.listParticlesWithSpecification.push_back({Resources::Load<SceneObject>(FlashPath(flash)), flash.kind});
}
