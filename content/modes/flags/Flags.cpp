/*
 * Makes the flag mode: the rules with their flags for each arena that has sites, the HUD that
 * shows them, and the letter icons. The template puts a ZAVFlagController and one ZAVFlag per site
 * under the same root, and AddFlag fills in the flag's colours, its two cloth positions and its
 * capture ring. On the HUD, one panel shows the progress of a capture and a plate at the top has a
 * line of flags for each team. The names A, B and C tie flags and HUD together, so they must stay
 * the same everywhere.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/match/Rules.h"
#include "content/modes/Arena.h"
#include "content/picture/Build.h"
#include "content/ui/icons/Icons.h"
#include "engine/network/NetView.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "match/objectives/GameTypeRulesController.h"
#include "modes/flags/FlagGridUI.h"
#include "modes/flags/ZAVFlagController.h"
#include "modes/flags/ZAVFlagControllerUI.h"
#include "modes/flags/ZAVFlagInterface.h"

/// The flags "A", "B" and "C" that two teams fight for.
namespace {

constexpr const char* names[] = {"A", "B", "C"};

void AddFlag(SceneObject& parent, const char* name, const PointSite& site) {
  // A site with a radius above 5 gets everything three times as big: the pole is then 11.4 high
  // instead of 3.8.
  const float size = site.radius > 5 ? 3 : 1;  // mechs look over it otherwise
  SceneObject& object = AddPlace(parent, name, site.place);
  object.Add<NetView>();
  ZAVFlag& flag = object.Add<ZAVFlag>();
  flag._nameFlag = name;
  flag.radius = site.radius;
  flag.myTeamColorFlag = Palette::Blue;
  flag.enemyTeamColorFlag = Palette::Red;
  flag.neutralTeamColorFlag = Palette::White;

  Add(object, {{0, 0.12f, 0}, {0.8f * size, 0.24f, 0.8f * size}, Palette::DarkStone});
  Add(object, {{0, 1.9f * size, 0}, {0.1f * size, 3.8f * size, 0.1f * size}, Palette::Metal});
  // It hides nobody who stands below, and fits under the ceiling of a room.
  const Vector3 free = size * Vector3{1.02f, 2.95f, 0}, taken = size * Vector3{1.02f, 3.3f, 0};
  // Two marks for the height of the cloth. At size 1 its centre is at 2.95 for nobody's flag and
  // at 3.3 for a taken one, where its upper edge, 3.775, is still just below the top of the pole
  // at 3.8.
  flag.startPoint = AddPlace(object, "nobody's", free);
  flag.endPoint = AddPlace(object, "somebody's", taken);
  flag.flagRenderer = Add(object, {free, size * Vector3{2, 0.95f, 0.06f}, Palette::White, "Box", "Bright"});
  flag.flag = flag.flagRenderer->object;
  SceneObject& area = AddPlace(object, "area");
  AddCaptureRing(area, site.radius);
  // Gathers the renderers that exist at this moment, so the ring has to be added before.
  flag.areaRenderer = area.FindAllBelow<MeshRenderer>();
}

}  // namespace

CONTENT_GROUP() {
  for (const Arena& arena : Arenas()) {
    if (!arena.sites) continue;
    // The arena's name comes before "Flags", as in the rule names that RulesOf in Maps.cpp puts
    // together.
    content.AddTemplate(Join("GameTypeRules/", arena.name, "Flags"), [&](SceneObject& root) {
      root.Add<NetView>();
      GameTypeRulesBase& rule = root.Add<GameTypeRulesBase>();
      rule.goal = "Match/Flags";
      ZAVFlagController& flags = root.Add<ZAVFlagController>();
      rule.settings.victoryPointForKill = 0;  // the flags alone decide
      // The goal is read from the controller, so that must be added first; the round's limit then
      // follows maxPoint by itself.
      rule.settings.victoryPointForEarlyEndGame = flags.maxPoint;
      // Sites get their letters in order. There are three letters, so an arena may have three
      // sites at most.
      for (std::size_t i = 0; i < arena.sites->points.size(); ++i) AddFlag(root, names[i], arena.sites->points[i]);
    });
  }
}

// --- The HUD ---

namespace {

/// Left of the crosshair: right of it stands what lies there.
void AddFlagProgress(SceneObject& parent) {
  // The icon is cut from the left and the number from the right before the gauge takes the rest,
  // so the order of these cuts is the layout. The plate about a contested flag hangs below and
  // starts switched off.
  ZAVFlagInterface& panel = SceneObject::Create("flag", &parent).Add<ZAVFlagInterface>();
  Area room = Inside(AddGroup(At(panel.object, {-170, 118}, {250, 28}), "progress"));
  panel.container = room.parent;
  AddIcon(room.CutLeft(28, 6), "flag");
  panel.capturePoints = AddHudLabel(room.CutRight(40), "0", 22);
  panel.barFill = AddGauge(room.Inset(0, 4), Palette::White);
  Widget& word = Off(AddPlate(At(*panel.container, {0, -42}, {270, 48}), "contested", Palette::Ink.WithAlpha(0.55f)));
  AddHudLabel(Inside(word).Inset(10, 2), Term("Match/ContestedFlag"), 20).maxLines = 2;
  panel.contested = word.object;
}

FlagGridUI& AddFlagLine(const Area& area, const Color& color) {
  Grid& grid = AddGrid(area, area.rect.height, 3);
  FlagGridUI& line = grid.object.Add<FlagGridUI>();
  line._color = color;
  // A hidden pattern with all three letters lying on top of each other. Each icon is renamed from
  // "Flaf_A" to plain "A", the same text that AddFlag stores in _nameFlag, so a child can be found
  // by the name of its flag.
  SceneObject& flag = Off(SceneObject::Create("flag", area.parent));
  for (const char* name : names) AddIcon(Area(flag, Vector2{26, 26}), Join("Flaf_", name)).object.name = name;
  line._go = flag;
  return line;
}

}  // namespace

HUD_PIECE(HudLayer::Status) {
  AddFlagProgress(hud.top->object);
  ZAVFlagControllerUI& held = SceneObject::Create("held flags", hud.info->standing.Get()).Add<ZAVFlagControllerUI>();
  Area room = Inside(AddPlate(AtTop(held.object, 78, {320, 34}), "flags")).Inset(12, 3);
  held.frame = room.parent;
  held._ourColor = Palette::Blue;
  held._enemyColor = Palette::Red;
  held._myTeam = AddFlagLine(room.CutLeft(90), Palette::Blue);
  held._enemyTeam = AddFlagLine(room.CutRight(90), Palette::Red);
}

ICONS() {
  using namespace Figures;
  // Each letter is cut out of the disc, so the background shows through it.
  const Figure seal = Disc({24, 24}, 21);
  icon("Flaf_A", seal - (Stroke({{14, 12}, {24, 36}, {34, 12}}, 5) | Stroke({{18, 20}, {30, 20}}, 4)));
  icon("Flaf_B",
       seal - (Stroke({{17, 12}, {17, 36}}, 5) | Arc({24, 30}, 6, -90, 90, 5) | Arc({25, 18}, 6, -90, 90, 5) |
               Stroke({{17, 36}, {24, 36}}, 5) | Stroke({{17, 24}, {25, 24}}, 5) | Stroke({{17, 12}, {25, 12}}, 5)));
  // Angle 0 points right, as the bows of the B show. An arc from 50 to 310 degrees therefore
  // leaves the C open by 100 degrees on its right.
  icon("Flaf_C", seal - Arc({25, 24}, 11, 50, 310, 5));
}
