#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/Renderer.h"

/// Sparks, smoke, snow, debris. They age without a screen too, so that game code can ask whether they are done.
/// Whatever is written while they play counts for the particles to come.
class Particles : public Renderer {
 public:
  /// Each particle gets a value between the two.
  struct Range {
    float from = 1, to = 1;
  };
  struct Burst {
    float time = 0;  // after the start of each round
    int count = 10;
  };

  bool playsByItself = true;  // as soon as it is enabled
  bool loops = true;
  float duration = 5;  // of a round, in seconds
  float rate = 10;     // particles per second
  std::vector<Burst> bursts;
  int most = 1000;

  Range lifetime;
  Range size{0.2f, 0.2f};
  Range speed;
  Range turn{0, 0};  // degrees per second
  Color color;
  std::vector<Color> colorOverLife;  // at even distances from birth to death; times the colour
  float sizeAtEnd = 1;               // times the size
  Vector3 gravity;

  float radius = 0;         // of the ball, or with a flat spread the disc, in which they begin
  float spread = 25;        // degrees to all sides of the object's forward axis; 180 is everywhere
  bool isDisc = false;      // they begin on a disc across the forward axis
  bool movesAlong = false;  // with the object, instead of staying behind in the world
  Ref<Mesh> mesh;           // what each one is; none is a little square that faces the camera

  /// With those on the objects below, like Stop, Pause and Clear.
  void Play();
  /// No new ones come; the living run out.
  void Stop();
  void Pause();
  void Clear();
  void Emit(int count);
  /// By hand, also while time stands still. From the beginning if asked to.
  void Advance(float seconds, bool withChildren = true, bool restarts = false);

  /// It emits, or some are alive.
  bool IsPlaying() const { return !_isPaused && (_isEmitting || !_living.empty()); }
  bool IsEmitting() const { return _isEmitting && !_isPaused; }
  int Count() const { return static_cast<int>(_living.size()); }

  void OnEnable() override;
  /// Nothing of it is left when it is shown again, perhaps elsewhere.
  void OnDisable() override;
  void Update() override;
  Bounds WorldBounds() const override;
  void Collect(DrawList& list) const override;

 private:
  struct Particle {
    Vector3 position;
    Vector3 velocity;
    float age;
    float lifetime;
    float size;
    float angle;
    float turn;
    Color color;
  };

  template <typename Function>
  void ForAll(Function function);
  void Step(float seconds);
  void EmitDue(float seconds);
  Color ColorOf(const Particle& particle) const;
  Vector3 PlaceOf(const Particle& particle) const;
  float SizeOf(const Particle& particle) const;
  void DrawSquares(const Quaternion& view) const;

  std::vector<Particle> _living;
  bool _isEmitting = false;
  bool _isPaused = false;
  float _time = 0;  // in this round
  float _due = 0;   // parts of particles
  mutable Mesh _squares;
};
