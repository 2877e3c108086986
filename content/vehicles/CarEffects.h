#pragma once

class CarBehavior;
struct Color;
class EntityBehavior;
class Particles;
class SceneObject;

Particles& AddSmoke(SceneObject& parent, const Color& color, float rate, float size);
/// Upwards.
Particles& AddFlames(SceneObject& parent, float rate, float size);

/// Out of two pipes, so far to either side.
void AddBoostFlames(CarBehavior& car, SceneObject& exhaust, float side);
/// The weapon at the vehicle's muzzle.
void AddCarGun(EntityBehavior& car);
