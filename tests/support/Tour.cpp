/*
 * Plays a story with several players, each on a device of his own, in a world with one clock. A
 * device outlives its game: Launch opens a game on it, Close ends that game, and its folder stays
 * for the next. All games step together in TestRooms, and their web requests go through Carry to a
 * backend in this process. After each frame Step sets the date and the luck anew and throws if a
 * game has noted a failure. That ends the story, and Run reports it.
 */
#include "support/Tour.h"

#include <fstream>
#include <iostream>
#include <limits>

#include "client/FirstScene.h"
#include "client/Profile.h"
#include "devtools/Tools.h"
#include "engine/core/Clock.h"
#include "engine/device/DeviceFacts.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/http/ServiceKeys.h"
#include "engine/http/Transfers.h"
#include "engine/input/Input.h"
#include "engine/picture/gpu/PictureWindow.h"
#include "support/TestWeb.h"

void Tour::Run(const std::string& name, const std::function<void(Tour&)>& story) {
  const auto results = [] {
    return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
  };
  const int before = results();  // a test may run several
  Tour tour(name);
  try {
    // An exception is turned into a failure while the tour still lives, so that Report can still
    // picture the games.
    story(tour);
  } catch (const std::exception& failure) {
    ADD_FAILURE() << failure.what();
  }
  // HasFailure also sees failures of earlier stories in the same test. Only if the count has grown
  // may this story be the one to report.
  if (testing::Test::HasFailure() && results() > before) tour.Report();
}

Tour::Tour(const std::string& name) : _pictures(std::filesystem::path(SOURCE_DIR) / "build/pictures" / name) {
  std::filesystem::remove_all(_pictures);
  std::filesystem::create_directories(_pictures);
  Client().Run([&] {
    // Launch opens the same folder in each game, so that games and servers work with the same
    // secrets.
    Secrets::OpenShared(_folder.path / "services");
    _backend.emplace("", ServiceKeys::Backend(), ServiceKeys::Receipts());
    _files.emplace(ServedFiles::BakedFolder(), ServiceKeys::Tables());
  });
}

Tour::~Tour() {
  for (Player::Device& device : _devices)
    if (device.game) Close(device, false);
}

// --- Games ---

Player Tour::Newcomer(TourStart start) {
  constexpr std::array names{"Ada", "Bob", "Cleo", "Dan", "Eve", "Finn", "Gia", "Hal"};
  const std::size_t count = _devices.size();
  // The ninth player finds no name left in the list and is called "Guest8".
  if (start.name.empty()) start.name = count < names.size() ? names[count] : Join("Guest", count);
  // A deque keeps its elements in place when it grows, which matters because players and the
  // carrier in Launch hold on to the device. Folders go by number, so two players of the same name
  // do not share one.
  Player::Device& device = _devices.emplace_back(start, _folder.path / ToText(count));
  if (start.stored)
    Client().Run([&] {
      // Lives only within this block, so that the folder is free again before the player's game
      // opens it.
      const Profile profile(device.folder);
      Clock::SetDeviceTime(Date());
      MountContent();
      start.stored(start.name);
      // This client is not among the rooms' games, so Step does not see its failures and they are
      // collected here.
      for (const std::string& failure : Failures::Unexpected()) ADD_FAILURE() << failure;
    });
  Player player(*this, device);
  player.Restart();
  return player;
}

std::vector<Player> Tour::Players() {
  std::vector<Player> players;
  for (Player::Device& device : _devices)
    if (device.game) players.push_back({*this, device});
  return players;
}

void Tour::Launch(Player::Device& device) {
  const TourStart& start = device.start;
  device.game = _rooms.Add();
  _rooms.SetOnline(*device.game, device.isOnline);
  _rooms.In(*device.game, [&] {
    device.profile = std::make_unique<Profile>(device.folder);
    DeviceFacts::Mine() = {.language = start.language, .uniqueId = start.name};
    Secrets::OpenShared(_folder.path / "services");
    Screen::SetSize(start.width, start.height);
    if (start.hasMouse) Input::FeedWay(InputWay::Keys);
    Clock::SetDeviceTime(Date());
    DrawAnew();
    Http::SetCarrier([this, &device](Transfer& transfer) { Carry(device, transfer); });
    if (start.isAtHome) _home.Join(start.name);
    OpenFirstScene(start.scene, start.room, start.mode);
    if (start.hasTools) Tools::Open();
  });
}

