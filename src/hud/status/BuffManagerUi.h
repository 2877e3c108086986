#pragma once

#include <map>
#include <set>
#include <string>

#include "combatants/movement/PlayerState.h"
#include "engine/core/Component.h"

class BaseWeapon;
class Label;
class PlayerBehavior;
class Sprite;

/// The icon of one buff, and how long it will last.
class BoostBarUi : public Component {
 public:
  static constexpr float endless = -1;

  Ref<Sprite> _boostBar, _icon;
  Ref<Label> _timer;    // or what it is called, without one
  float _lerpTime = 3;  // whole bars a second that the fill catches up

  void Init(float duration);
  void SetName(const std::string& name);
  void SetSprite(const std::string& nameIcon);
  /// So many seconds have passed.
  void SetAmmount(float value);
  /// Full again.
  void UpdateDuration(float value);
  float GetDuration() const { return _duration; }
  float GetCurrentTime() const { return _currentTime; }
  void NullifyCurrentTime() { _currentTime = 0; }

  void Start() override;
  void Update() override;

 private:
  float _desiredAmmount = 1;
  float _duration = 0;
  float _currentTime = 0;
};

/// The row of what helps or hinders the player just now. Its bars follow the countdowns of their ids; those without one
/// show what his stance does for his weapon.
class BuffManagerUi : public Component {
 public:
  /// None outside of match scenes.
  static thread_local Ref<BuffManagerUi> instance;

  Ref<BoostBarUi> _boostBar;  // the one for all regenerations
  Ref<SceneObject> _holderAccelerations;
  Ref<BoostBarUi> _accelerationExample;
  Ref<BoostBarUi> _stanceExample, _namedExample;  // narrow, and with room for a name

  /// A bar that exists is filled again. None without an icon.
  void AddBoost(const std::string& uId, float duration, const std::string& nameIcon, bool showTimer, bool isProduct);
  void AddAcceleration(const std::string& uId, float duration);
  void AddRegeneration(const std::string& uId, float duration);
  void RemoveBoost(const std::string& uId);
  /// But for the bars of the stance.
  void ClearAll();
  void RefreshStatesBuff(PlayerState state);

  void Wake() override;
  void OnEnable() override;

 private:
  using Bars = std::map<std::string, Ref<BoostBarUi>>;
  struct BoostParameters {
    bool needViewBar = false;
    Ref<BoostBarUi> boostBarUi;
  };

  void FollowMyPlayer();
  BoostBarUi& InstantiateBoostBarUi(const BoostBarUi& example, float duration, const std::string& nameIcon);
  void LayOut();
  void DestroyBar(BoostBarUi& bar);
  void TickComplete(const std::string& uId, float deltaTime);
  void EndRegeneration();
  void ShowStanceBars(const std::vector<std::string>& icons);

  Bars _dictionaryAccelerations;
  std::map<std::string, BoostParameters> _dictionaryBoosts;
  Bars _dictionaryStateBoosts;  // by icon
  std::set<std::string> _listUIdBoostRegenerations;
  std::string _currentUId;  // the regeneration that the bar shows
  Ref<PlayerBehavior> _player;
};
