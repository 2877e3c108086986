/*
 * Connects the boxes and toggles of the options screen to the stored settings. Wake publishes the
 * instance, through which the volume and pressure sliders reach their boxes here. Each time the
 * screen is enabled, its boxes are drawn anew from the settings; a click then changes a setting
 * and, where something has to follow at once, tells the party concerned. Closing the screen saves.
 * The editor of the controls belongs to whichever menu is present, so those calls are passed on to
 * it.
 */
#include "lobby/options/OptionsUIController.h"

#include "backend/URLs.h"
#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/VolumeController.h"
#include "foundation/storage/ZAVStorage.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "hud/windows/PauseWindow.h"
#include "lobby/controllerMenu.h"
#include "lobby/options/ControlsPositionsSaver.h"
#include "lobby/options/SoundsManager.h"
#include "lobby/widgets/SimpleButtons.h"
#include "match/GameController.h"
#include "net/connection/VoiceChat.h"
#include "store/purchases/RestorePurchases.h"

DESCRIBE(OptionsUIController, Component) {
  FIELD(invertCamCB).Required();
  FIELD(autoShootCB).Required();
  FIELD(visualSoundCB);
  FIELD(visualDamageCB).Required();
  FIELD(autoZoomCB).Required();
  FIELD(aimHelperCB).Required();
  FIELD(musicCB).Required();
  FIELD(soundCB).Required();
  FIELD(voiceChatCB);
  FIELD(micIntensityCB);
  FIELD(aim3DCB).Required();
  FIELD(jump3DCB).Required();
  FIELD(_soundsManager).Required();
  FIELD(_voiceChatManager);
  FIELD(_doorBtnControll).Required();
  FIELD(_doorTapControll).Required();
  FIELD(_toggle60FPS).Required();
  FIELD(_toggle30FPS).Required();
  FIELD(_restoreButton);
  OPERATION(EnableOrDisableInvertCam);
  OPERATION(EnableOrDisableAutoFire);
  OPERATION(EnableOrDisableVisualSound);
  OPERATION(EnableOrDisableVisualDamage);
  OPERATION(EnableOrDisableVoiceChat);
  OPERATION(EnableOrDisableMicrophone);
  OPERATION(EnableAutoZoom);
  OPERATION(DisableAutoZoom);
  OPERATION(EnableAimHelper);
  OPERATION(DisableAimHelper);
  OPERATION(EnableMusic);
  OPERATION(DisableMusic);
  OPERATION(EnableSound);
  OPERATION(DisableSound);
  OPERATION(Set60FPS);
  OPERATION(Set30FPS);
  OPERATION(SetDoorControllButton);
  OPERATION(SetDoorControllByTap);
  OPERATION(ShowPrivacyPolicy);
  OPERATION(RestorAll);
  OPERATION(Hide);
  wakeOrder(-1);  // its sliders tick its boxes
}

DESCRIBE(ButShowControllSettings, Component) { OPERATION(OnClick); }

thread_local Ref<OptionsUIController> OptionsUIController::instance;

namespace {
// The reference may be const because assigning to a StoredValue changes what is stored under its
// key, not the handle itself.
void Flip(const StoredValue<bool>& option) { option = !option; }
}  // namespace

void OptionsUIController::Wake() {
  // This has to be set before the sliders wake: the pressure sliders look for their boxes through
  // it in their own Wake, hence the early wake order.
  instance = this;
  LoadControllSettings();
}

/// The options also change elsewhere: a lesson of the first match sets one, for example.
void OptionsUIController::OnEnable() {
  // Boxes that a screen may leave out are tested first. Those for music, sound and pressure are
  // not set here: SoundsManager and the pressure sliders do that from their own state.
  invertCamCB->SetIsActive(CustomiseSettings::InvertCamera);
  autoShootCB->SetIsActive(CustomiseSettings::AutoFire);
  if (visualSoundCB) visualSoundCB->SetIsActive(CustomiseSettings::VisualSound);
  visualDamageCB->SetIsActive(CustomiseSettings::VisualDamage);
  autoZoomCB->SetIsActive(CustomiseSettings::AutoZoom);
  aimHelperCB->SetIsActive(CustomiseSettings::AimHelper);
  if (voiceChatCB) voiceChatCB->SetIsActive(CustomiseSettings::VoiceChatEnabled);
  if (micIntensityCB) micIntensityCB->SetIsActive(CustomiseSettings::MicrophoneEnabled);
  ShowChoices();
  if (_restoreButton) _restoreButton->SetActive(Scenes::Active() == "Lobby");
}

