/*
 * Draws season pass rewards, both in the slots of a step and in the info popup. For a slot, a view
 * receives a whole reward collection. The base class switches the view on, and the subclass then
 * casts the collection to the kind it can draw and fills in its picture. The info popup skips that
 * path and hands a single item straight to a common view. Item pictures come from the
 * SeasonPassController instance, so it must exist before a common view with an image is filled.
 */
#include "game/liveops/passes/screens/SeasonPassRewardViews.h"

#include <algorithm>

#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/passes/SeasonPassController.h"

REGISTER(CommonSeasonPassRewardsCellView);
REGISTER(DoubleSeasonPassRewardCellView);
REGISTER(GiftBoxSeasonPassRewardCellView);
REGISTER(SeasonPassInfoPopUpReward);

void SeasonPassCellRewardView::Describe(Description<SeasonPassCellRewardView>& type) {
  type.Field("allowdSeasonPassRewardType", &SeasonPassCellRewardView::allowdSeasonPassRewardType);
}

// Activates the object and leaves the content to the overrides, which call this first. Hiding is
// up to the caller.
void SeasonPassCellRewardView::SetSeasonPassCellReward(const ISeasonPassRewardCollection&) { Object().SetActive(true); }

void CommonSeasonPassRewardsCellView::Describe(Description<CommonSeasonPassRewardsCellView>& type) {
  using Self = CommonSeasonPassRewardsCellView;
  type.Base<SeasonPassCellRewardView>()
      .Field("RewardAmountTextFormat", &Self::RewardAmountTextFormat)
      .Field("allowedRewardTypes", &Self::allowedRewardTypes)
      .Field("rewardImage", &Self::rewardImage)
      .Field("rewardText", &Self::rewardText);
}

void CommonSeasonPassRewardsCellView::SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection) {
  SeasonPassCellRewardView::SetSeasonPassCellReward(collection);
  // A collection of another kind, or one without items, leaves the view active with the picture
  // and text it already had.
  const auto* const common = dynamic_cast<const CommonSeasonPassRewardsCollection*>(&collection);
  if (common && !common->rewardDataScriptable.giveRewards.empty()) {
    SetRewardImageAndAmountOnly(common->rewardDataScriptable.giveRewards.front());
  }
}

std::vector<std::string> CommonSeasonPassRewardsCellView::GetAllowedRewardTypesForTheView() const {
  std::vector<std::string> names;
  // Turns each enum value into its text, so that these names can be compared with the plain string
  // the gift box view returns.
  for (const RewardableItemEnum kind : allowedRewardTypes) names.push_back(Format("{0}", kind));
  return names;
}

void CommonSeasonPassRewardsCellView::SetRewardImageAndAmountOnly(const ItemAmountPair& pair) {
  SetRewardImageOnly(pair);
  SetRewardAmountOnly(pair);
}

void CommonSeasonPassRewardsCellView::SetRewardImageOnly(const ItemAmountPair& pair) {
  // The image is optional, since a view may have fixed pictures from its template. The amount text
  // has no such check and must be set.
  if (rewardImage) rewardImage->SetSprite(SeasonPassController::instance->shopBuyableItem->GetItemImage(pair.itemType));
}

void CommonSeasonPassRewardsCellView::SetRewardAmountOnly(const ItemAmountPair& pair) {
  rewardText->SetTerm(RewardAmountTextFormat, pair.AmountDisplayString());
}

void DoubleSeasonPassRewardCellView::Describe(Description<DoubleSeasonPassRewardCellView>& type) {
  type.Base<CommonSeasonPassRewardsCellView>();
}

void GiftBoxSeasonPassRewardCellView::Describe(Description<GiftBoxSeasonPassRewardCellView>& type) {
  type.Base<SeasonPassCellRewardView>().Field("giftboxImage", &GiftBoxSeasonPassRewardCellView::giftboxImage);
}

void GiftBoxSeasonPassRewardCellView::SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection) {
  SeasonPassCellRewardView::SetSeasonPassCellReward(collection);
  const auto* const box = dynamic_cast<const GiftboxSeasonPassRewardsCollection*>(&collection);
  // Without a sprite of its own, the box keeps the picture that is already on the image.
  if (box && box->seasonPassGiftboxDetails.giftboxImageSprite) {
    giftboxImage->SetSprite(box->seasonPassGiftboxDetails.giftboxImageSprite);
  }
}

std::vector<std::string> GiftBoxSeasonPassRewardCellView::GetAllowedRewardTypesForTheView() const {
  return {SeasonPassController::SeasonPassGiftBox};
}

void SeasonPassInfoPopUpReward::Describe(Description<SeasonPassInfoPopUpReward>& type) {
  type.Field("seasonPassCellRewardViews", &SeasonPassInfoPopUpReward::seasonPassCellRewardViews);
}

// The first view that allows the item wins, even if later ones allow it too. The popup's own
// object is activated only after a match, so after ResetViews an unknown kind of item leaves
// everything hidden.
void SeasonPassInfoPopUpReward::ShowView(const ItemAmountPair& pair) {
  for (const Ref<CommonSeasonPassRewardsCellView>& view : seasonPassCellRewardViews) {
    if (std::ranges::count(view->allowedRewardTypes, pair.itemType) == 0) continue;
    view->SetRewardImageAndAmountOnly(pair);
    view->Object().SetActive(true);
    return Object().SetActive(true);
  }
}

// Hides each view as well as the parent. Otherwise a view left over from the previous item would
// reappear beside the new one when ShowView activates the parent again.
void SeasonPassInfoPopUpReward::ResetViews() {
  Object().SetActive(false);
  for (const Ref<CommonSeasonPassRewardsCellView>& view : seasonPassCellRewardViews) view->Object().SetActive(false);
}
