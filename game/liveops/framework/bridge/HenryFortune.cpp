#include "game/liveops/framework/bridge/HenryFortune.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

namespace {

const char* PurchaseKeyOf(FortuneType track) {
  return track == FortuneType::CoinFortune ? HenryFortune::CoinFortunePurchased : HenryFortune::BoosterFortunePurchased;
}

const char* ClaimKeyOf(FortuneType track) {
  return track == FortuneType::CoinFortune ? HenryFortune::CoinFortuneLastClaimed
                                           : HenryFortune::BoosterFortuneLastClaimed;
}

}  // namespace

bool HenryFortune::IsEventActive() {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::HenryFortuneEvent);
}

bool HenryFortune::FirstTimeOpen() {
  if (SPrefs::GetInt(HenryFortuneFirstTimeOpen) != 0) return false;
  SPrefs::SetInt(HenryFortuneFirstTimeOpen, 1);
  GlobalTimerScript::SetTimer(HenryFortuneOpenedAt);
  return true;
}

bool HenryFortune::IsAlreadyFirstTimeOpened() { return SPrefs::GetInt(HenryFortuneFirstTimeOpen) == 1; }

int64_t HenryFortune::OpenedAt() {
  const std::optional<DateTime> moment = GlobalTimerScript::StoredMoment(HenryFortuneOpenedAt);
  return moment && IsAlreadyFirstTimeOpened() ? moment->Ticks() : 0;
}

int HenryFortune::GetLevel() { return SPrefs::GetInt(HenryFortuneCurrentLevelProgress); }

int HenryFortune::GetScore() { return SPrefs::GetInt(HenryFortuneCurrentProgress); }

void HenryFortune::IncreaseScore(DropItemType dropItem) {
  if (dropItem == GetTargetType() && IsEventActive()) {
    ++currentScore;
    SPrefs::SetInt(HenryFortuneCurrentProgress, GetScore() + 1);
  } else if (IsAlreadyFirstTimeOpened() && !IsEventActive()) {
    // The event is over. Its next run must begin with the start popup again.
    SPrefs::SetInt(HenryFortuneFirstTimeOpen, 0);
  }
}

void HenryFortune::IncreaseLevel() {
  SPrefs::SetInt(HenryFortuneCurrentProgress, 0);
  SPrefs::SetInt(HenryFortuneCurrentLevelProgress, GetLevel() + 1);
}

void HenryFortune::ResetEvent() {
  for (const char* const key :
       {HenryFortuneFirstTimeOpen, HenryFortuneCurrentProgress, HenryFortuneCurrentLevelProgress, CoinFortunePurchased,
        BoosterFortunePurchased, CoinFortuneLastClaimed, BoosterFortuneLastClaimed}) {
    SPrefs::SetInt(key, 0);
  }
}

bool HenryFortune::IsFortunePurchased(FortuneType fortuneType) {
  return fortuneType == FortuneType::HenryFortune || SPrefs::GetInt(PurchaseKeyOf(fortuneType)) != 0;
}

void HenryFortune::FortunePurchased(FortuneType fortuneType) {
  if (fortuneType != FortuneType::HenryFortune) SPrefs::SetInt(PurchaseKeyOf(fortuneType), 1);
}

int HenryFortune::GetLastClaimedLevel(FortuneType fortuneType) {
  return fortuneType == FortuneType::HenryFortune ? GetLevel() : SPrefs::GetInt(ClaimKeyOf(fortuneType));
}

void HenryFortune::SetLastClaimedLevel(FortuneType fortuneType) {
  if (fortuneType != FortuneType::HenryFortune) SPrefs::SetInt(ClaimKeyOf(fortuneType), GetLevel());
}

bool HenryFortune::IsClaimPending(FortuneType fortuneType) {
  return IsFortunePurchased(fortuneType) && GetLastClaimedLevel(fortuneType) < GetLevel();
}

bool HenryFortune::IsAnyRewardClaimPending() {
  return IsClaimPending(FortuneType::CoinFortune) || IsClaimPending(FortuneType::BoosterFortune);
}

FortuneType HenryFortune::GetRewardClaimPendingType() {
  return IsClaimPending(FortuneType::CoinFortune) ? FortuneType::CoinFortune : FortuneType::BoosterFortune;
}

namespace StaticChefFortuneKeyVariables {

void ResetEventData() {
  SetCapCounter(0);
  SPrefs::SetInt(ChefFortuneChestCounter, 0);
}

int GetCapCount() { return SPrefs::GetInt(ChefFortuneCapCounter); }
void SetCapCounter(int value) { SPrefs::SetInt(ChefFortuneCapCounter, value); }
int GetChestCounter() { return SPrefs::GetInt(ChefFortuneChestCounter); }
void IncreaseChestCounter() { SPrefs::SetInt(ChefFortuneChestCounter, GetChestCounter() + 1); }

}  // namespace StaticChefFortuneKeyVariables
