#include "engine/motion/Tween.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/LocalDate.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/passes/SeasonPassClaims.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/passes/screens/SeasonPassHintPopUp.h"
#include "game/liveops/passes/screens/SeasonPassPurchasePopUp.h"
#include "game/liveops/passes/screens/SeasonPassSummaryPopUp.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"
#include "game/liveops/passes/screens/SeasonPassUIPanelAnimation.h"
#include "game/services/monetisation/purchases/Deliveries.h"
#include "game/services/monetisation/purchases/ShopProduct.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/helpers/RoutineHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/chat/ChatHandler.h"

namespace {

void ShowPassRewards(const Payouts::Items& granted, const Payouts::Receipt& receipt, Callback<> shown) {
  SidePanelPopUp::ShowGrantedInChest(granted, std::move(shown), SeasonPassController::kRewardsTitle,
                                     ChestBoxColor::RedWood, {}, receipt);
}

// Shows items that were added to the wallet in this frame, and makes their receipt.
void ShowPassRewards(const Payouts::Items& granted, Callback<> shown) {
  ShowPassRewards(granted, Payouts::AddReceipt(granted, LiveEvents::NameOf(AllEvents::Cafe_Pass)), std::move(shown));
}

// Returns the pass, set to the period in which the player went to pay. Returns nothing if that period still runs, or if
// the player had reached no step in it.
std::optional<SeasonPassData> EndedPeriodOf(SeasonPassType type, const std::optional<PendingOrder>& order) {
  if (!order) return std::nullopt;
  SeasonPassData pass = *SeasonPassData::Of(type);
  pass.SetPeriodOf(order->placed);
  const bool isOver = pass.SeasonPassTypeID() != pass.TypeIDAt(GameUtilities::Now());
  const bool isReached = SeasonPassStateData(pass, order->reached).currentSeasonPassRewardIndex > 0;
  return isOver && isReached ? std::optional(std::move(pass)) : std::nullopt;
}

Payouts::Receipt StorePurchaseOf(const SeasonPassData& pass) {
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  if (!player.HasBought(pass.SeasonPassTypeID())) {
    player.purchasedSeasonPassIDs.push_back(pass.SeasonPassTypeID());
    player.collectedRewardsIDs.push_back(pass.SeasonPassPurchaseInitialRewardKey());
  }
  player.SavePurchasedSeasonPassPlayerData();
  player.SaveRewardsPlayerData();
  SPrefs::SetInt(DBKeys::IsSeasonPassPurchased, 1);
  return Payouts::Pay(pass.passPurchaseSelfRewardsData.giveRewards, LiveEvents::NameOf(AllEvents::Cafe_Pass));
}

}  // namespace

void SeasonPassController::OnSeasonPassButtonClick(Callback<> actionToCall) {
  BeginNextPeriodIfDue();
  seasonPassActiveTimer.StartTimerRoutine(*this, GetPassRemainingTime());
  SetCurrentType(CanCollectRewardFromPassType().value_or(SeasonPassType::Cafe));
  ScesonPassKeyAnimationPlayer& player = *ScesonPassKeyAnimationPlayer::instance;
  player.InitialPanelOpenCall(std::move(actionToCall));
  PopupManager->Show<SeasonPassUIPanel>({.callback = {&player, &ScesonPassKeyAnimationPlayer::PanelCloseCallback}});
  if (!CheckForOldSeasonPassCollectionRewards() && player.CheckForAnimationPlay()) OnSeasonPassKeyClaimAnimation();
}

SeasonPassUIPanel* SeasonPassController::EnableSeasonPassPanel() { return PopupManager->Show<SeasonPassUIPanel>(); }

void SeasonPassController::OnSeasonPassCloseButtonClick() {
  EnableSeasonPassPanel();
  ScesonPassKeyAnimationPlayer::instance->PanelCloseCallback();
}

void SeasonPassController::DeactivateShopPassIAPButton() {
  if (seasonPassShopIAPPurchaseButton) seasonPassShopIAPPurchaseButton->SetActive(false);
}

