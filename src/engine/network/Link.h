#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The way to the room server. Whole messages arrive, in their order; only states may get lost or come late, so that
/// none waits for another. Nothing here ever waits.
class Link {
 public:
  enum class State : uint8_t { Opening, Open, Closed };
  struct Arrival {
    std::string message;
    double time;
  };

  virtual ~Link() = default;

  virtual State GetState() const = 0;
  /// Why it closed or did not open.
  virtual std::string Cause() const = 0;
  virtual void Send(std::string_view message) = 0;
  /// What was sent leaves now at the latest.
  virtual void Flush() {}
  virtual std::optional<Arrival> Receive() = 0;
  /// For how many seconds what was said has got lost, whatever comes from the other side.
  virtual double Unheard() const { return 0; }
  /// The link's own clock, which never stands still.
  virtual double Now() const = 0;
  /// Off, the link falls silent, and the server gives it up after a while.
  virtual void SetKeptAlive([[maybe_unused]] bool isKeptAlive) {}
  /// Hangs up. The clock goes on.
  virtual void Close() = 0;
};
