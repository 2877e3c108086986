/*
 * Supplies the words for everything between friends, in English and Russian: lists, buttons, chat,
 * invitations to parties and matches, and the news about them. All of it lies in one category, so
 * similar terms are told apart by their prefix or case, such as btn_remove and Remove. Some
 * wordings are whole messages with a name or a number in {0}, others are fragments that need a
 * name beside them. What {0} stands for differs from term to term, so check the wording before
 * passing a value.
 */
#include "content/texts/Texts.h"

TEXTS("Friends") {
  text("friends_online", "Friends online", "Друзья в сети");
  text("no_friends_online", "No friends online", "Друзей в сети нет");
  text("near_you", "Near you", "Рядом с вами");
  text("src_Lobby", "In the lobby", "В лобби");
  text("btn_addFriend", "Add", "Добавить");
  // A state and not an action: it tells that the request has gone out, where btn_addFriend offers
  // to send one.
  text("btn_asked", "Sent", "Отправлено");
  text("btn_write", "Write", "Написать");
  text("btn_invite", "Invite", "Позвать");
  text("btn_play", "Join", "Играть");
  // Names the action, while the term Remove further down is the "Yes" to the question in
  // SureToRemove. The two must not be swapped, as "Yes, remove" makes no sense without the
  // question.
  text("btn_remove", "Remove", "Удалить");
  text("btn_accept", "Accept", "Принять");
  text("btn_decline", "Decline", "Отклонить");
  text("btn_cancel", "Cancel", "Отмена");
  text("FriendsLimit", "Send a friend request? You can send only a few in each match.",
       "Отправить заявку в друзья? За матч их можно отправить лишь несколько.");

  // The window
  text("Friends", "Friends", "Друзья");
  text("Requests", "Requests", "Заявки");
  // The noun, as a title; Find is the verb, as a command. English could use one word for both, but
  // Russian needs Поиск and Найти.
  text("Search", "Search", "Поиск");
  text("Chat", "Chat", "Чат");
  text("Online", "Online", "В сети");
  text("Offline", "Offline", "Не в сети");
  text("Group", "Game group", "Группа игры");
  text("Find", "Find", "Найти");
  text("NameHint", "Name or ID of a player", "Имя или ID игрока");
  // This and the next two have no subject and no placeholder, so they read properly only next to
  // the name of the player who asks.
  text("WantsToBeFriend", "Wants to be friends", "Хочет дружить");
  text("WantsYouInParty", "Invites you to a party", "Зовёт в группу");
  text("WantsYouInMatch", "Invites you to a match", "Зовёт в матч");
  text("CopyId", "Copy my ID", "Копировать мой ID");
  text("Match", "Match", "Матч");
  text("Everybody", "Everybody", "Все");
  text("WriteHint", "Write a message", "Напишите сообщение");
  // The brackets hold a colour tag, and [-] closes it. Only the sender in {0} and "to you:" stand
  // inside, so the message in {1} keeps the usual colour. Both tags have to survive a translation,
  // or the colour runs on into the message.
  text("MessageInMatch", "[7dff9a]{0} to you:[-] {1}", "[7dff9a]{0} вам:[-] {1}");
  text("Remove", "Yes, remove", "Да, удалить");
  text("SureToRemove", "Remove this friend? You will not be able to write to each other.",
       "Удалить друга? Вы больше не сможете писать друг другу.");
  text("TakeAlong", "Bring friends", "Взять друзей");
  text("TakeAlongHint", "Friends who are online can be invited into your next match",
       "Друзей, которые в сети, можно позвать в следующий матч");

  // In the place of an empty list
  text("NoFriends", "No friends yet. Look for players by their names in the search.",
       "Друзей пока нет. Найдите игроков по имени в поиске.");
  text("NoRequests", "Nobody invites you or asks to be your friend right now.",
       "Сейчас никто не зовёт вас и не просится в друзья.");
  text("NoChats", "There is nobody to write to yet.", "Писать пока некому.");
  text("SearchHint", "Enter the beginning of a name, or the ID that a friend has sent you.",
       "Введите начало имени или ID, который прислал друг.");
  text("NobodyFound", "Nobody by that name was found.", "Игроков с таким именем не нашлось.");

  // Why a friend's match cannot be joined
  text("bad_league", "You play in different leagues", "Вы играете в разных лигах");
  text("bad_game_type", "This mode cannot be joined", "К этому режиму нельзя присоединиться");
  text("bad_game_version", "You have different versions of the game", "У вас разные версии игры");
  text("full_room", "The room is full", "Комната заполнена");
  text("room_changed", "Your friend has just changed the mode", "Друг только что сменил режим");
  // The term speaks of a room, the wording of its meaning for the player: a room that is gone is
  // explained as a match that has ended.
  text("room_not_found", "The match is over", "Матч уже закончился");

  // Answers of the service
  text("src_Notification_Succesful", "The invitation is on its way", "Приглашение отправлено");
  text("src_Notification_ServerFail", "The server does not answer", "Сервер не отвечает");
  text("src_Notification_InternalError", "Something went wrong", "Что-то пошло не так");
  text("src_Notification_InviteExists", "The invitation has been sent already", "Приглашение уже отправлено");
  text("src_Notification_InviteSuccessful", "The friend request is on its way", "Заявка в друзья отправлена");
  text("src_Notification_AcceptInviteSuccessful", "You are friends now", "Теперь вы друзья");
  text("src_Notification_RejectInviteSuccessful", "Request declined", "Заявка отклонена");
  text("src_Notification_RemoveFriendSuccessful", "Removed from your friends", "Удалён из друзей");
  text("msg_access", "You have joined the party", "Вы в группе");
  text("msg_fullGroup", "The party is full", "Группа заполнена");
  // Worded as a state, so it fits a player who left as well as one whose party broke up.
  text("msg_leaveGroup", "You are in no party now", "Вы больше не в группе");
  text("lb_NotificationCopyPaste", "Copied", "Скопировано");

  // The term says that nobody is there, and the wording turns this into a place that can still be
  // taken.
  text("none", "Free slot", "Свободно");
  text("FollowsLeader", "Your party's leader starts the match", "Матч начинает лидер группы");
  text("LeaderSearches", "Your leader is looking for a match", "Лидер группы ищет матч");
  text("LeaderPlays", "Your leader is in a match", "Лидер группы в матче");

  // News
  text("src_Notification_Friend", "You have new friends", "У вас новые друзья");
  text("src_Notification_Invite", "New friend requests: {0}", "Новые заявки в друзья: {0}");
  // Here {0} is a name, in src_Notification_Message2 it is a count: "New message from Ann" against
  // "New messages: 4". The colon in the second spares Russian the choice of an ending for each
  // number.
  text("src_Notification_Message1", "New message from {0}", "Новое сообщение от {0}");
  text("src_Notification_Message2", "New messages: {0}", "Новые сообщения: {0}");
  text("src_Notification_FriendJoin", "{0} is online", "{0} в сети");
  text("src_Notification_JoinMatchTitle", "{0} invites you to a match", "{0} зовёт вас в матч");
  text("src_Notification_JoinMatchButton", "Join", "Играть");
}
