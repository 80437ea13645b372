#include "game/liveops/harvest/HarvestController.h"

#include "engine/audio/Audio.h"
#include "engine/device/StoreButton.h"
#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/harvest/BoosterHarvestStartCheck.h"
#include "game/liveops/harvest/HarveshProgress.h"
#include "game/liveops/harvest/HarvestCell.h"
#include "game/liveops/harvest/HarvestRoundBlock.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/panel/EventInfoButtonClickAction.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(HarvestController);

namespace {

constexpr float kFirstClaimDelay = 0.1f;
constexpr float kNextClaimDelay = 1.2f;
constexpr float kSecondsBlockedAfterClaim = 2;
constexpr float kTrackScrollSeconds = 0.5f;
constexpr float kVineSeconds = 0.6f;
constexpr float kSwitchSeconds = 0.54f;
constexpr float kFlipGap = 0.04f;
constexpr int kCellsBeforeScrolling = 3;
constexpr EventReport::Guard kHarvestStart{HarvestController::EventStartKey, EventReport::Guard::DayOfYear};
constexpr EventReport::Guard kHarvestComplete{HarvestController::EventCompleteKey, EventReport::Guard::DayOfYear};

void BlockHarvestInput(bool blocked, float seconds = 0) {
  if (ProcessInputBlocker::Instance) ProcessInputBlocker::Instance->BlockUiInteraction(blocked, seconds);
}

}  // namespace

void PanelVisualUpdate::Describe(Description<PanelVisualUpdate>& type) {
  type.Field("visualType", &PanelVisualUpdate::visualType)
      .Field("headerSprite", &PanelVisualUpdate::headerSprite)
      .Field("innerBGSprite", &PanelVisualUpdate::innerBGSprite)
      .Field("headerOutline", &PanelVisualUpdate::headerOutline)
      .Field("buttonHighlight", &PanelVisualUpdate::buttonHighlight)
      .Field("tabLock", &PanelVisualUpdate::tabLock)
      .Field("buyButton", &PanelVisualUpdate::buyButton);
}

void HarvestController::Describe(Description<HarvestController>& type) {
  using Self = HarvestController;
  type.Field("myPanelThemes", &Self::myPanelThemes)
      .Field("header", &Self::header)
      .Field("headerText", &Self::headerText)
      .Field("canBuyInfoText", &Self::canBuyInfoText)
      .Field("HarvestPanelTimerText", &Self::HarvestPanelTimerText)
      .Field("DishHarvestUserProgressInPanel", &Self::DishHarvestUserProgressInPanel)
      .Field("MyscrollRect", &Self::MyscrollRect)
      .Field("ActiveCellRoundGlow", &Self::ActiveCellRoundGlow)
      .Field("greenVine", &Self::greenVine)
      .Field("m_scrollSpacing", &Self::m_scrollSpacing)
      .Field("m_offset", &Self::m_offset)
      .Call("OpenBoosterHarvest", &Self::OpenBoosterHarvest)
      .Call("OpenCoinHarvest", &Self::OpenCoinHarvest)
      .Call("OpenPremiumHarvest", &Self::OpenPremiumHarvest)
      .Call("SettlePurchase", &Self::SettlePurchase)
      .Call("ResetIndex", &Self::ResetIndex)
      .Call("InfoBtnClick", &Self::InfoBtnClick);
}

void HarvestController::StartEvent() {
  if (kHarvestStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::DishHarvest);
}

void HarvestController::CompletEvent() {
  if (kHarvestComplete.MarkSentIfDue())
    EventReport::Complete(ByteBrewEventsHeader::DishHarvest, {}, "MainPanel_Complete");
}

void HarvestController::OnEnabled() {
  Instance = this;
  WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(BoosterHarvest::EventName);
  if (timer) timer->AddTimerText(*HarvestPanelTimerText);
}

void HarvestController::OnDisabled() {
  WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(BoosterHarvest::EventName);
  if (timer) timer->RemoveTimerText(HarvestPanelTimerText);
  BlockHarvestInput(false);
}

void HarvestController::OnStart() {
  SetABTestingData();
  if (!MyDB::HasKey(DBKeys::ActiveHarvestType)) SPrefs::SetString(DBKeys::ActiveHarvestType, "DishHarvest");
  HarvestData = HarvestDataFile::Load();
  if (!HarvestData) return Log::Info("Data not found");
  SPrefs::SetString(DBKeys::ActiveSubHarvestType, EnumName(HarvestTrack::kMain));
  RewardCellsGroup = Object().GetBelow<HarvestCell>(true);
  RoundBlocksGroup = Object().GetBelow<HarvestRoundBlock>(true);
  InitProgress();
  ScrollToCurrentCell(0);
  Tween::Every(this, 1, &HarvestController::FollowWeek);
  GameDelegates::OnDataSync.Add(this, &HarvestController::RefreshAfterSync);
  GameDelegates::onUserDataChaged.Add(this, &HarvestController::RefreshAfterSync);
  HarveshCollectGamplay::ResetDataVariables();
  if (HarvestTrack::CanClaim(HarvestTrack::kMain)) return ClaimSoon(kFirstClaimDelay);
  // A bought track may still have cells to claim, if the game was closed after the main track had passed them.
  GoOnClaiming();
}

