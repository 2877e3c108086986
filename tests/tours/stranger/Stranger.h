#pragma once

#include <algorithm>
#include <ctime>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/maths/Random.h"
#include "engine/network/Messages.h"
#include "support/TourPlayer.h"

class Link;
struct Operation;

/// Which of his messages a stranger sends. They are numbered from 1, and each follows from the seed and its number.
struct StrangersOrder {
  int seed = 1;
  std::vector<int> messages;  // only these; with numbers below 0 all but these; all where there are none

  /// As STRANGER has it: "7: 12 40".
  static StrangersOrder Read(const std::string& text);
  std::string Written() const;
  bool NamesMessages() const {
    return std::ranges::any_of(messages, [](int message) { return message > 0; });
  }
  bool Holds(int message) const;
};

/// A guest whose game is not ours: he joins a room by a bare link and sends well-formed messages that no honest game
/// would. What can be sent he learns from the descriptions of the classes in the match and from what he hears, so that
/// new calls, properties and states are attacked without anybody adding them. As long as he lives he is the tour's
/// bystander, acts after each frame, and throws when the games stand still.
class Stranger {
 public:
  /// The witness is in the match.
  Stranger(Tour& tour, Player witness, std::string room, StrangersOrder order);
  ~Stranger();

  bool isSomebodyLoading = false;  // then a frame may take long

 private:
  /// One operation that others may call by name, and the views that have it.
  struct Target {
    const Operation* operation;
    std::vector<Value> sample;  // arguments that it takes
    std::vector<int> views;
  };
  struct HeardCall {
    CallRoute route;
    std::string operation;
    std::vector<Value> arguments;
  };
  struct Repetition {
    std::string message;
    int left;
    double next;
  };

  void Act();
  void WatchForStalls();
  void Enter();
  void Listen();
  void Hear(const std::string& message);
  void LookAround();
  void Remember(const Value& value);

  /// His message of that number. `what` tells it in words.
  std::string Make(int number, std::string& what);
  std::string MakeCall(std::string& what);
  int PickView(const std::vector<int>& views);
  bool IsAllowed(const Operation& operation, const std::vector<Value>& arguments, int view);
  std::string RepeatCall(std::string& what);
  std::string MakeState(std::string& what);
  std::string MakeProperty(MessageKind kind, std::string& what);
  std::string MakeObject(std::string& what);
  std::string MakeSmall(std::string& what);

  Value AnyValue();
  Value OfType(std::size_t type);
  Value Twisted(const Value& value);
  std::string Twisted(const std::string& text);
  int AnyNumber();
  std::string AnyText();
  Vector3 AnyPlace();
  template <typename List, typename Key>
  const auto& Pick(const List& list, Key key);

  Tour& _tour;
  Player _witness;
  const std::string _room;
  const StrangersOrder _order;

  std::unique_ptr<Link> _link;
  int _number = 0;  // in the room
  int _lastView = 0;
  std::set<Personal> _personal;  // what each player has one of, and he has it

  std::clock_t _lastFrame = std::clock();
  int _last = 0;
  double _nextTime = 0, _nextLook = 0;
  Random _random;
  std::vector<Repetition> _repetitions;

  std::map<std::string, Target> _targets;
  std::vector<int> _views, _players;
  std::vector<int> _characters;  // the views of the others'
  std::vector<Vector3> _places;
  NetProperties _roomProperties, _playerProperties;
  std::map<std::string, HeardCall> _heardCalls;
  std::map<int, std::string> _heardStates;  // by view
  std::map<std::string, ObjectCreation> _heardObjects;
  std::set<std::string> _texts;
};
