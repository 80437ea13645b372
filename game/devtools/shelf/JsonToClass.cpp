/*
 * Turns a loaded table of reward texts into pairs of item and amount. FillData must run first to
 * load the rows, then FillDataInItems converts the first kRewardCount of them by position. The
 * list of counted columns serves both the reading of the table and the choice of the reward.
 */
#include "game/devtools/shelf/JsonToClass.h"

#include "engine/files/Assets.h"
#include "engine/objects/Log.h"
#include "engine/time/Random.h"
#include "game/core/helpers/Utils.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/shell/helpers/CustomExtensionMethods.h"

REGISTER(JsonToClass);

namespace {

using Row = SampleData::Root;

constexpr char kTable[] = "JS";
// The upper end of the random range, itself excluded.
constexpr int kBoosterCount = 7;

// Ties a column's name in the table to its member and its item, so that Describe and RewardOf use
// the same list.
struct Column {
  std::string_view name;
  std::string Row::* cell;
  RewardableItemEnum kind;
};

// The columns that name an item and its amount. If a row has several of them, the first one counts.
constexpr Column kCountedColumns[] = {
    {"InfiniteLife", &Row::InfiniteLife, RewardableItemEnum::Unlimited_Life},
    {"Coins", &Row::Coins, RewardableItemEnum::Coin},
    {"Propeller", &Row::Propeller, RewardableItemEnum::Propeller},
    {"MultiColorBooster", &Row::MultiColorBooster, RewardableItemEnum::MultiColorBooster},
    {"RocketBomb", &Row::RocketBomb, RewardableItemEnum::BombAndRocket},
    {"TNT", &Row::TNT, RewardableItemEnum::TNT},
    {"MultiRocket", &Row::MultiRocket, RewardableItemEnum::MultiRocket},
    {"Mallet", &Row::Mallet, RewardableItemEnum::Mallet},
    {"MagicWand", &Row::MagicWand, RewardableItemEnum::MagicWand}};

// Picks the reward from the first filled column: "250 coins" in Coins gives 250 of Coin, while "30
// min" in InfiniteLife gives the amount 30 and the unlimited type for that column's kind.
ItemAmountPair RewardOf(const Row& row) {
  for (const Column& column : kCountedColumns) {
    if ((row.*column.cell).empty()) continue;
    int amount = 0;
    // Sets `amount` in both cases, not only for times.
    const bool isTimed = JsonToClass::IsUnlimited(row.*column.cell, amount);
    return {isTimed ? CustomExtensionMethods::GetUnlimitedTypeOfThis(column.kind) : column.kind, amount};
  }
  // The text of a card cell is not read: any text gives one random booster, so filling again can
  // give another result.
  if (row.Cards.empty() && row.CardCoins.empty()) return {RewardableItemEnum::None, 0};
  return {RewardableItemEnum(JsonToClass::RandomBooster()), 1};
}

}  // namespace

CHECK_CONTENT(kTable, std::vector<Row>);

void SampleData::Root::Describe(Description<Root>& type) {
  type.Field("DailyRewards", &Root::DailyRewards);
  for (const Column& column : kCountedColumns) type.Field(column.name, column.cell);
  type.Field("Cards", &Root::Cards).Field("CardCoins", &Root::CardCoins);
}

void JsonToClass::Describe(Description<JsonToClass>& type) {
  type.Field("rewardHolder", &JsonToClass::rewardHolder)
      .Call("FillData", &JsonToClass::FillData)
      .Call("FillDataInItems", &JsonToClass::FillDataInItems);
}

int JsonToClass::GetNumbers(std::string_view text) {
  std::string digits(text);
  // Joins digits across gaps and drops signs and points, so "10.5" becomes 105.
  std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
  return Utils::GetIntParse(digits);
}

bool JsonToClass::IsUnlimited(std::string_view text, int& amount) {
  amount = GetNumbers(text);
  // The search is case-sensitive: "30 Min" counts as a plain amount.
  return text.find("min") != text.npos;
}

int JsonToClass::RandomBooster() { return Random::Range(0, kBoosterCount); }

void JsonToClass::TestString() { Log::Info(GetNumbers("5 min")); }

void JsonToClass::FillData() {
  const auto rows = Assets::Load<std::vector<Row>>(kTable);
  // If the load yields nothing, the earlier rows are dropped too, and FillDataInItems then throws
  // at row 0.
  data.data = rows ? *rows : std::vector<Row>();
}

void JsonToClass::FillDataInItems() {
  for (int i = 0; i < kRewardCount; ++i) rewardHolder.SetData(i, RewardOf(data.data.at(i)));
}
