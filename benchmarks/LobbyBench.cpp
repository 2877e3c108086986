/*
 * Measures what a player waits for around the lobby: starting up, entering an arena, and opening
 * the shop and the friends window. LobbyDevice runs a game beside its own services; Start brings
 * it to the lobby, hands over to a function for the rest, and quits. A device started twice keeps
 * its profile, keys and services, which is what makes the second start a second one. In the window
 * benchmarks, FrameWith times an action together with the frame after it.
 */
#include <chrono>
#include <functional>
#include <thread>

#include "backend/bundles/BuiltContent.h"
#include "backend/loading/SceneLoadBar.h"
#include "benchmarks/Bench.h"
#include "catalogue/ownership/MarketController.h"
#include "catalogue/products/ProductConfig.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Client.h"
#include "engine/Frame.h"
#include "engine/core/Clock.h"
#include "engine/core/Scenes.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/network/Network.h"
#include "engine/network/ServiceAddress.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "engine/widgets/layout/ScrollView.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/controllerMenu.h"
#include "market/shop/MarketCategories.h"
#include "market/shop/MarketControllerUI.h"
#include "market/shop/MarketProductsPanel.h"
#include "net/connection/NetworkSession.h"
#include "services/Services.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsUIController.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

/// A player's device, with the services beside it. Its games run in real time, at the game's own rate of frames.
class LobbyDevice {
 public:
  struct WayToLobby {
    double seconds;
    int frames;
  };

  /// Starts a game, lets it reach the lobby, goes on with `then`, and quits.
  WayToLobby Start(const std::function<void()>& then = [] {}) {
    WayToLobby way{};
    Client game;
    game.Run([&] {
      const double start = Clock::SteadyTime();
      Preferences::Open(_folder / "profile");
      Secrets::OpenShared(_folder / "keys");
      // Made in the first start and kept for the next; port 0 lets the system choose a free one,
      // so the address is asked for afterwards.
      if (!_services) _services.emplace(ServiceAddress{.port = 0});
      Network::SetServer(_services->Address());
      Http::SetServer(_services->Address());
      // These are marked as done, so that the start leads on to the lobby without a new player's
      // first steps.
      ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true, true);
      ZAVStorage::Set<bool>("CleanedCach2", true, true);
      GamePlayTutorialManager::SetIsComplete(true);
      BuiltContent::MountStart();
      Scenes::Load("FirstLoading");
      SecondsUntil([] { return bool(controllerMenu::thisScript); });
      // Taken before then runs, so what the caller does in the lobby is not part of the way there.
      way = {Clock::SteadyTime() - start, Clock::FrameNumber()};
      then();
    });
    return way;
  }

  static double SecondsUntil(const std::function<bool()>& condition) {
    const double start = Clock::SteadyTime();
    while (!condition()) {
      // The limit is a minute of real time, so a condition that does not come true ends in an
      // error that names the scene.
      if (Clock::SteadyTime() - start > 60) throw std::runtime_error("waited in vain in the scene " + Scenes::Active());
      const auto frame = std::chrono::steady_clock::now();
      const float length = 1.0f / static_cast<float>(Screen::TargetFrameRate());
      Frame::Step(length);
      std::this_thread::sleep_until(frame + std::chrono::duration<float>(length));
    }
    return Clock::SteadyTime() - start;
  }

 private:
  // Read once, when the device is made, so that each start opens the same profile.
  const std::filesystem::path _folder = Preferences::Folder();
  std::optional<Services> _services;
};

}  // namespace

BENCH("a second start, until the lobby", "s", 1.3) {
  LobbyDevice device;
  device.Start();
  return device.Start().seconds;
}
BENCH("a second start, until the lobby: processor time, with that of the services", "ms", 900) {
  LobbyDevice device;
  device.Start();
  // The services' work counts as well, since they run in the same process.
  return MillisecondsOnce([&] { device.Start(); });
}
BENCH("a second start, until the lobby: which frame shows it", "", 20) {
  LobbyDevice device;
  device.Start();
  return device.Start().frames;
}

