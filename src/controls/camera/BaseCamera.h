#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

/// What the third- and the first-person camera have in common: how far they tilt, how fast a drag turns them, the kick
/// of shots that is still to come, and the nodes of the rig that they move.
class BaseCamera : public Component {
 public:
  /// What the view shows; each is a preset of distances and limits.
  enum class CameraType : uint8_t {
    Top,
    Side,
    TopStreif,
    SideStreif,
    Crouch,
    LieDown,
    Vehicle,
    Spectator,
    Parachute,
    Falling,
    Sniper,
    Plane,
    Kill,
    Swimming
  };

  /// Raised in each frame when the camera stands where it stays: what aims or looks at the view goes on from here.
  static thread_local Event<> AfterLateUpdate;

  bool activateCamera = true;  // off: neither drags nor targets move it
  bool sniperMode = false;
  float normalFov = 60;
  float MaxTopAngle = 89.9f;  // pitch; positive looks down
  float MaxBottomAngle = -89.9f;

  // A drag over the whole screen turns by 30 degrees for each point.
  float _sensitivity = defaultSensitivity;
  float aimSensitivity = defaultSensitivity;
  float sensitivityX = defaultSensitivity;  // the one in effect
  float sniperModeSensitivity = 0.2f;       // of the aim sensitivity

  void LateUpdate() override;

  /// Without a target, of the local player. All but the third-person camera only make sure that there is a rig.
  virtual void SetCamera(CameraType cameraType, const Ref<SceneObject>& target, bool smoothTargetChange,
                         bool resetRosition, bool permanent);

  /// What to turn by in this frame. A finger's drag is followed in full, but softly: `owed` keeps what is still to
  /// come, the less the higher the rate. The mouse is followed at once, and so is a finger without a rate.
  static Vector2 Followed(Vector2& owed, Vector2 drag, float rate);
  /// This frame's drag in pixels.
  void SetMouseDelta(Vector2 delta);
  void UpdateAimSensitivity();
  /// An option of the player; 12 where he never chose.
  static float StoredSensitivity(std::string_view key);

  /// The kick of a shot, in degrees. It comes spread over the next frames.
  void AddAngleForCamera(Vector3 kick) { _angleForCamera += kick; }
  Vector3 AngleForCamera() const { return _angleForCamera; }
  void SetAngleForCamera(Vector3 angle) { _angleForCamera = angle; }

  /// To (-180, 180].
  static float FixAngle(float angle);

  // --- The nodes of the rig; none before there is a local player ---
  static Ref<SceneObject> pivot();
  static Ref<SceneObject> dinamicPivot();
  static Ref<SceneObject> pivotShake();
  static Ref<SceneObject> pivotZoom();
  static Ref<SceneObject> autoAimPivot();
  /// The one that shots kick.
  static Ref<SceneObject> pivotRecoil();

 protected:
  static constexpr float defaultSensitivity = 12;

  /// A part of the kick that is left. Says whether there was any.
  bool ApplyRecoil();

  Vector2 smallMouseDelta;

 private:
  Vector3 _angleForCamera;
};
