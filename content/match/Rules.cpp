/*
 * Registers the rules that a match can be played by, as templates: a plain one that counts kills,
 * and four for each arena that has sites. The rules about places share AddPointRule, which puts
 * the rule on the root and a control point below it for each site. A point combines a circle, a
 * capture rule and a colour component, whose kinds depend on whether teams or single players
 * fight. The texts of the tasks are made here too, from the list of modes.
 */
#include "content/match/Rules.h"

#include "content/Builder.h"
#include "content/Palette.h"
#include "content/modes/Arena.h"
#include "content/modes/Mode.h"
#include "content/picture/Build.h"
#include "engine/network/NetView.h"
#include "match/objectives/CaptureRules.h"
#include "match/objectives/ControllablePoint.h"
#include "match/objectives/ControllablePointColor.h"
#include "match/objectives/ControllablePointForm.h"
#include "match/objectives/GameTypeRulesAssault.h"
#include "modes/flags/FlagKillStreakTrigger.h"

namespace {

// Who holds a point: it picks the capture rule and the colouring that AddControlPoint adds.
enum class Sides : uint8_t { Players, Teams };

/// A flag in a ring. Answers what takes the holder's colour.
MeshRenderer& AddPointLook(SceneObject& point, float radius) {
  // Foot and pole hang on the point itself, outside "colours", and so keep their own colours. The
  // cloth and the ring stand below "colours" and start white.
  Add(point, {{0, 0.12f, 0}, {0.8f, 0.24f, 0.8f}, Palette::DarkStone});
  Add(point, {{0, 1.7f, 0}, {0.12f, 3.2f, 0.12f}, Palette::Metal});
  SceneObject& colours = SceneObject::Create("colours", &point);
  MeshRenderer& all = colours.Add<MeshRenderer>();
  Add(colours, {{0.68f, 2.85f, 0}, {1.25f, 0.8f, 0.08f}, Palette::White});
  AddCaptureRing(colours, radius);
  return all;
}

ControllablePoint& AddControlPoint(SceneObject& rule, const PointSite& site, Sides sides) {
  SceneObject& object = AddPlace(rule, "control point", site.place);
  ControllablePoint& point = object.Add<ControllablePoint>();
  object.Add<ControllablePointFormCircle>()._maxDistance = site.radius;
  if (sides == Sides::Teams) {
    object.Add<CaptureTeamRules>();
    object.Add<ControllablePointColorTeam>();
  } else {
    object.Add<CaptureSingleRule>();
    object.Add<ControllablePointColorSingle>();
    FlagKillStreakTrigger& pay = object.Add<FlagKillStreakTrigger>();
    // The id has to match the "Capture" row in KillStreaks.cpp, which holds the score.
    pay.controllablePoint = point;
    pay.killStreakID = "Capture";
    pay.killStreakDelay = 4;  // a capture takes 5
  }
  // Looks the rule up by its base class, so one piece of code serves both kinds. One of the
  // branches above must have added a rule and a colour by now, for neither result is tested before
  // it is used.
  object.Find<CaptureRule>()->_controllablePoint = point;
  ControllablePointColorAbstract& colour = *object.Find<ControllablePointColorAbstract>();
  colour._controllablePoint = point;
  colour._meshRender = AddPointLook(object, site.radius);
  colour._colorUncaptured = Palette::White;
  colour._colorCapturedMe = Palette::Blue;
  colour._colorCapturedEnemy = Palette::Red;
  return point;
}

// The common part of the rules about places. It returns the rule, so that the caller can set what
// is special to it. The sites decide how many points there are: one for a hill or a fort, and as
// many as the arena lists for "AllPoints".
template <typename Rule>
Rule& AddPointRule(SceneObject& root, const std::vector<PointSite>& sites, Sides sides, int pointsToWin,
                   const char* goal) {
  root.Add<NetView>();
  Rule& rule = root.Add<Rule>();
  rule.goal = goal;
  rule.settings.victoryPointForEarlyEndGame = pointsToWin;
  rule.pointerPanel = Resources::Load<SceneObject>("Hud/ControlPointPointer");
  for (const PointSite& site : sites) rule._controllablePoints.push_back(AddControlPoint(root, site, sides));
  return rule;
}

void AddAssault(SceneObject& root, const ArenaSites& sites) {
  // No number of points ends an assault early, hence the 0. What counts is how the fort is held.
  auto& assault = AddPointRule<GameTypeRulesAssault>(root, {sites.fort}, Sides::Teams, 0, "Match/FortAttack");
  assault.goalOfDefenders = "Match/FortDefend";
  assault.settings.victoryPointForKill = 0;  // the fort alone decides
  assault.settings.spectratorMode = 1;       // the dead see how their team is doing
  assault.settings.staticCameraMode = 0;
  assault._defendTeam = Team::One;
  assault._attackTeam = Team::Two;
  assault._attackersTimeToWin = 30;
  // The fort lies before the defenders' door: who died at it was back too soon for anybody to hold it.
  assault.settings.listTimeRespawnByTeam = {{.timeRespawn = {{.timeRespawn = 7}}, .team = assault._defendTeam},
                                            {.timeRespawn = {{.timeRespawn = 5}}, .team = assault._attackTeam}};
  // The order matters: the first collection is for the start, the second for the time in which the
  // attackers hold the fort.
  assault.defendTeamAssaultSpawnPoints = {{sites.defenders[0]}, {sites.defenders[1]}};
  assault.attackTeamAssaultSpawnPoints = {{sites.attackers[0]}, {sites.attackers[1]}};
}

// The builders copy `sites`, so they don't depend on the arena's object when a template is built.
// An arena named X gets "GameTypeRules/XHill", "GameTypeRules/XOnePoint" and so on, and these
// endings have to match what the modes ask for.
void AddArenaRules(ContentBuilder& content, const std::string& path, const ArenaSites& sites) {
  content.AddTemplate(path + "Hill", [=](SceneObject& root) {
    auto& rule = AddPointRule<GameTypeRulesSingleControl>(root, {sites.hill}, Sides::Players, 30, "Match/OnePoint");
    rule.seconds = 4;
    rule.settings.victoryPointForKill = 5;  // else nobody who fights could catch up with who holds the flag
  });
  content.AddTemplate(path + "OnePoint", [=](SceneObject& root) {
    // The same place as the hill, but held by teams, and with 120 points to win instead of 30.
    AddPointRule<GameTypeRulesSingleControl>(root, {sites.hill}, Sides::Teams, 120, "Match/OnePoint");
  });
  content.AddTemplate(path + "AllPoints", [=](SceneObject& root) {
    AddPointRule<GameTypeRulesAllControl>(root, sites.points, Sides::Teams, 100, "Match/AllPoints").pointPerSecond = 2;
  });
  content.AddTemplate(path + "Assault", [=](SceneObject& root) { AddAssault(root, sites); });
}

}  // namespace

