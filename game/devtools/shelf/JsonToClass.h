#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"

// The reward table as a sheet exports it. Each row names one reward in one of its cells: "250 coins", "30 min", "2".
struct SampleData {
  struct Root {
    static void Describe(Description<Root>& type);

    std::string DailyRewards;
    std::string InfiniteLife;
    std::string Coins;
    std::string Propeller;
    std::string MultiColorBooster;
    std::string RocketBomb;
    std::string TNT;
    std::string MultiRocket;
    std::string Mallet;
    std::string MagicWand;
    std::string Cards;
    std::string CardCoins;
  };

  std::vector<Root> data;
};

// Turns the table content/JS.json into the lines of a reward list.
class JsonToClass final : public Component {
 public:
  static constexpr int kRewardCount = 100;

  static void Describe(Description<JsonToClass>& type);

  // All digits of the text as one number; without any it throws std::invalid_argument.
  static int GetNumbers(std::string_view text);
  // Whether the text counts minutes.
  static bool IsUnlimited(std::string_view text, int& amount);
  // The number of one of the seven boosters.
  static int RandomBooster();
  static void TestString();

  void FillData();
  // Throws at the first missing row or line, and at a cell without digits; the lines before stay written.
  void FillDataInItems();

  // The lines of the reward list to fill.
  GenericRewardHolder rewardHolder{std::vector<ItemAmountPair>(kRewardCount)};
  SampleData data;
};
