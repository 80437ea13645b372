#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

struct HttpRequest {
  std::string method;
  // Without the leading "/" and the query. Signs such as "%20" are already decoded.
  std::string path;
  std::string authorization;
  std::string player;
  std::string body;
  // The client's address as ClientAddress::LimitKey returns it. Behind a trusted proxy this is the address that the
  // proxy reports.
  std::string address;
  // Expires when the client disconnects.
  std::weak_ptr<const void> client = {};
  // The kinds of compression that the client understands, for example "gzip, zstd".
  std::string encodings = {};
};

struct HttpAnswer {
  int status = 200;
  std::string body;
  std::string type = "text/plain; charset=utf-8";
  // How the body is compressed, for example "zstd". nginx may compress the answer only if this is empty.
  std::string encoding = {};
  // After how many seconds the client may try again. 0 if the answer doesn't say.
  int retryAfter = 0;
  // Is sent instead of `body`. Many answers can share it, so a file is in memory only once, however many clients load
  // it.
  std::shared_ptr<const std::string> shared = {};
};

// Serves plain HTTP on one thread that never waits, so a request that has to wait costs only a socket. It is for this
// machine and its local network. A public server needs nginx in front of it, which keeps slow clients and crowds away.
class HttpServer {
 public:
  struct Options {
    // Must be a private address.
    std::string host = "127.0.0.1";
    // 0 takes any free port.
    int port = 0;
    // How long a request may take to arrive after its first byte.
    double receiveTimeoutSeconds = 10;
    // The addresses of trusted proxies. "X-Forwarded-For" is ignored in requests from anybody else.
    std::vector<std::string> proxies = {};
    // Returns the time that is sent with each answer.
    std::function<DateTime()> clock = {};
    // Returns whether a request may have a body of `size` bytes. Otherwise the request is refused before its body has
    // arrived. Bodies of more than 4 MB are always refused.
    std::function<bool(size_t size, const std::string& path, const std::string& authorization)> acceptsBody = {};
  };
  // Sends the answer to one request. Call it once, from any thread. After the server's end it does nothing.
  using Reply = std::function<void(HttpAnswer)>;
  // Runs on the server's only thread. So it must not wait, and passes the work on to other threads.
  using Handler = std::function<void(HttpRequest, Reply)>;

  // Returns true for this machine's own addresses. The daily limits skip them: a proxy that isn't in `proxies` may run
  // here, and all its clients would then count as one.
  static bool IsOwnMachine(const std::string& address) { return address == "127.0.0.1" || address == "::1"; }

  // Throws a message for the operator if the server can't listen at `host`, or if that address isn't private.
  HttpServer(const Options& options, Handler handler);
  ~HttpServer();

  // Returns the server's address, such as "http://127.0.0.1:40123/".
  const std::string& Address() const { return address; }

 private:
  class Listener;

  std::unique_ptr<Listener> listener;
  std::string address;
};