void Tour::Close(Player::Device& device, bool isKilled) {
  // The window belongs to the game and is dropped inside it, before the game ends.
  _rooms.In(*device.game, [&] { device.window = nullptr; });
  // The exchange empties device.game first, so that Players and Step no longer count this device.
  // The profile goes last, since the game may still write while it ends.
  _rooms.End(*std::exchange(device.game, std::nullopt), isKilled);
  device.profile = nullptr;
}

void Tour::Carry(const Player::Device& device, Transfer& transfer) {
  // Asked anew for each transfer, so a device that goes offline loses the web without a restart.
  if (device.isOnline) AnswerWith(transfer, *_backend, *_files);
  else transfer.Fail("the server cannot be reached");
}

// --- Time ---

void Tour::Wait(double seconds) { StepFor(seconds, frameSeconds); }

void Tour::Pass(double seconds) {
  Note(Join(seconds, " s pass"));
  StepFor(seconds, 0.25);
}

void Tour::SkipHours(double hours) {
  Note(Join(hours, " hours pass"));
  for (const Player::Device& device : _devices)
    if (device.game) _rooms.In(*device.game, Frame::Pause);
  // All games are paused before the date moves, and none resumes until it has. Only the date
  // jumps: Time and the rooms' clock stay where they are.
  _skipped += hours * 3600;
  for (const Player::Device& device : _devices)
    if (device.game)
      _rooms.In(*device.game, [&] {
        Clock::SetDeviceTime(Date());
        Frame::Resume();
      });
  Step(frameSeconds);
}

void Tour::StepFor(double seconds, double frame) {
  const auto steps = [&] {
    // Counting from the middle of a frame rounds to the nearest number of steps, so that small
    // errors in the sum neither add nor drop one: 1 s in frames of 0.25 gives 4 steps, at 0.125,
    // 0.375, 0.625 and 0.875.
    for (double time = frame / 2; time < seconds; time += frame) Step(frame);
  };
  // From a game's own thread its frames need no change of threads, which is slow on a busy machine.
  const auto first = std::ranges::find_if(_devices, [](const auto& device) { return device.game.has_value(); });
  if (first == _devices.end() || std::ranges::any_of(_devices, &Player::Device::isActing)) steps();
  else Player(*this, *first).Read(steps);
}

void Tour::Step(double seconds) {
  _rooms.Step(1, seconds, [&](int game) {
    const auto device = std::ranges::find(_devices, game, &Player::Device::game);
    if (device == _devices.end()) return;  // a story may add games of its own
    Clock::SetDeviceTime(Date());
    Input::FeedMouse(device->start.hasMouse && Input::IsMouseWanted());
    DrawAnew();
    if (Failures::Count() > 0) throw std::runtime_error("Something has failed in the game of " + device->start.name);
  });
  // Runs once for each frame, after all games have had theirs, and outside of them.
  if (bystander) bystander();
}

/// For the game that runs. What one frame draws changes nothing in the next, so that a system that comes to draw once
/// more does not turn the whole tour into another.
void Tour::DrawAnew() { Random::Shared().Seed(_chance.Range(0, std::numeric_limits<int>::max())); }

int Tour::Seed() {
  const char* wanted = std::getenv("TOUR_SEED");
  // Without the variable, or if it holds no number, the seed is 1, so that a plain run repeats
  // itself.
  return ReadInt(wanted ? wanted : "").value_or(1);
}

int64_t Tour::Date() const {
  constexpr int64_t mondayMorning = 1'906'102'800;  // 27 May 2030, 9:00
  return mondayMorning + static_cast<int64_t>(_skipped + Time());
}

// --- When it has failed ---

void Tour::Note(const std::string& line) { _diary.push_back(Join(Rounded(Time() * 10) / 10.0f, " s: ", line)); }

void Tour::Report() {
  constexpr std::size_t mostTold = 30;
  std::ofstream file(_pictures / "diary.txt");
  for (std::size_t i = 0; i < _diary.size(); ++i) {
    file << _diary[i] << '\n';
    // Shows the last 30 lines: of 100, those from index 70 on. Adding to i avoids a subtraction
    // that would wrap around with a shorter diary.
    if (i + mostTold >= _diary.size()) std::cout << _diary[i] << '\n';
  }
  for (Player player : Players()) {
    std::cout << player.DescribeScreen() << std::endl;
    player.Picture("failed-" + player.Name());
  }
  std::cout << "The whole diary and a picture of each screen are in " << _pictures.string() << std::endl;
}
