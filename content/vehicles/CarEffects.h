#pragma once

class CarBehavior;
class SceneObject;

/// Out of two pipes, so far to either side.
void AddBoostFlames(CarBehavior& car, SceneObject& exhaust, float side);
/// The weapon at the car's muzzle.
void AddCarGun(CarBehavior& car);
