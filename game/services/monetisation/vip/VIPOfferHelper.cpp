#include "game/services/monetisation/vip/VIPOfferHelper.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VipOfferPopupController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(VIPOfferHelper);

void VIPOfferHelper::Describe(Description<VIPOfferHelper>& type) {
  using Self = VIPOfferHelper;
  type.Inject(&Self::popupManager)
      .Field("TimerText", &Self::TimerText)
      .Field("TimerParent", &Self::TimerParent)
      .Field("LevelSceneVipBtn", &Self::LevelSceneVipBtn)
      .Call("OpenPopup", &Self::OpenPopup);
}

void VIPOfferHelper::OnStart() {
  LevelSceneVipBtn->SetActive(true);
  VIPOfferManager::onVIPOfferStateChanged.Add(this, &VIPOfferHelper::Refresh);
  Refresh();
  Run(PayTheDay());
}

Routine VIPOfferHelper::PayTheDay() {
  co_await While([] { return LoadingManager::Instance && LoadingManager::Instance->IsLoading(); });
  if (CheckDailyRewardClaimAvailable()) GiveVipDailyRewards();
}

void VIPOfferHelper::Refresh() {
  Initilization();
  ActivateTimer();
}

void VIPOfferHelper::ActivateTimer() {
  const bool runs = ShowTime(TimerText);
  TimerParent->SetActive(runs);
  countdown.Kill();
  if (runs) countdown = Tween::After(this, 1, &VIPOfferHelper::ActivateTimer);
}

void VIPOfferHelper::OpenPopup() {
  if (!IsOnlineElseToast()) return;
  if (CheckDailyRewardClaimAvailable()) return GiveVipDailyRewards();
  Vip::StoreIsVip();
  if (SPrefs::GetBool(DBKeys::IsVIP)) {
    ToastMessageController::Show("Already Purchased!");
  } else {
    popupManager->Show<VipOfferPopupController>();
  }
  Vip::PushPlayerRecord();
}