BENCH("from the tap on play to standing in the arena, beyond the second that the cover stays", "s", 1) {
  double seconds = 0;
  LobbyDevice().Start([&] {
    // Waiting for the connection comes before the timed part.
    LobbyDevice::SecondsUntil(Network::IsReady);
    NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath);
    // Both are needed: the player may exist while the cover still hides the arena.
    seconds = LobbyDevice::SecondsUntil(
        [] { return PlayerBehavior::MyPlayer() && !SceneLoadBar::instance->object.IsActive(); });
  });
  return seconds - 1;
}

namespace {

double FrameWith(const std::function<void()>& action) {
  // Timed just once, as a second go would find things open already.
  return MillisecondsOnce([&] {
    action();
    Frame::Step(1 / 60.0f);
  });
}

}  // namespace

BENCH("the longest frame while the shop opens and goes through its categories", "ms", 16) {
  double longest = 0;
  LobbyDevice().Start([&] {
    LobbyDevice::SecondsUntil([] { return ProductConfig::initialized; });
    const auto measure = [&](const std::function<void()>& action) {
      longest = std::max(longest, FrameWith(action));
      // Work that an action leaves to later frames counts too, up to the fifth after it.
      for (int i = 0; i < 5; ++i) longest = std::max(longest, FrameWith([] {}));
    };
    measure([] { MarketController::Instance().ShowMarket(); });
    for (const Ref<MarketButton>& category : MarketControllerUI::instance->categoriesPanel->panelButtons)
      measure([&] { category->OnClick(); });
  });
  return longest;
}

BENCH("a frame of the shop while its list is scrolled", "ms", 0.1) {
  double milliseconds = 0;
  LobbyDevice().Start([&] {
    LobbyDevice::SecondsUntil([] { return ProductConfig::initialized; });
    MarketController::Instance().ShowMarket();
    for (int i = 0; i < 60; ++i) Frame::Step(1 / 60.0f);
    float way = 20;
    milliseconds = Milliseconds([&] {
      // The way turns round in each run, so the list swings between two places and does not run on
      // to its end.
      MarketControllerUI::instance->productsPanel->scrollView->MoveBy({0, way = -way, 0});
      Frame::Step(1 / 60.0f);
    });
  });
  return milliseconds;
}

BENCH("the longest frame while the friends window opens on 500 friends and their 10,000 messages", "ms", 16) {
  double longest = 0;
  LobbyDevice().Start([&] {
    std::string history = "[0,[";
    for (int i = 0; i < 20; ++i) history += Join("[\"Are you coming along?\",", i + 1, ",", i % 2, "]");
    // Ids 1000 to 1499, each with the same history of 20 entries: 10,000 in all.
    for (int i = 1000; i < 1500; ++i) {
      const std::string id = ToText(i);
      FriendsController::playerDB()[id] = {.playerId = id, .name = "Friend " + id, .skinId = "94", .rank = "7"};
      FriendsController::instance->FriendsIds.push_back(id);
      Preferences::SetText("ChatHistory_" + id, history + "]]");
    }
    // Added to the lobby rather than put in its place; the wait for it is not measured.
    const auto load = Scenes::Load("Lods_Level_3", Scenes::Mode::Additive);
    LobbyDevice::SecondsUntil([&] { return load->isDone && FriendsUIController::instance; });
    const auto measure = [&](const std::function<void()>& action) {
      longest = std::max(longest, FrameWith(action));
      for (int i = 0; i < 5; ++i) longest = std::max(longest, FrameWith([] {}));
    };
    measure([] { FriendsUIController::instance->Show(); });
    measure([] { FriendsUIController::instance->SeletctButtonByType(FriendUITab::Chat); });
    measure([] { FriendsUIController::instance->Hide(); });
  });
  return longest;
}
