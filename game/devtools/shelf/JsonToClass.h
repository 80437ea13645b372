#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"

// A table of rewards, as a spreadsheet exports it. Each row has one reward, in the column for its kind. Examples of
// cells: "250 coins", "30 min", "2".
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

// Converts the table content/JS.json into a list of rewards.
class JsonToClass final : public Component {
 public:
  static constexpr int kRewardCount = 100;

  static void Describe(Description<JsonToClass>& type);

  // Returns all digits of the text as one number: 250 for "250 coins". Throws std::invalid_argument if there are none.
  static int GetNumbers(std::string_view text);
  // Whether the text is a time in minutes, such as "30 min". Sets `amount` to the number in the text.
  static bool IsUnlimited(std::string_view text, int& amount);
  // Returns a random number from 0 to 6, which stands for one of seven boosters.
  static int RandomBooster();
  static void TestString();

  void FillData();
  // Writes the rewards of `data` into `rewardHolder`. Throws an exception if `data` has fewer than kRewardCount rows,
  // or if a cell has no digits. The rewards before that stay written.
  void FillDataInItems();

  GenericRewardHolder rewardHolder{std::vector<ItemAmountPair>(kRewardCount)};
  SampleData data;
};
