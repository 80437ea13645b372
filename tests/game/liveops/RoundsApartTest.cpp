#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "engine/run/Device.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "tests/game/liveops/ReachedPrizes.h"
#include "tests/game/liveops/StoreSnapshot.h"

// Several devices of one player pass the end of a round before they sync.

namespace {

using namespace ReachedPrizes;

// The devices of one player, which take turns in one running game. Each has its own local store. A new device begins
// with a copy of the previous device's store.
class Devices {
 public:
  explicit Devices(Game& game) : game(game) {}

  void PlayOn(int device, DateTime utc, const std::function<void()>& play) {
    game.SetUtc(utc);
    stores[present] = TakeSnapshot();
    present = device;
    if (stores.contains(device)) {
      Restore(stores[device]);
    } else {
      SPrefs::SetString("GivenOnceBy", Concat(Device::Current().id, "-", device));
    }
    play();
  }

  // Syncs the present device with the cloud save. With `merges` = 2, the save after the first merge has failed, so the
  // device merges once more.
  void Meet(int merges = 1) {
    if (!copy.empty() && writer != present) {
      std::vector<Fields> documents;
      for (const auto& [place, fields] : copy) documents.push_back(fields);
      while (merges-- > 0) FirebaseDatabaseOperations::WriteOnlineDataToLocal(documents);
    }
    writer = present;
    for (const auto& [place, collect] : kCollected) {
      Fields fields = collect();
      SharedBalances::AddTo(fields, place, copy[place]);
      fields.insert(copy[place].begin(), copy[place].end());
      copy[place] = fields;
      LastSync::NoteShares(fields);
      SharedBalances::Take(fields);
    }
  }

 private:
  static constexpr std::pair<const char*, Fields (*)()> kCollected[] = {
      {"GlobalData", &DataToWriteOnServer::GetGlobalData},
      {"GameOtherStringData", &DataToWriteOnServer::GetGameOtherStringData},
      {"GameOtherIntData", &DataToWriteOnServer::GetGameOtherIntData}};

  Game& game;
  int present = -1;
  int writer = -1;
  std::map<int, Snapshot> stores;
  std::map<std::string, Fields> copy;
};

// Begins on a device without an account, which has never synced with the others. `first` is the store that it begins
// with.
void BeginAsGuest(const Snapshot& first) {
  Restore(first);
  SPrefs::SetString("GivenOnceBy", Concat(Device::Current().id, "-guest"));
}

void GatherSweets(int sweets) {
  SPrefs::SetInt(DBKeys::HarvestCurrentProgress, SPrefs::GetInt(DBKeys::HarvestCurrentProgress) + sweets);
  HarvestTrack::Claim(HarvestTrack::kMain, {});
}

void Buy(const std::string& product) { DeliverProduct(*ShopProduct::Find(product), {}); }

TEST(RoundsApart, ATrackThatWasBoughtOnOneDevicePaysTheCellsThatHeHasPassedOnTheOther) {
  constexpr int kPhone = 0;
  constexpr int kTablet = 1;
  constexpr int kNextMonday = 8;
  Play({.data = Reacher()}, [](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    const Snapshot first = TakeSnapshot();
    GatherSweets(100);
    Buy("harvest.coin");
    GatherSweets(150);
    game.SetUtc(InMarch(kNextMonday));
    Rounds::BeginIfOver(Booster_Harvest);
    const std::string onOneDevice = Json::Write(Wealth());
    for (const int earlier : {kPhone, kTablet}) {
      Restore(first);
      Devices devices(game);
      for (const int device : {kPhone, kTablet}) devices.PlayOn(device, InMarch(kFriday), [&] { devices.Meet(); });
      devices.PlayOn(kPhone, InMarch(kFriday), [] {
        GatherSweets(100);
        Buy("harvest.coin");
      });
      devices.PlayOn(kTablet, InMarch(kFriday), [] { GatherSweets(250); });
      for (const int device : {kPhone, kTablet})
        devices.PlayOn(device, InMarch(kNextMonday), [] { Rounds::BeginIfOver(Booster_Harvest); });
      for (const int device : {earlier, 1 - earlier, earlier}) {
        devices.PlayOn(device, InMarch(kNextMonday), [&] { devices.Meet(); });
      }
      EXPECT_EQ(Json::Write(Wealth()), onOneDevice) << "earlier in the copy: " << earlier;
    }
  });
}

TEST(RoundsApart, GuestsCellsArePaidOnTheTrackThatTheAccountBought) {
  constexpr int kPhone = 0;
  constexpr int kGuest = 1;
  constexpr int kNextMonday = 8;
  Play({.data = Reacher()}, [](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    const Snapshot first = TakeSnapshot();
    Devices devices(game);
    const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
    devices.PlayOn(kPhone, InMarch(kFriday), [&] {
      // If two balances have never been synced, the larger one holds. Here that is the account's.
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 9000);
      Buy("harvest.coin");
    });
    const int before = coins();
    devices.PlayOn(kGuest, InMarch(kFriday), [&] {
      BeginAsGuest(first);
      GatherSweets(250);
    });
    for (const int device : {kPhone, kGuest}) {
      devices.PlayOn(device, InMarch(kNextMonday), [&] {
        Rounds::BeginIfOver(Booster_Harvest);
        Payouts::MarkAllTold();
        devices.Meet();
      });
    }
    const std::vector<ItemAmountPair> told = Payouts::GetUntold().items;
    ASSERT_THAT(told, testing::SizeIs(1));
    EXPECT_EQ(coins(), before + told.front().amount);
  });
}

