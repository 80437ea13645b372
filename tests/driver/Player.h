#pragma once

#include "tests/driver/Play.h"

class MySaveSystemDataModel;
enum class Match3BoosterType;

// Returns the level of a player who has won all levels of the game: one more than the last level.
int LevelBeyondTheLast();

// The data of a player at level 1 who has seen the opening films and the first cutscene. Everything else is as at the
// first start. Add what a test needs, for example `DataFolder data = Player().Level(12).Coins(500);`. The changes are
// made in this order.
class Player : public DataFolder {
 public:
  Player();

  Player& Level(int level);
  Player& Coins(int coins);
  Player& Stars(int stars);
  Player& Lives(int lives);
  Player& Boosters(Match3BoosterType booster, int count);
  // `Area` sets the area on the map, and `Episode` the episode that is played in it.
  Player& Area(int area);
  Player& Episode(int episode);
  // The player has not seen the opening films and the first cutscene.
  Player& BeforeTheStory();
  // Calls `change` with the saved records, such as `Quests`, and stores them again.
  Player& Records(std::function<void(MySaveSystemDataModel&)> change);
  // Adds ad networks to the device. Without them, the game has no ads in tests.
  Player& WithAds() { return With(GameSteps::kAdsKey, GameSteps::kAdsReady); }
  Player& With(std::string key, Preferences::Value value);
};
