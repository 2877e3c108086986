#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <stdexcept>

/// All that one peer may take of the services: many times what the busiest match needs, and enough for 500 test players
/// behind one address. Whoever exceeds one is told and dropped; nobody else notices.
namespace budgets {

constexpr std::size_t KB = 1024, MB = 1024 * KB;

// --- Of an address ---
constexpr std::size_t linksOfAddress = 600;
constexpr std::size_t roomsOfAddress = 250;
constexpr std::size_t keptOfAddress = 64 * MB;     // all that its rooms and members make the server remember
constexpr double lobbyWorkOfAddress = 10 * MB;     // lists, searches, news for others; in bytes a second
constexpr double workOfAddress = 250 * MB;         // all that its links say, and others have to hear
constexpr std::size_t connectionsOfAddress = 100;  // to the web service, at once
constexpr int requestsOfAddress = 200;             // a second
constexpr int newPlayersOfAddress = 1000;          // an hour
constexpr int64_t storedForAddress = 64 * MB;      // a day; then each player there has his own share:
constexpr int64_t storedForPlayer = 32 * KB;
constexpr int64_t mostStoredForAddress = 256 * MB;  // then nobody there who is new that day; beyond twice that, nobody

// --- Of a link ---
constexpr double secondsToOpen = 2;
constexpr double secondsToGreet = 5;
constexpr double sentByLink = 2'000'000;      // bytes a second, where each message counts as a thousand more
constexpr double faultsOfLink = 20;           // a second: to find out what is wrong takes longer than to pass it on
constexpr double secondsAtOnce = 10;          // of these rates: a line that was held up brings everything together
constexpr std::size_t heldBackOfLink = 2000;  // messages that came before one that is missing
constexpr std::size_t queuedForLink = 24 * MB;
constexpr std::size_t queuedForAll = 32 * MB;       // then the longest queue goes of those that never end
constexpr std::size_t mostQueuedForAll = 128 * MB;  // then the longest of all
constexpr double secondsToCatchUp = 5;
constexpr std::size_t keptForLink = 24 * MB;  // until it is confirmed
constexpr double secondsAwayAtOnce = 30;      // from a room, with a broken link: a little longer than games look for it
constexpr double secondsAwayInAll = 90, awayForEachSecond = 0.1;  // which come back so fast

// --- Of a member of a room ---
constexpr std::size_t propertiesOfMember = 64 * KB;  // his own
constexpr std::size_t writtenByMember = 256 * KB;    // of the room's properties
constexpr std::size_t objectsOfMember = 300;
constexpr double callsOfMember = 200;         // a second
constexpr double listenersOfMember = 50'000;  // a second, counted anew for each message
constexpr std::size_t pastOfMember = 1 * MB;  // creations and kept calls
constexpr std::size_t companionsOfJoiner = 3;
constexpr double toldByMember = 700 * KB;  // a second, where each message counts as two thousand more and each byte
constexpr double weightOfTold = 7;         // as so many: a link of 150 ms carries 430 KB/s that must not get lost
constexpr double secondsOfTold = 12;       // so long at once, and beyond it from what all share
constexpr double usuallyTold = 40 * KB;  // without states, which wait in no queue: ten times what a game needs. Whoever
constexpr double secondsOfUsual = 2;     // says more is to blame for the queues of the others
constexpr double toldAlone = 100 * KB;   // by who leads, to one member: who comes late needs 230 KB of chests

// --- Of a room ---
constexpr std::size_t membersOfRoom = 64;
constexpr std::size_t shownOfRoom = 500;
constexpr std::size_t objectsOfRoom = 600;          // that belong to no member
constexpr std::size_t propertiesOfRoom = 300 * KB;  // then those go of which one wrote most
constexpr double toldByAll = 1 * MB;                // a second by the same measure, beyond the members' own shares

// --- Of a web request ---
constexpr std::size_t postOfRequest = 64 * KB;
constexpr std::size_t headOfRequest = 16 * KB;
constexpr double secondsToAsk = 10;
constexpr double secondsToTake = 15, slowestDownload = 16 * KB;  // an answer: so long, and then so many bytes a second

// --- Of a player ---
constexpr int matchesOfDay = 500;  // that bring him stars
constexpr double matchesOfMinute = 1, minutesOfMatchesAtOnce = 5;
constexpr int purchasesOfDay = 100;
constexpr int friendsOfPlayer = 500;
constexpr int requestsToPlayer = 100;  // then the oldest go
constexpr int membersOfParty = 4;
constexpr int friendRequestsOfDay = 30;
constexpr int invitationsOfDay = 500;  // into matches and parties
constexpr int messagesOfDay = 2'000;

}  // namespace budgets

/// Its text is for the peer who asked too much.
struct OverBudget : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// An amount that is handed out in shares, each of which comes back when its holder goes.
class Budget : public std::enable_shared_from_this<Budget> {
 public:
  using Share = std::shared_ptr<const std::size_t>;

  /// What is taken of it is also taken of the one that it lies within.
  static std::shared_ptr<Budget> Make(const char* what, std::size_t limit, std::shared_ptr<Budget> within = nullptr);

  /// Throws OverBudget.
  Share Take(std::size_t amount);
  std::size_t Used() const { return _used; }

 private:
  const char* _what = "";
  std::size_t _limit = 0, _used = 0;
  std::shared_ptr<Budget> _within;
};

/// An amount that comes back as time goes by.
class Allowance {
 public:
  Allowance(const char* what, double perSecond, double secondsAtOnce = budgets::secondsAtOnce)
      : _what(what), _perSecond(perSecond), _secondsAtOnce(secondsAtOnce) {}

  /// Throws OverBudget.
  void Spend(double amount, double now);
  /// Says whether there was enough.
  bool TrySpend(double amount, double now);
  void SpendAll(double now) { _wholeAt = now + _secondsAtOnce; }
  bool IsWhole(double now) const { return _wholeAt <= now; }
  double Left(double now) const {
    return (_secondsAtOnce - std::clamp(_wholeAt - now, 0.0, _secondsAtOnce)) * _perSecond;
  }

 private:
  const char* _what;
  double _perSecond, _secondsAtOnce;
  double _wholeAt = 0;
};
