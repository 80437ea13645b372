#include <gmock/gmock.h>

#include "engine/json/Json.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/meta/mansion/episodes/GiftRecord.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/liveops/ReachedPrizes.h"
#include "tests/game/liveops/StoreSnapshot.h"

// Claims each prize on many different days. For that, the tests only change the local store and the clock.

namespace {

using namespace ReachedPrizes;

Rewards GainFrom(const std::function<void()>& pay) {
  const Rewards before = Wealth();
  pay();
  Rewards gain = Wealth();
  for (size_t i = 0; i < gain.size(); ++i) gain[i].amount -= before[i].amount;
  std::erase_if(gain, [](const ItemAmountPair& item) { return item.amount == 0; });
  return gain;
}

Rewards Counted(const Rewards& rewards) {
  return GainFrom([&] { GameExtensions::AddInInventory(rewards); });
}

struct Prize {
  std::string name;
  std::function<void()> claim;
  // Restores the event's old record, in which the prize still waits, and claims it again. Empty for gifts.
  std::function<void()> claimAgain = {};
};

// These events have no case here. What the first three owe was bought or won on one device, and is stored nowhere else.
// The team quest is stored in the player's public record, and has tests of its own.
constexpr AllEvents kElsewhere[] = {Secret_Hat, Spinner, PlayTime_Reward, Team_Quest};

// After how many days the player claims the prize, or syncs the second device.
constexpr int kDaysLater[] = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 13, 30};

// Returns the notes of payments, as today's sync would write them to the cloud save. Before that, the player gets
// another gift, and the device shortens the notes that the cloud save has already.
Payouts::CloudNotes CopyOfToday() {
  Payouts::NoteClaimed("Another gift", Payouts::Round::Today(), {});
  Payouts::Shrink(Payouts::NotesForCloud({}));
  return Payouts::NotesForCloud({});
}

// Expects that the prize is paid in full on each of the days, and never again. The second claim finds an old record in
// which the prize still waits, as if another device had brought it back.
void ExpectPaidOnceOnAnyDay(Game& game, const Prize& prize, const Rewards& worth, DateTime earned) {
  const Snapshot waiting = TakeSnapshot();
  for (const int days : kDaysLater) {
    game.SetUtc(earned.AddDays(days));
    EXPECT_EQ(Json::Write(GainFrom(prize.claim)), Json::Write(worth)) << prize.name << " after " << days << " days";
    for (const int further : {0, 2, 9, 30}) {
      game.SetUtc(earned.AddDays(days + further));
      CopyOfToday();
      EXPECT_EQ(Json::Write(GainFrom(prize.claimAgain)), "[]")
          << prize.name << ", claimed after " << days << " days, and again " << further << " days later";
    }
    Restore(waiting);
  }
  game.SetUtc(earned);
}

// Expects that if two devices pay the prize, the one that syncs later gives it back. A gift was claimed on the same day
// on both. An event's prize has waited on the second device, which pays it only on the day of the sync.
void ExpectPaidByOneDevice(Game& game, const Prize& prize, DateTime earned) {
  const Snapshot waiting = TakeSnapshot();
  for (const int days : kDaysLater) {
    game.SetUtc(earned);
    const Rewards worth = GainFrom(prize.claim);
    EXPECT_FALSE(worth.empty()) << prize.name;
    game.SetUtc(earned.AddDays(days));
    const Payouts::CloudNotes copy = CopyOfToday();
    Restore(waiting);
    Installation::RenewName();
    if (!prize.claimAgain) game.SetUtc(earned);
    const Rewards paidTwice = GainFrom(prize.claim);
    game.SetUtc(earned.AddDays(days));
    EXPECT_EQ(Json::Write(paidTwice), Json::Write(worth)) << prize.name;
    EXPECT_EQ(Json::Write(Counted(Payouts::TakeBackDuplicates(copy))), Json::Write(paidTwice))
        << prize.name << ", met after " << days << " days";
    Restore(waiting);
  }
  game.SetUtc(earned);
}

