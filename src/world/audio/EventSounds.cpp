#include "world/audio/EventSounds.h"

#include "catalogue/ownership/MarketController.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "match/deathmatch/TDMManager.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/Participant.h"
#include "match/rounds/DefaultGameMode.h"
#include "modes/flags/ZAVFlagController.h"
#include "modes/royale/BrawlfieldsController.h"
#include "world/audio/ZAVAudioResource.h"

DESCRIBE(EventSounds, Component) {}

static void Sound(const char* key) { ZAVAudioResource::Instance().PlaySound(key, false); }

void EventSounds::Start() {
  DefaultGameMode::OnRoundEndResultParams.Add(this, [this](const MatchResultParams& result) {
    if (result.typeGame != TypeGame::Brawlfields) OnRoundEnd(result);  // which tells it when the player is out
  });
  BrawlfieldsController::OnRoundEndResultParams.Add(this, &EventSounds::OnRoundEnd);

  for (Event<>* begin : {&DefaultGameMode::OnStartRound, &DefaultGameMode::OnRestartRound})
    begin->Add(this, [this] { _flags = {}; });
  ZAVFlag::CapturedFlag.Add(this, &EventSounds::OnFlagCaptured);
  ControllablePoint::OnCapturedPoint.Add(this, &EventSounds::OnPointCaptured);

  for (Event<Product&>* deal : {&MarketController::onBuyProduct, &MarketController::onUpgradeProduct})
    deal->Add(this, [](Product&) { Sound("Bought"); });
}

void EventSounds::OnRoundEnd(const MatchResultParams& result) {
  const bool isOpen = result.matchResult == TDMResult::Draw || result.matchResult == TDMResult::None;
  const bool isWon = result.place == 1 && result.matchResult == TDMResult::Winner;
  Sound(isOpen ? "RoundOver" : isWon ? "Victory" : "Defeat");
}

// --- Flags and places ---

EventSounds::HeldFlags EventSounds::CountFlags() {
  HeldFlags held;
  const CapturedTeam mine = SideOf(TDMManager::MyTeam());
  if (!ZAVFlagController::instance || mine == CapturedTeam::None) return held;
  for (const Ref<ZAVFlag>& flag : ZAVFlagController::instance->GetListFlag()) {
    if (!flag || flag->capturedFlag == CapturedTeam::None) continue;
    ++(flag->capturedFlag == mine ? held.ours : held.theirs);
  }
  return held;
}

void EventSounds::OnFlagCaptured() {
  const HeldFlags before = std::exchange(_flags, CountFlags());
  if (_flags.ours > before.ours) Sound("FlagWon");
  else if (_flags.ours < before.ours || _flags.theirs > before.theirs) Sound("FlagLost");
}

void EventSounds::OnPointCaptured(ControllablePoint& point) {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  const bool isOurs =
      point.CaptureOwner == Participant(*me).id || point.CaptureOwner == Participant(MatchTeam{me->localTeam()}).id;
  Sound(isOurs ? "FlagWon" : "FlagLost");
}
