#include <gmock/gmock.h>

#include "engine/files/Preferences.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/UnlockPort.h"
#include "tests/support/EngineTest.h"

using testing::ElementsAre;

namespace {

using Change = DataAmountChangeArgs<ScoreTypeEnum>;

struct Neighbours : Tracked, AnalyticsPort, UnlockPort {
  void AddAreaEntry(const BalanceChange& entry) override { area.push_back(entry); }
  void AddLevelBalanceEntry(const BalanceChange& entry) override { level.push_back(entry); }
  int GetRemainingTime(UnlimitedTypeEnum type) override { return seconds[type]; }
  bool Activate(UnlimitedTypeEnum type, int duration, int reasonId, int) override {
    EXPECT_EQ(reasonId, 1001);
    seconds[type] += duration;
    return true;
  }

  std::vector<BalanceChange> area;
  std::vector<BalanceChange> level;
  std::map<UnlimitedTypeEnum, int> seconds;
};

class WalletRules : public EngineTest {
 protected:
  WalletRules() {
    AnalyticsPort::StandIn(&neighbours);
    UnlockPort::StandIn(&neighbours);
    DataStoreManager::ScoreTypeAmountChange.Add(&neighbours,
                                                [this](const Change& change) { changes.push_back(change); });
  }

  Neighbours neighbours;
  std::vector<Change> changes;
};

TEST_F(WalletRules, EachRewardGoesToItsOwnKeyOrNowhere) {
  using enum RewardableItemEnum;
  const std::map<RewardableItemEnum, std::string> keys = {{MagicWand, "MagicWandBoosterStorage"},
                                                          {Mallet, "HammerBoosterStorage"},
                                                          {MultiRocket, "CrossBoosterStorage"},
                                                          {TNT, "BombBoosterStorage"},
                                                          {MultiColorBooster, "RainbowBallStorage"},
                                                          {Propeller, "DoublePlaneStorage"},
                                                          {BombAndRocket, "BombAndFireworkStorage"},
                                                          {Coin, "CoinsStorage"},
                                                          {WildCard, "WildCardStorage"},
                                                          {Star, "StarStorage"}};
  for (const RewardableItemEnum item : EnumValues<RewardableItemEnum>()) {
    SCOPED_TRACE(EnumName(item));
    Preferences::DeleteAll();
    DataStoreManager::SetAmount(item, 3);
    const bool isTimed = EnumName(item).starts_with("Unlimited_");
    EXPECT_EQ(DataStoreManager::GetAmount(item), keys.contains(item) || isTimed ? 3 : 0);
    EXPECT_EQ(Preferences::Keys(), keys.contains(item) ? std::vector{keys.at(item)} : std::vector<std::string>());
  }
  for (const auto& [seconds, minutes] : {std::pair{90, 2}, {150, 2}, {29, 0}}) {
    neighbours.seconds[UnlimitedTypeEnum::Life] = seconds;
    EXPECT_EQ(DataStoreManager::GetAmount(Unlimited_Life), minutes);
  }
}

TEST_F(WalletRules, ChangeEventsCarryTheUnclampedBalance) {
  MyDB::SETDATA(DBKeys::CoinStorage, 10);
  int coinsAtTheEvent = 0;
  GameDelegates::onCurrencyChange.Add(&neighbours, [&] { coinsAtTheEvent = MyDB::GetIntData(DBKeys::CoinStorage); });
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -30);
  EXPECT_EQ(coinsAtTheEvent, 10);
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 0);
  EXPECT_THAT(changes, ElementsAre(Change{ScoreTypeEnum::Coin, -20, 10}, Change{ScoreTypeEnum::Coin, 0, 0}));

  DataStoreManager::SetAmount(ScoreTypeEnum::Star, 2);
  DataStoreManager::SetAmount(ScoreTypeEnum::Life, 2);
  DataStoreManager::SetAmount(Match3BoosterType::Mallet, -1);
  EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::Mallet), -1);
  const BalanceChange coins{.usedCoins = 30};
  const BalanceChange mallet{.boosterId = "Mallet", .usedBoosterCount = 1};
  EXPECT_THAT(neighbours.area, ElementsAre(coins, BalanceChange{.collectedStars = 2}, mallet));
  EXPECT_THAT(neighbours.level, ElementsAre(coins, mallet));
}

