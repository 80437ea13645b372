#pragma once

#include <atomic>
#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

// One kept connection to a server, for a thread that can wait.
class ServerConnection {
 public:
  static constexpr char kTimeHeader[] = "Server-Time";
  // So long a game that ends lets a server take its last words.
  static constexpr double kFarewellSeconds = 1;

  struct Answer {
    // 0 when none came.
    int status = 0;
    std::string body;
    // False when the request has certainly not reached the server.
    bool wasSent = false;
    // When the server has had enough: in how many seconds it wants to be asked again.
    int retryAfter = 0;
    // The server's clock, which every answer of its tells.
    std::optional<DateTime> time;
  };

  explicit ServerConnection(std::string address);
  ~ServerConnection();

  // `path` goes on from the address; `headers` are whole lines.
  Answer Post(std::string_view path, const std::string& body, const std::vector<std::string>& headers, double seconds);
  // Until when the last answer has asked for rest. Post itself does not wait for it.
  std::chrono::steady_clock::time_point RestsUntil() const { return restsUntil; }
  // Waits for that. False when it would take longer, or when the line has ended.
  bool Rest(std::chrono::steady_clock::time_point limit) const;
  // From any thread: the running Post, or else the next one, ends at once without an answer.
  void Interrupt();
  // From any thread: after so many seconds no Post goes on or begins. Those that the running one has waited count.
  void EndWithin(double seconds);
  bool HasEnded() const;
  // Ends whenever that one does. To be called before either is used.
  void EndWith(const ServerConnection& other) { end = other.end; }

 private:
  struct Handles;

  std::string address;
  std::unique_ptr<Handles> handles;
  std::atomic<bool> interrupted = false;
  using Moment = std::chrono::steady_clock::time_point;
  Moment restsUntil;
  // The running Post.
  std::atomic<Moment> begin = Moment::max();
  std::shared_ptr<std::atomic<Moment>> end = std::make_shared<std::atomic<Moment>>(Moment::max());
};
