#pragma once

#include <filesystem>
#include <memory>

#include "tests/driver/Play.h"
#include "tests/game/services/accounts/histories/History.h"
#include "tests/support/ChildProcess.h"

// The coins of a gift. The pass brings as many.
inline constexpr int kCoinsOfGift = 500;

// What a device shows of the player's belongings.
struct Shown {
  Goods goods;
  // These two are in Unix seconds, by the device's clock.
  int64_t now = 0;
  int64_t endOfLives = 0;
  // Coins that were paid, but not shown to the player yet.
  int untoldCoins = 0;
  // How many passes the player has paid for on this device.
  int passesPaid = 0;
  // Whether the last step has taken a gift. False if the device knew that it was already taken.
  bool hasTaken = false;
};

// One of a player's devices. It runs the real game in a process of its own, which stands still between two steps. So a
// test can play several devices against each other, request by request.
class OwnedDevice {
 public:
  struct Options {
    int number = 0;
    // The file of the cloud's database.
    std::filesystem::path documents;
    DataFolder data = {};
    DateTime start{2026, 3, 4, 12, 0, 0};
  };

  // The game starts with the first call of BeginFor, Do or ComeToRest.
  explicit OwnedDevice(Options options);
  OwnedDevice(OwnedDevice&&) = default;
  // Ends the game as a player would. Returns false if an expectation in it has failed, which it has printed then.
  bool End();

  // Deletes what is on the device, and begins the game of a new player at the moment `now`. The player's first device
  // has all belongings, the others only sign in.
  Shown BeginFor(int player, bool isFirst, DateTime now);
  Shown Do(const Step& step);
  // Connects the device to a good network, and waits until everything is synced.
  Shown ComeToRest();

 private:
  enum class Kind { Begin, Step, Rest };
  struct Order {
    Kind kind;
    int player;
    bool isFirst;
    int64_t now;
    Step step;
  };
  class Process;

  Shown Send(const Order& order);

  int line = -1;
  // The process writes to this folder until it ends, so the folder must be destroyed after it.
  DataFolder data;
  std::unique_ptr<ChildProcess> process;
};
