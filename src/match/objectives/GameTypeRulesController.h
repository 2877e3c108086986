#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "net/maps/GameTypeRulesSettings.h"

class MatchSettings;

/// What is special about one round: an object of the room, made from a template below "GameTypeRules/". This one only
/// changes settings of the map.
class GameTypeRulesBase : public Component {
 public:
  GameTypeRulesSettings settings;
  std::string goal;  // a term, told to whoever comes into the round

  bool IsEarlyEndGame() const { return _isEarlyEndGame; }

  void Wake() override;
  void Start() override;
  void OnDestroy() override;

 protected:
  /// None: nothing is told.
  virtual std::string Goal() const { return goal; }
  /// Another one has come, before this one has gone.
  bool IsReplaced() const;

  bool _isEarlyEndGame = false;
};

/// Kills alone count. What is to be killed depends on the mode.
class GameTypeRulesKills : public GameTypeRulesBase {
 protected:
  std::string Goal() const override;
};

/// The master draws one of the map's rules for each round.
class GameTypeRulesController : public Component {
 public:
  static thread_local Ref<GameTypeRulesController> instance;
  static thread_local Event<const Ref<GameTypeRulesBase>&> OnInitRule;  // none: the map's own settings hold

  const Ref<GameTypeRulesBase>& CurrentRule() const { return _currentRule; }
  void SetCurrentRule(const Ref<GameTypeRulesBase>& rule);
  /// Of those that there are.
  void ChooseRule();
  bool IsEarlyEndGame() const { return _currentRule && _currentRule->IsEarlyEndGame(); }

  void InitRule();
  void DestoryRules();
  void ReinitRule();

  void Start() override;
  void OnDestroy() override;

 private:
  Routine DrawFirstRule();
  void KeepRule();

  Ref<GameTypeRulesBase> _currentRule;
  std::string _lastRule;  // of its name
  Ref<MatchSettings> _matchSettings;
};
