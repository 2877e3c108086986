// Builds the windows of the developer tools and returns the commands that open them, for the
// console to list. A shared helper makes the page, its frame and its cross; each window's function
// then fills the content by cutting strips off an area, and binds buttons to a script on the page
// or on a part of it. Pages start switched off. A window opens either through its script's own
// operation or through a toggle added to the page. The last three commands act without a window
// built here.
#define CONTENT_PACK WORKSHOP_PACK
#include "content/devtools/Windows.h"

#include "content/Builder.h"
#include "content/lobby/LobbyScreen.h"
#include "devtools/console/DevConsoleAchievements.h"
#include "devtools/testing/TestGameServices.h"
#include "devtools/testing/TestMatchButtons.h"
#include "devtools/windows/GotchaDev.h"
#include "devtools/windows/ReputationDev.h"
#include "devtools/windows/TanksDev.h"
#include "devtools/windows/WorldDev.h"
#include "engine/widgets/controls/Slider.h"
#include "foundation/widgets/InterfaceComponents.h"
#include "lobby/widgets/CloseOnEscape.h"

// The page is a child of the screen named after the title. Its depth is 100 plus the number of
// children, itself included, so a window made later lies above the earlier ones as long as
// children are only added. The result holds references into the scene, so it is meant for use
// while building.
DevWindow AddDevWindow(SceneObject& screen, const Caption& title, Vector2 size) {
  SceneObject& page = SceneObject::Create(title.text, &screen);
  page.Add<Panel>().depth = 100 + screen.ChildCount();
  const Window window = AddWindow(page, title, size);
  window.close.object.Add<CloseOnEscape>();
  return {Off(page), window.content, Closes(window.close, page)};
}

namespace {

// A command is a term and an action with one operation bound to it. The operation comes as text,
// so a misspelt name is not noticed by the compiler.
DevCommand Does(const char* term, Object& target, const char* operation) {
  DevCommand command{term, {}};
  Bind(command.action, target, operation);
  return command;
}

// For windows whose script is not asked to open them: a toggle on the page itself, aimed at that
// same page, is what the command calls.
DevCommand Opens(const char* term, SceneObject& page) {
  ButtonToggleGameObject& opener = page.Add<ButtonToggleGameObject>();
  opener.goToToggle = page;
  return Does(term, opener, "OnClick");
}

// --- Chests ---

void AddChestPanel(Area area, GotchaDev& log, GotchaChestType type) {
  // The area is a copy, replaced here by the inside of the card; its parent is then the card's
  // object, which carries the name and the script.
  area = AddCard(area);
  area.parent->name = ToText(type);
  ChestDev& chest = area.parent->Add<ChestDev>();
  chest.gotchaDev = log;
  chest.chestType = type;
  // Each call cuts the next row off the bottom of the shared area, so later calls land higher up:
  // the button takes 104 on the right, the number field the rest. The reference returned lets the
  // caller keep the field.
  const auto addInput = [&](const char* term, const char* operation) -> InputField& {
    Area row = area.CutBottom(44, 6);
    Bind(AddButton(row.CutRight(104, 6), Term(term)), chest, operation);
    return AddInput(row, "0");
  };
  Bind(AddButton(area.CutBottom(44, 6), Term("Tools/Simulate"), ButtonLook::Main), chest, "Simulate");
  chest.openTime = addInput("Tools/OpenTime", "SetOpenTime");
  chest.addCount = addInput("Tools/Add", "AddChest");
  chest.addCount->object.name = "number";
  Area head = area.CutBottom(44, 6);
  Bind(AddButton(head.CutRight(104, 6), Term("Tools/RemoveAll")), chest, "RemoveAll");
  chest.count = AddLabel(head, "0", TextLook::Heading);
  chest.name = AddLabel(area.CutTop(26, 4), "", TextLook::Small);
  // The picture gets what is left. Four rows of 44 with gaps of 6 take 200 and the name takes 30,
  // so of a panel 330 high at most 100 remain.
  chest.texture = AddImage(area);
  chest.texture->keepsAspect = true;
}

// Four panels share one script for the log. That script also opens and closes the window, through
// its "ShowDevWindow" and "CloseDevWindow", instead of a toggle on the page.
DevCommand AddChestWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/Chests"), {980, 660});
  GotchaDev& log = window.page.Add<GotchaDev>();
  Bind(window.close, log, "CloseDevWindow");
  Area room = window.content;
  const auto places = room.CutTop(330).Columns(4, 8);
  // Counting starts at 0 but the types at 1: the panels get the values 1 to 4, and the value 0 has
  // no panel.
  for (int i = 0; i < 4; ++i) AddChestPanel(places[i], log, static_cast<GotchaChestType>(i + 1));
  // The strip of 130 for this button is taken first, so that the list beside it does not run
  // beneath it.
  Bind(AddButton(room.CutRight(130).CutTop(44), Term("Tools/ClearLog")), log, "ClearLog");
  const List lines = AddList(room, 30);
  log.logScrollView = lines.view;
  log.logGrid = lines.grid;
  log.logMessageObj = AddLabel(TemplateCell(lines.grid), "", TextLook::Small, Alignment::Left);
  return Does("Tools/Chests", log, "ShowDevWindow");
}

