#pragma once

#include <vector>

#include "catalogue/products/ProductVehicle.h"
#include "content/catalogue/Offer.h"

struct VehicleRow {
  Offer offer;
  ProductVehicleType type;
  CarProductType carType;
  float speed, acceleration, control, strength;  // what the shop tells, up to 100
};

const std::vector<VehicleRow>& VehicleRows();
