/*
 * Turns being seen, hidden or tapped into uses of a tutorial object. A step arrives at
 * OnStepStart, which passes it to the base and looks whether the object is in view already; if
 * not, OnEnable or Update takes over once it appears. The waits are routines in real seconds that
 * end in Use. Each entry of `values` has two flags, started and used, so that something seen or
 * tapped before its step still counts when the step comes.
 */
#include "tutorial/guided/TutorialWaits.h"

#include <algorithm>
#include <utility>

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"
#include "foundation/runtime/RealSeconds.h"
#include "hud/Showing.h"

DESCRIBE(InGameTutorialDisabler, InGameTutorialObject) {}
DESCRIBE(InGametutorialWatetime, InGameTutorialObject) { FIELD(wateTime); }
DESCRIBE(InGameTutorialOnEnable, InGameTutorialObject) {
  FIELD(waitTime);
  FIELD(disable);
}
DESCRIBE(IngameTutorialLoadMap, InGameTutorialOnEnable) {}
DESCRIBE(InGameTutorialOnDisable, InGameTutorialObject) {}
DESCRIBE(InGameTutorialGetMoney, InGameTutorialObject) { OPERATION(OnClick); }

namespace {

bool IsStartedAndUsed(const InGametutorialStepSettings& entry) { return entry.started && entry.used; }

// Searches from the start after each cut, so a part that forms from the pieces goes too:
// "_B_BOXOX" ends up empty. `part` must not be empty, as that would be found for ever.
void EraseAll(std::string& text, std::string_view part) {
  for (auto at = text.find(part); at != std::string::npos; at = text.find(part)) text.erase(at, part.size());
}

}  // namespace

// --- Hidden ---

bool InGameTutorialDisabler::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  object.SetActive(false);
  return true;
}

// Hides the object again if something else switches it on during the step.
void InGameTutorialDisabler::OnEnable() {
  if (IsStarted()) object.SetActive(false);
}

void InGameTutorialDisabler::OnEnd() {
  if (IsStarted()) object.SetActive(true);
  InGameTutorialObject::OnEnd();
}

// --- Seen for some time ---

bool InGametutorialWatetime::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  // Out of view, no wait begins here; OnEnable starts it when the object appears.
  if (object.IsActive()) StartRoutine(WateToUse());
  return true;
}

void InGametutorialWatetime::OnEnable() {
  for (int i = StartedCount(); i > 0; --i) StartRoutine(WateToUse());
}

Routine InGametutorialWatetime::WateToUse() {
  co_await RealSeconds(wateTime);
  Use(false);
}

// --- Coming into view ---

bool InGameTutorialOnEnable::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  // The base has started the entry by now. If the object was not seen yet, OnEnable begins the
  // wait later, once for each started entry.
  if (std::ranges::none_of(values, &InGametutorialStepSettings::used)) return false;
  StartRoutine(WaitToUse());
  SetShown(disable, false);
  return true;
}

void InGameTutorialOnEnable::OnEnable() {
  MarkAll(true);
  for (int i = StartedCount(); i > 0; --i) StartRoutine(WaitToUse());
}

Routine InGameTutorialOnEnable::WaitToUse() {
  // Even a waitTime of 0 leaves a tenth of a second before the use.
  co_await RealSeconds(waitTime + 0.1);
  Use(true);
}

void InGameTutorialOnEnable::OnEnd() {
  // An object that stays in view must not count as seen for the next step.
  MarkAll(false);
  InGameTutorialObject::OnEnd();
}

bool IngameTutorialLoadMap::OnStepStart(const std::string& name) {
  const bool isInCity = Scenes::Active() == "Level1";
  std::string here = name;
  // In Level1 "Shop_BOX" becomes "Shop" and "Shop_PVP" stays as it is; elsewhere it is the other
  // way round.
  EraseAll(here, isInCity ? "_BOX" : "_PVP");
  return InGameTutorialOnEnable::OnStepStart(here);
}

// --- A reward ---

bool InGameTutorialGetMoney::OnStepStart(const std::string& stepName) {
  const auto entry = std::ranges::find(values, stepName, &InGametutorialStepSettings::value);
  if (entry == values.end()) return false;
  if (object.IsActive()) return InGameTutorialObject::OnStepStart(stepName);
  // Update joins the step by this name later. A second step that comes before the object appears
  // replaces the first.
  inited = true;
  name = stepName;
  if (!IsStartedAndUsed(*entry)) return false;
  Use(true);
  return true;
}

void InGameTutorialGetMoney::Update() {
  if (std::exchange(inited, false)) InGameTutorialObject::OnStepStart(name);
  // Counted before the loop, since Use may change the flags that the count rests on.
  for (auto i = std::ranges::count_if(values, IsStartedAndUsed); i > 0; --i) Use(true);
}

void InGameTutorialGetMoney::OnClick() {
  // Without a started step the marks remain, and Update uses the entry once its step has started.
  MarkAll(true);
  for (int i = StartedCount(); i > 0; --i) Use(true);
}
