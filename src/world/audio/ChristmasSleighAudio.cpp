/*
 * Switches the sleigh's two sources on and off together by the player's distance, and leaves the
 * blend between them to mixer snapshots. Watch checks twice a second and keeps inTrigger through
 * SetNear, while ChangeStopState, called by the route's event, keeps _isAtStop. Both flags
 * together choose the snapshot.
 */
#include "world/audio/ChristmasSleighAudio.h"

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "world/objects/NavigationByPoints.h"

DESCRIBE(ChristmasSleighAudio, Component) {
  FIELD(oneAudioSource).Required();
  FIELD(stopAudioSource).Required();
  FIELD(oleninaSnapshot).Required();
  FIELD(stopSnapshot).Required();
  FIELD(mainSnapshot).Required();
  FIELD(distancePlay);
  FIELD(curZeppelin);
}

void ChristmasSleighAudio::Start() {
  if (curZeppelin) curZeppelin->OnStayPointNear.Add(this, &ChristmasSleighAudio::ChangeStopState);
  StartRoutine(Watch());
}

Routine ChristmasSleighAudio::Watch() {
  while (true) {
    co_await Until{[] { return bool(PlayerBehavior::MyPlayer()); }};
    const Ref<PlayerBehavior> player = PlayerBehavior::MyPlayer();
    const float distance = Distance(player->object.Position(), object.Position());
    if (player->CurrentCar()) {
      SetNear(false);  // the vehicle's own mix stays
    } else if (inTrigger ? distance > distancePlay : distance < distancePlay) {
      // SetNear turns inTrigger over first, so the snapshot below is chosen by the new value.
      SetNear(!inTrigger);
      (!inTrigger ? mainSnapshot : _isAtStop ? stopSnapshot : oleninaSnapshot)->Apply(5);
    }
    co_await Seconds(0.5);
  }
}

void ChristmasSleighAudio::SetNear(bool isNear) {
  inTrigger = isNear;
  oneAudioSource->SetEnabled(isNear);
  stopAudioSource->SetEnabled(isNear);
}

void ChristmasSleighAudio::ChangeStopState(bool enable) {
  // Kept even while the player is far off, so that Watch picks the right snapshot once he comes
  // near.
  _isAtStop = enable;
  if (!inTrigger) return;
  if (enable) stopSnapshot->Apply(10);
  else oleninaSnapshot->Apply(5);
}