// --- Reputation ---

DevCommand AddReputationWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/Reputation"), {620, 360});
  ReputationDev& reputation = window.page.Add<ReputationDev>();
  Area room = window.content;
  reputation.saveBuuton = Bind(AddButton(room.CutBottom(60), Term("Tools/Save"), ButtonLook::Main), reputation, "Save");
  // The arrows take 60 at either end of the row, and the name lies between them.
  Area head = room.CutTop(60);
  Bind(AddIconButton(head.CutLeft(60), "back"), reputation, "ShowPrev");
  Bind(AddIconButton(head.CutRight(60), "next"), reputation, "ShowNext");
  reputation.nameLabel = AddLabel(head, "", TextLook::Heading);
  reputation.statusLabel = AddLabel(room.CutTop(34), "");
  reputation.repLabel = AddLabel(room.CutTop(34), "");
  // The slider comes last and fills the rest: after two strips of 60 and two of 34, at most 172 of
  // the 360.
  reputation.repSlider = AddSlider(room);
  Bind(reputation.repSlider->onChange, reputation, "ChangeRep");
  return Opens("Tools/Reputation", window.page);
}

// --- Tanks ---

DevCommand AddTankWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/Tanks"), {620, 360});
  TanksDev& tanks = window.page.Add<TanksDev>();
  Bind(window.close, tanks, "HideTanksDev");
  Area room = window.content;
  Bind(AddButton(room.CutBottom(60), Term("Tools/Apply"), ButtonLook::Main), tanks, "SetTankSettings");
  const auto rows = room.Rows(3);
  // Returns a Ref because a lambda with a deduced return type would otherwise give back a copy of
  // the field, not the one in the scene.
  const auto addFigure = [](Area row, const char* term) {
    InputField& field = AddInput(row.CutRight(180), "-");
    field.object.name = term;
    AddLabel(row, Term(term), TextLook::Body, Alignment::Left);
    return Ref(field);
  };
  tanks.towerRotationSpeed = addFigure(rows[0], "Tools/TurretTurn");
  tanks.tankRotationSpeed = addFigure(rows[1], "Tools/HullTurn");
  tanks.maxTankSpeed = addFigure(rows[2], "Tools/TopSpeed");
  // Opening and closing both go through the script here, so the two operations belong together.
  return Does("Tools/Tanks", tanks, "ShowTanksDev");
}

// --- Achievements ---

void AddAchievementList(SceneObject& page, const Area& area) {
  // Rows are 92 high to leave space for the chosen entry: 270 by 56 grows to 405 by 84, which
  // still fits the row and the width of 460 that the caller cuts for the list.
  const List list = AddList(area, 92);
  DevConsoleAchievementsScroll& scroll = page.Add<DevConsoleAchievementsScroll>();
  scroll.grid = list.grid;
  // Chosen, it is half as large again.
  const ListRow entry = AddRow(TemplateCell(list.grid).Middle({270, 56}));
  MakeButton(entry.back);
  DevConsoleAchievement& achievement = entry.object.Add<DevConsoleAchievement>();
  achievement.background = entry.back;
  Area room = entry.content;
  achievement.icon = AddIcon(room.CutLeft(44), "medal");
  achievement.name = AddLabel(room.CutTop(22, 0), "", TextLook::Small, Alignment::Left);
  achievement.goal = AddLabel(room, "", TextLook::Small, Alignment::Left);
  scroll.example = achievement;
}

