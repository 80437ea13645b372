/*
 * Drives one request to its end, over redirects and the decoding of a picture. Ask opens a
 * transfer; Update polls it, and Follow checks the limits and passes a complete answer to Arrive,
 * which redirects, decodes or finishes. End drops the transfer, calls the callbacks and releases
 * the waiters. Ask leaves a failed start for a later Update to report, since the constructor calls
 * it before a shared_ptr to the object exists, and End needs one.
 */
#include "engine/web/RunningRequest.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/run/Workers.h"
#include "engine/time/Clock.h"
#include "engine/web/Address.h"

namespace {

constexpr int kMaxRedirects = 8;
constexpr int kRedirects[] = {301, 302, 303, 307, 308};
constexpr int kFirstRedirectThatKeepsAPost = 307;

bool IsSuccess(int status) { return status / 100 == 2; }

Picture Shrunk(Picture picture, int longestSide) {
  // 4000 x 1000 with a longest side of 1000 gives 0.25 and so 1000 x 250. At 4000 x 2, the short
  // side would be cut to 0 and is kept at 1.
  const float share = float(longestSide) / float(std::max(picture.Width(), picture.Height()));
  if (share >= 1) return picture;
  return picture.Resized(std::max(1, int(picture.Width() * share)), std::max(1, int(picture.Height() * share)));
}

}  // namespace

RunningRequest::RunningRequest(WebQuestion question, Web::Options options, bool wantsPicture, Connect connect)
    : question(std::move(question)),
      options(options),
      wantsPicture(wantsPicture),
      connect(connect),
      firstFrame(Clock::Frame()),
      began(Clock::SinceStart()),
      lastNews(Clock::Unscaled()) {
  this->question.timeout = options.timeout;
  this->question.limit = options.limit;
  Ask();
}

bool RunningRequest::MayAsk() const {
  return Address::IsAllowed(question.address) && (!options.isTrusted || options.isTrusted(question.address));
}

void RunningRequest::Ask() {
  progress = {};
  transfer = MayAsk() && Device::Current().IsOnline() ? connect(question) : nullptr;
}

void RunningRequest::OnDone(Callback<const Request&> done) {
  if (IsPending()) return callbacks.push_back(std::move(done));
  if (!stopped) done(Request(shared_from_this()));
}

void RunningRequest::Update() {
  // Nothing is reported in the first frame, so the caller has time to add callbacks, whatever goes
  // wrong.
  if (!IsPending() || decoding || Clock::Frame() == firstFrame) return;
  if (!transfer && !MayAsk()) return End(WebResult::Protocol, "That address may not be asked: " + question.address);
  if (!transfer || !Device::Current().IsOnline()) return End(WebResult::Connection, "No connection");
  Follow(transfer->Poll());
}

void RunningRequest::Follow(WebProgress news) {
  if (news.received != progress.received) lastNews = Clock::Unscaled();
  progress = std::move(news);
  // The stored result stays Pending until End, as a redirect or the decoding may still follow.
  const WebResult result = std::exchange(progress.result, WebResult::Pending);

  // Checked before the result, because a transfer that curl broke off for its size reports
  // Connection.
  if (std::max(progress.received, progress.size.value_or(0)) > options.limit) {
    End(WebResult::Data, "The answer is too large");
  } else if (result == WebResult::Success) {
    Arrive();
  } else if (result != WebResult::Pending) {
    End(result, progress.error);
  } else if (Clock::SinceStart() - began >= options.timeout || Clock::Unscaled() - lastNews >= options.stall) {
    // Ask doesn't reset `began`, so redirects share one timeout.
    End(WebResult::Connection, "The request timed out");
  }
}

void RunningRequest::Arrive() {
  const int status = progress.answer.status;
  const std::optional<std::string> link = progress.answer.Header("Location");
  if (link && std::ranges::count(kRedirects, status) > 0) return Redirect(*link);
  if (!IsSuccess(status)) return End(WebResult::Protocol, Concat("The server answered ", status));
  if (wantsPicture) return Decode();
  End(WebResult::Success);
}

void RunningRequest::Redirect(const std::string& link) {
  const std::optional<std::string> address = Address::Resolve(question.address, link);
  // A server on the internet must not send the game to a service on the player's own machine.
  const bool leadsHome = address && Address::IsLoopback(*address) && !Address::IsLoopback(question.address);
  // The eighth redirect is followed, the ninth is not.
  if (!address || leadsHome || ++redirects > kMaxRedirects) {
    return End(WebResult::Protocol, "A redirect cannot be followed: " + link);
  }
  // After 301, 302 or 303 a POST goes on as a GET without a body; 307 and 308 repeat it unchanged.
  if (question.method == "POST" && progress.answer.status < kFirstRedirectThatKeepsAPost) {
    question.method = "GET";
    question.body.clear();
  }
  question.address = *address;
  Ask();
}

void RunningRequest::Decode() {
  const auto picture = std::make_shared<std::optional<Picture>>();
  // Works on copies, because the request may be gone before a worker has finished.
  const auto decode = [picture, bytes = progress.answer.body, options = options] {
    *picture = Picture::Decode(bytes, options.mostPixels);
    if (*picture && options.longestSide > 0) *picture = Shrunk(std::move(**picture), options.longestSide);
  };
  // Holds the request weakly, so that decoding doesn't keep a dropped one alive. A stopped one is
  // no longer pending and keeps its result.
  const auto done = [picture, weak = weak_from_this()] {
    const std::shared_ptr<RunningRequest> self = weak.lock();
    if (!self || !self->IsPending()) return;
    if (!*picture) return self->End(WebResult::Data, "The answer is no picture");
    self->sprite = Sprite::Of(std::move(**picture));
    self->End(WebResult::Success);
  };
  decoding = true;
  if (Workers::AreThreaded()) return Workers::Run(decode, done);
  decode();
  done();
}

void RunningRequest::Stop() {
  // Set before End, which then drops the callbacks but still releases the waiters.
  stopped = true;
  if (IsPending()) End(WebResult::Connection, "The request was stopped");
}

void RunningRequest::End(WebResult result, std::string error) {
  transfer.reset();
  progress.result = result;
  progress.error = std::move(error);
  if (result == WebResult::Connection || progress.received > options.limit) progress.answer.body.clear();

  // Keeps the object alive if a callback drops the last other handle.
  const Request handle(shared_from_this());
  for (const auto& callback : std::exchange(callbacks, {})) {
    // Asked anew for each callback, since one of them may stop the request.
    if (!stopped) callback(handle);
  }
  waiters.Release();
}
