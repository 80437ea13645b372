#include "game/liveops/framework/bridge/DailyHunt.h"

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/payouts/Payouts.h"

namespace {

constexpr char kHuntDateKey[] = "DailyHuntDateKey";
// The key for the days of this week whose hunt was paid. Each day is one bit; Monday is the lowest.
constexpr char kPaidHuntsKey[] = "DailyHuntPaidDaysKey";
constexpr char kGiftName[] = "DailyHunt";

// Returns the day to which the stored progress belongs.
DateTime StoredHuntDay() { return Rounds::Stored(AllEvents::Daily_Hunt).from; }

int DayIndexOf(DateTime date) { return (int(date.DayOfWeek()) + 6) % 7; }

// True if the gift for the stored progress was claimed, on this device or another one.
bool IsStoredHuntPaid() {
  return MyDB::GetIntData(DBKeys::DailyHuntGiftCollectedInfosKey) == 1 ||
         Rounds::IsPaid(AllEvents::Daily_Hunt, kGiftName);
}

std::vector<ItemAmountPair> RewardsOfHunt(DailyHuntEnum kind) {
  std::vector<ItemAmountPair> pairs;
  for (const HuntRewardData& reward : InGameEventsHandler::GetHuntData()._RewardData(kind)) {
    pairs.emplace_back(reward.RewardKey, reward.RewardAmount);
  }
  return pairs;
}

bool IsStoredHuntClaimable(int day) {
  const MyHuntDatas& hunts = InGameEventsHandler::GetHuntData();
  return MyDB::GetIntData(DBKeys::DailyHuntCurrentProgress) >= hunts.TargetValue(hunts.MyHuntData[day].huntType) &&
         !IsStoredHuntPaid();
}

void NoteHuntPaid(int day, const std::vector<ItemAmountPair>& rewards) {
  MyDB::SETDATA(kPaidHuntsKey, MyDB::GetIntData(kPaidHuntsKey) | 1 << day);
  MyDB::SETDATA(DBKeys::DailyHuntGiftCollectedInfosKey, 1);
  Rounds::NoteClaimed(AllEvents::Daily_Hunt, kGiftName, rewards);
}

// If the stored progress has reached its target, claims the gift and returns it. Call this before BeginHuntDay, which
// may switch to the other week's hunts.
LiveEvent::Rewards TakeFullHunt() {
  const int day = DayIndexOf(StoredHuntDay());
  if (!IsStoredHuntClaimable(day) || !CheckEventActivateDeActivate::IsEventUnlocked(DailyHunt::kEventName)) return {};
  const LiveEvent::Rewards rewards = RewardsOfHunt(InGameEventsHandler::GetHuntData().MyHuntData[day].huntType);
  NoteHuntPaid(day, rewards);
  return rewards;
}

void BeginHuntDay() {
  const DateTime today = GameUtilities::Now().Date();
  MyDB::SETDATA(DBKeys::DayTimerKeyForHunt, today.Day());
  if (StoredHuntDay().StartOfWeek() != today.StartOfWeek()) MyDB::SETDATA(kPaidHuntsKey, 0);
  if (today.DayOfWeek() == Weekday::Monday) {
    MyDB::SETDATA(DBKeys::DailyHuntOddEventKey, MyDB::GetIntData(DBKeys::DailyHuntOddEventKey) == 2 ? 1 : 2);
  }
}

DateTime FollowHuntCalendar() {
  if (Rounds::BeginIfOver(AllEvents::Daily_Hunt)) DailyHunt::OnChanged.Raise();
  return StoredHuntDay();
}

int TargetOf(const EventEntries& hunt) {
  const MyHuntDatas& hunts = InGameEventsHandler::HuntsOf(hunt.Number(DBKeys::DailyHuntOddEventKey));
  const DateTime day = DateTime::Parse(hunt.Text(kHuntDateKey)).value_or(DateTime());
  return std::max(hunts.TargetValue(hunts.MyHuntData[DayIndexOf(day)].huntType), 1);
}

// The hunts of two weeks alternate, but a device only switches to the other week if it is opened on a Monday. So the
// player's devices can have different hunts on the same day. Converts the progress by its share of the target: 10 of 20
// propellers become 9 of 18 bombs.
void ConvertToGoalOf(EventEntries& own, const EventEntries& other) {
  const int week = other.Number(DBKeys::DailyHuntOddEventKey);
  if (own.Number(DBKeys::DailyHuntOddEventKey) == week) return;
  const int target = TargetOf(own);
  own.numbers[DBKeys::DailyHuntOddEventKey] = week;
  int& progress = own.numbers[DBKeys::DailyHuntCurrentProgress];
  progress = int(int64_t(progress) * TargetOf(own) / target);
}

const LiveEvents::Row kDailyHunt({.id = AllEvents::Daily_Hunt,
                                  .claimReached = &TakeFullHunt,
                                  .isWon = &LiveEvents::IsWonByAnyPrize,
                                  .keys = {kPaidHuntsKey},
                                  .keyPrefixes = {DBKeys::DailyHuntOddEventKey, DBKeys::DayTimerKeyForHunt},
                                  .calendar = {&Payouts::Round::Today, kHuntDateKey, &BeginHuntDay},
                                  .counts = {{DBKeys::DailyHuntGiftCollectedInfosKey,
                                              LiveEvent::Count::MergeRule::Goal},
                                             {DBKeys::DailyHuntCurrentProgress}},
                                  .convertToGoalOf = &ConvertToGoalOf,
                                  .hasClaim = DailyHunt::CanCollectReward});

}  // namespace

