#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/time/DateTime.h"
#include "game/core/wallet/DataStoreManager.h"

class Game;

// Keeps the player's books: what was earned, what was spent, and how much must be left. The environment variable
// MANOR_MONTH=FOLDER makes it print a line a day, and write files into that folder; README.md lists them.
class Diary : public Tracked {
 public:
  explicit Diary(Game& game);

  // Checks that the player owns what was earned, less what was spent or has run out. The screen must show the right
  // numbers of coins and stars.
  void CheckWallet();
  // Starts the books again with what the player owns now, for example after the cloud save has come to a new device.
  void TakeOverWallet();
  void Note(const std::string& what) const;
  void CloseDay(int day);

  // The place to which changes are booked while no popup is open, such as "level" or a button's name.
  std::string place = "start";
  int wins = 0;
  int losses = 0;
  // The popups that opened by themselves, one list for each return from a level.
  std::vector<std::vector<std::string>> greetings;

 private:
  using Sums = std::map<std::string, int>;

  void Book(ScoreTypeEnum kind, int change);
  void BookBooster(const DataAmountChangeArgs<Match3BoosterType>& change);
  void BookTime(const DataAmountChangeArgs<UnlimitedTypeEnum>& change);
  // Books a change of an item under the popup or the place where it happened.
  void Enter(const std::string& item, int change);
  std::string Line(int day);
  // Writes the coins of the day by place, and how many are left. tools/simulate-month reads this.
  void WriteBooks(int day);

  Game& game;
  std::filesystem::path folder;
  std::map<ScoreTypeEnum, int> balance;
  std::map<Match3BoosterType, int> stock;
  std::map<UnlimitedTypeEnum, DateTime> ends;
  std::map<std::string, Sums> earned;
  std::map<std::string, Sums> spent;
};
