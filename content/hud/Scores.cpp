/*
 * Builds the standings at the upper edge and the scoreboard out of widgets, and stores references
 * to the parts that change in the components added beside them. The helpers cut an area into
 * strips, so the order of the cuts decides what stands where, and the last taker gets what is
 * left. AddScoreboard reads the menu's button from top.leaderBoardButton, so AddMenu in
 * TopWindow.cpp has to run before the piece at the end.
 */
#include "content/hud/Scores.h"

#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Resources.h"
#include "engine/maths/Maths.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/controls/Button.h"
#include "foundation/TypeGame.h"
#include "hud/scores/FriendRequestRow.h"
#include "hud/scores/ListPlayersPVP.h"
#include "hud/scores/MechdropUI.h"
#include "hud/scores/PointsHeading.h"
#include "hud/scores/PvPLeaderbord.h"
#include "hud/scores/ScoresKey.h"
#include "hud/scores/TDMinfoUI.h"
#include "hud/status/GameTimerUI.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "hud/windows/InterfaceEnableControll.h"
#include "match/objectives/ControllablePointUI.h"

// How the match stands: the bar at the top, and the scoreboard that it opens.

/// To be added last: what comes later on the row takes its touches.
void AddFriendMarks(FriendRequestRow& row, const Area& area) {
  // The four marks lie on the same area and start switched off; the row refers to each, so one can
  // be shown without moving the others.
  Button& add = MakeButton(Off(AddIcon(area, "plus", Palette::Green)));
  row.addPlayer = Bind(add, row, "ClickButton").object;
  row.addPlayerInactive = Off(AddIcon(area, "plus", Palette::Key)).object;
  row.addedPlayer = Off(AddIcon(area, "check", Palette::QuietText)).object;
  row.friendPlayer = Off(AddIcon(area, "people", Palette::Green)).object;
}

void AddScoreRow(butScrollPlayers& row, const ListRow& back) {
  Area room = Inside(back.back).Inset(8, 2);
  row.bg = back.back;
  row.backgroundMyPlayer = AddFrame(Inside(back.back), "card_outline", Palette::Yellow).object;
  row.labelNomPlayers = AddHudLabel(room.CutLeft(32, 6), "1", 21);
  row.labelPointsPlayers = AddHudLabel(room.CutRight(76, 0), "0", 21);
  row.lbRoundScore = AddHudLabel(room.CutRight(76, 0), "0", 21);
  // This place is cut before the name takes the rest, so the name's label ends short of the marks.
  // It is filled after that label, as AddFriendMarks needs.
  const Area marks = room.CutRight(36, 4);
  row.labelNamePlayers = AddHudLabel(room, "", 21, Palette::Text, Alignment::Left);
  AddFriendMarks(row, marks);
}

