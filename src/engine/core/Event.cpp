#include "engine/core/Event.h"

#include <algorithm>

void HandlerList::RemoveAll(const Ref<Object>& target) {
  std::erase_if(_handlers, [&](const Handler& h) { return h.target.Identity() == target.Identity(); });
}

int HandlerList::Count() const {
  return std::ranges::count_if(_handlers, [](const Handler& h) { return bool(h.target); });
}

void HandlerList::Append(Handler handler) {
  if (_handlers.size() == _handlers.capacity()) Purge();  // an event that is never raised must not grow for ever
  _handlers.push_back(std::move(handler));
}

void HandlerList::RemoveLast(const Handler& handler) {
  const auto last = std::find(_handlers.rbegin(), _handlers.rend(), handler);
  if (last != _handlers.rend()) _handlers.erase(std::next(last).base());
}

std::vector<Handler> HandlerList::Living() {
  Purge();
  return _handlers;
}

void HandlerList::Purge() {
  std::erase_if(_handlers, [](const Handler& h) { return !h.target; });
}
