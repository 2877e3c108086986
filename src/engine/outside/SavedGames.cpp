/*
 * Simulates an account's saved records in memory, with a list of versions for each name. Open
 * settles a list of several down to one, Read gives the bytes of a version, and Commit puts a new
 * version in place of the list. Each of the three ends with a status from NextStatus, taken when
 * its answer runs. Put and FailNext take effect at once.
 */
#include "engine/outside/SavedGames.h"

#include <deque>
#include <map>

#include "engine/core/Clock.h"
#include "engine/outside/GameServices.h"
#include "engine/outside/OutsideServices.h"

namespace {

struct SavedGamesState {
  std::map<std::string, std::vector<SavedGames::Version>> records;
  std::deque<SavedGameStatus> failures;
};
thread_local SavedGamesState savedGames;

// Without a sign-in no prepared status is used up; it waits for the first answer after one.
SavedGameStatus NextStatus() {
  if (!GameServices::IsSignedIn()) return SavedGameStatus::NotSignedIn;
  if (savedGames.failures.empty()) return SavedGameStatus::Success;
  const SavedGameStatus status = savedGames.failures.front();
  savedGames.failures.pop_front();
  return status;
}

// Leaves exactly one version in the record, so the next Open has nothing to resolve unless Put
// brings a new conflict. A record without versions gets an empty one with its name.
SavedGames::Version Settle(const std::string& name, const SavedGames::Resolve& resolve) {
  auto& versions = savedGames.records[name];
  if (versions.empty()) versions.push_back(std::make_shared<SavedGame>(SavedGame{.name = name}));
  while (versions.size() > 1) {
    // With versions A, B and C it first asks about A and B, then about the winner and C. Erasing A
    // moves B to the front, where the winner overwrites it.
    const SavedGames::Version kept = resolve(versions[0], versions[1]);
    versions.erase(versions.begin());
    versions[0] = kept;
  }
  return versions[0];
}

}  // namespace

void SavedGames::Open(const std::string& name, bool mayComeFromCache, Resolve resolve,
                      std::function<void(SavedGameStatus, Version)> done) {
  OutsideServices::Note("saved games: open ", name, mayComeFromCache ? " from cache or network" : " from network");
  OutsideServices::Answer([=] {
    const SavedGameStatus status = NextStatus();
    done(status, status == SavedGameStatus::Success ? Settle(name, resolve) : nullptr);
  });
}

void SavedGames::Read(Version version, std::function<void(SavedGameStatus, const std::string&)> done) {
  OutsideServices::Note("saved games: read ", version->name);
  OutsideServices::Answer([=] {
    const SavedGameStatus status = NextStatus();
    // The text is a temporary here, so `done` must copy what it wants to keep.
    done(status, status == SavedGameStatus::Success ? version->bytes : "");
  });
}

void SavedGames::Commit(Version version, std::string bytes, std::string description,
                        std::function<void(SavedGameStatus)> done) {
  OutsideServices::Note("saved games: commit ", version->name, ", ", description);
  OutsideServices::Answer([=] {
    const SavedGameStatus status = NextStatus();
    // A new object is made instead of changing the old one, so versions that the game still holds
    // keep their bytes. On failure the record stays as it was.
    if (status == SavedGameStatus::Success)
      savedGames.records[version->name] = {
          std::make_shared<SavedGame>(SavedGame{version->name, bytes, Clock::DeviceTime(), description})};
    done(status);
  });
}

void SavedGames::Put(const std::string& name, std::vector<SavedGame> versions) {
  savedGames.records[name].clear();
  for (SavedGame& version : versions) {
    // The name of the record wins over what the version carried, as Commit later finds the record
    // by it.
    version.name = name;
    savedGames.records[name].push_back(std::make_shared<SavedGame>(std::move(version)));
  }
}

void SavedGames::FailNext(std::vector<SavedGameStatus> statuses) {
  savedGames.failures.assign(statuses.begin(), statuses.end());
}
