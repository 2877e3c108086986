#include "combatants/looks/VehicleOutline.h"

#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(VehicleOutline, Component) {}

namespace {

/// Parts in one skin share what they show it with: so all wheels of a tank are drawn at once, and their line too.
void ShareMaterials(const std::vector<Ref<Renderer>>& parts) {
  std::map<const void*, Ref<Material>> materials;  // by the texture of the skin
  for (const Ref<Renderer>& part : parts)
    for (int slot = 0; slot < std::ssize(part->materials); ++slot) {
      const Ref<Material>& shown = part->materials[slot];
      if (!shown || !shown->Has("_RimColor")) continue;
      Ref<Material>& shared = materials[shown->FindTexture("_MainTex").Identity()];
      if (!shared) shared = part->OwnMaterial(slot);
      if (shown != shared) part->JoinMaterial(shared, slot);
    }
}

/// Who sits in a mech can never be hurt: whether his foes' shots are wasted is for the mech to say.
TypePlayer LookOf(PlayerBehavior& driver, const EntityBehavior& vehicle) {
  const TypePlayer look = driver.playerOutlineShader()->currentTypePlayer;
  if (driver.IsTeammate()) return look;
  if (vehicle.IsImmortal()) return TypePlayer::immortal;
  return look == TypePlayer::immortal ? TypePlayer::enemy : look;
}

}  // namespace

void VehicleOutline::LateUpdate() {
  const Ref<EntityBehavior> vehicle = object.Find<EntityBehavior>();
  const Ref<PlayerBehavior> driver = dynamic_cast<PlayerBehavior*>(vehicle->getMainHuman().Get());
  const bool isOutlined = driver && !driver->isMine() && !vehicle->isDead();
  const Color color = isOutlined ? PlayerOutlineShader::GetRimColor(LookOf(*driver, *vehicle)) : Color{0, 0, 0, 0};
  if (std::exchange(_shown, color) == color) return;
  const std::vector<Ref<Renderer>> parts = vehicle->OwnParts<Renderer>();
  ShareMaterials(parts);
  for (const Ref<Material>& material : PlayerOutlineShader::MaterialsOf(parts, object)) {
    material->switches.insert("RIMLIGHT_ON");
    material->colors["_RimColor"] = color;
  }
}
