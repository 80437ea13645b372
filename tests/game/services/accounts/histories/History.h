#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Random histories: what a player may do on several devices, and what may happen to the devices meanwhile. Step and
// Goods are plain data, because a test exchanges them with the processes of the devices.

struct Goods {
  int coins = 0;
  int stars = 0;
  int crackers = 0;
  // The coins in the piggy bank.
  int savings = 0;
  // Steps back in the tray game.
  int undos = 0;
  int minutesOfLives = 0;
  // Keys of this month's season pass.
  int keys = 0;

  bool operator==(const Goods&) const = default;
  Goods& operator+=(const Goods& more);
  std::string ToText() const;
};

enum class Act {
  // These two change what the player owns, by the Deal `which`. The game saves that two seconds later, or with
  // DealAndSave at once, as after a won level.
  Deal,
  DealAndSave,
  // Takes the gift with the number `which`, which is given only once. Each device offers it until it knows that it was
  // taken.
  TakeGift,
  BuyPass,
  SaveProgress,
  SignOut,
  ComeHome,
  // The device returns to a tile game from two minutes in the background.
  Wake,
  Wait,
  LoseNetwork,
  FindNetwork,
  // From now on, the cloud needs a second for each answer.
  SlowDown,
  SpeedUp,
  // What happens to the next save; see BadLine.
  NeverArrives,
  AnswerIsLost,
  ArrivesLater,
  ArrivesTwice,
  // Kills the game when the step's frames are over.
  Kill
};

enum Deal { WinLevel, BuyPack, BuyCrackers, UseCracker, BuyMoves, DoTask, FillBank, BuyUndo, UseUndo, BuyBundle };
const Goods& ChangeBy(int deal);

struct Step {
  int device = 0;
  Act act = Act::Wait;
  int which = 0;
  // How long the device goes on before the next step happens on any device, in frames of a tenth of a second.
  int frames = 0;

  std::string ToText() const;
};

// Returns the device's name, such as "the phone".
const char* NameOf(int device);

using History = std::vector<Step>;

enum class Weather { Good, Bad, Deadly };
History RandomHistory(uint64_t seed, int devices, Weather weather);
// Returns the steps as text, one in each line.
std::string TextOf(const History& history);
