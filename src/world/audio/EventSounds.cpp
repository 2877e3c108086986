/*
 * Turns game events into sounds of the audio library. Start subscribes to round ends, captures and
 * market deals, and each handler picks a key by how the event touches the local player. Nothing is
 * stored between events, so a sound rests on the event's arguments and on the player's state at
 * that moment.
 */
#include "world/audio/EventSounds.h"

#include "catalogue/ownership/MarketController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/Participant.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/flags/ZAVFlag.h"
#include "modes/royale/BrawlfieldsController.h"
#include "world/audio/ZAVAudioResource.h"

DESCRIBE(EventSounds, Component) {}

namespace {

void Sound(const char* key) { ZAVAudioResource::Instance().PlaySound(key, false); }

/// What others have taken before he came is no news.
bool HasJoinedRound(const Ref<PlayerBehavior>& me) { return me && me->props->startPVP; }

}  // namespace

void EventSounds::Start() {
  DefaultGameMode::OnRoundEndResultParams.Add(this, [this](const MatchResultParams& result) {
    if (result.typeGame != TypeGame::Brawlfields) OnRoundEnd(result);  // which tells it when the player is out
  });
  BrawlfieldsController::OnRoundEndResultParams.Add(this, &EventSounds::OnRoundEnd);

  ZAVFlag::CapturedFlag.Add(this, &EventSounds::OnFlagCaptured);
  ControllablePoint::OnCapturedPoint.Add(this, &EventSounds::OnPointCaptured);

  for (Event<Product&>* deal : {&MarketController::onBuyProduct, &MarketController::onUpgradeProduct})
    deal->Add(this, [](Product&) { Sound("Bought"); });
}

void EventSounds::OnRoundEnd(const MatchResultParams& result) {
  const bool isOpen = result.matchResult == TDMResult::Draw || result.matchResult == TDMResult::None;
  // Both must hold: place 1 with Winner gives Victory, but place 2 with Winner gives Defeat. Draw
  // and None are taken first, whatever the place.
  const bool isWon = result.place == 1 && result.matchResult == TDMResult::Winner;
  Sound(isOpen ? "RoundOver" : isWon ? "Victory" : "Defeat");
}

// --- Flags and places ---

void EventSounds::OnFlagCaptured(const ZAVFlag& flag, CapturedTeam before) {
  const CapturedTeam ours = SideOf(TDMManager::MyTeam());
  if (ours == CapturedTeam::None || !HasJoinedRound(PlayerBehavior::MyPlayer())) return;
  // A flag that goes from another side to nobody makes no sound, while one that goes from ours to
  // nobody counts as lost.
  if (flag.capturedFlag == ours) Sound("FlagWon");
  else if (before == ours || flag.capturedFlag != CapturedTeam::None) Sound("FlagLost");
}

void EventSounds::OnPointCaptured(ControllablePoint& point) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!HasJoinedRound(me)) return;
  // The owner may be a single participant or a whole team, so the player's id is tried in both
  // forms.
  const bool isOurs =
      point.CaptureOwner == Participant(*me).id || point.CaptureOwner == Participant(MatchTeam{me->localTeam()}).id;
  Sound(isOurs ? "FlagWon" : "FlagLost");
}
