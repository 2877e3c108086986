/*
 * Indexes tagged objects both ways and passes on the presses of tagged controls. Wake sets the
 * instance and Start fills the maps, so a lookup between the two finds nothing; UIEvents sends
 * each press with its object's tags to whoever listens to onPress.
 */
#include "tutorial/firstmatch/MultiTag.h"

#include <algorithm>

#include "engine/core/Scenes.h"
#include "engine/core/content/Describe.h"

DESCRIBE(MultiTag, Component) { FIELD(tags); }
DESCRIBE(MultiTagManager, Component) {}
DESCRIBE(UIEvents, Component) { OPERATION(OnPress); }

thread_local Ref<MultiTagManager> MultiTagManager::instance;
thread_local Event<const std::vector<std::string>&, SceneObject&, bool> UIEvents::onPress;

std::vector<Ref<SceneObject>> MultiTagManager::GetObjects(const std::string& tag) {
  const auto found = instance->objectsByTag.find(tag);
  if (found == instance->objectsByTag.end()) return {};
  // Objects destroyed since they were collected are dropped here, at the next lookup of their tag.
  std::erase_if(found->second, [](const Ref<SceneObject>& tagged) { return !tagged; });
  return found->second;
}

std::vector<std::string> MultiTagManager::GetTags(const SceneObject& object) {
  const auto found = instance->tagsByObject.find(object.InstanceNumber());
  return found == instance->tagsByObject.end() ? std::vector<std::string>() : found->second;
}

void MultiTagManager::CollectAllObjects() {
  for (const Ref<MultiTag>& multiTag : Scenes::FindAll<MultiTag>(Among::All)) AddObject(*multiTag);
}

void MultiTagManager::AddObject(MultiTag& multiTag) {
  // With two MultiTags, {a, b} and {b, c}, an object ends with a, b, c and stands only once under
  // b.
  std::vector<std::string>& known = tagsByObject[multiTag.object.InstanceNumber()];
  for (const std::string& tag : multiTag.tags) {
    if (std::ranges::count(known, tag) > 0) continue;
    known.push_back(tag);
    objectsByTag[tag].push_back(multiTag.object);
  }
  multiTag.object.Find<MultiTag>()->tags = known;  // presses are told with the first one's
}

// Holds the component and not its tags, so that presses carry the merged list which AddObject
// writes later.
void UIEvents::Wake() { multiTag = object.Find<MultiTag>(); }
void UIEvents::OnPress(bool pressed) { onPress(multiTag->tags, object, pressed); }
