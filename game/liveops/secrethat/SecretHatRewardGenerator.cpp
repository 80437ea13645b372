#include "game/liveops/secrethat/SecretHatRewardGenerator.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Random.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/StoredRecord.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/secrethat/SecretHat.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"

REGISTER(SecretHatRewardGenerator);

namespace {

// Stores what the run has won so far. If the game ends during the run, the main screen pays these prizes. When the
// player finds the bunny, they are deleted.
constexpr char kPrizesKey[] = "PickPlatePrizes";
// Stores on which day the runs in NumberOfNewGameTry were played. On any other day they count as 0. A free run resets
// that number too, but only on the device on which it is played.
constexpr char kDayOfRunsKey[] = "SecretHatDayOfRuns";

int RunsOfToday() {
  const std::string today = SecretHat::Today();
  const bool areOfToday = SPrefs::GetString(kDayOfRunsKey, today) == today;
  return areOfToday ? SPrefs::GetInt(SecretHatRewardGenerator::NumberOfNewGameTry) : 0;
}

template <class T>
const T& EntryOrLast(const std::vector<T>& list, int index) {
  return list[std::clamp(index, 0, int(list.size()) - 1)];
}

}  // namespace

const LiveEvents::Row kSecretHat({.id = AllEvents::Secret_Hat,
                                  .claimReached = &SecretHatRewardGenerator::TakePrizesOfBrokenRun,
                                  .service = "secrethat/rules",
                                  .keys = {kPrizesKey},
                                  .hasClaim = &SecretHat::HasFreePlay});

void SecretHatItemPercentage::Describe(Description<SecretHatItemPercentage>& type) {
  using Self = SecretHatItemPercentage;
  type.Field("coinChance", &Self::coinChance)
      .Field("boosterChance", &Self::boosterChance)
      .Field("bunnyChance", &Self::bunnyChance)
      .Field("m_coinMinAmount", &Self::m_coinMinAmount)
      .Field("m_coinMaxAmount", &Self::m_coinMaxAmount)
      .Field("boosterAmount", &Self::boosterAmount);
}

int SecretHatItemPercentage::CoinsAmount() const { return Random::Range(m_coinMinAmount, m_coinMaxAmount); }

void SecretHatRewardGenerator::Describe(Description<SecretHatRewardGenerator>& type) {
  using Self = SecretHatRewardGenerator;
  type.Field("m_giftableBoosters", &Self::m_giftableBoosters)
      .Field("m_rewardChances", &Self::m_rewardChances)
      .Field("m_coinPerRetry", &Self::m_coinPerRetry)
      .Field("m_coinPerNewGame", &Self::m_coinPerNewGame);
}

void SecretHatRewardGenerator::OnCreated() {
  Instance = this;
  // When the main screen loads, the window with the run is gone. Pay the prizes of a run that was interrupted, for
  // example because the game ended.
  Scenes::OnLoaded.Add(this, [](const std::string& scene) {
    if (scene == SceneNames::kMain && SPrefs::HasKey(kPrizesKey))
      EventReset::PayAndRestart(AllEvents::Secret_Hat, [] {});
  });
}

std::vector<ItemAmountPair> SecretHatRewardGenerator::TakePrizesOfBrokenRun() {
  const auto prizes = StoredRecord::Load<std::vector<ItemAmountPair>>(kPrizesKey);
  if (!prizes) return {};
  Instance->GiveUp();
  BoughtItems::NoteTraded(*prizes);
  return *prizes;
}

void SecretHatRewardGenerator::SavePrizes() const {
  if (!m_wonRewards.empty()) StoredRecord::Save(kPrizesKey, m_wonRewards);
}

const SecretHatItemPercentage& SecretHatRewardGenerator::Rung() const {
  return EntryOrLast(m_rewardChances, m_currentLevel);
}

ItemAmountPair SecretHatRewardGenerator::Make(RewardType rewardType) const {
  switch (rewardType) {
    case RewardType::Coin: return {RewardableItemEnum::Coin, Rung().CoinsAmount()};
    case RewardType::Booster: return {GenerateRandomBooster(), Rung().boosterAmount};
    default: return {RewardableItemEnum::None, 0};
  }
}

