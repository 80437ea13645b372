#include "game/liveops/framework/bridge/DailyHunt.h"

#include "game/board/core/kinds/DropItemType.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

int DailyHunt::CurrentDay() { return (int(GameUtilities::Now().DayOfWeek()) + 6) % 7; }

DailyHuntEnum DailyHunt::TodaysKind() { return InGameEventsHandler::GetHuntData().MyHuntData[CurrentDay()].huntType; }

bool DailyHunt::CanCollectReward() {
  if (MyDB::GetIntData(DBKeys::DailyHuntGiftCollectedInfosKey) == 1) return false;
  return MyDB::GetIntData(DBKeys::DailyHuntCurrentProgress) >=
         InGameEventsHandler::GetHuntData().TargetValue(TodaysKind());
}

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
  MyDB::SETDATA(DBKeys::DailyHuntCurrentProgress,
                MyDB::GetIntData(DBKeys::DailyHuntCurrentProgress) + GetScoreAmount());
  ResetCollectedScore();
}
