#include "game/liveops/daily/WelcomebackPopup.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/payouts/Payouts.h"

void WelcomeBackRewardsClass::Describe(Description<WelcomeBackRewardsClass>& type) {
  using Self = WelcomeBackRewardsClass;
  type.Field("Days", &Self::Days).Field("rewards", &Self::rewards);
}

REGISTER(WelcomebackPopup);

void WelcomebackPopup::Describe(Description<WelcomebackPopup>& type) {
  using Self = WelcomebackPopup;
  type.Base<GamePopup>()
      .Inject(&Self::FirebaseData)
      .Field("cardRewrdImage", &Self::cardRewrdImage)
      .Field("cardRewrdParent", &Self::cardRewrdParent)
      .Field("rewardCounts", &Self::rewardCounts)
      .Field("NormalRewardsParent", &Self::NormalRewardsParent)
      .Field("ChestBox", &Self::ChestBox)
      .Field("rewardDataWithDays", &Self::rewardDataWithDays)
      .Call("ClaimRewardClicked", &Self::ClaimRewardClicked)
      .Call("ClosePanel", &Self::ClosePanel);
}

void WelcomebackPopup::FillUpdatePanelData() {
  for (const WelcomeBackRewardsClass& entry : rewardDataWithDays) {
    if (entry.Days <= WelcomeBackManager::ComebackDays) currentRewardDatas = entry.rewards;
  }
  const bool fitsCards = currentRewardDatas.size() <= cardRewrdImage.size();
  ChestBox->SetActive(!fitsCards);
  NormalRewardsParent->SetActive(fitsCards);
  for (size_t card = 0; card < cardRewrdImage.size(); ++card) {
    cardRewrdParent[card]->SetActive(card < currentRewardDatas.size());
    if (card >= currentRewardDatas.size()) continue;
    cardRewrdImage[card]->SetSprite(
        RewardableItemCollection::Standard()->GetItemImage(currentRewardDatas[card].itemType));
    rewardCounts[card]->SetPlain(currentRewardDatas[card].AmountDisplayString());
  }
}

void WelcomebackPopup::ClaimRewardClicked() {
  if (std::exchange(isClaimed, true)) return;
  WelcomeBackManager::IsOpenOnce = true;
  SPrefs::SetInt(DBKeys::lastWelcomeBackRewardDay, SPrefs::GetInt(DBKeys::lastWelcomeBackRewardDay) + 1);
  WelcomeBackManager::SetTimer();
  Payouts::NoteClaimed("WelcomeBack", Payouts::Round::Today(), currentRewardDatas);
  SidePanelPopUp::MoveItemInScreen(currentRewardDatas, {this, &WelcomebackPopup::HidePop}, "Welcome Back Rewards!");
  GameDelegates::RaiseOnWelcomRewardCollected();
  WriteInServer();
}

void WelcomebackPopup::WriteInServer() {
  if (!FirebaseData->CanWriteToServer()) return;
  const auto report = [](bool written) {
    if (written) Log::Info("WriteOtherStringDataToServer");
  };
  FirebaseData->WriteOtherStringDataToServer({this, report});
}
