#pragma once

#include <string>
#include <vector>

#include "content/figures/Mech.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/MechArms.h"

class TitanBehavior;

/// How a mech of the catalogue looks and walks.
struct MechModel {
  std::string id;  // its product's
  const mech::Figure& figure;
  Livery paint;
  int health;
  float radius, height;  // of what others run into
  float view;            // of the camera, behind it
  void (*arm)(TitanBehavior& mech, const MechMuzzles& muzzles);
  Vector3 gunTip, podTip;  // on their bones
};

const std::vector<MechModel>& MechModels();

/// One that anybody may take, and that returns to this place on the ground.
TitanBehavior& AddParkedMech(std::string_view id, Vector3 place, float turn = 0);