TEST(RoundsApart, APassThatAGuestHasBoughtPaysTheStepsThatHisAccountHasReached) {
  constexpr int kPhone = 0;
  constexpr int kGuest = 1;
  const DateTime nextPeriod = InMarch(kFriday).AddDays(28);
  Play({.data = Reacher()}, [&](Game& game) {
    game.SetOnline(false);
    GoHomeAt(game, InMarch(kFriday));
    const auto follow = [] { SeasonPassController::instance->OnStart(); };
    follow();
    const Snapshot first = TakeSnapshot();
    const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
    const auto playOnPhone = [] {
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 9000);
      SeasonPassController::AddKeys(60);
    };
    const auto buy = [] { BoughtItems::RunDelivery([] { Buy("pass.cafe"); }); };
    playOnPhone();
    buy();
    game.SetUtc(nextPeriod);
    follow();
    const int onOneDevice = coins();

    game.SetUtc(InMarch(kFriday));
    Restore(first);
    Devices devices(game);
    devices.PlayOn(kPhone, InMarch(kFriday), [&] {
      playOnPhone();
      devices.Meet();
    });
    devices.PlayOn(kGuest, InMarch(kFriday), [&] {
      BeginAsGuest(first);
      buy();
    });
    devices.PlayOn(kGuest, nextPeriod, [&] {
      follow();
      devices.Meet();
    });
    EXPECT_EQ(coins(), onOneDevice);
  });
}

TEST(RoundsApart, AccountsOldPrizesArePaidOnceAfterAGuestsSignIn) {
  constexpr int kPhone = 0;
  constexpr int kGuest = 1;
  const DateTime nextPeriod = InMarch(kFriday).AddDays(28);
  Play({.data = Reacher()}, [&](Game& game) {
    game.SetOnline(false);
    GoHomeAt(game, InMarch(kFriday));
    const auto follow = [] {
      SeasonPassController::instance->OnStart();
      Rounds::BeginIfOver(Booster_Harvest);
    };
    follow();
    const Snapshot first = TakeSnapshot();
    const auto coins = [] { return DataStoreManager::GetAmount(ScoreTypeEnum::Coin); };
    const auto playOnPhone = [] {
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 9000);
      BoughtItems::RunDelivery([] {
        for (const char* const product : {"pass.coin", "harvest.coin"}) Buy(product);
      });
      SeasonPassController::AddKeys(60);
      SPrefs::SetInt(DBKeys::HarvestCurrentProgress, 250);
    };
    playOnPhone();
    const int bought = coins();
    game.SetUtc(nextPeriod);
    follow();
    const int onOneDevice = coins();
    EXPECT_GT(onOneDevice, bought);

    game.SetUtc(InMarch(kFriday));
    Restore(first);
    Devices devices(game);
    devices.PlayOn(kPhone, InMarch(kFriday), [&] {
      playOnPhone();
      devices.Meet();
    });
    devices.PlayOn(kGuest, nextPeriod, [&] {
      BeginAsGuest(first);
      follow();
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 8000);
      devices.Meet();
    });
    EXPECT_EQ(coins(), onOneDevice);
  });
}

