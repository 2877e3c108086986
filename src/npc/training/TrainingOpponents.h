#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class EnemyBehavior;
class MobParameters;

/// Those who come together.
struct TrainingGroup {
  std::vector<Ref<MobParameters>> kinds;
};

/// Opponents for who plays a round by himself: group after group, each stronger than the last. The next comes when
/// nobody of the last is left, and each round begins with the first. They pay as in the city.
class TrainingOpponents : public Component {
 public:
  std::vector<TrainingGroup> groups;  // the last comes again and again
  Ref<EnemyBehavior> body;
  Ref<SceneObject> dummy;  // these stand about and let themselves be shot at
  int dummyCount = 3;

  void Start() override;

 private:
  /// The levels of matches are small enough to find their ways when they are needed.
  void OpenWays();
  void PlaceDummies();
  Routine SendGroups();
  void Send(const TrainingGroup& group);
  /// Whoever cannot get to the player comes from elsewhere.
  void BringBackTheLost();
  /// Where players appear: those from which a way leads to this one first, and of them those about so far from him.
  static std::vector<Vector3> Places(double distance);
  void TakeBack(bool isForAll);
  bool AreAllDown() const;
  void CountKill(EnemyBehavior& enemy);

  struct Opponent {
    Ref<EnemyBehavior> body;
    Ref<MobParameters> kind;
    int looksLost = 0;  // one after the other
  };
  std::vector<Opponent> _opponents;
};
