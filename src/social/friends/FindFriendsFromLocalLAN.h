#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/network/LocalNetwork.h"

/// Finds players on the same local network, without the backend: while the friends window is open the device tells the
/// others its player's id, and whoever hears one answers with his own. One for the whole run.
class FindFriendsFromLocalLAN : public Component {
 public:
  /// Ids on the backend of all who were heard and were no friends yet; never fewer. The search tab offers them.
  static thread_local std::vector<std::string> lanPlayerInfo;
  static constexpr std::size_t mostPlayers = 100;  // anybody can make ids up
  static constexpr int mostOfDevice = 4;

  float periodSendMyInfo = 30;  // at least, between two messages

  void StartBroadcastingSession();
  void StopBroadCasting() { objUDPClient = nullptr; }
  void SendMyInfo();

  void Start() override { StartBroadcastingSession(); }
  void Update() override;
  void OnPause(bool isPaused) override;

 private:
  void ReceiveMessages();
  void Take(const LocalNetwork::Message& message);
  void AskWhoTheyAre();
  Routine StartAfterPause();

  std::unique_ptr<LocalNetwork> objUDPClient;  // none while the game is paused
  std::string ipaddress;                       // of this device
  double timeSendMyInfo = 0;
  bool isGetMessage = false;  // somebody was heard since then
  std::map<std::string, int> idsOfDevice;
  std::vector<std::string> idsForInfo;  // of whom the backend has not been asked yet
};
