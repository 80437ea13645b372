#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

struct HttpRequest {
  std::string method;
  // Without the leading "/" and the query, and with its %-signs resolved.
  std::string path;
  std::string authorization;
  std::string player;
  std::string body;
  // The client's, as a trusted proxy tells it; as ClientAddress counts it.
  std::string address;
  // Gone once he has left.
  std::weak_ptr<const void> client = {};
};

struct HttpAnswer {
  int status = 200;
  std::string body;
  std::string type = "text/plain; charset=utf-8";
  // In how many seconds the client may come again; 0 says nothing of that.
  int retryAfter = 0;
  // In place of `body`: many answers may share it, so that a file costs its size once, however many load it.
  std::shared_ptr<const std::string> shared = {};
};

// Plain HTTP on one thread that never waits for anybody: a request that is kept waiting costs a socket only. It is for
// this machine and its own network; before the world stands nginx, which keeps slow clients and crowds away.
class HttpServer {
 public:
  struct Options {
    // A private address.
    std::string host = "127.0.0.1";
    // 0 takes a free one.
    int port = 0;
    // How long a request may take to arrive once it has begun.
    double receiveTimeoutSeconds = 10;
    // Addresses whose header "X-Forwarded-For" is believed; nobody else's is.
    std::vector<std::string> proxies = {};
    // Each answer tells its time.
    std::function<DateTime()> clock = {};
    // What is larger is refused before it has arrived. None: 4 MB, which is the most for all.
    std::function<size_t(const std::string& path, const std::string& authorization)> largestBody = {};
  };
  // To be called once, from any thread, also after the server's end.
  using Reply = std::function<void(HttpAnswer)>;
  // Runs on the server's thread, so it only hands the work on.
  using Handler = std::function<void(HttpRequest, Reply)>;

  // Where a proxy may be that was not named, and behind it all clients.
  static bool IsOwnMachine(const std::string& address) { return address == "127.0.0.1" || address == "::1"; }

  // Throws a sentence when it cannot or must not listen there.
  HttpServer(const Options& options, Handler handler);
  ~HttpServer();

  // "http://127.0.0.1:40123/".
  const std::string& Address() const { return address; }

 private:
  class Listener;

  std::unique_ptr<Listener> listener;
  std::string address;
};
