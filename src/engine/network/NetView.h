#pragma once

#include <array>
#include <functional>
#include <map>
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/content/Value.h"
#include "engine/network/Personal.h"

class NetPlayer;
struct CallInfo;
struct CallRoute;
struct EventHeader;
struct MessageReader;
struct Operation;

/// Whom a remote call reaches. Offline and outside of a room there is nobody but this player.
enum class To : uint8_t {
  All,         // here inside the call, then the others
  AllInOrder,  // here too only when it comes back from the server, in everybody's order
  Others,
  Master,      // inside the call, if that is this player
  AllKept,     // the same as above, and later joiners get it too,
  OthersKept,  // for as long as object and sender stay
};

/// Makes an object known to all players of the room by one number, and says who owns it.
///
///   view->Call("GetDamage", To::Others, 10, killer);   // the operation that a component declares with remote(…)
class NetView : public Component {
 public:
  /// Above 0 and equal everywhere. Scenes author theirs; created objects have one before they wake.
  int number = 0;
  /// 0 reaches all, another one the players who have it switched on.
  uint8_t group = 0;
  bool canBeTakenOver = false;
  /// Of a template.
  Personal personal = Personal::No;
  /// The player from whom nobody else can take it over just now, or 0.
  std::function<int()> heldBy;
  /// Components that implement Streamed. The owner sends their states to the others.
  std::vector<Ref<Component>> streamed;

  NetView();
  ~NetView() override;
  void Wake() override;
  void OnDestroy() override;

  /// Even while its object is switched off.
  static Ref<NetView> Find(int number);
  /// A fresh number of this player's, with so many free ones behind it.
  static int NewNumber(int count = 1);
  /// Offline numbers count up from 10000 again.
  static void RestartOfflineNumbers();

  // --- Ownership ---
  /// Whose object it is: the player's number, or 0 for the scene's and the room's own.
  int Creator() const { return _creator; }
  /// Of an object without an owner it is the master.
  int Owner() const;
  /// Also true for all that only exists here.
  bool IsMine() const;
  /// Here at once, then everywhere. Of two who do it together, the later one in the room's order has it.
  void TakeOver();
  /// On this copy only; all others have to do the same.
  void SetOwnerHere(int player);

  // --- Remote calls ---
  template <typename... Args>
  void Call(std::string_view operation, To to, Args&&... arguments) {
    const std::array<Value, sizeof...(Args)> values{Value(std::forward<Args>(arguments))...};
    CallValues(operation, to, values);
  }
  /// For one player; inside the call, if it is this one. One who has left gets nothing.
  template <typename... Args>
  void Call(std::string_view operation, int player, Args&&... arguments) {
    const std::array<Value, sizeof...(Args)> values{Value(std::forward<Args>(arguments))...};
    CallPlayer(operation, player, values);
  }
  void CallValues(std::string_view operation, To to, std::span<const Value> arguments);
  void CallPlayer(std::string_view operation, int player, std::span<const Value> arguments);
  /// Later joiners do not get the calls any more that were kept so far.
  void ForgetKeptCalls();

 private:
  friend class From;
  friend class Network;
  friend class Room;
  friend class StateStreams;

  /// Numbers the views of an object that appears in all games of the room.
  static void Number(SceneObject& root, int first, int creator);
  /// Without a word to the server.
  void DestroyHere();
  void ClaimFromAll();
  static void RoomJoined(int formerNumber);
  static void PlayerLeft(int player);
  static void SendStates();
  static void ReceiveTakeOver(const EventHeader& event, MessageReader& reader);
  static void ReceiveCall(const EventHeader& event, MessageReader& reader);
  static Ref<NetView> FindCreated(int number);
  bool IsPresent() const;

  /// Whether other players may have this view too.
  bool HasOthers() const;
  /// 0 where only the master can be it.
  int OwnerByName() const;
  CallInfo OwnInfo();
  /// Reports a call that this copy would not take: no other does, so its name or its arguments are wrong.
  void CheckHere(std::string_view operation, std::span<const Value> arguments) const;
  void SendCall(CallRoute route, std::string_view operation, std::span<const Value> arguments);
  /// Calls the operation of every component that takes these arguments.
  void Run(std::string_view operation, std::span<const Value> arguments, const CallInfo& info);
  /// The same for what the server has brought. Throws where the sender may not call it.
  void RunIfAllowed(std::string_view operation, std::span<const Value> arguments, const CallInfo& info);
  /// Throws for what is too large or comes too often.
  void CheckMeasure(const Operation& operation, std::span<const Value> arguments, const CallInfo& info);

  int _creator = 0;
  int _createdAs = 0;      // set on the first view of an object that appears in all games
  int _takenBy = 0;        // by a message to all
  int _ownerHere = 0;      // on this copy only
  double _lastState = 0;   // when it was sent
  double _lastCall = 0;    // by its owner; to everybody, if he is this player
  int _takesOnTheWay = 0;  // own ones, which the server has not put in order yet
  std::map<std::pair<int, const Operation*>, double> _rateUsedUntil;  // by the sender of calls
  bool _isLeftover = false;                                           // of a room that this player has left
  NetView* _next = nullptr;  // all views of this game hang together, the oldest first
  NetView* _previous = nullptr;
};
