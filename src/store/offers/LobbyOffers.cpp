/*
 * Decides whether an offer may appear in the lobby and remembers which one stands there. MayShow
 * only answers; Show does not ask it and replaces whatever stood there. CloseForToday stores the
 * day's number under the offer's name, and MayShow refuses the offer as long as that number is
 * today's.
 */
#include "store/offers/LobbyOffers.h"

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Text.h"
#include "foundation/storage/ZAVStorage.h"
#include "missions/weekly/WeeklyQuestController.h"
#include "progression/levels/LevelManager.h"

DESCRIBE(ForWhoHasPlayed, Component) {}

namespace {

constexpr StoredValue<bool> hasPlayedMatch{"HasPlayedMatch"};
thread_local Ref<SceneObject> standing;

// The object's name is part of the key: a renamed offer forgets its closing, and two of the same
// name share it.
std::string KeyOfLastClosing(const SceneObject& offer) { return Join("LobbyOfferClosed_", offer.name); }
int Today() { return WeeklyQuestController::CurrentTime().GetNumDay(); }

}  // namespace

/// Players of earlier versions have no note of it, but levels.
bool LobbyOffers::HasPlayedMatch() { return hasPlayedMatch || LevelManager::CurrentLevel() > 1; }
void LobbyOffers::NoteMatch() { hasPlayedMatch = true; }

bool LobbyOffers::MayShow(const SceneObject& offer) {
  // An offer does not stand in its own way, nor does one that is gone or switched off.
  const bool isAlone = !standing || !standing->IsActive() || standing.Get() == &offer;
  return HasPlayedMatch() && isAlone && ZAVStorage::Get<int>(KeyOfLastClosing(offer)) != Today();
}

void LobbyOffers::Show(SceneObject& offer) {
  if (standing && standing.Get() != &offer) standing->SetActive(false);
  standing = offer;
  offer.SetActive(true);
}

void LobbyOffers::CloseForToday(SceneObject& offer) {
  offer.SetActive(false);
  ZAVStorage::Set<int>(KeyOfLastClosing(offer), Today(), true);
}

void ForWhoHasPlayed::Wake() { object.SetActive(LobbyOffers::HasPlayedMatch()); }
