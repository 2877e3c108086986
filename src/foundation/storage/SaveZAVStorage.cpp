/*
 * Saves ZAVStorage's list of changed values one per frame, in a routine on CoroutineRunner.
 * SaveAll fills the list before it calls StartSaveKeys; once the routine runs, canOpenNextLevel
 * stays false until it has flushed.
 */
#include "foundation/storage/SaveZAVStorage.h"

#include "engine/core/Destroy.h"
#include "engine/core/content/Describe.h"
#include "engine/store/Preferences.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE(SaveZAVStorage, Component) {}

thread_local Ref<SaveZAVStorage> SaveZAVStorage::instance;
thread_local bool SaveZAVStorage::canOpenNextLevel = false;

void SaveZAVStorage::Init() {
  if (!instance) SceneObject::Create("SaveZAVStorage").Add<SaveZAVStorage>();
}

void SaveZAVStorage::Wake() {
  if (instance) return Destroy(object);
  instance = this;
  object.Persist();
}

void SaveZAVStorage::StartSaveKeys(int count) {
  Init();
  // With nothing to save no routine starts, so the flag must be set here or it could stay false.
  if (count == 0) canOpenNextLevel = true;
  else CoroutineRunner::Instance().StartRoutine(SaveOneKeyPerSecond(count));
}

Routine SaveZAVStorage::SaveOneKeyPerSecond(int count) {
  canOpenNextLevel = false;
  for (int i = 0; i < count; ++i) {
    ZAVStorage::SaveAllByFrame(i);
    co_await NextFrame();
  }
  Preferences::Flush();
  canOpenNextLevel = true;
}
