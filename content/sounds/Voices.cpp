/*
 * Gives every person and zombie a set of cries. Each cry is a function of a throat and a take: it
 * picks or computes a line of points for pitch, mouth, voice and breath, and Utter turns them into
 * sound, often after Hoarse has roughened the throat. AddCry binds the function to one throat and
 * registers it under the person's name. So the same tables serve all throats, and what tells the
 * voices apart is the four numbers of each.
 */
#include "content/sounds/Families.h"
#include "content/sounds/Throat.h"
#include "engine/maths/Random.h"

/// What people and zombies let out: "Sounds/Voices/" + who + "/" + what. Each has takes.

namespace {

struct Person {
  const char* name;
  Throat throat;
};

// Hertz, height, breath and roughness, in the order of Throat. Woman1 speaks at 205 Hz and her
// resonances lie 1.17 times higher, so the first of Ah moves from 780 to about 913.
const Person people[] = {{"Man1", {118, 1.00f, 0.10f, 0.020f}}, {"Woman1", {205, 1.17f, 0.12f, 0.012f}},
                         {"Man2", {98, 0.95f, 0.08f, 0.040f}},  {"Woman2", {232, 1.22f, 0.10f, 0.010f}},
                         {"Man3", {142, 1.05f, 0.16f, 0.015f}}, {"Woman3", {184, 1.12f, 0.18f, 0.025f}}};

// Far rougher than people. Zombie3 has 0.16, and Hoarse in full makes that 0.20, where a beat may
// drop to a fifth of its strength; Utter bears no more than 0.25.
const Person zombies[] = {{"Zombie1", {72, 0.92f, 0.30f, 0.13f}},
                          {"Zombie2", {104, 1.12f, 0.50f, 0.10f}},
                          {"Zombie3", {55, 0.80f, 0.20f, 0.16f}}};

/// Pain and fear make a voice hoarse.
Throat Hoarse(Throat throat, float much) {
  // Changes the copy only; the table of people stays as it is.
  throat.rough += 0.04f * much;
  throat.breath *= 1 + much;
  return throat;
}

Wave Hurt(const Throat& who, int take) {
  // Each point is time, pitch, mouth, voice, breath; the last two are 1 if left out. Cries begin
  // and end with voice 0, so that the buzz does not click on or off. The take is the index, so
  // there must be a row for each take registered below.
  const std::vector<VoicePoint> cries[] = {
      // "Ah!"
      {{0, 1.9f, Uh, 0}, {0.02f, 2.3f, Ah}, {0.12f, 2.1f, Ah, 0.8f}, {0.3f, 1.3f, Uh, 0, 0.5f}},
      // "Ugh."
      {{0, 1.7f, Uh, 0}, {0.015f, 1.9f, Uh}, {0.09f, 1.5f, Oh, 0.7f, 2}, {0.24f, 1, Oh, 0}},
      // "Ow!"
      {{0, 1.8f, Ah, 0}, {0.03f, 2.6f, Ah}, {0.17f, 2, Oh, 0.9f}, {0.38f, 1.2f, Mm, 0, 0.2f}},
      // Between the teeth.
      {{0, 1.5f, Eh, 0, 3}, {0.05f, 2, Eh, 0.9f, 2}, {0.2f, 1.6f, Eh, 0.5f, 3}, {0.34f, 1.3f, Ee, 0, 0.5f}}};
  // The take is also the seed. Each kind of cry starts at its own ten (Die at 10, Fright at 20 and
  // so on), so no two share their random beats.
  return Utter(Hoarse(who, 0.6f), cries[take], take);
}

/// The last breath, and the body on the ground.
Wave Die(const Throat& who, int take) {
  const std::vector<VoicePoint> cries[] = {
      {{0, 2, Uh, 0}, {0.03f, 2.7f, Ah}, {0.3f, 2.2f, Ah, 0.9f}, {0.7f, 1, Uh, 0.4f, 2}, {0.95f, 0.7f, Oh, 0, 0.3f}},
      {{0, 1.6f, Oh, 0},
       {0.03f, 2, Oh},
       {0.2f, 1.7f, Uh, 0.7f, 2},
       {0.28f, 1.5f, Uh, 0.1f, 3},
       {0.36f, 1.6f, Ah, 0.8f, 2},
       {0.85f, 0.7f, Mm, 0, 0.4f}},
      {{0, 2.2f, Eh, 0}, {0.04f, 3, Eh}, {0.16f, 2.7f, Ah}, {0.5f, 1.5f, Oh, 0.6f, 2}, {0.8f, 0.8f, Mm, 0, 0.5f}}};
  const Wave fall =
      Tone(85, 0.2f, 50).Fade(0.05f) * 0.25f + Noise(0.3f, 51 + take).HighPass(500).LowPass(2400).Fade(0.04f) * 0.5f;
  // The body lands at 0.7 s, before even the shortest of the three cries has ended at 0.8 s.
  return Utter(Hoarse(who, 1), cries[take], 10 + take).Add(fall, 0.7f, 0.6f);
}

Wave Fright(const Throat& who, int take) {
  // In the first, breath 4 with voice 0 is the air drawn in; breath 0 at 0.15 s is the short hold
  // before the voice sets in.
  const std::vector<VoicePoint> cries[] = {
      // A breath drawn, and a scream.
      {{0, 1.5f, Uh, 0, 0},
       {0.1f, 1.5f, Ee, 0, 4},
       {0.15f, 2.4f, Eh, 0, 0},
       {0.2f, 3.1f, Ah},
       {0.45f, 3.4f, Ah},
       {0.8f, 2.4f, Ah, 0, 0.5f}},
      // "Oh no."
      {{0, 2, Oh, 0},
       {0.04f, 2.6f, Oh},
       {0.2f, 2.2f, Oh, 0.8f},
       {0.26f, 2.1f, Mm, 0.5f},
       {0.34f, 2.9f, Oh},
       {0.66f, 1.8f, Oh, 0, 0.5f}},
      // "Ee-ah!"
      {{0, 2.5f, Ee, 0}, {0.04f, 3, Ee}, {0.14f, 3.5f, Ah}, {0.3f, 3, Ah, 0.9f}, {0.55f, 2.2f, Uh, 0, 0.5f}}};
  return Utter(Hoarse(who, 0.4f), cries[take], 20 + take);
}

/// "Hup!", and the clothes.
Wave Jump(const Throat& who, int take) {
  // The second take is higher: 1.45 against 1.3, and at its peak 1.3 times that.
  const float up = 1.3f + 0.15f * static_cast<float>(take);
  return Utter(who, {{0, up, Uh, 0}, {0.015f, up, Uh, 0.8f, 2}, {0.07f, 1.3f * up, Eh, 0.7f, 3}, {0.17f, up, Uh, 0, 1}},
               40 + take) +
         Noise(0.2f, 41 + take).HighPass(900).LowPass(3200).Rise(0.06f).Fade(0.06f) * 0.3f;
}

/// A sentence, of which one gets the tune but no word.
Wave Talk(const Throat& who, int take) {
  // Mm is left out, as it serves for the consonants.
  constexpr Mouth vowels[] = {Ah, Eh, Ee, Oh, Uh};
  int vowel = take;
  Random chance(30 + take);
  // Takes 0 to 3 get 4, 5, 6 and 4 syllables.
  const int syllables = 4 + take % 3;
  // The silent first point is needed: each syllable starts at the time of the last point in the
  // line.
  std::vector<VoicePoint> line = {{0, 1.1f, Mm, 0, 0}};
  Wave hisses;
  for (int i = 0; i < syllables; ++i) {
    const float start = line.back().at, length = chance.Range(0.11f, 0.2f);
    // Every second syllable is stressed, beginning with the first in even takes and with the
    // second in odd ones.
    const bool isLast = i == syllables - 1, isStressed = i % 2 == take % 2;
    // Sinks by 0.05 a syllable under the stresses. Take 0 goes 1.35, 1.05, 1.25, 0.95.
    const float pitch = (isStressed ? 1.35f : 1.1f) - 0.05f * static_cast<float>(i);
    // A step of 1 to 4 round the five vowels lands on a different one; 0 or 5 would repeat it.
    // From Oh (3), a step of 3 gives Eh (1).
    vowel = (vowel + chance.Range(1, 5)) % 5;
    // The vowel is reached after 0.04 s. The shortest syllable lasts 0.11 s, so the points stay in
    // order of time, as Utter needs.
    line.push_back({start + 0.04f, pitch, vowels[vowel], isStressed ? 1 : 0.7f});
    line.push_back({start + length, pitch * 0.95f, vowels[vowel], 0.6f});
    // A consonant ends it: hummed, or shut.
    const bool isHummed = chance.Range(0, 2) == 0;
    // The last syllable closes with voice 0 even if it is hummed, so the sentence ends in silence.
    line.push_back({start + length + 0.04f, pitch * 0.9f, Mm, isHummed && !isLast ? 0.5f : 0, 0.2f});
    // The hiss starts halfway through the closing of the mouth and runs on into the next syllable.
    if (!isHummed) hisses.Add(Noise(0.07f, 40 + i).HighPass(3500).Rise(0.015f).Fade(0.025f), start + length + 0.02f);
  }
  // The hisses wait in a wave of their own, because the voice can be made only when the line is
  // complete.
  return Utter(who, line, 30 + take).Add(hisses, 0, 0.5f);
}

/// They drag their breath through a throat that rattles.
Wave Growl(const Throat& who, int take) {
  // Slower than the cries of people, and often more breath than voice: the second take opens with
  // breath 3 against voice 0.1.
  const std::vector<VoicePoint> growls[] = {
      {{0, 1, Mm, 0}, {0.3f, 1.1f, Oh, 0.8f}, {0.8f, 1.3f, Uh}, {1.3f, 0.8f, Oh, 0.5f, 2}, {1.6f, 0.7f, Mm, 0, 0}},
      {{0, 0.9f, Uh, 0, 0}, {0.25f, 1, Eh, 0.1f, 3}, {0.6f, 0.9f, Uh, 0.8f}, {1.1f, 1.2f, Ah}, {1.5f, 0.7f, Oh, 0, 0}},
      {{0, 1.2f, Oh, 0}, {0.1f, 1.5f, Oh}, {0.4f, 1, Ah, 0.5f, 2}, {0.6f, 1.4f, Ah}, {1.2f, 0.8f, Mm, 0, 0}}};
  return Utter(who, growls[take], 50 + take);
}

Wave Snarl(const Throat& who, int take) {
  const std::vector<VoicePoint> snarls[] = {
      {{0, 1.6f, Oh, 0}, {0.03f, 2.1f, Ah}, {0.25f, 1.6f, Eh, 0.7f, 2}, {0.45f, 1, Uh, 0, 0}},
      {{0, 2, Eh, 0}, {0.04f, 2.4f, Eh, 1, 2}, {0.2f, 1.5f, Uh, 0.8f, 2}, {0.38f, 1.2f, Mm, 0, 0}},
      {{0, 1.3f, Uh, 0}, {0.05f, 1.5f, Ah}, {0.3f, 1.9f, Ah, 0.8f, 2}, {0.5f, 1.3f, Oh, 0, 0}}};
  return Utter(Hoarse(who, 0.5f), snarls[take], 60 + take);
}

Wave Expire(const Throat& who, int take) {
  const std::vector<VoicePoint> ends[] = {
      {{0, 2, Uh, 0}, {0.05f, 2.5f, Ah}, {0.5f, 1.8f, Ah, 0.9f, 2}, {1.1f, 0.8f, Oh, 0.5f, 2}, {1.5f, 0.5f, Mm, 0, 0}},
      {{0, 1.6f, Eh, 0}, {0.05f, 2, Eh}, {0.3f, 1.6f, Ah, 0.5f, 3}, {0.5f, 1.9f, Ah}, {1.3f, 0.6f, Uh, 0, 0}}};
  return Utter(Hoarse(who, 0.5f), ends[take], 70 + take);
}

Wave Rage(const Throat& who, int take) {
  // Lifts only the two middle points: the peak is 2.8 in take 0 and 3.22 in take 1, while start
  // and end stay.
  const float up = 1 + 0.15f * static_cast<float>(take);
  return Utter(Hoarse(who, 1),
               {{0, 1.4f, Oh, 0}, {0.15f, 2.2f * up, Ah}, {0.7f, 2.8f * up, Ah}, {1.1f, 1.5f, Uh, 0, 0}}, 80 + take)
      .Drive(0.5f);
}

// Takes a plain function, so every cry must have this same signature.
void AddCry(ContentBuilder& content, const Person& who, const char* what, int takes, Wave (*make)(const Throat&, int),
            float loudness) {
  // The maker holds its own copy of the throat and does not refer back to the person.
  AddTakes(
      content, Join("Voices/", who.name, "/", what), takes,
      [=, throat = who.throat](int take) { return make(throat, take); }, loudness);
}

}  // namespace

