/*
 * Simulates the network between games and a room server in one process, with a time that Step
 * moves on. Sending puts a message on a Line under the time when it is due; StepServer hands the
 * due ones to the server, and a game fetches its own through LineLink. The index in _lines is the
 * server's number for a link, so lines are only appended. Delay, loss, silence and cuts are kept
 * as values of the rooms and the lines, which the sending and stepping code consults.
 */
#include "support/TestRooms.h"

#include <algorithm>
#include <map>

#include "engine/http/Http.h"
#include "engine/network/Link.h"
#include "engine/network/Messages.h"
#include "engine/store/Preferences.h"

// Shared by the game's link and _lines, so the server can still get the last messages and learn of
// the end after the game has dropped its link.
struct TestRooms::Line {
  struct Way {
    std::multimap<double, std::string> messages;  // by when they are due
    double lastEvent = 0;                         // when the last one is due that must not be overtaken by the next
  };
  void Send(TestRooms& rooms, Way& way, double time, std::string_view message);

  Way toServer, toGame;
  double opensAt = 0, silentUntil = 0;
  bool isDead = false;       // nothing comes through
  double unheardSince = 0;   // nothing comes to the server; 0 for all does
  bool isOpen = true;        // as the game sees it
  bool isKnownDead = false;  // as the server sees it
  double noticeTime = 0;     // before it the server does not miss the game
};

// Finds out when a message arrives. A lost state is dropped, while anything else is tried again
// after a pause that doubles up to 0.4 s. With a delay of 0.05 and a jitter of 0.02 the pauses are
// 0.14, 0.28 and then 0.4, so a loss shows as lateness.
void TestRooms::Line::Send(TestRooms& rooms, Way& way, double time, std::string_view message) {
  constexpr double longestPause = 0.4;
  if (isDead) return;
  const auto isLost = [&] { return time < silentUntil || (rooms.loss > 0 && rooms.Chance() < rooms.loss); };
  double pause = std::min(2 * rooms.delay + rooms.jitter + 0.02, longestPause);
  for (; isLost(); pause = std::min(2 * pause, longestPause)) {
    if (IsState(message)) return;
    time += pause;
  }
  time += std::max(rooms.delay + (rooms.Chance() - 0.5) * rooms.jitter, 0.0);
  // A message due at 1.2 behind one due at 1.3 waits until 1.3, and the multimap keeps equal times
  // in the order of insertion. States neither wait nor hold up others.
  if (!IsState(message)) time = way.lastEvent = std::max(time, way.lastEvent);
  way.messages.emplace(time, message);
}

class TestRooms::LineLink : public Link {
 public:
  LineLink(TestRooms& rooms, int game, std::shared_ptr<Line> line)
      : _rooms(rooms), _clockStart(1000 * (game + 1)), _line(std::move(line)) {}
  ~LineLink() override { Close(); }

  State GetState() const override {
    return !_line->isOpen ? State::Closed : _rooms._time < _line->opensAt ? State::Opening : State::Open;
  }
  std::string Cause() const override { return "cut"; }
  void Send(std::string_view message) override {
    // While the game is unheard its messages vanish without a sign, but the link stays open and
    // still receives.
    if (_line->isOpen && _line->unheardSince == 0) _line->Send(_rooms, _line->toServer, _rooms._time, message);
  }
  double Unheard() const override { return _line->unheardSince == 0 ? 0 : _rooms._time - _line->unheardSince; }
  std::optional<Arrival> Receive() override {
    auto& messages = _line->toGame.messages;
    // Whether the line is open is not asked: what was under way when it closed still arrives.
    if (messages.empty() || messages.begin()->first > _rooms._time) return std::nullopt;
    auto message = messages.extract(messages.begin());
    // The time of arrival is moved to the same clock as Now, so that the game can compare the two.
    // For game 0 the moment 5 is 1005.
    return Arrival{std::move(message.mapped()), message.key() + _clockStart};
  }
  double Now() const override { return _rooms._time + _clockStart; }
  void Close() override { _line->isOpen = false; }

 private:
  TestRooms& _rooms;
  double _clockStart;  // every device has a clock of its own
  std::shared_ptr<Line> _line;
};

TestRooms::TestRooms(int games) {
  Log::Redirect([this](LogLevel, const std::string& line) { log += line + "\n"; });
  StartServer();
  for (int i = 0; i < games; ++i) Add();
}

TestRooms::~TestRooms() {
  for (int game = 0; game < std::ssize(_games); ++game)
    if (_games[game]) End(game);
  Log::Redirect(nullptr);
}

int TestRooms::Add() {
  const int number = static_cast<int>(_games.size());
  Game& game = *_games.emplace_back(std::make_unique<Game>());
  game.client.Run([&] {
    // Runs whenever the game opens a link, and each time makes a new line. The reference to the
    // game stays good while _games grows, because each Game lies on the heap. Without a server, or
    // offline, the line is closed from the start; during an interruption it opens only when that
    // is over.
    Network::SetLinks([this, &game, number]() -> std::unique_ptr<Link> {
      auto line = std::make_shared<Line>();
      line->isOpen = _server && game.isOnline;
      line->opensAt = line->silentUntil = game.silentUntil;
      game.lines.push_back(line);
      _lines.push_back(line);
      return std::make_unique<LineLink>(*this, number, line);
    });
  });
  return number;
}

// A link that belongs to no game, so the functions that take a game's number do not reach it.
std::unique_ptr<Link> TestRooms::OpenLink() {
  _lines.push_back(std::make_shared<Line>());
  return std::make_unique<LineLink>(*this, static_cast<int>(_games.size()), _lines.back());
}

