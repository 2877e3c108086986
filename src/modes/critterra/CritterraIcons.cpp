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
    if (i < names.size()) row[i]->sprite = names[i].empty() ? "hand" : names[i];
  }
}

void CritterraIcons::Show(const Names& ofOurs, const Names& ofOnScene, const Names& ofTheirs) {
  Fill(ours, ofOurs);
  Fill(onScene, ofOnScene);
  Fill(theirs, ofTheirs);
}
