/*
 * Builds the closed-up end screen under one EndPVPWindow and hands that window a reference to each
 * part it has to switch, fill or animate. The piece at the bottom of the code makes the layer,
 * then cuts one 1000 x 480 area from the outside in: the ways out on the left, the map vote on the
 * right, and the board in what is left. Each helper works on its own slice and writes into the
 * same window, so the order of the cuts is the layout. Most parts that exclude each other share
 * one area and start switched off, and the buttons reach their windows by method name.
 */
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/ui/Ui.h"
#include "engine/animation/AnimationMachine.h"
#include "engine/animation/Animator.h"
#include "engine/core/content/Resources.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "hud/results/EndPVPMapSelect.h"
#include "hud/results/EndPVPWindow.h"
#include "hud/results/KillStreakScrollView.h"

// The show with which a whole match can be closed.
namespace {

// The two pictures share one place, and so do the two lines of text. The whole group starts
// switched off, and so does each line, so showing a result takes both the group and one of its
// lines.
void AddFinalCaption(EndPVPWindow& end) {
  SceneObject& intro = Off(SceneObject::Create("caption", &end.object));
  end.panelOverMatch = intro;
  end.blackBackGround = AddFrame({intro, WholeScreen}, "plain", Palette::Ink);
  end.panelWin = AddIcon(At(intro, {0, -130}, {120, 120}), "trophy", Palette::Yellow).object;
  end.panelNoWin = AddIcon(At(intro, {0, -130}, {120, 120}), "flag", Palette::QuietText).object;
  end.labelMatchOverUWin = Off(AddHudLabel(At(intro, {}, {640, 90}), Term("Common/TeamWin"), 72, Palette::Yellow));
  end.labelMatchIsOver = Off(AddHudLabel(At(intro, {}, {640, 90}), Term("Hud/MatchOver"), 72));
  // Both lines get the same animation set, so whichever is shown can play the same clips.
  for (const Ref<Label>& caption : {end.labelMatchOverUWin, end.labelMatchIsOver})
    caption->object.Add<Animator>().animations = Resources::Load<AnimationSet>("Hud/Caption");
}

// The four headers of the board are given the same area uncut, so they lie on top of each other.
// Each starts switched off, and at most one should be on at a time.
Widget& AddPlaceHeader(const Area& area, const char* term, const Color& color) {
  Widget& header = Off(AddGroup(area, "place"));
  AddHudLabel(Inside(header), Term(term), 44, color);
  return header;
}

// The area is taken by value: cutting the icon's 40 units off the top leaves the caller's area as
// it was, and the figure fills the rest of the copy.
Label& AddFinalFigure(Area area, const char* icon, const Color& color) {
  AddIcon(area.CutTop(40, 4), icon, color);
  return AddHudLabel(area, "0", 30);
}

void AddFeatReel(EndPVPWindow& end, Area room) {
  // The arrows take their strips from both ends before the list is made, so the list gets only the
  // room between them and no tile slides under an arrow.
  const Area left = room.CutLeft(44, 6).Middle({44, 60}), right = room.CutRight(44, 6).Middle({44, 60});
  const List list = AddSideList(room, 140);
  // The arrows do the scrolling, so the bar that comes with the list is hidden rather than left
  // out.
  list.bar.object.SetActive(false);
  KillStreakScrollView& reel = list.grid.object.Add<KillStreakScrollView>();
  reel.scrollView = list.view;
  reel.centerOnChild = reel.object.Add<CenterOnChild>();
  reel.arrowLeft = Bind(AddIconButton(left, "back"), reel, "ScrollLeft").object;
  reel.arrowRigth = Bind(AddIconButton(right, "next"), reel, "ScrollRight").object;

  // The tile is built in the grid's template cell. The window keeps its script in killStreakGO and
  // finds the parts of the tile through it.
  const ListRow tile = AddRow(TemplateCell(list.grid), Palette::Metal);
  // The name is cut off first, so the picture is centred in what remains above it. The factor is
  // cut from that same remainder without an inset, and so sits in the corner over the picture.
  Area face = tile.content;
  end.killStreakGO = tile.object.Add<KillStreakImageFromScroll>();
  end.killStreakGO->nameKill = AddHudLabel(face.CutBottom(26, 2), "", 22);
  end.killStreakGO->spriteKillEvent = AddIcon(face.Inset(18), "skull", Palette::Ink);
  end.killStreakGO->factorKill = AddHudLabel(face.CutRight(36).CutTop(26), "", 22, Palette::White);
  end.killStreakGO->nameKill->effect = end.killStreakGO->factorKill->effect = TextEffect::Outline;
}

void AddReputation(EndPVPWindow& end, const Area& area) {
  end.panelRespectWindow = AddGroup(area, "reputation");
  Area room = Inside(*end.panelRespectWindow);
  end.respectBar = room.parent->Add<EndPVPReputationProgress>();
  // The button and both labels are cut off before the bar, which takes the width that is left.
  Bind(AddIconButton(room.CutRight(52), "check", ButtonLook::Good), end, "GetReward");
  AddHudLabel(room.CutLeft(130), Term("Hud/Reputation"), 20, Palette::QuietText, Alignment::Left);
  end.respectBar->progreslabel = AddHudLabel(room.CutRight(70), "");
  AddFrame(room.Inset(0, 10), "card", Palette::Key);
  // The same inset as for the frame above, so that the gauge covers the frame exactly.
  end.respectBar->progresBar = AddGauge(room.Inset(0, 10), Palette::Violet);
}

void AddFinalBoard(EndPVPWindow& end, const Area& area) {
  Area room = Inside(AddGroup(area, "board"));
  end.anchorCenter = room.parent;
  end.panelTable = AddGroup(room, "table");
  AddFrame(Inside(*end.panelTable), "panel", Palette::Ink);
  room = room.Inset(20);
  const Area head = room.CutTop(70);
  end.headerFirst = AddPlaceHeader(head, "Hud/FirstPlace", Palette::Yellow);
  end.headerSecond = AddPlaceHeader(head, "Hud/SecondPlace", Palette::Metal);
  end.headerThird = AddPlaceHeader(head, "Hud/ThirdPlace", Palette::Orange);
  end.headerNormal = AddPlaceHeader(head, "Hud/MatchOver", Palette::Text);

  Area figures = room.CutTop(100, 24);
  // A third goes to the kills and the two earnings halve the rest. Of 600 units, 200 go to the
  // kills and about 200 to each of the others, so the three figures look evenly spread.
  end.panelKillCount = AddGroup(figures.CutLeft(figures.rect.width / 3, 0), "kills");
  end.labelKillPVP = AddFinalFigure(Inside(*end.panelKillCount), "skull", Palette::White);
  end.panelAvarege = AddGroup(figures, "earnings");
  const auto earnings = Inside(*end.panelAvarege).Columns(2);
  end.labelWinCash = AddFinalFigure(earnings[0], "cash", Palette::Green);
  end.labelWinExp = AddFinalFigure(earnings[1], "star", Palette::Yellow);

  AddReputation(end, room.CutBottom(46, 20));
  end.panelScrollView = AddGroup(room, "feats");
  AddFeatReel(end, Inside(*end.panelScrollView));
}

void AddMapVote(EndPVPWindow& end, const Area& area) {
  Widget& side = AddGroup(area, "maps");
  end.anchorRight = side.object;
  EndPVPMapSelect& vote = side.object.Add<EndPVPMapSelect>();
  end.endPVPMapSelect = vote;
  // A cell is a third of the area's height, so three maps fit without scrolling.
  vote.gridScript = AddGrid(Inside(side), area.rect.height / 3);
  const PictureTile tile = AddTile(TemplateCell(*vote.gridScript), "", Palette::Blue, "", 16);
  EndPvpMapBtn& button = tile.object.Add<EndPvpMapBtn>();
  vote.souceBtn = button;
  button.topWidget = tile.back;
  button.texture = tile.picture;
  button.name = tile.name;
  const Area track = Inside(AddPlate(tile.foot, "gauge")).Inset(4);
  // All three fills share one track and overlap; they are not laid end to end.
  button.reputationBar = AddFill(track, Palette::White);
  button.reputationCapturedBar = AddFill(track, Palette::Green);
  button.reputationCapturedEliteBar = AddFill(track, Palette::Yellow);
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  EndPVPWindow& end = Off(AddLayer(hud.root, "end of match", 90)).Add<EndPVPWindow>();
  AddVeil(end.object);
  Area room(end.object, Vector2{1000, 480});
  // Buttons are cut from the bottom up, so the one added first stands lowest.
  Area ways = Inside(AddGroup(room.CutLeft(180), "ways"));
  end.anchorLeft = ways.parent;
  Bind(AddButton(ways.CutBottom(64), Term("Hud/ToLobby")), end, "exitToMenu");
  Bind(AddButton(ways.CutBottom(64), Term("Hud/PlayOn"), ButtonLook::Main), end, "RestartLevel");
  AddMapVote(end, room.CutRight(180));
  // Comes after both side columns, because it takes all the room they have left.
  AddFinalBoard(end, room);
  AddFinalCaption(end);
}
