#pragma once

#include "tests/driver/Play.h"

class MySaveSystemDataModel;
enum class Match3BoosterType;

// One more than the last level that the game has.
int LevelBeyondTheLast();

// The data of somebody who has played before: the first-run defaults, at level 1, with the opening films and the first
// cutscene behind him. Changes apply in their order: `DataFolder data = Player().Level(12).Coins(500);`
class Player : public DataFolder {
 public:
  Player();

  Player& Level(int level);
  Player& Coins(int coins);
  Player& Stars(int stars);
  Player& Lives(int lives);
  Player& Boosters(Match3BoosterType booster, int count);
  // The area on the map, and the episode that is played in it.
  Player& Area(int area);
  Player& Episode(int episode);
  // The opening films and the first cutscene are still to come.
  Player& BeforeTheStory();
  // Changes the saved records through their typed containers.
  Player& Records(std::function<void(MySaveSystemDataModel&)> change);
  // His device has ad networks.
  Player& WithAds() { return With(GameSteps::kAdsKey, GameSteps::kAdsReady); }
  Player& With(std::string key, Preferences::Value value);
};
