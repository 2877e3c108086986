/*
 * Picks a snapshot from the state of the game and hands it to the BackgroundSoundManager when it
 * differs from the one in force. A pause outranks being under water.
 */
#include "world/audio/WorldMix.h"

#include "engine/core/content/Describe.h"
#include "engine/picture/Camera.h"
#include "world/audio/BackgroundSoundManager.h"
#include "world/audio/StepSoundManager.h"

DESCRIBE(WorldMix, Component) {}

namespace {

bool IsUnderWater() {
  const Ref<Camera> view = Camera::Main();
  const Ref<StepSoundManager>& grounds = StepSoundManager::instance;
  return view && grounds && grounds->_waterBoat && view->object.Position().y < grounds->_waterBoat->Position().y;
}

}  // namespace

void WorldMix::Update() {
  const Ref<BackgroundSoundManager>& mix = BackgroundSoundManager::instance;
  if (!mix || mix->SfxState() == SnapshotId::Explosion) return;  // which ends by itself
  const bool isPause = BackgroundSoundManager::IsPause();
  const SnapshotId wanted = isPause ? SnapshotId::Pause : IsUnderWater() ? SnapshotId::UndeWater : SnapshotId::MainSfx;
  // Without this the same change would be asked for again at every update, and the pause music
  // with it.
  if (wanted == mix->SfxState()) return;
  mix->SetSfxSnapshot(wanted, -1);
  if (isPause) mix->PlayMain(-1);
}
