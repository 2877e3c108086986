/*
 * Runs players with a game each against one backend in the same process. Launch adds a game to the
 * rooms and sets up its profile, HTTP and managers inside that game; its requests are answered
 * directly by the shared backend while the player is online. Pass moves the rooms on frame by
 * frame, and TellDate derives the device's date from their time.
 */
#include "support/TestPlayers.h"

#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/http/Http.h"
#include "engine/http/Transfers.h"
#include "engine/store/Secrets.h"
#include "foundation/storage/settings.h"
#include "social/friends/FriendsController.h"
#include "social/party/ConnectPartyController.h"
#include "support/TestWeb.h"

TestPlayers::TestPlayers(std::initializer_list<std::string> names) {
  for (const std::string& name : names) {
    _players.push_back({.name = name});
    Launch(static_cast<int>(_players.size()) - 1);
    Pass(1);  // so that their ids have the order of the names
  }
  Pass(1);
}

TestPlayers::~TestPlayers() {
  for (int player = 0; player < std::ssize(_players); ++player) End(player, false);
}

// Serves for a restart, too. The player gets a new game number, but his name, his online state and
// his folder, which is named after his index, stay the same.
void TestPlayers::Launch(int player) {
  Player& launched = _players[player];
  launched.game = _rooms.Add();
  In(player, [&] {
    TellDate();  // the backend answers on this thread, by its clock
    launched.profile = std::make_unique<Profile>((_folder.path / ToText(player)).string());
    Secrets::Set("backend", "fourteen bytes");
    Http::SetCarrier([this, player](Transfer& transfer) {
      // Looked up by index at each request, as SetOnline may change it and _players may move its
      // entries when it grows.
      if (_players[player].isOnline) AnswerWith(transfer, _backend, _files);
      else transfer.Fail("the server cannot be reached");
    });
    settings::tekName = launched.name;
    ZAVServer::Init();
    SceneObject::Create("friends").Add<FriendsController>();
    ConnectPartyController::Instance();
  });
}

void TestPlayers::End(int player, bool isKilled) {
  // The game ends first, while its profile is still there to save to.
  _rooms.End(_players[player].game, isKilled);
  _players[player].profile = nullptr;
}

void TestPlayers::Restart(int player, bool isKilled) {
  End(player, isKilled);
  Launch(player);
}

void TestPlayers::TellDate() const {
  constexpr int64_t start = 1'900'000'000;
  Clock::SetDeviceTime(start + static_cast<int64_t>(_rooms.Time()));
}

void TestPlayers::Pass(double seconds) {
  constexpr double frame = 0.1;
  // The date is set within each game after each frame; Pass(0.5) makes five of them.
  for (double time = 0; time < seconds; time += frame) _rooms.Step(1, frame, [this](int) { TellDate(); });
}

void TestPlayers::Befriend(int player, int other) {
  for (const auto& [one, two] : {std::pair(player, other), std::pair(other, player)}) {
    In(one, [&] { FriendsController::instance->InviteFriend(IdOf(two)); });
    Pass(0.5);
  }
  Pass(50);  // who they are is asked after the news
}
