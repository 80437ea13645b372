#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/web/Serving.h"

// Lets a test play the servers, without sockets and in game time. Every request comes here first.
// A request that no call of Serve covers goes to Setup::web if that is set, otherwise to the real network. In a run
// without worker threads, as in tests, the network only reaches this machine and the addresses to which Forward leads.
//   FakeWeb::Current().Serve("https://content.test/", "tests/data/server").Disturb("bundles/*", {.cutOff = true});
class FakeWeb {
 public:
  using Server = std::function<WebAnswer(const WebQuestion&)>;

  static FakeWeb& Current();

  // Serves all addresses that begin with `prefix`. If several prefixes fit, the one that was added last counts. A
  // relative folder starts at the project's folder.
  FakeWeb& Serve(std::string prefix, const std::filesystem::path& folder);
  FakeWeb& Serve(std::string prefix, Server server);
  FakeWeb& ServeText(std::string prefix, std::string text);
  // Sends requests for these addresses to others instead, for example to the content server on this machine.
  FakeWeb& Forward(std::string prefix, std::string otherPrefix);

  // Makes answers go wrong that are served here; see Troubles. Calm ends this.
  FakeWeb& Disturb(std::string pattern, Trouble trouble);
  FakeWeb& Calm();
  // Sets the minimum time for each answer that is served here, in seconds. With 0, answers come in the next frame.
  FakeWeb& SetDelay(float seconds);

  // The last thousand requests, oldest first, including those that are not served here: "GET
  // https://content.test/levels/12.json".
  const std::vector<std::string>& Requested() const { return requested; }
  void ForgetRequested() { requested.clear(); }

  // Called by Web. Returns null if nobody serves the address here. If the address is forwarded, changes it in
  // `question`.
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
