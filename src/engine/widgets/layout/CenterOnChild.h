#pragma once

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/maths/Vector.h"

class ScrollView;

/// Lets the scroll view above come to rest only with a child of its object in the middle.
class CenterOnChild : public Component {
 public:
  float strength = 8;
  Event<> onCenter;  // a child begins to move to the middle
  Event<> onRest;    // it is there

  /// On the child that is nearest to the middle, or will be by the view's own momentum.
  void Recenter();
  void CenterOn(SceneObject& child);
  Ref<SceneObject> CenteredChild() const { return _centered; }

  void Start() override;

 private:
  void DragFinished();
  void Arrived();
  Ref<SceneObject> _centered;
};
