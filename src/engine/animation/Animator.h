#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Bones.h"
#include "engine/animation/LayerPlayer.h"

/// Where a hand shall be, in the world. The weights, 0 to 1, say how much of it counts.
struct HandGoal {
  float positionWeight = 0;
  float rotationWeight = 0;
  Vector3 position;
  Quaternion rotation;
};

class Animator;
struct Limb;

/// For a component beside an animator that moves the figure's hands.
class HandPlacer {
 public:
  virtual ~HandPlacer() = default;
  /// Once a frame, when the clips have posed the figure. Fills `animator.hands`, which begin without weight.
  virtual void PlaceHands(Animator& animator) = 0;
};

/// Runs an animation machine and writes the pose of all its bones, in every frame and whether seen or not. What
/// LateUpdate changes about the pose is drawn, and gone with the next frame.
///
/// Calls are harmless without a machine. A name that it has not does nothing and reads false or 0.
class Animator : public Component {
 public:
  /// Another set starts all layers anew. Bools, ints and floats keep their values by name; triggers are dropped.
  Ref<AnimationSet> animations;
  float speed = 1;
  bool usesRealTime = false;

  void SetBool(std::string_view name, bool value);
  bool GetBool(std::string_view name);
  void SetInt(std::string_view name, int value);
  int GetInt(std::string_view name);
  void SetFloat(std::string_view name, float value);
  float GetFloat(std::string_view name);
  /// Stays set until a transition takes it.
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);

  int LayerCount();
  float LayerWeight(int layer);
  void SetLayerWeight(int layer, float weight);
  /// A state is current from the moment in which the figure begins to change over to it.
  std::string StateName(int layer);
  /// At once, on whichever layer has that state, from a moment between 0 and 1.
  void Play(std::string_view state, float moment = 0);

  enum Hand { Left, Right };
  std::array<HandGoal, 2> hands;

  Bones bones;  // found by the skeleton's paths

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class Frame;
  static void StepAll();
  void Step();

  /// Takes over another set. Says whether there is a machine to run.
  bool Refresh();
  void Use(const Ref<AnimationMachine>& machine);
  /// None where the machine has no such parameter.
  float* Value(std::string_view name, AnimationMachine::Kind kind);
  void DropTriggers();
  LayerPlayer::Machine MachineOf(int layer) const;

  void TakeTransitions();
  void TellEntering();
  void TellLeaving(int layer);
  void PlaceFeet(std::vector<BonePose>& pose) const;
  void MoveHands(std::vector<BonePose>& pose, float seconds);
  void MoveHand(std::vector<BonePose>& pose, int hand, const HandGoal& goal) const;
  /// The arm or leg that ends in that bone.
  Limb LimbOf(const std::vector<BonePose>& pose, int end) const;
  void Write(std::vector<BonePose>& pose, int end, const Limb& limb, const Quaternion& endRotation) const;
  Vector3 PositionOf(const std::vector<BonePose>& pose, int bone) const {
    return bones[bone].position + pose[bone].shift;
  }
  Quaternion RotationOf(const std::vector<BonePose>& pose, int bone) const {
    return bones[bone].rotation * pose[bone].turn;
  }

  Ref<AnimationSet> _set;
  Ref<AnimationMachine> _machine;
  std::vector<float> _values;  // of its parameters
  std::vector<LayerPlayer> _layers;
  std::array<float, 2> _placement{1, 1};  // how much of the hands' goals the states leave
};
