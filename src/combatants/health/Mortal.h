#pragma once

#include <deque>
#include <map>
#include <memory>
#include <vector>

#include "combatants/health/IDamagable.h"
#include "combatants/health/IKillable.h"
#include "combatants/health/KillInfo.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Class.h"
#include "net/sync/SynchronizedGameObject.h"

class Humanoid;
class PlayerBehavior;
struct BleedingOrRegenerationParameters;

struct KillerInfo {
  DamageType damageType = DamageType::Non;
  Vector3 lastHitPoint;
};

struct DamageTypeMultiplier {
  DamageType type = DamageType::Non;
  float value = 1;
};

/// Whatever has health: fighters, mobs, vehicles. All players' games run this code, each on its own copy. The owner's
/// copy is right about health, life and death. The one on which another player scores a hit shows at once what it
/// should do, and tells the owner, who then counts for himself: whatever he says once he must have heard of it ends the
/// guess.
class Mortal : public SynchronizedGameObject, public IDamagable, public IKillable {
 public:
  /// In the place of a killer's view where nobody did it.
  static constexpr int NoKiller = -99999;
  /// The same for a death that no blow brought: in the depths, or on another device.
  static constexpr int NoBlow = -9999;
  /// The same for the computer's people.
  static constexpr int MobView = -1;
  /// In the place of a weapon's id: bare hands, which also stand for all that is no weapon.
  static constexpr const char* NoWeapon = "Weapon_knuckles";
  /// What did it follows after a comma, so that all games say the same.
  static constexpr const char *ByVehicle = "Weapon_knuckles,car", *ByWreck = "Weapon_knuckles,blast";

  Ref<SceneObject> TargetHit;         // where a stun shows,
  Ref<SceneObject> TargetOpticalHit;  // and for one who looks through a sight
  Ref<SceneObject> StunEffect;
  Ref<NetView> netViewGroup;  // reaches only those who are near the owner
  std::vector<DamageTypeMultiplier> damageMultiplier;
  int _bodyHeight = 0;  // to the middle; 0 stands for the usual one
  // What it begins with. While playing, use the properties below.
  int _health = 100, _maxHealth = 100;
  int _armor = 0, _maxArmor = 0;

  // --- Who did it ---
  int lastDamagePlayerId = 0;     // view of the last attacker
  Ref<Humanoid> lastDamageMob;    // where that is MobView
  bool isCriticalDamage = false;  // the last hit met the head
  KillInfo lastDamageInfo;        // the last hit by the local player
  KillerInfo killerInfo;          // the killing hit
  int lastKillerID = 0;           // views of killer and victim, for ten seconds
  int lastKilledID = 0;
  float damagByMe = 0;  // by the local player in this life

  void Wake() override;
  void Start() override;

  // --- Health and armour: from 0 to their maximum ---
  int health() const override { return _health; }
  void SetHealth(int value) override;
  int maxHealth() const override { return _maxHealth; }
  void SetMaxHealth(int value) override { _maxHealth = value; }
  int armor() const override { return _armor; }
  void SetArmor(int value) override;
  int maxArmor() const override { return _maxArmor; }
  void SetMaxArmor(int value) override { _maxArmor = value; }
  virtual void FullHealthAndArmor();
  virtual void SetHeal(float health, int idHealer);
  virtual bool IsImmortal() const { return _isImmortal; }
  virtual void SetIsImmortal(bool value) { _isImmortal = value; }
  /// A broken link lies between the players here and there: until it holds again, none does anything to the other. To
  /// one's own happens what needs nobody else, such as a fall, unless he has to come back as he was.
  bool IsAway() const;
  /// Whether what happens here may hurt it. Not once the round of the player here is over, for another one may play the
  /// next already: whatever was laid in the last does nothing to him.
  bool IsInReach() const;
  /// In per cent of the maximum.
  float gamagePercentByMe() const;

