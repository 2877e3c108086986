/*
 * Runs the theft of blocks between two teams. A touch reported by SkyFlag or SkyFlagDropZone
 * becomes a request to the master, who checks it in TakeBlock or DeliverBlock. Who carries what
 * reaches the other games through WriteState and ReadState, and ShowCarriers turns each change
 * into events, messages and pointers. The roads are not sent: each game builds them in FollowScore
 * from the victory points of the team. Teams index _sides through Of, so NetTeam::none must not
 * get there.
 */
#include "modes/skyblock/SkyBlockController.h"

#include <algorithm>

#include "combatants/player/PlayerBehavior.h"
#include "engine/core/content/Describe.h"
#include "engine/network/NetView.h"
#include "engine/network/Room.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "foundation/languages/ScriptLocalization.h"
#include "hud/markers/PointerController.h"
#include "hud/markers/PointerPanel.h"
#include "hud/messages/GameplayNotificationController.h"
#include "match/GameController.h"
#include "match/deathmatch/LocalRound.h"
#include "match/deathmatch/TDMManager.h"
#include "match/deathmatch/TeamExtensions.h"
#include "match/objectives/VictoryPointManager.h"
#include "match/rounds/GameModeControllerBase.h"
#include "match/rounds/RoomTimer.h"
#include "modes/skyblock/SkyBlockStatistics.h"
#include "modes/skyblock/SkyFlag.h"

DESCRIBE(SkyBlockController, Component) {
  FIELD(roadRed).Required();
  FIELD(roadBlue).Required();
  FIELD(redThings);
  FIELD(blueThings);
  FIELD(redColor);
  FIELD(blueColor);
  // The number is the position of the argument that names the player: the second in TakeBlock, the
  // first in DeliverBlock.
  REMOTE(TakeBlock, From::PlayerIn(1));
  REMOTE(DeliverBlock, From::PlayerIn(0));
  REMOTE(CaptureEnemyFlag, From::Master);
}

thread_local Ref<SkyBlockController> SkyBlockController::instance;
thread_local Event<NetTeam, bool> SkyBlockController::OnSwitchFlag;

namespace {

constexpr NetTeam bothTeams[] = {NetTeam::red, NetTeam::blue};

// Of subtracts 1 from the team to index two sides, so none, or a stray value from the network, has
// to be stopped by this before it gets there.
bool IsTeam(NetTeam team) { return std::ranges::count(bothTeams, team) > 0; }
NetTeam MyColour() { return TeamExtensions::ColourOf(TDMManager::MyTeam()); }

Ref<PlayerBehavior> FindPlayer(int number) {
  return GameController::instance ? GameController::instance->FindPlayer(number) : nullptr;
}

/// So near that he can have touched it, wherever his own game had him by then.
bool IsNear(const PlayerBehavior& player, const Component& place) {
  constexpr float reach = 8;
  return Distance(player.object.Position(), place.object.Position()) < reach;
}

template <typename Thing>
Ref<Thing> ThingOf(const std::vector<Ref<Thing>>& things, NetTeam team) {
  // Empty references are passed over. The first place of that team counts, and null comes back if
  // it has none.
  const auto found =
      std::ranges::find_if(things, [&](const Ref<Thing>& thing) { return thing && thing->team == team; });
  return found == things.end() ? nullptr : *found;
}

}  // namespace

void SkyBlockController::Wake() {
  instance = this;
  if (const Ref<NetView> view = object.Find<NetView>()) view->streamed.push_back(this);
  SkyFlag::OnFlagCollision.Add(this, &SkyBlockController::OnFlagCollision);
  SkyFlagDropZone::OnDropZoneCollision.Add(this, &SkyBlockController::OnDropZoneCollision);
  GameModeControllerBase::OnEndRound.Add(this, &SkyBlockController::Reset);
  PlayerBehavior::OnDead.Add(this, [this](PlayerBehavior& dead) {
    // The place of death is noted in the thief's way; ReturnBlocks sees that it is set and takes
    // the block from him. Most deaths happen without a block, and none has no side to write to,
    // hence the check.
    if (const NetTeam block = BlockOf(dead.ownerId()); IsTeam(block))
      Of(block).way.dropped = {dead.object.Position(), dead.object.Rotation()};
  });
}

