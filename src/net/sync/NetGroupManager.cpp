/*
 * Gives each player a number for his interest group and listens to the groups of those nearby.
 * AskForIndex asks the master until SendIndexToPlayer brings a number, which is then published as
 * a property. Objects enrol through AddTargets, and FindNearPlayers switches their subscriptions
 * by distance once a second. The counter for the next number travels in the state stream, so a new
 * master can go on from it.
 */
#include "net/sync/NetGroupManager.h"

#include <algorithm>
#include <utility>

#include "combatants/player/PlayerBehavior.h"
#include "controls/camera/TPSCamera.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "foundation/runtime/CoroutineRunner.h"
#include "net/properties/NetPlayerExtentions.h"
#include "net/properties/PlayerPropsKeys.h"
#include "net/sync/CommonTransformNet.h"
#include "net/sync/SubscribeObjectOnGroup.h"

DESCRIBE(NetGroupManager, Component) {
  FIELD(_distanceForSubscription);
  // The first argument must be the caller's own number, and only the master takes the request.
  REMOTE(GetPlayerIndex, From::PlayerIn(0).If([](const CallInfo&, Arguments) { return Room::IsMaster(); }));
  REMOTE(SendIndexToPlayer, From::Master);
}

thread_local Ref<NetGroupManager> NetGroupManager::instance;

namespace {
// Keeps out -1, which means no group yet, and 0, which everybody hears.
bool IsGroupIndex(int index) { return 1 <= index && index <= NetGroupManager::MostGroups; }
}  // namespace

void NetGroupManager::Start() {
  // Has the view call WriteState and ReadState of this component.
  object.Find<NetView>()->streamed.push_back(this);
  // On a small map everybody is near, and nothing should be missed before his group is known.
  Network::SwitchAllGroups(!CommonTransformNet::IsCoarse());
  StartRoutine(AskForIndex());
  StartRoutine(WatchDistances());
}

void NetGroupManager::OnDestroy() {
  // Takes the number back and opens all groups again, so nothing of this level's selection lasts
  // beyond it.
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::netGroupId, -1);
  Network::SwitchAllGroups(true);
}

// --- The own group ---

Routine NetGroupManager::AskForIndex() {
  // Asks again every 2 seconds until a valid number has come, so a lost request or a change of
  // master only costs time. Before the own character exists it merely looks twice a second.
  while (_indexPlayer == -1) {
    if (PlayerBehavior::MyPlayer()) GetPlayerIndex(NetPlayer::Me().Number());
    co_await CoroutineRunner::WaitForSeconds(PlayerBehavior::MyPlayer() ? 2 : 0.5f);
  }
}

// Runs twice: on the asking client it only forwards to the master, and there it hands out the
// number. The counter goes from 1 to MostGroups and then back to 1.
void NetGroupManager::GetPlayerIndex(int idPlayer) {
  NetView& view = *object.Find<NetView>();
  if (!Room::IsMaster()) return view.Call("GetPlayerIndex", To::Master, idPlayer);
  // After hundreds of players they begin anew. Two who share one are only heard together.
  const int index = std::exchange(_indexForNextPlayer, _indexForNextPlayer % MostGroups + 1);
  if (idPlayer == NetPlayer::Me().Number()) SendIndexToPlayer(index);
  else view.Call("SendIndexToPlayer", idPlayer, index);
}

void NetGroupManager::SendIndexToPlayer(int index) {
  if (!IsGroupIndex(index)) return;
  _indexPlayer = index;
  NetPlayerExtentions::UpdateProperty(NetPlayer::Me(), PlayerPropsKeys::netGroupId, index);
  // Offline UpdateProperty drops the value, so it is put straight into the character's fields.
  if (Network::IsOffline() && PlayerBehavior::MyPlayer()) PlayerBehavior::MyPlayer()->props->netGroupId = index;
}

void NetGroupManager::WriteState(StateWriter& state) { state.Write(_indexForNextPlayer); }

void NetGroupManager::ReadState(StateReader& state) {
  // A number outside the range is ignored and the old counter stays.
  if (const int next = state.Read<int>(); IsGroupIndex(next)) _indexForNextPlayer = next;
}

// --- Those of the others ---

void NetGroupManager::AddTargets(SubscribeObjectOnGroup& target) { _listTargets.push_back(target); }

Routine NetGroupManager::WatchDistances() {
  for (;;) {
    FindNearPlayers();
    co_await Seconds(1);
  }
}

void NetGroupManager::FindNearPlayers() {
  const Ref<PlayerBehavior> me = PlayerBehavior::MyPlayer();
  if (!me) return;
  // Someone dead watches through the camera, which may be far from his body, so distances count
  // from there.
  const Vector3 here =
      me->isDead() && TPSCamera::instance ? TPSCamera::instance->object.Position() : me->object.Position();
  std::erase(_listTargets, nullptr);
  // Walks a copy, so the list may change while targets are switched.
  for (const Ref<SubscribeObjectOnGroup>& target : std::vector(_listTargets)) {
    const CommonTransformNet& coarse = *target->GetCommonNet();
    // The larger reach wins: with 100 set here and 250 at the object, its details are heard within
    // 250.
    const float reach = std::max(_distanceForSubscription, static_cast<float>(coarse.Distance()));
    const Ref<PlayerBehavior> player = target->object.Find<PlayerBehavior>();
    const bool isNear = player == me || (player && PlayerBehavior::AreInOneParty(*me, *player)) ||  // he may need help
                        Distance(coarse.position(), here) < reach;
    // Acts only when the state changes, so a target that stays near is not subscribed anew each
    // second.
    if (isNear == target->IsSubscribed()) continue;
    if (isNear) target->SubscribeOn();
    else target->UnsubscribeOn();
  }
}

// A subscription belongs to the group it was made for. Targets whose group has changed are
// released first, and FindNearPlayers then takes up those still near under the new one; without
// the release it would find them subscribed and skip them.
void NetGroupManager::CheckPlayerSubscribe() {
  std::erase(_listTargets, nullptr);
  for (const Ref<SubscribeObjectOnGroup>& target : std::vector(_listTargets))
    if (target->IsSubscribed() && target->HasChangedGroup()) target->UnsubscribeOn();
  FindNearPlayers();  // at once: what is sent meanwhile would be lost
}