void HarvestController::SetABTestingData() {
  const auto* const sheet = ABTestingEventsHelper::GetEventData<DishHarvestGoogleSheet>(EventCalenderName::DishHarvest);
  if (sheet) _ABTestingdata = *sheet;
  Log::Info("SetABTestingData: ", _ABTestingdata.list.size(), ",DishHarvest");
}

// Does nothing in a panel that has not started yet, because OnStart does all this too.
void HarvestController::OpenPanel() {
  if (!HarvestData) return;
  ScrollToCurrentCell(kTrackScrollSeconds);
  RefreshBars();
  ClaimSoon(kNextClaimDelay);
}

void HarvestController::ClaimSoon(float seconds) {
  nextClaim.Kill();
  nextClaim = Tween::After(this, seconds, [this] { Run(PlayUnlockAnimation()); });
}

Routine HarvestController::PlayUnlockAnimation() {
  const BoosterHarvestType track = currentOpenHarvest;
  const GamePopup* const popup = Object().GetAbove<GamePopup>();
  if (claimAnimationPlaying || !HarvestTrack::CanClaim(track) || (popup && popup->IsClosing())) co_return;
  claimAnimationPlaying = true;
  BlockHarvestInput(true);
  const size_t position = HarvestTrack::ActiveCell(track) - 1;
  Audio::Play("reward/unlock");
  if (position < RoundBlocksGroup.size()) RoundBlocksGroup[position]->PlayRoundGreen();
  if (position < RewardCellsGroup.size()) co_await RewardCellsGroup[position]->PlayUnlockCell();
  BlockHarvestInput(false);
  HarvestTrack::Claim(track, {this, &HarvestController::OnRewardsShown});
  if (HarvestTrack::IsGrandPrizeReached(track)) GameDelegates::Raise_OnGameEventWonFinish();
}

void HarvestController::OnRewardsShown() {
  claimAnimationPlaying = false;
  InitProgress();
  ScrollToCurrentCell(kTrackScrollSeconds);
  GoOnClaiming();
}

// Claims the next prize, if there is one. While the panel shows the main track, the prizes of that track come first.
// Otherwise those of the bought tracks come first.
void HarvestController::GoOnClaiming() {
  const bool isMainFull = HarvestTrack::CanClaim(HarvestTrack::kMain);
  const std::optional<BoosterHarvestType> lagging = HarvestTrack::BoughtTrackToClaim();
  if (!isMainFull && !lagging) return;
  BlockHarvestInput(true, kSecondsBlockedAfterClaim);
  const bool staysOnMain = isMainFull && currentOpenHarvest == HarvestTrack::kMain;
  const BoosterHarvestType next = staysOnMain ? HarvestTrack::kMain : lagging.value_or(HarvestTrack::kMain);
  if (next == currentOpenHarvest) return ClaimSoon(kNextClaimDelay);
  Run(SwitchingPanel(next));
}

void HarvestController::SwitchSubHarvestType(BoosterHarvestType track) {
  if (claimAnimationPlaying || !HarvestData) return;
  if (isPlayingAnimation) {
    const std::string name = Terms::Get(HarvestTrack::NameOf(currentOpenHarvest));
    return ToastMessageController::Show(Terms::Get("Opening {0}, Please Wait", {name}), false);
  }
  if (track == currentOpenHarvest) return ToastMessageController::Show("Panel Already Open!");
  Run(SwitchingPanel(track));
}

Routine HarvestController::SwitchingPanel(BoosterHarvestType track) {
  isPlayingAnimation = true;
  currentOpenHarvest = track;
  InitProgress();
  ScrollToCurrentCell(kTrackScrollSeconds);
  const int firstInSight = int(MyscrollRect->Offset().x / m_scrollSpacing);
  for (int k = 0; k < std::ssize(RoundBlocksGroup); ++k) {
    RewardCellsGroup[k]->Flip(kFlipGap * float(std::clamp(k - firstInSight, 0, kCellsBeforeScrolling + 1)));
  }
  Tween::Scale(header, 1, kSwitchSeconds).From(0.9f).SetEase(Ease::OutElastic).SetUnscaled();
  ClaimSoon(kNextClaimDelay);
  co_await UnscaledSeconds(kSwitchSeconds);
  isPlayingAnimation = false;
}

void HarvestController::SettlePurchase(int track) {
  PurchaseDesk::Deliver(myPanelThemes[track].buyButton->LastPurchase());
}

