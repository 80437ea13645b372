/*
 * Answers requests from routes that a test has set up. Start notes the request and takes the first
 * route whose prefix fits. A server's answer is made at once and troubles are applied to it; a
 * StagedTransfer then lets it arrive as the clock advances. A forwarding route just rewrites the
 * address and, as when no route fits, leaves the request to the caller by returning null.
 */
#include "engine/web/FakeWeb.h"

#include <algorithm>

#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "engine/time/Clock.h"
#include "engine/web/Address.h"

namespace {

constexpr size_t kMaxRemembered = 1000;
// In seconds. Frame lengths that are added up can end just below a round number. Without this, an answer after exactly
// 2 s could come one frame late.
constexpr double kSlack = 1e-6;

PerApp<FakeWeb> current;

std::string PathBelow(size_t prefixLength, std::string_view address) {
  // The query goes first, because unescaping could turn "%3F" into a new "?". If "a%20b.json?v=2"
  // follows the prefix, the path is "a b.json".
  std::string path = Address::Unescape(Address::WithoutQuery(address.substr(prefixLength)));
  if (path.starts_with('/')) path.erase(0, 1);
  return path;
}

class StagedTransfer final : public WebTransfer {
 public:
  StagedTransfer(WebAnswer served, Trouble trouble, bool withBody) : answer(std::move(served)), trouble(trouble) {
    // Added before the body is dropped, so that an answer to HEAD still tells the size of the full
    // one.
    if (!trouble.noLength) answer.headers.emplace_back("Content-Length", Concat(answer.body.size()));
    if (!withBody) answer.body.clear();
  }

  WebProgress Poll() override {
    const double passed = Clock::SinceStart() - began;
    const bool ended = passed + kSlack >= trouble.slow;
    const auto size = int64_t(answer.body.size());
    const bool cutOff = trouble.cutOff && size > 0;
    const int64_t sent = cutOff ? size / 2 : size;

    // With 1000 bytes and `slow` at 4, one second shows 250, or 125 if the answer will be cut off.
    // With `slow` at 0 the transfer has already ended, so nothing is divided by it.
    WebProgress progress{.received = ended ? sent : int64_t(double(sent) * passed / trouble.slow)};
    if (!trouble.noLength) progress.size = size;
    if (!ended) return progress;
    progress.result = cutOff ? WebResult::Connection : WebResult::Success;
    if (cutOff) progress.error = "The connection was cut off";
    progress.answer = std::move(answer);
    return progress;
  }

 private:
  WebAnswer answer;
  Trouble trouble;
  double began = Clock::SinceStart();
};

}  // namespace

FakeWeb& FakeWeb::Current() { return *current; }

FakeWeb& FakeWeb::Serve(std::string prefix, const std::filesystem::path& folder) {
  const size_t length = prefix.size();
  return Serve(std::move(prefix), [length, root = Setup::ProjectFolder() / folder](const WebQuestion& question) {
    return AnswerFromFolder(root, PathBelow(length, question.address));
  });
}

FakeWeb& FakeWeb::Serve(std::string prefix, Server server) {
  // At the front, because Start takes the first match and the newest route must win.
  routes.insert(routes.begin(), {.prefix = std::move(prefix), .server = std::move(server)});
  return *this;
}

FakeWeb& FakeWeb::ServeText(std::string prefix, std::string text) {
  return Serve(std::move(prefix), [text = std::move(text)](const WebQuestion&) { return WebAnswer{.body = text}; });
}

FakeWeb& FakeWeb::Forward(std::string prefix, std::string otherPrefix) {
  routes.insert(routes.begin(), {.prefix = std::move(prefix), .forwardTo = std::move(otherPrefix)});
  return *this;
}

FakeWeb& FakeWeb::Disturb(std::string pattern, Trouble trouble) {
  troubles.Add(std::move(pattern), trouble);
  return *this;
}

FakeWeb& FakeWeb::Calm() {
  troubles.Clear();
  return *this;
}

FakeWeb& FakeWeb::SetDelay(float seconds) {
  delay = seconds;
  return *this;
}

std::unique_ptr<WebTransfer> FakeWeb::Start(WebQuestion& question) {
  if (requested.size() == kMaxRemembered) requested.erase(requested.begin());
  requested.push_back(Concat(question.method, " ", question.address));

  const auto found =
      std::ranges::find_if(routes, [&](const Route& r) { return question.address.starts_with(r.prefix); });
  if (found == routes.end()) return nullptr;
  // A copy, because a server function may itself add routes, which would move the elements of
  // `routes` while it runs.
  const Route route = *found;
  if (!route.server) {
    question.address.replace(0, route.prefix.size(), route.forwardTo);
    return nullptr;
  }
  WebAnswer answer = route.server(question);
  Trouble trouble = troubles.Apply(PathBelow(route.prefix.size(), question.address), answer);
  // The delay is a minimum and is not added: 3 s of trouble with a delay of 1 s stay 3 s.
  trouble.slow = std::max(trouble.slow, delay);
  return std::make_unique<StagedTransfer>(std::move(answer), trouble, question.method != "HEAD");
}
