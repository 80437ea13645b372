#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/steady_timer.hpp>

#include "tools/host/FairTurns.h"

// For the one thread that reads all requests: one after the other, and crowds take turns. For that thread alone.
class ThreadTurns {
 public:
  explicit ThreadTurns(boost::asio::io_context& context) : context(context) {}

  // At once where nobody else waits.
  boost::asio::awaitable<void> Wait(const std::string& crowd);
  bool IsCrowded() const { return !waiting.IsEmpty(); }

 private:
  void Next();

  boost::asio::io_context& context;
  // Since the last one all else that was to be done has had its turn.
  bool isFree = true;
  FairTurns<boost::asio::steady_timer*> waiting;
};
