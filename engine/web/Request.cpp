/*
 * Passes questions on to the shared RunningRequest. Without one, State gives a fixed failure, so
 * the getters built on it work for an empty handle too.
 */
#include "engine/web/Request.h"

#include <charconv>

#include "engine/web/RunningRequest.h"

const WebProgress& Request::State() const {
  static const WebProgress kEmpty{.result = WebResult::Connection, .error = "Nothing was requested"};
  return running ? running->State() : kEmpty;
}

int64_t Request::Received() const { return State().received; }

std::optional<float> Request::Progress() const {
  if (Succeeded()) return 1;
  const std::optional<int64_t> size = State().size;
  // An empty optional compares as less than 0, so this check also covers an unknown size, besides
  // preventing a division by 0.
  return size > 0 ? std::optional(float(Received()) / float(*size)) : std::nullopt;
}

std::optional<int64_t> Request::Size() const {
  // The header comes first, because after a HEAD request the progress may count a body that was
  // left out.
  const std::optional<std::string> told = Header("Content-Length");
  if (!told) return IsDone() ? std::nullopt : State().size;
  int64_t size = -1;
  std::from_chars(told->data(), told->data() + told->size(), size);
  return size >= 0 ? std::optional(size) : std::nullopt;
}

WebResult Request::Result() const { return State().result; }
const std::string& Request::Error() const { return State().error; }
int Request::Status() const { return State().answer.status; }
std::optional<std::string> Request::Header(std::string_view name) const { return State().answer.Header(name); }
const std::string& Request::Bytes() const { return State().answer.body; }

std::string Request::Text() const {
  constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
  return Bytes().substr(Bytes().starts_with(kByteOrderMark) ? kByteOrderMark.size() : 0);
}

std::shared_ptr<const Sprite> Request::Sprite() const { return running ? running->GetSprite() : nullptr; }

void Request::OnDone(Callback<const Request&> done) const {
  if (running) running->OnDone(std::move(done));
}

void Request::Stop() const {
  // The copy keeps the request alive even if this handle is destroyed while it stops.
  if (const auto held = running) held->Stop();
}

// An empty handle is done, so `running` is not null where it is used.
Wait Request::operator co_await() const { return IsDone() ? Wait() : Wait(running->GetWaiters(), "Request"); }
