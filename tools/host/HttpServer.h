#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "tools/host/Asker.h"

struct HttpRequest {
  std::string method;
  // Without the leading "/" and the query, and with its %-signs resolved.
  std::string path;
  std::string authorization;
  std::string player;
  std::string body;
  // The client's, as a trusted proxy tells it; as ClientAddress::NetworkOf counts it.
  std::string address;
  // Within that, as ClientAddress::HouseholdOf tells it.
  std::string household = {};
  // Gone once he has left. Of those who wait long it is noticed at once.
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

// HTTP, with or without TLS, on one thread that never waits for anybody: a slow client or a request that is kept
// waiting costs a socket only. With TLS the program has to ignore SIGPIPE.
class HttpServer {
 public:
  struct Options {
    std::string host = "127.0.0.1";
    // 0 takes a free one.
    int port = 0;
    // Files in PEM form; the key may lie in the certificate's.
    std::string certificate;
    std::string privateKey;
    // How long a request may take to arrive once it has begun.
    double patience = 10;
    // How many connections one address may keep open; 0: any number. Of more the one that asks nothing longest goes.
    int connectionsEach = 0;
    // Addresses whose header "X-Forwarded-For" is believed; nobody else's is.
    std::vector<std::string> proxies = {};
    // Each answer tells its time.
    std::function<DateTime()> clock;
    // Asked when a request announces more than 8 KB; what is larger is refused before it has arrived. None: 4 MB.
    std::function<size_t(const std::string& path, const std::string& authorization)> largestBody;
    // Who asks for this path may wait long, and holds nobody's place meanwhile.
    std::string listening;
    // Whether who shows that counts as one of the strangers at his address, or is somebody; all are strangers, if none.
    std::function<Asker(Asker stranger, const std::string& authorization)> identify;
  };
  // To be called once, from any thread, also after the server's end.
  using Reply = std::function<void(HttpAnswer)>;
  // Runs on the server's thread, so it only hands the work on.
  using Handler = std::function<void(HttpRequest, Reply)>;

  static bool IsLoopback(const std::string& host);
  // Where a proxy may be that was not named, and behind it all clients.
  static bool IsOwnMachine(const std::string& address) { return address == "127.0.0.1" || address == "::1"; }

  // Throws a sentence when the port or the certificate cannot be had.
  HttpServer(const Options& options, Handler handler);
  ~HttpServer();

  // "http://127.0.0.1:40123/".
  const std::string& Address() const { return address; }

 private:
  class Listener;

  std::unique_ptr<Listener> listener;
  std::string address;
};
