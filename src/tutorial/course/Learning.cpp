/*
 * Leads through a row of screen elements with a finger and a text. startLearning links each
 * element's LearningCallback to the Learning and shows the first; a press then calls the
 * callback's nextItem after a delay, and that calls Learning::nextItem. Both classes go by
 * currentItem. After the last element a closing text stays for two seconds, then finishLearning
 * empties it and hideMessage switches everything off two seconds later.
 */
#include "tutorial/course/Learning.h"

#include "engine/core/Destroy.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Label.h"
#include "foundation/storage/settings.h"
#include "hud/Showing.h"

DESCRIBE_RECORD(Item) {
  FIELD(isLeft);
  FIELD(itemTransform).Required();
  FIELD(itemText);
  FIELD(delay);
}

DESCRIBE(Learning, Component) {
  FIELD(enableAtTheEnd);
  FIELD(items).Required();
  FIELD(finger).Required();
  FIELD(fieldMessage).Required();
  OPERATION(startLearning);
  OPERATION(finishLearning);
  OPERATION(hideMessage);
}

DESCRIBE(LearningCallback, Component) {
  FIELD(removeAfterLeaning);
  OPERATION(OnPress);
  OPERATION(OnDrag);
  OPERATION(nextItem);
}

// --- From element to element ---

void Learning::Start() {
  // Start may come only after startLearning has switched the object on; without this check it
  // would switch it off again.
  if (!_hasBegun) object.SetActive(false);
}

void Learning::startLearning() {
  _hasBegun = true;
  currentItem = 0;
  object.SetActive(true);
  fieldMessage->object.SetActive(true);
  for (const Ref<SceneObject>& later : enableAtTheEnd) later->SetActive(false);
  for (const Item& item : items) {
    // Each element must carry a LearningCallback, and the list needs at least one item.
    item.itemTransform->Find<LearningCallback>()->lObject = this;
    item.itemTransform->SetActive(false);
  }
  items.front().itemTransform->SetActive(true);
  showFinger(items.front());
}

void Learning::showFinger(const Item& item) {
  finger->SetLocalEulerAngles({0, 0, item.isLeft ? -60.0f : 60.0f});
  finger->SetActive(true);
  finger->SetPosition(item.itemTransform->Position());
  fieldMessage->text = item.itemText;
}

void Learning::nextItem() {
  // With three items, 0 and 1 move on, and 2 goes to the ending below.
  if (currentItem + 1 < std::ssize(items)) {
    const Item& item = items[++currentItem];
    item.itemTransform->SetActive(true);
    return showFinger(item);
  }
  if (settings::learningCompleted) return;
  for (const Ref<SceneObject>& later : enableAtTheEnd) later->SetActive(true);
  fieldMessage->text = "Okey, now you are ready!";
  finger->SetActive(false);
  CallLater("finishLearning", 2);
}

void Learning::finishLearning() {
  fieldMessage->text.clear();
  CallLater("hideMessage", 2);
}

void Learning::hideMessage() {
  fieldMessage->object.SetActive(false);
  object.SetActive(false);
}

// --- The elements ---

void LearningCallback::Start() {
  if (settings::learningCompleted) TakeNoTouches();
}

void LearningCallback::TakeNoTouches() {
  if (removeAfterLeaning) Destroy(object.Find<BoxCollider>());
}

void LearningCallback::OnPress(bool isPressed) {
  if (!isPressed) return;
  if (lObject) CallLater("nextItem", lObject->items[lObject->currentItem].delay);
  TakeNoTouches();
}

void LearningCallback::nextItem() {
  // Repeated presses and drags can queue several calls. Once the first has moved on, the rest find
  // another element current and do nothing.
  if (lObject && lObject->items[lObject->currentItem].itemTransform.Get() == &object) lObject->nextItem();
}
