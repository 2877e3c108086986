#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/SceneObject.h"

class CarBehavior;
class ContentBuilder;
class lerpTransformNet;
struct CarModel;

/// A vehicle that anybody may take, and that returns to this place on the ground; `turn` is about the upright axis.
/// The ids are those of CarModels(); `livery` counts round through its paints.
///
///   AddParkedCar("_car_van", {12, 0, -40}, 90);
CarBehavior& AddParkedCar(std::string_view id, Vector3 place, float turn = 0, int livery = 0);
CarBehavior& AddParkedCar(const CarModel& model, Vector3 place, float turn = 0, int livery = 0);
/// The same for a sleigh on little wheels, behind two stags. No shop has it.
void AddDeerCart(Vector3 place, float turn);

/// A motor boat. `place` lies on the water, around which AddBoatSheet lets it go.
void AddMotorBoat(Vector3 place, float turn);
void AddBoatSheet(SceneObject& level, float waterLevel, float width);

/// A place on the ground to which players' own vehicles are brought. Where none is near, they come beside the player.
void AddCarRespawnPoint(Vector3 place, float turn = 0);

// --- For other kinds of vehicles ---

/// A player's own, a public one and an exhibit in each paint. Those of CarModels() are there already.
void AddCarTemplates(ContentBuilder& content, const CarModel& model);

/// The network views: a coarse one for everybody, and that of the stream for those who are near. The vehicle has its
/// behaviour already.
void AddVehicleView(SceneObject& vehicle, lerpTransformNet& stream);
/// Among the level's vehicles, with a view number of its own.
SceneObject& AddParked(const std::string& name, Vector3 place, float turn,
                       const std::function<void(SceneObject&)>& build);
