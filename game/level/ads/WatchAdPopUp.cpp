#include "game/level/ads/WatchAdPopUp.h"

#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/level/ads/WatchAdAgainPopUp.h"
#include "game/ports/LevelReportPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(WatchAdPopUp);

void WatchAdPopUp::Describe(Description<WatchAdPopUp>& type) {
  type.Base<GamePopup>()
      .Field("rewardData", &WatchAdPopUp::rewardData)
      .Field("amountText", &WatchAdPopUp::amountText)
      .Call("Show", &WatchAdPopUp::Show)
      .Call("WatchAds", &WatchAdPopUp::WatchAds)
      .Call("CloseClicked", &WatchAdPopUp::CloseClicked);
}

void WatchAdPopUp::OnPopupOpen() { amountText->SetPlain(Concat("+", rewardData.AmountDisplayString())); }

void WatchAdPopUp::Show() { GameUtilities::LoadRewardedAd(WatchAdTypes::WatchAdPop); }

void WatchAdPopUp::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::WatchAdPop); }

std::vector<ItemAmountPair> WatchAdPopUp::VideoGift() const { return {rewardData}; }

void WatchAdPopUp::GiveAdWatchReward() {
  LevelReportPort::Get().AddEntryForAdReward(WatchAdTypes::WatchAdPop, {rewardData});
  if (auto* const next = PopupManager->Show<WatchAdAgainPopUp>()) next->Init(rewardData);
  Close();
}
