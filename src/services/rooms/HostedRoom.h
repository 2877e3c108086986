#pragma once

#include <bitset>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/network/Messages.h"
#include "services/Budgets.h"

/// Takes a message to some links: to each of them reliably and in order.
using Post = std::function<void(std::span<const int> links, std::string_view message)>;

/// One room on the server. Puts everything that its members do into one order and keeps what a late joiner needs.
/// It never believes a message about who sent it. What a member may not do throws std::runtime_error, what is too
/// much OverBudget.
class HostedRoom {
 public:
  using Shares = std::map<std::string, Budget::Share, std::less<>>;  // of properties, by their keys

  /// Of a member's queue, by one who said more than is usual.
  struct Flood {
    int sender = 0;
    double time = -budgets::secondsToCatchUp;
  };
  struct Member {
    int link = 0;
    int number = 0;
    std::string userId;
    NetProperties properties;
    std::bitset<256> groups = std::bitset<256>().set();  // whose calls and states reach him
    double lastHeard = 0;
    bool isAway = false;  // not heard any more, as all others know
    double ledUntil = 0;  // what he said before then, he said as the master
    std::shared_ptr<Budget> propertyBudget, writingBudget, objectBudget, pastBudget;
    Shares shares;
    Allowance calls{"calls", budgets::callsOfMember}, listeners{"messages to many", budgets::listenersOfMember};
    Allowance told{"messages", budgets::toldByMember, budgets::secondsOfTold};
    Allowance usuallyTold{"messages", budgets::usuallyTold, budgets::secondsOfUsual};
    std::map<int, Allowance> toldByMasters;  // him alone, by their numbers
    Flood flood;
  };

  /// `kept` is the budget of its creator's address.
  HostedRoom(RoomSettings settings, std::string version, int age, const Post& post, const std::shared_ptr<Budget>& kept,
             double now);

  const RoomSettings& Settings() const { return _settings; }
  const std::string& Version() const { return _version; }
  int Age() const { return _age; }  // older rooms have lower numbers
  const std::vector<std::unique_ptr<Member>>& Members() const { return _members; }
  /// At most those are left whose links are broken.
  bool IsDeserted() const;
  /// For lists and searches.
  bool IsListed() const { return _settings.isListed && !IsDeserted(); }
  const NetProperties& Shown() const { return _shown; }
  RoomEntry Entry() const;

  /// For one more player, who brings others along; each of them gets a reserved place.
  bool HasPlaces(const std::string& userId, const std::vector<std::string>& companions, double now) const;
  void Enter(int link, const std::string& userId, const Entrant& entrant, const std::shared_ptr<Budget>& kept,
             double now);
  void Hear(int link, double now);
  void Leave(int link, double now);
  void SetAway(int link, bool isAway, double now);
  /// From time to time: they are away, too.
  void LookForSilent(double now);
  void SwitchGroups(int link, const std::bitset<256>& groups);
  /// Whether somebody has filled this one's queue lately. It may still be full of it when he has gone.
  bool IsFlooded(int link, double now) const;
  /// His link, if he is still here.
  std::optional<int> WhoFloods(int link) const;
  /// What he hears of its past, and the others of him as he comes and goes, in bytes.
  double CostOfGuest() const;
  /// Whoever leads the room begins its rounds. If he does not, one of those who wait for that does.
  void ReplaceIdleMaster(double now);
  /// Says whether the lobby's list has to be told.
  bool Receive(int link, std::string message, double now);
  /// How many have heard what was told last.
  int LastAudience() const { return static_cast<int>(_audience.size()); }

 private:
  struct Thing {      // an object that members created, with the views in it
    int creator = 0;  // none for the room's own
    int viewCount = 0;
    bool canBeTakenOver = false;
    Personal personal = Personal::No;
    Budget::Share share;
    int takenBy = 0;
  };
  /// A part of the past that a late joiner lives through again.
  struct Past {
    std::string message;
    int sender = 0;
    int view = 0;
    MessageKind kind = MessageKind::Count;
    Budget::Share share;
  };
  /// What goes with him.
  bool IsOf(int number, const Past& past);
  struct Reservation {
    int by = 0;  // it ends when he leaves
    double until = 0;
  };

  Member* Find(int link) const;
  bool HasCharacter(const Member& member) const;
  Member& Master() const;
  /// The first who is not away.
  int NextMaster() const;
  void Promote(int number, double now);
  bool IsMasterAt(double time, const Member& member) const;
  bool HasBegun(double now) const;
  bool CountsDown(double now) const;
  std::pair<const int, Thing>* ThingOf(int view);
  bool Owns(const Member& member, int view, double time);

  void ChargeTelling(Member& sender, std::size_t bytes, double now);
  void LookForFlood(Member& sender, const EventHeader& header, MessageReader reader, std::size_t bytes, double now);
  void Welcome(const Member& member, bool isCreator);
  void SendPast(const Member& member);
  /// Says whether what the lobby sees has changed.
  bool ChangeRoom(const Member& sender, const EventHeader& header, NetProperties changes, double now);
  void ChangePlayer(Member& player, const EventHeader& header, NetProperties changes, double now);
  bool MayWrite(const Member& member, const std::string& key, double now) const;
  /// So that his copy goes back to what holds.
  void Refuse(const Member& sender, const EventHeader& header, const NetProperties& standing);
  NetProperties ShownAfter(const NetProperties& changes) const;
  void DropExcess(double now);
  void HandOver(const Member& sender, int number, double now);
  void Create(Member& sender, const ObjectCreation& creation, const std::string& message, double time);
  void Destroy(const Member& sender, int number, const std::string& message, double time);
  void TakeOver(const Member& sender, int view, const std::string& message);
  void Call(Member& sender, const CallRoute& route, const std::string& message, double now);
  void Keep(const Member& sender, MessageKind kind, int view, const std::string& message);
  void ForgetCalls(Member& sender, int view, double now);
  /// Of the views from the first up to the one before the end. Says how much stays.
  int Forget(int firstView, int64_t endOfViews, const std::function<bool(const Past&)>& ends);

  template <typename Hears>
  void Tell(const std::string& message, Hears hears);
  void TellAll(const std::string& message);
  void TellOthers(const Member& sender, const std::string& message);

  const Post& _post;
  RoomSettings _settings;
  std::string _version;
  int _age;
  std::vector<std::unique_ptr<Member>> _members;  // by number
  int _lastNumber = 0;
  int _master = 0;
  double _waitingSince;                          // for him
  std::map<std::string, Reservation> _reserved;  // by user id
  std::map<int, Thing> _things;                  // by the number of their first view
  std::list<Past> _past;
  std::multimap<int, std::list<Past>::iterator> _pastOfViews;  // in the same order
  NetProperties _shown;
  Shares _shares;
  std::map<std::string, int> _writers;  // of the room's properties
  Budget::Share _ownShare;
  std::shared_ptr<Budget> _objectBudget = Budget::Make("objects of the room", budgets::objectsOfRoom);
  Allowance _told{"messages", budgets::toldByAll};
  std::vector<int> _audience;
};
