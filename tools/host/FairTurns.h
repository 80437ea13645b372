#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <deque>

#include "engine/objects/Strings.h"

// For the one thread that reads all requests: one after the other, and crowds take turns. So whoever has thousands of
// connections makes only his own wait. For that thread alone.
class FairTurns {
 public:
  explicit FairTurns(boost::asio::io_context& context) : context(context) {}

  // At once where nobody else waits.
  boost::asio::awaitable<void> Wait(const std::string& crowd);
  bool IsCrowded() const { return !order.empty(); }

 private:
  void Next();

  boost::asio::io_context& context;
  // Since the last one all else that was to be done has had its turn.
  bool isFree = true;
  StringMap<std::deque<boost::asio::steady_timer*>> crowds;
  // Each of them once.
  std::deque<std::string> order;
};
