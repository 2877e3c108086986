/*
 * Groups waiting players into matches, and picks rooms from the room list for a searching player.
 * Distributor and DistributorParty draw a map, fill a room in order of waiting time and hand it to
 * CloseRoom, which settles who may create it and when. The choice of a room goes through Suits,
 * and for open matches through IsOpenMatch as well. Nothing is joined or created here: callers get
 * an assignment or the name of a room. What lasts between calls is the developers' match size and
 * the two failure counts.
 */
#include "net/matchmaking/MatchmakingDistributor.h"

#include <algorithm>
#include <functional>
#include <set>
#include <utility>

#include "backend/config/JSONManager.h"
#include "engine/network/NetProperties.h"
#include "engine/network/Network.h"
#include "engine/text/Text.h"
#include "foundation/TypeGame.h"
#include "foundation/storage/ZAVStorage.h"
#include "net/maps/ManagerPVPLevels.h"
#include "net/maps/MatchSettings.h"
#include "progression/levels/LevelManager.h"

namespace {

constexpr StoredValue<int> badCreations{"KEY_COUNT_CREATE_ROOM"}, badDistributions{"KEY_COUNT_DISTRIBUTOR"};

thread_local std::optional<int> devCountInGame;

// A developers' number replaces the usual one in both distributors; 0 or less counts as 1.
int CountInGame(int usual) { return std::max(devCountInGame.value_or(usual), 1); }

Ref<MatchSettings> MapOf(const RoomInfoCreate& room) {
  return ManagerPVPLevels::instance->GetMatchSettings(room.typeGame, room.nameScene);
}

RoomInfoCreate DrawRoom(TypeGame mode, int boiler) {
  return {"", mode, ManagerPVPLevels::instance->GetRandomSceneWithBoiler(mode, boiler)};
}

RoomInfoCreate DrawRoyale() {
  return {"", TypeGame::Brawlfields, ManagerPVPLevels::instance->GetRandomScene(TypeGame::Brawlfields)};
}

// Must run before the first player is added, since a room with players keeps its name.
void NameAfter(RoomInfoCreate& room, const RoomInfoPlayer& player) {
  if (room.listPlayerInfo.empty()) room.roomName = Join(player.idPlayer, Network::Time());
}

/// Their friends follow them into the match.
int CountWithMates(const MatchmakingDistributor::Players& players) {
  // A set, because a mate who waits here himself turns up twice: A with the party B, C and B with
  // the party A, C are 3 people, not 6.
  std::set<std::string> people;
  for (const RoomInfoPlayer& player : players) {
    people.insert(player.idPlayer);
    people.insert(player.listIdPlayersInParty.begin(), player.listIdPlayersInParty.end());
  }
  return static_cast<int>(people.size());
}

/// The most reliable player has nine seconds to create it; then it is the last one's turn.
void CloseRoom(RoomInfoCreate room, RoomCreate& assignment) {
  // Callers may pass a room that nobody has entered yet; it is dropped.
  if (room.listPlayerInfo.empty()) return;
  // Stable, so players with equally few failures keep their order. IsCreator later compares
  // neighbours in this list, so the order must survive.
  std::ranges::stable_sort(room.listPlayerInfo, {}, &RoomInfoPlayer::countBadCreakeRoom);
  const int now = JSONManager::Instance().GetServerTime();
  // The first player gets the later time here too, so his own has to be set after the loop.
  for (RoomInfoPlayer& player : room.listPlayerInfo) player.timeCreateRoom = now + 9;
  room.listPlayerInfo.front().timeCreateRoom = now;
  assignment.listRooms.push_back(std::move(room));
}

PriorityRoom KindOf(const RoomEntry& room) { return room.properties.Get<PriorityRoom>(MatchmakingKeys::PRIORITY_KEY); }

TypeGame ModeOf(const RoomEntry& room) { return room.properties.Get<TypeGame>("TypeGame"); }

bool Suits(const RoomEntry& room, const RoomWish& wish) {
  // The strict comparison keeps a place for himself: with 8 places and 2 mates to come, 5 players
  // still leave room (7 < 8), 6 do not. A maximum of 0 means no limit.
  const bool hasPlaces = room.maxPlayers == 0 || room.playerCount + wish.matesToCome < room.maxPlayers;
  return hasPlaces && room.name != wish.aloneIn &&
         (!wish.boiler || room.properties.Get<int>(MatchmakingKeys::BOILER) == wish.boiler) &&
         room.properties.Get<bool>(MatchmakingKeys::IN_PARTY) == wish.inParty;
}

/// Its maker wrote down whatever he liked.
bool IsOpenMatch(const RoomEntry& room) {
  return KindOf(room) == PriorityRoom::OpenRoom && !room.properties.Get<bool>("EndBrawlfield") &&
         room.properties.Get<int>("C4") <= LevelManager::CurrentLevel() &&
         ManagerPVPLevels::instance->GetMatchSettings(ModeOf(room), room.properties.Get("NameLevel", ""));
}

/// For who is alone in one. Empty where that is hidden, or somebody is on his way to him.
std::string FullestMatch(const std::vector<RoomEntry>& rooms, const RoomWish& wish,
                         const std::function<bool(const RoomEntry&, const RoomEntry& mine)>& isWanted) {
  const auto mine = std::ranges::find(rooms, wish.aloneIn, &RoomEntry::name);
  // His mates do not count as company: with one of them here, 2 players pass and a third ends the
  // search.
  if (mine == rooms.end() || mine->playerCount > 1 + wish.matesHere) return "";
  const RoomEntry* best = nullptr;
  // Suits rules out his own room. Of equally full ones the first in the list wins, as only a
  // larger count replaces the best.
  for (const RoomEntry& room : rooms)
    if (Suits(room, wish) && IsOpenMatch(room) && isWanted(room, *mine) &&
        (!best || room.playerCount > best->playerCount))
      best = &room;
  return best ? best->name : "";
}

std::optional<RoomCreate> UnlessEmpty(RoomCreate assignment) {
  return assignment.listRooms.empty() ? std::nullopt : std::optional(std::move(assignment));
}

}  // namespace

