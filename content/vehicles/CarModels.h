#pragma once

#include <string>
#include <vector>

#include "content/vehicles/Bodywork.h"

class ContentBuilder;
struct TankTurret;

struct Livery {
  const char* name;
  const char* russian;
  Color paint, accent;
};

/// How a vehicle of the catalogue looks and drives.
struct CarModel {
  struct Drive {
    float topSpeed;      // km/h
    float acceleration;  // from a stand, metres a second in a second
    float grip;          // the tightest turn, in multiples of its weight
    float mass;
    int health;
    const char* engine;  // its sound
  };
  struct Wheels {
    float radius, width;
    float side;  // 0 for a motorbike
    float front, back;
  };

  std::string id;  // its product's
  void (*build)(const Bodywork&);
  Drive drive;
  Vector3 size;  // of what others run into; the height is the roof's, or the doors' without one
  Wheels wheels;
  std::vector<Vector3> seats;    // the places of the feet, the driver's first
  std::vector<Livery> liveries;  // it comes in the first
  bool hasGun = false;
  const TankTurret* tank = nullptr;  // none for all that is no tank
  bool isBoat = false;               // its wheels are only felt: they roll on the sheet of the boats

  bool IsMotorbike() const { return wheels.side == 0; }
  /// The name of the texture, and the id of its product.
  std::string SkinName(const Livery& livery) const { return id + "_" + livery.name; }
};

const std::vector<CarModel>& CarModels();
/// Also of a tank. Throws for an id that no vehicle has.
const CarModel& FindCarModel(std::string_view id);
/// A texture, and the material "Cars/Materials/" + name that shows a body in it.
void AddSkin(ContentBuilder& content, const std::string& name, const Livery& livery);
/// The mesh "Cars/Meshes/" + name.
void AddBodywork(ContentBuilder& content, const std::string& name, void (*build)(const Bodywork&));
/// Its mesh and skins. Those of CarModels() are there already.
void AddCarLooks(ContentBuilder& content, const CarModel& model);
