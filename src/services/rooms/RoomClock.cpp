/*
 * Tells seconds on a steady clock whose start is set back so that the first reading is 3600, or so
 * that it goes on from a note of two numbers: the moment reached and the Unix time then.
 */
#include "services/rooms/RoomClock.h"

#include <chrono>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/store/Files.h"
#include "engine/text/Split.h"

namespace {

constexpr double first = 3600;  // a game may tell of what was before
constexpr double secondsBetweenNotes = 60;
constexpr double secondsToFollow = 900;  // then nobody comes back; small numbers are exact in a player's float

double UnixSeconds() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

}  // namespace

RoomClock::RoomClock(std::filesystem::path file) : _file(std::move(file)), _start(Clock::SteadyTime() - first) {
  const std::vector<std::string> note = Split(_file.empty() ? "" : ReadFile(_file).value_or(""), ' ');
  if (note.size() != 2) return;
  const double moment = ReadDouble(note[0]).value_or(0), since = UnixSeconds() - ReadDouble(note[1]).value_or(0);
  // A note of 5000 that is 20 seconds old gives a first reading of 5020. If the system clock was
  // set back a little meanwhile, the count resumes at the noted 5000.
  if (moment >= first && std::abs(since) < secondsToFollow)
    _start = Clock::SteadyTime() - moment - std::max(since, 0.0);
}

double RoomClock::Now() const { return Clock::SteadyTime() - _start; }

void RoomClock::Keep() {
  if (_file.empty() || Now() < _nextNote) return;
  _nextNote = Now() + secondsBetweenNotes;
  try {
    ReplaceFile(_file, Join(Now(), " ", UnixSeconds()), Durable::No);
  } catch (const std::exception& failure) {
    Log::Warning("Rounds will end if the services are started anew: ", failure.what());
  }
}
