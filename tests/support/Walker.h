#pragma once

#include "combatants/movement/ThirdPersonController.h"
#include "controls/camera/TPSCamera.h"
#include "controls/sticks/ParaboloidJoystickUI.h"
#include "support/TestMatch.h"

/// The player's character in an offline match, with a stick to push.
struct Walker {
  Walker() : Walker((OpenMatch(), JoinMatch())) {}
  explicit Walker(PlayerBehavior& me) : player(me), motor(*me.object.Find<ThirdPersonController>()) {
    Steps(2);
    motor.joyScript = SceneObject::Create("stick").Add<ParaboloidJoystickUI>();
    motor.joyScript->target = SceneObject::Create("thumb");
    TPSCamera::instance = nullptr;  // forward is where he looks, and that is up to the test
    PutAt({0, 0.1f, 0});
  }

  /// Lets him fall from there, and gives him half a second.
  void PutAt(Vector3 place, float yaw = 0) {
    player.object.SetPose(place, Quaternion::Euler(0, yaw, 0));
    motor.ResetFlyDown();
    Push({}, 0.5f);
  }
  void Push(Vector2 stick, float seconds, int framesPerSecond = 60) {
    motor.joyScript->position = stick;
    Pass(seconds, 1.0f / framesPerSecond);
  }
  Vector3 Place() const { return player.object.Position(); }

  PlayerBehavior& player;
  ThirdPersonController& motor;
};
