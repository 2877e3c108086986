#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

/// What a key that is still down does with a control that only now can be pressed.
enum class HeldKey : uint8_t {
  Waits,   // each press has to meet it
  GoesOn,  // as who fires does, unless it has pressed another one since
  Moves,   // he walks on, whatever it has pressed
};

/// A key that holds a finger on a control. Of all that have the key and are shown, it presses the most urgent one.
struct KeyFinger {
  std::string key;
  Ref<SceneObject> control;
  Vector2 offset;  // from the control's middle, in its own units: keys of one stick push together
  int urgency = 0;
  HeldKey held = HeldKey::Waits;
  int urgencyAhead = 0;  // while the player looks at what it stands for
  bool isAhead = false;

  int Urgency() const { return isAhead ? urgencyAhead : urgency; }
};

/// While one is enabled the mouse is free to click; afterwards the game takes it again.
class WantsPointer : public Component {
 public:
  static bool IsAnyEnabled() { return _enabledCount > 0; }

  void OnEnable() override { ++_enabledCount; }
  void OnDisable() override { --_enabledCount; }

 private:
  static thread_local int _enabledCount;
};

/// Lets a person at a keyboard play what is made for fingers: each control that keys are bound to gets a finger of its
/// own while one of them is held. A press means one control, as long as it lasts: what appears under a key that has
/// pressed another one waits for the next press. The mouse, once it belongs to the game, is a finger that presses the
/// view and rests; how it moves, Input tells. Escape sets it free, and a click on the view takes it again.
class KeyFingers : public Component {
 public:
  std::vector<KeyFinger> keys;
  Ref<SceneObject> view;

  /// Whether that finger is a key's: it means the control that it presses, where a thumb may begin a drag.
  static bool IsOfKey(int finger);
  /// Whether its key means that control, or would if it were shown.
  bool IsMeant(const SceneObject& control) const;
  void SetAhead(const SceneObject& control, bool isAhead);

  void OnEnable() override;
  void OnDisable() override;
  void Update() override;

 private:
  using Condition = bool (*)(const SceneObject& control);

  bool IsOutdone(const KeyFinger& key, Condition isThere) const;
  bool Begins(const KeyFinger& key) const;
  void Hold(int finger, const SceneObject& control, Vector2 offset);
  void Lift(int finger);
  void Look();

  std::map<std::string, Ref<SceneObject>> _pressed;  // by each key last since it went down
  bool _isMouseLent = false;                         // to a window
};
