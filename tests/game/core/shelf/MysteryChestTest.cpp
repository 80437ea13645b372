#include <gmock/gmock.h>

#include "game/core/shelf/MysteryChestCollectionSO.h"
#include "game/core/shelf/MysteryChestItemPool.h"
#include "game/core/time/Timestamp.h"
#include "tests/support/EngineTest.h"

using testing::UnorderedElementsAre;

namespace {

// A chest with the rewards 1 to 4, all equally likely. Number 4 is the big reward.
BaseMysteryChest Chest(float multiplier, bool areUnique = false) {
  BaseMysteryChest chest{.BigRewardId = 4, .PoolMultiplier = multiplier};
  for (const int id : {1, 2, 3, 4})
    chest.MysteryChestRewards.push_back({.RewardId = id, .Probability = 1, .UniqueReward = areUnique});
  return chest;
}

std::vector<int> Deal(MysteryChestItemPool& pool, size_t count) {
  std::vector<int> ids;
  while (ids.size() < count) ids.push_back(pool.PopReward().value().RewardId);
  return ids;
}

using MysteryChests = EngineTest;

TEST_F(MysteryChests, TheChanceOfANewRewardFallsWithEachGivenOneButNotBelowATenth) {
  constexpr int kTrials = 2000;
  const std::pair<std::vector<int>, double> cases[] = {{{4, 99}, 1}, {{1}, 0.5}, {{1, 2}, 0.1}};
  for (const auto& [given, chance] : cases) {
    int fresh = 0;
    for (int trial = 0; trial < kTrials; ++trial) {
      MysteryChestItemPool pool(Chest(50));
      pool.InitGivenRewards(given);
      if (std::ranges::count(given, Deal(pool, 1)[0]) == 0) ++fresh;
    }
    EXPECT_NEAR(double(fresh) / kTrials, chance, 0.04);
  }
}

TEST_F(MysteryChests, UniqueRewardsComeBackOnlyWhenThereIsNothingElse) {
  MysteryChestItemPool unique(Chest(50, true));
  EXPECT_THAT(Deal(unique, 3), UnorderedElementsAre(1, 2, 3));
  EXPECT_THAT(Deal(unique, 3), UnorderedElementsAre(1, 2, 3));

  BaseMysteryChest chest = Chest(0, true);
  chest.MysteryChestRewards[1].UniqueReward = false;
  MysteryChestItemPool mixed(chest);
  mixed.InitGivenRewards({3, 2, 1});
  EXPECT_THAT(mixed.GetGivenRewardIds(), testing::ElementsAre(2, 3, 1));
  EXPECT_THAT(Deal(mixed, 10), testing::Each(2));
  EXPECT_FALSE(MysteryChestItemPool({}).PopReward());
}

TEST_F(MysteryChests, ACollectionIsReadFromXmlAndIsActiveByTheServersTime) {
  const auto chests = MysteryChestCollectionSO::FromXml(R"(<Chests><MysteryChest Id="7">
    <StartDate>100</StartDate><EndDate>200</EndDate><OpenWithKeyType>Special</OpenWithKeyType><ChestName/>
    <MysteryChestRewards><MysteryChestReward><RewardId>1</RewardId><UniqueReward>true</UniqueReward>
      <RewardData><Type>Score</Type><SubType>1</SubType><Value>50</Value></RewardData>
    </MysteryChestReward></MysteryChestRewards></MysteryChest></Chests>)");
  ASSERT_TRUE(chests);
  const BaseMysteryChest& chest = *chests->GetChestById(7);
  EXPECT_TRUE(chest.CanBuyWithKeyType(MysteryChestKeyTypeEnum::Special));
  EXPECT_EQ(chest.GetReward(1)->RewardData, ExchangeDataBase(ExchangeTypeEnum::Score, 1, 50));
  EXPECT_TRUE(chests->GetActiveChests().empty());
  Timestamp::UpdateServerTime(199);
  Advance(2);
  EXPECT_EQ(chests->GetActiveChests().size(), 1u);
  EXPECT_EQ(chest.GetRemainingTime(), -1);
}

}  // namespace
