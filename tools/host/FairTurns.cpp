/*
 * Lets waiting coroutines go on one at a time, crowd by crowd: Wait queues its caller, and Next
 * wakes one and posts itself again until nobody waits.
 */
#include "tools/host/FairTurns.h"

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/use_awaitable.hpp>

namespace asio = boost::asio;

asio::awaitable<void> FairTurns::Wait(const std::string& crowd) {
  if (std::exchange(isFree, false)) {
    asio::post(context, [this] { Next(); });
    co_return;
  }
  // This never expires by itself: Next ends the wait by cancelling it.
  asio::steady_timer bell(context, asio::steady_timer::time_point::max());
  std::deque<asio::steady_timer*>& line = crowds[crowd];
  if (line.empty()) order.push_back(crowd);
  line.push_back(&bell);
  co_await bell.async_wait(asio::as_tuple(asio::use_awaitable));
}

void FairTurns::Next() {
  isFree = order.empty();
  if (isFree) return;
  const auto crowd = crowds.find(order.front());
  std::deque<asio::steady_timer*>& line = crowd->second;
  line.front()->cancel();
  line.pop_front();
  // With two waiting in A and one in B, the turns go A, B, A.
  if (!line.empty()) order.push_back(order.front());
  if (line.empty()) crowds.erase(crowd);
  order.pop_front();
  asio::post(context, [this] { Next(); });
}
