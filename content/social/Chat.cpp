/*
 * Builds the three places to chat: the friends' chat, which the friends window uses too, the
 * single line in a match and the match's chat window. The functions create the widgets and hand
 * them to components such as ChatWindow, whose methods the buttons call by name. AddBubble and
 * AddConversation hold what the friends' chat and the match chat share; the caller chooses the
 * classes and the example message. Places are made by cutting strips off an area, so the order of
 * the cuts is the layout.
 */
#include "content/Palette.h"
#include "content/hud/MatchHud.h"
#include "content/hud/Words.h"
#include "content/lobby/LobbyScreen.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "engine/core/content/Resources.h"
#include "engine/sound/AudioClip.h"
#include "foundation/widgets/MyUIInput.h"
#include "hud/windows/GameTopWindow.h"
#include "social/chat/ChatController.h"
#include "social/chat/ChatInGameUIChatMessage.h"
#include "social/chat/ChatInGameUIMessageScroll.h"
#include "social/chat/ChatLine.h"
#include "social/chat/ChatMessageChecker.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/FriendsUIChat.h"
#include "social/chat/FriendsUIChatMessage.h"
#include "social/chat/FriendsUIMessageScroll.h"
#include "social/chat/FriendsUIPlayerChat.h"

/// Friends at the left, and at the right what the player and one of them have written.
Area AddRowFace(SelectableButton& row, const Area& area) {
  // The whole back is the button, and a click on it calls OnClick of the row. The area returned
  // lies inside that back, for the caller to fill.
  Sprite& back = AddRow(area).back;
  Bind(MakeButton(back), row, "OnClick");
  return Inside(back);
}

namespace {

MyUIInput& AddLineToWrite(const Area& area, const char* name, int longest) {
  Sprite& back = AddFrame(area, "card", Palette::Key);
  back.object.name = name;
  back.FitCollider();
  MyUIInput& input = back.object.Add<MyUIInput>();
  input.label = AddLabel(Inside(back).Inset(16, 2), Term("Friends/WriteHint"), TextLook::Body, Alignment::Left);
  // What a player types is shown letter by letter and not read as formatting.
  input.label->hasMarkup = false;
  input.maxLength = longest;
  return input;
}

// An example row: names and states are empty, and the marks are switched off until the component
// has a friend to show.
FriendsUIPlayerChat& AddFriendRow(const Area& area) {
  FriendsUIPlayerChat& friendRow = AddGroup(area, "friend").object.Add<FriendsUIPlayerChat>();
  const Area face = AddRowFace(friendRow, Area(friendRow.object, area.Size()));
  friendRow.selectedBG = Off(AddFrame(face, "card_outline", Palette::Yellow)).object;
  friendRow.onlineColor = Palette::Green;
  friendRow.offlineColor = Palette::QuietText;

  Area room = face.Inset(10, 6);
  // A strip as wide as the room is high, so the picture gets a square.
  friendRow.skin = AddFriendPicture(room.CutLeft(room.rect.height, 10));
  // Cut before the column at the right, so the name has the full width and only the status shares
  // its line with the button.
  friendRow.name = AddLabel(room.CutTop(34, 0), "", TextLook::Body, Alignment::Left);
  friendRow.name->hasMarkup = false;
  friendRow.name->maxLines = 1;
  const Area right(friendRow.object, room.CutRight(96, 4).rect);
  Button& invite = AddButton(right, Term("Friends/btn_invite"), ButtonLook::Good);
  LabelOn(invite).fontSize = 18;
  // The invitation and the light for a friend in the same room share one place, and both begin
  // switched off.
  friendRow.buttonInviteToBattle = Off(Bind(invite, friendRow, "InviteToBattle")).object;
  friendRow.inOneRoomLight = Off(AddIcon(right.Inset(8), "people", Palette::Yellow)).object;
  friendRow.status = AddLabel(room, "", TextLook::Small, Alignment::Left);
  friendRow.newMessagesCount = AddBadge(face.Inset(8), "0");
  // AddBadge returns the number; its parent is switched off so that the badge goes with it.
  Off(*friendRow.newMessagesCount->object.Parent());
  return friendRow;
}

Sprite& AddBubbleBack(SceneObject& holder, const Color& color) {
  Sprite& back = AddFrame(Area(holder, Vector2{100, 60}), "card", color);
  back.pivot = {0.5f, 0};
  return back;
}

// The example of a message, for a class that has these fields. It gets a back for others' messages
// and one for the player's own, both in one holder, so the same example serves either side.
template <typename Message>
Message& AddBubble(SceneObject& parent, float width) {
  Message& bubble = SceneObject::Create("message", &parent).Add<Message>();
  bubble.width = Rounded(width);
  SceneObject& holder = SceneObject::Create("holder", &bubble.object);
  bubble.holder = holder;
  bubble.otherMessageBG = AddBubbleBack(holder, Palette::Key);
  bubble.myMessageBG = AddBubbleBack(holder, Palette::DeepWater);

  // The text takes 62 percent of the row: 310 of 500. That leaves room at one side to tell who
  // wrote it.
  bubble.messageText = AddLabel(Area(holder, Vector2{width * 0.62f, 30}), "", TextLook::Body, Alignment::Left);
  bubble.messageText->pivot = {0, 1};
  bubble.messageText->verticalAlignment = VerticalAlignment::Top;
  // The height follows from the text, so a long message is not cut off.
  bubble.messageText->overflow = Overflow::GrowHeight;
  bubble.messageText->hasMarkup = false;
  return bubble;
}

// Has the signature that AddConversation expects of its example, as AddMatchMessage does.
FriendsUIChatMessage& AddFriendsMessage(SceneObject& parent, float width) {
  FriendsUIChatMessage& bubble = AddBubble<FriendsUIChatMessage>(parent, width);
  SceneObject& holder = *bubble.holder;
  bubble.messageTime = AddLabel(Area(holder, Vector2{170, 20}), "", TextLook::Small);
  bubble.messageSending = AddIcon(Area(holder, Vector2{20, 20}), "clock", Palette::QuietText).object;
  return bubble;
}

/// What was written, above the line in which the player writes.
template <typename Messages, typename Message>
Messages& AddConversation(Area area, int longest, Message& (*addExample)(SceneObject&, float)) {
  // The component goes onto the area's parent, so every conversation needs an object of its own;
  // the callers make one with AddSwitchable.
  Messages& conversation = area.parent->Add<Messages>();
  // The line is cut off first, and the list below gets what remains.
  Area line = area.CutBottom(56);
  conversation.sendButton =
      Bind(AddIconButton(line.CutRight(84), "play", ButtonLook::Main), conversation, "SendNewMessage");
  conversation.sendButton->object.name = "send";
  MyUIInput& input = AddLineToWrite(line, "message line", longest);
  conversation.newMessageInput = input;

  const List list = AddList(area, area.rect.height);
  conversation.scroll = list.view;
  conversation.messagesContainer = list.grid.object;
  list.grid.SetEnabled(false);  // messages are as high as their texts
  // The example stands where the list has its template and is as wide as a cell, from which
  // AddBubble works out the width of the text.
  conversation.messageExample = addExample(*TemplateCell(list.grid).parent, list.grid.cellWidth);
  return conversation;
}

}  // namespace

