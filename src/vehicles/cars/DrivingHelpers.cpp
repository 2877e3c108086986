/*
 * Feeds the shared BasicInput from automatic gas, tilt and keys, and runs the cooldown of the
 * car's jump. AutoAcceleration and the tilt control do nothing while the local player has no car.
 * The keys are written in LateUpdate, so they have the last word over what the others wrote in
 * Update.
 */
#include "vehicles/cars/DrivingHelpers.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/content/Describe.h"
#include "engine/input/Input.h"
#include "engine/tweens/Tween.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/settings.h"
#include "lobby/options/BtnTypeControlCar.h"
#include "vehicles/EntityBehavior.h"
#include "vehicles/cars/BasicInput.h"

DESCRIBE(AutoAcceleration, Component) {}

DESCRIBE(GyroscopeSteerControl, Component) {
  FIELD(sensitivity);
  FIELD(threshold);
}

DESCRIBE(KeyboardSteering, Component) {}

DESCRIBE(CarJumpButton, Component) {
  FIELD(cooldownSprites);
  FIELD(jumpCooldownTime);
}

namespace {

Ref<EntityBehavior> MyVehicle() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  return me ? me->CurrentCar() : nullptr;
}

}  // namespace

void AutoAcceleration::Update() {
  if (!MyVehicle()) return;
  const bool isBraking = BasicInput::Back != 0 || BasicInput::HandBrake != 0;
  BasicInput::Forward = settings::typeControlerCar == TypeControlCar::Auto && !isBraking ? 1 : 0;
}

void AutoAcceleration::OnDisable() { BasicInput::Forward = 0; }

void GyroscopeSteerControl::Update() {
  if (!MyVehicle()) return;
  const float tilt = Input::Acceleration().x;
  // Tilt inside the threshold counts as none. With the defaults 0.1 gives 0, and 0.2 gives 0.2 *
  // 0.5 * 5 = 0.5.
  BasicInput::LeftRight = std::abs(tilt) > threshold ? tilt * 0.5f * sensitivity : 0;
}

void KeyboardSteering::LateUpdate() {
  // Keys overwrite an input while they are held and for one frame after, which writes the 0 of
  // their release. With 0 before and 0 now, what the screen controls wrote stays.
  const auto write = [](float& input, float& before, float keys) {
    if (std::exchange(before, keys) != 0 || keys != 0) input = keys;
  };
  write(BasicInput::Forward, _gas, Clamp01(Input::Axis("Vertical")));
  write(BasicInput::Back, _brake, Clamp01(-Input::Axis("Vertical")));
  write(BasicInput::LeftRight, _steering, Input::Axis("Horizontal"));
  const Ref<EntityBehavior> vehicle = MyVehicle();
  const bool isTank = vehicle && vehicle->Type == CarType::Tank;
  write(BasicInput::tankTurn, _tankTurn, isTank && IsOnTheSpot(*vehicle) ? _steering : 0);
}

/// It stands, or a wall holds it: to steer, one has to drive.
bool KeyboardSteering::IsOnTheSpot(const EntityBehavior& vehicle) {
  constexpr float crawling = 4, settingOut = 0.7f;
  // A tank pushing against a wall below a speed of 4 counts as on the spot after 0.7 seconds. One
  // faster frame, or letting go, starts the count again.
  const bool isDriving = _gas != 0 || _brake != 0, isHeld = isDriving && vehicle.GetCurrentSpeed() < crawling;
  _heldFor = isHeld ? _heldFor + Clock::FrameTime() : 0;
  return !isDriving || _heldFor > settingOut;
}

void KeyboardSteering::OnDisable() {
  BasicInput::Reset();
  BasicInput::tankTurn = 0;
}

thread_local Ref<CarJumpButton> CarJumpButton::instance;

void CarJumpButton::OnJump() {
  const Ref<EntityBehavior> vehicle = MyVehicle();
  // Sets the flag and reads its old value at once, so a press during the cooldown starts no second
  // tween.
  if (!vehicle || std::exchange(vehicle->onJump, true)) return;
  fillAmount = 0;
  Tweens::Value(*this, &CarJumpButton::fillAmount, 1, jumpCooldownTime)
      .RealTime()
      .OnStep(this,
              [this] {
                for (const Ref<Sprite>& sprite : cooldownSprites) sprite->SetFillAmount(fillAmount);
              })
      .OnComplete(this, [] {
        if (MyVehicle()) MyVehicle()->onJump = false;
      });
}
