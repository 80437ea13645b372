#include "tools/host/ThreadTurns.h"

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/use_awaitable.hpp>

namespace asio = boost::asio;

asio::awaitable<void> ThreadTurns::Wait(const std::string& crowd) {
  if (std::exchange(isFree, false)) {
    asio::post(context, [this] { Next(); });
    co_return;
  }
  asio::steady_timer bell(context, asio::steady_timer::time_point::max());
  waiting.Add({crowd}, &bell);
  co_await bell.async_wait(asio::as_tuple(asio::use_awaitable));
}

void ThreadTurns::Next() {
  isFree = waiting.IsEmpty();
  if (isFree) return;
  waiting.Take()->cancel();
  asio::post(context, [this] { Next(); });
}