CONTENT_GROUP() {
  for (const Person& person : people) {
    // The number of takes must not exceed the rows in the table of the cry, or it reads past the
    // end: 4 for Hurt, 3 for Die and Fright. Jump and Talk compute their lines and have no such
    // table.
    AddCry(content, person, "Hurt", 4, Hurt, Loud::Voice);
    AddCry(content, person, "Die", 3, Die, Loud::Voice + 3);
    AddCry(content, person, "Jump", 2, Jump, Loud::Voice - 7);
    AddCry(content, person, "Fright", 3, Fright, Loud::Voice);
    AddCry(content, person, "Talk", 4, Talk, Loud::Voice - 4);
  }
  // Zombies share the names Hurt and Die with people but play Snarl and Expire, which have 3 and 2
  // rows; Growl has 3. Jump is the same function for both.
  for (const Person& zombie : zombies) {
    AddCry(content, zombie, "Jump", 2, Jump, Loud::Voice - 7);
    AddCry(content, zombie, "Idle", 3, Growl, Loud::Voice - 3);
    AddCry(content, zombie, "Hurt", 3, Snarl, Loud::Voice - 2);
    AddCry(content, zombie, "Die", 2, Expire, Loud::Voice + 3);
    AddCry(content, zombie, "Rage", 2, Rage, Loud::Voice + 4);
  }
}
