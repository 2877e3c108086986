/*
 * Builds the window of daily rewards in the lobby and connects it to its scripts. One kind of
 * award card serves three uses: the current award, the strip of all days and the strip of special
 * ones. A second, smaller window for the details of an award lies on a layer inside the first and
 * starts switched off.
 */
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/texts/Texts.h"
#include "lobby/controllerMenu.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "missions/marathon/MarathonController.h"
#include "missions/marathon/MarathonWindow.h"
#include "missions/weekly/WeeklyQuestUI.h"

namespace {

// Returns the object of a frame that starts switched off, so the card's script can switch on the
// one that suits the day.
SceneObject& AddMark(const Area& area, const char* frame, const Color& color) {
  return Off(AddFrame(area, frame, color)).object;
}

ButAwardMarathon& AddAward(const Area& area) {
  Widget& back = AddTouchable(area, "award");
  MakeButton(back);
  ButAwardMarathon& day = back.object.Add<ButAwardMarathon>();
  Area room = Inside(back);
  // The five marks cover the same full card, one for each state of a day. They are made before the
  // inset below, which pads the texts and the picture only.
  day.prevDay = AddMark(room, "card", Palette::Ink);
  day.prevSuperDay = AddMark(room, "card", Palette::Violet.WithAlpha(0.35f));
  day.curDay = AddMark(room, "card", Palette::Yellow);
  day.nextDay = AddMark(room, "card", Palette::Card);
  day.nextSuperDay = AddMark(room, "card", Palette::Violet);
  day.dayTextColor = Palette::QuietText;
  day.superDayTextColor = Palette::Text;
  day.curentDayTextColor = Palette::Ink;
  room = room.Inset(6);
  day.lbDay = AddLabel(room.CutTop(24, 2), "", TextLook::Small);
  day.lbNameCount = AddLabel(room.CutBottom(40, 2), "", TextLook::Small);
  // The picture gets what remains between the day above and the name below, and keeps its
  // proportions there.
  day.txAward = AddImage(room);
  day.txAward->keepsAspect = true;
  return day;
}

ScrollDaysMarathon& AddStrip(const Area& area, float cellWidth) {
  const List list = AddSideList(area, cellWidth);
  ScrollDaysMarathon& strip = list.view.object.Add<ScrollDaysMarathon>();
  strip.view = list.view;
  strip.gridScript = list.grid;
  // The template is the same card as the large current award, so a change to AddAward shows in
  // both strips too.
  strip.exampleBut = AddAward(TemplateCell(list.grid).Inset(4));
  return strip;
}

}  // namespace

LOBBY_PIECE(31) {
  // The result of the search is used at once, so the weekly quest button must already be in the
  // main menu when this piece runs.
  lobby.menu.object.Add<MarathonController>().menuButton =
      lobby.mainMenu.FindBelow<WeeklyQuestMainMenuButton>(Among::All)->object;

  MarathonWindow& marathon = lobby.menu.object.Add<MarathonWindow>();
  marathon.windowAward = lobby.AddScreen("marathon", 120);
  marathon.txCash = Resources::Load<Texture>("Money/cash");
  marathon.txCoins = Resources::Load<Texture>("Money/gold");
  Window window = AddLobbyWindow(*marathon.windowAward, Term("Marathon/Title"));
  Button& take = AddButton(window.content.CutBottom(64).Middle({260, 64}), Term("Hud/Take"), ButtonLook::Main);
  // Taking the reward and closing the window call the same method, so the script cannot tell them
  // apart by the method called.
  for (Button* button : {&take, &window.close}) Bind(*button, marathon, "CloseWindow");
  // The strip is cut after the button, so it lies above it. The current award then takes 210 on
  // the left, and the heading and the special days share the rest.
  marathon.scrollAllDays = AddStrip(window.content.CutBottom(150), 116);
  marathon.curAward = AddAward(window.content.CutLeft(210, 20));
  AddLabel(window.content.CutTop(30, 4), Term("Marathon/SuperDays"), TextLook::Body, Alignment::Left);
  marathon.scrollSuperDays = AddStrip(Inside(AddGroup(window.content, "super days")), 126);

  marathon.windowInfo = Off(AddLayer(*marathon.windowAward, "about the award", 130));
  Window about = AddWindow(*marathon.windowInfo, "", {480, 400});
  Bind(about.close, marathon, "CloseInfo").object.Add<CloseOnEscape>();
  // The window is made with an empty title because that label serves as the name of the award.
  marathon.lbNameAward = about.title;
  marathon.lbInfoAward = AddLabel(about.content.CutBottom(90), "");
  marathon.txAward = AddImage(about.content);
  marathon.txAward->keepsAspect = true;
}

TEXTS("Marathon") {
  text("Title", "Your daily reward", "Ежедневная награда");
  text("SuperDays", "Special rewards", "Особые награды");
}
/// They are counted from the second day on, unlike the days of the quests.
TEXTS("Lobby_X3") { text("day", "Reward", "Награда"); }
