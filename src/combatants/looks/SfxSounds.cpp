#include "combatants/looks/SfxSounds.h"

#include "engine/core/content/Describe.h"
#include "engine/maths/Random.h"
#include "engine/sound/AudioClip.h"

DESCRIBE_RECORD(SfxSounds) {
  FIELD(id);
  FIELD(sounds);
  FIELD(volume);
}

Ref<AudioClip> SfxSounds::GetRandom() const { return sounds.empty() ? nullptr : Random::Shared().Pick(sounds); }