/// So that a game that is killed later keeps them.
void OptionsUIController::OnDisable() { ZAVStorage::SaveAll(false); }

void OptionsUIController::ShowChoices() {
  // Both toggles of a pair are drawn from one flag, so exactly one is on. With Need60FPS false,
  // the 30 toggle is on and the 60 toggle off.
  _doorBtnControll->SetIsActive(CustomiseSettings::OpenDoorInterfaceButton);
  _doorTapControll->SetIsActive(!CustomiseSettings::OpenDoorInterfaceButton);
  _toggle60FPS->SetIsActive(CustomiseSettings::Need60FPS);
  _toggle30FPS->SetIsActive(!CustomiseSettings::Need60FPS);
}

// --- The options ---

void OptionsUIController::EnableOrDisableInvertCam() { Flip(CustomiseSettings::InvertCamera); }
void OptionsUIController::EnableOrDisableVisualSound() { Flip(CustomiseSettings::VisualSound); }
void OptionsUIController::EnableOrDisableVisualDamage() { Flip(CustomiseSettings::VisualDamage); }
void OptionsUIController::EnableAutoZoom() { CustomiseSettings::AutoZoom = true; }
void OptionsUIController::DisableAutoZoom() { CustomiseSettings::AutoZoom = false; }
void OptionsUIController::EnableAimHelper() { CustomiseSettings::AimHelper = true; }
void OptionsUIController::DisableAimHelper() { CustomiseSettings::AimHelper = false; }

void OptionsUIController::EnableOrDisableAutoFire() {
  Flip(CustomiseSettings::AutoFire);
  // The option is flipped before the editor hears of it, since its layout depends on auto fire.
  // Until the editor was first shown there is no instance, and nothing to move.
  if (ControlsPositionsSaver::instance) ControlsPositionsSaver::instance->SaveControlsAfterDisplacement();
}

void OptionsUIController::EnableOrDisableVoiceChat() {
  Flip(CustomiseSettings::VoiceChatEnabled);
  // The setting comes first, so that the manager acts on the new choice. A screen with this box
  // therefore needs its _voiceChatManager as well.
  _voiceChatManager->ToggleVoiceChatVolume();
}

void OptionsUIController::EnableOrDisableMicrophone() {
  Flip(CustomiseSettings::MicrophoneEnabled);
  _voiceChatManager->ToggleMicSensetivity();
}

void OptionsUIController::SetMusic(bool isOn) {
  // The flag is changed before the call, because ToggleMusic puts the slider where
  // VolumeController says. That move in turn comes back through SetVolMusic, which derives the
  // flag from the slider again.
  VolumeController::MusicOn = isOn;
  _soundsManager->ToggleMusic();
}

void OptionsUIController::SetSound(bool isOn) {
  VolumeController::SoundOn = isOn;
  _soundsManager->ToggleSound();
}

void OptionsUIController::SetFrameRate(bool is60) {
  CustomiseSettings::Need60FPS = is60;
  // The stored choice alone does not alter the running game, so the rate is set here too.
  Screen::SetTargetFrameRate(is60 ? 60 : 30);
  ShowChoices();
}

void OptionsUIController::SetDoorButton(bool hasButton) {
  CustomiseSettings::OpenDoorInterfaceButton = hasButton;
  ShowChoices();
}

// --- Other screens ---

void OptionsUIController::LoadControllSettings() {
  // The lobby's menu goes first, and the pause window is asked only without it. If neither is
  // there, the call does nothing, so Wake may run in any scene.
  if (controllerMenu::thisScript) controllerMenu::thisScript->LoadControllSettings();
  else if (PauseWindow::instance) PauseWindow::instance->LoadControllSettings();
}

void OptionsUIController::ShowControllSettings() {
  if (controllerMenu::thisScript) controllerMenu::thisScript->ShowControllSettings();
  else if (PauseWindow::instance) PauseWindow::instance->ShowControlSettings();
}

void OptionsUIController::ShowPrivacyPolicy() { Application::OpenAddress(URLs::privacyPolicy()); }

void OptionsUIController::RestorAll() {
  // Where no RestorePurchases is present, the press has no effect.
  if (RestorePurchases::instance) RestorePurchases::instance->RestoreAll(nullptr);
}

void OptionsUIController::Hide() {
  object.SetActive(false);
  GameController::instance->resume();
}
