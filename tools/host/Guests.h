#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>

// The connections that are open. Where there are too many, one gives way to the next, of the address that has most, and
// there of the household that has most: so nobody can lock the door by standing in it.
class Guests {
 public:
  // One of them, for as long as it is open.
  class Visit {
   public:
    // `leave` ends it soon.
    Visit(std::shared_ptr<Guests> guests, std::string address, std::string household, std::function<void()> leave);
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;
    ~Visit();

    // While the client waits for the server he cannot be asked to leave.
    void Serve();
    // He waits for news, which may never come: so he has to leave for who asks something.
    void LetListen();
    void WaitForHim();
    // Through a proxy's connections come many.
    void MoveTo(const std::string& client, const std::string& itsHousehold);

    const std::string& Address() const { return address; }
    const std::string& Household() const { return household; }

   private:
    friend Guests;

    void End();

    std::string address;
    std::string household;
    const std::shared_ptr<Guests> guests;
    const std::function<void()> leave;
    // None once he has been asked to leave.
    std::optional<uint64_t> turn;
  };

  size_t Count() const { return count; }
  void MakeRoom();
  // For one more from there. False when the server is working for so many of them already.
  bool MakeRoomAt(const std::string& address, size_t most);

 private:
  // The longest first.
  using Turns = std::map<uint64_t, Visit*>;
  struct Home {
    size_t count = 0;
    // Those for whom the server waits.
    Turns idle;
    Turns listening;
  };
  struct Crowd {
    size_t count = 0;
    std::map<std::string, Home> homes;
  };

  Home& HomeOf(const Visit& visit) { return crowds[visit.address].homes[visit.household]; }
  void Count(const Visit& visit, int change);
  static bool Dismiss(const Crowd& crowd);

  size_t count = 0;
  uint64_t lastTurn = 0;
  std::map<std::string, Crowd> crowds;
  std::set<std::pair<size_t, std::string>> bySize;
};
