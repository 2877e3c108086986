/*
 * Plays the clip flat, at the set volume, on a click while the component is enabled and has one.
 */
#include "engine/widgets/controls/PressSound.h"

#include "engine/sound/AudioSource.h"

DESCRIBE(PressSound, Component) {
  FIELD(clip);
  FIELD(output);
  FIELD(volume);
  OPERATION(OnClick);
}

void PressSound::OnClick() {
  if (IsEnabled() && clip) AudioSource::PlayFlat(clip, volume, 1, output);
}
