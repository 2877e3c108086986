#pragma once

#include <unordered_map>

#include "engine/network/Backlog.h"
#include "services/rooms/RoomServer.h"

/// The server's side of LastingLink, between the sockets and the rooms: to these, a game in a room has one link all the
/// time, whatever ways it takes. Both are numbers.
class LastingLinks {
 public:
  /// `hangUp` ends a way; Closed need not be called for it.
  LastingLinks(Post post, std::function<void(int way)> hangUp);

  void Advance(double time);
  void Received(int way, std::string_view message, uint32_t address = 0);
  /// Whoever was given up for what he did cannot go on.
  void Closed(int way, bool mayReturn = true);
  /// Whoever has filled this one's queue loses his link; says whether somebody has.
  bool DismissWhoFloods(int way) { return Knows(way) && _rooms.DismissWhoFloods(_links.at(way)); }
  /// The service ends: nobody need look for it.
  void SayGoodbye();

  double Time() const { return _rooms.Time(); }
  /// Whether somebody has introduced himself there.
  bool Knows(int way) const;
  RoomServer& Rooms() { return _rooms; }
  /// For the log, of a way on which somebody has introduced himself.
  std::string NameOf(int way) const { return _rooms.NameOf(_links.at(way)); }

 private:
  static constexpr int noWay = -1;
  struct Game {
    int way = noWay;
    uint32_t address = 0;
    double heardAt = 0;
    /// Of his ticket. Only in a room he has one.
    std::string secret;
    std::string shown;  // the one with which he came back holds until he has the next
    Backlog backlog;
    double enteredAt = 0;
    Allowance absence{"absence", budgets::awayForEachSecond, budgets::secondsAwayInAll / budgets::awayForEachSecond};

    bool IsInRoom() const { return !secret.empty(); }
    bool MayReturnWith(const Ticket& ticket) const;
    double LongestAbsence() const;
  };

  void Take(int way, std::string_view message, uint32_t address);
  void Return(int way, const Ticket& ticket, uint32_t address);
  void Send(std::span<const int> links, std::string_view message);
  void EnterRoom(int link);
  void GiveTicket(int link, Game& game);
  void HangUp(int link);
  void GiveUpTheLost();
  void GiveUpTheDeaf();

  Post _post;
  std::function<void(int)> _hangUp;
  double _nextCheck = 0;
  int _lastLink = 0;
  std::unordered_map<int, int> _links;   // by way
  std::unordered_map<int, Game> _games;  // by link
  std::vector<int> _ways;
  DropLog _drops;
  RoomServer _rooms;
};
