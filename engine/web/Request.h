#pragma once

#include <memory>

#include "engine/time/Wait.h"
#include "engine/web/WebTransport.h"

class RunningRequest;
struct Sprite;

// A handle on one request; poll it, await it, or give it a callback. Dropping the last copy stops the request.
// An empty or stopped one is done, with the result Connection.
class [[nodiscard]] Request {
 public:
  Request() = default;
  explicit Request(std::shared_ptr<RunningRequest> running) : running(std::move(running)) {}

  bool IsDone() const { return Result() != WebResult::Pending; }
  // Bytes so far, and their share of the whole: none while the size is unknown.
  int64_t Received() const;
  std::optional<float> Progress() const;
  // As the server has told it; after a Head, of the body that a Get would bring.
  std::optional<int64_t> Size() const;

  WebResult Result() const;
  bool Succeeded() const { return Result() == WebResult::Success; }
  // One sentence for the log; empty after a success.
  const std::string& Error() const;
  // 0 when no server has answered.
  int Status() const;
  std::optional<std::string> Header(std::string_view name) const;
  // The body, which is empty unless it came whole. Text leaves out a byte order mark.
  const std::string& Bytes() const;
  std::string Text() const;
  // Of Web::Picture, after a success.
  std::shared_ptr<const ::Sprite> Sprite() const;

  // `done` takes a const Request& or nothing. It runs inside this call when the request has ended already, and
  // never for one that is stopped or dropped.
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