// The area must have its own object, since the chat component is put onto its parent. The column
// of friends is 300 wide; the chat window in a match cuts the same width to find the place of the
// conversation.
FriendsUIChat& AddFriendsChat(Area area) {
  FriendsUIChat& chat = area.parent->Add<FriendsUIChat>();
  const List friends = AddList(area.CutLeft(300), 92);
  friends.grid.SetEnabled(false);  // the chat moves whoever writes to the top
  chat.column = friends.view;
  chat.content = friends.grid.object;
  chat.playerChatButton = AddFriendRow(TemplateCell(friends.grid));

  // The card is an object apart from the conversation, so that the chat can switch each by itself.
  Area back = AddSwitchable(area, "conversation background");
  AddFrame(back, "card", Palette::Card);
  chat.messageBG = back.parent;
  chat.messageScroll = AddConversation<FriendsUIMessageScroll>(AddSwitchable(area.Inset(10), "conversation"),
                                                               ChatMessageChecker::longest, &AddFriendsMessage);
  return chat;
}

// --- In a match ---

/// Above the weapons and the news of friends. A tap beside it closes it.
HUD_PIECE(HudLayer::Screens) {
  // ChatLine sits on the layer, which stays on, while only the object below it is switched off. So
  // the component is still there to open the line.
  ChatLine& chat = AddLayer(hud.root, "chat line", 90).Add<ChatLine>();
  SceneObject& line = Off(SceneObject::Create("line", &chat.object));
  chat.line = line;
  line.Add<WantsPointer>();
  // It covers the whole screen behind the line. Escape is tied to the same object, so both ways of
  // closing end in Close.
  Widget& beside = AddTouchable(Area(line, WholeScreen), "beside the line");
  Bind(MakeButton(beside), chat, "Close");
  hud.AddKey("Escape", beside.object);

  Area room = AtScreen(line, Side::Middle, Side::Low, {620, 52}, 210);
  AddFrame(room, "card", Palette::Ink.WithAlpha(0.85f));
  room = room.Inset(6, 5);
  Button& whole = Bind(AddIconButton(room.CutRight(44, 6), "chat"), chat, "OpenWindow");
  whole.object.name = "whole chat";
  GiveThumbRoom(whole.object, {1, 0});  // what lies beside it closes the line
  MyUIInput& input = AddLineToWrite(room, "line to everybody", ChatController::maxChars);
  // This line has no button to send, so submitting the text is what calls Send.
  Bind(input.onSubmit, chat, "Send");
  chat.input = input;
}

