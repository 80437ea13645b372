/*
 * Shows one letter and handles the claim of its rewards. UpdateData fills the card; a tap on the
 * claim button runs OnRewardCollectClicked, which sends the claim to the server, and
 * OnDataUpdateOnServer finishes or undoes it when the answer comes. These steps share
 * `isCollected`: it tells that the letter is claimed or that a claim is on its way.
 */
#include "game/liveops/feed/InboxMessageCard.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/InternetChecker.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/widgets/LayoutRefresher.h"
#include "game/social/inbox/InboxHandler.h"
#include "game/social/inbox/InboxMessage.h"
#include "game/social/lives/LivesData.h"

REGISTER(InboxMessageCard);

void InboxMessageCard::Describe(Description<InboxMessageCard>& type) {
  using Self = InboxMessageCard;
  type.Field("messageText", &Self::messageText)
      .Field("rewardPart", &Self::rewardPart)
      .Field("versionNumber", &Self::versionNumber)
      .Field("rewardImage", &Self::rewardImage)
      .Field("rewardAmountText", &Self::rewardAmountText)
      .Field("rewardClaimBtn", &Self::rewardClaimBtn)
      .Field("rewardClaimedImage", &Self::rewardClaimedImage)
      .Field("chestSprite", &Self::chestSprite)
      .Call("OnRewardCollectClicked", &Self::OnRewardCollectClicked);
}

void InboxMessageCard::OnEnabled() { LayoutRefresher::RaiseOnLayoutRefresh(); }

void InboxMessageCard::UpdateData(const InboxMessage& shown) {
  // The card keeps its own copy, which the later claim reads.
  message = shown;
  // Letters that come with the game contain a text key. Any other text is shown as it is.
  messageText->SetText(Strings::Replace(Terms::Get(message.messageText), "\\n", "\n"));
  rewardPart->SetActive(!message.messageRewardData.empty() && !message.IsPlatformNote());
  if (rewardPart->IsActive()) ShowRewards();
  isCollected = message.IsClaimedBy(CurrentUser::User()->ID);
  // The card can change to the claimed look but not back, so each letter needs a fresh card, as
  // Inbox_Message gives it.
  if (isCollected) ChangeToClaimedState();
  versionNumber->Object().SetActive(message.IsPlatformNote());
  versionNumber->SetTerm("Version:", Device::Current().appVersion);
}

void InboxMessageCard::ShowRewards() {
  const std::vector<ItemAmountPair> items = message.WalletItems();
  // The amount is shown only for one reward that yields a wallet item. Two rewards, or one without
  // a wallet item, show the chest picture with no amount.
  const bool single = message.messageRewardData.size() == 1 && !items.empty();
  const SpritePtr picture = single ? RewardableItemCollection::Standard()->GetItemImage(items[0].itemType) : nullptr;
  rewardImage->SetSprite(picture ? picture : chestSprite);
  rewardAmountText->Object().SetActive(single);
  if (single) rewardAmountText->SetPlain(items[0].AmountDisplayString());
}

void InboxMessageCard::ChangeToClaimedState() {
  rewardClaimBtn->SetActive(false);
  rewardClaimedImage->SetActive(true);
  rewardImage->SetGrey(1);
}

void InboxMessageCard::OnRewardCollectClicked() {
  if (InternetChecker::IsInternetOff())
    return ToastMessageController::Show("Please connect to internet to claim reward!");
  int lives = 0;
  for (const ItemAmountPair& item : message.WalletItems())
    lives += item.itemType == RewardableItemEnum::Life ? item.amount : 0;
  // Lives are added up first, so two items of 1 and 2 lives are checked as 3. The check comes
  // before `isCollected` is set, so a refused player can try again later.
  const char* const refusal = lives > 0 && !isCollected ? LivesData::WhyNoLifeNow(lives) : nullptr;
  if (refusal) return ToastMessageController::Show(refusal);
  // Setting the flag before the request makes a second tap return here while the first claim is
  // still running.
  if (std::exchange(isCollected, true)) return;
  InboxPanelController::instance->ShowLoading();
  InboxHandler::instance->MakeUserMessageRewardClaimed(CurrentUser::User()->ID, message.Id(),
                                                       {this, &InboxMessageCard::OnDataUpdateOnServer});
}

void InboxMessageCard::OnDataUpdateOnServer(bool result) {
  // The panel may be gone when the answer arrives.
  if (InboxPanelController::instance) InboxPanelController::instance->HideLoading();
  // A failed claim clears the flag, so the player can tap again.
  isCollected = result;
  if (!result) return ToastMessageController::Show("Something went wrong! \n Please Try again later!");
  OnAnimationOverAction();
}

void InboxMessageCard::OnAnimationOverAction() {
  constexpr float kStampScale = 2;
  constexpr float kStampSeconds = 0.2f;
  ChangeToClaimedState();
  Tween::Scale(rewardClaimedImage, 1, kStampSeconds).From(kStampScale).SetEase(Ease::InQuad);
}
