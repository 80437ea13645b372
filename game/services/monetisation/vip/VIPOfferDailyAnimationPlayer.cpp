#include "game/services/monetisation/vip/VIPOfferDailyAnimationPlayer.h"

#include "engine/time/Clock.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VIPOfferUIPanel.h"

REGISTER(VIPOfferDailyAnimationPlayer);

bool VIPOfferDailyAnimationPlayer::CheckForAnimationPlay() {
  const VIPOfferManager& vip = *VIPOfferManager::Instance;
  if (firstOpenTime == 0) firstOpenTime = Clock::SinceStart();
  canAutoOpenPurchasePopUp = false;
  if (vip.CanCollectTodayReward()) return true;
  if (!vip.IsOfferVisible() || !vip.VipOfferData) return false;
  canAutoOpenPurchasePopUp = Clock::SinceStart() - firstOpenTime >= vip.VipOfferData->autoOpenPopUpInMinutes * 60.0;
  return canAutoOpenPurchasePopUp;
}

void VIPOfferDailyAnimationPlayer::OnPlayAnimation(Callback<> whenOver) {
  const VIPOfferManager& vip = *VIPOfferManager::Instance;
  if (vip.CanCollectTodayReward()) return VIPOfferUIPanel::Instance->OnCheckForTodayRewardCollect(std::move(whenOver));
  if (!canAutoOpenPurchasePopUp || vip.IsVIPOfferPurchased()) return whenOver();
  firstOpenTime = Clock::SinceStart();
  VIPOfferUIPanel::Instance->OnOpenPopUp(std::move(whenOver));
}