DevCommand AddAchievementWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/Achievements"), {940, 600});
  Area room = window.content;
  AddAchievementList(window.page, room.CutLeft(460, 20));
  // The list's script and this one for the chosen achievement sit on the same page.
  DevConsoleSelectAchievement& chosen = window.page.Add<DevConsoleSelectAchievement>();
  chosen.icon = AddIcon(room.CutTop(130).Square(), "medal");
  chosen.name = AddLabel(room.CutTop(40), "", TextLook::Heading);
  chosen.goal = AddLabel(room.CutTop(90), "");
  Area progress = room.CutTop(60);
  chosen.progressLeft = AddInput(progress.CutLeft(200), "0");
  chosen.progressLeft->object.name = "number";
  chosen.progressRight = AddLabel(progress, "", TextLook::Body, Alignment::Left);
  Bind(AddButton(room.CutBottom(60), Term("Tools/Revert"), ButtonLook::Danger), chosen, "RevertAchievement");
  // Cut from the bottom after the button for reverting, so this one lies above it.
  Bind(AddButton(room.CutBottom(60), Term("Tools/Apply"), ButtonLook::Main), chosen, "ApplyProgress");
  return Opens("Tools/Achievements", window.page);
}

// --- The world around the player ---

DevCommand AddWorldWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/World"), {560, 330});
  const auto rows = window.content.Rows(3);
  SnowDev& snow = rows[0].Add("snow").Add<SnowDev>();
  // The script has an object of its own inside the row, and both snow buttons fill it. The one
  // that turns snow off starts hidden, so the window first offers to turn it on.
  const Area room(snow.object, rows[0].Size());
  snow.onButton = Bind(AddButton(room, Term("Tools/SnowOn")), snow, "EnableSnow").object;
  snow.offButton = Off(Bind(AddButton(room, Term("Tools/SnowOff"), ButtonLook::Good), snow, "DisableSnow").object);
  // No operation is bound for this button and the next; the script added to the button's object
  // stands for what it does.
  AddButton(rows[1], Term("Tools/ZoneHarmless")).object.Add<ButtonStopDamageKillSphere>();
  AddButton(rows[2], Term("Tools/ZoneStops")).object.Add<ButtonStopKillSphere>();
  return Opens("Tools/World", window.page);
}

// --- A match to try things in ---

DevCommand AddTestMatchWindow(SceneObject& screen) {
  const DevWindow window = AddDevWindow(screen, Term("Tools/TestMatch"), {620, 400});
  Area room = window.content;
  SceneObject& enter = AddButton(room.CutBottom(64), Term("Tools/Enter"), ButtonLook::Main).object;
  enter.Add<BtnTestScene>();
  // Entering the match also closes this window, besides whatever the script on the button does.
  Closes(*enter.Find<Button>(), window.page);
  TestCaseController& cases = window.page.Add<TestCaseController>();
  const auto rows = room.Rows(3);
  // Binds the box to its operation and hands back the mark inside it, so the controller can show
  // which cases are chosen. Ref again keeps it from being a copy.
  const auto addCase = [&](const Area& row, const char* term, const char* operation) {
    const Choice choice = AddCheckBox(row, Term(term));
    Bind(choice.button, cases, operation);
    return Ref(choice.selected);
  };
  cases.playersCount_15_Chek = addCase(rows[0], "Tools/Players15", "SelectPlayersCount_15");
  cases.playersCount_30_Chek = addCase(rows[1], "Tools/Players30", "SelectPlayersCount_30");
  cases.partyCount_2_Chek = addCase(rows[2], "Tools/Parties2", "SelectPartyCount_2");
  return Opens("Tools/TestMatch", window.page);
}

}  // namespace

std::vector<DevCommand> AddDevWindows(SceneObject& screen) {
  // One object serves both the reading and the writing of saves.
  TestGameServices& saves = screen.Add<TestGameServices>();
  // A braced list is evaluated from left to right, so this order sets the order of the commands
  // and also the depths of the windows. Moving a line changes both.
  return {AddChestWindow(screen),
          AddReputationWindow(screen),
          AddAchievementWindow(screen),
          AddWorldWindow(screen),
          AddTankWindow(screen),
          AddTestMatchWindow(screen),
          Does("Tools/Everything", screen.Add<DevPanelFriends>(), "OnClick"),
          Does("Tools/ReadSaves", saves, "Load"),
          Does("Tools/WriteSaves", saves, "Save")};
}
