/*
 * Builds the scene of the friends window and connects it to FriendsUIController. The tabs for
 * friends and for search share one kind of tile, which carries the buttons for every relation to a
 * player, switched off until FriendInfoUI knows which apply. The chat tab comes from
 * AddFriendsChat and the party's places from AddPartyPlaces. Questions and hints lie over the tabs
 * and belong to FriendsUIMessageManager. In the scene itself the strips are cut before the list of
 * friends is made, since the list takes what they leave.
 */
#include "content/Builder.h"
#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "engine/widgets/WidgetRoot.h"
#include "foundation/widgets/ScrollHelpers.h"
#include "lobby/widgets/CloseOnEscape.h"
#include "social/chat/FriendsUIChat.h"
#include "social/screens/FriendInfoUI.h"
#include "social/screens/FriendsHints.h"
#include "social/screens/FriendsTabs.h"
#include "social/screens/FriendsUICategory.h"
#include "social/screens/LobbyFriendButtons.h"

/// The friends window: its players, its tabs and what it says instead of an empty list.
namespace {

// --- Players ---

SceneObject& AddMark(const Area& area, const std::string& icon, const Color& color) {
  return Off(AddIcon(area, icon, color)).object;
}

// Dot and text are children of one object, so the state is switched as a whole. The term serves as
// the object's name too.
SceneObject& AddStatus(const Area& area, const char* term, const Color& color) {
  Area room = AddSwitchable(area, term, false);
  AddIcon(room.CutLeft(16, 6).Inset(0, 4), "dot", color);
  AddLabel(room, Term(term), TextLook::Small, Alignment::Left);
  return *room.parent;
}

/// Buttons side by side that are shown with the chosen player.
std::vector<Area> AddActions(const Area& area, const char* name, Ref<SceneObject>& actions, int count) {
  const Area room = AddSwitchable(area, name, false);
  // The caller's component gets the object that holds the whole row, and the columns returned are
  // places within it.
  actions = room.parent;
  return room.Columns(count, 6);
}

/// In the place of a button that cannot be used.
SceneObject& AddUnusable(const Area& area, const char* term) {
  const Area room = AddSwitchable(area, "unusable", false);
  AddFrame(room, "card", Palette::Key);
  AddLabel(room.Inset(4), Term(term), TextLook::Small).color = Palette::QuietText;
  return *room.parent;
}

// The buttons get names of their own, which do not change with the language of the caption.
Button& AddAction(const Area& area, const char* name, const char* term, ButtonLook look) {
  Button& button = AddButton(area, Term(term), look);
  LabelOn(button).fontSize = 18;
  button.object.name = name;
  return button;
}

void AddFriendActions(FriendInfoUI& tile, const Area& area) {
  const std::vector<Area> places = AddActions(area, "friend", tile.friendsButtons, 3);
  Bind(AddAction(places[0], "write", "Friends/btn_write", ButtonLook::Main), tile, "StartChat");
  tile.joinButton =
      Bind(AddAction(places[1], "into the party", "Friends/btn_invite", ButtonLook::Good), tile, "SendParty");
  tile.canNotJoin = AddUnusable(places[1], "Friends/btn_invite");
  tile.removeFriendButton =
      Bind(AddAction(places[2], "remove", "Friends/btn_remove", ButtonLook::Plain), tile, "UIRemoveFriend");
  tile.joinMatchButton =
      Bind(AddAction(places[1], "into his match", "Friends/btn_play", ButtonLook::Good), tile, "JoinGame");
}

// For somebody who has asked to be a friend.
void AddInviteActions(FriendInfoUI& tile, const Area& area) {
  const std::vector<Area> places = AddActions(area, "request", tile.invitesButtons, 2);
  tile.acceptInviteButton =
      Bind(AddAction(places[0], "accept", "Friends/btn_accept", ButtonLook::Good), tile, "AcceptInvite");
  tile.rejectInviteButton =
      Bind(AddAction(places[1], "decline", "Friends/btn_decline", ButtonLook::Plain), tile, "RejectInvite");
}

void AddSearchActions(FriendInfoUI& tile, const Area& area) {
  const std::vector<Area> places = AddActions(area, "found", tile.searchButtons, 1);
  tile.inviteButton =
      Bind(AddButton(places[0], Term("Friends/btn_addFriend"), ButtonLook::Main, "plus"), tile, "InviteFriend");
  tile.inviteOk = AddUnusable(places[0], "Friends/btn_asked");
}

// Tells whether a tile shows somebody known before or a result of the search.
enum class Found : bool { Before, Now };

FriendInfoUI& AddPlayerTile(const Area& area, Found found) {
  FriendInfoUI& tile = AddGroup(area, "player").object.Add<FriendInfoUI>();
  // A tile has two states, free or with a player, and the component has an object for each.
  tile.placeHolderGO = SceneObject::Create("free place", &tile.object);  // nothing is seen of it
  const Area player = AddSwitchable(Area(tile.object, area.Size()), "who he is", false);
  tile.playerInfoGO = player.parent;
  const Area face = AddRowFace(tile, player);
  tile.selectedBG = Off(AddFrame(face, "card_outline", Palette::Yellow)).object;
  Area room = face.Inset(10, 6);
  // The picture is a square at the left. The badge with the level and the three marks are cut from
  // copies of its area, so each finds its own corner without making the others' smaller.
  const Area picture = room.CutLeft(room.rect.height, 10);
  tile.picture = AddFriendPicture(picture);
  const Area badge = Area(picture).CutBottom(32).CutLeft(32);
  Sprite& level = AddIcon(badge, "round", Palette::Yellow);
  tile.playerLevel = AddLabel(Inside(level).Inset(3), "", TextLook::Small);
  tile.playerLevel->color = Palette::Ink;
  tile.NewSticker = AddMark(Area(picture).CutTop(28).CutLeft(28), "star", Palette::Yellow);
  tile.newMessages = AddMark(Area(picture).CutTop(28).CutRight(28), "chat", Palette::Yellow);
  tile.InviteBattleSticker = AddMark(Area(picture).CutBottom(28).CutRight(28), "aim", Palette::Red);

  tile.name = AddLabel(room.CutTop(28, 0), "", TextLook::Body, Alignment::Left);
  tile.name->hasMarkup = false;
  tile.name->maxLines = 1;
  const Area status = room.CutTop(24, 4);
  tile.onlineSprite = AddStatus(status, "Friends/Online", Palette::Green);
  tile.offlineSprite = AddStatus(status, "Friends/Offline", Palette::QuietText);
  // Shares its line with the two states above; all three begin switched off.
  tile.wish = Off(AddLabel(status, "", TextLook::Small, Alignment::Left));
  tile.wish->color = Palette::Yellow;
  if (found == Found::Now) {
    // Made for search results alone. In the other tiles nearYou stays unset.
    tile.nearYou = AddLabel(status, Term("Friends/near_you"), TextLook::Small, Alignment::Right);
    tile.nearYou->color = Palette::Yellow;
  }
  // What remains under the name and the status. All three sets of buttons get this same rectangle,
  // so no more than one of them should be on.
  const Area actions(tile.object, room.rect);
  AddFriendActions(tile, actions);
  AddInviteActions(tile, actions);
  AddSearchActions(tile, actions);
  return tile;
}

// The component goes onto the area's parent, so each tab needs an object of its own.
FriendsUICategory& AddPlayers(const Area& area, Found found) {
  constexpr int columns = 2;
  const List list = AddList(area, 128, columns);
  FriendsUICategory& players = area.parent->Add<FriendsUICategory>();
  players.grid = list.grid;
  players.scrollView = list.view;
  players.exampleTile = AddPlayerTile(TemplateCell(list.grid), found);
  GridAspectRatioChange& shape = list.grid.object.Add<GridAspectRatioChange>();
  shape.grid = list.grid;
  // The same two columns for every shape of screen, to agree with the list made above.
  shape.collumsCount_4x3 = shape.collumsCount_16x10 = shape.collumsCount_16x9 = shape.collumsCount_18x9 = columns;
  players.gridAspectRatioChange = shape;
  return players;
}

// The line to search in is cut off first and the results fill the rest. Of the line itself, the
// two buttons take the right side and the input gets what is left.
FriendsUICategory& AddSearch(Area area) {
  Area line = area.CutTop(56);
  Button& copy = AddButton(line.CutRight(230), Term("Friends/CopyId"));
  copy.object.Add<butPlayerIdCopy>();
  Button& find = AddButton(line.CutRight(150), Term("Friends/Find"), ButtonLook::Main, "search");
  InputField& name = AddInput(line, Term("Friends/NameHint"));
  name.maxLength = 19;
  FriendsUICategory& players = AddPlayers(area, Found::Now);
  players.searchLable = name;
  // The button and submitting the name do the same. Both need the list's component, so they are
  // bound after AddPlayers.
  Bind(find, players, "FindPlayer");
  Bind(name.onSubmit, players, "FindPlayer");
  return players;
}

// --- Above the players ---

void AddFriendCounts(FriendsUIController& window, Area line) {
  GroupPageButton& group = AddButton(line.CutRight(230), Term("Friends/Group")).object.Add<GroupPageButton>();
  group.panel = AddInterfacePanel(group.object, 102);
  Area count = line.CutRight(130);
  AddIcon(count.CutLeft(36, 6), "people", Palette::Blue);
  // The label keeps the number of friends by its own component; the window is not given it.
  AddLabel(count, "", TextLook::Body, Alignment::Left).object.Add<FriendsUICountFriendsLable>();

  // Dot, number and text are in one object, which the window can hide together.
  Area online = AddSwitchable(line, "online");
  window.onlineFriendsUI = online.parent;
  const Area place = online.CutLeft(32);
  AddIcon(place.Inset(8), "dot", Palette::QuietText);
  window.onlineFriendsCountLabel = AddLabel(Inside(AddIcon(place, "round", Palette::Green)).Inset(2), "");
  window.onlineFriendsCountLabel->color = Palette::Ink;
  window.onlineFriendsLabel = AddLabel(online, "", TextLook::Body, Alignment::Left);
}

void AddTabs(FriendsUIController& window, const Area& area) {
  const std::vector<Choice> tabs = AddTabBar(
      area, {Term("Friends/Friends"), Term("Friends/Requests"), Term("Friends/Search"), Term("Friends/Chat")});
  // Takes away the look of a chosen tab, since the window is the group and selects one itself.
  tabs[0].Show(false);
  for (std::size_t i = 0; i < tabs.size(); ++i) {
    FriendsUITabButton& tab = tabs[i].button.object.Add<FriendsUITabButton>();
    // The index becomes the FriendUITab, so the four captions must follow the order of that
    // enumeration.
    tab.tabType = static_cast<FriendUITab>(i);
    const Area face = Inside(*tabs[i].button.object.Find<Widget>());
    tab.disabledBG = Off(AddFrame(face, "tab", Palette::Ink.WithAlpha(0.7f))).object;
    tab._notificationCount = AddBadge(face, "0");
    // The badge as a whole is off until there is something to count.
    Off(*tab._notificationCount->object.Parent());
    AddToGroup(window, tab, tabs[i]);
  }
}

// --- Messages ---

enum class Behind : bool { Usable, Veiled };

/// Over the list.
Area AddMessage(const Area& area, const char* name, Vector2 size, Behind behind = Behind::Usable) {
  const Area room = AddSwitchable(area.Middle(size), name, false);
  // A panel of its own, at 108, puts the message over the lists.
  AddInterfacePanel(*room.parent, 108);
  if (behind == Behind::Veiled) AddVeil(*room.parent);
  // The area returned lies in the panel, one step below the object that is switched. Whoever needs
  // that object takes the parent of the area's parent, as the functions below do.
  const Area content = AddPanel(room, Palette::Ink);
  AddFrame(room, "outline", Palette::Blue);
  return content;
}

// The veil keeps what lies behind from being used until the question is answered. Hints come
// without one.
Area AddQuestion(const Area& area, const char* name) { return AddMessage(area, name, {520, 200}, Behind::Veiled); }

SceneObject& AddHint(const Area& area, const char* icon, const char* term) {
  Area room = AddMessage(area, term, {600, 110});
  SceneObject& hint = *room.parent->Parent();
  AddIcon(room.CutLeft(64, 16), icon, Palette::Blue);
  AddLabel(room, Term(term), TextLook::Body, Alignment::Left);
  return hint;
}

void AddMessages(FriendsUIController& window, const Area& area) {
  FriendsUIMessageManager& messages = window.object.Add<FriendsUIMessageManager>();
  messages.noFriendsMessagePanel = AddHint(area, "people", "Friends/NoFriends");
  messages.noInvitesMessagePanel = AddHint(area, "person", "Friends/NoRequests");
  messages.noChatsMessagePanel = AddHint(area, "chat", "Friends/NoChats");

  Area question = AddQuestion(area, "remove a friend");
  messages.removePlayerMessagePanel = question.parent->Parent();
  // The answers are cut off before the text, which then stands in the middle of the rest.
  const std::vector<Area> answers = question.CutBottom(64).Columns(2);
  AddLabel(question, Term("Friends/SureToRemove"));
  Button &cancel = AddButton(answers[0], Term("Friends/btn_cancel")),
         &remove = AddButton(answers[1], Term("Friends/Remove"), ButtonLook::Danger);
  // Bind returns its button, so one click can do two things: hide the messages and tell the
  // window. CloseOnEscape belongs to the button that changes nothing, so that Escape never removes
  // a friend.
  Bind(Bind(cancel, messages, "HideAll"), window, "UICancelRemovePlayer").object.Add<CloseOnEscape>();
  Bind(Bind(remove, messages, "HideAll"), window, "UIRemovePlayer");

  Area refusal = AddQuestion(area, "cannot join");
  messages.cantJoinMessagePanel = refusal.parent->Parent();
  Bind(AddButton(refusal.CutBottom(64).Middle({220, 64}), Term("Lobby/Ok")), messages, "HideAll")
      .object.Add<CloseOnEscape>();
  // Empty here, because the reason differs from case to case.
  messages.cantJoinLabel = AddLabel(refusal, "");

  // The hint, the empty result and the spinner lie inside this object. Each is off by itself too,
  // so one is seen only when both it and this object are on.
  const Area searching = AddSwitchable(area, "search", false);
  FriendsUISearchNotification& search = searching.parent->Add<FriendsUISearchNotification>();
  messages.searchMessagePanel = search;
  search.searchHint = AddHint(searching, "search", "Friends/SearchHint");
  search.messageWindow = AddHint(searching, "question", "Friends/NobodyFound");
  const Area loading = AddMessage(searching, "searching", {140, 140});
  AddSpinner(loading);
  search.loadingAnimation = loading.parent->Parent();
}

}  // namespace

