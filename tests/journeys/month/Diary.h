#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/core/items/ScoreTypeEnum.h"

class Game;

// Keeps the books of a player's days. With MANOR_MONTH=FOLDER it also prints a line a day, and leaves there a picture
// of every day's main screen and `trail.txt`, all that he met and pressed.
class Diary : public Tracked {
 public:
  explicit Diary(Game& game);

  // Coins and stars are what was earned less what was spent, in the store and on the screen.
  void CheckWallet();
  // What the cloud has brought to a new device.
  void TakeOverWallet();
  void Note(const std::string& what) const;
  void CloseDay(int day);

  // What coins are booked to.
  std::string place;
  int wins = 0;
  int losses = 0;
  // For each coming home from a level, what opened by itself.
  std::vector<std::vector<std::string>> greetings;

 private:
  void Book(ScoreTypeEnum kind, int change);
  std::string Line(int day) const;

  Game& game;
  std::filesystem::path folder;
  std::map<ScoreTypeEnum, int> balance;
  std::map<std::string, int> earned;
  std::map<std::string, int> spent;
};
