#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct Message {
  std::string playerId;   // the other one; empty where it comes from the stored history
  int64_t messageId = 0;  // which the player's game has given it; 0 for what others wrote
  std::string text;
  int64_t timeStamp = 0;  // by the backend; 0 until it has the message
  bool isMine = false;
};

/// What the player and one other have written to each other.
struct Conversation {
  static constexpr std::size_t longest = 50;  // messages

  bool historyLoaded = false;
  bool sorted = true;
  int unreadMessages = 0;
  std::vector<Message> messages;

  void Add(const Message& message);
  /// By time; of a long one only the end stays.
  void Sort();

  std::string ToStored() const;
  /// Puts the stored messages behind those that are there. What cannot be read adds nothing.
  void AddStored(std::string_view text);
};
