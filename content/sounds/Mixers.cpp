// Lays out three mixers, for sounds, music and voices, with their groups and snapshots. A group is
// tied by name to a level of its mixer and may pass its sound to another group, up to the one that
// has no output and holds the volume. Snapshots carry levels for the groups before that one.
// Mixers, groups and snapshots find one another by path, so names must match everywhere.
#define CONTENT_PACK START_PACK
#include "content/Builder.h"
#include "engine/sound/Mixer.h"

/// Where sounds go. The player's volumes sit on the last group of each way; snapshots move the groups before it.

namespace {

/// Each track of music has a group of its own and a snapshot that leaves only this one to be heard.
const char* const tracks[] = {"Lobby", "City", "Attack", "Zombies", "Drive", "Pause", "Ringing"};

// `level` is both the end of the path and the key in the mixer's `levels`. The lambda keeps the
// pointers and not the text, so pass literals or other strings that last.
void AddGroup(ContentBuilder& content, const char* mixer, const char* level, const char* output = nullptr) {
  content.AddAsset<MixerGroup>(Join("Mixers/", mixer, "/", level), [=](MixerGroup& group) {
    group.mixer = Resources::Load<Mixer>(Join("Mixers/", mixer));
    group.level = level;
    if (output) group.output = Resources::Load<MixerGroup>(Join("Mixers/", mixer, "/", output));
  });
}

void AddSnapshot(ContentBuilder& content, const char* mixer, const char* name, std::map<std::string, float> levels) {
  content.AddAsset<MixerSnapshot>(Join("Mixers/", mixer, "/Snapshots/", name), [=](MixerSnapshot& snapshot) {
    snapshot.mixer = Resources::Load<Mixer>(Join("Mixers/", mixer));
    snapshot.levels = levels;
  });
}

}  // namespace

ASSET(Mixer, "Mixers/Sound") {
  // The sleigh's groups start at -40 and stand at 0 in the snapshots named after them.
  asset.levels = {
      {"VolSound", 0.0f}, {"World", 0.0f}, {"Interface", 0.0f}, {"SleighRide", -40.0f}, {"SleighStop", -40.0f}};
}
ASSET(Mixer, "Mixers/Music") {
  asset.levels = {{"VolMusic", 0.0f}};
  for (const char* track : tracks) asset.levels[track] = -6;
}
ASSET(Mixer, "Mixers/VoiceChat") { asset.levels = {{"VolVoiceChat", 0.0f}}; }

CONTENT_GROUP() {
  AddGroup(content, "Sound", "VolSound");
  AddGroup(content, "Sound", "World", "VolSound");
  AddGroup(content, "Sound", "Interface", "VolSound");
  for (const char* sleigh : {"SleighRide", "SleighStop"}) {
    AddGroup(content, "Sound", sleigh, "VolSound");
    AddSnapshot(content, "Sound", sleigh, {{sleigh, 0.0f}});
  }
  // Written out because its path and its level differ: it shares "World", so snapshots that lower
  // the world lower shots too. It is the one group here with a `background`, the music.
  content.AddAsset<MixerGroup>("Mixers/Sound/Shots", [](MixerGroup& group) {
    group.mixer = Resources::Load<Mixer>("Mixers/Sound");
    group.level = "World";
    group.output = Resources::Load<MixerGroup>("Mixers/Sound/VolSound");
    group.background = Resources::Load<MixerGroup>("Mixers/Music/VolMusic");
  });
  AddGroup(content, "Music", "VolMusic");
  AddGroup(content, "VoiceChat", "VolVoiceChat");

  AddSnapshot(content, "Sound", "Main", {});
  AddSnapshot(content, "Sound", "MainSfx", {});
  AddSnapshot(content, "Sound", "Pause", {{"World", -18.0f}});
  AddSnapshot(content, "Sound", "Explosion", {{"World", -14.0f}});
  AddSnapshot(content, "Sound", "UndeWater", {{"World", -12.0f}});
  for (const char* track : tracks) {
    AddGroup(content, "Music", track, "VolMusic");
    std::map<std::string, float> others;
    // Compares pointers, which works because both names come from the same array. "City" gets the
    // other six tracks at silence and no entry of its own.
    for (const char* other : tracks)
      if (other != track) others[other] = Mixer::Silence;
    AddSnapshot(content, "Music", track, std::move(others));
  }
}