TEST(RoundsApart, AGuestWhoseFirstSaveFailsTakesNothingOffHisAccount) {
  constexpr int kPhone = 0;
  constexpr int kGuest = 1;
  Play({.data = Reacher()}, [&](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    const Snapshot first = TakeSnapshot();
    Devices devices(game);
    const auto takeGift = [] {
      const ItemAmountPair gift = {RewardableItemEnum::Coin, 300};
      Payouts::NoteClaimed("Gift", Payouts::Round::ForGood(), {gift});
      DataStoreManager::SetAmount(gift.itemType, gift.amount);
    };
    devices.PlayOn(kPhone, InMarch(kFriday), [&] {
      DataStoreManager::SetAmount(ScoreTypeEnum::Coin, 9000);
      takeGift();
      devices.Meet();
    });
    const int ofAccount = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    devices.PlayOn(kGuest, InMarch(kFriday), [&] {
      BeginAsGuest(first);
      takeGift();
      devices.Meet(2);
    });
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), ofAccount);
  });
}

TEST(RoundsApart, AGuestsCalendarUsesUpNoGiftOfHisAccounts) {
  constexpr int kPhone = 0;
  constexpr int kGuest = 1;
  Play({.data = Reacher()}, [&](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    const Snapshot first = TakeSnapshot();
    const auto takeGift = [] { DailyRewardClaimHandler::NoteClaimed(DailyRewardClaimHandler::Date(), {}); };
    // The account has taken the gift of this day, or of the day before, or has missed one day.
    for (const auto& [daysSince, isWaiting] : {std::pair(0, false), {1, true}, {2, true}}) {
      SCOPED_TRACE(daysSince);
      game.SetUtc(InMarch(kFriday));
      Restore(first);
      Devices devices(game);
      devices.PlayOn(kPhone, InMarch(kFriday), [&] {
        for (const char* const count : {DBKeys::DailyRewardDayIndex, DBKeys::DailyRewardCurrentStreak})
          SPrefs::SetInt(count, 28);
        takeGift();
        devices.Meet();
      });
      devices.PlayOn(kGuest, InMarch(kFriday).AddDays(daysSince), [&] {
        BeginAsGuest(first);
        InGameEventsHandler::Instance->OnPause(false);
        takeGift();
        game.Advance(1);
        devices.Meet();
        InGameEventsHandler::Instance->OnPause(false);
      });
      EXPECT_EQ(DailyRewardClaimHandler::IsClaimAvailable(), isWaiting);
    }
  });
}

TEST(RoundsApart, DailyGiftTakenOnATabletThatMissedDaysIsNotOfferedAgain) {
  constexpr int kPhone = 0;
  constexpr int kTablet = 1;
  Play({.data = Reacher()}, [](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    Devices devices(game);
    const auto comeBack = [&](int device, DateTime utc, const std::function<void()>& play) {
      devices.PlayOn(device, utc, [&] {
        InGameEventsHandler::Instance->OnPause(false);
        play();
      });
    };
    const auto meet = [&] { devices.Meet(); };
    for (const int device : {kPhone, kTablet}) comeBack(device, InMarch(kFriday), meet);
    // The phone's streak is longer, so its calendar holds.
    for (int day = 1; day <= 3; ++day) comeBack(kPhone, InMarch(kFriday + day, 8), meet);
    comeBack(kTablet, InMarch(kFriday + 3), [] {
      EXPECT_TRUE(DailyRewardClaimHandler::IsClaimAvailable());
      DailyRewardClaimHandler::NoteClaimed(DailyRewardClaimHandler::Date(), {});
    });
    for (const int device : {kTablet, kPhone, kTablet}) {
      comeBack(device, InMarch(kFriday + 3, 14), meet);
      EXPECT_FALSE(DailyRewardClaimHandler::IsClaimAvailable()) << device;
      EXPECT_EQ(SPrefs::GetInt(DBKeys::DailyRewardCurrentStreak), 3) << device;
    }
    for (const int device : {kTablet, kPhone}) {
      comeBack(device, InMarch(kFriday + 4), meet);
      EXPECT_TRUE(DailyRewardClaimHandler::IsClaimAvailable()) << device;
    }
  });
}