Prize PrizeOf(AllEvents id) {
  const LiveEvent& event = *LiveEvents::Find(id);
  const EventEntries reached = EventEntries::Of(event);
  const auto claim = [id] { EventReset::PayAndRestart(id, [] {}); };
  return {std::string(EnumName(id)), claim, [=, &event] {
            reached.StoreAs(event);
            claim();
          }};
}

// Returns the first day on which the whole prize is paid. Contests pay only when they are over, and the team treasure
// pays a part of its prize then.
DateTime FirstDayOf(Game& game, const Prize& prize, const Rewards& worth) {
  const Snapshot waiting = TakeSnapshot();
  const DateTime reached = GameUtilities::Now();
  for (int days = 0; days < 7; ++days) {
    game.SetUtc(reached.AddDays(days));
    const bool isDue = Json::Write(GainFrom(prize.claim)) == Json::Write(worth);
    Restore(waiting);
    if (isDue) break;
  }
  return GameUtilities::Now();
}

// Gifts that the player claims by pressing a button. Each device stores that they were claimed, so they can't be
// claimed there again.
const Prize kGifts[] = {
    {"a story's gift", [] { GiftRecord::Pay(3, 1, {{RewardableItemEnum::Coin, 50}}, "Gift"); }},
    {"the daily reward",
     [] {
       const Rewards gift = {{RewardableItemEnum::Coin, 20}};
       DailyRewardClaimHandler::NoteClaimed(DailyRewardClaimHandler::Date(), gift);
       GameExtensions::AddInInventory(gift);
     }},
    {"an achievement",
     [] {
       AchievementStaticClass::SetAmount(AchievementType::USE_HAMMER_BOOSTERS, 99, false);
       AchievementPopupController& trophies = *AchievementPopupController::instance;
       trophies.UpdateScoreData();
       ASSERT_TRUE(trophies.StoreClaim(AchievementType::USE_HAMMER_BOOSTERS));
       const AchievemtCellData& tiers = trophies.GetAchievemtCellData(AchievementType::USE_HAMMER_BOOSTERS);
       GameExtensions::AddInInventory(tiers.achievementTargetDatas[0].rewardData);
     }},
    {"a fortune's chest",
     [] {
       SPrefs::SetInt(HenryFortune::HenryFortuneCurrentProgress, 9999);
       FortuneTracks::Instance->ClaimReward({});
     }},
    {"a treasure's card, and the same card on the next lap",
     [] {
       for (int lap = 0; lap < 2; ++lap) {
         EndlessTreasureDataHandler::ResetCounters();
         EndlessTreasureDataHandler::Instance->PlayerConsumedOffer(SidePanels::MainPanel);
       }
     }},
};

TEST(Payments, AGiftThatTwoDevicesHaveTakenIsGivenOnceHoweverLateTheyMeet) {
  Play({.data = Reacher()}, [&](Game& game) {
    ArriveAt(game, InMarch(kMonday));
    for (const Prize& gift : kGifts) ExpectPaidByOneDevice(game, gift, InMarch(kMonday));
  });
}

TEST(Payments, EveryPrizeIsPaidOnceAndInFullWhateverBecomesOfItsRecord) {
  for (const int day : {kMonday, kWednesday, kFriday}) {
    Play({.data = Reacher()}, [&](Game& game) {
      ArriveAt(game, InMarch(day));
      for (const ResetCase& row : kCases) {
        if (row.day != day || std::ranges::count(kElsewhere, row.event) > 0) continue;
        const Snapshot before = TakeSnapshot();
        game.SetUtc(InMarch(day));
        const Rewards worth = Counted(row.reach(game));
        const Prize prize = PrizeOf(row.event);
        const DateTime earned = FirstDayOf(game, prize, worth);
        ExpectPaidOnceOnAnyDay(game, prize, worth, earned);
        ExpectPaidByOneDevice(game, prize, earned);
        Restore(before);
      }
    });
  }
}

}  // namespace
