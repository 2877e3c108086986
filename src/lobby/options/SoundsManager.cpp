/*
 * Keeps two volume sliders, their on/off boxes and VolumeController in step. Enabling the screen
 * sets the sliders from the stored volumes; a moved slider writes the flag and the volume, then
 * redraws the boxes. These belong to OptionsUIController, whose instance must exist by then.
 */
#include "lobby/options/SoundsManager.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/VolumeController.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/widgets/SimpleButtons.h"

DESCRIBE(SoundsManager, Component) {
  FIELD(sliderSound).Required();
  FIELD(sliderMusic).Required();
  OPERATION(SetVolSound);
  OPERATION(SetVolMusic);
}

void SoundsManager::OnEnable() {
  ToggleSound();
  ToggleMusic();
  // The boxes are drawn here too, so they are right even if neither slider had to move.
  ShowSwitches();
}

void SoundsManager::ShowSwitches() {
  OptionsUIController::instance->soundCB->SetIsActive(VolumeController::SoundOn);
  OptionsUIController::instance->musicCB->SetIsActive(VolumeController::MusicOn);
}

void SoundsManager::SetVolSound() {
  // Only exactly 0 counts as off; 0.01 is still on.
  VolumeController::SoundOn = sliderSound->Value() != 0;
  VolumeController::SetVolumeSound(sliderSound->Value());
  ShowSwitches();
}

void SoundsManager::SetVolMusic() {
  VolumeController::MusicOn = sliderMusic->Value() != 0;
  VolumeController::SetVolumeMusic(sliderMusic->Value());
  ShowSwitches();
}

// The slider's change takes it to the mixer.
void SoundsManager::ToggleSound() { sliderSound->SetValue(VolumeController::VolumeSound()); }
void SoundsManager::ToggleMusic() { sliderMusic->SetValue(VolumeController::VolumeMusic()); }
