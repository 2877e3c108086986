#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"

/// Lets the tutorial's steps find its object by any of these words.
class MultiTag : public Component {
 public:
  std::vector<std::string> tags;
};

/// Knows what bore a tag when the scene started, also what is switched off.
class MultiTagManager : public Component {
 public:
  /// None outside of the tutorial.
  static thread_local Ref<MultiTagManager> instance;

  static std::vector<Ref<SceneObject>> GetObjects(const std::string& tag);
  static std::vector<std::string> GetTags(const SceneObject& object);

  void CollectAllObjects();
  void AddObject(MultiTag& multiTag);

  void Wake() override { instance = this; }
  void Start() override { CollectAllObjects(); }

 private:
  std::map<int, std::vector<std::string>> tagsByObject;  // by instance number
  std::map<std::string, std::vector<Ref<SceneObject>>> objectsByTag;
};

struct ObjectAndTag {
  std::string tag;
  Ref<SceneObject> obj;
};

/// Tells of every press and release of a control that has a MultiTag.
class UIEvents : public Component {
 public:
  static thread_local Event<const std::vector<std::string>&, SceneObject&, bool> onPress;

  void Wake() override;
  void OnPress(bool pressed);

 private:
  Ref<MultiTag> multiTag;
};
