#include <chrono>
#include <functional>
#include <thread>

#include "backend/bundles/BuiltContent.h"
#include "backend/loading/SceneLoadBar.h"
#include "benchmarks/Bench.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/Client.h"
#include "engine/Frame.h"
#include "engine/core/Scenes.h"
#include "engine/device/Screen.h"
#include "engine/http/Http.h"
#include "engine/network/Network.h"
#include "engine/network/ServiceAddress.h"
#include "engine/store/Preferences.h"
#include "engine/store/Secrets.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"
#include "lobby/controllerMenu.h"
#include "net/connection/NetworkSession.h"
#include "services/Services.h"
#include "tutorial/firstmatch/GamePlayTutorialManager.h"

namespace {

/// A player's device, with the services beside it. Its games run in real time, at the game's own rate of frames.
class LobbyDevice {
 public:
  /// Starts a game, lets it reach the lobby, goes on with `then`, and quits. Answers the seconds to the lobby.
  double Start(const std::function<void()>& then = [] {}) {
    double seconds = 0;
    Client game;
    game.Run([&] {
      const auto start = std::chrono::steady_clock::now();
      Preferences::Open(_folder / "profile");
      Secrets::OpenShared(_folder / "keys");
      if (!_services) _services.emplace(ServiceAddress{.port = 0});
      Network::SetServer(_services->Address());
      Http::SetServer(_services->Address());
      ZAVStorage::Set<bool>("KEY_FOR_SHOW_PRIVACY_POLICY", true, true);
      ZAVStorage::Set<bool>("CleanedCach2", true, true);
      GamePlayTutorialManager::SetIsComplete(true);
      BuiltContent::MountStart();
      Scenes::Load("FirstLoading");
      SecondsUntil([] { return bool(controllerMenu::thisScript); });
      seconds = Since(start);
      then();
    });
    return seconds;
  }

  static double SecondsUntil(const std::function<bool()>& condition) {
    const auto start = std::chrono::steady_clock::now();
    while (!condition()) {
      if (Since(start) > 60) throw std::runtime_error("waited in vain in the scene " + Scenes::Active());
      const auto frame = std::chrono::steady_clock::now();
      const float length = 1.0f / static_cast<float>(Screen::TargetFrameRate());
      Frame::Step(length);
      std::this_thread::sleep_until(frame + std::chrono::duration<float>(length));
    }
    return Since(start);
  }

 private:
  static double Since(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  }

  const std::filesystem::path _folder = Preferences::Folder();
  std::optional<Services> _services;
};

}  // namespace

BENCH("a second start, until the lobby", "s", 1.5) {
  LobbyDevice device;
  device.Start();
  return device.Start();
}

BENCH("from the tap on play to standing in the arena, beyond the second that the cover stays", "s", 1) {
  double seconds = 0;
  LobbyDevice().Start([&] {
    LobbyDevice::SecondsUntil(Network::IsReady);
    NetworkSession::instance->JoinRandomRoom(TypeGame::deathmath);
    seconds = LobbyDevice::SecondsUntil(
        [] { return PlayerBehavior::MyPlayer() && !SceneLoadBar::instance->object.IsActive(); });
  });
  return seconds - 1;
}
