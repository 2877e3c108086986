/*
 * Carries calls of operations through a view to the components on its object, here and in the
 * other games. CallValues and CallPlayer check that something here takes the call, send it and,
 * where this player is meant too, run it at once without asking for rights. In the other direction
 * ReceiveCall reads the message in the order in which SendCall wrote it, and RunIfAllowed holds it
 * against the measure and the right of the operation before anything runs. All of them find their
 * receivers through ForEachReceiver.
 */
#include "engine/core/Failures.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Class.h"
#include "engine/network/Messages.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"
#include "engine/network/Room.h"

namespace {

/// The components on the view's object, and on those below it that have no view of their own.
void CollectReceivers(const SceneObject& object, std::vector<Ref<Component>>& receivers) {
  object.ForEach<Component>([&](Component& component) { receivers.push_back(component); });
  for (int i = 0; i < object.ChildCount(); ++i)
    if (!object.Child(i).Find<NetView>()) CollectReceivers(object.Child(i), receivers);
}

// Gathers the receivers before the first action, because an action may destroy components or
// change the tree. An operation without a right is passed over, as if the component did not have
// it.
template <typename Action>
void ForEachReceiver(const SceneObject& object, std::string_view operation, std::span<const Value> arguments,
                     const Action& action) {
  std::vector<Ref<Component>> receivers;
  CollectReceivers(object, receivers);
  for (const Ref<Component>& receiver : receivers) {
    if (!receiver) continue;  // the call before has destroyed it
    const Operation* found = receiver->GetClass().Find(operation, arguments);
    if (found && found->right) action(*receiver, *found);
  }
}

}  // namespace

// --- Sending ---

bool NetView::HasOthers() const { return Network::IsOnline() && !_isLeftover && number > 0; }

CallInfo NetView::OwnInfo() { return {NetPlayer::Me().Number(), Network::Time(), *this, Room::IsMaster()}; }

void NetView::CallValues(std::string_view operation, To to, std::span<const Value> arguments) {
  CheckHere(operation, arguments);
  const bool isForOthersOnly = to == To::Others || to == To::OthersKept;
  // For the master it depends on who that is now; for a kept or ordered call to all, this player
  // is among the receivers.
  const bool isForMe = to == To::Master ? Room::IsMaster() : !isForOthersOnly;
  if (!HasOthers()) {
    if (isForMe) Run(operation, arguments, OwnInfo());
    return;  // what only the master may decide cannot reach him
  }
  // Sent first, so that what the own copy calls in turn comes behind it.
  if (to != To::Master || !isForMe)
    SendCall({.target = to == To::Master       ? CallTarget::Master
                        : to == To::AllInOrder ? CallTarget::Everybody
                                               : CallTarget::Others,
              .isKept = to == To::AllKept || to == To::OthersKept},
             operation, arguments);
  // AllInOrder does not run here: it goes to Everybody, so it comes back through ReceiveCall in
  // the order that holds for all games.
  if (isForMe && to != To::AllInOrder) Run(operation, arguments, OwnInfo());
}

// With others in reach, the call runs either there or here, not in both places. Without them, the
// owner of the view runs it himself, even if it was meant for another number.
void NetView::CallPlayer(std::string_view operation, int player, std::span<const Value> arguments) {
  CheckHere(operation, arguments);
  const bool isForMe = player == NetPlayer::Me().Number();
  if (HasOthers() && !isForMe) SendCall({.target = CallTarget::Player, .player = player}, operation, arguments);
  else if (isForMe || IsMine()) Run(operation, arguments, OwnInfo());
  // else the link is broken: it reaches nobody
}

void NetView::CheckHere(std::string_view operation, std::span<const Value> arguments) const {
  bool isTaken = false;
  ForEachReceiver(object, operation, arguments, [&](const Component&, const Operation&) { isTaken = true; });
  if (!isTaken) Failures::Report({this, operation}, "nothing on the object takes this remote call with its arguments");
}

// The callers fill in the target, the player and whether the call is kept; view, group and owner
// are added here.
void NetView::SendCall(CallRoute route, std::string_view operation, std::span<const Value> arguments) {
  route.view = number;
  route.group = group;
  route.owner = Owner();
  const bool isForAll = (route.target == CallTarget::Others || route.target == CallTarget::Everybody) && group == 0;
  // Notes the owner's call if it goes to all others in group 0. A call for one player or for the
  // master, or in a group that a game may have switched off, does not count here.
  if (isForAll && IsMine()) _lastCall = Network::Time();
  MessageWriter message(MessageKind::Call, Network::Time());
  message.Add(route);
  message.Name(operation);
  message.Count(arguments.size());
  for (const Value& argument : arguments) message.Add(argument);
  Network::Send(message);
}

void NetView::ForgetKeptCalls() {
  if (!HasOthers()) return;
  MessageWriter message(MessageKind::CallsForgotten, Network::Time());
  message.Number(number);
  Network::Send(message);
}

// --- Receiving ---

