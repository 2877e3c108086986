/*
 * Paints the three rows of creature icons from lists of sprite names. A side's row keeps its full
 * length, while the middle row hides the places it has no name for.
 */
#include "modes/critterra/CritterraIcons.h"

#include "engine/core/content/Describe.h"
#include "engine/widgets/Sprite.h"

DESCRIBE(CritterraIcons, Component) {
  FIELD(ours);
  FIELD(onScene);
  FIELD(theirs);
}

thread_local Ref<CritterraIcons> CritterraIcons::instance;

static void Fill(const std::vector<Ref<Sprite>>& row, const CritterraIcons::Names& names) {
  for (size_t i = 0; i < row.size(); ++i) {
    row[i]->object.SetActive(i < names.size());
    // An empty name, for a carried creature, becomes a hand.
    if (i < names.size()) row[i]->sprite = names[i].empty() ? "hand" : names[i];
  }
}

/// With a dot for each that is still missing.
static void FillSide(const std::vector<Ref<Sprite>>& row, CritterraIcons::Names names) {
  // Counted before the padding: 2 names in a row of 5 give 2 opaque icons and 3 faint dots.
  const size_t count = names.size();
  names.resize(row.size(), "dot");
  Fill(row, names);
  for (size_t i = 0; i < row.size(); ++i) row[i]->color.a = i < count ? 1 : 0.3f;
}

void CritterraIcons::Show(const Names& ofOurs, const Names& ofOnScene, const Names& ofTheirs) {
  FillSide(ours, ofOurs);
  Fill(onScene, ofOnScene);
  FillSide(theirs, ofTheirs);
}
