/*
 * Exchanges player ids with devices on the local network over UDP and has the backend tell who
 * they belong to. Each Update first reads what has arrived, then requests details for new ids, and
 * then may send the own id. While the player searches by name, ids are still gathered but neither
 * asked about nor answered. Without a socket, sending and receiving do nothing.
 */
#include "social/friends/FindFriendsFromLocalLAN.h"

#include <algorithm>

#include "backend/ZAVServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/content/Describe.h"
#include "engine/text/Json.h"
#include "social/friends/FriendsController.h"
#include "social/screens/FriendsUICategory.h"
#include "social/screens/FriendsUIController.h"

DESCRIBE(FindFriendsFromLocalLAN, Component) { FIELD(periodSendMyInfo); }

thread_local std::vector<std::string> FindFriendsFromLocalLAN::lanPlayerInfo;

namespace {

constexpr uint16_t port = 22054;

// A message is the JSON text ["1234"], in UTF-16 with the lower byte first.

std::string Packed(const std::string& id) {
  std::string bytes;
  // The two characters are appended as a list, because a zero byte would end a C string. An id of
  // 4 digits gives 8 characters and so 16 bytes.
  for (const char letter : WriteJson(Json::array({id}))) bytes += {letter, '\0'};
  return bytes;
}

/// Empty where it holds no id.
std::string IdIn(std::string_view bytes) {
  std::string text;
  // A character beyond one byte becomes '?', and an odd last byte is dropped.
  for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) text += bytes[i + 1] == '\0' ? bytes[i] : '?';
  const std::optional<Json> list = ReadJson(text);
  if (!list || !list->is_array() || list->size() != 1) return {};
  const Json& entry = list->front();
  const std::string id = entry.is_string() ? entry.get<std::string>() : WriteJson(entry);
  // A bare number is accepted like a string. Writing the parsed number out again gives an id one
  // spelling, which the comparisons by text rely on.
  return ZAVServer::TryParseIdPlayer(id) ? ToText(*ReadInt64(id)) : "";
}

bool IsSearchingByName() {
  const Ref<FriendsUIController> window = FriendsUIController::instance;
  return window && window->TabSearch->findWebPlayer;
}

}  // namespace

// --- The way to the others ---

void FindFriendsFromLocalLAN::StartBroadcastingSession() {
  if (objUDPClient) return;
  objUDPClient = LocalNetwork::Open(port);
  // The address is read at each opening, as it may have changed during a pause.
  if (objUDPClient) ipaddress = objUDPClient->Address();
  else Log::Debug("Players nearby are not looked for: UDP port ", port, " cannot be used");
}

void FindFriendsFromLocalLAN::OnPause(bool isPaused) {
  if (isPaused) StopBroadCasting();
  else StartRoutine(StartAfterPause());
}

Routine FindFriendsFromLocalLAN::StartAfterPause() {
  for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
  StartBroadcastingSession();
}

void FindFriendsFromLocalLAN::Update() {
  ReceiveMessages();
  if (IsSearchingByName()) return;
  AskWhoTheyAre();
  const bool isWindowOpen = FriendsUIController::currentTab != FriendUITab::None;
  if (!isWindowOpen && !isGetMessage) return;
  // With a period of 30, a message sent at 40 lets the next one go after 70, however many players
  // are heard in between.
  if (Clock::GameTime() - timeSendMyInfo > periodSendMyInfo) SendMyInfo();
}

// --- Telling ---

void FindFriendsFromLocalLAN::SendMyInfo() {
  isGetMessage = false;
  if (!ZAVServer::TryParseIdPlayer(ZAVServer::idPlayer)) return;
  // The time is noted before the attempt, so a failed one also waits out the period.
  timeSendMyInfo = Clock::GameTime();
  if (!objUDPClient) return;
  try {
    objUDPClient->SendToAll(Packed(ZAVServer::idPlayer));
  } catch (const std::exception& failure) {  // such as without any network; the next try comes by itself
    Log::Debug("Players nearby were not told of this one: ", failure.what());
  }
}

// --- Hearing ---

void FindFriendsFromLocalLAN::ReceiveMessages() {
  // A flood of messages cannot hold up a frame for longer than this many.
  constexpr int mostInFrame = 20;
  for (int i = 0; objUDPClient && i < mostInFrame; ++i) {
    const std::optional<LocalNetwork::Message> message = objUDPClient->Receive();
    if (!message) return;
    Take(*message);
  }
}

void FindFriendsFromLocalLAN::Take(const LocalNetwork::Message& message) {
  const std::string id = IdIn(message.bytes);
  // Its own message comes back to the device, which may have another address by now.
  if (message.bytes.empty() || message.sender == ipaddress || id == ZAVServer::idPlayer) return;
  // Set before the id is judged: a sender already known, or a friend, gets an answer too.
  isGetMessage = true;
  // The count per sender stands last, so it rises just for ids that passed the other checks. The
  // fourth new id of a device is taken, the fifth is not.
  if (id.empty() || lanPlayerInfo.size() >= mostPlayers || std::ranges::count(lanPlayerInfo, id) > 0 ||
      FriendsController::instance->IsFriend(id) || ++idsOfDevice[message.sender] > mostOfDevice)
    return;
  lanPlayerInfo.push_back(id);
  idsForInfo.push_back(id);
}

void FindFriendsFromLocalLAN::AskWhoTheyAre() {
  if (idsForInfo.empty()) return;
  const auto show = [] {
    if (FriendsUIController::instance) FriendsUIController::instance->ReInitSearchTab();
  };
  // The list is emptied as it is handed over, so an id is not requested again in the next frame.
  FriendsController::instance->RequestPlayerInfo(std::exchange(idsForInfo, {}), show, true);
}
