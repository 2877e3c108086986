/*
 * Chooses the background track from the state of play, and applies snapshots of the sound mix.
 * PlayMain is the central choice: zones, pauses and the ends of chases and explosions lead to it,
 * and PlayMusic then loads the track and hands it to its MusicInfo. A track that keeps its
 * position saves it when destroyed and reads it back when played. Snapshots act on the music too,
 * as SetSfxSnapshot passes each one it applies to AddEffectSnapshot.
 */
#include "world/audio/BackgroundSoundManager.h"

#include <algorithm>
#include <utility>

#include "combatants/health/Mortal.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/Clock.h"
#include "engine/core/Destroy.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/physics/Collider.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Text.h"
#include "foundation/runtime/TimedDestroyers.h"
#include "foundation/storage/SaveAndLoad.h"
#include "hud/windows/PauseWindow.h"
#include "match/GameController.h"
#include "vehicles/EntityBehavior.h"

DESCRIBE_RECORD(BackGroundAudio) {
  FIELD(state);
  FIELD(namePref);
  FIELD(typeGame);
}

DESCRIBE_RECORD(SfxSnapshot) {
  FIELD(id);
  FIELD(snap);
  FIELD(time);
}

DESCRIBE(MusicInfo, Component) {
  FIELD(snap).Required();
  FIELD(time);
  FIELD(saveLastTimePlay);
  FIELD(audioS);
}

DESCRIBE(ZoneMusic, Component) { FIELD(idZone); }

DESCRIBE(BackgroundSoundManager, Component) {
  FIELD(listMusic);
  FIELD(listSnapshot);
  FIELD(chaisingPause);
  FIELD(test);
  OPERATION(SetMainSfxSnapshot);
  OPERATION(ResetExplosion);
}

thread_local Ref<BackgroundSoundManager> BackgroundSoundManager::instance;

// --- A track ---

void MusicInfo::Wake() {
  if (!audioS) audioS = object.Find<AudioSource>();
}

bool MusicInfo::IsResumed() const { return saveLastTimePlay && audioS && audioS->clip; }
// The object's name has to equal the namePref of its row, as LoadTrack sees to; otherwise the
// reset in the manager's Start would miss this key.
std::string MusicInfo::keySoundTime() const { return Join(keyLastTime, object.name); }

void MusicInfo::Play(float forceTime) {
  if (IsResumed()) audioS->SetTime(lastTimePlay = Load::LoadFloat(keySoundTime()));
  // A forceTime of 0 or less, such as the -1 of the callers here, means the track's own time.
  snap->Apply(forceTime > 0 ? forceTime : time);
}

void MusicInfo::Update() {
  if (IsResumed()) lastTimePlay = audioS->Time();
}

void MusicInfo::OnDestroy() {
  if (IsResumed()) Save::SaveFloat(keySoundTime(), lastTimePlay);
}

// --- A zone ---

namespace {

bool IsMeOrMyVehicle(const Collider& collider) {
  const std::string& tag = collider.object.tag;
  if (!GameController::instance || (tag != "Player" && tag != "MyVehicle")) return false;
  const Ref<Mortal> who = collider.object.FindAbove<Mortal>();
  if (!who) return false;
  // The tag alone does not decide: the Mortal above the collider has to be the local player
  // himself or the car that GameController holds.
  return who == PlayerBehavior::MyPlayer() || who == GameController::instance->carScript;
}

}  // namespace

void ZoneMusic::OnTriggerEnter(Collider& other) {
  if (!BackgroundSoundManager::instance || !IsMeOrMyVehicle(other)) return;
  _isVisited = true;
  BackgroundSoundManager::instance->EnterZone(*this);
}

void ZoneMusic::OnTriggerExit(Collider& other) {
  if (IsMeOrMyVehicle(other)) EndVisit();
}

/// The dead have their collider switched off, of which no trigger is told.
void ZoneMusic::Update() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (_isVisited && me && me->isDead()) EndVisit();
}

void ZoneMusic::EndVisit() {
  _isVisited = false;
  if (BackgroundSoundManager::instance) BackgroundSoundManager::instance->ExitZone(*this);
}

// --- The choice ---

void BackgroundSoundManager::Start() {
  // Sets back positions saved earlier, so that tracks resume only where they stopped under this
  // manager.
  for (const BackGroundAudio& row : listMusic) Save::SaveFloat(Join(MusicInfo::keyLastTime, row.namePref), 0);
  PlayMusic(MusicId::Main, -1);
  SetMainSfxSnapshot();
}

void BackgroundSoundManager::Update() {
  // The exchange clears the switch at once, so it sets off one explosion and not one in every
  // frame.
  if (std::exchange(test, false)) SetSfxSnapshot(SnapshotId::Explosion, -1);
  if (!chaisingPause) {
    // The frame that uses up the time still leaves the chase music on; the next one goes to the
    // else and changes it.
    if (needPlayChaising > 0) needPlayChaising -= Clock::FrameTime();
    else if (currentState == MusicId::Attack) PlayMain(-1);
  }
  if (currentState == MusicId::Pause && !IsPause()) PlayMain(-1);  // online a chase can end under the pause window
  const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
  if (player && bool(player->CurrentCar()) != (currentState == MusicId::Car)) PlayMain(-1);
}

