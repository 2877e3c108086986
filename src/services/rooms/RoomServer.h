#pragma once

#include <deque>
#include <map>
#include <string>

#include "engine/network/DropLog.h"
#include "services/rooms/HostedRoom.h"

/// The real-time room service without its sockets: messages and a clock drive it, and nothing else.
/// Whatever a game sends, the worst that comes of it is a dropped message or link and a line in the log.
class RoomServer {
 public:
  /// `hangUp` ends a link; Closed need not be called for it.
  RoomServer(Post post, std::function<void(int link)> hangUp);

  /// Seconds since the service started.
  void Advance(double time);
  /// From a link, whose first message makes it known. Links of one address share its budgets.
  void Received(int link, std::string_view message, uint32_t address = 0);
  void Closed(int link);
  /// In his room, while his link is broken.
  void SetAway(int link, bool isAway);
  /// For what he is told again as he comes back.
  void ChargeReturn(int link, std::size_t bytes) { ChargeLobbyWork(_visitors.at(link), bytes); }
  void Dismiss(int link, std::string_view why);
  /// Whoever has filled this one's queue loses his link; says whether somebody has.
  bool DismissWhoFloods(int link);

  double Time() const { return _now; }
  bool Knows(int link) const { return _visitors.contains(link); }
  int LinkCount() const { return static_cast<int>(_visitors.size()); }
  int RoomCount() const { return static_cast<int>(_rooms.size()); }
  /// In rooms.
  int PlayerCount() const;
  /// For the log: the player, his address and his room.
  std::string NameOf(int link) const;
  static std::string AddressText(uint32_t address);

 private:
  struct Address {
    std::shared_ptr<Budget> rooms = Budget::Make("rooms", budgets::roomsOfAddress);
    std::shared_ptr<Budget> kept = Budget::Make("kept for it", budgets::keptOfAddress);
    Allowance lobbyWork{"requests", budgets::lobbyWorkOfAddress};
    Allowance work{"messages", budgets::workOfAddress, 1};
    double relieved = -1;  // when the busiest has gone; whoever speaks in the same moment is not to blame
  };
  struct Visitor {
    std::string token;
    std::string userId;
    std::string version;
    uint32_t address = 0;
    HostedRoom* room = nullptr;  // none: in the lobby
    Allowance sent{"messages", budgets::sentByLink};
    double work = 0;  // that he has caused within about a second
    Allowance faults{"faults", budgets::faultsOfLink};
  };
  /// A game that was here. It proves by a secret token that it is the same again.
  struct Session {
    std::string userId;
    std::optional<int> link;  // none after it broke
  };
  struct Parting {
    std::string token;
    double time;
  };

  void Handle(int link, std::string_view message, uint32_t address);
  void Welcome(int link, MessageReader& reader, uint32_t address);
  /// Many links of one address could keep the server busy while each says no more than it may. Then the busiest goes.
  void ChargeWork(Visitor& visitor, double work);
  /// What a request from the lobby costs the server is charged to who asked.
  void ChargeLobbyWork(Visitor& visitor, std::size_t bytes);
  /// So is what everybody in the lobby hears of his room.
  void TellLobby(const Visitor& visitor, const HostedRoom& room, bool canWait);
  void Pong(int link, double sent);
  void Create(int link, Visitor& visitor, MessageReader& reader);
  void Join(int link, Visitor& visitor, MessageReader& reader);
  void Search(int link, Visitor& visitor, MessageReader& reader);
  void Enter(int link, Visitor& visitor, HostedRoom& room, const Entrant& entrant);
  void LeaveRoom(int link, Visitor& visitor, bool mayReturn);
  void Refuse(int link, MessageKind request, RoomRefusal code, std::string_view text);
  void Send(int link, std::string_view message) { _post(std::span(&link, 1), message); }

  void SendWholeList(int link, Visitor& visitor);
  void SendListChanges();
  /// What has changed since the last news of that room.
  void AddNews(MessageWriter& list, int age);
  /// Says whether nothing else of it waits to be told.
  bool NoteNews(const HostedRoom& room, bool canWait);
  void EndEmptyRooms();
  /// Whoever has not come back for long is a stranger again.
  void ForgetSessions();

  Post _post;
  std::function<void(int)> _hangUp;
  double _now = 0;
  double _nextList = 0;
  std::map<int, Visitor> _visitors;  // by link
  std::map<uint32_t, Address> _addresses;
  std::map<std::string, Session> _sessions;  // by token
  std::deque<Parting> _partings;             // the oldest first
  struct Place {
    std::unique_ptr<HostedRoom> room;
    Budget::Share share;
    double emptyUntil = 0;          // how long it waits for somebody whose link broke
    double nextNews = 0;            // for the lobby
    std::optional<RoomEntry> told;  // as everybody there knows it
  };
  std::map<int, Place> _rooms;  // by age
  struct News {
    std::string version;
    bool canWait = true;
    double since = 0;
  };
  std::map<int, News> _changed;  // rooms that the lists show otherwise now
  int _lastAge = 0;
  DropLog _drops;
};
