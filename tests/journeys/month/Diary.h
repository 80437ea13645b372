#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/time/DateTime.h"
#include "game/core/wallet/DataStoreManager.h"

class Game;

// Keeps the books of a player's days. With MANOR_MONTH=FOLDER it also prints a line a day, and leaves there a picture
// of every day's main screen, `trail.txt`, all that he met and pressed, and `books.txt`, his coins.
class Diary : public Tracked {
 public:
  explicit Diary(Game& game);

  // All is what was earned less what was spent or has run out, in the store; coins and stars also on the screen.
  void CheckWallet();
  // What the cloud has brought to a new device.
  void TakeOverWallet();
  void Note(const std::string& what) const;
  void CloseDay(int day);

  // What changes are booked to while no popup is open.
  std::string place = "start";
  int wins = 0;
  int losses = 0;
  // For each coming home from a level, what opened by itself.
  std::vector<std::vector<std::string>> greetings;

 private:
  using Sums = std::map<std::string, int>;

  void Book(ScoreTypeEnum kind, int change);
  void BookBooster(const DataAmountChangeArgs<Match3BoosterType>& change);
  void BookTime(const DataAmountChangeArgs<UnlimitedTypeEnum>& change);
  // For each item: where it came from, or where it went.
  void Enter(const std::string& item, int change);
  std::string Line(int day);
  // For tools/simulate-month: the day's coins by place, and then what is left.
  void WriteBooks(int day);

  Game& game;
  std::filesystem::path folder;
  std::map<ScoreTypeEnum, int> balance;
  std::map<Match3BoosterType, int> stock;
  std::map<UnlimitedTypeEnum, DateTime> ends;
  std::map<std::string, Sums> earned;
  std::map<std::string, Sums> spent;
};
