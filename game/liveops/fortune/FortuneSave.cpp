#include "game/liveops/fortune/FortuneSave.h"

#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

namespace {

void RaiseFortuneNumber(const char* key, int theirs) {
  if (theirs > SPrefs::GetInt(key)) SPrefs::SetInt(key, theirs);
}

}  // namespace

void FortuneSave::Describe(Description<FortuneSave>& type) {
  using Self = FortuneSave;
  type.Field("level", &Self::level)
      .Field("score", &Self::score)
      .Field("isCoinBought", &Self::isCoinBought)
      .Field("isBoosterBought", &Self::isBoosterBought)
      .Field("coinClaimed", &Self::coinClaimed)
      .Field("boosterClaimed", &Self::boosterClaimed)
      .Field("openedAt", &Self::openedAt);
}

FortuneSave FortuneSave::Current() {
  return {HenryFortune::GetLevel(),
          HenryFortune::GetScore(),
          HenryFortune::IsFortunePurchased(FortuneType::CoinFortune),
          HenryFortune::IsFortunePurchased(FortuneType::BoosterFortune),
          HenryFortune::GetLastClaimedLevel(FortuneType::CoinFortune),
          HenryFortune::GetLastClaimedLevel(FortuneType::BoosterFortune),
          HenryFortune::OpenedAt()};
}

void FortuneSave::Save() { StoredRecord::Save(DBKeys::HenryFortuneEvent, Current()); }

bool FortuneSave::Merge() {
  const auto theirs = StoredRecord::Load<FortuneSave>(DBKeys::HenryFortuneEvent);
  const FortuneSave before = Current();
  if (!theirs || *theirs == before) return false;
  if (theirs->level > HenryFortune::GetLevel()) {
    SPrefs::SetInt(HenryFortune::HenryFortuneCurrentLevelProgress, theirs->level);
    SPrefs::SetInt(HenryFortune::HenryFortuneCurrentProgress, theirs->score);
    InGameEventsHandler::Instance->HenryFortune.lastStoredAmount = 0;
  } else if (theirs->level == HenryFortune::GetLevel()) {
    RaiseFortuneNumber(HenryFortune::HenryFortuneCurrentProgress, theirs->score);
  }
  RaiseFortuneNumber(HenryFortune::CoinFortunePurchased, theirs->isCoinBought);
  RaiseFortuneNumber(HenryFortune::BoosterFortunePurchased, theirs->isBoosterBought);
  RaiseFortuneNumber(HenryFortune::CoinFortuneLastClaimed, theirs->coinClaimed);
  RaiseFortuneNumber(HenryFortune::BoosterFortuneLastClaimed, theirs->boosterClaimed);
  if (HenryFortune::IsEventActive() &&
      CheckEventActivateDeActivate::CheckEvent_LastupdateTime(DBKeys::HenryFortuneEvent, theirs->openedAt))
    HenryFortune::FirstTimeOpen();
  Save();
  return Current() != before;
}