void SeasonPassController::WaitAndCallFunction(float waitTime, Callback<> actionToCall) {
  RoutineHandler::Instance->WaitAndCallAction(waitTime, std::move(actionToCall));
}

bool SeasonPassController::CheckForOldSeasonPassCollectionRewards(Callback<> shown) {
  if (oldSeasonPassRewardCollection.rewards.empty()) return false;
  ShowPassRewards(std::exchange(oldSeasonPassRewardCollection, {}).rewards, std::exchange(receiptOfEndedPeriod, {}),
                  std::move(shown));
  return true;
}

void SeasonPassController::CollectAllRewardsAutoClaimAndShowSummery(Callback<> action) {
  if (TimeCheck::GetClockTimeMismatchStatus() == TimeCheckStatus::TimeMissMatchFound) return action();
  ShowPassRewards(CollectAllRewardsAndGetCollectionSummary(false).rewards, std::move(action));
}

void SeasonPassController::CollectAllRewardsAndShowSummery() {
  const SeasonPassRewardCollection collection = CollectAllRewardsAndGetCollectionSummary();
  if (auto* const summary = PopupManager->Show<SeasonPassSummaryPopUp>()) {
    summary->OnShowSeasonPassCollectionSummary(collection);
  }
}

void SeasonPassController::OnSeasonPassHelpButtonClick() {
  if (auto* const hint = PopupManager->Show<SeasonPassHintPopUp>()) {
    // The period ends at midnight. Go back one second to get its last day.
    hint->SetTime(LocalDate::Day(passStartUTCTime), LocalDate::Day(passEndUTCTime.AddSeconds(-1)));
  }
}

void SeasonPassController::CheckForKeyAnimation() const {
  DebugClass::DebugNormalMessage("A key waits to be shown: ", GlobalVariable::IsSeasonPassKeyCollectedFromLevel);
}

void SeasonPassController::OnSeasonPassKeyClaimAnimation() {
  GlobalVariable::IsSeasonPassKeyCollectedFromLevel = false;
  if (auto* const panel = EnableSeasonPassPanel()) panel->seasonPassUIPanelAnimation->OnPlayKeyClaimAnimation();
}

void SeasonPassController::OnSeasonPassClaimAnimation() {
  if (!seasonPassPanel || seasonPassPanel->IsClosing()) return;
  seasonPassPanel->seasonPassUIPanelAnimation->OnPlayPassClaimAnimations();
}

void SeasonPassController::OnSeasonPassEnded() {
  RaiseOnSeasonPassStateChanged();
  CloseAllSeasonPassUI();
  CompletEvent(DataOf(SeasonPassType::Cafe).SidePanels);
  // The player may have the panel open. Begin the next period, because nothing can be bought in the ended one.
  Tween::After(this, 1, &SeasonPassController::BeginNextPeriodIfDue);
}

void SeasonPassController::CloseAllSeasonPassUI() {
  if (!IsSeasonPassActive() || !IsSeasonPassPeriodActive()) PopupManager->Hide<SeasonPassPurchasePopUp>();
}

bool SeasonPassController::CanPurchaseSeasonPass() const {
  return IsSeasonPassActive() && IsSeasonPassPeriodActive() && !IsSeasonPassPurchased() && IsWorthBuying();
}

bool SeasonPassController::IsWorthBuying() const {
  return LevelCatalogue::HasLevelsLeft() || GetCurrentSeasonPassRewardIndex() > 0;
}

bool SeasonPassController::IsWithinReach(const Target& target) const {
  return LevelCatalogue::HasLevelsLeft() || CurrentPassData().StepNumberOf(target) < GetNextSeasonPassRewardIndex();
}

void SeasonPassController::OnSeasonPassPurchaseButtonClick() {
  if (CanPurchaseSeasonPass()) PopupManager->Show<SeasonPassPurchasePopUp>();
}

