#pragma once

#include <memory>

#include "engine/time/Wait.h"
#include "engine/web/WebTransport.h"

class RunningRequest;
struct Sprite;

// A handle for one request. Poll it, co_await it, or pass a callback to OnDone. The request stops when the last copy of
// its handle is destroyed.
// An empty handle or a stopped request counts as done, with the result Connection.
class [[nodiscard]] Request {
 public:
  Request() = default;
  explicit Request(std::shared_ptr<RunningRequest> running) : running(std::move(running)) {}

  bool IsDone() const { return Result() != WebResult::Pending; }
  // The number of bytes that have arrived, and their share of the whole, from 0 to 1. The share is nullopt while the
  // size is unknown.
  int64_t Received() const;
  std::optional<float> Progress() const;
  // Returns the size in bytes as the server has announced it. After Web::Head, this is the size that Web::Get would
  // load.
  std::optional<int64_t> Size() const;

  WebResult Result() const;
  bool Succeeded() const { return Result() == WebResult::Success; }
  // One sentence for the log; empty after a success.
  const std::string& Error() const;
  // The HTTP status, or 0 if no server has answered.
  int Status() const;
  std::optional<std::string> Header(std::string_view name) const;
  // These two return the body, which is empty if it has not arrived completely. Text leaves out a byte order mark.
  const std::string& Bytes() const;
  std::string Text() const;
  // Returns the picture after a successful Web::Picture, otherwise null.
  std::shared_ptr<const ::Sprite> Sprite() const;

  // Calls `done` when the request has ended, or immediately if it has ended already. `done` takes a const Request& or
  // nothing. It is never called if the request is stopped or dropped.
  template <class O, class F>
  void OnDone(const O& owner, F done) const {
    OnDone(Callback<const Request&>(owner, std::move(done)));
  }
  void OnDone(Callback<const Request&> done) const;
  void Stop() const;
  Wait operator co_await() const;

 private:
  const WebProgress& State() const;

  std::shared_ptr<RunningRequest> running;
};
