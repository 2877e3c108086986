#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

class Label;

/// An element of the screen that is pointed at.
struct Item {
  bool isLeft = false;  // the finger points from there
  Ref<SceneObject> itemTransform;
  std::string itemText;
  float delay = 0;  // seconds after the press, before the next one
};

/// A finger that points at one element after the other. The player presses each to go on. It came before the guided
/// courses, which lead through all screens now.
class Learning : public Component {
 public:
  std::vector<Ref<SceneObject>> enableAtTheEnd;  // off meanwhile
  std::vector<Item> items;
  Ref<SceneObject> finger;
  Ref<Label> fieldMessage;

  int currentItem = 0;

  void Start() override;
  void startLearning();
  void showFinger(const Item& item);
  void nextItem();
  void finishLearning();
  void hideMessage();

 private:
  bool _hasBegun = false;
};

/// On each of those elements.
class LearningCallback : public Component {
 public:
  Ref<Learning> lObject;            // none before it has begun
  bool removeAfterLeaning = false;  // once pressed, or learnt long ago, it takes no more touches

  void Start() override;
  void OnPress(bool isPressed);
  void OnDrag() { OnPress(true); }
  void nextItem();

 private:
  void TakeNoTouches();
};