void SkyBlockController::Update() {
  // This comes before ShowCarriers, so that the master's own player sees a lost block go back in
  // the same frame.
  if (Room::IsMaster()) ReturnBlocks();
  ShowCarriers();
  for (const NetTeam team : bothTeams) FollowScore(team);
}

void SkyBlockController::Reset() {
  // Carriers and roads are cleared here, but not the points: the next Update builds each road
  // again to whatever VictoryPointManager still holds.
  for (const NetTeam team : bothTeams) {
    TearDown(team);
    Of(team).carrier = 0;
  }
  leaderTeam = NetTeam::none;
  if (const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer()) me->SwitchFlag(false);
  SkyBlockStatistics::ResetStatitics();
}

// --- Roads ---

const std::vector<Ref<SceneObject>>& SkyBlockController::RoadOf(NetTeam team) const {
  return team == NetTeam::red ? roadRed : roadBlue;
}

// The index is that of the last standing block and starts at -1, so an empty road counts 0 and
// index 2 means 3 blocks.
int SkyBlockController::GetCountBlocks(NetTeam team) const { return Of(team).index + 1; }

// The share of the road that stands, from 0 to 1: 3 blocks of 12 give 0.25.
float SkyBlockController::GetScore(NetTeam team) const {
  return static_cast<float>(GetCountBlocks(team)) / static_cast<float>(RoadOf(team).size());
}

bool SkyBlockController::GetRoadState(NetTeam team) const { return GetCountBlocks(team) == std::ssize(RoadOf(team)); }

void SkyBlockController::IncreaseScore(NetTeam team, int val) {
  if (val < 0 || GetRoadState(team)) return;
  // Blocks beyond the end of the road are dropped. With a road of 10, index 7 and val 5, blocks 8
  // and 9 appear and the other three are lost.
  for (; val > 0 && !GetRoadState(team); --val) RoadOf(team)[++Of(team).index]->SetActive(true);
  const int red = Of(NetTeam::red).index, blue = Of(NetTeam::blue).index;
  // A tie leaves leaderTeam as it was, so the team that was ahead before still counts as leading.
  if (red != blue) leaderTeam = red > blue ? NetTeam::red : NetTeam::blue;
}

void SkyBlockController::TearDown(NetTeam team) {
  Of(team).index = -1;
  for (const Ref<SceneObject>& block : RoadOf(team)) block->SetActive(false);
}

/// Which all games know alike, also one that has just come.
void SkyBlockController::FollowScore(NetTeam team) {
  const int points = VictoryPointManager::Instance().GetVictoryPoint(MatchTeam{TeamExtensions::TeamOf(team)});
  // Roads only grow in IncreaseScore, so fewer points mean starting over: with 5 blocks and 2
  // points the road is emptied, and the count, read again below, is 0, so 2 are built.
  if (points < GetCountBlocks(team)) TearDown(team);
  IncreaseScore(team, points - GetCountBlocks(team));
}

// --- Stealing a block ---

bool SkyBlockController::hasFlag() const { return BlockOf(NetPlayer::Me().Number()) != NetTeam::none; }

// A carrier of 0 means that nobody has the block, so player 0 is ruled out; otherwise he would
// seem to carry each block that stands in its place.
NetTeam SkyBlockController::BlockOf(int player) const {
  for (const NetTeam team : bothTeams)
    if (player != 0 && Of(team).carrier == player) return team;
  return NetTeam::none;
}

/// One who has died may have taken it once more since then.
void SkyBlockController::SetCarrier(NetTeam ofBlock, int player, double since) {
  Side& side = Of(ofBlock);
  // The carrier is set even when this returns early. The same player with another start time is a
  // new theft, and his way has to begin anew.
  if (std::exchange(side.carrier, player) == player && side.way.since == since) return;
  const Ref<SkyFlag> block = ThingOf(flags, ofBlock);
  // The way starts at the block and not at the thief, since DeliverBlock later asks whether he can
  // have come from there to his zone in the time.
  side.way = {block ? block->object.Position() : Vector3::Zero, since};
}

void SkyBlockController::OnFlagCollision(NetTeam team) {
  // This is a request and changes nothing here: the block disappears once the master's decision
  // comes back. A player without a team asks for nothing.
  if (MyColour() != NetTeam::none && MyColour() != team)
    object.Find<NetView>()->Call("TakeBlock", To::Master, team, NetPlayer::Me().Number());
}