namespace {

ChatInGameUIChatMessage& AddMatchMessage(SceneObject& parent, float width) {
  ChatInGameUIChatMessage& message = AddBubble<ChatInGameUIChatMessage>(parent, width);
  message.otherMessageBG->color = Palette::Card;
  message.mateColor = Palette::Cyan;
  // Red moved 40 percent of the way to white, to be readable on the card: a channel of 0.2 becomes
  // 0.52.
  message.enemyColor = Lerp(Palette::Red, Palette::White, 0.4f);
  return message;
}

/// Tabs whose buttons all are of that class; the chat selects them itself.
template <typename Tab>
SelectableButtonController& AddChatTabs(const Area& area, const std::vector<Caption>& texts,
                                        const std::function<void(Tab&, int)>& setUp) {
  // There has to be at least one text, since the first tab leads to the object on which the group
  // is put.
  const std::vector<Choice> tabs = AddTabBar(area, texts);
  SelectableButtonController& group = tabs[0].button.object.Parent()->Add<SelectableButtonController>();
  tabs[0].Show(false);
  for (int i = 0; i < std::ssize(tabs); ++i) {
    Tab& tab = tabs[i].button.object.Add<Tab>();
    // The tab learns what it stands for before the group gets to know it.
    setUp(tab, i);
    AddToGroup(group, tab, tabs[i]);
  }
  return group;
}

}  // namespace

HUD_PIECE(HudLayer::Screens) {
  // Here the whole layer is off, component included, unlike the chat line above.
  ChatWindow& chat = Off(AddLayer(hud.root, "chat window", 100)).Add<ChatWindow>();
  Window window = AddWindow(chat.object, Term("Friends/Chat"), {900, 660});
  window.close.object.Add<butCloseChat>();
  hud.AddKey("Escape", window.close.object);

  Area head = window.content.CutTop(54);
  // Cut from the right before the tabs are made, so both bars fit into one row.
  const Area readers = head.CutRight(330, 40);
  // The index becomes the ChatMode, so the captions must stand in the order of that enumeration.
  // The same holds for IdChatType and the choice of readers below.
  chat.chatButtonController = AddChatTabs<ChatSelectableButton>(
      head, {Term("Friends/Match"), Term("Friends/Friends")},
      [](ChatSelectableButton& tab, int i) { tab.mode = static_cast<ChatSelectableButton::ChatMode>(i); });

  const Area match = AddSwitchable(window.content, "match"), friends = AddSwitchable(window.content, "friends", false);
  chat.anchorCenter = match.parent;
  chat.anchorFriendCenter = friends.parent;
  chat.messageFilterbuttonController = AddChatTabs<ChatIdSelectedButton>(
      readers, {Term("Friends/Everybody"), Term("Hud/YourTeam")},
      [](ChatIdSelectedButton& tab, int i) { tab.idChat = static_cast<IdChatType>(i); });
  // The match and everybody. Both groups must have their tabs by now, and the match is also the
  // area that starts switched on.
  chat.defaultButtons = {chat.chatButtonController->allButtons[0], chat.messageFilterbuttonController->allButtons[0]};

  chat.chatRoom = AddConversation<ChatInGameUIMessageScroll>(match, ChatController::maxChars, &AddMatchMessage);
  ChatController& keyboard = chat.object.Add<ChatController>();
  // Uses the input that AddConversation has just made, so the conversation comes first.
  keyboard.poleVvoda = chat.chatRoom->newMessageInput;
  keyboard.sendChatClip = Resources::Load<AudioClip>("Sounds/Interface/Open");
  chat.TabChat = AddFriendsChat(friends);
  chat.TabChat->typeUsing = FriendsUIChatTypeUsing::firstLevel;
  Area conversation = friends;
  // Leaves out the column of friends, so that the label stands in the middle of the conversation's
  // place.
  conversation.CutLeft(300);
  chat.TabChat->noFriendsOnlineLable = Off(AddLabel(conversation, Term("Friends/no_friends_online"))).object;
}
