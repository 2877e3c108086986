#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Component.h"

class KeyFingers;
class Widget;

/// What a control that is made for fingers becomes for who plays with keys.
struct KeySign {
  Ref<SceneObject> control;
  Ref<Widget> face;         // all that is drawn of it
  Ref<SceneObject> cap;     // the name of its key, for the small face
  Ref<SceneObject> prompt;  // with a word: stands in for the face while he rides nothing
};

/// The name of a key beside a control that he sees, too.
struct KeyCap {
  Ref<SceneObject> control, name;
};

/// Who plays with keys needs no buttons, only to know his keys. What he can do now stands in the corner, small and in a
/// row; and where something waits for him, a word says what its key does. All else that is made for fingers is not
/// drawn, though his keys still press it. A key that several of them have is named at the one that it presses.
class KeySigns : public Component {
 public:
  static thread_local Ref<KeySigns> instance;

  Ref<KeyFingers> keys;
  std::vector<KeySign> signs;  // from the corner inwards
  std::vector<KeyCap> caps;
  std::vector<Ref<Widget>> forFingers;  // the faces of all other controls
  std::vector<Ref<Widget>> triggers;    // those that no click may set off while a window has the mouse
  Ref<SceneObject> corner;

  void Show(bool hasKeys, bool hasPrompts);

  void Wake() override { instance = this; }

 private:
  void NameKeys(bool hasKeys) const;
  void Place(const KeySign& sign, std::optional<int> place) const;
};

/// On a label: names that key as it is named on his keyboard.
class KeyLetter : public Component {
 public:
  std::string key;

  void Wake() override;

 private:
  void Show();
};

/// Switches its object off for who plays the other way.
class OnlyForWay : public Component {
 public:
  bool isForKeys = true;  // else for fingers

  void Wake() override;

 private:
  void Follow();
};
