/*
 * Chooses one clip from a sound's list, by chance or by a fixed voice number, and gives null if
 * the list is empty.
 */
#include "combatants/looks/SfxSounds.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioClip.h"

DESCRIBE_RECORD(SfxSounds) {
  FIELD(id);
  FIELD(sounds);
  FIELD(volume);
  FIELD(isVoice);
}

Ref<AudioClip> SfxSounds::GetRandom() const {
  thread_local Random random;  // what happens in the game must not depend on what is heard
  const int count = static_cast<int>(sounds.size());
  if (count < 2) return count ? sounds.front() : nullptr;
  // After the first time the step is at least 1, so no clip comes twice running: of four, after
  // index 2, come 3, 0 or 1.
  const int other = random.Range(_last < 0 ? 0 : 1, count);
  _last = (std::max(_last, 0) + other) % count;
  return sounds[_last];
}

Ref<AudioClip> SfxSounds::OfVoice(int voice) const {
  // Unsigned, because a negative voice would otherwise give a negative remainder.
  return sounds.empty() ? nullptr : sounds[static_cast<unsigned>(voice) % sounds.size()];
}
