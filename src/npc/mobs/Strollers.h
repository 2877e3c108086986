#pragma once

#include <map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class AudioClip;
class Camera;
class FakeZombie;
class Mesh;

/// Around a block, from corner to corner.
struct StrollersRound {
  std::vector<Vector3> corners;
};

/// People in the streets of the online city, where no street enemies are. Each walks round his block by the clock that
/// all players share, so that nothing is sent for him. Who is shot or run over lies there for a while; the other
/// players see him walk on.
class Strollers : public Component {
 public:
  std::vector<StrollersRound> rounds;
  int onEachRound = 8;
  float speed = 1.3f;
  float nearTo = 75;  // the view; only those have a body
  Ref<FakeZombie> body;
  std::vector<Ref<Mesh>> outfits;
  std::vector<Ref<AudioClip>> cries, lastCries;  // of who wears them

  void Start() override;
  void Update() override;

  /// By their numbers, round after round.
  const std::map<int, Ref<FakeZombie>>& Bodies() const { return _bodies; }
  /// He stands here while the others see him walk on, and hurries after them once it is another, or none.
  void Halt(const Ref<FakeZombie>& body);

 private:
  struct Stance {
    Vector3 place, way;
  };
  Routine KeepNear();
  bool IsGone(int stroller, const Camera& view) const;
  Stance StanceOf(int stroller) const;
  void Dress(int stroller);
  void Place(int stroller);

  std::map<int, Ref<FakeZombie>> _bodies;
  Ref<FakeZombie> _halted;
};
