/*
 * Holds the states of a street enemy and the rules for passing from one to another. A report
 * reaches OnEvent of the present state, which answers with commands through LogicEvent or with
 * ChangeLogic. From the pool he goes to Idle or the tutorial, from Idle to Walk, and on to Chase,
 * Spoot or Escape when a target is reported; TargetClear brings him back to Walk. The living
 * states leave death and the return to the pool to BaseMobLogic.
 */
#include "npc/logic/EnemyLogicController.h"

#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"
#include "npc/street/EnemyAreaBehavior.h"
#include "npc/street/EnemyBehavior.h"

namespace {
using Command = mobLogicEvent;
using Report = mobAssignerEvent;
}  // namespace

// ChangeLogic finds a state by these very strings and ignores a name that it does not know, so a
// key and its callers have to change together, "Spoot" included. Start comes last, as it looks for
// "InPull" among them.
EnemyLogicController::EnemyLogicController() {
  startLogicName = "InPull";
  logics["InPull"] = std::make_unique<InPullMobLogic>();
  logics["Idle"] = std::make_unique<IdleMobLogic>();
  logics["Walk"] = std::make_unique<WalkMobLogic>();
  logics["Chase"] = std::make_unique<ChaseMobLogic>();
  logics["Escape"] = std::make_unique<EscapeMobLogic>();
  logics["Spoot"] = std::make_unique<ShootMobLogic>();
  logics["Death"] = std::make_unique<ImmobilizeMobLogic>();
  logics["TutorialWalk"] = std::make_unique<InTutorialWalkingMobLogic>();
  Start();
}

// --- Out of play ---

void InPullMobLogic::OnStart(const ValueList&) {
  LogicEvent(Command::StopWalk);
  LogicEvent(Command::Disable);
}

void InPullMobLogic::OnEvent(Report name, const ValueList& args) {
  if (name != Report::Inited) return;
  const bool isInTutorial = args.at(2).Or(false);
  // Sent before the change of state, in which OnStop sends Enable and the next state its own first
  // command.
  LogicEvent(Command::PlaceMob, args);
  if (isInTutorial) ChangeLogic("TutorialWalk");
  else ChangeLogic("Idle", {0.1f, 1.0f});
}

void InPullMobLogic::OnStop() {
  LogicEvent(Command::Enable);
  Logic::OnStop();
}

// The inherited OnEvent lets an Inited report bring him back into play from here; Death and
// GoToPool do nothing in this state.
void ImmobilizeMobLogic::OnStart(const ValueList& args) {
  InPullMobLogic::OnStart(args);
  LogicEvent(Command::StopWalk);
}

// --- Alive ---

void BaseMobLogic::OnEvent(Report name, const ValueList&) {
  if (name == Report::Death) ChangeLogic("Death");
  else if (name == Report::GoToPool) ChangeLogic("InPull");
}

void BaseMobLogic::MindTarget(Report name, const ValueList& args) {
  if (name != Report::TargetInShootRande && name != Report::Chase) return;
  // The second argument must hold an EnemyBehavior that has its area set; another type makes the
  // cast throw.
  const auto& enemy = dynamic_cast<const EnemyBehavior&>(*args.at(1).Or(Ref<Object>()));
  const ValueList pursuit{args[0], enemy.enemyAreaBehavior->aggressiveDistance};
  const bool isCivilian = enemy.behaviorModel == BehaviorModel::Civilian;
  // A civilian flees on a Chase report and ignores one of shooting range; the others chase or
  // shoot.
  if (name == Report::Chase) ChangeLogic(isCivilian ? "Escape" : "Chase", pursuit);
  else if (!isCivilian) ChangeLogic("Spoot", pursuit);
}

