/*
 * Tells from where and how loudly sound is heard. Enabled listeners queue up in a list, and the
 * latest of them gives the pose.
 */
#include "engine/sound/AudioListener.h"

namespace {
thread_local std::vector<Ref<AudioListener>> listeners;
thread_local std::pair<Vector3, Quaternion> pose;
thread_local float volume = 1;
}  // namespace

DESCRIBE(AudioListener, Component) {}

float AudioListener::Volume() { return volume; }
void AudioListener::SetVolume(float value) { volume = Clamp01(value); }

void AudioListener::OnEnable() { listeners.push_back(this); }
void AudioListener::OnDisable() { std::erase(listeners, Ref(this)); }

std::pair<Vector3, Quaternion> AudioListener::Pose() {
  // The pose is stored as well as returned, so it remains when the last listener is gone.
  if (!listeners.empty()) pose = {listeners.back()->object.Position(), listeners.back()->object.Rotation()};
  return pose;
}
