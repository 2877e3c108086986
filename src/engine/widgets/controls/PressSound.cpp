#include "engine/widgets/controls/PressSound.h"

#include "engine/sound/AudioSource.h"

DESCRIBE(PressSound, Component) {
  field("clip", &PressSound::clip);
  field("output", &PressSound::output);
  field("volume", &PressSound::volume);
  operation("OnClick", &PressSound::OnClick);
}

void PressSound::OnClick() {
  if (IsEnabled() && clip) AudioSource::PlayFlat(clip, volume, 1, output);
}
