#pragma once

#include <vector>

#include "engine/maths/Vector.h"
#include "hud/windows/BaseWindow.h"

class EntityBehavior;
class Image;
class Label;
class ReloadingUI;
class Slider;
class Sprite;

/// The controls of whoever sits in a car, a tank or a mech, or on a motorbike.
class CarWindow : public BaseWindow {
 public:
  /// None outside of a match.
  static thread_local Ref<CarWindow> instance;

  Ref<SceneObject> anchorCenter, AnchorRight;
  Ref<SceneObject> anchorLeft;  // takes a passenger's weapon slots
  Ref<Slider> healthBar;
  Ref<Sprite> fuelBar;
  std::vector<Ref<SceneObject>> handBrakes;
  std::vector<Ref<SceneObject>> onWheels;  // what a mech's pilot has no use for, besides the fuel
  Ref<SceneObject> driveControlButton;
  Ref<SceneObject> titanControlls;

  // --- A passenger's weapon ---
  Ref<SceneObject> aimCenter, buttonShoot, passengerRechargeButton;

  // --- The vehicle's own ---
  Ref<SceneObject> interfaceForCarWithWeapon, labelBullet, sniperButton, buttonShootL, buttonShootR;
  Ref<Image> iconCarWeapon;
  Ref<Label> lbCountCarBullets;
  Ref<ReloadingUI> reloadingUI;
  Ref<SceneObject> TankAimDynamic, TankAimStatic, tankSniperMode;
  Ref<Label> hitPercentObject;  // copied for each hit

  Ref<EntityBehavior> vehicle;  // none on foot

  /// Fits the controls to what the player sits in, and to his seat.
  void SetRide(const Ref<EntityBehavior>& ride, bool isDriver);

  void Wake() override;
  void OnEnable() override;
  void Update() override;
  void OnPreShow(const Value& userData) override;
  void OnHide() override;

  /// Without a window nothing happens.
  static void SetCountCarBullets(int count);
  void ActivateButRecharge(bool enable);
  void SetTankWeaponVisible(bool value);
  /// For a passenger.
  void SetWeaponVisible(bool value);
  /// How much of a tank the player has just shot away.
  void ShowHit(float damagePercent, Vector3 worldPosition);
  /// From the middle of the screen, in the units of widgets; mirrored for what is behind the camera.
  static Vector3 WorldToUI(Vector3 position);

 private:
  bool _isDriver = false;
};
