#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/web/Serving.h"

// The servers that a test puts up, without sockets and in game time. Every request comes by here first. Addresses
// that nobody serves go to Setup::web, else to the network; without workers only to this machine.
//   StagedWeb::Current().Serve("https://content.test/", "tests/data/server").Disturb("bundles/*", {.cutOff = true});
class StagedWeb {
 public:
  using Server = std::function<WebAnswer(const WebQuestion&)>;

  static StagedWeb& Current();

  // Of several prefixes that fit, the one given last holds. A relative folder starts at the project's.
  StagedWeb& Serve(std::string prefix, const std::filesystem::path& folder);
  StagedWeb& Serve(std::string prefix, Server server);
  StagedWeb& ServeText(std::string prefix, std::string text);
  // Asks another address in the place of these, such as the content server on this machine.
  StagedWeb& Forward(std::string prefix, std::string otherPrefix);

  // For what is served here; see Troubles.
  StagedWeb& Disturb(std::string pattern, Trouble trouble);
  StagedWeb& Calm();
  // Every answer served here takes at least so long; with 0 it comes in the next frame.
  StagedWeb& SetDelay(float seconds);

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
