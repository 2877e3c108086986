/*
 * Moves the player up through rating groups and shows where he stands. SetCurrentRating takes the
 * price of each group passed off the points and stores the remainder, so the stored rating counts
 * within the group. The two events tell RatingUI to read everything anew from the manager, which
 * is a single persistent component copied from its template when first needed.
 */
#include "progression/levels/RatingManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "foundation/storage/StoreTransaction.h"
#include "foundation/storage/ZAVStorage.h"

DESCRIBE_RECORD(RatingGroupInfo) { FIELD(ratingForNextGroup); }

DESCRIBE(RatingManager, Component) { FIELD(ratingGroupList).Required(); }

DESCRIBE(RatingUI, Component) {
  FIELD(ratingGroupLabel).Required();
  FIELD(ratingLabel).Required();
  FIELD(ratingBar).Required();
}

thread_local Event<> RatingManager::onRatingGroupUp, RatingManager::onRatingChanged;

namespace {
thread_local Ref<RatingManager> theRating;
}

RatingManager& RatingManager::instance() {
  // The copy sets theRating in its Wake, and the return below relies on that.
  if (!theRating) Copy(*Resources::Load<RatingManager>("Prefabs/RatingManager"));
  return *theRating;
}

void RatingManager::Wake() {
  if (!theRating) theRating = this;
  object.Persist();
}

int RatingManager::CurrentRatingGroup() {
  const int stored = ZAVStorage::Get<int>(currentRatingGroupKey), group = std::clamp(stored, 1, LastGroup());
  // A stored group outside the list is put right in storage too: 0, as before the first write,
  // becomes 1.
  if (group != stored) SetCurrentRatingGroup(group);
  return group;
}

void RatingManager::SetCurrentRatingGroup(int group) {
  if (group > LastGroup()) return Log::Warning("There is no rating group ", group);
  ZAVStorage::Set<int>(currentRatingGroupKey, std::max(group, 1), true);
}

void RatingManager::RatingGroupUp() {
  if (CurrentRatingGroup() == LastGroup()) return;
  SetCurrentRatingGroup(CurrentRatingGroup() + 1);
  onRatingGroupUp();
}

int RatingManager::CurrentRating() const { return ZAVStorage::Get<int>(currentRatingKey); }

void RatingManager::SetCurrentRating(int rating) {
  const StoreTransaction transaction;
  rating = std::max(rating, 0);
  // With 250 points and groups that cost 100 and 120, the player climbs two groups and keeps 30.
  // In the last group the points simply gather.
  while (rating >= CurrentRatingGroupInfo().ratingForNextGroup && CurrentRatingGroup() < LastGroup()) {
    rating -= CurrentRatingGroupInfo().ratingForNextGroup;
    RatingGroupUp();
  }
  // Stored after the climb, so listeners of onRatingGroupUp still read the former rating.
  // onRatingChanged then brings them the final one.
  ZAVStorage::Set<int>(currentRatingKey, rating);
  onRatingChanged();
}

void RatingUI::OnEnable() {
  RatingManager::onRatingGroupUp.Add(this, &RatingUI::UpdateUI);
  RatingManager::onRatingChanged.Add(this, &RatingUI::UpdateUI);
  UpdateUI();
}

void RatingUI::OnDisable() {
  // Pairs with OnEnable. Otherwise enabling the view again would add its handlers a second time.
  RatingManager::onRatingGroupUp.RemoveAll(this);
  RatingManager::onRatingChanged.RemoveAll(this);
}

void RatingUI::UpdateUI() {
  RatingManager& manager = RatingManager::instance();
  const int rating = manager.CurrentRating(), needed = manager.CurrentRatingGroupInfo().ratingForNextGroup;
  ratingGroupLabel->text = ToText(manager.CurrentRatingGroup());
  ratingLabel->text = Join(rating, " / ", needed);
  ratingBar->SetFillAmount(static_cast<float>(rating) / static_cast<float>(needed));
}
