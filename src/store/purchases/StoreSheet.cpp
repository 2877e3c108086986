/*
 * Plays the device's store: Wake stocks it from the shelf, and Update opens the window while
 * DeviceStore has a purchase to ask about. Pay and Cancel only pass on the decision; the window
 * closes in the next Update that finds nothing asked.
 */
#include "store/purchases/StoreSheet.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/outside/DeviceStore.h"
#include "engine/widgets/Label.h"
#include "foundation/languages/ScriptLocalization.h"

DESCRIBE_RECORD(StoreSheet::Item) {
  FIELD(id);
  FIELD(title);
  FIELD(kind);
  FIELD(dollars);
}

DESCRIBE(StoreSheet, Component) {
  FIELD(shelf);
  FIELD(window).Required();
  FIELD(titleLabel).Required();
  FIELD(priceLabel).Required();
  OPERATION(Pay);
  OPERATION(Cancel);
}

void StoreSheet::Wake() {
  std::vector<StoreOffer> offers;
  // Rounding to whole cents first removes the error of the float: 99.99 gives 9'999 cents and then
  // 99'990'000 millionths, where scaling it directly would end near 99'989'998.
  for (const Item& item : shelf) offers.push_back({item.id, std::llround(item.dollars * 100.0) * 10'000, "USD"});
  DeviceStore::Stock(offers);
}

void StoreSheet::Update() {
  const std::optional<StoreOffer> asked = DeviceStore::Asked();
  // The labels are filled only as the window opens, not in every frame.
  if (asked && !window->IsActiveSelf()) Show(asked->id);
  window->SetActive(asked.has_value());
}

void StoreSheet::Show(const std::string& id) {
  // The id has to be on the shelf. Wake stocks the store from the same list, so the two must
  // change together.
  const Item& item = *std::ranges::find(shelf, id, &Item::id);
  titleLabel->text = Join(ScriptLocalization::Get(item.kind), ": ", ScriptLocalization::Get(item.title));
  priceLabel->text = Join(item.dollars, " $");
}

void StoreSheet::Pay() { DeviceStore::Decide(true); }
void StoreSheet::Cancel() { DeviceStore::Decide(false); }
