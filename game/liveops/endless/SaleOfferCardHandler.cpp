/*
 * Fills one card from its data, answers taps on it, and plays its movements. SetUpOffer has to
 * come first, because it stores the chain, the rewards and the type on which the other methods
 * rely. A tap on a free card or a video card goes to EndlessTreasureDataHandler, which works on
 * the front card of the chain and not on this object. So the checks in OfferButtonClick must make
 * sure that the tapped card is the front one.
 */
#include "game/liveops/endless/SaleOfferCardHandler.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/endless/EndlessTreasureController.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/endless/SaleOfferCardButton.h"
#include "game/liveops/endless/TreasurePanelController.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(SaleOfferCardHandler);

void SaleOfferCardHandler::Describe(Description<SaleOfferCardHandler>& type) {
  using Self = SaleOfferCardHandler;
  type.Field("myMainImage", &Self::myMainImage)
      .Field("myFadeOutImage", &Self::myFadeOutImage)
      .Field("myItemsHolder", &Self::myItemsHolder)
      .Field("giftBag", &Self::giftBag)
      .Field("discountOfferSeal", &Self::discountOfferSeal)
      .Field("myOfferBtn", &Self::myOfferBtn)
      .Field("saleOfferItemTemplate", &Self::saleOfferItemTemplate)
      .Field("plusIconTemplate", &Self::plusIconTemplate)
      .Call("OfferButtonClick", &Self::OfferButtonClick)
      .Call("SeeAllGiftItem", &Self::SeeAllGiftItem);
}

void SaleOfferCardHandler::SetUpOffer(const SaleOfferDataByIndexClass& offer, TreasurePanelController& owner,
                                      SaleOfferCardStatus status, const SpritePtr& face) {
  chain = &owner;
  cardReward = offer.giveRewards;
  myCardStatus = status;
  // The type is fixed here and not worked out again on a tap, so the tap does what the button
  // shows.
  myCardType = EndlessTreasureDataHandler::CardTypeOf(offer);
  myMainImage->SetSprite(face);
  const bool isForSale = myCardType == SaleOfferCardType::InAppPurchase;
  const bool hasBag = isForSale || cardReward.size() > rewardLimitBeforeShowingBag;
  giftBag->SetActive(hasBag);
  discountOfferSeal->SetActive(isForSale);
  // With a bag, myItems stays empty, and FlyRewards uses that to recognise a card without
  // pictures.
  if (!hasBag) ShowItems();
  const std::string product =
      isForSale ? EndlessTreasureDataHandler::Instance->ProductOf(owner.panel, offer.bundleName) : "";
  myOfferBtn->SetUpButton(myCardType, product, status == SaleOfferCardStatus::Locked);
}

void SaleOfferCardHandler::ShowItems() {
  using enum RewardableItemEnum;
  // Indexed by the number of rewards.
  constexpr float kItemSizes[] = {0, 176, 126, 88};
  // SetUpOffer calls this for three rewards at most, so the index stays within the table. If
  // rewardLimitBeforeShowingBag grows, the table needs more entries.
  const float size = kItemSizes[cardReward.size()];
  for (const ItemAmountPair& reward : cardReward) {
    // The plus goes before each item except the first, so three rewards get two of them. They
    // aren't added to myItems, so that its indexes match those of cardReward.
    if (!myItems.empty()) plusIconTemplate->Spawn<Rect>(myItemsHolder);
    ImageTextItem* const item = saleOfferItemTemplate->Spawn<ImageTextItem>(myItemsHolder);
    // The height never falls below 126. One reward gets 176 by 176, two get 126 by 126, and three
    // get 88 by 126.
    item->Object().Get<Rect>()->SetSize({size, std::max(size, kItemSizes[2])});
    item->Init(RewardableItemCollection::Standard()->GetItemImage(reward.itemType), reward.AmountDisplayString());
    // Show these two smaller, because their pictures fill the whole square.
    const bool isLarge = reward.itemType == Unlimited_Life || reward.itemType == Coin;
    item->Object().SetLocalScale(isLarge ? 0.85f : 1);
    myItems.push_back(&item->Object());
  }
}

void SaleOfferCardHandler::OfferButtonClick() {
  // The counter moves on as soon as a card is taken, before the cards have moved. A second tap in
  // that time would take the next card instead of this one.
  if (chain->IsMoving() || chain->IsOutOfDate() || Object().GetAbove<EndlessTreasureController>()->IsClosing()) return;
  if (myCardStatus == SaleOfferCardStatus::Locked) return ToastMessageController::Show("Claim Previous Offers First!!");
  // A card for sale matches neither line. Its purchase goes through the store button in
  // SaleOfferCardButton.
  if (myCardType == SaleOfferCardType::free) EndlessTreasureDataHandler::Instance->PlayerConsumedOffer(chain->panel);
  if (myCardType == SaleOfferCardType::watchAd) EndlessTreasureDataHandler::Instance->WatchAdFor(chain->panel);
}

void SaleOfferCardHandler::SeeAllGiftItem() { EventClaim::ShowBubble(cardReward, *giftBag); }

void SaleOfferCardHandler::AllowPurchase(bool allowed) { myOfferBtn->AllowPurchase(allowed); }

bool SaleOfferCardHandler::FlyRewards(const std::vector<ItemAmountPair>& rewards) {
  // The comparison includes the order, because each reward flies from the picture with the same
  // index. It comes before the loop, so either all the rewards are paid here or none.
  if (myItems.empty() || rewards != cardReward) return false;
  for (size_t i = 0; i < rewards.size(); ++i) SidePanelPopUp::MoveItemInSidePanel(rewards[i], myItems[i]->Position());
  return true;
}

Tween SaleOfferCardHandler::PlayTickMarkAnim() { return myOfferBtn->PlayTickMarkAnim(); }

Tween SaleOfferCardHandler::PlayUnlockOfferAnim() {
  // Set before the animation and not at its end, so a tap is no longer answered with the toast
  // while the lock is still falling.
  myCardStatus = SaleOfferCardStatus::Unlocked;
  return myOfferBtn->SetUnlockedView();
}

void SaleOfferCardHandler::OfferConsumed(Vec2 position, const SpritePtr& face) {
  constexpr float moveUpDuration = 0.35f;
  // The old background must be copied before myMainImage gets the new one. In the other order both
  // images would show the new face, and the fade would be invisible.
  myFadeOutImage->SetSprite(myMainImage->GetSprite());
  myFadeOutImage->Object().SetActive(true);
  myMainImage->SetSprite(face);
  Tween::Fade(myFadeOutImage, 0, moveUpDuration).From(1).SetUnscaled();
  Tween::MoveAnchored(Object(), position, moveUpDuration).SetEase(Ease::InOutQuad).SetUnscaled();
}

void SaleOfferCardHandler::PlayCardShrinkAnimation() {
  // The object lives on for the 0.2 seconds of the tween and is destroyed only when it completes.
  Tween::Scale(Object(), 0, 0.2f).SetUnscaled().OnComplete([this] { Object().Destroy(); });
}

Tween SaleOfferCardHandler::PlayCardSpawnAnimation(float delay) {
  // Stops an earlier growth first, so that two tweens never set the scale of the same card at
  // once.
  growing.Kill();
  return growing = Tween::Scale(Object(), 1, 0.3f).From(0).SetDelay(delay).SetEase(Ease::OutBack).SetUnscaled();
}
