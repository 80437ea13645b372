#pragma once

#include <filesystem>
#include <memory>

#include "tests/driver/Play.h"
#include "tests/game/services/accounts/histories/History.h"
#include "tests/support/ChildProcess.h"

// Also what the pass brings.
inline constexpr int kCoinsOfGift = 500;

// What a device shows of its player's things.
struct Shown {
  Goods goods;
  // By its clock, and in Unix seconds.
  int64_t now = 0;
  int64_t endOfLives = 0;
  // Paid, and still to be told.
  int untoldCoins = 0;
  // Passes that he has paid for on this device.
  int passesPaid = 0;
  // The gift was still to be had.
  bool hasTaken = false;
};

// One of a player's devices: the real game in a process of its own, which stands still between two steps. So a test
// can play several against each other, request by request.
class OwnedDevice {
 public:
  struct Options {
    int number = 0;
    // The cloud's file.
    std::filesystem::path documents;
    DataFolder data = {};
    DateTime start{2026, 3, 4, 12, 0, 0};
  };

  // The game starts with the first order.
  explicit OwnedDevice(Options options);
  OwnedDevice(OwnedDevice&&) = default;
  // Ends the game as a player would. False when a test in it has failed; what it said has been printed.
  bool End();

  // From now on, which is that moment, it is a new player's, whatever its data were. The first device brings his things
  // along, the others sign in.
  Shown BeginFor(int player, bool isFirst, DateTime now);
  Shown Do(const Step& step);
  // On a good network, until nothing is under way.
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
  // Goes after the process, which writes there to its end.
  DataFolder data;
  std::unique_ptr<ChildProcess> process;
};
