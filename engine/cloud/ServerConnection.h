#pragma once

#include <atomic>
#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

// A connection to a server, which stays open between requests. Its functions block, so use it on a worker.
class ServerConnection {
 public:
  static constexpr char kTimeHeader[] = "Server-Time";
  // How long requests may still take when the game ends.
  static constexpr double kFarewellSeconds = 1;

  struct Answer {
    // The HTTP status, or 0 if there was no answer.
    int status = 0;
    std::string body;
    // False if the request has certainly not reached the server.
    bool wasSent = false;
    // After how many seconds the server wants the next request. 0 if it has not set a pause.
    int retryAfter = 0;
    // The server's time, which it sends with every answer.
    std::optional<DateTime> time;
  };

  explicit ServerConnection(std::string address);
  ~ServerConnection();

  // Sends a request and waits for the answer. Gives up after `seconds` in which the request wasn't sent and no part of
  // the answer arrived. So a long answer also comes through a slow network. `path` is added to the connection's
  // address. Each of `headers` is a whole line, such as "Authorization: Bearer abc".
  Answer Post(std::string_view path, const std::string& body, const std::vector<std::string>& headers, double seconds);
  // Until when the server wants no more requests. Post does not wait for this; call Rest before it.
  std::chrono::steady_clock::time_point RestsUntil() const { return restsUntil; }
  // Waits until RestsUntil. Returns false if that would be after `limit`, or if the connection has ended.
  bool Rest(std::chrono::steady_clock::time_point limit) const;
  // Ends the running Post at once, without an answer. If none is running, the next one ends. Can be called from any
  // thread.
  void Interrupt();
  // Ends the connection after so many seconds: a running Post is stopped, and no other begins. The time that a running
  // Post has already taken counts. Can be called from any thread.
  void EndWithin(double seconds);
  bool HasEnded() const;
  // Makes each ServerConnection open a new connection to the server. Call this when the network may have changed, for
  // example when a phone wakes up: the old connections may then be dead, and nothing would tell the game. Running
  // requests are sent again.
  static void RenewAll() { ++renewals; }
  // Makes this connection end together with `other`. Call this before either is used.
  void EndWith(const ServerConnection& other) { end = other.end; }

 private:
  struct Handles;

  static inline std::atomic<int> renewals = 0;

  std::string address;
  std::unique_ptr<Handles> handles;
  // The value of `renewals` when the present connection was opened.
  int renewal = 0;
  std::atomic<bool> interrupted = false;
  using Moment = std::chrono::steady_clock::time_point;
  Moment restsUntil;
  // When the running Post has begun.
  std::atomic<Moment> begin = Moment::max();
  std::shared_ptr<std::atomic<Moment>> end = std::make_shared<std::atomic<Moment>>(Moment::max());
};
