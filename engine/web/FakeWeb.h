#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/web/Serving.h"

// The servers that a test puts up, without sockets and in game time. Every request comes by here first. Addresses
// that nobody serves go to Setup::web, else to the network; without workers only to this machine.
//   StagedWeb::Current().Serve("https://content.test/", "tests/data/server").Disturb("bundles/*", {.cutOff = true});
class FakeWeb {
 public:
  using Server = std::function<WebAnswer(const WebQuestion&)>;

  static FakeWeb& Current();

  // Of several prefixes that fit, the one given last holds. A relative folder starts at the project's.
  FakeWeb& Serve(std::string prefix, const std::filesystem::path& folder);
  FakeWeb& Serve(std::string prefix, Server server);
  FakeWeb& ServeText(std::string prefix, std::string text);
  // Asks another address in the place of these, such as the content server on this machine.
  FakeWeb& Forward(std::string prefix, std::string otherPrefix);

  // For what is served here; see Troubles.
  FakeWeb& Disturb(std::string pattern, Trouble trouble);
  FakeWeb& Calm();
  // Every answer served here takes at least so long; with 0 it comes in the next frame.
  FakeWeb& SetDelay(float seconds);

  // The last thousand questions, served here or not, oldest first: "GET https://content.test/levels/12.json".
  const std::vector<std::string>& Requested() const { return requested; }
  void ForgetRequested() { requested.clear(); }

  // For Web: none when nobody here serves it. A forwarded question has its new address then.
  std::unique_ptr<WebTransfer> Start(WebQuestion& question);

 private:
  struct Route {
    std::string prefix;
    Server server;
    std::string forwardTo;
  };

  std::vector<Route> routes;
  Troubles troubles;
  float delay = 0;
  std::vector<std::string> requested;
};