std::optional<RoomCreate> MatchmakingDistributor::Distributor(Players listPlayers, std::optional<int> boiler) {
  constexpr int bandOfAllModes = 2;
  const int band = boiler.value_or(0), count = CountWithMates(listPlayers);
  const auto anyMode = [band] { return ManagerPVPLevels::instance->GetRandomMode(band); };
  // A given band other than 2 gets TDM for its first room and a drawn mode for later ones. Without
  // a band, the draws use band 0.
  RoomInfoCreate room = DrawRoom(boiler && band != bandOfAllModes ? TypeGame::TDM : anyMode(), band);
  const Ref<MatchSettings> firstMap = MapOf(room);
  if (!firstMap) return std::nullopt;
  // Too few people get the size of a full match, which they cannot reach, so no room closes and
  // the result is none. With a minimum of 4, a maximum of 10 and no developers' number, 3 single
  // players give 10, 6 give 6, and 13 give 10 with 3 left over.
  const int size =
      CountInGame(count >= firstMap->minPlayer ? std::min(count, firstMap->maxPlayer) : firstMap->maxPlayer);

  std::ranges::stable_sort(listPlayers, {}, &RoomInfoPlayer::timeConnectToRoom);
  RoomCreate assignment;
  for (const RoomInfoPlayer& player : listPlayers) {
    NameAfter(room, player);
    room.listPlayerInfo.push_back(player);
    // Mates count though they are not listed: at a size of 4, a player with two mates and one
    // without any fill the room.
    if (CountWithMates(room.listPlayerInfo) < size) continue;
    CloseRoom(std::exchange(room, DrawRoom(anyMode(), band)), assignment);
    if (!MapOf(room)) break;  // the others wait for the next draw
  }
  // A room that is still filling is dropped, and its players appear nowhere in the assignment.
  return UnlessEmpty(std::move(assignment));
}

std::optional<RoomCreate> MatchmakingDistributor::DistributorParty(Players listPlayers) {
  RoomInfoCreate room = DrawRoyale();
  // Worked out anew at each use, since another draw may bring a map with another maximum.
  const auto size = [&] { return CountInGame(MapOf(room)->maxPlayer); };
  // The map is tested first because size() reads from it.
  if (!MapOf(room) || std::ssize(listPlayers) < size()) return std::nullopt;

  std::ranges::stable_sort(listPlayers, {}, &RoomInfoPlayer::timeConnectToRoom);
  RoomCreate assignment;
  std::set<std::string> placed;
  for (const RoomInfoPlayer& player : listPlayers) {
    // Closes the room before a party that might not fit, so that it is not split. At a size of 4,
    // 2 listed players and 2 party ids reach 4: the room closes with 2, and the party starts the
    // next.
    if (std::ssize(player.listIdPlayersInParty) + std::ssize(room.listPlayerInfo) >= size())
      CloseRoom(std::exchange(room, DrawRoyale()), assignment);
    // He may have come in as somebody's mate. Marking him before the loop also keeps him from
    // being added twice if his party list names him.
    if (!placed.insert(player.idPlayer).second) continue;
    NameAfter(room, player);
    for (const std::string& id : player.listIdPlayersInParty) {
      const auto mate = std::ranges::find(listPlayers, id, &RoomInfoPlayer::idPlayer);
      // Mates who do not wait here are passed over, without being marked as placed.
      if (mate != listPlayers.end() && placed.insert(id).second) room.listPlayerInfo.push_back(*mate);
    }
    room.listPlayerInfo.push_back(player);
  }
  // The last room has to be full, or its players are left out.
  if (std::ssize(room.listPlayerInfo) >= size()) CloseRoom(room, assignment);
  return UnlessEmpty(std::move(assignment));
}

