#pragma once

#include <gmock/gmock.h>

#include "engine/files/Assets.h"
#include "engine/json/Json.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/granny/GranyMissionData.h"
#include "game/liveops/harvest/HarvestDataFile.h"
#include "game/liveops/passes/SeasonPassRecords.h"
#include "game/liveops/secrethat/SecretHatRewardGenerator.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/quest/TeamQuestEventCalculationData.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/screens/LavaRoad.h"

// For tests about prizes that were reached but not claimed. `kCases` has a function for each event that reaches its
// prizes and returns them. `Owe` stores which balances the player must have after the payment, and `ExpectPaid`
// compares them.
namespace ReachedPrizes {

using Rewards = LiveEvent::Rewards;
using enum AllEvents;

inline constexpr int kMonday = 1;
inline constexpr int kWednesday = 3;
inline constexpr int kFriday = 5;
inline constexpr char kExpected[] = "what the resets owe";

// Only these balances are compared. Timed items, such as unlimited lives, would run out during a test.
inline constexpr RewardableItemEnum kCounted[] = {RewardableItemEnum::Coin,      RewardableItemEnum::MagicWand,
                                                  RewardableItemEnum::Mallet,    RewardableItemEnum::MultiRocket,
                                                  RewardableItemEnum::TNT,       RewardableItemEnum::MultiColorBooster,
                                                  RewardableItemEnum::Propeller, RewardableItemEnum::BombAndRocket};

// Each of the following functions reaches an event's prizes, and returns them as the event's own table lists them.

inline Rewards ReachHarvest(Game& game) {
  game.Prefs().Set(DBKeys::HarvestCurrentProgress, 400);
  game.Prefs().Set(DBKeys::CoinDishHarvestPurchaseDate, game.Prefs().GetText(DBKeys::HarvestEndDate));
  const auto data = HarvestDataFile::Load();
  Rewards sum;
  int candies = 400;
  for (int id = 1; candies >= data->Cell(id)->_RewardCellTarget(); ++id) {
    candies -= data->Cell(id)->_RewardCellTarget();
    EventReset::Add(sum, data->Cell(id)->RewardsOf(BoosterHarvestType::BoosterHarvest));
    EventReset::Add(sum, data->Cell(id)->RewardsOf(BoosterHarvestType::CoinHarvest));
  }
  return sum;
}

inline Rewards ReachTasks(Game& /*game*/) {
  DailyTaskDraw::CheckForTodaysTasks();
  DailyTaskDraw::Activate();
  for (int kind = 0; kind <= 16; ++kind) IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType(kind), 9999);
  Rewards sum;
  for (const DailyTaskTemplate* const task : DailyTaskDraw::TodaysTasks()) {
    EventReset::Add(sum, {task->TaskData.TaskRewards.front()});
  }
  return sum;
}

inline Rewards ReachHunt(Game& game) {
  game.Prefs().Set(DBKeys::DailyHuntCurrentProgress, 999);
  return DailyHunt::TodaysRewards();
}

inline Rewards ReachPass(Game& game) {
  constexpr int kKeys = 12;
  game.Prefs().Set(DBKeys::SeasonPassCollectedKeysCount, kKeys);
  const SeasonPassData& pass = *SeasonPassData::Of(SeasonPassType::Cafe);
  Rewards sum;
  if (pass.initialSeasonPassRewardTargetData.GetRewardData(SeasonPassState::NORMAL)) {
    EventReset::Add(sum, pass.ItemsOf(pass.initialSeasonPassRewardTargetData, SeasonPassState::NORMAL));
  }
  const int reached = SeasonPassStateData(pass, kKeys).currentSeasonPassRewardIndex;
  for (int step = 0; step < reached; ++step) {
    EventReset::Add(sum, pass.ItemsOf(pass.seasonPassRewardTargetDatas[step], SeasonPassState::NORMAL));
  }
  return sum;
}

inline Rewards ReachLavasTop(Game& /*game*/) {
  const int64_t now = GameUtilities::Now().Ticks();
  FrozenQuestEvent::frozenQuestPlayerPrefs = {now, now, 7, now, 0, true};
  StoredRecord::Save(DBKeys::FrozenQuestEvent, *FrozenQuestEvent::frozenQuestPlayerPrefs);
  return {LavaRoad::Quest().GetEventReward()};
}

