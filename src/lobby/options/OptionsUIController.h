#pragma once

#include "engine/core/Component.h"

class CheckboxButton;
class SoundsManager;
class ToggleButton;
class VoiceChatSensetivityChanger;

/// The options, in the lobby and in the pause. Each takes effect at once.
class OptionsUIController : public Component {
 public:
  static thread_local Ref<OptionsUIController> instance;

  Ref<CheckboxButton> invertCamCB, autoShootCB, visualDamageCB, autoZoomCB, aimHelperCB;
  Ref<CheckboxButton> visualSoundCB;  // keeps an option that nothing reads, so the screens leave it out
  Ref<CheckboxButton> musicCB, soundCB, aim3DCB, jump3DCB;
  Ref<CheckboxButton> voiceChatCB, micIntensityCB;  // left out while no voice is carried
  Ref<SoundsManager> _soundsManager;
  Ref<VoiceChatSensetivityChanger> _voiceChatManager;
  Ref<ToggleButton> _doorBtnControll, _doorTapControll;
  Ref<ToggleButton> _toggle60FPS, _toggle30FPS;
  Ref<SceneObject> _restoreButton;  // only the lobby shows it

  void EnableOrDisableInvertCam();
  void EnableOrDisableAutoFire();
  void EnableOrDisableVisualSound();
  void EnableOrDisableVisualDamage();
  void EnableOrDisableVoiceChat();
  void EnableOrDisableMicrophone();
  void EnableAutoZoom();
  void DisableAutoZoom();
  void EnableAimHelper();
  void DisableAimHelper();
  void EnableMusic() { SetMusic(true); }
  void DisableMusic() { SetMusic(false); }
  void EnableSound() { SetSound(true); }
  void DisableSound() { SetSound(false); }
  void Set60FPS() { SetFrameRate(true); }
  void Set30FPS() { SetFrameRate(false); }
  void SetDoorControllButton() { SetDoorButton(true); }
  void SetDoorControllByTap() { SetDoorButton(false); }

  static void ShowControllSettings();
  void ShowPrivacyPolicy();
  void RestorAll();
  /// And the match goes on.
  void Hide();

  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  static void LoadControllSettings();
  void SetMusic(bool isOn);
  void SetSound(bool isOn);
  void SetFrameRate(bool is60);
  void SetDoorButton(bool hasButton);
  void ShowChoices();
};

/// Opens the editor of the controls.
class ButShowControllSettings : public Component {
 public:
  void OnClick() { OptionsUIController::ShowControllSettings(); }
};
