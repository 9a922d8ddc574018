#include "protocol/older/http_message_loop.h"

#include "core/log.h"

MessageQueue& MessageQueue::sharedMessageQueue() {
  static MessageQueue queue;
  return queue;
}

void HTTPMessageLoop::run() {
  for (;;) {
    const bool some = MessageQueue::sharedMessageQueue().haveMessage;
    core::log((some ? "have message--" : "none message--") + name);
    if (some && on_message) on_message();
    sleepLoop();
  }
}

void HTTPMessageLoop::sleepLoop() {
  std::unique_lock hold(lock_);
  condition_.wait(hold, [this] { return woken_; });
  woken_ = false;
}

void HTTPMessageLoop::wakeupLoop() {
  {
    const std::lock_guard hold(lock_);
    woken_ = true;
  }
  condition_.notify_one();
}
