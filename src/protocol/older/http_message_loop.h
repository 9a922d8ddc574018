#pragma once

#include <QString>
#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>

/// Says whether there is something for a message loop to do.
struct MessageQueue {
  static MessageQueue& sharedMessageQueue();
  std::atomic_bool haveMessage = false;
};

/// Sleeps on its thread until it is woken, and then handles what the queue has.
class HTTPMessageLoop {
 public:
  QString name;
  std::function<void()> on_message;

  [[noreturn]] void run();
  void sleepLoop();
  void wakeupLoop();

 private:
  std::mutex lock_;
  std::condition_variable condition_;
  bool woken_ = false;
};
