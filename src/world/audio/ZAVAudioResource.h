#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Resources.h"

class AudioClip;
class AudioSource;

struct DictionaryClip {
  std::string key;
  std::string pathClip;
  int keyGroup = 0;  // for those who keep the list in order
};

/// The sounds of the library.
class ListClipsForTools : public Asset {
 public:
  std::vector<DictionaryClip> listClips;
  std::vector<std::string> listGroup;  // nothing reads this yet
};

/// A loaded clip of the library. It asks to be released ten seconds after the last source gave it up.
class DictionaryAudioClips {
 public:
  Ref<AudioClip> clip;
  std::string name;

  int count() const { return _count; }
  void SetCount(int count);

 private:
  int _count = 0;
  RoutineHandle _unload;
};

/// Short sounds of the interface by key. Each is loaded when it is first wanted, and played on one of a few sources.
class ZAVAudioResource : public Component {
 public:
  static thread_local Ref<ZAVAudioResource> instance;

  /// Made at the first call, for the whole run.
  static ZAVAudioResource& Instance();
  /// To try a clip out.
  static void PlayTestSound(const Ref<AudioClip>& clip);

  /// Nothing is heard of an unknown key, of one that is still being loaded, or while all sources are busy.
  void PlaySound(const std::string& key, float volume, float pitch, bool loop);
  void PlaySound(const std::string& key, bool loop) { PlaySound(key, 1, 1, loop); }
  void Stop(std::string_view key);
  bool IsLoaded(const std::string& key) const { return dictionaryClips.contains(key); }

  /// Puts a key on the queue of those to be released, and takes it off again.
  void UnloadClip(const std::string& key) { queueClip.push_back(key); }
  void Remove(const std::string& key) { std::erase(queueClip, key); }

  void Wake() override;
  void Update() override;

 private:
  struct ListAudioSource {
    std::string key;  // played last
    Ref<AudioSource> audio;
  };

  Routine Play(std::string key, float volume, float pitch, bool loop);
  ListAudioSource* SourceFor(const std::string& key);

  std::map<std::string, std::string> dictionaryClipsPath;
  std::map<std::string, DictionaryAudioClips> dictionaryClips;
  std::vector<ListAudioSource> listAudioSource;
  std::deque<std::string> queueClip;
  std::set<std::string> listKeyLoading;
};
