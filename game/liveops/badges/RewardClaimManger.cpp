#include "game/liveops/badges/RewardClaimManger.h"

#include <map>

#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/boosterevents/BoosterHarvest.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/framework/bridge/DailyHunt.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/services/monetisation/freerewards/FreeCoinLogic.h"

namespace {

struct ClaimAnswer {
  Ref<Tracked> owner;
  std::function<bool()> hasClaim;
};

std::map<AllEvents, ClaimAnswer> claimAnswers;

bool AskController(AllEvents eventName) {
  const auto found = claimAnswers.find(eventName);
  return found != claimAnswers.end() && found->second.owner && found->second.hasClaim();
}

bool IsPastFirstLevels() { return MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel; }

}  // namespace

void RewardClaimManger::Answer(AllEvents eventName, Ref<Tracked> owner, std::function<bool()> hasClaim) {
  claimAnswers[eventName] = {owner, std::move(hasClaim)};
}

bool RewardClaimManger::IsClaimAvailable(AllEvents eventName) {
  switch (eventName) {
    case AllEvents::Grannys_Mission: return GrannyMissions::CanCollectReward();
    case AllEvents::Henerys_Fortune: return HenryFortune::CanCollectAnyReward(FortuneTracks::CurrentTarget());
    case AllEvents::Daily_Hunt: return DailyHunt::CanCollectReward();
    case AllEvents::Free_coin: return FreeCoinLogic::CanClaimFreeCoin() && IsPastFirstLevels();
    case AllEvents::Daily_Reward: return DailyRewardClaimHandler::IsClaimAvailable() && IsPastFirstLevels();
    case AllEvents::Daily_Quest: return IncreaseDailyTaskProgress::CanClaimReward();
    case AllEvents::Achievements:
      return AchievementPopupController::instance && AchievementPopupController::instance->HasClaimAvailable();
    case AllEvents::Booster_Harvest:
      return BoosterHarvest::CurrentTargetAmount() > 0 && BoosterHarvest::CanCollectReward();
    // On its day of rest the streak stands, but brings nothing.
    case AllEvents::Booster_Rush:
      return BoosterRush::Instance && BoosterRush::Instance->BoosterRushIsUnlocked() &&
             BoosterRush::Instance->BoosterRushCurrentLevel() > 0;
    case AllEvents::PlayTime_Reward:
      return PlayTimeRewardDataManager::Instance && PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable();
    case AllEvents::Lava_Quest:
    case AllEvents::Team_Quest:
    case AllEvents::Mystery_Box:
    case AllEvents::Endless_Treasure:
    case AllEvents::none: return false;
    default: return AskController(eventName);
  }
}
