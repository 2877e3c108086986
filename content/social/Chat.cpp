#include "content/Palette.h"
#include "content/lobby/LobbyScreen.h"
#include "content/social/Words.h"
#include "content/ui/Ui.h"
#include "foundation/widgets/MyUIInput.h"
#include "social/chat/ChatMessageChecker.h"
#include "social/chat/FriendsUIChat.h"
#include "social/chat/FriendsUIChatMessage.h"
#include "social/chat/FriendsUIMessageScroll.h"
#include "social/chat/FriendsUIPlayerChat.h"

/// Friends at the left, and at the right what the player and one of them have written.
Area AddRowFace(SelectableButton& row, const Area& area) {
  Sprite& back = AddRow(area).back;
  Bind(MakeButton(back), row, "OnClick");
  return Inside(back);
}

namespace {

FriendsUIPlayerChat& AddFriendRow(const Area& area) {
  FriendsUIPlayerChat& friendRow = AddGroup(area, "friend").object.Add<FriendsUIPlayerChat>();
  const Area face = AddRowFace(friendRow, Area(friendRow.object, area.Size()));
  friendRow.selectedBG = Off(AddFrame(face, "card_outline", Palette::Yellow)).object;
  friendRow.onlineColor = Palette::Green;
  friendRow.offlineColor = Palette::QuietText;

  Area room = face.Inset(10, 6);
  friendRow.skin = AddFriendPicture(room.CutLeft(room.rect.height, 10));
  const Area right(friendRow.object, room.CutRight(52, 4).Middle({52, 48}).rect);
  Button& invite = AddIconButton(right, "aim", ButtonLook::Good);
  friendRow.buttonInviteToBattle = Off(Bind(invite, friendRow, "InviteToBattle")).object;
  friendRow.name = AddLabel(room.CutTop(room.rect.height / 2, 0), "", TextLook::Body, Alignment::Left);
  friendRow.name->hasMarkup = false;
  friendRow.name->maxLines = 1;
  friendRow.status = AddLabel(room, "", TextLook::Small, Alignment::Left);
  friendRow.newMessagesCount = AddBadge(face.Inset(8), "0");
  Off(*friendRow.newMessagesCount->object.Parent());
  return friendRow;
}

Sprite& AddBubbleBack(SceneObject& holder, const Color& color) {
  Sprite& back = AddFrame(Area(holder, Vector2{100, 60}), "card", color);
  back.pivot = {0.5f, 0};
  return back;
}

FriendsUIChatMessage& AddBubble(SceneObject& parent, float width) {
  FriendsUIChatMessage& bubble = SceneObject::Create("message", &parent).Add<FriendsUIChatMessage>();
  bubble.width = Rounded(width);
  SceneObject& holder = SceneObject::Create("holder", &bubble.object);
  bubble.holder = holder;
  bubble.otherMessageBG = AddBubbleBack(holder, Palette::Key);
  bubble.myMessageBG = AddBubbleBack(holder, Palette::DeepWater);

  bubble.messageText = AddLabel(Area(holder, Vector2{width * 0.62f, 30}), "", TextLook::Body, Alignment::Left);
  bubble.messageText->pivot = {0, 1};
  bubble.messageText->verticalAlignment = VerticalAlignment::Top;
  bubble.messageText->overflow = Overflow::GrowHeight;
  bubble.messageText->hasMarkup = false;
  bubble.messageTime = AddLabel(Area(holder, Vector2{170, 20}), "", TextLook::Small);
  bubble.messageSending = AddIcon(Area(holder, Vector2{20, 20}), "clock", Palette::QuietText).object;
  return bubble;
}

FriendsUIMessageScroll& AddConversation(Area area) {
  FriendsUIMessageScroll& conversation = area.parent->Add<FriendsUIMessageScroll>();
  Area line = area.CutBottom(56);
  conversation.sendButton =
      Bind(AddIconButton(line.CutRight(84), "play", ButtonLook::Main), conversation, "SendNewMessage");
  conversation.sendButton->object.name = "send";
  Sprite& back = AddFrame(line, "card", Palette::Key);
  back.object.name = "message line";
  back.FitCollider();
  MyUIInput& input = back.object.Add<MyUIInput>();
  input.label = AddLabel(Inside(back).Inset(16, 6), Term("Friends/WriteHint"), TextLook::Body, Alignment::Left);
  input.label->hasMarkup = false;
  input.maxLength = ChatMessageChecker::longest;
  conversation.newMessageInput = input;

  const List list = AddList(area, area.rect.height);
  conversation.scroll = list.view;
  conversation.messagesContainer = list.grid.object;
  list.grid.SetEnabled(false);  // messages are as high as their texts
  conversation.messageExample = AddBubble(*TemplateCell(list.grid).parent, list.grid.cellWidth);
  return conversation;
}

}  // namespace

FriendsUIChat& AddFriendsChat(Area area) {
  FriendsUIChat& chat = area.parent->Add<FriendsUIChat>();
  const List friends = AddList(area.CutLeft(300), 92);
  friends.grid.SetEnabled(false);  // the chat moves whoever writes to the top
  chat.column = friends.view;
  chat.content = friends.grid.object;
  chat.playerChatButton = AddFriendRow(TemplateCell(friends.grid));

  Area back = AddSwitchable(area, "conversation background");
  AddFrame(back, "card", Palette::Card);
  chat.messageBG = back.parent;
  chat.messageScroll = AddConversation(AddSwitchable(area.Inset(10), "conversation"));
  return chat;
}
