#pragma once

#include <functional>
#include <memory>
#include <string>

struct HttpRequest {
  std::string method;
  // Without the leading "/" and the query, and with its %-signs resolved.
  std::string path;
  std::string authorization;
  std::string player;
  std::string body;
  // The client's, or his proxy's.
  std::string address;
};

struct HttpAnswer {
  int status = 200;
  std::string body;
  std::string type = "text/plain; charset=utf-8";
};

// HTTP, with or without TLS, on one thread that never waits for anybody: a slow client or a request that is kept
// waiting costs a socket only.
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
  };
  // To be called once, from any thread, also after the server's end.
  using Reply = std::function<void(HttpAnswer)>;
  // Runs on the server's thread, so it only hands the work on.
  using Handler = std::function<void(HttpRequest, Reply)>;

  static bool IsLoopback(const std::string& host);

  // Throws when the port or the certificate cannot be had.
  HttpServer(const Options& options, Handler handler);
  ~HttpServer();

  // "http://127.0.0.1:40123/".
  const std::string& Address() const { return address; }

 private:
  class Listener;

  std::unique_ptr<Listener> listener;
  std::string address;
};