TEST_F(WalletRules, NoGainEmptiesAFullWallet) {
  using enum RewardableItemEnum;
  for (const RewardableItemEnum item : {Coin, Star, Mallet, WildCard}) {
    for (int gain = 0; gain < 2; ++gain) DataStoreManager::SetAmount(item, INT_MAX);
    EXPECT_EQ(DataStoreManager::GetAmount(item), INT_MAX) << EnumName(item);
  }
}

TEST_F(WalletRules, AHoldDropsBoosterChangesAndReportsNothingTwice) {
  DataStoreManager::BoosterTypeAmountChange.Add(&neighbours, [] { ADD_FAILURE(); });
  DataStoreManager::IgnoreUpdate = true;
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 5);
  DataStoreManager::SetAmount(Match3BoosterType::Mallet, 1);
  DataStoreManager::InvokeScoreType();
  DataStoreManager::IgnoreUpdate = true;
  DataStoreManager::InvokeScoreType();
  EXPECT_EQ(changes.size(), 1u);
}

TEST_F(WalletRules, AnyPurchaseRemovesTheAds) {
  GameDelegates::Raise_OnAnyPurchaseSuccess();
  EXPECT_EQ(Preferences::GetInt("NoAds_PurchasedKey"), 1);
}

using KeyValueStore = EngineTest;

const Switch kOffAtFirst{"OffAtFirst", Switch::OffAtFirst};

TEST_F(KeyValueStore, TypeTagDecidesHowAValueIsStored) {
  using Stored = std::optional<Preferences::Value>;
  const auto stored = [](const char* key, const auto& value, TypeTag tag) {
    Preferences::Delete(key);
    const bool isStored = MyDB::SETDATA(key, value, tag);
    EXPECT_EQ(isStored, Preferences::Has(key));
    return Preferences::Get(key);
  };
  EXPECT_EQ(stored("CoinsStorage", -5, nullptr), Stored(0));
  EXPECT_EQ(stored("LifeStorage", -5, GetTypeClass::IntType()), Stored(-5));
  EXPECT_EQ(stored("CoinsStorage", -5, GetTypeClass::StringType()), Stored("-5"));
  EXPECT_EQ(stored("k", "12", nullptr), Stored(12));
  EXPECT_EQ(stored("k", true, nullptr), Stored(1));
  EXPECT_EQ(stored("k", ScoreTypeEnum::Star, nullptr), Stored(2));
  EXPECT_EQ(stored("k", ScoreTypeEnum::Star, GetTypeClass::StringType()), Stored("Star"));
  EXPECT_EQ(stored("k", 0.1f, GetTypeClass::StringType()), Stored("0.1"));
  EXPECT_EQ(stored("k", "1.5", GetTypeClass::FloatType()), Stored(1.5f));
  EXPECT_EQ(stored("k", "many", GetTypeClass::FloatType()), Stored());
  EXPECT_EQ(stored("k", int64_t(1) << 40, nullptr), Stored());
  EXPECT_EQ(stored("k", 1, &typeid(bool)), Stored());
}

TEST_F(KeyValueStore, ABoolIsReadInEachFormThatItHasHad) {
  EXPECT_TRUE(SPrefs::GetBool("k", true));
  SPrefs::SetBool("k", true);
  EXPECT_EQ(SPrefs::GetString("k"), "True");
  const std::pair<Preferences::Value, bool> cases[] = {
      {"True", true}, {"False", false}, {"true", true}, {"false", false}, {"yes", false}, {1, true}, {0, false}};
  for (const auto& [stored, isOn] : cases) {
    Preferences::Set("k", stored);
    EXPECT_EQ(SPrefs::GetBool("k", !isOn), isOn);
  }
}

TEST_F(KeyValueStore, SwitchStartsWithItsDefaultAndKeepsItsStoredForm) {
  const struct {
    const Switch& it;
    bool atFirst;
    Preferences::Value on, off;
  } cases[] = {
      {DBKeys::Notification, true, 1, 0}, {DBKeys::Vibration, true, "true", "false"}, {kOffAtFirst, false, 1, 0}};
  for (const auto& [it, atFirst, on, off] : cases) {
    EXPECT_EQ(it.IsOn(), atFirst) << it.key;
    it.Set(false);
    EXPECT_EQ(Preferences::Get(it.key), off) << it.key;
    EXPECT_FALSE(it.IsOn()) << it.key;
    it.Set(true);
    EXPECT_EQ(Preferences::Get(it.key), on) << it.key;
  }
}

}  // namespace
