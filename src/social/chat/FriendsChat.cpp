/*
 * Carries the friends' messages between the windows, the backend's answers and the stored
 * preferences. An own message waits in messagesToSend until an answer confirms it, and only then
 * enters its conversation; what others wrote enters at once. Both also go to newMessages, from
 * which an open window fetches what it lacks. Histories are read from the store when first needed,
 * and merged before they are written back. Events tell the windows when counts or times have
 * changed.
 */
#include "social/chat/FriendsChat.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Scenes.h"
#include "engine/store/Preferences.h"
#include "engine/text/JsonMember.h"
#include "social/friends/WrittenByOthers.h"

thread_local Event<const FriendsChat::Counts&> FriendsChat::OnReciveNewMessages;
thread_local Event<> FriendsChat::OnUpdateMessageCount;
thread_local Event<> FriendsChat::OnUpdateTimestamps;

namespace {

constexpr std::string_view keyTimestamps = "FriendKeyTimestamps", keyLastMessage = "FriendLastMessage";
constexpr int longestMessage = 140;

// The store is searched by these exact keys: with another prefix, what earlier runs have saved
// would no longer be found.
std::string HistoryKey(const std::string& id) { return "ChatHistory_" + id; }
std::string UnreadKey(const std::string& id) { return "ZAVfriendsUnreadMessagesCount_" + id; }

}  // namespace

// --- For the windows ---

std::vector<Message> FriendsChat::GetMessages(const std::string& idPlayer) {
  Conversation& conversation = chat[idPlayer];
  LoadChatHistory(idPlayer, conversation);
  conversation.unreadMessages = 0;
  // A copy, so that the waiting messages added below do not get into the history before they are
  // confirmed.
  std::vector<Message> messages = conversation.messages;
  for (const auto& [id, message] : messagesToSend)
    if (message.playerId == idPlayer) messages.push_back(message);
  // They are all in the list returned here; left in place, GetNewMessages() would give them a
  // second time.
  newMessages.erase(idPlayer);
  OnUpdateMessageCount();
  return messages;
}

std::vector<Message> FriendsChat::GetNewMessages(const std::string& idPlayer) {
  std::vector<Message> messages;
  // Without news the unread count stays, as it may stand for messages of an earlier run, which
  // GetMessages() has to show first.
  if (const auto found = newMessages.find(idPlayer); found != newMessages.end()) {
    chat[idPlayer].unreadMessages = 0;
    messages = std::move(found->second);
    newMessages.erase(found);
  }
  OnUpdateMessageCount();
  return messages;
}

std::string FriendsChat::LatestMessageOf(const std::string& idPlayer) const {
  const auto news = newMessages.find(idPlayer);
  // An entry is made by adding a message and erased as a whole, so a list found here has a last
  // one.
  return news == newMessages.end() ? "" : news->second.back().text;
}

int FriendsChat::CountNewMessages() const {
  int count = 0;
  for (const auto& [id, conversation] : chat) count += conversation.unreadMessages;
  return count;
}

FriendsChat::Counts FriendsChat::GetCountNewMessages() const {
  Counts counts;
  for (const auto& [id, conversation] : chat) counts[id] = conversation.unreadMessages;
  return counts;
}

int64_t FriendsChat::TimeOfLastMessage(const std::string& idPlayer) const {
  const auto found = timeStamps.find(idPlayer);
  return found == timeStamps.end() ? 0 : found->second;
}

// --- Own messages ---

bool FriendsChat::Queue(const std::string& idPlayer, const std::string& text, int64_t messageId) {
  const std::string written = Cut(Trim(text), 0, longestMessage);
  // MessagesToSend() relies on this check when it turns the id into a number without asking
  // whether that worked.
  if (!ZAVServer::TryParseIdPlayer(idPlayer) || written.empty()) return false;
  return messagesToSend.emplace(messageId, Message{idPlayer, messageId, written, 0, true}).second;
}

/// What was meant for a former friend would only keep others from being sent.
std::string FriendsChat::MessagesToSend(const std::vector<std::string>& friends) const {
  // The lowest message ids go first. With 20 waiting for friends, 15 are sent, and the other 5
  // follow once those are confirmed. Until then the same ones are named in each request.
  constexpr std::size_t mostAtOnce = 15;  // the backend reads forms of a limited length
  Json messages = Json::array();
  for (const auto& [id, message] : messagesToSend)
    if (messages.size() < mostAtOnce && std::ranges::count(friends, message.playerId) > 0)
      messages.push_back({{"to", ReadInt64(message.playerId).value()}, {"timeStamp", id}, {"text", message.text}});
  return messages.empty() ? "" : WriteJson(messages);
}

// --- The backend's answer ---

void FriendsChat::ReadChat(const Json& answer, int64_t lastMessage) {
  if (!answer.is_object()) return;
  // Of two answers that were on their way together, the second has the same messages again.
  if (answer.contains("user_messages") && lastMessage == _lastMessage) {
    TakeMessages(answer["user_messages"]);
    // If two requests both named 100 and the first answer moves this to 104, the messages of the
    // second are skipped. Its confirmations are still read: an id already confirmed is no longer
    // waiting and changes nothing.
    _lastMessage = Member<int64_t>(answer, "last").value_or(_lastMessage);
  }
  if (answer.contains("user_messages_added")) TakeConfirmations(answer["user_messages_added"]);
}

