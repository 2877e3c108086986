/*
 * Builds the lobby's missions screen, the small button that opens it and the banner for a
 * completed mission, and stores the widgets in the scripts that drive them. The manager is added
 * to the lobby menu first, because the helpers fill its fields and bind buttons to it. The window
 * has two pages: a list of missions beside the chosen one, and the day's jobs. Each helper cuts
 * strips off an area and gives the remainder to what comes next, so the order of the calls is the
 * layout.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/missions/Story.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/play/OfflineEntries.h"
#include "missions/hud/MissionBanners.h"
#include "missions/hud/MissionWindows.h"
#include "missions/lobby/MissionList.h"
#include "missions/lobby/QuestScrollFactory.h"

/// Missions in the lobby: their screen, and the banner of what was done.
namespace {

// The area comes by value, so cutting it here leaves the caller's copy as it was.
void AddMissionRows(ManagerHUDMissionLobby& missions, Area room) {
  const Area heading = room.CutTop(32, 6);
  missions.labelJobs = AddLabel(heading, Term("MissionList/OnOffer"), TextLook::Heading, Alignment::Left).object;
  // This label and the list below get the same room, so the two overlap if both are on. The label
  // starts switched off.
  missions.allDone = Off(AddLabel(room, Term("MissionList/AllDone"))).object;

  const List list = AddList(room, 55);
  ManagerScrollMissions& rows = list.grid.object.Add<ManagerScrollMissions>();
  rows.gridScript = list.grid;
  // A single row is built, inside the grid's template cell, and handed over at the end as the
  // example button.
  const ListRow row = AddRow(TemplateCell(list.grid));
  ButScrollMission& mission = row.object.Add<ButScrollMission>();
  Bind(MakeButton(row.back), mission, "Mission_click");
  const Area frame = AddSwitchable(Inside(row.back), "chosen", false);
  AddFrame(frame, "card", Palette::Blue);
  // The script gets the switchable parent and not the frame itself, so switching it takes the
  // whole highlight along.
  mission.chosen = frame.parent;
  // The icon takes 36 from the left and the mode icons 26 from the right. The title comes last
  // because it fills what is left between them.
  Area line = row.content;
  mission.iconMission = AddIcon(line.CutLeft(36), "flag", Palette::Yellow);
  const Area place = line.CutRight(26);
  // Both mode icons lie in the same place, so just one should be on at a time. A row starts as
  // PVE.
  mission.iconPVP = Off(AddIcon(place, "people", Palette::QuietText)).object;
  mission.iconPVE = AddIcon(place, "person", Palette::QuietText).object;
  mission.lbTitleMission = AddLabel(line, "", TextLook::Body, Alignment::Left);
  mission.lbTitleMission->maxLines = 1;
  rows.exampleBut = mission;
}

void AddChosenMission(ManagerHUDMissionLobby& missions, const Area& place) {
  const Area holder = AddSwitchable(place, "chosen mission", false);
  // The window script and its panel sit on the parent object of the switchable area, and the
  // widgets below are laid out inside it.
  WindowNewMission& chosen = holder.parent->Add<WindowNewMission>();
  chosen.widget = AddInterfacePanel(*holder.parent, 101);
  missions.winNewMission = chosen;
  Area card = AddCard(holder).Inset(10, 6);
  chosen.lbTitleMis = AddLabel(card.CutTop(44), "", TextLook::Title);
  chosen.lbPurposMis = AddLabel(card.CutTop(32), "");
  chosen.lbPurposMis->color = Palette::Yellow;
  Button& go = AddButton(card.CutBottom(72), Term("MissionList/Go"), ButtonLook::Main, "map");
  // The click goes to the lobby's manager and not to the window script of this card.
  Bind(go, missions, "SeekGiver").object.Add<btnStartAdventure>();
  AddPay(card.CutBottom(44).Middle({300, 44}), chosen.lbGiveMoney, chosen.lbGiveExp);
  AddGiverFace(card, chosen.face);
  chosen.lbManualMis = AddLabel(card, "");
  chosen.lbGiveRep = Off(AddLabel(card, ""));  // none is given
}

void AddJobs(Area page) {
  QuestScrollFactory& jobs = page.parent->Add<QuestScrollFactory>();
  jobs.LabelJobs = AddLabel(page.CutTop(32, 6), Term("MissionList/NextSteps"), TextLook::Heading).object;
  jobs.NoJobs = Off(AddLabel(page, Term("MissionList/AllDone"))).object;

  const List list = AddList(page, 36);
  jobs.ScrollPanel = list.grid.object;
  // The negative inset makes the group 4 larger than the template cell on its sides.
  Widget& cell = AddGroup(TemplateCell(list.grid).Inset(-4), "job");
  butQuestInfo& job = cell.object.Add<butQuestInfo>();
  job.ContainerGrid = cell;
  Area row = Inside(cell).Inset(0, 2);
  AddFrame(row, "card", Palette::Card);
  // The card frame is added before this inset, so the padding moves the contents and leaves the
  // frame at full size.
  row = row.Inset(14, 3);
  // The width is read from the factory's own field, so the green background and the script's idea
  // of its size agree.
  const Area done = row.CutRight(static_cast<float>(jobs.sizeLargeCompletedBG));
  job.QuestCompletedBG = AddFrame(done, "card", Palette::Green);
  // Both state labels fill the same strip at the right of the row, on top of the green background.
  // Neither is switched off here.
  const auto addState = [&](const char* term, const Color& color) {
    Label& state = AddLabel(done, Term(term), TextLook::Small);
    state.color = color;
    return Ref(state.object);
  };
  job.CompletedText = addState("MissionList/DoneToday", Palette::Ink);
  job.OpenText = addState("MissionList/Open", Palette::Yellow);
  job.QuestText = AddLabel(row, "", TextLook::Body, Alignment::Left);
  // The template is switched off as a whole once it is complete.
  jobs.ContainerButtonMission = Off(job);
}

/// It lies above the middle of the lobby, and takes no touches.
WindowCompleteMission& AddBanner(LobbyScreen& lobby) {
  // The banner hangs from the lobby's root and not from the missions screen, so it does not depend
  // on that screen being open.
  SceneObject& screen = SceneObject::Create("mission complete", &lobby.root);
  AddInterfacePanel(screen, 504);
  // The height fits the three parts exactly: 54 + 42 + 52 is 148, and two gaps of 2 make 152.
  // Change it together with the parts.
  Widget& all = AddGroup(AtScreen(screen, Side::Middle, Side::High, {420, 152}, 100), "banner");
  WindowCompleteMission& banner = screen.Add<WindowCompleteMission>();
  banner.widget = all;
  Area room = Inside(all);
  // The room is captured by reference, so each call cuts below the part before it. The calls must
  // therefore run from top to bottom.
  const auto addPart = [&](float height, const char* name, const Color& color) -> Widget& {
    Widget& part = AddGroup(room.CutTop(height, 2), name);
    AddFrame(Inside(part), "card", color);
    return part;
  };
  banner.top = addPart(54, "top", Palette::Green);
  AddLabel(Inside(*banner.top), Term("Missions/Complete"), TextLook::Heading);
  banner.bot = addPart(42, "bottom", Palette::Ink);
  banner.lbTitle = AddLabel(Inside(*banner.bot), "");
  banner.reward = addPart(52, "reward", Palette::Ink);
  AddPay(Inside(*banner.reward).Middle({300, 44}), banner.lbGiveMoney, banner.lbGiveExp);
  banner.lbGiveRep = Off(AddLabel(Inside(all), ""));  // none is given
  return banner;
}

}  // namespace

LOBBY_PIECE(12) {
  ManagerHUDMissionLobby& missions = lobby.menu.object.Add<ManagerHUDMissionLobby>();
  SceneObject& screen = lobby.AddScreen("missions");
  missions.scrollMissions = screen;
  Window window = AddLobbyWindow(screen, Term("MissionList/Title"));
  Bind(window.close, missions, "CloseWindowNewMission");
  std::vector<Area> pages = AddPages(window.content, {Term("MissionList/Missions"), Term("MissionList/Progress")});
  // The cut shrinks the first page itself: the list takes 400 and a gap of 16, and the chosen
  // mission on the next line gets the rest. Swapping the two calls would give the chosen mission
  // the whole page.
  AddMissionRows(missions, pages[0].CutLeft(400, 16));
  AddChosenMission(missions, pages[0]);
  AddJobs(pages[1]);
  missions.winCompleteMission = AddBanner(lobby);
  Button& entry = lobby.AddSmallButton(lobby.playRow, "pin", Term("MissionList/Entry"), Palette::Yellow);
  entry.object.name = "missions button";
  Bind(entry, missions, "ShowPanelScrollMissions");

  // Left of the big button.
  MainMenuMissionArrow& arrow = lobby.menu.object.Add<MainMenuMissionArrow>();
  arrow.PVP =
      Off(AddIcon(AtScreen(lobby.mainMenu, Side::High, Side::Low, {432, 112}).CutLeft(60), "next", Palette::Yellow))
          .object;
}

// Keys are looked up as group and name, so "Title" here answers Term("MissionList/Title"). Rename
// both sides together.
TEXTS("MissionList") {
  text("Title", "City missions", "Миссии в городе");
  text("Entry", "Missions", "Миссии");
  text("Missions", "Missions", "Миссии");
  text("Progress", "Today", "Сегодня");
  text("OnOffer", "Who needs you", "Вас ждут");
  // Shown on both pages, under the missions and under the jobs, so the wording has to suit either.
  text("AllDone", "You have done all there is to do today. The city thanks you, and has more tomorrow!",
       "На сегодня вы сделали всё. Город благодарен, а завтра дел снова хватит!");
  text("NextSteps", "Today's jobs", "Дела на сегодня");
  text("Open", "Open", "Ждёт вас");
  text("DoneToday", "Done, back tomorrow", "Готово, завтра снова");
  text("Go", "Into the city", "В город");
}
