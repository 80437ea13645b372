#include "game/liveops/feed/RewardCollectCard.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/feed/NewsFeedPopUp.h"

REGISTER(RewardCollectCard);

namespace {
constexpr float kEventCardSeconds = 0.4f;
}

void RewardCollectCard::Describe(Description<RewardCollectCard>& type) {
  using Self = RewardCollectCard;
  type.Field("eventIconImage", &Self::eventIconImage)
      .Field("eventNameTxt", &Self::eventNameTxt)
      .Field("eventInfoTxt", &Self::eventInfoTxt)
      .Field("CardHolder", &Self::CardHolder)
      .Field("claimButtonHolder", &Self::claimButtonHolder)
      .Field("rewardImage", &Self::rewardImage)
      .Field("rewardAmountText", &Self::rewardAmountText)
      .Field("rewardImageParent", &Self::rewardImageParent)
      .Field("chestSize", &Self::chestSize)
      .Field("rewardSize", &Self::rewardSize)
      .Field("viewButtonHolder", &Self::viewButtonHolder)
      .Call("OnCardBtnClick", &Self::OnCardBtnClick);
}

void RewardCollectCard::SetCardInfo(const EventInfo& info, bool showAnimation) {
  cardEventInfo = info;
  if (info.eventIconSprite) eventIconImage->SetSprite(info.eventIconSprite);
  eventNameTxt->SetTerm(info.eventName);
  eventInfoTxt->SetTerm(info.eventInviteMessage);
  const bool hasRewards = !info.rewardDataIfCanCollect.empty();
  claimButtonHolder->SetActive(hasRewards);
  viewButtonHolder->SetActive(!hasRewards);
  if (hasRewards) ShowRewards(info.rewardDataIfCanCollect);
  if (showAnimation) ShowInAnimation();
}

void RewardCollectCard::ShowRewards(const std::vector<RewardDataType>& rewards) {
  const bool single = rewards.size() == 1;
  const float side = single ? rewardSize : chestSize;
  rewardImageParent->SetSize({side, side});
  rewardAmountText->Object().SetActive(single);
  if (!single) return;
  rewardAmountText->SetPlain(rewards[0].GetAmountString());
  if (const auto picture = RewardableItemCollection::Standard()->GetItemImage(rewards[0].rewardType))
    rewardImage->SetSprite(picture);
}

void RewardCollectCard::ShowInAnimation() {
  Tween::Scale(CardHolder, 1, kEventCardSeconds).From(0).SetEase(Ease::OutBack);
}

void RewardCollectCard::RemoveCard() {
  if (std::exchange(isBeingRemoved, true)) return;
  Tween::KillAll(CardHolder);
  Tween::Scale(CardHolder, 0.f, kEventCardSeconds)
      .From(1)
      .SetEase(Ease::InBack)
      .OnComplete(this, &RewardCollectCard::OnMoveOut);
}

void RewardCollectCard::OnMoveOut() { Object().Destroy(); }

void RewardCollectCard::OnCardBtnClick() {
  const NewsFeedPopUp* const inbox = Object().GetAbove<NewsFeedPopUp>();
  if (doneAction || isBeingRemoved || inbox->IsClosing()) return;
  doneAction = !cardEventInfo.rewardDataIfCanCollect.empty();
  InboxPanelController::instance->CloseInboxPanel();
  cardEventInfo.eventAction();
}
