#include "game/shell/screens/messages/UpdateClaimPopup.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/payouts/Payouts.h"

REGISTER(UpdateClaimPopup);

// Returns true if this version's reward hasn't been paid yet. Calls CanClaimUpdateReward again, because another device
// may have been paid since this game started.
bool UpdateClaimPopup::IsDue() {
  return UpdateAppManager::updateActionPending == UpdateAction::UpdateRewardClaimAvalible &&
         UpdateAppManager::CanClaimUpdateReward();
}

void UpdateClaimPopup::Describe(Description<UpdateClaimPopup>& type) {
  type.Base<GamePopup>()
      .Field("claimButton", &UpdateClaimPopup::claimButton)
      .Field("m_itemAmountPairs", &UpdateClaimPopup::m_itemAmountPairs)
      .Field("amounts", &UpdateClaimPopup::amounts)
      .Field("claimTitle", &UpdateClaimPopup::claimTitle)
      .Call("OnClaimRewardClicked", &UpdateClaimPopup::OnClaimRewardClicked);
}

void UpdateClaimPopup::OnPopupOpen() {
  for (size_t i = 0; i < std::min(amounts.size(), m_itemAmountPairs.size()); ++i)
    amounts[i]->SetPlain(m_itemAmountPairs[i].AmountDisplayString());
}

void UpdateClaimPopup::OnClaimRewardClicked() {
  if (claimed) return;
  if (!std::exchange(reported, true)) CollectTargetEvent(m_itemAmountPairs);
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &UpdateClaimPopup::Claim}, false);
}

void UpdateClaimPopup::CollectTargetEvent(const std::vector<ItemAmountPair>& rewards) {
  AnalyticsPort::Get().CollectTargetEvent("Update Version", SPrefs::GetInt(DBKeys::Level), "Target_0", rewards);
}

// Stores the version in the same frame as the payment. Otherwise the reward could be paid twice, if the game is killed
// or the scene changes in between.
void UpdateClaimPopup::Claim() {
  if (std::exchange(claimed, true)) return;
  claimButton->SetInteractable(false);
  SPrefs::SetInt(DBKeys::lastUpdateVersion, UpdateAppManager::RunningVersionNumber());
  UpdateAppManager::updateActionPending = UpdateAction::NoActionNeeded;
  Payouts::NoteClaimed(Concat("Update ", UpdateAppManager::RunningVersionNumber()), Payouts::Round::ForGood(),
                       m_itemAmountPairs);
  RewardPort::Get().MoveItemInScreen(m_itemAmountPairs, {this, &UpdateClaimPopup::OnClaimAnimationComplete}, claimTitle,
                                     false);
}

void UpdateClaimPopup::OnClaimAnimationComplete() { Close(); }
