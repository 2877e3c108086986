/*
 * Chooses a microphone at the start and ties two sliders to the stored voice settings. A moved
 * slider writes to CustomiseSettings, updates the options screen if there is one, and fires an
 * event. The Toggle methods go the other way, from the settings to the sliders, where 0 stands for
 * switched off.
 */
#include "net/connection/VoiceChat.h"

#include <algorithm>

#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/outside/VoiceService.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/storage/CustomiseSettings.h"
#include "foundation/storage/VolumeController.h"
#include "lobby/options/OptionsUIController.h"
#include "lobby/widgets/SimpleButtons.h"

DESCRIBE(ZAVVoiceChat, Component) {}

DESCRIBE(VoiceChatSensetivityChanger, Component) {
  FIELD(_micSlider).Required();
  FIELD(_voiceChatSlider).Required();
  FIELD(_voiceChatMixer);
  OPERATION(OnMicSensetivityChange);
  OPERATION(OnVoiceChatVolumeChange);
}

thread_local Ref<ZAVVoiceChat> ZAVVoiceChat::instance;
thread_local Event<> VoiceChatSensetivityChanger::OnMicSensitivityChanged;
thread_local Event<> VoiceChatSensetivityChanger::OnVoiceChatVolumeChanged;

namespace {
// The least that counts as switched on; 0 on the slider is kept for off.
constexpr float leastSensitivity = 0.01f;
}

void ZAVVoiceChat::Wake() {
  // The first one stays for the run, and a later copy removes its own object before it can take
  // over the instance.
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
}

void ZAVVoiceChat::Start() {
  for (const std::string& name : VoiceService::microphones) Log::Debug("Microphone.devices: ", name);
  // The first device in the list is taken. Without any, none is chosen, but detection is still set
  // below.
  if (!VoiceService::microphones.empty()) VoiceService::ChooseMicrophone(VoiceService::microphones.front());
  VoiceService::SetDetection(CustomiseSettings::MicrophoneEnabled);
}

void VoiceChatSensetivityChanger::Wake() {
  _micSlider->SetValue(std::max<float>(CustomiseSettings::MicrophoneSensetivity, leastSensitivity));
  ToggleVoiceChatVolume();
}

void VoiceChatSensetivityChanger::OnMicSensetivityChange() {
  // ToggleMicSensetivity puts the slider to 0 for a microphone that is off. Going on here would
  // switch it on again and overwrite the stored sensitivity.
  if (_micSlider->Value() == 0) return;
  // 0.004 becomes 0.01, while 0.3 stays as it is.
  _micSlider->SetValue(std::max(_micSlider->Value(), leastSensitivity));
  CustomiseSettings::MicrophoneEnabled = true;
  CustomiseSettings::MicrophoneSensetivity = _micSlider->Value();
  if (OptionsUIController::instance) OptionsUIController::instance->micIntensityCB->SetIsActive(true);
  OnMicSensitivityChanged();
}

void VoiceChatSensetivityChanger::OnVoiceChatVolumeChange() {
  const float volume = _voiceChatSlider->Value();
  // Only the mixer gets the converted value. The settings keep the plain slider position, so that
  // ToggleVoiceChatVolume can put it back unchanged.
  if (_voiceChatMixer) _voiceChatMixer->Set("VolVoiceChat", VolumeController::ConvSliderToSound(volume));
  CustomiseSettings::VoiceChatEnabled = volume > 0;
  CustomiseSettings::VoiceChatVolume = volume;
  if (OptionsUIController::instance) OptionsUIController::instance->voiceChatCB->SetIsActive(volume > 0);
  OnVoiceChatVolumeChanged();
}

void VoiceChatSensetivityChanger::ToggleMicSensetivity() {
  _micSlider->SetValue(CustomiseSettings::MicrophoneEnabled ? float{CustomiseSettings::MicrophoneSensetivity} : 0);
  OnMicSensitivityChanged();
}

void VoiceChatSensetivityChanger::ToggleVoiceChatVolume() {
  _voiceChatSlider->SetValue(CustomiseSettings::VoiceChatEnabled ? float{CustomiseSettings::VoiceChatVolume} : 0);
}