  /// Seconds that a hit may take to the owner, also between two of the slowest links that a match keeps. An older one
  /// was scored on a picture that stood still, and does nothing.
  static constexpr double longestWay = 0.75;
  /// Whether what somebody tells has happened only just now. Else the player here was away, and nothing could hurt him.
  static bool IsInTime(const CallInfo& info);
  /// Whether the owner, as he said something at that moment, may not have heard yet of a hit that is shown here.
  bool MayKnowMoreThan(double ownersTime) const { return ownersTime < _guessTime + longestWay; }
  /// So much he has then. What is shown may be less, by the hits that he may not have heard of.
  void BoundGuess(int ownersHealth, double ownersTime);

  // --- Damage ---
  void GetDamage(float damage, DamageType damageType, int damagesCount);
  void GetDamage(float damage, DamageType damageType, int idKiller, int damagesCount);
  /// What the owner gets of another player's hits.
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller, bool criticalDamage,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId);
  /// `damagesCount` hits of the owner of that view.
  void GetDamage(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller,
                 std::optional<Vector3> hitPoint, int damagesCount, const std::string& weaponId) override;
  /// Weapons say before each hit which of the two it is.
  virtual void ShowNormalDamage() { isCriticalDamage = false; }
  void ShowCriticalDamage() override { isCriticalDamage = true; }
  void ResetLastDamageInfo(const KillInfo& info = {}) { lastDamageInfo = info; }
  /// Whatever of the local player's hits it says so first, for the medals that a death brings are given within the hit.
  /// An id that names no weapon stands for the gun of his vehicle.
  void RememberMyHit(const std::string& weaponId);
  /// The same for one whom he runs over.
  void RememberMyHit(WeaponType vehicle);

  /// Whether that much would kill.
  bool CheckDead(int damage, DamageType damageType) const;
  int ApplyDamageTypeMultiplier(int damage, DamageType damageType) const;
  /// One of the same type is multiplied.
  void AddDamageMultiplier(const DamageTypeMultiplier& multiplier);
  void ClearDamageMultiplier() { damageMultiplier.clear(); }

  // --- Death ---
  bool isDead() const override { return _isDead; }
  void SetIsDead(bool value) override { _isDead = value; }
  /// `info` is empty on the copy that found it out.
  void Kill(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, bool criticalDamage,
            const std::string& weaponId, const CallInfo& info) override;
  /// By the owner of that view, or by nobody; no weapon is named.
  void DieBy(int view = NoBlow) { Kill(view, "", Vector3::Zero, false, NoWeapon, {}); }
  virtual void ShowKill(DamageType) {}
  virtual void Respawn() { Respawn(Vector3::Zero); }
  void Respawn(Vector3 position) override;
  /// Those that stick to it go without a blast.
  void DeactivateGrenade();
  void DeactivateMine();

  // --- Effects that last; each is sent to all copies ---
  void GetStun(float timeStun);
  void GetBlinding(float timeBlinding);
  void GetSpeedNegative(float percentSpeed, float duration);
  void GetBleeding(const std::vector<BleedingOrRegenerationParameters>& listBleedingParameters, float procentSpeed);
  /// Heals for as long as a timer of that id runs.
  void UseRegenerationBuff(const std::string& uId, const BleedingOrRegenerationParameters& parameters);
  bool IsStunned() const { return _stun.ending.IsRunning(); }
  /// Gets the local player on his feet, stunned or not.
  void ResetStun();
  void ResetBlinding();
  void ResetBleeding();
  void RemoveBuffSpeedNegative();

  // --- What arrives of them ---
  void GetStunRpc(float timeStun);
  void GetBlindingRpc(float timeBlinding);
  void GetSpeedNegativeRpc(float percentSpeed, float duration);
  void GetBleedingRpc(const std::string& list, float procentSpeed);
  /// An arrow that hit the child of that name sticks there.
  void AttachArrow(const std::string& objName, Vector3 pos, const Quaternion& rotation, int id);

  // --- For those who aim at it ---
  int BodyHeight() const { return _bodyHeight; }
  virtual int GetBodyHeight() const;
  virtual Vector3 GetPositionForChargeHit() const { return object.Position(); }

  // --- Vehicles, and who is near enough to get detailed news ---
  virtual void GetOutOfCar([[maybe_unused]] bool withAnim) {}
  virtual bool IsVehicle() const { return false; }
  virtual void SubscribeOnPlayer() { subscribeOn = true; }
  virtual void UnsubscribeOnPlayer() { subscribeOn = false; }
  bool IsPlayerSubscribed() const { return subscribeOn; }

 protected:
  /// None without a match.
  static Ref<PlayerBehavior> FindPlayer(int viewId);
  /// For players: stun and blinding end with the round, and on his own device he bleeds and heals.
  void ListenToEffects();

  /// Himself, on the device of the one who plays him.
  virtual PlayerBehavior* AsMyPlayer() { return nullptr; }
  /// What is left of a hit for his health.
  virtual float AfterProtection(float damage, DamageType, [[maybe_unused]] int iKillerId) const { return damage; }
  void ShowHit(float damage, std::optional<Vector3> hitPoint);
  /// Whether a copy shows its death before the owner says so.
  virtual bool IsDeathGuessed() const { return true; }
  virtual void UpdateHealtsBar([[maybe_unused]] float damage, [[maybe_unused]] int damagesCount) {}

  bool subscribeOn = true;  // until it joins a group that only some hear of

 private:
  using LastingDamages = std::map<std::string, std::shared_ptr<BleedingOrRegenerationParameters>>;
  /// Only a longer one takes its place.
  struct LastingEffect {
    double begin = 0, end = 0;  // by the clock that all players share
    RoutineHandle ending;
  };

  /// What happens to it happens to the one who plays here: it is his character, or he drives it.
  bool IsFeltHere() const;

  void DieOf(int iKillerId, const std::string& weaponId);
  void RememberKill(int iKillerId);
  void AnnounceDeath(int iKillerId, const std::string& killerWeaponId, Vector3 hitPoint, const std::string& weaponId);
  void DestroyStuckCharges();

  void AccumulateHit(float damage, DamageType damageType, const std::string& weaponId);
  static Routine SendHits(Ref<Mortal> self);
  void SendHitsToOwner();
  void ForgetHits();
  void ShowTankHit(float damage);
  void ShowWhereItCameFrom(float damage, DamageType damageType, int iKillerId, Vector3 positionKiller);
  static void ShakeCamera(std::optional<float> angle, float damage);

  bool CanBeAffected() const;
  /// Of the seconds asked for, those that leave the victim as much time without the effect as with it.
  static float Bearable(LastingEffect& effect, float seconds, float longest);
  bool Begin(LastingEffect& effect, float seconds, float fadeSeconds, void (Mortal::*reset)());
  std::string SpeedNegativeId() const;
  void OnTick(const std::string& uId, float time);
  void OnRemoveTimer(const std::string& uId);
  void Bleed(const BleedingOrRegenerationParameters& parameters);
  void Disconnect();

  bool _isDead = false;
  bool _isImmortal = false;
  /// A hit that is shown here, by the clock that all players share.
  struct Guess {
    double time;
    int damage;
  };
  std::deque<Guess> _guesses;       // those that an owner may not have heard of
  double _guessTime = -longestWay;  // when a hit, or a death, was last shown or told here

  // The local player's hits that the owner does not know of yet.
  int _akumulatorDamagesCount = 0;
  float _damageAkumulator = 0;
  DamageType _damageTypeAkumulator = DamageType::Non;
  std::string _lastWeaponId;
  RoutineHandle _sendOnline;

  LastingEffect _stun, _blinding, _slowing;
  LastingDamages _bleedingDictionary, _regenerationDictionary;  // by the ids of their timers
  std::deque<Ref<SceneObject>> _countAttachedOnObject;          // arrows, the oldest first
};