void SkyBlockController::OnDropZoneCollision(NetTeam team) {
  if (MyColour() == team && hasFlag())
    object.Find<NetView>()->Call("DeliverBlock", To::Master, NetPlayer::Me().Number());
}

void SkyBlockController::TakeBlock(NetTeam team, int player) {
  // IsTeam has to stand before Of, which would index outside _sides with a wrong team. The first
  // thief wins, and nobody carries two blocks at once.
  if (!Room::IsMaster() || !IsTeam(team) || Of(team).carrier != 0 || BlockOf(player) != NetTeam::none) return;
  const Ref<PlayerBehavior> thief = FindPlayer(player);
  const Ref<SkyFlag> block = ThingOf(flags, team);
  if (!thief || !block || !IsNear(*thief, *block)) return;
  SetCarrier(team, player, Network::Time());
  // The checks above leave out the round, his death and his side; ReturnBlocks knows those rules
  // and frees the block again at once, before anybody is told.
  ReturnBlocks();  // if he may not
}

void SkyBlockController::DeliverBlock(int player) {
  if (!Room::IsMaster()) return;
  // Clears whoever may no longer carry, so BlockOf gives none for the dead and the late. It also
  // drops a carrier whose character is gone, and that is why FindPlayer can be dereferenced below
  // without a check.
  ReturnBlocks();
  const NetTeam block = BlockOf(player);
  if (block == NetTeam::none) return;
  // ReturnBlocks leaves no carrier on the side of his own block, so the deliverer belongs to the
  // other team.
  const NetTeam team = block == NetTeam::red ? NetTeam::blue : NetTeam::red;
  const Ref<SkyFlagDropZone> zone = ThingOf(dropZones, team);
  const PlayerBehavior& thief = *FindPlayer(player);
  if (!zone || !IsNear(thief, *zone) || !Of(block).way.CanHaveReached(zone->object.Position())) return;
  // Freed before the points are given: a repeated request, which the drop zone sends while he
  // stands there, finds no block and scores nothing.
  Of(block).carrier = 0;
  // One point goes to the team, which makes its road longer through FollowScore, and one to the
  // thief, for his own score in SkyBlockGameMode::PointsOf.
  for (const Participant& winner : {Participant(MatchTeam{TeamExtensions::TeamOf(team)}), Participant(thief)})
    VictoryPointManager::Instance().AddVictoryPoint(winner, 1);
  object.Find<NetView>()->Call("CaptureEnemyFlag", To::All, player);
}

// Runs in each game of the room, so all count the delivery, but the achievement goes to the
// deliverer alone.
void SkyBlockController::CaptureEnemyFlag(int player) {
  ++SkyBlockStatistics::blocksStacked;
  if (player == NetPlayer::Me().Number()) LocalRound::Achieve("SkyBlock");
}

/// Who dies, leaves or changes sides loses what he carries, and so does who keeps it from his own.
void SkyBlockController::ReturnBlocks() {
  for (const NetTeam team : bothTeams) {
    const Ref<PlayerBehavior> thief = Of(team).carrier ? FindPlayer(Of(team).carrier) : nullptr;
    // None stands both for a thief who is gone and for one who has no team yet; either way he
    // loses the block below.
    const NetTeam his = thief ? TeamExtensions::ColourOf(thief->localTeam()) : NetTeam::none;
    const Carrying& way = Of(team).way;
    const bool mayCarry = RoomTimer::IsRoundRunning() && thief && !thief->HasDied() && !way.dropped && !way.IsTooLong();
    if (!mayCarry || his == NetTeam::none || his == team) Of(team).carrier = 0;
  }
}

void SkyBlockController::WriteState(StateWriter& state) {
  // The order is a contract with ReadState: for each side first the carrier, then the time of the
  // theft.
  for (const Side& side : _sides) state.Write(side.carrier, side.way.since);
}

void SkyBlockController::ReadState(StateReader& state) {
  for (const NetTeam team : bothTeams) {
    // Read in a statement of its own, because the order in which arguments are evaluated is not
    // fixed and the carrier comes first in the stream.
    const int carrier = state.Read<int>();
    // A theft cannot be later than the message that tells of it, so a later time is cut to that of
    // the message.
    SetCarrier(team, carrier, std::min(state.Time(), state.Read<double>()));
  }
}

