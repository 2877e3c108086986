/*
 * Makes a cart drawn by two stags out of an ordinary parked car. One model gives both the looks
 * registered with the content and the vehicle itself, so the two cannot drift apart. AddDeerCart
 * lets AddParkedCar finish the car first, because it then looks up the controller and the engine
 * sound on it to hitch the team and change what is heard.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/figures/Deer.h"
#include "content/vehicles/CarModels.h"
#include "content/vehicles/Cars.h"
#include "engine/physics/vehicles/CarController.h"
#include "engine/sound/AudioClip.h"
#include "vehicles/EngineSound.h"
#include "vehicles/cars/CarBehavior.h"
#include "world/objects/Walkers.h"

namespace {

/// The stags have the front half of its length.
void BuildDeerCart(const Bodywork& body) {
  body.Box(Coat::Seat, {0, 0.45f, -1.2f}, {1.8f, 0.12f, 2.5f});
  body.Pair(Coat::Paint, {0.9f, 0.7f, -1.2f}, {0.1f, 0.5f, 2.5f});
  body.Pair(Coat::Accent, {0.9f, 0.98f, -1.2f}, {0.16f, 0.07f, 2.5f});
  body.Taper(Coat::Paint, {0, 0.9f, -2.4f}, {1.9f, 0.9f, 0.14f}, {1.9f, 0.14f}, -0.2f);
  body.Box(Coat::Accent, {0, 1.38f, -2.62f}, {2, 0.12f, 0.24f});
  body.Taper(Coat::Paint, {0, 0.8f, 0.05f}, {1.9f, 0.7f, 0.14f}, {1.9f, 0.14f}, 0.2f);
  body.Box(Coat::Accent, {0, 1.18f, 0.27f}, {2, 0.12f, 0.24f});
  body.Box(Coat::Seat, {0, 0.66f, -1.75f}, {1.7f, 0.3f, 0.9f});
  // The shaft runs from 0.1 to 2.0 ahead of the origin and ends in the crossbar, between the stags
  // that stand 0.55 to either side.
  body.Box(Coat::Seat, {0, 0.95f, 1.05f}, {0.09f, 0.09f, 1.9f});
  body.Box(Coat::Seat, {0, 0.95f, 1.95f}, {0.6f, 0.08f, 0.08f});
}

const CarModel deerCart{"_cart_deer",
                        BuildDeerCart,
                        {55, 4.5f, 1.5f, 900, 400, "Small"},
                        {1.9f, 1.1f, 5},
                        {0.36f, 0.14f, 1.03f, -0.2f, -2.1f},
                        {{-0.42f, 0.5f, -1.35f}, {0.42f, 0.5f, -1.35f}},
                        {{"Red", "", Palette::Red, Palette::Yellow}}};

}  // namespace

CONTENT_GROUP() { AddCarLooks(content, deerCart); }

void AddDeerCart(Vector3 place, float turn) {
  SceneObject& cart = AddParkedCar(deerCart, place, turn).object;
  SleighDeerContoller& team = cart.Add<SleighDeerContoller>();
  team.kitCar = cart.Find<CarController>();
  for (const float x : {-0.55f, 0.55f}) team.deerAnimators.push_back(AddDeer(cart, {x, 0, 1.7f}, DeerKind::Stag));

  // The sleigh ride takes the place of the engine, with a single gear and no clips for changing
  // gear or getting in and out.
  EngineSound& sound = *cart.Find<EngineSound>();
  sound.soundEngine = Resources::Load<AudioClip>("Sounds/World/SleighRide");
  sound.soundGearChange = sound.EndGetIn = sound.OnGetIn = sound.EndGetOut = nullptr;
  sound.gearCount = 1;
  sound.enginePitch = 0;
}
