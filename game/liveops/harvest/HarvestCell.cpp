#include "game/liveops/harvest/HarvestCell.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(HarvestCell);

namespace {

constexpr size_t kMaxInARow = 2;
constexpr size_t kMinInAChest = 5;
constexpr float kCurrentStallScale = 1.1f;
constexpr float kClaimedRewardAlpha = 0.55f;

}  // namespace

void HarvestCell::Describe(Description<HarvestCell>& type) {
  using Self = HarvestCell;
  type.Field("CellImage", &Self::CellImage)
      .Field("LockImage", &Self::LockImage)
      .Field("CenterImage", &Self::CenterImage)
      .Field("rewardCanvasGroup", &Self::rewardCanvasGroup)
      .Field("horizontalLayoutHolder", &Self::horizontalLayoutHolder)
      .Field("horizontalReward_Plus", &Self::horizontalReward_Plus)
      .Field("verticaleLayoutHolder", &Self::verticaleLayoutHolder)
      .Field("chest", &Self::chest)
      .Field("GrandPrizeText", &Self::GrandPrizeText)
      .Call("ShowRewardsDetails", &Self::ShowRewardsDetails);
}

void HarvestCell::InitThisCell(const HarvestDataFile::HarvestData& Celldata, bool IsCellRewardCollected,
                               BoosterHarvestType harvestType, bool isCurrent) {
  track = harvestType;
  activeRewardData = Celldata.RewardsOf(track);
  Cell_State = IsCellRewardCollected ? CellState::Unlocked : CellState::Locked;
  Cell_Type = activeRewardData.size() < kMinInAChest ? CellType::DirectReward : CellType::RewardBox;
  CenterImage->SetActive(IsCellRewardCollected);
  LockImage->Object().SetActive(!IsCellRewardCollected);
  LockImage->Object().SetLocalScale(1);
  Tween::Fade(LockImage, 1, 0);
  if (GrandPrizeText) return;
  Tween::Fade(rewardCanvasGroup, IsCellRewardCollected ? kClaimedRewardAlpha : 1, 0);
  Object().SetLocalScale(isCurrent ? kCurrentStallScale : 1);
  InitCellUI();
}

void HarvestCell::InitCellUI() {
  const size_t rewardCount = activeRewardData.size();
  const bool isChest = Cell_Type == CellType::RewardBox;
  const bool isRow = rewardCount <= kMaxInARow;
  chest->SetActive(isChest);
  horizontalLayoutHolder->SetActive(isRow);
  horizontalReward_Plus->SetActive(rewardCount == kMaxInARow);
  verticaleLayoutHolder->SetActive(!isRow && !isChest);
  const auto pictures = RewardableItemCollection::Standard();
  size_t index = 0;
  for (ImageTextItem* const slot :
       (isRow ? horizontalLayoutHolder : verticaleLayoutHolder)->GetBelow<ImageTextItem>(true)) {
    slot->Object().SetActive(index < rewardCount);
    if (index >= rewardCount) continue;
    const ItemAmountPair& reward = activeRewardData[index++];
    slot->Init(pictures->GetItemImage(reward.itemType), reward.AmountDisplayString());
  }
}

void HarvestCell::SetStall(const SpritePtr& picture) {
  if (CellImage) CellImage->SetSprite(picture);
}

void HarvestCell::Flip(float delay) {
  constexpr float kFlipSeconds = 0.3f;
  Tween::ScaleX(CellImage, 1, kFlipSeconds).From(0).SetDelay(delay).SetEase(Ease::OutBack).SetUnscaled();
}

Tween HarvestCell::PlayUnlockCell() {
  const auto showTick = [this] {
    CenterImage->SetLocalScale(0);
    CenterImage->SetActive(true);
  };
  return Tween::Sequence(this)
      .Interval(0.2f)
      .Append(Tween::Scale(LockImage, 1.2f, 0.2f))
      .Join(Tween::PunchAngle(LockImage, 20, 0.2f))
      .Join(Tween::Fade(LockImage, 0, 0.5f))
      .Call(showTick)
      .Append(Tween::Scale(CenterImage, 1, 0.5f).SetEase(Ease::OutBack))
      .Join(Tween::PunchScale(rewardCanvasGroup, 0.12f, 0.5f, 4))
      .SetUnscaled();
}

const char* HarvestCell::Refusal() const {
  if (HarvestTrack::IsBought(track)) return nullptr;
  const bool isPremium = track == BoosterHarvestType::PremiumHarvest;
  if (activeRewardData.size() == 1) {
    return isPremium ? "You need to Purchase Premium Harvest To Claim this reward!"
                     : "You need to Purchase Coin Harvest To Claim this reward!";
  }
  if (Cell_State == CellState::Locked) return nullptr;
  return isPremium ? "You need to Purchase Booster Harvest To Claim this reward!"
                   : "You need to Purchase Spoon Harvest To Claim this reward!";
}

void HarvestCell::ShowRewardsDetails() {
  if (const char* const refusal = Refusal()) return ToastMessageController::Show(refusal);
  if (Cell_State == CellState::Unlocked || !CommonPanelHandler::instance) return;
  if (Cell_Type == CellType::RewardBox) return EventClaim::ShowBubble(activeRewardData, *rewardCanvasGroup);
  RewardInfoPopUp& bubble = *CommonPanelHandler::instance->MessageRewardInfoPopup;
  const auto layout = InfoPopUpLayoutType::HORIZONTAL;
  if (!GrandPrizeText) return bubble.OnShowPopUpInformation("@ui.InfoMsg.InfoMsg1", rewardCanvasGroup.Get(), layout);
  bubble.OnShowPopUpInformation("@Complete Previous all task to unlock this stage", activeRewardData,
                                rewardCanvasGroup.Get(), layout);
}
