#pragma once

#include <string>

#include "engine/core/Component.h"

class Image;
class Label;
class PlayerBehavior;
class Sprite;

/// Tells a dead player who killed him with what, and how long he has to wait. Outside of a round it stays closed.
class DeathWindowManager : public Component {
 public:
  static thread_local Ref<DeathWindowManager> instance;

  Ref<SceneObject> _container, _containerRespawn;  // about the killer, and about the waiting
  Ref<Label> headline, _nameLabel, _weaponLabel;
  Ref<Image> _weaponTexture;
  Ref<Label> _timer;
  Ref<Sprite> _barTimer;  // fills once a second
  Ref<SceneObject> _buttonPanoramicView;

  /// Only for showing: the character times his return himself.
  void SetRespawnTime(float seconds);
  /// There may be none.
  void SetKillerInfo(const Ref<PlayerBehavior>& killer);
  /// What it was, where no other player did it.
  void SetCause(const std::string& headlineTerm, const std::string& name);
  /// The icon is a picture of "AtlasShopGuns/".
  void SetWeapon(const std::string& weaponName, const std::string& iconName);
  void ShowWindow();
  void HideWindow();

  void ActivateStaticCamera();
  void DisableButtonPanoramicView();
  void DisableKillerInfo();
  void DisableAll();

  void Wake() override;
  void Start() override;

 private:
  void SwitchOn() { _isActive = true; }
  void SwitchOff() { _isActive = false; }
  static bool CanShowTimer();
  void ShowTimer(float seconds);

  bool _isActive = false;
  float _respawnTime = 0;
};
