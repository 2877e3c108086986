/*
 * Gives views their numbers, settles who owns them and ends their objects when a room or a player
 * goes. The views of a thread hang in one linked list that the constructor and destructor
 * maintain, and the lookups, the clean-up and the sending of states all walk it. Ownership is
 * worked out on demand from three fields, which messages and local calls set separately.
 */
#include "engine/network/NetView.h"

#include "engine/core/Destroy.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Describe.h"
#include "engine/network/Messages.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"
#include "engine/network/StateStream.h"

DESCRIBE(NetView, Component) {
  FIELD(number);
  FIELD(group);
  FIELD(canBeTakenOver);
  FIELD(personal);
  FIELD(streamed);
  wakeOrder(-1000);  // the others ask it who they are
}

namespace {

constexpr int firstOfflineNumber = 10'000;

thread_local NetView* firstView = nullptr;
thread_local NetView* lastView = nullptr;
thread_local int lastOfflineNumber = firstOfflineNumber - 1;
thread_local int lastOnlineNumber = 0;

}  // namespace

NetView::NetView() : _previous(lastView) {
  (lastView ? lastView->_next : firstView) = this;
  lastView = this;
}

NetView::~NetView() {
  (_previous ? _previous->_next : firstView) = _next;
  (_next ? _next->_previous : lastView) = _previous;
}

void NetView::Wake() {
  // Find gives the oldest present view with the number, so a copy further down the list loses its
  // number while the original keeps it.
  if (number != 0 && Find(number).Get() != this) number = 0;  // a copy of a living object is another one
  if (number == 0 && !Network::IsOnline()) number = NewNumber();
}

bool NetView::IsPresent() const { return !_isLeftover && !object.IsTemplate() && !object.IsDying(); }

Ref<NetView> NetView::Find(int number) {
  if (number <= 0) return nullptr;
  for (NetView* view = firstView; view; view = view->_next)
    if (view->number == number && view->IsPresent()) return *view;
  return nullptr;
}

Ref<NetView> NetView::FindCreated(int number) {
  for (NetView* view = firstView; view; view = view->_next)
    if (view->_createdAs == number && view->IsPresent()) return *view;
  return nullptr;
}

int NetView::NewNumber(int count) {
  // The old value plus one is the first number of the block: at 9999 a count of 3 returns 10000
  // and leaves 10002 as the last one used.
  if (!Network::IsOnline()) return std::exchange(lastOfflineNumber, lastOfflineNumber + count) + 1;
  const int base = NetPlayer::Me().Number() * viewNumbersPerMember;
  for (;;) {
    // Each member draws from a range of his own, so two players never pick the same number at
    // once. If a member had 1000 numbers, player 2 would use 2001 to 2999 and then start over at
    // 2001.
    if (lastOnlineNumber + count >= viewNumbersPerMember) lastOnlineNumber = 0;
    const int first = base + lastOnlineNumber + 1;
    lastOnlineNumber += count;
    bool isFree = true;
    // The whole block has to be free, since an object's views are numbered without gaps. If one
    // number is in use, the search goes on behind this block.
    for (int i = 0; i < count; ++i) isFree = isFree && !Find(first + i);
    if (isFree) return first;
  }
}

void NetView::RestartOfflineNumbers() { lastOfflineNumber = firstOfflineNumber - 1; }

// --- Ownership ---

int NetView::OwnerByName() const { return _ownerHere ? _ownerHere : _takenBy ? _takenBy : _creator; }

int NetView::Owner() const {
  if (const int owner = OwnerByName()) return owner;
  const Ref<NetPlayer> master = Room::Master();
  return master ? master->Number() : NetPlayer::Me().Number();
}

bool NetView::IsMine() const { return _isLeftover || Network::IsOffline() || Owner() == NetPlayer::Me().Number(); }

void NetView::SetOwnerHere(int player) { _ownerHere = player; }

void NetView::TakeOver() {
  // The master owns such a view by default only, so he still has to claim it to keep it once
  // another player leads.
  const bool isOnlyMasters = OwnerByName() == 0 && HasOthers();  // and would go with the lead
  if (IsMine() && !isOnlyMasters) return;
  if (!canBeTakenOver) return Log::Error("\"", object.name, "\" cannot be taken over: its view does not allow it");
  ClaimFromAll();
}

