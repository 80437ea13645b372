#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>

// The connections that are open. Where there are too many, the one for whose client the server has waited longest gives
// way to the next: so nobody can lock the door by standing in it.
class Guests {
 public:
  // One of them, for as long as it is open.
  class Visit {
   public:
    // `leave` ends it soon.
    Visit(std::shared_ptr<Guests> guests, std::string address, std::function<void()> leave);
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;
    ~Visit();

    // While the client waits for the server he cannot be asked to leave.
    void Serve();
    void WaitForHim();

    const std::string address;

   private:
    friend Guests;

    void End();

    const std::shared_ptr<Guests> guests;
    const std::function<void()> leave;
    // None once he has been asked to leave.
    std::optional<uint64_t> turn;
  };

  size_t Count() const { return count; }
  void MakeRoom() { Dismiss(idle); }
  // For one more from there. False when the server is working for so many of them already.
  bool MakeRoomAt(const std::string& address, size_t most);

 private:
  // Those for whom the server waits, the longest first.
  using Idle = std::map<uint64_t, Visit*>;
  struct Crowd {
    size_t count = 0;
    Idle idle;
  };

  static void Dismiss(const Idle& idle);

  size_t count = 0;
  uint64_t lastTurn = 0;
  Idle idle;
  std::map<std::string, Crowd> crowds;
};