// Delivers a pass for a period that has ended. Pays all rewards that the pass opens at once, because the player can't
// claim them any more.
void SeasonPassController::DeliverEndedPeriod(const SeasonPassData& pass, int keys, Callback<> shown) {
  Payouts::Receipt receipt = StorePurchaseOf(pass);
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  SeasonPassRewardCollection paid = SeasonPassClaims(pass, keys, player).ClaimAllOfEndedPeriod();
  // Don't use Payouts::Pay here. It would also store these items as paid by the purchase, but they are already stored
  // as paid by each step. If two devices had paid them, they would be taken back twice.
  receipt += Payouts::AddReceipt(paid.rewards, LiveEvents::NameOf(AllEvents::Cafe_Pass));
  GameExtensions::AddInInventory(paid.rewards);
  paid.AddRewards(pass.passPurchaseSelfRewardsData.giveRewards);
  if (instance) instance->SetCurrentType(instance->m_seasonPassType);
  ShowPassRewards(paid.rewards, receipt, std::move(shown));
}

void SeasonPassController::DeliverRunningPeriod(SeasonPassType type, const DeliveryWishes& wishes) {
  SeasonPassData pass = *SeasonPassData::Of(type);
  pass.SetCurrentPassStartAndEndDate();
  NoteSold(pass.product, wishes.transaction,
           {*DateTime::Parse(pass.seasonPassStartTime), *DateTime::Parse(pass.seasonPassEndTime)});
  const Payouts::Receipt receipt = StorePurchaseOf(pass);
  if (instance) instance->SetCurrentType(instance->m_seasonPassType);
  if (!instance || !instance->PlaySeasonPassPurchaseAnimations(type, receipt, wishes.shown))
    ShowPassRewards(pass.passPurchaseSelfRewardsData.giveRewards, receipt, wishes.shown);
}

void SeasonPassController::OnSeasonPassPurchased(SeasonPassType type, const DeliveryWishes& wishes) {
  if (instance) {
    const SeasonPassType current = instance->m_seasonPassType;
    instance->BeginNextPeriodIfDue();
    instance->m_seasonPassType = current;
  }
  const std::string& product = SeasonPassData::Of(type)->product;
  const std::optional<SeasonPassData> ended = EndedPeriodOf(type, wishes.order);
  const bool isOwned = ended ? SeasonPassPlayerData::Stored().HasBought(ended->SeasonPassTypeID())
                             : IsBought(*ShopProduct::Find(product)) == true;
  if (isOwned) return DeliverInCoins(product, wishes.shown);
  if (ended) {
    // The payment may have been approved days later, and the player has won more keys until the period's end.
    const int keys = std::max(wishes.order->reached, KeysOfEndedPeriod(type, wishes.order->placed));
    DeliverEndedPeriod(*ended, keys, wishes.shown);
  } else {
    DeliverRunningPeriod(type, wishes);
  }
  SetSeasonPurchaseReward();
  instance ? instance->RaiseOnSeasonPassStateChanged() : onSeasonPassStateChanged.Raise();
  GameDelegates::Raise_OnAnyPurchaseSuccess();
  SeasonPassProvider::SaveToCloud();
}

// Celebrates the purchase in the open panel. Returns false if the panel is closed or shows another pass.
bool SeasonPassController::PlaySeasonPassPurchaseAnimations(SeasonPassType type, const Payouts::Receipt& receipt,
                                                            Callback<> shown) {
  if (!seasonPassPanel || seasonPassPanel->IsClosing() || type != m_seasonPassType) return false;
  const auto celebrate = [this, shown] {
    OnSeasonPassClaimAnimation();
    shown();
  };
  seasonPassPanel->ShowPassPurchaseAnimation(CurrentPassData().passPurchaseSelfRewardsData, receipt, {this, celebrate});
  return true;
}

void SeasonPassController::SetSeasonPurchaseReward() {
  constexpr int kCoinsForTeam = 250;
  if (ChatHandler::Instance) ChatHandler::Instance->SendCookPassMessage(ChatHandler::RewardType::Coin, kCoinsForTeam);
}