// A wall is not among the obstacles here: WalkMobLogic leaves for Idle on it, EscapeMobLogic does
// nothing.
void BaseMobLogic::MindWay(Report name) {
  switch (name) {
    case Report::ImOnMobWayPoint:
      return LogicEvent(Command::GoToNextWalkPoint);
    case Report::PathIsOver:
      return LogicEvent(Command::FindNewPath);
    case Report::CanNotFindPathToAnyPoint:
      return LogicEvent(Command::WarpToRandomSpawnPoint);
    case Report::ObstaclePlayer:
    case Report::ObstacleMob:
    case Report::ObstacleCar:
      return LogicEvent(Command::SendEnableObstacle);
    default:
      return;
  }
}

// --- At peace ---

void IdleMobLogic::OnStart(const ValueList& args) {
  LogicEvent(Command::StartIdle);
  // Without two numbers, or with a second one not above 0, he walks on at once.
  if (args.size() != 2 || args[1].Or(0.0f) <= 0) return OnTimerTick();
  const int shortest = Truncated(args[0].Or(0.0f) * 1000), longest = Truncated(args[1].Or(0.0f)) * 1000;
  StartTimer(static_cast<float>(Random::Shared().Range(shortest, longest)), false);
}

void IdleMobLogic::OnEvent(Report name, const ValueList& args) {
  MindTarget(name, args);
  BaseMobLogic::OnEvent(name, args);
}

void WalkMobLogic::OnStart(const ValueList&) {
  LogicEvent(Command::GoToNearestWalkPoint);
  LogicEvent(Command::StartWalk);
}

void WalkMobLogic::OnEvent(Report name, const ValueList& args) {
  if (name == Report::CanNotFindPathToNearestPoint) ChangeLogic("Idle", {1.0f, 2.0f});
  else if (name == Report::ImStuck) ChangeLogic("Idle", {3.0f, 5.0f});
  else if (name == Report::ObstacleWall) ChangeLogic("Idle");  // and at once on a new way
  // None of the reports handled above means anything to the three calls below, so one report
  // changes the state at most once.
  MindWay(name);
  MindTarget(name, args);
  BaseMobLogic::OnEvent(name, args);
}

void WalkMobLogic::OnStop() {
  LogicEvent(Command::StopWalk);
  Logic::OnStop();
}

// --- In a fight ---

void ChaseMobLogic::OnStart(const ValueList& args) {
  LogicEvent(Command::StopWalk);
  LogicEvent(Command::StartRun);
  // Kept because the change to "Spoot" passes on this pair, not the arguments of the report.
  target = args.at(0);
  chaseToDistance = args.at(1);
  LogicEvent(Command::GoToTarget, {target, chaseToDistance});
  LogicEvent(Command::ShowGun);
}

void ChaseMobLogic::OnEvent(Report name, const ValueList& args) {
  if (name == Report::ImStuck) ChangeLogic("Idle", {0.1f, 2.0f});
  else if (name == Report::TargetClear) ChangeLogic("Walk");
  else if (name == Report::TargetInShootRande) ChangeLogic("Spoot", {target, chaseToDistance});
  BaseMobLogic::OnEvent(name, args);
}

void ShootMobLogic::OnStart(const ValueList& args) {
  LogicEvent(Command::StopWalk);
  target = args.at(0);
  chaseToDistance = args.at(1);
  StartTimer(1, false);
}

void ShootMobLogic::OnEvent(Report name, const ValueList& args) {
  if (name == Report::TargetOutShootRande || name == Report::Chase) ChangeLogic("Chase", {target, chaseToDistance});
  else if (name == Report::TargetClear) ChangeLogic("Walk");
  BaseMobLogic::OnEvent(name, args);
}

// The arguments are ignored: he does not run from a given point but along the way points.
void EscapeMobLogic::OnStart(const ValueList&) {
  LogicEvent(Command::GoToNearestWalkPoint);
  LogicEvent(Command::StartRun);
}

void EscapeMobLogic::OnEvent(Report name, const ValueList& args) {
  if (name == Report::TargetClear) ChangeLogic("Walk");
  MindWay(name);
  BaseMobLogic::OnEvent(name, args);
}

void EscapeMobLogic::OnStop() {
  LogicEvent(Command::StopWalk);
  Logic::OnStop();
}
