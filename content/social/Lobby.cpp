/*
 * Adds two buttons to the lobby: one for the friends window, with a badge, and one in the choice
 * of modes that goes with a panel of friends to take along. Each piece creates the widgets, puts a
 * component onto the button and gives it what it has to show or switch. The panel and its example
 * row start switched off or empty, for the components to fill.
 */
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "lobby/controllerMenu.h"
#include "lobby/play/GameModesUI.h"
#include "social/screens/FriendsInSelectMode.h"
#include "social/screens/LobbyFriendButtons.h"

/// The ways to friends in the lobby: the button of their window, and in the choice of modes those who come along.
LOBBY_PIECE(40) {
  Button& button = lobby.AddSmallButton(lobby.menuRow, "people", Term("Friends/Friends"), Palette::Yellow);
  ButtonFriends& friends = button.object.Add<ButtonFriends>();
  friends.lbNotification = AddBadge(Inside(*button.target), "0");
  Off(*friends.lbNotification->object.Parent());
}

namespace {

// The example row of the panel, which the list's component gets as examplePlayer.
FriendsInSelectModePanel& AddCompanion(const Area& area) {
  const ListRow row = AddRow(area);
  MakeButton(row.back);
  FriendsInSelectModePanel& companion = row.object.Add<FriendsInSelectModePanel>();
  Area room = row.content;
  companion.skin = AddFriendPicture(room.CutLeft(room.rect.height));
  // The outline always stays, as an empty box. The green mark lies over it with the tick inside,
  // so switching off the mark alone takes both away.
  const Area box = room.CutRight(40).Middle({36, 36});
  AddFrame(box, "card_outline", Palette::QuietText);
  Sprite& mark = AddFrame(box, "card", Palette::Green);
  AddIcon(Inside(mark).Inset(5), "check");
  companion.checkMark = Off(mark).object;
  companion.nameLable = AddLabel(room, "", TextLook::Body, Alignment::Left);
  companion.nameLable->hasMarkup = false;
  companion.nameLable->maxLines = 1;
  return companion;
}

}  // namespace

LOBBY_PIECE(41) {
  // GameModesUI and its holder must already stand in the menu when this piece runs.
  SceneObject& modes = *lobby.menu.object.Find<GameModesUI>()->_gameModesHolder;
  Button& button = AddButton(AtScreen(modes, Side::High, Side::High, {260, 64}, 20), Term("Friends/TakeAlong"),
                             ButtonLook::Plain, "people");
  FriendsButtonInSelectMode& choice = button.object.Add<FriendsButtonInSelectMode>();
  choice.countMark = AddBadge(Inside(*button.target), "0");

  Area room = AtScreen(modes, Side::High, Side::High, {340, 430}, 20);
  // The panel's box begins in the same corner as the button. Taking off the button's 64 and a gap
  // of 8 puts the panel below it and leaves 358 of the 430.
  room.CutTop(64, 8);
  const Area panel = AddSwitchable(room, "companions", false);
  choice.friendsPanel = panel.parent;
  AddInterfacePanel(*panel.parent, 105);
  FriendsInSelectModeUI& companions = panel.parent->Add<FriendsInSelectModeUI>();
  Area content = AddPanel(panel, Palette::Ink);
  // The panel's component gets both the panel's widget and the button's.
  companions.spriteFriendsPanel = content.parent->Find<Widget>();
  companions.SpriteFriendsButton = button.target;
  AddLabel(content.CutBottom(48), Term("Friends/TakeAlongHint"), TextLook::Small);
  const List list = AddList(content, 64);
  companions.contentGrid = list.grid;
  companions.examplePlayer = AddCompanion(TemplateCell(list.grid));
}
