#include <fstream>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/time/Random.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/Prizes.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

using enum ScoreTypeEnum;

constexpr int kTurns = 12;
constexpr int kTurnMinutes = 10;
constexpr int kStepsOfATurn = 5;
// How far the phone's clock is ahead of the tablet's.
constexpr int kMinutesApart = 4;

enum class Deed { Win, Spend, BuyCoins, BuyBundle, UseBooster, PayTask, TakeGift };
constexpr int kDeeds = 7;
constexpr int kGift = 500;
constexpr int kPrice = 300;
// The same gift is offered in this many turns in a row.
constexpr int kTurnsOfAGift = 3;

// Returns what the gift with this number changes. Every second gift costs coins instead of bringing some.
int CoinsOfGift(int number) { return number % 2 == 0 ? kGift : -kPrice; }

struct Turn {
  bool isPhone = false;
  bool isOnline = true;
  // True if the player is in a level. The device then takes over only the other device's balances.
  bool isOnBoard = false;
  bool isKilled = false;
  std::vector<std::pair<Deed, int>> deeds;
};

// What the player must own in the end, on both devices.
struct Belongings {
  int coins = 20000;
  int stars = 200;
  int propellers = 40;
  int packs = 0;
  int bundles = 0;
  std::set<int> gifts;

  int CoinsWithPurchases() const {
    return coins + packs * Prizes::CoinsOfProduct("coins.1") + bundles * Prizes::CoinsOfProduct("bundle.1");
  }
};

std::vector<Turn> RandomTurns(uint64_t seed, Belongings& owned) {
  Random chance(seed);
  std::vector<Turn> turns;
  for (int number = 0; number < kTurns; ++number) {
    // In their first turns, both devices are online to sign in. What was earned without an account isn't added up.
    const bool isFirst = number < 2;
    Turn turn{.isPhone = number % 2 == 0,
              .isOnline = chance.NextChance(0.6f) || isFirst,
              .isOnBoard = chance.NextChance(0.4f) && !isFirst,
              .isKilled = chance.NextChance(0.3f) && !isFirst};
    for (int step = 0; step < kStepsOfATurn; ++step) {
      Deed deed = Deed(chance.Next(0, kDeeds));
      int amount = chance.Next(1, 90);
      if (!turn.isOnline && (deed == Deed::BuyCoins || deed == Deed::BuyBundle)) deed = Deed::PayTask;
      if (deed == Deed::TakeGift) amount = number / kTurnsOfAGift;
      turn.deeds.emplace_back(deed, amount);
      if (deed == Deed::Win) owned.coins += amount, ++owned.stars;
      if (deed == Deed::Spend) owned.coins -= amount;
      if (deed == Deed::BuyCoins) ++owned.packs;
      if (deed == Deed::BuyBundle) ++owned.bundles, ++owned.propellers;
      if (deed == Deed::UseBooster) --owned.propellers;
      if (deed == Deed::TakeGift && owned.gifts.insert(amount).second) owned.coins += CoinsOfGift(amount);
    }
    turns.push_back(std::move(turn));
  }
  return turns;
}

void Buy(Game& game, const char* product) {
  bool isPaid = false;
  StandIns::AnswerNext("Purchases.Buy", "buy");
  Purchases::Current().Buy(product, {Forever(), [&](const PurchaseResult& result) {
                                       PurchaseDesk::Deliver(result.purchase.value());
                                       isPaid = true;
                                     }});
  game.Until("the purchase is paid", [&] { return isPaid; });
}

