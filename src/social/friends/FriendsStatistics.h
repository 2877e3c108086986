#pragma once

/// How much the player does with his friends, from one report to the analytics to the next.
struct FriendsStatistics {
  int matchConnects = 0;
  int matchInvites = 0;
  int messagesSent = 0;
  int friendsDeleted = 0;
  int friendsRequested = 0;
  int friendsAdded = 0;
  int friendsRejected = 0;

  static FriendsStatistics& Mine() {
    static thread_local FriendsStatistics statistics;
    return statistics;
  }
  static void Reset() { Mine() = {}; }
};