// The chest's coins grow with each key that is won after the pass's last step.
TEST(RoundsApart, PassChestOpenedOnBothDevicesPaysForAllKeys) {
  const DateTime begin = InMarch(27);
  const DateTime nextPeriod = InMarch(29);
  Play({.data = Reacher()}, [&](Game& game) {
    game.SetOnline(false);
    GoHomeAt(game, begin);
    const auto follow = [] { SeasonPassController::instance->OnStart(); };
    follow();
    Buy("pass.cafe");
    SeasonPassController::AddKeys(80);
    const Snapshot first = TakeSnapshot();
    // The devices sync when the next period begins, or one period later.
    for (const DateTime meeting : {nextPeriod, nextPeriod.AddDays(28)}) {
      game.SetUtc(begin);
      Restore(first);
      SeasonPassController::AddKeys(30);
      for (const DateTime day : {nextPeriod, meeting}) {
        game.SetUtc(day);
        follow();
      }
      const std::string onOneDevice = Json::Write(Wealth());
      game.SetUtc(begin);
      Restore(first);
      Devices devices(game);
      const auto meet = [&] { devices.Meet(); };
      for (const int device : {0, 1}) devices.PlayOn(device, begin, meet);
      devices.PlayOn(0, begin, [&] {
        SeasonPassController::AddKeys(20);
        meet();
      });
      devices.PlayOn(1, begin, [] { SeasonPassController::AddKeys(10); });
      for (const DateTime day : {nextPeriod, meeting}) {
        for (const int device : {0, 1}) devices.PlayOn(device, day, follow);
      }
      for (const int device : {1, 0, 1}) devices.PlayOn(device, meeting, meet);
      EXPECT_EQ(Json::Write(Wealth()), onOneDevice) << meeting.ToText();
    }
  });
}

// The event uses the schedule of Granny's mission, which runs from Sunday to Wednesday.
TEST(RoundsApart, CountsOfBothDevicesArePaidTogetherAfterASync) {
  static constexpr char kApples[] = "PicnicApples";
  static constexpr int kMonday = 1;
  Play({.data = Player().Level(30).Coins(0)}, [](Game& game) {
    const auto takeBasket = [] {
      if (SPrefs::GetInt(kApples) < 40 || Rounds::IsPaid(Mystery_Box, "Basket")) return Rewards();
      Rounds::NoteClaimed(Mystery_Box, "Basket", {{RewardableItemEnum::Coin, 70}});
      return Rewards{{RewardableItemEnum::Coin, 70}};
    };
    const LiveEvents::Row kPicnic({.id = Mystery_Box,
                                   .claimReached = takeBasket,
                                   .schedule = DBKeys::GrannyMissionEvent,
                                   .calendar = {.start = "PicnicBegan"},
                                   .counts = {{kApples}}});
    GoHomeAt(game, InMarch(kMonday));
    Devices devices(game);
    const auto playOnEach = [&](int day, const std::function<void()>& play) {
      for (const int device : {0, 1}) devices.PlayOn(device, InMarch(day), play);
    };
    const auto meet = [&] {
      Rounds::BeginIfOver(Mystery_Box);
      devices.Meet();
    };
    playOnEach(kMonday, meet);
    playOnEach(kMonday + 1, [] { SPrefs::SetInt(kApples, 25); });
    playOnEach(kMonday + 7, [] { Rounds::BeginIfOver(Mystery_Box); });
    const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
    for (int meeting = 0; meeting < 2; ++meeting) playOnEach(kMonday + 7, meet);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins + 70);
  });
}