SCENE("Lods_Level_3") {
  SceneObject& root = SceneObject::Create("friends");
  AddInterfacePanel(root);
  root.Add<WidgetRoot>();
  // FriendParentChanger stands on an object apart, because the window's root is switched off from
  // the start and nothing on it would run.
  SceneObject::Create("place").Add<FriendParentChanger>().friendTransform = Off(root);

  FriendsUIController& window = root.Add<FriendsUIController>();
  // The controller sits on the root and the visible window below it, so hiding the window does not
  // switch off its controller.
  window.Holder = Off(SceneObject::Create("friends window", &root));
  Window frame = AddLobbyWindow(*window.Holder, Term("Friends/Friends"));
  Bind(frame.close, window, "Hide");
  AddTabs(window, frame.content.CutTop(54));

  // The three tabs fill the same area and all begin hidden; the controller shows the one that is
  // selected.
  const Area search = AddSwitchable(frame.content, "search tab", false);
  const Area chat = AddSwitchable(frame.content, "chat tab", false);
  Area friends = AddSwitchable(frame.content, "friends tab", false);
  window.TabSearch = AddSearch(search);
  window.TabChat = AddFriendsChat(chat);
  AddFriendCounts(window, friends.CutTop(40));
  // The strip is thrown away, so the party's row stands 32 above the edge and the list ends over
  // it.
  friends.CutBottom(32, 0);  // notices come up to there
  AddPartyPlaces(friends.CutBottom(52));
  window.TabFriends = AddPlayers(friends, Found::Before);
  // Laid over the content that the tabs share and not inside one of them, so a message can be seen
  // whichever tab is open.
  AddMessages(window, frame.content.Inset(0, 20));
}
