#include "vehicles/IndicatorsCar.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/renderers/Renderer.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE(IndicatorsCar, Component) {
  FIELD(carIndicator);
  FIELD(tankIndicator);
  FIELD(boatIndicator);
  FIELD(motoIndicator);
  FIELD(helicIndicator);
  OPERATION(ShowIndicator);
}

thread_local Ref<IndicatorsCar> IndicatorsCar::init;

void IndicatorsCar::ShowIndicator(CarType types) {
  using enum CarType;
  const std::pair<CarType, Ref<Material>> signs[] = {{Car, carIndicator},
                                                     {Tank, tankIndicator},
                                                     {Boat, boatIndicator},
                                                     {Helicopter, helicIndicator},
                                                     {Motorcycle, motoIndicator}};
  for (const auto& [type, material] : signs)
    if (type == types) object.Find<Renderer>()->materials = {material};
}
