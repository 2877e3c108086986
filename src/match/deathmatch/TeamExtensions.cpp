/*
 * Holds the rules by which score lists are ordered, and builds the rows they share. RankPlayers
 * copies the match's players, filters the copy and sorts it with one of the comparisons; RowOf
 * then turns a player into a row. A second group does the same for members of the room, who are
 * known only by their network properties. The comparisons go from the main criterion to the
 * tie-breakers and stop at the first difference.
 */
#include "match/deathmatch/TeamExtensions.h"

#include <algorithm>
#include <tuple>

#include "combatants/player/PlayerBehavior.h"
#include "engine/network/Room.h"
#include "foundation/ZAVUtils.h"
#include "foundation/widgets/RAVLOColors.h"
#include "lobby/profile/PlayerProfile.h"
#include "match/GameController.h"
#include "match/deathmatch/TDMManager.h"
#include "modes/flags/ZAVFlagManager.h"
#include "net/properties/PlayerPropsKeys.h"
#include "social/friends/FriendsController.h"

namespace {

// Gives -1 for 7 and 3, 1 for 3 and 7, and 0 for equal values. It compares instead of subtracting,
// so large values cannot overflow.
template <typename T>
int HigherFirst(T a, T b) {
  return (a < b) - (a > b);
}

bool IsFriendOfMine(const PlayerBehavior& player) {
  const Ref<FriendsController>& friends = FriendsController::instance;
  return friends && std::ranges::count(friends->FriendsIds, player.props->playerId) > 0;
}

}  // namespace

// --- Characters ---

int TeamExtensions::SortPlayersByRoundScore(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b) {
  if (const int order = HigherFirst(a->RoundScore(), b->RoundScore())) return order;
  if (a->isMine() || b->isMine()) return a->isMine() ? -1 : 1;
  if (IsFriendOfMine(*a) || IsFriendOfMine(*b)) return IsFriendOfMine(*a) ? -1 : 1;
  return CompareNames(a->nick(), b->nick());
}

int TeamExtensions::SortPlayersByPoints(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b) {
  const int order = HigherFirst(a->Points(), b->Points());
  // Turned round, as fewer deaths are better: 2 against 5 gives 1, and the minus makes it -1, so
  // the first stays ahead.
  return order ? order : -HigherFirst(a->DeathCount, b->DeathCount);
}

int TeamExtensions::SortPlayersByResult(const Ref<PlayerBehavior>& a, const Ref<PlayerBehavior>& b) {
  const auto key = [](const PlayerBehavior& player) {
    // In teams the points are the same for everyone here, so the round score decides first.
    const int points = TDMManager::isTeamGameType() ? 0 : GameController::instance->CurrentGameMode().PointsOf(player);
    // Smaller tuples come first, hence the minus on what should be high. With equal points and
    // score, 2 deaths come before 4. The owner's id settles the rest, so that the order does not
    // depend on who is looking.
    return std::tuple(-points, -player.RoundScore(), player.DeathCount, player.ownerId());
  };
  const auto first = key(*a), second = key(*b);
  return (first > second) - (first < second);
}

std::vector<Ref<PlayerBehavior>> TeamExtensions::RankPlayers(const DefaultGameMode::PlayerFilter& filter,
                                                             int (*order)(const Ref<PlayerBehavior>&,
                                                                          const Ref<PlayerBehavior>&)) {
  std::vector<Ref<PlayerBehavior>> players = GameController::Players();
  // Works on a copy, so the match's list keeps those who are dropped here.
  if (filter) std::erase_if(players, [&](const Ref<PlayerBehavior>& player) { return !filter(*player); });
  ZAVUtils::BubbleSort(players, order);
  // A filtered list must not be stored, or the match would lose the players left out of it.
  if (!filter) GameController::instance->listPlayers = players;
  return players;
}

PlayerInfoPanelParams TeamExtensions::RowOf(const PlayerBehavior& player, int place, int points) {
  // The name is a placeholder that stays if the owner is no longer in the room, or has no nickname
  // set.
  PlayerInfoPanelParams row{
      .place = place, .name = "Empty name in Props", .state1 = ToText(player.RoundScore()), .state2 = ToText(points)};
  if (&player == PlayerBehavior::MyPlayer().Get())
    row.textColor = RAVLOColors::Get("Player_Info_Panel_My_Player_Color");
  if (const Ref<NetPlayer> owner = Room::Player(player.ownerId())) {
    row.name = PlayerProfile::ReceivedName(owner->Get(PlayerPropsKeys::nickname, row.name));
    row.playerId = owner->Get(PlayerPropsKeys::playerId, "");
    row.netOwnerId = owner->Number();
  }
  return row;
}

// --- Members of the room ---

int TeamExtensions::SortNetPlayersForTDM(const Ref<NetPlayer>& a, const Ref<NetPlayer>& b) {
  if (const int order = HigherFirst(a->Get<int>("score"), b->Get<int>("score"))) return order;
  if (a->IsMe() || b->IsMe()) return a->IsMe() ? -1 : 1;
  return CompareNames(a->Get(PlayerPropsKeys::nickname, ""), b->Get(PlayerPropsKeys::nickname, ""));
}

int TeamExtensions::SortNetPlayerForCaptureTheFlag(const Ref<NetPlayer>& a, const Ref<NetPlayer>& b) {
  const Ref<ZAVFlagManager>& flag = ZAVFlagManager::instance;
  // Without a flag manager this is a tie, and the order for team matches decides.
  const int order = flag ? HigherFirst(flag->GetPlayerScore(a->Number()), flag->GetPlayerScore(b->Number())) : 0;
  return order ? order : SortNetPlayersForTDM(a, b);
}

const std::vector<Ref<NetPlayer>>& TeamExtensions::SortedTeam(const NetPlayer& player) {
  std::vector<Ref<NetPlayer>>& team = Room::Team(player.Team());
  // Sorts the room's own list in place, and the result refers to that list. Whoever holds it sees
  // later changes too.
  ZAVUtils::BubbleSort(team, SortNetPlayerForCaptureTheFlag);
  return team;
}

bool TeamExtensions::IsTeammate(const Ref<NetPlayer>& player, const Ref<NetPlayer>& mate) {
  // Two players without a team are not mates, though their teams are equal. An empty reference
  // counts as having no team.
  return GetTeam(player) != NetTeam::none && GetTeam(player) == GetTeam(mate);
}
