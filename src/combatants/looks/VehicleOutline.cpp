#include "combatants/looks/VehicleOutline.h"

#include "combatants/looks/PlayerOutlineShader.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(VehicleOutline, Component) {}

void VehicleOutline::LateUpdate() {
  const Ref<EntityBehavior> vehicle = object.Find<EntityBehavior>();
  const Ref<PlayerBehavior> driver = dynamic_cast<PlayerBehavior*>(vehicle->getMainHuman().Get());
  const bool isOutlined = driver && !driver->isMine() && !vehicle->isDead();
  const Color color = isOutlined ? driver->playerOutlineShader()->GetRimColor() : Color{0, 0, 0, 0};
  if (std::exchange(_shown, color) == color) return;
  for (const Ref<Material>& material : PlayerOutlineShader::MaterialsOf(vehicle->OwnParts<Renderer>(), object)) {
    material->switches.insert("RIMLIGHT_ON");
    material->colors["_RimColor"] = color;
  }
}