// A fast clock has ended a round that goes on. If it were shared as ended, the player's other devices would pay it
// already.
TEST(RoundsApart, RoundEndedByAFastClockIsNotSharedAsEnded) {
  Play({.data = Reacher()}, [](Game& game) {
    game.SetOnline(false);
    GoHomeAt(game, InMarch(kFriday));
    GatherSweets(100);
    const auto hasEnded = [] {
      return SharedEvents::Records(false).at("Booster_Harvest").find("EndedRounds") != std::string::npos;
    };
    game.SetUtc(InMarch(kFriday + 7));
    Rounds::BeginIfOver(Booster_Harvest);
    EXPECT_TRUE(hasEnded());
    game.SetUtc(InMarch(kFriday));
    Rounds::ResumeAll();
    EXPECT_FALSE(hasEnded());
  });
}

// The two devices have the hunts of different weeks, which have different targets. After a few syncs their shared
// record must stop changing.
TEST(RoundsApart, RecordsOfEndedHuntsSettleAfterBothDevicesSync) {
  Play({.data = Reacher()}, [](Game& game) {
    GoHomeAt(game, InMarch(kFriday - 2));
    Devices devices(game);
    for (const int device : {0, 1}) devices.PlayOn(device, InMarch(kFriday - 2), [&] { devices.Meet(); });
    for (const int week : {1, 2}) {
      devices.PlayOn(week - 1, InMarch(kFriday - 1), [&] {
        Rounds::BeginIfOver(Daily_Hunt);
        SPrefs::SetInt(DBKeys::DailyHuntOddEventKey, week);
        SPrefs::SetInt(DBKeys::DailyHuntCurrentProgress, 3);
      });
    }
    std::vector<std::string> records;
    for (int meeting = 0; meeting < 5; ++meeting) {
      devices.PlayOn(meeting % 2, InMarch(kFriday), [&] {
        Rounds::BeginIfOver(Daily_Hunt);
        devices.Meet();
        records.push_back(LastSync::TextOf("GameOtherStringDataPrefixLiveEvent_Daily_Hunt"));
      });
    }
    EXPECT_EQ(records[3], records[2]);
    EXPECT_EQ(records[4], records[3]);
  });
}

constexpr int kDevices = 3;
constexpr int kTurns = 14;
constexpr int kProducts = 4;
constexpr const char* kSoldForARound[kProducts] = {"harvest.coin", "harvest.premium", "pass.cafe", "pass.coin"};
// The harvest's week and the passes' period both end with the 28th.
const DateTime kBegin = InMarch(25);
const DateTime kEndOfRounds = InMarch(29, 0);
// On this day, the next period of the passes is over too.
const DateTime kEnd = InMarch(57);

struct Turn {
  int device = 0;
  DateTime utc;
  bool meetsBefore = false;
  bool meetsAfter = false;
  int sweets = 0;
  int keys = 0;
  int hunted = 0;
  // The kinds of daily tasks that the player completes in this turn.
  std::vector<DailyTaskType> tasks;
  std::string bought;
};

std::ostream& operator<<(std::ostream& out, const Turn& turn) {
  return out << turn.utc.ToText("MM-dd HH:mm") << ", device " << turn.device << (turn.meetsBefore ? ", meets" : "")
             << ", " << turn.sweets << " sweets, " << turn.keys << " keys, " << turn.hunted << " hunted, "
             << turn.tasks.size() << " tasks " << turn.bought << (turn.meetsAfter ? ", meets" : "") << "\n";
}

int RoundAt(DateTime utc, int days) { return utc < kEndOfRounds ? 0 : 1 + (utc - kEndOfRounds).Days() / days; }

std::vector<Turn> RandomTurns(int seed) {
  Random chance{uint64_t(seed)};
  std::set<std::string> owned;
  std::vector<Turn> turns(kTurns);
  DateTime utc = kBegin;
  for (Turn& turn : turns) {
    utc = utc.AddHours(chance.Next(2, 20));
    turn = {chance.Next(0, kDevices), utc, chance.NextChance(0.3f), chance.NextChance(0.3f), chance.Next(0, 120),
            chance.Next(0, 4)};
    // From the next Monday on, the devices may have different hunts.
    if (utc < kEndOfRounds) turn.hunted = chance.Next(0, 12);
    for (int task = chance.Next(0, 4); task > 0; --task) turn.tasks.push_back(DailyTaskType(chance.Next(0, 17)));
    const int product = chance.Next(0, 2 * kProducts);
    if (product >= kProducts) continue;
    const int round = RoundAt(utc, product < 2 ? 7 : 28);
    if (owned.insert(Concat(product, " ", round)).second) turn.bought = kSoldForARound[product];
  }
  return turns;
}

