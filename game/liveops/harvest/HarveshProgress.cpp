#include "game/liveops/harvest/HarveshProgress.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/level/events/Event_Collectable_Data.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/harvest/HarvestTrack.h"

REGISTER(HarveshProgress);

void HarveshProgress::Describe(Description<HarveshProgress>& type) {
  using Self = HarveshProgress;
  type.Field("HarvestTargetRewardImage", &Self::HarvestTargetRewardImage)
      .Field("HarvestTargetRewardAmount", &Self::HarvestTargetRewardAmount)
      .Field("silverChest", &Self::silverChest)
      .Field("GreenFiller", &Self::GreenFiller)
      .Field("progress", &Self::progress)
      .Field("exclaimation", &Self::exclaimation)
      .Call("ChestClick", &Self::ChestClick);
}

bool HarveshProgress::IsEventOver() {
  constexpr int kLastHarvestCell = 25;
  return HarvestTrack::ActiveCell() > kLastHarvestCell;
}

void HarveshProgress::InitProgress(bool isAnimated, BoosterHarvestType subType) {
  constexpr float kGrowSeconds = 0.5f;
  data = HarvestDataFile::Load();
  const auto* const cell = data ? data->Cell(std::min(HarvestTrack::ActiveCell(), data->CellCount())) : nullptr;
  if (!cell) return;
  SetEnabled(true);
  // The images turned grey when the last week ended. Colour them again if the next one has begun.
  if (!HarvestTrack::IsWeekOver()) TurnImagesToBlackAndWhite(false);
  TargetAmount = std::max(cell->_RewardCellTarget(), 1);
  rewardData = cell->RewardsOf(subType);
  ShowReward();
  myRoutine.Stop();
  ShowProgress();
  Tween::Scale(Object(), 1, isAnimated ? kGrowSeconds : 0).SetEase(Ease::OutBack).SetUnscaled();
  if (PendingAmount() > 0 && !waitForFlights) waitForFlights = RunAlways(ShowOnceFlightsEnd());
}

bool HarveshProgress::IsReadyForBoosterJump() const { return data && IsRunning(); }

int HarveshProgress::PendingAmount() const {
  if (hasLanded || !Event_Collectable_Data::instance) return 0;
  const auto& earned = Event_Collectable_Data::instance->GetEventProgressData();
  const auto entry = std::ranges::find(earned, AllEvents::Booster_Harvest, &LossableEventData::eventName);
  return entry == earned.end() ? 0 : entry->amount;
}

// Shows the full count when all flights from the level have ended. If the harvest's candies had no flight, nothing has
// called AnimateProgress.
Routine HarveshProgress::ShowOnceFlightsEnd() {
  co_await Until([this] { return PendingAmount() == 0; });
  if (!myRoutine) ShowProgress();
}

void HarveshProgress::ShowProgress() {
  const int count = std::max(HarvestTrack::Progress() - PendingAmount(), 0);
  if (exclaimation) exclaimation->SetActive(count >= TargetAmount && !IsEventOver());
  if (HarvestTrack::ActiveCell() <= data->CellCount()) return ShowCount(count);
  progress->SetTerm("Finished!");
  GreenFiller->SetFill(1);
}

void HarveshProgress::ShowCount(int count) {
  // The label stops at the target, for example at "40/40". Further candies count for the next cell.
  progress->SetText(Concat(KovrinExtensionsMethods::ToFormat(std::min(count, TargetAmount)), "/",
                           KovrinExtensionsMethods::ToFormat(TargetAmount)));
  GreenFiller->SetFill(float(count) / float(TargetAmount));
}

void HarveshProgress::ShowReward() {
  if (!HarvestTargetRewardImage) return;
  const bool isSingle = rewardData.size() == 1;
  HarvestTargetRewardImage->SetSprite(
      isSingle ? RewardableItemCollection::Standard()->GetItemImage(rewardData[0].itemType) : silverChest);
  HarvestTargetRewardAmount->SetText(isSingle ? rewardData[0].AmountDisplayString() : "");
}

void HarveshProgress::AnimateProgress(int amount) {
  hasLanded = true;
  if (data && !myRoutine) myRoutine = Run(CountUp(amount));
}

Routine HarveshProgress::CountUp(int amount) {
  const int end = HarvestTrack::Progress();
  for (int count = std::max(end - amount, 0); count < end; ++count) {
    ShowCount(count);
    co_await NextFrame();
  }
  ShowProgress();
}

void HarveshProgress::TurnImagesToBlackAndWhite(bool areGrey) {
  for (Image* const image : Object().GetBelow<Image>(true)) Tween::Look(image, "grey", float(areGrey), 0);
}

void HarveshProgress::ChestClick() {
  if (rewardData.size() > 1) EventClaim::ShowBubble(rewardData, HarvestTargetRewardImage->Object());
}