void AddCaptureRing(SceneObject& parent, float radius) {
  const Vector3 floor{radius * 2, 0.02f, radius * 2};
  Add(parent, {{0, 0.085f, 0}, floor, Palette::White.WithAlpha(0.3f), "Cylinder", "Glass"}).castsShadow = false;
  constexpr int dashes = 16;
  for (int i = 0; i < dashes; ++i) {
    // Half a step is added, so the 16 dashes stand at 11.25, 33.75 and so on up to 348.75 degrees.
    // The same turn places a dash and rotates it, which lays its long side along the circle.
    const Vector3 turn{0, (static_cast<float>(i) + 0.5f) * 360 / dashes, 0};
    const Vector3 place = Quaternion::Euler(turn) * Vector3{0, 0.07f, radius};
    // The circle has 2 * pi * radius / 16, about 0.39 of the radius, for each dash. With 0.28 of
    // it filled, the gaps keep their proportion at any radius. The height of 0.14 around a middle
    // at 0.07 makes a dash stand on the ground.
    Add(parent, {place, {radius * 0.28f, 0.14f, 0.2f}, Palette::White, "Box", "Bright", turn}).castsShadow = false;
  }
}

TEMPLATE("GameTypeRules/Plain") {
  root.Add<NetView>();
  root.Add<GameTypeRulesKills>();
}

// A mode without an English task is skipped. The number comes from the mode itself, so the text
// follows when `killsToWin` changes.
TEXTS("Tasks") {
  for (const Mode& mode : Modes())
    if (!mode.task.english.empty())
      text(ToText(mode.type), Join(mode.task.english, ": first to ", mode.killsToWin, " kills wins"),
           Join(mode.task.russian, ": игра до ", mode.killsToWin, " убийств"));
}

// An arena without sites gets no templates of its own here.
CONTENT_GROUP() {
  for (const Arena& arena : Arenas())
    if (arena.sites) AddArenaRules(content, "GameTypeRules/" + arena.name, *arena.sites);
}
