#pragma once

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class AudioSource;

/// What a whole area sounds like, a sea or a park: it is heard from the spot of it that is nearest to the view.
class AreaSound : public Component {
 public:
  Vector3 size;  // around this object's place, along the axes of the world
  Ref<AudioSource> source;

  void Update() override;
};
