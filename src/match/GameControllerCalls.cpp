/*
 * Carries chat lines, the winner's name, the start of the timer and burning zones between the
 * players. Most calls come as a pair: one sends, and the other carries it out on each receiving
 * side. The second can also be called directly, with an empty CallInfo, and then takes its
 * arguments as they are. For a call from another player, the name and team are looked up from his
 * number instead of being taken from the message.
 */
#include <algorithm>

#include "buffs/sources/ZoneEffect.h"
#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/languages/FilterBadWorld.h"
#include "foundation/languages/ScriptLocalization.h"
#include "foundation/runtime/PoolManager.h"
#include "foundation/storage/settings.h"
#include "hud/windows/GameInfoWindow.h"
#include "hud/windows/GameTopWindow.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "match/rounds/RoomTimer.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/chat/ChatController.h"
#include "social/chat/ChatInGameUIMessageScroll.h"
#include "social/chat/ChatWindow.h"
#include "social/friends/WrittenByOthers.h"

namespace {

std::string NameOfSender(const CallInfo& info) {
  // He may have left the room by now; his name is then taken as empty.
  const Ref<NetPlayer> sender = Room::Player(info.sender);
  return PlayerProfile::ReceivedName(sender ? sender->Get(PlayerPropsKeys::nickname, "") : "");
}

// False for a direct call, which has no info, and for one's own call that came back through the
// network.
bool IsFromAnother(const CallInfo& info) { return info && info.sender != NetPlayer::Me().Number(); }

/// His game may have cleaned nothing. A name may hold a colon itself.
std::string UnderTrueName(const std::string& line, const CallInfo& info) {
  const std::string name = NameOfSender(info);
  // The search starts behind the name if the line begins with it. For the name "A: B" and the line
  // "A: B: hi" it starts at 4 and leaves "hi"; from 0 it would leave "B: hi".
  const std::size_t colon = line.find(": ", line.starts_with(name) ? name.size() : 0);
  const std::string words = colon == std::string::npos ? line : line.substr(colon + 2);
  return Join(name, ": ", WrittenByOthers(words, ChatController::maxChars));
}

/// What the game itself tells is marked by these colours.
bool IsNews(std::string_view line) { return line.find("[e56717]") != line.npos || line.find("[417c64]") != line.npos; }

void ShowOnTopBar(const std::string& line, int chatIndex, const CallInfo& info) {
  if (GameTopWindow::instance)
    GameTopWindow::instance->AddAndShowNextMessage(line, chatIndex, IsFromAnother(info) ? info.sender : 0);
}

// Gives the effect on the prefab itself, which is only there to be asked. Null for an unknown pool
// or a prefab without such an effect.
Ref<ZoneEffect> ExampleOfZone(const PoolManager& pools, const std::string& name) {
  const auto pool = std::ranges::find(pools.objSettings, name, &PoolManagerEntry::poolName);
  return pool == pools.objSettings.end() ? nullptr : pool->strongPrefab->Find<ZoneEffect>();
}

}  // namespace

// --- Chat ---

void GameController::addMessageToListOnline(const std::string& msg, int chatIndex, Team team, IdChatType idChat) {
  if (settings::offlineMode()) return;
  // Does not reach the sender; his own line has to be shown by a direct call of addMessageToList.
  object.Find<NetView>()->Call("addMessageToList", To::Others, FilterBadWorld::FilterString(msg), chatIndex, team,
                               idChat);
}

void GameController::addMessageToList(const std::string& msg, int chatIndex, Team team, IdChatType idChat,
                                      const CallInfo& info) {
  if (chatIndex != 0 && chatIndex != 1) return;
  // In a team game nobody reads along before he has a team.
  if (TDMManager::isTeamGameType() && TDMManager::MyTeam() == Team::None) return;
  if (IsFromAnother(info)) {
    const Ref<PlayerBehavior> sender = FindPlayer(info.sender);
    // The team that was sent along is overwritten. Without a character the sender has none, so in
    // a team game his lines to a team are dropped below.
    team = sender ? sender->localTeam() : Team::None;
  }
  if (idChat == IdChatType::myTeam && team != TDMManager::MyTeam()) return;
  const std::string line = IsFromAnother(info) ? UnderTrueName(msg, info) : msg;
  // Index 0 goes to the chat window and the top bar, 1 only to the bar. News is kept out of the
  // window.
  if (chatIndex == 0 && ChatWindow::instance && !IsNews(msg))
    ChatWindow::instance->chatRoom->AddMessageToScroll(line, false, team, idChat);
  ShowOnTopBar(line, chatIndex, info);
}

// --- The winner says so himself ---

void GameController::addMessageWinnerOnline(const std::string& winnerName) {
  // Reaches the caller too, so he needs no direct call to see the message.
  if (!settings::offlineMode()) object.Find<NetView>()->Call("addMessageWinner", To::All, winnerName);
}

void GameController::addMessageWinner(const std::string& winnerName, const CallInfo& info) {
  const std::string name = IsFromAnother(info) ? NameOfSender(info) : winnerName;
  ShowOnTopBar(Fill(ScriptLocalization::Get("Game_PVP_msg/src_PlayerWinner"), {name}), 0, info);
}

// --- The button that starts the timer ---

void GameController::KastilStartTimer() {
  NetView& view = *object.Find<NetView>();
  // Only the owner's copy sends, as RpcKastilStartTimer is taken from the owner alone.
  if (view.IsMine()) view.Call("RpcKastilStartTimer", To::AllKept);
}

void GameController::RpcKastilStartTimer() {
  // Reads the flag and sets it in one step, so a repeated call does nothing until the flag is set
  // to false again.
  if (std::exchange(isKastilBeginChecker, true)) return;
  if (GameInfoWindow::instance) GameInfoWindow::instance->KastilSetActiveButtonTimer(false);
}

// --- Zones ---

void GameController::SetZone(const std::string& zoneName, Vector3 position, const ValueList& additionalParameters) {
  if (RoomTimer::IsOverHere()) return;  // it would burn in the others' next round
  const int ownerID = playerScript ? playerScript->viewId() : -1;
  // Here the zone begins at once and without info; the others get the same arguments by the call
  // after it.
  SetZoneRPC(zoneName, position, ownerID, additionalParameters);
  object.Find<NetView>()->Call("SetZoneRPC", To::Others, zoneName, position, ownerID, additionalParameters);
}

void GameController::SetZoneRPC(const std::string& zoneName, Vector3 position, int ownerID,
                                const ValueList& additionalParameters, const CallInfo& info) {
  const Ref<PoolManager>& pools = PoolManager::instance;
  const Ref<ZoneEffect> example = pools ? ExampleOfZone(*pools, zoneName) : nullptr;
  // A call sent at 100 and handled at 104 begins at 100, so the zone ends for everybody at about
  // the same time. One stamped 106 begins at 104, never in the future.
  const double begun = info ? std::min(info.time, ZoneEffect::Now()) : ZoneEffect::Now();
  if (!example || example->TimeLeft(begun) <= 0) return;  // asked first: an empty pool hands out one that still burns
  const Ref<ZoneEffect> zone = pools->TakeFromPool<ZoneEffect>(zoneName);
  if (!zone) return;
  zone->Set(position, ownerID, additionalParameters);
  zone->begun = begun;
  // A zone that is not active after its setting goes straight back, since it would otherwise be
  // missing from the pool.
  if (!zone->isActive) pools->ReturnToPool(zoneName, zone->object);
}
