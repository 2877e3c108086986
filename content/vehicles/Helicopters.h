#pragma once

#include "content/vehicles/CarModels.h"

class HelicopterBehavior;

/// How a helicopter looks, and what it stands.
struct HelicopterModel {
  std::string id;  // also the name of its object
  void (*build)(const Bodywork&);
  Livery paint;
  int health;
  bool hasGun = false;
};

const std::vector<HelicopterModel>& HelicopterModels();

/// One that anybody may take, and that returns to this place.
HelicopterBehavior& AddParkedHelicopter(std::string_view id, Vector3 place, float turn = 0);