namespace {

constexpr Color ownSide = Color::Hex(0x7db4ff), otherSide = Color::Hex(0xff8a80);  // light enough for texts

ListPlayersPVP& AddScoreColumn(SceneObject& board, const std::string& name) {
  ListPlayersPVP& list = At(board, {0, -10}, {}).Add(name).Add<ListPlayersPVP>();
  list.widget = AddGroup(At(list.object, {}, {460, 500}), "column");
  Area room = Inside(*list.widget);
  AddFrame(room, "panel", Palette::Ink.WithAlpha(0.96f));
  Area head = room.CutTop(44, 4);
  list.backgroundSprite = AddFrame(head, "tab", Palette::Key.WithAlpha(0.35f));
  head = head.Inset(20, 4);
  head.CutRight(18, 0);
  // Braces are evaluated from left to right, so Kills takes the right-hand strip, Score the next
  // and Player the rest. The 76 wide strips repeat those of AddScoreRow, so a new width has to go
  // into both. Kills must stay first, because front() below picks it.
  list.header = {AddHudLabel(head.CutRight(76, 0), Term("Hud/Kills"), 18),
                 AddHudLabel(head.CutRight(76, 0), Term("Hud/Score"), 18),
                 AddHudLabel(head, Term("Hud/Player"), 18, Palette::Text, Alignment::Left)};

  list.header.front()->object.Add<PointsHeading>();

  const List rows = AddList(room.Inset(8), 40);
  list.greed = rows.grid;
  list.parentSV = rows.view;
  const ListRow example = AddRow(TemplateCell(rows.grid));
  list.playerButton = example.object.Add<butScrollPlayers>();
  AddScoreRow(*list.playerButton, example);

  list.firstPlaceColor = Palette::Yellow;
  list.secondPlaceColor = Palette::Metal;
  list.thirdPlaceColor = Palette::Orange;
  list.myPlayerBGColor = Lerp(Palette::Card, Palette::Key, 0.5f);
  list.friendPlayerBGColor = Lerp(Palette::Card, Palette::Green, 0.25f);
  list.teamNoneColor = Palette::Key;
  list.teamBlueColor = ownSide;
  list.teamRedColor = otherSide;
  list.teamZombieColor = Palette::Green;
  list.colorHeader = Palette::QuietText;
  return list;
}

void AddScoreboard(GameTopWindow& top) {
  top.leaderboard = AddLayer(top.object, "scoreboard", HudDepth::Scoreboard);
  PvPLeaderbord& board = top.leaderboard->Add<PvPLeaderbord>();
  top.pvpLeaderboard = board;
  // Half of a column's 460 is 230, so middles 238 to either side leave 16 between two columns.
  // Both are created at the same spot, 10 below the middle.
  board.xPosition = 238;
  board.playersScroll_1 = AddScoreColumn(board.object, "own side");
  board.playersScroll_2 = AddScoreColumn(board.object, "other side");
  // Two buttons lead to the one OnClick: the menu's, which must already carry a Button, and the
  // closing one above the columns.
  board.btn = Bind(*top.leaderBoardButton->Find<Button>(), board, "OnClick");
  board.BigButton =
      Bind(AddIconButton(ForFingers(At(board.object, {0, 268}, {90, 48})), "close"), board, "OnClick").object;
  top.object.Add<ScoresKey>();
}

GameTimerUI& AddRoundClock(const Area& area) {
  GameTimerUI& timer = AddGroup(area, "clock").object.Add<GameTimerUI>();
  timer._timeLablel = AddHudLabel({timer.object, area.Size()}, "-:--", 30);
  timer.endTimerColor = Palette::Red;
  // The label grows to 1.2 times its size in half a second, over and over. The animator is
  // switched off at once, so the clock does not beat until something enables it.
  auto beat = ScaleTo(timer._timeLablel->object, 1.2f, 0.5f);
  beat.loop = true;
  timer.animator = Animate(timer.object, {beat});
  timer.animator->SetEnabled(false);
  timer.audioSource = timer.object.Add<AudioSource>();
  timer.audioSource->clip = Resources::Load<AudioClip>("Sounds/Interface/Clock");
  timer.audioSource->output = Resources::Load<MixerGroup>("Mixers/Sound/Interface");
  timer.audioSource->isPlaced = false;
  return timer;
}

Label& AddFigure(Area area, const std::string& icon, const Color& color) {
  AddIcon(area.CutLeft(28, 2), icon, color);
  return AddHudLabel(area, "0", 28);
}

MechdropUI& AddOwnStanding(SceneObject& parent) {
  Widget& plate = AddPlate(AtTop(parent, 16, {300, 52}), "standing");
  MechdropUI& standing = plate.object.Add<MechdropUI>();
  Area room = Inside(plate).Inset(14, 6);
  standing.myPlace = AddFigure(room.CutLeft(70), "medal", Palette::Yellow);
  standing.myPlace->text = "1";
  standing.kills = AddFigure(room.CutRight(70), "skull", Palette::White);
  standing.gameTimerUI = AddRoundClock(room);
  return standing;
}

TDMNewBar& AddTugOfWar(const Area& area) {
  const Area room = Inside(AddGroup(area, "shares"));
  TDMNewBar& bar = room.parent->Add<TDMNewBar>();
  bar._enemyBar = AddFill(room, Palette::Red);
  bar._TDMbar = AddFill(room, Palette::Blue);
  bar._TDMbar->fillAmount = 0.5f;
  bar._bar = AddFrame(room.Middle({4, 12}), "plain");
  // The ends are bare points at the room's left and right edges. Taking the right one as -rect.x
  // works only while the room is centred on its object: 296 wide, it runs from -148 to 148.
  bar._startPosition = At(bar.object, {room.rect.x, 0}, {}).Add("start");
  bar._endPosition = At(bar.object, {-room.rect.x, 0}, {}).Add("end");
  bar._zombieColor = Palette::Green;
  return bar;
}

/// How far the roads of sky blocks have got, one towards the other.
void AddRoads(TDMscore& score, const Area& area) {
  const Area room = Inside(AddGroup(area, "roads"));
  score.bars = room.parent;
  AddFrame(room, "plain", Palette::Ink);
  const auto halves = room.Columns(2, 4);
  score.aliesFill = AddFill(halves[0], Palette::Blue);
  score.enemyFill = AddFill(halves[1], Palette::Red);
  score.enemyFill->fillDirection = FillDirection::Left;
}

TDMinfoUI& AddTeamStanding(SceneObject& parent) {
  Widget& plate = AddPlate(AtTop(parent, 16, {320, 58}), "team scores");
  OnlyIn(plate.object, GameTypes::TeamScores);
  TDMinfoUI& standing = plate.object.Add<TDMinfoUI>();
  Bind(MakeButton(plate), standing, "ShowLeaders");

  Area room = Inside(plate).Inset(12, 7);
  const Area foot = room.CutBottom(6, 2);
  // The shares and the roads lie on the same strip at the foot. They are groups of their own, so
  // either can be switched without the other.
  standing.tdmBar = AddTugOfWar(foot);
  TDMscore& score = plate.object.Add<TDMscore>();
  standing.score = score;
  AddRoads(score, foot);
  // Cops and robbers count gates instead, but against the same clock.
  standing.tdmBar->object.Add<InterfaceEnableControll>().badGameTypes = {ToText(TypeGame::CopsAndRobbers)};
  Area counters = Inside(AddGroup(room, "counters"));
  score.counters = counters.parent;
  score.myTamScoreLabel = AddHudLabel(counters.CutLeft(84), "0", 32, ownSide);
  score.enemyTeamScoreLabel = AddHudLabel(counters.CutRight(84), "0", 32, otherSide);
  // Of the 296 inside the plate the counters take 84 at either end, which leaves 128 for the
  // clock's 120. The clock is no part of their group, so it stays when that is switched off.
  score.gameTimerUI = AddRoundClock(room.Middle({120, room.rect.height}));
  return standing;
}

TDMBarTimer& AddAssaultTimer(SceneObject& parent) {
  // At 82 it starts 8 below the team scores, which reach from 16 to 74. The timer sits on the very
  // group that is switched off, so it is shown by switching on its own object.
  const Area room = Inside(Off(AddGroup(AtTop(parent, 82, {320, 30}), "assault")));
  TDMBarTimer& timer = room.parent->Add<TDMBarTimer>();
  timer._spriteFillAmount = AddGauge(room, Palette::Orange);
  timer._label = AddHudLabel(room.Inset(8, 2), "", 19);
  return timer;
}

void AddCaptureProgress(SceneObject& parent) {
  // The component stands on an object that stays on. Only the group inside it starts off, and
  // capture.frame refers to that group for showing it.
  ControllablePointUI& capture = SceneObject::Create("capture", &parent).Add<ControllablePointUI>();
  Area room = Inside(Off(AddGroup(At(capture.object, {0, 110}, {220, 28}), "progress")));
  capture.frame = room.parent;
  AddIcon(room.CutLeft(28, 6), "flag");
  capture._spriteProgressBar = AddGauge(room.Inset(0, 4), Palette::Yellow);
}

}  // namespace

// The three standings hang on info.standing, so one switch hides them together. The player's own
// and the team's take the same place, 16 below the edge, and OnlyIn keeps the team's out of modes
// without team scores.
HUD_PIECE(HudLayer::Status) {
  AddScoreboard(*hud.top);
  GameInfoWindow& info = *hud.info;
  info.standing = SceneObject::Create("standing", &info.object);
  info.mechdropUI = AddOwnStanding(*info.standing);
  info.tdmInfoUI = AddTeamStanding(*info.standing);
  info.timerBar = AddAssaultTimer(*info.standing);
  AddCaptureProgress(hud.top->object);
}