void PlayTurn(const Turn& turn) {
  GatherSweets(turn.sweets);
  SeasonPassController::AddKeys(turn.keys);
  SPrefs::SetInt(DBKeys::DailyHuntCurrentProgress, DailyHunt::Progress() + turn.hunted);
  for (const DailyTaskType task : turn.tasks) IncreaseDailyTaskProgress::DailyTaskProgress(task, 9999);
  if (!turn.bought.empty()) Buy(turn.bought);
}

void FollowRounds() {
  Rounds::BeginIfOver(Booster_Harvest);
  SeasonPassController::instance->OnStart();
  DailyHunt::CurrentDay();
  DailyTaskDraw::CheckForTodaysTasks();
  DailyTaskDraw::Activate();
}

// Works out how many candies count if several devices gather them. Candies that two devices have gathered since their
// last sync are not added up: the larger number counts.
class MostSweets {
 public:
  void Meet(int device) { copy = own[device] = std::max(copy, own[device]); }
  int Gather(int device, int sweets) {
    own[device].second += sweets;
    const int before = std::exchange(most, std::max(most, own[device].second));
    return most - before;
  }
  void Follow(int device, int week) {
    if (own[device].first < week) own[device] = {week, 0};
    if (std::exchange(last, week) < week) most = 0;
  }

 private:
  using InWeek = std::pair<int, int>;
  std::array<InWeek, kDevices> own;
  InWeek copy;
  int last = 0;
  int most = 0;
};

std::string PlayOnOneDevice(Game& game, std::vector<Turn> turns) {
  MostSweets sweets;
  for (Turn& turn : turns) {
    game.SetUtc(turn.utc);
    FollowRounds();
    if (turn.meetsBefore) sweets.Meet(turn.device);
    sweets.Follow(turn.device, RoundAt(turn.utc, 7));
    turn.sweets = sweets.Gather(turn.device, turn.sweets);
    if (turn.meetsAfter) sweets.Meet(turn.device);
    PlayTurn(turn);
  }
  game.SetUtc(kEnd);
  FollowRounds();
  return Json::Write(Wealth());
}

std::string PlayOnSeveral(Game& game, const std::vector<Turn>& turns) {
  Devices devices(game);
  for (int device = 0; device < kDevices; ++device) devices.PlayOn(device, kBegin, [&] { devices.Meet(); });
  for (const Turn& turn : turns) {
    // Before some turns, the game is started once with a clock that is a week ahead.
    const bool wasAhead = turn.sweets % 3 == 0;
    if (wasAhead) devices.PlayOn(turn.device, turn.utc.AddDays(7), &FollowRounds);
    devices.PlayOn(turn.device, turn.utc, [&] {
      // Device 0 still stores its rounds like an earlier version of the game.
      if (turn.device == 0) StoreRoundsAsBefore(!wasAhead);
      Rounds::ResumeAll();
      if (turn.meetsBefore) devices.Meet();
      FollowRounds();
      PlayTurn(turn);
      if (turn.meetsAfter) devices.Meet();
    });
  }
  for (int meeting = 0; meeting < 3 * kDevices; ++meeting) {
    devices.PlayOn(meeting % kDevices, kEnd, [&] {
      FollowRounds();
      devices.Meet();
    });
  }
  return Json::Write(Wealth());
}

TEST(RoundsApart, PayAsMuchAsOnOneDevice) {
  // A selection from hundreds of seeds: those that test the most.
  static constexpr int kSeeds[] = {1, 2, 3, 5, 6, 47, 98, 120};
  Play({.data = Reacher()}, [](Game& game) {
    game.SetOnline(false);
    GoHomeAt(game, kBegin);
    FollowRounds();
    const Snapshot first = TakeSnapshot();
    for (const int seed : kSeeds) {
      const std::vector<Turn> turns = RandomTurns(seed);
      const std::string expected = PlayOnOneDevice(game, turns);
      Restore(first);
      EXPECT_EQ(PlayOnSeveral(game, turns), expected) << testing::PrintToString(turns);
      Restore(first);
    }
  });
}

}  // namespace