Callback<> HarvestController::OnPurchasePremium() {
  if (!HarvestData) return {};
  UpdateDesign();
  // The running claim redraws the panel when it ends.
  if (claimAnimationPlaying) return {};
  claimAnimationPlaying = true;
  InitProgress();
  return {this, &HarvestController::OnRewardsShown};
}

// Redraws the panel when the week ends and when the next one begins. The panel may be open on Sunday at midnight.
void HarvestController::FollowWeek() {
  const std::pair week(MyDB::GetStringData(DBKeys::HarvestEndDate), HarvestTrack::IsWeekOver());
  if (week == shownWeek || claimAnimationPlaying || isPlayingAnimation) return;
  if (std::exchange(shownWeek, week).first.empty()) return;
  InitProgress();
  ScrollToCurrentCell(kTrackScrollSeconds);
}

// Redraws the panel after a sync. Otherwise it would still offer what was claimed or bought on another device.
void HarvestController::RefreshAfterSync() {
  if (HarvestData) UpdateDesign();
  if (claimAnimationPlaying || isPlayingAnimation) return;
  InitProgress();
  ScrollToCurrentCell(kTrackScrollSeconds);
}

void HarvestController::UpdateDesign() {
  for (const PanelVisualUpdate& theme : myPanelThemes) {
    const bool isOpen = theme.visualType == currentOpenHarvest;
    const bool isBought = HarvestTrack::IsBought(theme.visualType);
    const bool isForSale = !isBought && HarvestTrack::IsWorthBuying();
    theme.buttonHighlight->SetActive(isOpen);
    if (theme.tabLock) theme.tabLock->SetActive(!isBought);
    if (theme.buyButton) theme.buyButton->Object().SetActive(isOpen && isForSale);
    if (!isOpen) continue;
    header->SetSprite(theme.headerSprite);
    headerText->SetTerm(HarvestTrack::NameOf(currentOpenHarvest));
    headerText->SetOutlineColor(theme.headerOutline);
    canBuyInfoText->Object().Parent()->SetActive(isForSale);
    if (isForSale) canBuyInfoText->SetTerm(Concat(HarvestTrack::NameOf(currentOpenHarvest), "_Buy"));
    for (HarvestCell* const cell : RewardCellsGroup) cell->SetStall(theme.innerBGSprite);
  }
}

void HarvestController::InitProgress() {
  UpdateDesign();
  const int ActiveCell = HarvestTrack::ActiveCell(currentOpenHarvest);
  const int reached = HarvestTrack::ActiveCell();
  for (int id = 1; id <= std::min<int>(RewardCellsGroup.size(), HarvestData->CellCount()); ++id) {
    RewardCellsGroup[id - 1]->InitThisCell(*HarvestData->Cell(id), id < ActiveCell, currentOpenHarvest, id == reached);
  }
  for (int id = 1; id <= std::ssize(RoundBlocksGroup); ++id) RoundBlocksGroup[id - 1]->Show(id, reached);
  RefreshBars();
}

void HarvestController::RefreshBars() {
  DishHarvestUserProgressInPanel->InitProgress(true, currentOpenHarvest);
  if (BoosterHarvestStartCheck::Instance) BoosterHarvestStartCheck::Instance->RefreshBar();
}

void HarvestController::ScrollToCurrentCell(float seconds) {
  const int reached = HarvestTrack::ActiveCell();
  const int shown = HarvestTrack::CanClaim(currentOpenHarvest) ? HarvestTrack::ActiveCell(currentOpenHarvest) : reached;
  MyscrollRect->ScrollTo({m_scrollSpacing * float(shown - kCellsBeforeScrolling) + m_offset, 0}, seconds);

  const float along = m_scrollSpacing * (float(reached) - 0.5f);
  Tween::KillAll(greenVine);
  Tween::Width(greenVine, along, seconds > 0 ? kVineSeconds : 0).SetUnscaled();
  ActiveCellRoundGlow->SetActive(reached <= std::ssize(RoundBlocksGroup));
  Tween::KillAll(ActiveCellRoundGlow);
  Tween::MoveAnchoredX(ActiveCellRoundGlow, along, seconds).SetUnscaled();
}

void HarvestController::InfoBtnClick() {
  EventInfoButtonClickAction::ShowHint(HintResourcePath, BoosterHarvest::EventName);
}

void HarvestController::OnTimerFinishTasks() {
  DishHarvestUserProgressInPanel->TurnImagesToBlackAndWhite(true);
  SPrefs::SetString(DBKeys::HarvestActiveStatus, EnumName(ActiveStatus::No));
  CompletEvent();
}

void HarvestController::ResetIndex() {
  if (!System::IsDevelopmentBuild()) return;
  HarvestTrack::Reset();
  if (HarvestData) InitProgress();
  ToastMessageController::Show("Removed collected index!", false);
}
