#pragma once

#include "engine/network/Messages.h"

class NetView;
class SceneObject;

/// What a component says of its state: values one after the other.
class StateWriter {
 public:
  template <typename... Values>
  void Write(Values&&... values) {
    (_values.Add(Value(std::forward<Values>(values))), ...);
  }
  const std::string& Bytes() const { return _values.Bytes(); }

 private:
  MessageWriter _values;
};

/// The same read back in the same order. Reading past the end, or as another type, ends the reading quietly.
class StateReader {
 public:
  explicit StateReader(std::string_view values, double time = 0) : _in(values), _time(time) {}

  /// When it was sent, by the clock that all players share.
  double Time() const { return _time; }

  template <typename T>
  T Read() {
    if (!HasMore()) throw Ended();
    Value value = _in.ReadValue();
    if (T* read = std::get_if<T>(static_cast<Value::variant*>(&value))) return std::move(*read);
    throw Ended();
  }
  bool HasMore() const { return _in.Left() > 0; }

  struct Ended {};

 private:
  MessageReader _in;
  double _time;
};

/// A component whose state goes from the owner of its view to the other players, many times a second: put it into the
/// view's list `streamed`. Some get lost on the way, so what happens once belongs into a remote call.
class Streamed {
 public:
  virtual ~Streamed() = default;
  /// A view sends nothing while none of its components has. As it is, they are what has changed, and once a second all,
  /// for who has just come. What moves has some all the time: by these the others see how fast it goes.
  virtual bool HasNews();
  /// On the owner's copy, after all movement of the frame; also just to see whether something has changed.
  virtual void WriteState(StateWriter& state) = 0;
  /// On the others. A record without any value counts too.
  virtual void ReadState(StateReader& state) = 0;

 private:
  friend class StateStreams;
  std::string _lastState;
  double _changeTime = 0, _toldTime = 0;
};

/// Sends and receives the states of views.
class StateStreams {
 private:
  friend class Network;
  friend class NetView;
  static void Send(const NetView& view);
  static void Receive(const EventHeader& event, MessageReader& reader);
  /// Whether the view's owner has called everybody through the object before he sent it, and that has not come yet.
  static bool IsAhead(const StateRoute& route, const EventHeader& event, const NetView& view);
  static double LastCall(const SceneObject& object);
};