int DailyHunt::CurrentDay() { return DayIndexOf(FollowHuntCalendar()); }

const HuntData& DailyHunt::TodaysHunt() {
  const int day = CurrentDay();
  return InGameEventsHandler::GetHuntData().MyHuntData[day];
}

int DailyHunt::TodaysTarget() {
  const DailyHuntEnum kind = TodaysKind();
  return InGameEventsHandler::GetHuntData().TargetValue(kind);
}

std::vector<ItemAmountPair> DailyHunt::TodaysRewards() { return RewardsOfHunt(TodaysKind()); }

int DailyHunt::Progress() {
  FollowHuntCalendar();
  return MyDB::GetIntData(DBKeys::DailyHuntCurrentProgress);
}

float DailyHunt::Share() {
  const int target = TodaysTarget();
  return Progress() >= target ? 1 : float(Progress()) / float(target);
}

bool DailyHunt::IsGiftCollected() {
  FollowHuntCalendar();
  return IsStoredHuntPaid();
}

void DailyHunt::MarkGiftCollected() {
  NoteHuntPaid(CurrentDay(), TodaysRewards());
  OnChanged.Raise();
}

bool DailyHunt::WasPaidOn(int day) {
  const DateTime date = FollowHuntCalendar().StartOfWeek().AddDays(day);
  return (MyDB::GetIntData(kPaidHuntsKey) >> day & 1) || Payouts::IsPaid(kGiftName, {date, date.AddDays(1)});
}

bool DailyHunt::CanCollectReward() { return IsStoredHuntClaimable(CurrentDay()); }

void DailyHunt::ResetDailyHuntProgress() {
  MyDB::SETDATA(DBKeys::DailyHuntCurrentProgress, 0);
  MyDB::SETDATA(DBKeys::DailyHuntGiftCollectedInfosKey, 0);
}

void DailyHunt::IncreaseDailyHuntProgress(DropItemType boosterType, int valueToIncrease) {
  switch (boosterType) {
    case DropItemType::Bomb: return IncreaseDailyHuntProgress(DailyHuntEnum::BlastingBomb, valueToIncrease);
    case DropItemType::MultiColorBooster:
      return IncreaseDailyHuntProgress(DailyHuntEnum::MultiColorBooster, valueToIncrease);
    case DropItemType::Propeller: {
      const Ref<MyMatch3BoosterManager> boosters = MyMatch3BoosterManager::Instance;
      const bool isDoubled = boosters && boosters->CheckDoublePropellerActive();
      return IncreaseDailyHuntProgress(DailyHuntEnum::PopularPropeller, valueToIncrease * (isDoubled ? 2 : 1));
    }
    default: return;
  }
}

void DailyHunt::IncreaseDailyHuntProgress(DailyHuntEnum huntType, int valueToIncrease) {
  if (huntType != TodaysKind()) return;
  ScoreAmount = GetScoreAmount() + valueToIncrease;
  dayOfScore = GameUtilities::Now().Date();
}

int DailyHunt::GetScoreAmount() const { return dayOfScore == GameUtilities::Now().Date() ? ScoreAmount : 0; }

void DailyHunt::CollectScore() {
  MyDB::SETDATA(DBKeys::DailyHuntCurrentProgress, Progress() + GetScoreAmount());
  ResetCollectedScore();
}