inline Rewards ReachGrannysStep(Game& game) {
  const auto mission = Assets::Load<GranyMissionData>("collections/granny/mission");
  game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, mission->TargetAmount());
  return mission->RewardObject();
}

inline Rewards ReachTeamQuest(Game& /*game*/) {
  TeamQuestEvent& event = *TeamQuestEvent::Instance;
  const TeamSingleQuestData& quest = event.teamQuestData->teamSingleQuestDatas[1];
  // Chooses the quest, as its button does.
  event.CheckForTeamChange();
  event.OnChooseQuest(quest);
  EventsStarterController::RaiseOnGameEventTargetRaise(EventGoalTarget::BlueCandy, 999);
  EXPECT_TRUE(event.IsAnyRewardCollectionPending());
  Rewards sum = {{RewardableItemEnum::Coin, quest.questReward.amount}};
  // Together with the stars of the team, the quest's stars open chests. The player gets their prizes too.
  const TeamQuestEventCalculationData team(event, TeamQuestEvent::GetMembersList());
  for (const TeamQuestCheckPointRewardData& chest : event.teamQuestData->teamQuestCheckPointRewardDatas) {
    if (team.totalStarsCollected + quest.starRewardOfQuest >= chest.goalToReach)
      EventReset::Add(sum, chest.DividedRewardsOfChest());
  }
  return sum;
}

inline Rewards PlayTwentyMinutes(Game& /*game*/) {
  GameTimeRecord::TimeSinceStart = 20 * 60;
  Rewards sum;
  const TimeRewardPair& boxes = PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO();
  for (int box = 0; boxes.GetTime(box) <= 20; ++box) EventReset::Add(sum, boxes.GetItemAmountData(box));
  return sum;
}

// The player has won 35 coins in the secret hat, and the game ends before they have left its stage.
inline Rewards WinUnderHats(Game& /*game*/) {
  const ItemAmountPair won(RewardableItemEnum::Coin, 35);
  SecretHatRewardGenerator::Instance->StoreWonReward(won);
  return {won};
}

inline Rewards WinRace(Game& game) {
  RaceAndDuel::PaceRacers({999999, 999999, 999999, 999999});
  game.Prefs().Set("Level", 80);
  CarRaceController::instance->UpdateCarRaceUsers();
  return CarRaceController::instance->RewardOf(1)->RewardsList;
}

inline Rewards WinDuel(Game& game) {
  RaceAndDuel::PaceRival(999999);
  game.Prefs().Set("DavazuzevIvezaScore", 99);
  return DavazuzevIvezaController::instance->RewardsOf(true);
}

inline Rewards WinLeague(Game& game) {
  StarLeagueController::instance->ActivateKeyLeague();
  game.Prefs().Set("StarLeagueScore", 99999);
  return StarLeagueController::instance->RewardOf(1)->ItemCollection();
}

template <class Contest>
Rewards WinContest(Game& game) {
  Contest::instance->ActivateEvent(true);
  game.Prefs().Set(Contest::instance->EventScoreKey, 99999);
  Contest::instance->UpdateEventUsers();
  return Contest::instance->rewardData.ItemCollection();
}

inline Rewards WinTournament(Game& game) {
  TeamTournamentController& contest = *TeamTournamentController::instance;
  contest.ActivateTeamTournament();
  game.Prefs().Set("TeamTournamentScore", 99999);
  contest.UpdatedMembersAndTeams();
  return contest.Rewards();
}

inline Rewards FillTreasure(Game& game) {
  TeamTreasureController& treasure = *TeamTreasureController::Instance;
  treasure.ActivateTeamTreasure();
  game.Prefs().Set("TeamTreasureScore", 9999);
  treasure.UpdatedMembers();
  Rewards sum = {*treasure.m_rewardData.Item(0)};
  for (const TeamTreasureChest& chest : treasure.chests) EventReset::Add(sum, chest.ContainsRewards.items);
  return sum;
}

struct ResetCase {
  AllEvents event;
  int day;
  // Reaches the event's prizes and returns them. Null if the event never owes anything, because it pays at once or
  // never ends.
  Rewards (*reach)(Game&);
};

