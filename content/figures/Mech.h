#pragma once

#include <functional>
#include <string>

#include "content/vehicles/Bodywork.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Quaternion.h"

class SkinnedRenderer;

/// The bones of a mech's halves. Each half is a figure of its own.
namespace mech {

enum LegBone { Pelvis, LeftThigh, RightThigh, LeftShin, RightShin, LeftFoot, RightFoot, LegBoneCount };
enum TopBone { Torso, LeftGun, RightGun, LeftPod, RightPod, TopBoneCount };

/// Shapes parts on the bones of a mesh.
class Builder {
 public:
  explicit Builder(Mesh& mesh) : _mesh(mesh) {}
  /// Told from the joint on, at a place and a turn of its own.
  void On(int bone, Vector3 place, Vector3 turn, const std::function<void(const Bodywork&)>& shape) const;
  void On(int bone, const std::function<void(const Bodywork&)>& shape) const { On(bone, {}, {}, shape); }
  /// On the left bone and, mirrored in its place, on the right one that follows it.
  void OnBoth(int leftBone, Vector3 place, const std::function<void(const Bodywork&)>& shape) const;

 private:
  Mesh& _mesh;
};

/// How one is built and how it goes. Metres, degrees and seconds.
struct Figure {
  struct Legs {
    float side, thigh, shin, ankle;  // from the middle to a leg, and their lengths down to the ground
    float hip;                       // its height when standing
    float knee;                      // 1 bends it forward, -1 back like a bird's
  };
  struct Gait {
    float speed;     // metres a second
    float cycle;     // for a step of each leg
    float onGround;  // the part of it that a foot stands
    float lift;      // of the foot on its way
    float bob;       // of the hips
    float roll;      // degrees, over the standing foot
  };

  std::string name;  // of its folder below "Figures/"
  Legs legs;
  Gait gait;
  float waist;            // of the upper body's foot, above the hips
  Vector3 shoulder, pod;  // of the left side, on the torso
  Vector3 nozzle;         // of the jetpack, on the right side of the torso
  void (*buildLegs)(const Builder&);
  void (*buildTop)(const Builder&);
};

const Figure& Light();
const Figure& Heavy();

struct Half {
  Animator& animator;
  SkinnedRenderer& skin;
};
/// On the ground at its parent.
Half AddLegs(SceneObject& parent, const Figure& figure, const std::string& material);
/// On its hips, with its arms as the children "LeftArm" and "RightArm" of the torso.
Half AddTop(SceneObject& parent, const Figure& figure, const std::string& material);

}  // namespace mech