// Pays the next task of the story, as the task list does: the finished task and its stars are stored in one write.
void PayNextTask(Game& game) {
  MyQuestManager& quests = *game.Get<MyQuestManager>();
  for (const ActiveQuestPtr& quest : std::vector(quests.activeQuestCollection->activeQuestList)) {
    const auto next =
        std::ranges::find_if(quest->ActiveTaskList, [](const auto& task) { return !task->IsCompleted(); });
    if (!quest->IsRunning() || next == quest->ActiveTaskList.end()) continue;
    const ActiveTaskPtr task = *next;
    quests.FinishTask(task);
    DataStoreManager::SetAmount(Star, -task->TaskInfo->TaskPrice().Value);
    if (quest->IsCompleted()) quests.AcceptQuest(quest);
    return game.Get<DataManager>()->Save();
  }
}

// Takes the gift, unless this device knows that it was already taken.
void TakeGift(int number) {
  const std::string gift = Concat("Gift", number);
  if (Payouts::IsPaid(gift)) return;
  Payouts::NoteClaimed(gift, Payouts::Round::Today(), {{RewardableItemEnum::Coin, CoinsOfGift(number)}});
  DataStoreManager::SetAmount(Coin, CoinsOfGift(number));
}

void Do(Game& game, Deed deed, int amount) {
  switch (deed) {
    case Deed::Win: DataStoreManager::SetAmount(Coin, amount); return DataStoreManager::SetAmount(Star, 1);
    case Deed::Spend: return DataStoreManager::SetAmount(Coin, -amount);
    case Deed::BuyCoins: return Buy(game, "coins.1");
    case Deed::BuyBundle: return Buy(game, "bundle.1");
    case Deed::UseBooster: return DataStoreManager::SetAmount(Match3BoosterType::DoublePropellers, -1);
    case Deed::PayTask: return PayNextTask(game);
    case Deed::TakeGift: return TakeGift(amount);
  }
}

// Syncs like the main scene at each return home, but without the restart that follows new progress in the story.
void CatchUp(Game& game) {
  // Follows the balances by their change events, as the counters on the screen do.
  Tracked counters;
  std::map<ScoreTypeEnum, int> shown = {{Coin, DataStoreManager::GetAmount(Coin)},
                                        {Star, DataStoreManager::GetAmount(Star)}};
  DataStoreManager::ScoreTypeAmountChange.Add(
      &counters, [&](const DataAmountChangeArgs<ScoreTypeEnum>& change) { shown[change.ItemType] = change.NewAmount; });
  const Promise<bool> looked = FirebaseDatabaseOperations::CheckForUnreadCloudSave(DataSaveWithoutLogin::UserID());
  game.Until("the copy is looked at", [&] { return !looked.IsPending(); });
  if (DataSaveWithoutLogin::IsCloudSaveUnread()) {
    const auto synced = FirebaseDataSync::SyncDatabase({}, false);
    game.Until("the copy is merged", [&] { return !synced.IsPending(); });
  }
  EXPECT_EQ(shown[Coin], DataStoreManager::GetAmount(Coin));
  EXPECT_EQ(shown[Star], DataStoreManager::GetAmount(Star));
  game.Advance(1);
}

void TakeBalances(Game& game) {
  const auto taken = FirebaseDatabaseOperations::MergeCloudBalances(DataSaveWithoutLogin::UserID());
  game.Until("the balances are looked at", [&] { return !taken.IsPending(); });
  game.Advance(1);
}

std::map<int, int> PaidTasks(Game& game) {
  return SavedStoryPort::Get().PaidTasks(*game.Get<DataManager>()->GetData<KovrinQuestsData>(MyQuestManager::kRecord));
}

int64_t EndOfUnlimitedLives() {
  return Timestamp::GetServerTimeInSeconds() +
         UnlimitedTypeManager::Instance->GetRemainingTime(UnlimitedTypeEnum::Life);
}

