#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class Label;
class SceneObject;

/// What a course shows: its message, and a veil over all that the player has no use for now. What he is to touch is
/// lifted above the veil, and put back later.
class InGameTutorBlockPanel : public Component {
 public:
  Ref<Label> textLabel;
  Ref<SceneObject> labelObj;  // the box around it
  Ref<SceneObject> BlockBG;

  void SetText(const std::string& text, bool isShown);
  /// From the place where it stands by itself.
  void ShiftMessage(const Vector3& shift);
  std::string GetText() const;
  bool ShowingText() const;
  void EnableBlock(bool isBlocked);
  void UnblockUIElement(SceneObject& element, bool isFree);
  void Depth(int depth);
  /// Destroys it, without what is lifted.
  void Remove();

  void Wake() override { SetText("", false); }
  void Update() override;

 private:
  struct Lifted {
    Ref<SceneObject> element, parent;
    int place;  // among its siblings
    Vector3 position, scale;
    Vector3 placeOfParent;  // in the world
  };
  void PutBack(const Lifted& lifted);
  void AddDepth(const SceneObject& element, int sign) const;

  std::vector<Lifted> perents;
  Vector3 _messageShift;
};
