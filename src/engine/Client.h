#pragma once

#include <functional>
#include <memory>

/// One game on a thread of its own, with everything in it that the code calls static. Several fit into one process and
/// know nothing of each other; their owner steps them in turn.
class Client {
 public:
  Client();
  /// Quits the game.
  ~Client();

  /// Runs it on the client's thread and returns when it is done. What it throws is thrown here.
  void Run(const std::function<void()>& action);
  /// One frame, or so many.
  void Step(float realSeconds = 1 / 60.0f, int frames = 1);
  /// Frames of 1/60 s until the condition holds; says whether it did within the limit.
  bool StepUntil(const std::function<bool()>& condition, float limitSeconds = 30);
  /// Ends it without notice, as a system short of memory does: no last callbacks, nothing is written.
  void Kill();

 private:
  struct Worker;
  std::unique_ptr<Worker> _worker;
};
