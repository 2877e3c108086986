#include "engine/core/Mailbox.h"

#include "engine/core/Failures.h"

namespace {
constexpr int mostPerDrain = 100'000;  // posts that answer each other must not hold up the frame for ever
}

std::shared_ptr<Mailbox> Mailbox::Mine() {
  thread_local const auto mine = std::make_shared<Mailbox>();
  return mine;
}

void Mailbox::Post(std::function<void()> action) {
  const std::lock_guard lock(_mutex);
  _actions.push_back(std::move(action));
}

void Mailbox::Drain() {
  const auto mine = Mine();
  for (int run = 0; run < mostPerDrain;) {
    std::vector<std::function<void()>> actions;
    {
      const std::lock_guard lock(mine->_mutex);
      actions.swap(mine->_actions);
    }
    if (actions.empty()) return;
    for (const auto& action : actions) Contain({nullptr, "posted action"}, action);
    run += static_cast<int>(actions.size());
  }
}
