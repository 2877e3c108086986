#pragma once

#include "engine/core/Event.h"
#include "foundation/runtime/EventCommander.h"

class ScrollView;

/// Brings the child nearest to the middle of the scroll view above into the middle, and after a long drag the next one.
/// Raises "CenterOnChild" with the child, or none.
class MyCenterOnChild : public EventCommander {
 public:
  float springStrength = 8;
  float nextPageThreshold = 0;  // pixels that turn the page; 0: drags turn none
  Event<> onFinished;           // it has arrived

  const Ref<SceneObject>& centeredObject() const { return mCenteredObject; }
  void Recenter();
  void CenterOn(const Ref<SceneObject>& target);

  void Init() override;
  void Start() override;

 private:
  bool FindView();
  void DragFinished();
  void Arrived() { onFinished(); }
  Ref<SceneObject> Nearest(Vector3 place) const;
  Ref<SceneObject> Neighbour(bool next) const;

  Ref<ScrollView> mScrollView;
  Ref<SceneObject> mCenteredObject;
};

/// A tap on its object, but not a drag, brings the nearest child to the middle.
class RecenterScroll : public Component {
 public:
  Ref<MyCenterOnChild> centerSript;  // else the first below

  void Start() override;
  void OnPress(bool isPressed);
  void OnDrag(Vector2) { isDrag = true; }

 private:
  bool isDrag = false;
};
