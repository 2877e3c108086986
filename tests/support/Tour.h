#pragma once

#include <deque>
#include <filesystem>
#include <functional>
#include <string>

#include "engine/maths/Random.h"
#include "services/backend/Backend.h"
#include "services/web/ServedFiles.h"
#include "support/TemporaryFolder.h"
#include "support/TestLan.h"
#include "support/TestRooms.h"
#include "support/TourPlayer.h"

struct Transfer;

/// Into the store of the game that runs: its start then leads to the lobby.
void StoreTutorialAsDone();

/// A test that plays the baked game through its own screen. It ends at the first thing that a player cannot do and at
/// the first contained failure.
#define TOUR(Name)                                            \
  static void Tour_##Name##_Body(Tour& tour);                 \
  TEST(Tour, Name) { Tour::Run(#Name, &Tour_##Name##_Body); } \
  static void Tour_##Name##_Body(Tour& tour)

/// The world of a tour: its players, their servers and one clock. Time passes only while somebody acts or waits, and
/// then for all.
class Tour {
 public:
  static void Run(const std::string& name, const std::function<void(Tour&)>& story);

  /// Starts a game on a new device. With a map or a room to start in, it returns once he stands there.
  Player Newcomer(TourStart start = {});
  /// The same for one who has nothing behind him but the tutorial.
  Player Graduate(TourStart start = {});
  /// And for one who also has a name and is rich.
  Player Veteran(TourStart start = {});
  /// Those whose games run.
  std::vector<Player> Players();

  /// In frames of `frameSeconds`.
  void Wait(double seconds);
  /// In frames of a quarter of a second, which makes minutes cheap.
  void Pass(double seconds);
  /// All put their devices away and come back so much later. No frame runs, and rooms notice nothing.
  void SkipHours(double hours);
  /// Seconds that were played.
  double Time() const { return _rooms.Time(); }
  double frameSeconds = 1 / 30.0;
  /// Other luck for all: TOUR_SEED=7 ./test Tour.Duel
  static int Seed();
  /// Somebody beside the players, who acts after each frame of theirs.
  std::function<void()> bystander;

  /// Seconds from one player to another, by way of the room server.
  void SetDelay(double seconds) { _rooms.delay = seconds / 2; }
  /// Messages come unevenly, and some get lost.
  void SetPhoneLinks() { _rooms.jitter = 0.03, _rooms.loss = 0.02; }
  TestRooms& Rooms() { return _rooms; }
  ServedFiles& Files() { return *_files; }

  /// A line for the diary, which a failure prints.
  void Note(const std::string& line);

 private:
  friend class Player;

  explicit Tour(const std::string& name);
  ~Tour();

  void Launch(Player::Device& device);
  void Close(Player::Device& device, bool isKilled);
  void Carry(const Player::Device& device, Transfer& transfer);
  void Step(double seconds);
  void StepFor(double seconds, double frame);
  void DrawAnew();
  int64_t Date() const;
  void Report();

  const std::filesystem::path _pictures;
  TemporaryFolder _folder;
  std::optional<Backend> _backend;
  std::optional<ServedFiles> _files;
  std::deque<Player::Device> _devices;
  TestLan _home;
  TestRooms _rooms{0};
  Random _chance{static_cast<uint64_t>(Seed()) << 32};  // far from that of the next seed
  double _skipped = 0;
  std::vector<std::string> _diary;
};
