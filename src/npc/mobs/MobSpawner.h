#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class EnemyBehavior;
class MobParameters;
class SectorMobManager;

/// Keeps the streets around the offline player peopled. Once a second it takes back who is dead or far away, and places
/// others on free points of the sectors nearby.
class MobSpawner : public Component {
 public:
  std::vector<Ref<SectorMobManager>> sectors;
  std::vector<Ref<EnemyBehavior>> bodies;  // templates; each gets a pool of its name
  int mostEnemies = 44;                    // half as many on weak devices
  float nearest = 22, farthest = 65;       // from the player, where they appear
  float nearestInView = 42;                // nobody is seen to come out of thin air
  float nearestAttacker = 45;              // nor wakes up among those who attack unprovoked
  float goneBeyond = 80;
  std::vector<Vector3> shootingGrounds;  // where zombies or dummies stand to be shot at

  std::vector<Ref<EnemyBehavior>> enemies;  // in the streets

  void Start() override;

  /// One more in the streets.
  Ref<EnemyBehavior> Place(const MobParameters& kind, Vector3 ground, const Ref<SectorMobManager>& sector);
  /// From the pool of his kind, at the level that suits the player. None while that is empty.
  static Ref<EnemyBehavior> Take(const MobParameters& kind, Vector3 ground, const Ref<SectorMobManager>& sector);

 private:
  Routine KeepPeopled();
  Routine ListenForShots();
  /// Who fights by order may, and who shoots at zombies or dummies.
  bool IsShootingForbidden(Vector3 from, Vector3 at) const;
  /// Who comes back to life meets nobody who has seen him before.
  void SendAllHome();
  void TakeBack(Vector3 player);
  void Fill(Vector3 player);
  /// They flee; the police shoot, unless the dead one was armed himself.
  void AlarmWitnesses(EnemyBehavior& victim);
  void Alarm(Vector3 place, float earshot, bool callsPolice);
  /// Whom the player has provoked gives up after a while without sight of him, and when he takes a job.
  void ForgetHim();
  void MakePeace();
  /// Once, when the first of them is after the player. Who loses the last one has got away.
  void TellOfPolice();
  bool IsFree(Vector3 point, Vector3 player) const;
  /// Who has come to fight does not wait for luck.
  bool IsShortOfBandits(Vector3 player) const;
  static Ref<MobParameters> DrawKind(const SectorMobManager& sector, bool isShortOfBandits);
  bool IsBeforeHisEyes(Vector3 point, Vector3 player) const;

  std::vector<Ref<EnemyBehavior>> _pursuers;  // of the police
  std::vector<Ref<EnemyBehavior>> _angry;     // whom he has provoked
  int _secondsUnseen = 0;                     // by any of them
  Vector3 _place;                             // of the player, a second ago
};
