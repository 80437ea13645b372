#pragma once

#include <cstdint>
#include <string>
#include <vector>

// What a player may do on his devices, and what may happen to them meanwhile. Plain data: the devices are processes.

struct Goods {
  int coins = 0;
  int stars = 0;
  int crackers = 0;
  // In the piggy bank.
  int savings = 0;
  // Steps back in the tray game.
  int undos = 0;
  int minutesOfLives = 0;
  // Of this month's pass.
  int keys = 0;

  bool operator==(const Goods&) const = default;
  Goods& operator+=(const Goods& more);
  std::string ToText() const;
};

enum class Act {
  // What changes his things, by `which`, a Deal. The game saves it two seconds later; at once after a won level.
  Deal,
  DealAndSave,
  // A gift that is given once, of the number `which`. Every device offers it until it knows that it was taken.
  TakeGift,
  BuyPass,
  SaveProgress,
  SignOut,
  ComeHome,
  // From two minutes in his pocket, in a tile game.
  Wake,
  Wait,
  LoseNetwork,
  FindNetwork,
  // Answers take a second from now on.
  SlowDown,
  SpeedUp,
  // What happens to the next save.
  NeverArrives,
  AnswerIsLost,
  ArrivesLater,
  ArrivesTwice,
  // Without a goodbye, when the step's frames are over.
  Kill
};

enum Deal { WinLevel, BuyPack, BuyCrackers, UseCracker, BuyMoves, DoTask, FillBank, BuyUndo, UseUndo, BuyBundle };
const Goods& ChangeBy(int deal);

struct Step {
  int device = 0;
  Act act = Act::Wait;
  int which = 0;
  // So long the device goes on, in frames of a tenth of a second, before another step is done anywhere.
  int frames = 0;

  std::string ToText() const;
};

// "the phone".
const char* NameOf(int device);

using History = std::vector<Step>;

enum class Weather { Good, Bad, Deadly };
History RandomHistory(uint64_t seed, int devices, Weather weather);
// A line for each step.
std::string TextOf(const History& history);
