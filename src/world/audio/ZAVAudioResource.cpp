/*
 * Plays clips by key through the sources below its object and lets go of clips that no source
 * holds any more. PlaySound starts Play, which loads a missing clip, gets a source from SourceFor
 * and moves the use count from the source's old key to the new one. A count of 0 starts a timer of
 * ten seconds that ends in UnloadClip, and Update works through queueClip to release clips.
 */
#include "world/audio/ZAVAudioResource.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"

DESCRIBE_RECORD(DictionaryClip) {
  FIELD(key);
  FIELD(pathClip);
  FIELD(keyGroup);
}

DESCRIBE(ListClipsForTools, Asset) {
  FIELD(listClips);
  FIELD(listGroup);
}

DESCRIBE(ZAVAudioResource, Component) {}

thread_local Ref<ZAVAudioResource> ZAVAudioResource::instance;

namespace {

Routine UnloadLater(std::string key) {
  co_await Seconds(10);
  ZAVAudioResource::Instance().UnloadClip(key);
}

}  // namespace

void DictionaryAudioClips::SetCount(int count) {
  _count = count;
  ZAVAudioResource& library = ZAVAudioResource::Instance();
  if (count >= 1) {
    library.Remove(name);
    _unload.Stop();
  } else if (!_unload.IsRunning()) {
    _unload = library.StartRoutine(UnloadLater(name));
  }
}

ZAVAudioResource& ZAVAudioResource::Instance() {
  // The copy's own Wake sets instance, which the next line relies on.
  if (!instance) Copy(*Resources::Load<SceneObject>("Prefabs/Lobby/ZAVAudioResource"));
  return *instance;
}

void ZAVAudioResource::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
  if (const auto list = Resources::Load<ListClipsForTools>("Sound/ListAudioClips"))
    for (const DictionaryClip& row : list->listClips) dictionaryClipsPath.emplace(row.key, row.pathClip);
  for (const Ref<AudioSource>& source : object.FindAllBelow<AudioSource>()) listAudioSource.push_back({"", source});
}

void ZAVAudioResource::PlayTestSound(const Ref<AudioClip>& clip) {
  thread_local Ref<AudioSource> listenClip;
  if (!listenClip) listenClip = SceneObject::Create("test sound").Add<AudioSource>();
  listenClip->isPlaced = false;
  listenClip->clip = clip;
  listenClip->Play();
}

void ZAVAudioResource::PlaySound(const std::string& key, float volume, float pitch, bool loop) {
  if (!key.empty() && !listKeyLoading.contains(key)) StartRoutine(Play(key, volume, pitch, loop));
}

// The key is taken by value, since the routine outlives the call and the caller's string may be
// gone after the wait.
Routine ZAVAudioResource::Play(std::string key, float volume, float pitch, bool loop) {
  if (!IsLoaded(key)) {
    const auto path = dictionaryClipsPath.find(key);
    if (path == dictionaryClipsPath.end() || path->second.empty()) co_return;
    listKeyLoading.insert(key);
    const auto load = Resources::LoadLater(path->second);
    co_await load;
    dictionaryClips[key].clip = load->Get<AudioClip>();
    dictionaryClips[key].name = key;
    listKeyLoading.erase(key);
  }

  ListAudioSource* row = SourceFor(key);
  if (!row) co_return;
  // A source that plays its own key again takes the count from 1 to 0 and back to 1: the first
  // step starts the unload timer, and the second stops it.
  if (!row->key.empty()) {
    DictionaryAudioClips& before = dictionaryClips.at(row->key);
    before.SetCount(before.count() - 1);
  }
  DictionaryAudioClips& entry = dictionaryClips.at(key);
  entry.SetCount(entry.count() + 1);
  row->key = key;

  AudioSource& source = *row->audio;
  source.isLooping = loop;
  source.clip = entry.clip;
  source.volume = volume;
  source.pitch = pitch;
  source.PlayOnce(entry.clip, volume);
}

/// The one that played the key before, else the last idle one.
ZAVAudioResource::ListAudioSource* ZAVAudioResource::SourceFor(const std::string& key) {
  ListAudioSource* idle = nullptr;
  for (ListAudioSource& row : listAudioSource) {
    if (row.key == key) return &row;
    if (!row.audio->IsPlaying()) idle = &row;
  }
  return idle;
}

void ZAVAudioResource::Stop(std::string_view key) {
  // The row keeps its key and the clip its count, so a stopped clip stays loaded until another key
  // takes the source.
  for (const ListAudioSource& row : listAudioSource)
    if (row.key == key) row.audio->Stop();
}

/// Releases one clip a frame.
void ZAVAudioResource::Update() {
  if (queueClip.empty()) return;
  const auto entry = dictionaryClips.find(queueClip.front());
  queueClip.pop_front();
  // The count is asked again here, since the key may have come back into use while it waited in
  // the queue.
  if (entry == dictionaryClips.end() || entry->second.count() > 0) return;
  // Taken before the erase, which drops the entry's own reference, so that IsReferredTo tells only
  // of others.
  AudioClip* clip = entry->second.clip.Get();
  dictionaryClips.erase(entry);
  if (clip && !clip->IsReferredTo()) Destroy(clip);  // a button may hold the same one
}