// --- What the player here sees ---

void SkyBlockController::ShowCarriers() {
  bool hasChanged = false;
  for (const NetTeam team : bothTeams) {
    Side& side = Of(team);
    // Comparing with what was last shown catches each change, whether it came from the network,
    // the master's decision or Reset. The exchange also marks it as shown, so it is told once.
    if (std::exchange(side.shownCarrier, side.carrier) == side.carrier) continue;
    hasChanged = true;
    OnSwitchFlag(team, side.carrier == 0);
    if (side.carrier == 0) continue;
    ++SkyBlockStatistics::blocksPickedUp;
    if (team == MyColour() && GameplayNotificationController::instance)
      GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get("SkyBlocks/Stolen"), 99,
                                                                   TypeOfNotification::Default, false);
  }
  // Done every frame and not just on a change, so that a character who appears later also gets the
  // right state.
  for (const Ref<PlayerBehavior>& player : GameController::Players())
    player->ShowFlag(BlockOf(player->ownerId()) != NetTeam::none);
  if (!hasChanged) return;
  InitPointer();
  if (hasFlag()) ShowDropFlagNotification();
}

void SkyBlockController::InitPointer() {
  const Ref<PointerController> pointers = PointerController::instance;
  if (!pointers) return;
  // Both old pointers go first, since the target may have changed or vanished; the members are
  // emptied so that none is removed twice.
  pointers->RemovePointer(std::exchange(pointer, nullptr));
  pointers->RemovePointer(std::exchange(_thief, nullptr));
  const NetTeam mine = MyColour();
  if (mine == NetTeam::none) return;
  const NetTeam theirs = mine == NetTeam::red ? NetTeam::blue : NetTeam::red;
  const auto add = [&](const Ref<SceneObject>& target, const char* icon, const Color& color) {
    return pointers->AddPointer(target, {.iconSpriteName = icon, .multiplePointersOnTarget = true, .color = color});
  };
  const Ref<SkyFlag> block = ThingOf(flags, theirs);
  const Ref<SkyFlagDropZone> home = ThingOf(dropZones, mine);
  // With a block in hand he is led home, otherwise to the enemy's block. While a teammate carries
  // that block there is nothing to fetch, and no pointer is set.
  if (hasFlag() && home) pointer = add(home->object, "home", blueColor);
  else if (Of(theirs).carrier == 0 && block) pointer = add(block->object, "SkyBlock", redColor);
  if (const Ref<PlayerBehavior> thief = FindPlayer(Of(mine).carrier))
    _thief = add(thief->object, "SkyBlock", blueColor);
}

void SkyBlockController::UpdateColors() {
  for (const NetTeam team : bothTeams) {
    const Color& color = team == MyColour() ? blueColor : redColor;
    // A copy, because the blocks of the road are added to it below and the member must not grow
    // with each call.
    std::vector<Ref<SceneObject>> things = team == NetTeam::red ? redThings : blueThings;
    std::ranges::copy(RoadOf(team), std::back_inserter(things));
    for (const Ref<SceneObject>& thing : things)
      for (const Ref<MeshRenderer>& part : thing->FindAllBelow<MeshRenderer>(Among::All))
        part->tint = color.WithAlpha(part->tint.a);
  }
  // Which block is the enemy's depends on the player's team just as the colours do, so the
  // pointers are set anew as well.
  InitPointer();
}

static void Tell(int& timesLeft, const char* term) {
  // Without a place to show it the hint is not used up, and timesLeft stays for a later call.
  if (timesLeft < 1 || !GameplayNotificationController::instance) return;
  --timesLeft;
  GameplayNotificationController::instance->AddTopNotification(ScriptLocalization::Get(term), 99,
                                                               TypeOfNotification::Default);
}

void SkyBlockController::ShowCaptureFlagNotification() {
  Tell(_countCaptureNotification, "Game_Common/sm_SkyBlock_takeBlock");
}

void SkyBlockController::ShowDropFlagNotification() {
  Tell(_countDropNotification, "Game_Common/sm_SkyBlock_returnBlock");
}
