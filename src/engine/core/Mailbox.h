#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

/// Takes work from other threads for the client's own thread. Everything else of the game belongs to one thread.
///
///   auto mailbox = Mailbox::Mine();                          // on the client's thread
///   std::thread([mailbox] { mailbox->Post([] { … }); });     // from anywhere
class Mailbox {
 public:
  static std::shared_ptr<Mailbox> Mine();
  void Post(std::function<void()> action);
  /// Runs what was posted, in order, and what is posted meanwhile. A failure ends one action only.
  static void Drain();

 private:
  std::mutex _mutex;
  std::vector<std::function<void()>> _actions;
};