// A killed game goes offline first and is not told to quit, so the server hears no farewell. The
// slot stays behind empty, and the numbers of the other games remain valid.
void TestRooms::End(int game, bool isKilled) {
  if (isKilled) SetOnline(game, false);
  In(game, [&] {
    if (!isKilled) Frame::Quit();
    for (const std::string& failure : Failures::Unexpected()) ADD_FAILURE() << failure;
    if (!isKilled) return;
    // Its objects still have to be taken down in order, but nothing of that gets out.
    Preferences::Open("");
    Http::SetCarrier([](Transfer&) {});
  });
  _games[game] = nullptr;
}

// Going offline drops what is under way and closes the line for the game at once, but the server
// notices only 10 s later: at 15 if it happens at 5. Coming back does not revive that line; the
// game has to open another.
void TestRooms::SetOnline(int game, bool isOnline) {
  _games[game]->isOnline = isOnline;
  if (isOnline || _games[game]->lines.empty()) return;
  constexpr double silenceLimit = 10;
  Line& line = *_games[game]->lines.back();
  line.isOpen = false;
  line.toServer = line.toGame = {};
  line.noticeTime = _time + silenceLimit;
}

// Holds for the lines there are and, through the game's own value, for those it opens meanwhile.
// Messages sent before still arrive.
void TestRooms::Interrupt(int game, double seconds) {
  _games[game]->silentUntil = _time + seconds;
  for (const auto& line : _games[game]->lines) line->silentUntil = _time + seconds;
}

void TestRooms::StartServer() {
  _server = std::make_unique<LastingLinks>(
      [this](std::span<const int> links, std::string_view message) {
        // The server's time and not _time, since within a step the server is taken from one
        // message's moment to the next.
        const double time = _server->Time();
        for (int link : links)
          if (_lines[link]->noticeTime == 0) _lines[link]->Send(*this, _lines[link]->toGame, time, message);
      },
      [this](int link) { _lines[link]->isOpen = false; });
}

void TestRooms::StopServer() {
  // The goodbye needs a running server and can still be received after the lines are closed below.
  _server->SayGoodbye();
  _server = nullptr;
  for (const auto& line : _lines) line->isOpen = false;
}

// If the server is to be told, StepServer does so at its next run. Otherwise the line is marked as
// known dead, and the server goes on believing in it.
void TestRooms::CutLink(int game, bool isServerTold) {
  Line& line = *_games[game]->lines.back();
  line.isOpen = false;
  line.toServer = {};
  line.isKnownDead = !isServerTold;
}

// Silences both directions from now on, while both ends still take the link for open. ChangePort
// silences only the way to the server.
void TestRooms::ChangeAddress(int game) {
  if (!_games[game]->lines.empty()) _games[game]->lines.back()->isDead = true;
}

void TestRooms::ChangePort(int game) { _games[game]->lines.back()->unheardSince = _time; }

// Cut as if untold, so that StepServer does not report the end a second time after the call below.
void TestRooms::LoseLink(int game) {
  CutLink(game, false);
  _server->Closed(static_cast<int>(std::ranges::find(_lines, _games[game]->lines.back()) - _lines.begin()), false);
}

void TestRooms::Step(int frames, double frameSeconds, const std::function<void(int)>& afterFrame) {
  for (; frames > 0; --frames) {
    // Time, server, games: what a game sends in a frame reaches the server in the next step at the
    // earliest, while an answer without delay can reach the games in the same step.
    _time += frameSeconds;
    if (_server) StepServer();
    for (int game = 0; game < std::ssize(_games); ++game)
      if (_games[game])
        In(game, [&] {
          Frame::Step(static_cast<float>(frameSeconds));
          if (afterFrame) afterFrame(game);
        });
  }
}

/// Every message at the very moment when it is due.
void TestRooms::StepServer() {
  const auto due = [](const auto& line) {
    const auto& messages = line->toServer.messages;
    return messages.empty() ? 1e9 : messages.begin()->first;
  };
  // Takes the earliest message of all lines each time, so the server hears the games in the order
  // of arrival. A line with nothing waiting counts as due at 1e9.
  for (;;) {
    const auto next = std::ranges::min_element(_lines, {}, due);
    if (next == _lines.end() || due(*next) > _time) break;
    auto& messages = (*next)->toServer.messages;
    const auto message = messages.extract(messages.begin());
    // Brings the server to the message's moment first, so that its answers are sent from there and
    // not from the end of the frame.
    _server->Advance(message.key());
    _server->Received(static_cast<int>(next - _lines.begin()), message.mapped());
  }
  // An end is reported once, after the line's last message and not before its noticeTime. The
  // exchange comes last in the condition, so the mark is set only when all the rest holds.
  for (std::size_t link = 0; link < _lines.size(); ++link)
    if (!_lines[link]->isOpen && _lines[link]->toServer.messages.empty() && _time >= _lines[link]->noticeTime &&
        !std::exchange(_lines[link]->isKnownDead, true))
      _server->Closed(static_cast<int>(link));
  _server->Advance(_time);
}

// Game 0 creates the room before the others join it, with steps between for the messages to go
// round. A failed assertion leaves only its lambda, and the loop goes on.
void TestRooms::Gather() {
  for (std::size_t i = 0; i < _games.size(); ++i) In(i, [] { Network::Connect("test"); });
  Step(3);
  for (std::size_t i = 0; i < _games.size(); ++i) {
    In(i, [&] { ASSERT_TRUE(i == 0 ? Network::CreateRoom({.name = "room"}) : Network::JoinRoom("room")); });
    Step(2);
  }
  Step(2);
}
