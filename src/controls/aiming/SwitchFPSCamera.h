#pragma once

#include <vector>

#include "catalogue/products/WeaponTypes.h"
#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Vector.h"

class BaseWeapon;
class Camera;

/// On a character: the cameras that show his weapon in first person, one for each kind, as each is framed in its way.
class SwitchFPSCamera : public Component {
 public:
  struct SettingsFPSCamera {
    WeaponTypeSpecific weaponType = WeaponTypeSpecific::Non;
    Ref<Camera> camera;
  };

  std::vector<SettingsFPSCamera> _listFPSCamera;

  void SwitchWeapon(const Ref<BaseWeapon>& weapon);
  void SwitchCamera(WeaponTypeSpecific weaponType);
  const Ref<Camera>& GetCurrentCamera() const { return _currentCamera; }
  /// The whole set, with the first-person view.
  void ActivateCamera(bool activate) { object.SetActive(activate); }
  /// While a fixed camera is shown.
  void DeactivateCameras() { EnableAll(false); }
  void ActivateCameras() { EnableAll(true); }

  void Wake() override;

 private:
  void EnableAll(bool isEnabled);

  Ref<Camera> _currentCamera;
};

/// Moves them with his stance.
class SwitchFPSCameraPosition : public Component {
 public:
  struct SettingsFPSPosition {
    PlayerState playerState = PlayerState::Stand;
    Vector3 positionCamera;
    float deltaTime = 0;  // seconds that it takes; 0 is one
  };

  Ref<SceneObject> _currentCamera;
  std::vector<SettingsFPSPosition> _listFPSPosition;

  void SwitchState(PlayerState playerState);

  void Wake() override;
};
