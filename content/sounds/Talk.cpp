/*
 * Strings seven buzzing syllables into a sentence for each of four speakers. A speaker's seed
 * settles the lengths, pitches and vowels, and the hertz gives the voice its height.
 */
#include "content/sounds/Families.h"

/// People of the street talk without words: some syllables, each with its vowel, that fall towards the end.

namespace {

struct Speaker {
  const char* name;
  float hertz;
  uint64_t seed;
};

Wave Syllable(float hertz, float mouth, float seconds) {
  const Wave throat = Buzz(hertz, seconds, hertz * 0.93f);
  // Two rings make the vowel, the upper at 2.3 times the lower, and the low-passed copy keeps some
  // chest under them.
  Wave sound = Wave(throat).Ring(mouth, 0.004f) + Wave(throat).Ring(mouth * 2.3f, 0.003f) * 0.5f +
               Wave(throat).LowPass(400) * 0.3f;
  return sound.Rise(0.02f).Fade(seconds * 0.5f).Close(0.02f);
}

Wave Sentence(const Speaker& speaker) {
  constexpr int syllables = 7;
  Random random(speaker.seed);
  Wave sentence;
  float at = 0;
  for (int i = 0; i < syllables; ++i) {
    // The melody falls from 1.15 to 0.85 over the seven syllables.
    const float seconds = random.Range(0.11f, 0.2f), melody = 1.15f - 0.05f * static_cast<float>(i);
    sentence.Add(Syllable(speaker.hertz * melody * random.Range(0.94f, 1.08f), random.Range(420.0f, 820.0f), seconds),
                 at);
    // A longer pause after the third syllable splits the sentence in two.
    at += seconds + (i == 2 ? 0.09f : 0.01f);
  }
  return sentence;
}

}  // namespace

CONTENT_GROUP() {
  // The maker copies the speaker, as this list is gone after the loop.
  for (const Speaker& speaker : {Speaker{"Talk1", 125, 3}, {"Talk2", 205, 7}, {"Talk3", 145, 11}, {"Talk4", 230, 19}})
    AddSound(content, Join("People/", speaker.name), [speaker] { return Sentence(speaker); }, Loud::Voice - 2);
}