class TwoTallies : public testing::TestWithParam<int> {
 protected:
  void PlayOn(bool isPhone, const std::function<void(Game&)>& body) {
    const DateTime first = begin.AddMinutes(minute + (isPhone ? kMinutesApart : 0));
    PlayOptions device =
        isPhone ? cloud.On("phone", phone, "MiniLoginPopup") : cloud.On("tablet", tablet, "MiniLoginPopup");
    device.adjust = [first, share = device.adjust](::Setup& setup) {
      share(setup);
      setup.startUtc = first;
    };
    // The device's own clock goes on from its last turn, which was two turns ago.
    device.after = 2 * kTurnMinutes * 60;
    Play(device, [&](Game& game) {
      game.Until("the timed items are there", [&] {
        return UnlimitedTypeManager::Instance && UnlimitedTypeManager::Instance->IsReady() &&
               game.Get<MyQuestManager>()->IsReady();
      });
      body(game);
    });
    minute += kTurnMinutes;
  }

  // Returns the latest end of unlimited lives that a device has noted, in Unix seconds.
  int64_t LatestEnd() const {
    int64_t latest = 0;
    std::ifstream(cloud.File("end")) >> latest;
    return latest;
  }
  void NoteTasks(Game& game) const {
    std::ofstream noted(cloud.File("tasks"), std::ios::app);
    for (const auto& [task, stars] : PaidTasks(game)) noted << task << " ";
  }
  void NoteEnd() const {
    const int64_t end = std::max(EndOfUnlimitedLives(), LatestEnd());
    if (UnlimitedTypeManager::Instance->IsActive(UnlimitedTypeEnum::Life)) std::ofstream(cloud.File("end")) << end;
  }

  const SharedCloud cloud;
  const DateTime begin = DateTime(2026, 3, 4, 9, 0, 0);
  int minute = 0;
  DataFolder phone =
      SignedIn(Player().Level(12).Coins(20000).Stars(200).Boosters(Match3BoosterType::DoublePropellers, 40));
  // The player signs in here for the first time.
  DataFolder tablet = SignedIn(Player().Level(2).Coins(0)).With("IsCloudCopyUnread", 1);
};

TEST_P(TwoTallies, AnHourAtRandomOnEachOfTwoDevicesLosesNothingAndCountsNothingTwice) {
  Belongings owned;
  for (const Turn& turn : RandomTurns(uint64_t(GetParam()), owned)) {
    PlayOn(turn.isPhone, [&](Game& game) {
      if (!turn.isOnline) game.SetOnline(false);
      if (turn.isOnline) turn.isOnBoard ? TakeBalances(game) : CatchUp(game);
      for (const auto& [deed, amount] : turn.deeds) Do(game, deed, amount);
      NoteEnd();
      NoteTasks(game);
      if (turn.isOnline) game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Step(turn.isKilled ? 1 + turn.deeds[0].second % 4 : 60);
      if (turn.isKilled) game.Kill();
    });
  }
  for (const bool isPhone : {true, false, true, false}) {
    PlayOn(isPhone, [&](Game& game) {
      CatchUp(game);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
      if (minute < (kTurns + 2) * kTurnMinutes) return;

      const std::map<int, int> tasks = PaidTasks(game);
      int paid = 0;
      for (const auto& [task, stars] : tasks) paid += stars;
      const char* const device = isPhone ? "phone" : "tablet";
      std::ifstream noted(cloud.File("tasks"));
      for (int task = 0; noted >> task;) EXPECT_TRUE(tasks.contains(task)) << device << " has lost task " << task;
      EXPECT_EQ(DataStoreManager::GetAmount(Coin), owned.CoinsWithPurchases()) << device;
      EXPECT_EQ(DataStoreManager::GetAmount(Star), owned.stars - paid) << device << ", " << paid << " for the story";
      EXPECT_EQ(DataStoreManager::GetAmount(Match3BoosterType::DoublePropellers), owned.propellers) << device;
      if (LatestEnd() > Timestamp::GetServerTimeInSeconds())
        EXPECT_GE(EndOfUnlimitedLives() + 1, LatestEnd()) << device;
    });
  }
}

INSTANTIATE_TEST_SUITE_P(Seeds, TwoTallies, testing::Values(1, 3, 7));

}  // namespace