std::string MatchmakingDistributor::ConnectToRoom(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish) {
  std::string waitingRoom;
  bool isOlder = true;
  for (const RoomEntry& room : roomsInfo) {
    // Has to come before Suits, which rejects his own room and would skip this line.
    if (room.name == wish.aloneIn) isOlder = false;
    if (!Suits(room, wish)) continue;
    // An open match ends the search wherever it stands in the list; a waiting room is only
    // remembered, as a match may still follow.
    if (IsOpenMatch(room) && ManagerPVPLevels::instance->IsDrawn(ModeOf(room))) return room.name;
    // Of two people alone in the first and second room, the second goes to the first, who stays.
    // Without isOlder they would swap places.
    if (KindOf(room) == PriorityRoom::Dumb && isOlder && waitingRoom.empty()) waitingRoom = room.name;
  }
  return waitingRoom;
}

std::string MatchmakingDistributor::FindCompany(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish) {
  return FullestMatch(roomsInfo, wish, [](const RoomEntry& room, const RoomEntry& mine) {
    const bool isFreePlay = ModeOf(room) == TypeGame::normal;   // for which one chooses a place
    const bool isFuller = room.playerCount > mine.playerCount;  // friends may have followed him there
    // At equal counts the room listed earlier wins, so two lonely players do not both move. The
    // addresses give that order only because both rooms are elements of the same vector.
    return ModeOf(room) == ModeOf(mine) && (isFuller || (room.playerCount == mine.playerCount && &room < &mine)) &&
           (!isFreePlay || room.properties.Get("NameLevel", "") == mine.properties.Get("NameLevel", ""));
  });
}

std::string MatchmakingDistributor::FindOtherMode(const std::vector<RoomEntry>& roomsInfo, const RoomWish& wish) {
  // His own count plays no part, so even a match with fewer players will do.
  return FullestMatch(roomsInfo, wish, [](const RoomEntry& room, const RoomEntry& mine) {
    return ModeOf(room) != ModeOf(mine) && ManagerPVPLevels::instance->IsDrawn(ModeOf(room));
  });
}

std::optional<int> MatchmakingDistributor::BoilerToAskFor(const std::vector<RoomEntry>& roomsInfo, int boiler,
                                                          double secondsAlone) {
  constexpr int many = 20;
  constexpr double patience = 15;
  int players = 0;
  for (const RoomEntry& room : roomsInfo) players += room.playerCount;
  // With 20 players the band holds up to and including 15 seconds alone; with 19 it is dropped at
  // once.
  return players < many || secondsAlone > patience ? std::nullopt : std::optional(boiler);
}

// Acts on the calling thread only, since the number is thread_local.
void MatchmakingDistributor::MinCountPlayers(int countPlayers) { devCountInGame = countPlayers; }
void MatchmakingDistributor::RemoveDev() { devCountInGame.reset(); }

// --- The counts ---

int MatchMakingMasterStatistic::GetBadCreateRoomStatistic() { return badCreations; }
void MatchMakingMasterStatistic::IncrementCreateRoomStatistic() { badCreations = badCreations + 1; }
// Stops at 0, so that successes cannot be saved up against later failures.
void MatchMakingMasterStatistic::DecrementCreateRoomStatistic() { badCreations = std::max(badCreations - 1, 0); }

int MatchMakingMasterStatistic::GetBadDistributorStatistic() { return badDistributions; }
void MatchMakingMasterStatistic::IncrementDistributorStatistic() { badDistributions = badDistributions + 1; }
void MatchMakingMasterStatistic::DecrementDistributorStatistic() {
  badDistributions = std::max(badDistributions - 1, 0);
}