void BackgroundSoundManager::PlayMain(float forceTime) {
  if (explosionActive && currentState != MusicId::Explosion) return;
  // A chase goes before a pause, and a pause before the zone. Among the zones, city gives Main,
  // none gives none, and whatever else gives Zombie.
  if (needPlayChaising > 0) PlayChaising(needPlayChaising);
  else if (IsPause()) PlayMusic(MusicId::Pause, forceTime);
  else if (currentZone == ZoneId::none) PlayMusic(MusicId::none, forceTime);
  else PlayMusic(currentZone == ZoneId::city ? MusicId::Main : MusicId::Zombie, forceTime);
}

bool BackgroundSoundManager::IsPause() {
  return Clock::TimeScale() == 0 || (PauseWindow::instance && PauseWindow::instance->isVisible());
}

void BackgroundSoundManager::PlayChaising(float timePlay) {
  // A shorter call never cuts a chase: with 5 seconds left, 3 changes nothing and 8 makes it 8.
  // During an explosion the time alone is noted, and PlayMain finds it afterwards.
  needPlayChaising = std::max(needPlayChaising, timePlay);
  if (!explosionActive) PlayMusic(MusicId::Attack, -1);
}

void BackgroundSoundManager::ResetChaising() {
  needPlayChaising = 0;
  PlayMain(-1);
}

void BackgroundSoundManager::EnterZone(ZoneMusic& needZone) {
  // A zone is listed once however often it is entered, so that one exit takes it out.
  if (std::ranges::find(listEnterZone, Ref(needZone)) == listEnterZone.end()) listEnterZone.emplace_back(needZone);
  currentZone = needZone.idZone;
  PlayMain(-1);
}

void BackgroundSoundManager::ExitZone(ZoneMusic& needZone) {
  // Drops zones that no longer exist as well. Where zones overlap, the last one still listed takes
  // over; with none left it is the city.
  std::erase_if(listEnterZone, [&](const Ref<ZoneMusic>& zone) { return !zone || zone.Get() == &needZone; });
  currentZone = listEnterZone.empty() ? ZoneId::city : listEnterZone.back()->idZone;
  PlayMain(-1);
}

// --- Changing tracks ---

void BackgroundSoundManager::PlayMusic(MusicId needMusic, float forceTime) {
  // A request made while a track loads is dropped and leaves currentState as it was, so two loads
  // never run at once and mix up the old and the current track.
  if (needMusic == currentState || _loading.IsRunning()) return;
  currentState = needMusic;
  // Without a fitting row the state changes all the same, while the track heard so far plays on.
  if (const BackGroundAudio* row = GetMusic(needMusic)) _loading = StartRoutine(LoadTrack(row->namePref, forceTime));
}

const BackGroundAudio* BackgroundSoundManager::GetMusic(MusicId id) const {
  const auto found = std::ranges::find_if(listMusic, [id](const BackGroundAudio& row) {
    // A row with deathmath fits every game. The first fitting row wins, so a row for one game has
    // to stand before the general one.
    return row.state == id && (row.typeGame == TypeGame::deathmath || GameController::IsPlaying(row.typeGame));
  });
  return found == listMusic.end() ? nullptr : &*found;
}

// Takes the name by value, because the routine sleeps while it loads and must not depend on the
// caller's string.
Routine BackgroundSoundManager::LoadTrack(std::string name, float forceTime) {
  const auto load = Resources::LoadLater("Background_Musik/" + name);
  co_await load;
  MusicInfo& track = Copy(*load->Get<MusicInfo>(), {.name = name, .parent = &object});
  // A track still on its way out goes at once. The current one takes its place and lives on for
  // the new track's time, so that it does not break off as the new snapshot sets in.
  Destroy(objOldMusic);
  objOldMusic = std::exchange(objCurMusic, track.object);
  if (objOldMusic) objOldMusic->Add<DestoyAfterDelay>().StartTimer(track.time);
  track.Play(forceTime);
}

// --- The mix of the other sounds ---

void BackgroundSoundManager::SetSfxSnapshot(SnapshotId val, float timePlay) {
  const auto row = std::ranges::find(listSnapshot, val, &SfxSnapshot::id);
  if (row == listSnapshot.end() || !row->snap) return;
  row->snap->Apply(timePlay > 0 ? timePlay : row->time);
  lastSfxSnapshot = val;
  AddEffectSnapshot(val);
}

void BackgroundSoundManager::SetMainSfxSnapshot() {
  if (!explosionActive && lastSfxSnapshot != SnapshotId::Main) SetSfxSnapshot(SnapshotId::MainSfx, -1);
}

void BackgroundSoundManager::AddEffectSnapshot(SnapshotId val) {
  if (val == SnapshotId::Main || val == SnapshotId::MainSfx) return PlayMain(-1);
  if (val != SnapshotId::Explosion) return;
  explosionActive = true;
  // A further explosion starts the 2 seconds anew: one that follows after 1.5 seconds moves the
  // end to 3.5.
  CancelCalls("ResetExplosion");
  CallLater("ResetExplosion", 2);
  PlayMusic(MusicId::Explosion, -1);
}

void BackgroundSoundManager::ResetExplosion() {
  // Has to fall first, since SetMainSfxSnapshot does nothing during an explosion. The MainSfx
  // snapshot then leads through AddEffectSnapshot to PlayMain, which brings the music back.
  explosionActive = false;
  CancelCalls("ResetExplosion");
  SetMainSfxSnapshot();
}