SecretHatRewardGenerator::Draw SecretHatRewardGenerator::GetReward() {
  const int roll = Random::Range(0, Rung().TotalRange());
  const bool isSafe = IsSafe(m_currentLevel + 1);
  RewardType type = roll < Rung().GetCoinRange() ? RewardType::Coin : RewardType::Booster;
  if (!isSafe && Rung().CanShowBunny(roll)) type = RewardType::Bunny;
  if (type == RewardType::Bunny) SPrefs::DeleteKey(kPrizesKey);
  const Draw draw{Make(type), GenerateRemainingRewards(type, isSafe)};
  ++m_currentLevel;
  return draw;
}

SecretHatRewardGenerator::Remaining SecretHatRewardGenerator::GenerateRemainingRewards(RewardType rewardType,
                                                                                       bool removeBunny) const {
  using enum RewardType;
  Remaining rest{Make(removeBunny || rewardType == Bunny ? Booster : Bunny), Make(Booster),
                 Make(rewardType == Coin ? Booster : Coin)};
  Random::Shuffle(rest);
  return rest;
}

RewardableItemEnum SecretHatRewardGenerator::GenerateRandomBooster() const { return Random::Pick(m_giftableBoosters); }

void SecretHatRewardGenerator::DecreaseCurrentLevel(int n) {
  constexpr int kMaxSteps = 30;
  m_currentLevel -= std::clamp(n, 0, kMaxSteps);
}

void SecretHatRewardGenerator::StoreWonReward(const ItemAmountPair& pair) {
  EventReset::Add(m_wonRewards, {pair});
  SavePrizes();
}

void SecretHatRewardGenerator::SavePrizesWith(const ItemAmountPair& pair) const {
  std::vector<ItemAmountPair> prizes = m_wonRewards;
  EventReset::Add(prizes, {pair});
  StoredRecord::Save(kPrizesKey, prizes);
}

int SecretHatRewardGenerator::GetGoldRequiredForThisRetry() const {
  return EntryOrLast(m_coinPerRetry, m_currentRetryLevel);
}

int SecretHatRewardGenerator::GetGoldRequiredForThisNewLevel() const {
  return EntryOrLast(m_coinPerNewGame, RunsOfToday());
}

void SecretHatRewardGenerator::RetryClicked() {
  m_isRetryGame = true;
  ++m_currentRetryLevel;
  SavePrizes();
}

void SecretHatRewardGenerator::WatchAdSuccessful() {
  m_isRetryGame = m_isAdWatched = true;
  SavePrizes();
}

void SecretHatRewardGenerator::ClaimReward(Callback<> callback) {
  const std::vector<ItemAmountPair> rewards = m_wonRewards;
  BoughtItems::NoteTraded(rewards);
  SidePanelPopUp::MoveItemInScreen(rewards, std::move(callback));
  IncreaseNewGameCount();
  AddFirebaseEntryInTestDoc(rewards);
  ResetSecretHatData();
}

void SecretHatRewardGenerator::GiveUp() {
  ResetSecretHatData();
  IncreaseNewGameCount();
}

void SecretHatRewardGenerator::ResetSecretHatData() {
  m_currentLevel = m_currentRetryLevel = 0;
  m_isAdWatched = m_isRetryGame = false;
  m_wonRewards.clear();
  SPrefs::DeleteKey(kPrizesKey);
}

void SecretHatRewardGenerator::IncreaseNewGameCount() {
  SPrefs::SetInt(NumberOfNewGameTry, RunsOfToday() + 1);
  SPrefs::SetString(kDayOfRunsKey, SecretHat::Today());
}

void SecretHatRewardGenerator::ResetCount() { SPrefs::SetInt(NumberOfNewGameTry, 0); }

void SecretHatRewardGenerator::AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& rewards) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameSeceratHat, rewards,
      Concat("SecreateHat- :date_", GameUtilities::GetDataEntryDateString(), " "));
}
