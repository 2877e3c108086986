#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/text/Json.h"
#include "social/chat/Conversation.h"

/// What friends write to each other. FriendsController carries it to the backend and back.
class FriendsChat {
 public:
  using Counts = std::map<std::string, int>;  // by the ids of friends

  static thread_local Event<const Counts&> OnReciveNewMessages;  // unread ones of those who have just written
  static thread_local Event<> OnUpdateMessageCount;
  static thread_local Event<> OnUpdateTimestamps;

  /// All with that friend; the player has then read it. What is still on its way stands at the end, without a time.
  std::vector<Message> GetMessages(const std::string& idPlayer);
  /// What came since he last looked.
  std::vector<Message> GetNewMessages(const std::string& idPlayer);
  /// Does not count as reading it.
  std::string LatestMessageOf(const std::string& idPlayer) const;
  int CountNewMessages() const;
  Counts GetCountNewMessages() const;
  /// When that friend and the player last wrote; 0: never.
  int64_t TimeOfLastMessage(const std::string& idPlayer) const;

 protected:
  /// False where nobody could get it, or where a message with that id is on its way.
  bool Queue(const std::string& idPlayer, const std::string& text, int64_t messageId);
  /// What the backend is to be told of the player's messages; empty without any.
  std::string MessagesToSend(const std::vector<std::string>& friends) const;
  /// The last message that has arrived.
  int64_t LastMessage() const { return _lastMessage; }
  /// To a request that named `lastMessage` as the last one.
  void ReadChat(const Json& chat, int64_t lastMessage);

  void LoadUnreadMessages(const std::vector<std::string>& friends);
  /// Nobody can read any more what others have written.
  void KeepUnreadMessagesOf(const std::vector<std::string>& friends);
  void LoadTimes();
  void SaveChats();

 private:
  void TakeMessages(const Json& entries);
  void TakeConfirmations(const Json& times);
  void LoadChatHistory(const std::string& idPlayer, Conversation& conversation);
  void SaveChatHistory();
  void SaveUnreadMessages() const;
  void SaveTimes() const;

  std::map<std::string, Conversation> chat;
  std::map<std::string, std::vector<Message>> newMessages;  // that no window has taken yet
  std::map<int64_t, Message> messagesToSend;                // until the backend has them
  std::map<std::string, int64_t> timeStamps;                // of the last message with each friend
  bool unreadMessagesLoaded = false;
  int64_t _lastMessage = 0;
};
