#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/network/Backlog.h"
#include "engine/network/Link.h"
#include "engine/network/Messages.h"

/// A link that outlives its ways. In a room it has a ticket of the server: when its way breaks, or the device changes
/// its network, it shows that on another one, and both sides go on where they stopped. In the lobby it ends with its
/// way.
class LastingLink : public Link {
 public:
  using Opener = std::function<std::unique_ptr<Link>()>;

  explicit LastingLink(Opener open) : _open(std::move(open)), _way(_open()) {}

  /// Opening also while it looks for another way.
  State GetState() const override;
  std::string Cause() const override { return _cause.empty() ? _way->Cause() : _cause; }
  void Send(std::string_view message) override;
  void Flush() override { _way->Flush(); }
  std::optional<Arrival> Receive() override;
  double Now() const override { return _way->Now(); }
  void SetKeptAlive(bool isKeptAlive) override { _way->SetKeptAlive(isKeptAlive); }
  void Close() override;

 private:
  /// Else it was for this link.
  bool IsForGame(std::string& message);
  void NoticeRoom(MessageKind said);
  /// One of the two directions is enough.
  bool IsSilent() const;
  void LookForWay();
  void StopLooking();
  void Take(std::unique_ptr<Link> way);
  void GoOn(const Ticket& ticket);
  void End(std::string cause);

  Opener _open;
  std::unique_ptr<Link> _way;
  std::string _cause;
  std::optional<Ticket> _ticket;
  bool _asksForRoom = false;  // else a ticket is of one that was left before it came
  Backlog _backlog;
  bool _isWhole = true;      // else the server has yet to say how much it has heard
  double _askedAt = 0;       // and nothing has come since; 0 for nothing
  double _lookingSince = 0;  // 0 while the way is good
  double _nextOther = 0;
  std::vector<std::unique_ptr<Link>> _others;  // one of which may become the way
};
