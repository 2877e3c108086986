/*
 * Lets things in the scene take part in the steps of a course. A step calls OnStepStart with each
 * name it waits for; a matching entry is marked as started, and its settings decide whether guides
 * appear and the object is lifted. Use raises "Used" for the started names, by which the step
 * learns that it may end, and OnEnd takes marks, guides and lift back. A button reports on its
 * click, or waits in a shared holder until UsePressed is called.
 */
#include "tutorial/guided/InGameTutorialObject.h"

#include <algorithm>
#include <utility>

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Content.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Widget.h"
#include "hud/Showing.h"
#include "tutorial/guided/InGameTutorial.h"

DESCRIBE_RECORD(InGametutorialStepSettings) {
  FIELD(value);
  FIELD(enableOnThisStep);
  FIELD(unlockThis);
  FIELD(used);
}

DESCRIBE(InGameTutorialObject, EventCommander) {
  FIELD(values);
  FIELD(prefabForEnable);
  FIELD(prefabLocalPosition);
  FIELD(MovingParentToTutObject);
  FIELD(enableOnStart);
  FIELD(onObject);
  FIELD(staysEnabled);
}

DESCRIBE(InGameTutorialBtn, InGameTutorialObject) {
  FIELD(waitDisable);
  OPERATION(OnClick);
}

DESCRIBE(InGameTutorialBtnAdventure, InGameTutorialBtn) {}
DESCRIBE(InGameTutorialStepOnDisable, Component) {}

void InGameTutorialObject::Init() {
  EventCommander::Init();
  // A step calls Init again whenever it gathers its objects, so a component that was enabled in
  // between returns to `staysEnabled`.
  SetEnabled(staysEnabled);
  InitEvents({"Used", "ShowThis"});
}

bool InGameTutorialObject::IsStarted() const { return StartedCount() > 0; }
int InGameTutorialObject::StartedCount() const {
  return std::ranges::count(values, true, &InGametutorialStepSettings::started);
}

void InGameTutorialObject::MarkAll(bool isUsed) {
  for (InGametutorialStepSettings& entry : values) entry.used = isUsed;
}

void InGameTutorialObject::ShowGuides(bool isShown) {
  for (const Ref<SceneObject>& guide : enableOnStart) SetShown(guide, isShown);
}

bool InGameTutorialObject::OnStepStart(const std::string& name) {
  const auto entry = std::ranges::find(values, name, &InGametutorialStepSettings::value);
  if (entry == values.end()) return false;
  entry->started = true;
  if (entry->enableOnThisStep) {
    if (entry->unlockThis) {
      InGameTutorial::UnblockUIElement(object, true);
      object.SetActive(true);
    }
    MakeGuide();
    ShowGuides(true);
  }
  if (MovingParentToTutObject)
    for (const Ref<SceneObject>& guide : enableOnStart)
      if (guide) InGameTutorial::UnblockUIElement(*guide, true);
  return true;
}

void InGameTutorialObject::MakeGuide() {
  // A step that waits for two names of this object calls OnStepStart twice; the flag keeps that
  // from making a second guide, until OnEnd clears it.
  if (!prefabForEnable || prefabIsInstantinate) return;
  SceneObject& guide = Copy(*prefabForEnable, {.parent = &object});
  constexpr int aboveTheVeil = 70;
  if (const Ref<Widget> first = guide.FindBelow<Widget>(Among::All)) first->depth = aboveTheVeil;
  guide.SetLocalPosition(prefabLocalPosition);
  guide.SetLocalScale(Vector3::One);
  enableOnStart.emplace_back(guide);
  prefabIsInstantinate = true;
}

void InGameTutorialObject::Use(bool showsGuides) {
  std::vector<std::string> used;  // those of the next step, which begins at once, are not
  for (InGametutorialStepSettings& entry : values)
    if (entry.started) {
      entry.used = true;
      used.push_back(entry.value);
    }
  // One use reports each started name: with "Open" and "Close" both started, "Used" is raised
  // twice. The entries stay started until OnEnd.
  for (const std::string& value : used) {
    if (showsGuides) ShowGuides(true);
    RiseEvent(this, "Used", {value});
    for (const Ref<SceneObject>& shown : onObject) SetShown(shown, true);
  }
}

void InGameTutorialObject::OnEnd() {
  for (InGametutorialStepSettings& entry : values) {
    // The mark is cleared as it is read, so a second call without a new start changes nothing.
    if (!std::exchange(entry.started, false)) continue;
    if (MovingParentToTutObject)
      for (const Ref<SceneObject>& guide : enableOnStart)
        if (guide) InGameTutorial::UnblockUIElement(*guide, false);
    if (entry.enableOnThisStep && prefabForEnable) {
      // With a prefab the whole list is destroyed, not just hidden, and the cleared flag lets a
      // later step make a new guide.
      for (const Ref<SceneObject>& guide : std::exchange(enableOnStart, {}))
        if (guide) Destroy(*guide);
      prefabIsInstantinate = false;
    } else {
      ShowGuides(false);
    }
    // The step passes this on as ShowElement, and the course then lowers the object to its old
    // place.
    if (entry.enableOnThisStep && entry.unlockThis) RiseEvent(this, "ShowThis", {false});
  }
}

// --- Buttons ---

bool InGameTutorialBtn::OnStepStart(const std::string& name) {
  if (!InGameTutorialObject::OnStepStart(name)) return false;
  const Ref<Collider> collider = object.Find<Collider>();
  // The base class may just have activated the object, so this is asked afterwards; the collider
  // of a button that is still hidden is left alone.
  if (object.IsActive() && collider) collider->SetEnabled(true);
  return true;
}

void InGameTutorialBtn::OnClick() {
  const Ref<InGameTutorialStepOnDisable> holder = InGameTutorialStepOnDisable::instance;
  if (!waitDisable) Use(true);
  else if (holder) holder->pressButton = this;
}

bool InGameTutorialBtnAdventure::OnStepStart(const std::string& name) {
  // The base call stands first so that it runs for each name. If "A" matches and "B" does not,
  // `isStart` makes both calls answer true when "A" comes first.
  isStart = InGameTutorialBtn::OnStepStart(name) || isStart;
  return isStart;
}

void InGameTutorialBtnAdventure::OnEnd() {
  isStart = false;
  InGameTutorialBtn::OnEnd();
}

thread_local Ref<InGameTutorialStepOnDisable> InGameTutorialStepOnDisable::instance;

void InGameTutorialStepOnDisable::Wake() {
  if (instance) return Destroy(*this);
  instance = this;
  object.Persist();
}

void InGameTutorialStepOnDisable::UsePressed() {
  if (!instance) return;
  // The button is taken out before it is used, so one press counts for one game only.
  if (const Ref<InGameTutorialBtn> pressed = std::exchange(instance->pressButton, nullptr)) pressed->Use(true);
}
