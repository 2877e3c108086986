/*
 * Builds the leader board of the lobby: a window with a tab for all modes together and one for
 * each played mode that has leaders. Each tab switches a page with a scrolling list, for which
 * AddLeaderList makes a template row and a pinned row for the player himself. Types, titles, tabs
 * and the buttons of the group go by the same index, so their order must stay the same.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/modes/Mode.h"
#include "content/ui/Area.h"
#include "content/ui/Ui.h"
#include "engine/core/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/layout/CenterOnChild.h"
#include "foundation/TypeGame.h"
#include "lobby/profile/LeaderBoardList.h"
#include "lobby/profile/LeaderBoardPanels.h"
#include "lobby/widgets/SelectableButton.h"

namespace {

/// For any of the classes of rows.
template <typename Row>
void AddLeaderLabels(Row& row, Area room) {
  // Each cut takes from what the one before has left: the place at the left, then from the right
  // edge the star, the number of stars and the league. The login gets the remaining width, on one
  // line.
  row.placeLabel = AddLabel(room.CutLeft(64), "", TextLook::Heading);
  AddIcon(room.CutRight(34), "star", Palette::Yellow);
  row.starsLabel = AddLabel(room.CutRight(110), "", TextLook::Heading, Alignment::Right);
  row.leagueLabel = AddLabel(room.CutRight(100), "", TextLook::Small);
  row.loginLabel = AddLabel(room, "", TextLook::Body, Alignment::Left);
  row.loginLabel->maxLines = 1;
}

void AddLeaderList(Area page, TypeGame type) {
  const List list = AddList(page, 64);
  LeaderBoardList& board = page.parent->Add<LeaderBoardList>();
  board.typeGame = type;
  board.grid = list.grid;

  const ListRow row = AddRow(TemplateCell(list.grid));
  PlayerInLeaderBoardPanel& line = row.object.Add<PlayerInLeaderBoardPanel>();
  // The three backgrounds fill the same room and start switched off, so that one can be shown to
  // suit the row.
  const auto addBackground = [&](const Color& color) -> SceneObject& {
    const Area room = AddSwitchable(Inside(row.back), "background", false);
    AddFrame(room, "card", color);
    return *room.parent;
  };
  line.oddBackground = addBackground(Palette::Key);
  line.evenBackground = addBackground(Palette::Card);
  line.myBackground = addBackground(Palette::Blue);
  AddLeaderLabels(line, row.content);
  board.rowTemplate = line;

  // Over the foot of the list, while his own row is below it.
  page.CutRight(18, 0);
  Sprite& pinned = AddFrame(page.CutBottom(80).Inset(0, -4), "plain", Palette::Ink);
  pinned.object.name = "my place";
  AddInterfacePanel(pinned.object, 105);
  MyPlayerInLeaderBoardPanel& mine = MakeButton(pinned).object.Add<MyPlayerInLeaderBoardPanel>();
  // The inset of 4 takes back what the plate was enlarged by, and the card then gets 64 from the
  // foot, the height of a row in the list.
  const Area card = Inside(pinned).Inset(0, 4).CutBottom(64).Inset(4);
  AddFrame(card, "card", Palette::Blue);
  AddLeaderLabels(mine, card.Inset(10, 6));
  mine.Scroll = list.view;
  mine.CenterOnChaild = list.grid.object.Add<CenterOnChild>();
  mine.CenterOnChaild->SetEnabled(false);  // only on request
  board.myPlace = mine;
  // Set last, since the template row is built before the pinned one exists.
  line.myPlace = pinned.object;
}

}  // namespace

LOBBY_PIECE(80) {
  lobby.AddSmallButton(lobby.menuRow, "trophy", Term("Lobby/Leaders"), Palette::Orange)
      .object.Add<ButShowLeadersManager>();
}

TEMPLATE("Prefabs/Lobby/PanelLeaderBoard") {
  Window window = AddLobbyWindow(root, Term("Lobby/Leaders"));
  Closes(window.close, root);
  AddLabel(window.content.CutBottom(28), Term("Lobby/LeadersHint"), TextLook::Small);

  // Both lists start with the entry for all modes, so there is a first tab even if no mode has
  // leaders.
  std::vector<TypeGame> types{TypeGame::none};
  std::vector<Caption> titles{Term("Lobby/AllModes")};
  for (const Mode& mode : PlayedModes())
    if (mode.hasLeaders) {
      types.push_back(mode.type);
      titles.push_back(Term(Join("Common/", mode.type)));
    }
  const std::vector<Choice> tabs = AddTabBar(window.content.CutTop(56), titles);
  SelectableButtonController& group = root.Add<SelectableButtonController>();
  for (const TypeGame type : types) {
    // The count of buttons in the group is the index of the next tab: 0 in the first pass, 1 in
    // the second. This relies on AddToGroup adding one button at the end of each pass.
    const Choice& choice = tabs[group.allButtons.size()];
    auto& tab = choice.button.object.Add<SelectableButtonPanelLeaderBoard>();
    // True in the first pass alone, while the group is empty; that tab starts selected and its
    // page shown.
    tab.selected = group.allButtons.empty();
    const Area page = AddSwitchable(window.content, "page", tab.selected);
    tab.scrollPanel = page.parent;
    AddLeaderList(page, type);
    AddToGroup(group, tab, choice);
  }
  group.selectedButton = group.allButtons.front();
}