void FriendsChat::TakeMessages(const Json& entries) {
  Counts unread;
  for (const Json& entry : entries) {
    // An entry is the text, the time and the sender's id, in this order. One of another form is
    // skipped without stopping the rest.
    if (!entry.is_array() || entry.size() < 3 || !entry[0].is_string() || !entry[1].is_number_integer() ||
        !entry[2].is_string() || !ZAVServer::TryParseIdPlayer(entry[2].get<std::string>()))
      continue;
    const Message message{
        .playerId = entry[2], .text = WrittenByOthers(entry[0], longestMessage), .timeStamp = entry[1]};
    Conversation& conversation = chat[message.playerId];
    conversation.Add(message);
    // The whole number of unread ones, not just the new: with 2 unread before and 3 arriving,
    // listeners get 5.
    unread[message.playerId] = ++conversation.unreadMessages;
    newMessages[message.playerId].push_back(message);
    timeStamps[message.playerId] = message.timeStamp;
  }
  // Comes after the loop because listeners ask for the latest message, which has to be in
  // newMessages by then.
  if (!unread.empty()) OnReciveNewMessages(unread);
  OnUpdateTimestamps();
}

void FriendsChat::TakeConfirmations(const Json& times) {
  const std::size_t waited = messagesToSend.size();
  for (const auto& [id, time] : times.items()) {
    const auto sent = messagesToSend.find(ReadInt64(id).value_or(0));
    if (sent == messagesToSend.end() || !time.is_number_integer()) continue;
    Message& message = sent->second;
    // Replaces the 0 it had while waiting, which would have sorted it before everything else.
    message.timeStamp = time;
    chat[message.playerId].Add(message);
    newMessages[message.playerId].push_back(message);
    timeStamps[message.playerId] = message.timeStamp;
    // Has to come last, as `message` refers into this very entry.
    messagesToSend.erase(sent);
  }
  // Outside the lobby a conversation stays unsorted until LoadChatHistory() next handles it.
  if (Scenes::Active() == "Lobby")
    for (auto& [id, conversation] : chat)
      if (!conversation.sorted) conversation.Sort();
  if (messagesToSend.size() < waited) SaveChats();  // the backend gives a killed game only what others wrote
  OnUpdateTimestamps();
}

// --- From run to run ---

/// All or, if the game is killed, nothing: after that the backend gives again what the histories lack.
void FriendsChat::SaveChats() {
  SaveUnreadMessages();
  SaveTimes();
  SaveChatHistory();
  Preferences::Flush();
}

void FriendsChat::LoadUnreadMessages(const std::vector<std::string>& friends) {
  // An empty list leaves the flag unset, so that a later call with friends can still load. After
  // that the counts are added once; twice would double them.
  if (friends.empty() || std::exchange(unreadMessagesLoaded, true)) return;
  // Added, not assigned: 1 message that came before loading and 3 stored ones make 4.
  for (const std::string& id : friends) chat[id].unreadMessages += Preferences::Int(UnreadKey(id));
}

void FriendsChat::KeepUnreadMessagesOf(const std::vector<std::string>& friends) {
  // The messages themselves stay; just the count is cleared, and SaveUnreadMessages() then stores
  // the 0.
  for (auto& [id, conversation] : chat)
    if (std::ranges::count(friends, id) == 0) conversation.unreadMessages = 0;
}

void FriendsChat::SaveUnreadMessages() const {
  for (const auto& [id, conversation] : chat) Preferences::SetInt(UnreadKey(id), conversation.unreadMessages);
}

void FriendsChat::LoadChatHistory(const std::string& idPlayer, Conversation& conversation) {
  // The flag is set together with the reading, since a second one would put the same messages in
  // again. They land behind newer ones, which the sorting below puts right.
  if (!std::exchange(conversation.historyLoaded, true)) conversation.AddStored(Preferences::Text(HistoryKey(idPlayer)));
  if (!conversation.sorted) conversation.Sort();
}

void FriendsChat::SaveChatHistory() {
  for (auto& [id, conversation] : chat) {
    if (conversation.messages.empty()) continue;  // the store has all that there is
    // Writing replaces the stored history, so it has to be merged first: 2 new messages and 30
    // stored ones are saved as 32, not as 2.
    LoadChatHistory(id, conversation);
    Preferences::SetText(HistoryKey(id), conversation.ToStored());
  }
  // Belongs with the histories: if it ran ahead of them, messages would count as received that no
  // history holds.
  Preferences::SetText(keyLastMessage, ToText(_lastMessage));
}

void FriendsChat::LoadTimes() {
  _lastMessage = ReadInt64(Preferences::Text(keyLastMessage)).value_or(0);
  // Times that cannot be read are skipped. Those already known from this run stay, as emplace does
  // not overwrite.
  for (const Json& pair : ReadJson(Preferences::Text(keyTimestamps)).value_or(Json::array()))
    if (pair.is_array() && pair.size() == 2 && pair[0].is_string() && pair[1].is_number_integer())
      timeStamps.emplace(pair[0], pair[1]);
}

void FriendsChat::SaveTimes() const {
  Json pairs = Json::array();
  for (const auto& [id, time] : timeStamps) pairs.push_back(Json::array({id, time}));
  Preferences::SetText(keyTimestamps, WriteJson(pairs));
}
