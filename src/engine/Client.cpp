/*
 * Runs a game on a worker thread and hands it actions. Run leaves a pointer to the action under
 * the mutex, wakes the worker and waits until the pointer is null again; stepping and quitting go
 * the same way.
 */
#include "engine/Client.h"

#include <condition_variable>
#include <exception>
#include <mutex>
#include <thread>

#include "engine/Frame.h"

struct Client::Worker {
  std::mutex mutex;
  std::condition_variable changed;
  // Not owned: it points to the caller's function, which lives on because Run waits for the end.
  const std::function<void()>* action = nullptr;
  std::exception_ptr failure;
  bool isQuitting = false;
  std::thread thread;

  void Loop() {
    std::unique_lock lock(mutex);
    for (;;) {
      changed.wait(lock, [&] { return action || isQuitting; });
      // An action that is waiting is done first, even when the worker is to quit.
      if (!action) return;
      try {
        (*action)();
      } catch (...) {
        failure = std::current_exception();
      }
      action = nullptr;
      changed.notify_all();
    }
  }
};

Client::Client() : _worker(std::make_unique<Worker>()) {
  _worker->thread = std::thread([worker = _worker.get()] { worker->Loop(); });
}

Client::~Client() {
  if (!_worker) return;
  Run(Frame::Quit);
  Kill();
}

void Client::Kill() {
  {
    const std::lock_guard lock(_worker->mutex);
    _worker->isQuitting = true;
  }
  _worker->changed.notify_all();
  _worker->thread.join();
  _worker = nullptr;
}

void Client::Run(const std::function<void()>& action) {
  if (!_worker) throw std::logic_error("this client was killed");
  // An action may call Run itself: waiting here would be waiting for its own thread.
  if (std::this_thread::get_id() == _worker->thread.get_id()) return action();
  std::unique_lock lock(_worker->mutex);
  _worker->action = &action;
  _worker->changed.notify_all();
  _worker->changed.wait(lock, [&] { return !_worker->action; });
  // Taken out as it is thrown, so that the next Run does not throw it again.
  if (auto failure = std::exchange(_worker->failure, nullptr)) std::rethrow_exception(failure);
}

void Client::Step(float realSeconds, int frames) {
  Run([&] {
    for (int i = 0; i < frames; ++i) Frame::Step(realSeconds);
  });
}

bool Client::StepUntil(const std::function<bool()>& condition, float limitSeconds) {
  bool isMet = false;
  Run([&] {
    // Asks before the first frame, so a condition that holds already costs none. The limit counts
    // game time, not the time that the frames take.
    for (float time = 0; !(isMet = condition()) && time < limitSeconds; time += 1 / 60.0f) Frame::Step(1 / 60.0f);
  });
  return isMet;
}