inline constexpr ResetCase kCases[] = {{Car_Race, kWednesday, WinRace},
                                       {Lightning_Clash, kWednesday, WinDuel},
                                       {Blast_Fever, kMonday, WinContest<BlastFeverController>},
                                       {Star_League, kFriday, WinLeague},
                                       {Team_Treasure, kMonday, FillTreasure},
                                       {Grannys_Mission, kMonday, ReachGrannysStep},
                                       {Spring_Season, kFriday, WinContest<SpringSeasonController>},
                                       {Team_Tournament, kFriday, WinTournament},
                                       {Booster_Harvest, kFriday, ReachHarvest},
                                       {Daily_Quest, kFriday, ReachTasks},
                                       {Daily_Hunt, kFriday, ReachHunt},
                                       {Cafe_Pass, kFriday, ReachPass},
                                       {Lava_Quest, kFriday, ReachLavasTop},
                                       {Team_Quest, kWednesday, ReachTeamQuest},
                                       {Booster_Rush, 0, nullptr},
                                       {Free_coin, 0, nullptr},
                                       {Henerys_Fortune, 0, nullptr},
                                       {Secret_Hat, kFriday, WinUnderHats},
                                       {Daily_Reward, 0, nullptr},
                                       {PlayTime_Reward, kFriday, PlayTwentyMinutes},
                                       // The wheel can owe spins, so this isn't null. But what a spin pays is random,
                                       // so no prize is reached here.
                                       {Spinner, 0, [](Game&) { return Rewards(); }},
                                       {Endless_Treasure, 0, nullptr},
                                       {Achievements, 0, nullptr}};

// Store keys for the progress in two events that never owe anything. This progress must not get lost either.
inline constexpr const char* kCountersOfRest[] = {DBKeys::DailyRewardCurrentStreak,
                                                  DBKeys::totalSaleOfferCollectedRewardCount};

inline Rewards Wealth() {
  Rewards wealth;
  for (const RewardableItemEnum kind : kCounted) wealth.emplace_back(kind, DataStoreManager::GetAmount(kind));
  return wealth;
}

inline void Owe(Game& game, const Rewards& rewards) {
  Rewards sum = Json::Read<Rewards>(game.Prefs().GetText(kExpected)).value_or(Wealth());
  for (const ItemAmountPair& reward : rewards) {
    const auto counted = std::ranges::find(sum, reward.itemType, &ItemAmountPair::itemType);
    if (counted != sum.end()) counted->amount += reward.amount;
  }
  game.Prefs().Set(kExpected, Json::Write(sum));
}

inline void ExpectPaid(Game& game) { EXPECT_EQ(Json::Write(Wealth()), game.Prefs().GetText(kExpected)); }

inline void GoHomeAt(Game& game, DateTime utc) {
  game.SetUtc(utc);
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.schedule) CheckEventActivateDeActivate::SetActivateFirstNextTime(event.schedule);
  }
  GameSteps::GoHome(game);
  game.Advance(2);
}

inline void ArriveAt(Game& game, DateTime utc, const std::string& teamId = TeamEventPlay::kTeam) {
  GoHomeAt(game, utc);
  APIHandler::THIS->LoadAllUser({});
  game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
  game.Advance(1.1);
  if (CurrentUser::User()->TeamID != teamId) TeamMembership::Move(teamId);
  game.Until("his team", [&] { return CurrentUser::User()->TeamID == teamId; });
  game.Advance(1);
}

// Kills the game at the coin payment with this number, counted from 1. Its coins are in the balance by then, but the
// rest of its step hasn't run. 0 kills nothing.
inline void DieAtPayment(Game& game, int number, Tracked& owner) {
  DataStoreManager::ScoreTypeAmountChange.Add(&owner, [&game, left = number](const auto& change) mutable {
    if (change.ItemType == ScoreTypeEnum::Coin && change.NewAmount > change.PreviousAmount && --left == 0) game.Kill();
  });
}

// Returns a signed-in player whose last save has arrived. Otherwise the game would save everything on the main screen,
// and BeginAsGuest could not use its store for a device that has never synced.
inline DataFolder Reacher() {
  return Player()
      .Level(64)
      .With("IsLoggedInWithGoogle", 1)
      .With("Login_UserID", "57")
      .With("UserUniqueIDForDataSave", "57")
      .With("Login_UserName", "Poppy")
      .With("IsCloudMergeUnsaved", 0);
}

}  // namespace ReachedPrizes
