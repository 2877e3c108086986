#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "engine/core/Timer.h"
#include "engine/core/content/Value.h"
#include "npc/logic/MobEvents.h"

class LogicController;

/// A part of an enemy that carries out commands.
class ILogicAssigner {
 public:
  virtual ~ILogicAssigner() = default;
  virtual void OnLogicEvent(mobLogicEvent name, const ValueList& args) = 0;
};

/// A state of an enemy's mind: it hears reports and answers with commands. It is made once and entered many times.
class Logic : public Object {
 public:
  Ref<LogicController> controller;
  std::string enterFromLogic;

  /// `controller` and `enterFromLogic` are set by then.
  virtual void OnStart([[maybe_unused]] const ValueList& args) {}
  virtual void OnEvent(mobAssignerEvent, [[maybe_unused]] const ValueList& args) {}
  virtual void OnTimerTick() {}
  /// Overrides call this one last.
  virtual void OnStop() { timer.Stop(); }

 protected:
  void ChangeLogic(const std::string& name, const ValueList& args = {});
  void LogicEvent(mobLogicEvent name, const ValueList& args = {});
  /// In milliseconds of game time, so that nobody thinks on while the game stands still. It replaces the last one.
  void StartTimer(float interval, bool autoReset);

 private:
  Timer timer;
};

/// The mind of one enemy: named states, of which one is current. Reports reach it at once; commands wait in the game's
/// mailbox, so that no part is called back while it reports.
class LogicController : public Object {
 public:
  std::string cLogiName;
  Ref<Logic> cLogic;

  void AddAssigner(const Ref<ILogicAssigner>& assigner);
  void RemoveAssigner(const Ref<ILogicAssigner>& assigner) { std::erase(assigners, assigner); }

  /// An unknown name changes nothing.
  void ChangeLogic(const std::string& name, const ValueList& args = {});
  void OnAssignerEvent(mobAssignerEvent name, const ValueList& args = {});
  void OnLogicEvent(mobLogicEvent name, const ValueList& args);

 protected:
  /// The last step of a constructor that has filled `logics`.
  void Start();

  std::string startLogicName = "Start";
  std::map<std::string, std::unique_ptr<Logic>> logics;

 private:
  void Deliver(mobLogicEvent name, const ValueList& args);

  std::vector<Ref<ILogicAssigner>> assigners;
};
