#include "engine/network/StateStream.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Failures.h"
#include "engine/core/SceneObject.h"
#include "engine/core/content/Class.h"
#include "engine/network/NetView.h"
#include "engine/network/Network.h"

namespace {

/// Which component a share belongs to. Lists grow at run time, and not on all copies in the same moment.
struct ShareName {
  uint32_t type;
  uint8_t ordinal;  // among the streamed components of its class
  bool operator==(const ShareName&) const = default;
};

uint32_t HashOf(std::string_view name) {
  uint32_t hash = 2166136261u;
  for (const char c : name) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
  return hash;
}

struct Share {
  ShareName name;
  Ref<Component> component;
  Streamed* streamed;
};

std::vector<Share> SharesOf(const NetView& view) {
  std::vector<Share> shares;
  for (const Ref<Component>& component : view.streamed) {
    auto* streamed = dynamic_cast<Streamed*>(component.Get());
    if (!streamed) continue;
    const uint32_t type = HashOf(component->GetClass().name);
    const auto ordinal = std::ranges::count_if(shares, [&](const Share& s) { return s.name.type == type; });
    shares.push_back({{type, static_cast<uint8_t>(ordinal)}, component, streamed});
  }
  return shares;
}

}  // namespace

bool Streamed::HasNews() {
  constexpr double untilAllHaveIt = 0.5, longestSilence = 1;  // some states get lost
  const double now = Clock::RealTime();
  StateWriter state;
  WriteState(state);
  if (state.Bytes() != _lastState) _changeTime = now;
  _lastState = state.Bytes();
  return now < _changeTime + untilAllHaveIt || now >= _toldTime + longestSilence;
}

void StateStreams::Send(const NetView& view) {
  const std::vector<Share> shares = SharesOf(view);
  bool hasNews = false;
  for (const Share& share : shares)  // each notes what is new to it
    Contain({share.component.Get(), "HasNews"}, [&] { hasNews |= share.streamed->HasNews(); });
  if (!hasNews) return;
  MessageWriter message(MessageKind::State, Network::Time());
  StateRoute route{view.number, view.group};
  if (const double lastCall = LastCall(view.object); lastCall > 0)
    route.sinceCall = std::min(static_cast<float>(Network::Time() - lastCall), StateRoute::longAgo);
  message.Add(route);
  for (const Share& share : shares) {
    if (!share.component) continue;
    StateWriter state;
    Contain({share.component.Get(), "WriteState"}, [&] { share.streamed->WriteState(state); });
    share.streamed->_toldTime = Clock::RealTime();
    message.Number(share.name.type);
    message.Number(share.name.ordinal);
    message.Text(state.Bytes());
  }
  Network::Send(message);
}

void StateStreams::Receive(const EventHeader& event, MessageReader& reader) {
  const StateRoute route = reader.ReadStateRoute();
  const Ref<NetView> view = NetView::Find(route.view);
  // Of two who think they own it, all believe the same one.
  if (!view || view->Owner() != event.sender || event.time < view->_lastState || IsAhead(route, event, *view)) return;
  view->_lastState = event.time;
  const std::vector<Share> shares = SharesOf(*view);
  while (reader.Left() > 0) {
    const auto type = reader.Number<uint32_t>();
    const ShareName name{type, reader.Number<uint8_t>()};
    StateReader state(reader.Text(), event.time);
    const auto share = std::ranges::find(shares, name, &Share::name);
    if (share == shares.end() || !share->component) continue;
    Contain({share->component.Get(), "ReadState"}, [&] {
      try {
        share->streamed->ReadState(state);
      } catch (const StateReader::Ended&) {
      } catch (const DamagedContent&) {
      }
    });
  }
}

/// The call may decide what the state means: without it, one who has just died would seem to have lost his health.
bool StateStreams::IsAhead(const StateRoute& route, const EventHeader& event, const NetView& view) {
  constexpr float patience = 1;  // some calls are never passed on
  constexpr double rounding = 0.001;
  return route.sinceCall < patience && LastCall(view.object) < event.time - route.sinceCall - rounding;
}

/// It may have several views.
double StateStreams::LastCall(const SceneObject& object) {
  double last = 0;
  object.ForEach<NetView>([&](const NetView& view) { last = std::max(last, view._lastCall); });
  return last;
}