void NetView::ClaimFromAll() {
  _takenBy = NetPlayer::Me().Number();
  _ownerHere = 0;
  MessageWriter message(MessageKind::TakenOver, Network::Time());
  message.Number(number);
  // Send gives true only inside a room, so offline nothing is counted that could never come back.
  _takesOnTheWay += Network::Send(message);
}

void NetView::ReceiveTakeOver(const EventHeader& event, MessageReader& reader) {
  const Ref<NetView> view = Find(reader.Number<int32_t>());
  if (!view) return;
  if (!view->canBeTakenOver) throw std::runtime_error("the view cannot be taken over");
  const bool isOwn = event.sender == NetPlayer::Me().Number();
  // The server returns own claims too, and each one counts down. If a claim of player 3 arrives
  // while one of ours is still out, ours stands later in the room's order and wins, so his is
  // skipped.
  if (isOwn && view->_takesOnTheWay > 0) --view->_takesOnTheWay;
  if (view->_takesOnTheWay > 0) return;  // the later one is this player's
  view->_takenBy = event.sender;
  view->_ownerHere = 0;
  const int holder = view->heldBy ? view->heldBy() : 0;
  if (holder == 0 || holder == event.sender) return;
  // Whoever holds the object keeps it on this copy although the message names another owner.
  view->_ownerHere = holder;
  if (holder == NetPlayer::Me().Number()) view->ClaimFromAll();  // for the server, and those who come later
}

// --- Objects that appear in all games ---

void NetView::Number(SceneObject& root, int first, int creator) {
  int next = first;
  for (const Ref<NetView>& view : root.FindAllBelow<NetView>(Among::All)) {
    // Only the first view carries the number of the whole object: three views from 41 on get 41,
    // 42 and 43, but _createdAs is 41, 0 and 0.
    view->_createdAs = next == first ? first : 0;
    view->number = next++;
    view->_creator = creator;
  }
}

void NetView::DestroyHere() {
  // Cleared before the destruction, so that OnDestroy finds 0 and sends nothing.
  _createdAs = 0;
  DestroyNow(object);
}

/// However it came to its end here, the others must not keep it.
void NetView::OnDestroy() {
  const bool isPersonal = personal != Personal::No && _creator != 0;
  // One player at most should report the end: the creator for a personal object, otherwise the
  // owner.
  const bool isHis = isPersonal ? _creator == NetPlayer::Me().Number() : IsMine();
  if (_createdAs == 0 || !HasOthers() || !isHis) return;
  MessageWriter message(MessageKind::ObjectDestroyed, Network::Time());
  message.Number(_createdAs);
  Network::Send(message);
}

void NetView::RoomJoined(int formerNumber) {
  for (NetView* view = firstView; view; view = view->_next) {
    view->_takenBy = view->_ownerHere = view->_takesOnTheWay = 0;
    view->_rateUsedUntil.clear();
    view->_lastState = view->_lastCall = 0;
    // Objects that this player made in the former room stay as his alone, which IsMine then
    // confirms. This has to be marked before the next line, which destroys the other created
    // objects.
    if (view->_creator != 0 && view->_creator == formerNumber) view->_isLeftover = true;
    if (view->_createdAs != 0 && !view->_isLeftover) view->DestroyHere();
  }
  lastOnlineNumber = 0;
}

void NetView::PlayerLeft(int player) {
  for (NetView* view = firstView; view; view = view->_next) {
    if (view->_isLeftover) continue;
    // Ownership falls back by one step for each cleared field, in the end to the creator or the
    // master.
    if (view->_ownerHere == player) view->_ownerHere = 0;
    if (view->_takenBy == player) view->_takenBy = 0;
    std::erase_if(view->_rateUsedUntil, [&](const auto& entry) { return entry.first.first == player; });
    if (view->_creator == player && view->_createdAs != 0) view->DestroyHere();
  }
}

void NetView::SendStates() {
  for (NetView* view = firstView; view; view = view->_next)
    if (!view->streamed.empty() && view->IsPresent() && view->HasOthers() && view->object.IsActive() && view->IsMine())
      StateStreams::Send(*view);
}
