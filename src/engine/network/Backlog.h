#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <string>
#include <string_view>

/// What one side of a lasting link has said in a room and the other has not confirmed yet, and how much it has heard.
class Backlog {
 public:
  using Message = std::shared_ptr<const std::string>;  // one for all who get it

  /// Whether it has to arrive. States, pings and pongs are worth nothing once they are late.
  static bool Counts(std::string_view message);

  void Add(Message message);
  void Hear() { ++_heard; }

  /// Pings and pongs end with how much their sender has heard.
  std::string Confirming(std::string_view ping) const;
  /// Gives the ping without that.
  std::string_view TakeConfirmation(std::string_view ping);
  /// Whether all can be told that follows so many.
  bool Covers(uint32_t count) const { return count >= _confirmed && count - _confirmed <= _unconfirmed.size(); }
  /// The other side has heard so many. What cannot be true is ignored.
  void Confirm(uint32_t count);

  uint32_t Heard() const { return _heard; }
  const std::deque<Message>& Unconfirmed() const { return _unconfirmed; }
  /// Of those, in bytes.
  std::size_t Weight() const { return _weight; }

 private:
  uint32_t _heard = 0;
  uint32_t _confirmed = 0;
  std::deque<Message> _unconfirmed;
  std::size_t _weight = 0;
};