void NetView::ReceiveCall(const EventHeader& event, MessageReader& reader) {
  // Route, name, count, values: this order must stay the same as in SendCall.
  const CallRoute route = reader.ReadCallRoute();
  const std::string operation = reader.ReadName();
  std::vector<Value> arguments;
  for (std::size_t left = reader.Count(); left > 0; --left) arguments.push_back(reader.ReadValue());
  const Ref<NetView> view = Find(route.view);
  if (!view) throw std::runtime_error("it calls through an unknown view");
  // The maximum keeps an event with an older time from turning _lastCall back.
  if (event.sender == view->Owner()) view->_lastCall = std::max(view->_lastCall, event.time);
  // Whether the sender was master comes with the event and is not looked up in the room, which may
  // have another master by now.
  view->RunIfAllowed(operation, arguments, {event.sender, event.time, view, event.isFromMaster});
}

void NetView::Run(std::string_view operation, std::span<const Value> arguments, const CallInfo& info) {
  ForEachReceiver(object, operation, arguments, [&](Component& receiver, const Operation& found) {
    Contain({&receiver, operation}, [&] { found.call(receiver, found.member, arguments, info); });
  });
}

/// Also what comes back to its sender: all games judge it alike. He may have been master only until just now.
void NetView::RunIfAllowed(std::string_view operation, std::span<const Value> arguments, const CallInfo& info) {
  bool isKnown = false, isAllowed = false;
  ForEachReceiver(object, operation, arguments, [&](Component& receiver, const Operation& found) {
    // Measured once for a call, by the first operation found, however many components take it. If
    // it throws, no receiver has run yet.
    if (!std::exchange(isKnown, true)) CheckMeasure(found, arguments, info);
    // A receiver that refuses is skipped; the call counts as allowed if at least one other lets it
    // through.
    if (!found.right.Allows(info, arguments)) return;
    isAllowed = true;
    Contain({&receiver, operation}, [&] { found.call(receiver, found.member, arguments, info); });
  });
  if (isAllowed) return;
  if (isKnown) throw std::runtime_error(Join("player ", info.sender, " has no right to call ", operation));
  throw std::runtime_error(Join("nothing on \"", object.name, "\" takes the remote call with its arguments"));
}

// --- Rights ---

/// By the time at which he sent them, so that a line that was held up may bring everything together.
void NetView::CheckMeasure(const Operation& operation, Arguments arguments, const CallInfo& info) {
  if (operation.right.IsTooLarge(arguments))
    throw std::runtime_error(Join("player ", info.sender, " calls ", operation.name, " with too much"));
  const float perSecond = operation.right.PerSecond();
  // A rate of 0 means no limit.
  if (perSecond == 0) return;
  double& usedUntil = _rateUsedUntil[{info.sender, &operation}];
  if (usedUntil > info.time + From::secondsAtOnce)
    throw std::runtime_error(Join("player ", info.sender, " calls ", operation.name, " too often"));
  // At 5 per second each call uses up 0.2 seconds. Calls sent together at 100 move the mark to
  // 100.2, 100.4 and so on, until it lies more than secondsAtOnce ahead. The maximum keeps a long
  // silence from being saved up, and a refused call uses up nothing.
  usedUntil = std::max(usedUntil, info.time) + 1 / perSecond;
}

namespace {

// Counts what can grow: a single number is 0, and each entry of a list or table costs 1 besides
// its content. A list of "abc" and 7 gives (1 + 3) + (1 + 0) = 5.
std::size_t SizeOf(const Value& value) {
  if (const auto* text = value.As<std::string>()) return text->size();
  if (const auto* numbers = value.As<std::vector<int32_t>>()) return numbers->size();
  std::size_t size = 0;
  if (const auto* values = value.As<ValueList>())
    for (const Value& inner : *values) size += 1 + SizeOf(inner);
  if (const auto* table = value.As<IntTable>())
    for (const auto& [key, number] : *table) size += 1 + key.size();
  return size;
}

}  // namespace

bool From::IsTooLarge(Arguments arguments) const {
  std::size_t size = 0;
  for (const Value& argument : arguments) size += SizeOf(argument);
  // Exactly the largest size still passes.
  return size > static_cast<std::size_t>(_largest);
}

bool From::Allows(const CallInfo& info, Arguments arguments) const {
  const auto numberIn = [&](int index) {
    // An index outside the arguments gives 0 instead of reading past their end.
    return index >= 0 && index < std::ssize(arguments) ? arguments[index].Or<int32_t>(0) : 0;
  };
  const auto isOwner = [&](const Ref<NetView>& view) {
    // A view without an owner by name belongs to the master, so the sender must have been master
    // when he called.
    return view && (view->OwnerByName() ? view->OwnerByName() == info.sender : info.isFromMaster);
  };
  // One of the granted bits is enough. The view named by an argument may be unknown here; then
  // isOwner says no.
  const bool holds = (_any & AnyoneBit) || ((_any & OwnerBit) && isOwner(info.view)) ||
                     ((_any & CreatorBit) && info.view && info.view->Creator() == info.sender) ||
                     ((_any & MasterBit) && info.isFromMaster) ||
                     ((_any & PlayerBit) && numberIn(_player) == info.sender) ||
                     ((_any & ViewOwnerBit) && isOwner(NetView::Find(numberIn(_view))));
  // The condition can only narrow the right, not widen it; without one the bits decide.
  return holds && (!_condition || _condition(info, arguments));
}
