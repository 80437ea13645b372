/*
 * Shows one play-time reward and handles its claim. `Init` has to come first, as it stores the
 * items that the info bubble, the reports and the payment use. `ShowLook` then switches the parts
 * of the box, and `SetAsClaimable` also sets the id under which the claim is stored. A click marks
 * and reports the claim first, and moves the items to the player after that.
 */
#include "game/liveops/daily/PlayRewardClaimBox.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/daily/DailyReturns.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

void PlayTimeRewardBoxData::Describe(Description<PlayTimeRewardBoxData>& type) {
  using Self = PlayTimeRewardBoxData;
  type.Field("m_normalBG", &Self::m_normalBG);
}

REGISTER(PlayRewardClaimBox);

void PlayRewardClaimBox::Describe(Description<PlayRewardClaimBox>& type) {
  using Self = PlayRewardClaimBox;
  type.Field("m_claimed", &Self::m_claimed)
      .Field("m_claimButton", &Self::m_claimButton)
      .Field("m_timeTargetTxt", &Self::m_timeTargetTxt)
      .Field("m_bgImage", &Self::m_bgImage)
      .Field("m_mainImage", &Self::m_mainImage)
      .Field("m_amountTxt", &Self::m_amountTxt)
      .Field("m_infoButton", &Self::m_infoButton)
      .Field("m_giftBoxItem", &Self::m_giftBoxItem)
      .Field("m_giftBoxClaimed", &Self::m_giftBoxClaimed)
      .Field("m_singleItem", &Self::m_singleItem)
      .Field("numberOfType", &Self::numberOfType)
      .Field("timerObjectSpawnPlace", &Self::timerObjectSpawnPlace)
      .Call("OnClaimClick", &Self::OnClaimClick)
      .Call("InfoButton", &Self::InfoButton);
}

void PlayRewardClaimBox::Init(const std::vector<ItemAmountPair>& rewards, int minutes) {
  m_reward = rewards;
  m_timeTargetTxt->SetTerm("{0}M", minutes);
  m_singleItem->SetActive(!IsGift());
  // A gift gets no picture or amount of its own. Any other reward must have at least one item,
  // because the lines below read the first.
  if (IsGift()) return;
  m_mainImage->SetSprite(RewardableItemCollection::Standard()->GetItemImage(rewards[0].itemType));
  m_amountTxt->SetPlain(rewards[0].AmountDisplayString());
}

void PlayRewardClaimBox::ShowLook(Look next) {
  look = next;
  // The look serves as the index, so the entries of `numberOfType` must follow the order of the
  // looks.
  m_bgImage->SetSprite(numberOfType.at(look).m_normalBG);
  m_claimed->SetActive(IsClaimed());
  m_claimButton->SetActive(IsClaimable());
  m_timeTargetTxt->Object().SetActive(!IsClaimable());
  m_giftBoxItem->SetActive(IsGift() && !IsClaimed());
  m_infoButton->SetActive(IsGift() && !IsClaimed());
  // Together with the closed box above, this shows exactly one of the two boxes for a gift, and
  // neither for a single item.
  m_giftBoxClaimed->SetActive(IsGift() && IsClaimed());
}

void PlayRewardClaimBox::SetAsClaimable(int id) {
  m_id = id;
  ShowLook(kClaimable);
}

void PlayRewardClaimBox::InfoButton() { DailyReturns::ShowBubble(m_reward, *m_infoButton); }

void PlayRewardClaimBox::OnClaimWithoutAnimation() {
  SetAsClaimed();
  // Uses the id from `SetAsClaimable`, so a box must have been made claimable before it is
  // claimed.
  PlayTimeRewardDataManager::MarkClaimed(m_id);
  DailyReturns::ReportTarget(ByteBrewEventsHeader::PlayTime, m_id, m_reward);
  // Ids count from 0, so with 5 rewards id 4 reports the completion. The test looks at the id
  // alone, not at whether the other boxes are claimed.
  if (m_id + 1 == PlayTimeRewardDataManager::Instance->GetPlayTimeRewardSO().RewardCounts())
    DailyReturns::ReportComplete(ByteBrewEventsHeader::PlayTime);
}

void PlayRewardClaimBox::OnClaimClick() {
  if (!IsClaimable()) return;
  OnClaimWithoutAnimation();
  if (IsGift()) {
    SidePanelPopUp::MoveItemInScreen(m_reward, {});
  } else {
    // A single item starts its flight at its own picture.
    SidePanelPopUp::MoveItemInSidePanel(m_reward[0], m_mainImage->Object().Position());
  }
}
