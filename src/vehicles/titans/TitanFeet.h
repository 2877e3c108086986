#pragma once

#include "engine/core/Component.h"

class AudioClip;
class AudioSource;
class Particles;
class TitanBehavior;

/// What the weight of a mech does to the world: its clips call the steps, and with each there is a thud, dust, and a
/// view that trembles for those who are near.
class TitanFeet : public Component {
 public:
  Ref<TitanBehavior> titan;
  Ref<SceneObject> leftFoot, rightFoot;
  Ref<Particles> dust;  // goes to where it is needed
  Ref<AudioSource> source;
  Ref<AudioClip> step, landing;
  float tremor = 0.05f;  // metres that a step beside it moves the view
  float reach = 25;

  void StepLeft() { StepOn(*leftFoot); }
  void StepRight() { StepOn(*rightFoot); }
  void Land();

 private:
  void StepOn(const SceneObject& foot);
  void Raise(const SceneObject& foot, int count);
  void Shake(float strength) const;
};
