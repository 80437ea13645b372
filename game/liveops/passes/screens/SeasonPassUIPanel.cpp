/*
 * Draws the passes' popup from one stored snapshot of the player's progress and keeps it in step
 * with SeasonPassController. Opening, tapping another tab and a change of pass ID all lead to
 * ShowCurrentPass, which stores a new snapshot and rebuilds the whole panel from it. Smaller
 * changes go through RefreshUI, which redraws the key bar, the goal and the purchase parts from
 * the stored snapshot. SeasonPassUIPanelAnimation uses SetUI to put an earlier snapshot in place,
 * and the cells then follow through onRefreshCellUIWithData.
 */
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"

#include "engine/json/Format.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/AllEvents.h"
#include "game/hud/rewards/screens/CartAnimationPopUp.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/passes/leaderboard/CookPass_LBPopupController.h"
#include "game/liveops/passes/screens/SeasonPassCoinChestUI.h"
#include "game/liveops/passes/screens/SeasonPassInfoPopUp.h"
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"
#include "game/liveops/passes/screens/SeasonPassRewardsClaimer.h"
#include "game/liveops/passes/screens/SeasonPassRewardsVerticleRecyclableScrollView.h"
#include "game/liveops/passes/screens/SeasonPassUIPanelAnimation.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(SeasonPassUIPanel);

void SeasonPassUIPanel::Describe(Description<SeasonPassUIPanel>& type) {
  using Self = SeasonPassUIPanel;
  // The strings are the names under which fields and button handlers are bound, so they have to
  // stay as they are when a member is renamed. The close handler is bound to OnCloseButtonClick,
  // which comes from GamePopup.
  type.Base<GamePopup>()
      .Field("currentPassProgressText", &Self::currentPassProgressText)
      .Field("seasonPassProgressFill", &Self::seasonPassProgressFill)
      .Field("seasonPassIndexText", &Self::seasonPassIndexText)
      .Field("seasonPassIndexParent", &Self::seasonPassIndexParent)
      .Field("seasonPassIndexTextParent", &Self::seasonPassIndexTextParent)
      .Field("seasonPassCoinsChestText", &Self::seasonPassCoinsChestText)
      .Field("seasonPassCoinsChestParent", &Self::seasonPassCoinsChestParent)
      .Field("seasonPassLeaderButton", &Self::seasonPassLeaderButton)
      .Field("seasonPassTimerText", &Self::seasonPassTimerText)
      .Field("activatePassParentObject", &Self::activatePassParentObject)
      .Field("activatedObject", &Self::activatedObject)
      .Field("rewardsScrollView", &Self::rewardsScrollView)
      .Field("seasonPassInitialRewardCellUI", &Self::seasonPassInitialRewardCellUI)
      .Field("seasonPassInfoPopUp", &Self::seasonPassInfoPopUp)
      .Field("seasonPassCoinChestUI", &Self::seasonPassCoinChestUI)
      .Field("seasonPassRewardsClaimer", &Self::seasonPassRewardsClaimer)
      .Field("seasonPassUIPanelAnimation", &Self::seasonPassUIPanelAnimation)
      .Field("m_cartScreen", &Self::m_cartScreen)
      .Field("m_mainBG", &Self::m_mainBG)
      .Field("m_passName", &Self::m_passName)
      .Field("m_passDesc", &Self::m_passDesc)
      .Field("m_passDescParent", &Self::m_passDescParent)
      .Field("tabs", &Self::tabs)
      .Field("looks", &Self::looks)
      .Field("backdrops", &Self::backdrops)
      .Field("backdrop", &Self::backdrop)
      .Field("m_GreenSlider", &Self::m_GreenSlider)
      .Field("CanvasGrp", &Self::CanvasGrp)
      .Call("ChangeToCafePass", &Self::ChangeToCafePass)
      .Call("ChangeToCoinPass", &Self::ChangeToCoinPass)
      .Call("ChangeToOtherPass", &Self::ChangeToOtherPass)
      .Call("OnSeasonPassCloseButtonClick", &Self::OnCloseButtonClick)
      .Call("OnSeasonPassHelpButtonClick", &Self::OnSeasonPassHelpButtonClick)
      .Call("OnSeasonPassPurchaseButtonClick", &Self::OnSeasonPassPurchaseButtonClick)
      .Call("OnButtonClick_Leaderboard", &Self::OnButtonClick_Leaderboard);
}

SeasonPassPanelUIData SeasonPassUIPanel::ShownData() {
  const SeasonPassUIPanel* const panel = SeasonPassController::instance->seasonPassPanel;
  // The snapshot is empty between the moment OnPopupOpen registers the panel and the first
  // ShowCurrentPass, so it is tested as well as the pointer and the closing state. The caller gets
  // a copy.
  return panel && !panel->IsClosing() && panel->seasonPassPanelUIData ? *panel->seasonPassPanelUIData : Snapshot();
}

// Registers the panel with the controller first, since ShownData finds it through that pointer.
// The first drawing comes last.
void SeasonPassUIPanel::OnPopupOpen() {
  SeasonPassController::instance->seasonPassPanel = this;
  SeasonPassController::instance->ShowCountdownOn(*seasonPassTimerText);
  SeasonPassController::onSeasonPassRewardClaimed.Add(this, &SeasonPassUIPanel::OnRewardClaimed);
  SeasonPassController::onSeasonPassStateChanged.Add(this, &SeasonPassUIPanel::OnPassChanged);
  ShowCurrentPass();
}

// Escape closes the panel directly only if no claim is waiting. Otherwise the controller receives
// the closing as a callback, and the panel stays open until that is called. Presses during the
// closing are ignored.
void SeasonPassUIPanel::OnEscapePressed() {
  if (IsClosing()) return;
  SeasonPassController& passes = *SeasonPassController::instance;
  if (!passes.HasClaimAvailableOnClose()) return OnCloseButtonClick();
  passes.OnSeasonPassCloseButtonClick({this, &SeasonPassUIPanel::OnCloseButtonClick});
}

void SeasonPassUIPanel::OnClose() {
  GamePopup::OnClose();
  // On destruction only the base class does its part: no signal is raised and nothing is saved.
  if (IsDestroying) return;
  // Also gives the player's input back if the key animation was still blocking it.
  seasonPassUIPanelAnimation->Stop();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Cafe_Pass);
  // The flag is set by OnPassChanged, so a panel that has seen no change or claim closes without a
  // cloud save.
  if (isNeedUpdate) SeasonPassProvider::SaveToCloud();
}

void SeasonPassUIPanel::ShowCurrentPass() {
  const SeasonPassData& pass = SeasonPassController::instance->CurrentPassData();
  // OnPassChanged compares this ID with the current one to notice that a different pass has taken
  // over.
  shownPassID = pass.SeasonPassTypeID();
  // Has to come before the scroll view is positioned and before RefreshUI, because both
  // dereference the optional snapshot.
  SetSeasonPassPanelData();
  TopButtonUISet();
  // The initial cell is not in the scroll view's list, so it is filled separately, with its own
  // reward data and index.
  seasonPassInitialRewardCellUI->OnInitializeRewardCellUI(pass.initialSeasonPassRewardTargetData,
                                                          SeasonPassRewardCellUI::kInitialIndex);
  rewardsScrollView->InitializeScrollView();
  rewardsScrollView->SnapToCurrentOpenLevel(*seasonPassPanelUIData);
  rewardsScrollView->ShowWaitingReward();
  seasonPassCoinChestUI->RefreshUI();
  RefreshUI();
}

void SeasonPassUIPanel::TopButtonUISet() {
  const SeasonPassData& pass = SeasonPassController::instance->CurrentPassData();
  const SeasonPassType type = SeasonPassController::instance->CurrentType();
  m_mainBG->SetColor(pass.mainBGColor);
  // The type's number is the index here and for the tabs below, so both lists need an entry for
  // each type that can be current.
  backdrop->SetSprite(backdrops[size_t(type)]);
  for (size_t i = 0; i < looks.size(); ++i) looks[i]->SetActive(i == size_t(type));
  m_passName->SetTerm(pass.passName);
  m_passName->SetOutlineColor(pass.highlightBGColor);
  // Keys come only from levels. Tell players who have won every level, before they buy a pass.
  m_passDesc->SetTerm(LevelCatalogue::HasLevelsLeft() ? pass.passDescription : kNoLevelsLeft);
  // Reads the text back after the term is set, so a description that consists only of spaces hides
  // its parent too.
  m_passDescParent->SetActive(!Strings::Trim(m_passDesc->GetText()).empty());
  if (seasonPassLeaderButton) seasonPassLeaderButton->SetActive(type == SeasonPassType::Cafe);
  constexpr float kSlideSeconds = 0.1f;
  // Copies the tab's local x, which fits only while the slider and the tabs are placed in the same
  // parent space.
  Tween::MoveLocalX(m_GreenSlider, tabs[size_t(type)]->LocalPosition().x, kSlideSeconds);
}

// Storing comes first because RefreshUI reads the stored snapshot. RefreshUI alone doesn't raise
// the event for the cells.
void SeasonPassUIPanel::SetUI(const Snapshot& shown) {
  SetSeasonPassPanelData(shown);
  RefreshUI();
  RaiseOnRefreshCellUIWithData(shown);
}

void SeasonPassUIPanel::RefreshUI() {
  const Snapshot& shown = *seasonPassPanelUIData;
  const int target = shown.nextSeasonPassProgressTarget;
  ShowProgress(shown.seasonPassProgress, target);
  // With 3 keys of 5 the bar is filled to 0.6. A target of 0 gives an empty bar instead of a
  // division by zero, and a claimed chest gives a full one.
  seasonPassProgressFill->SetFill(IsAllTaken() ? 1 : target > 0 ? float(shown.seasonPassProgress) / float(target) : 0);
  RefreshPassTargetUI(shown);
  ShowActivation(shown.isSeasonPassPurchased);
  // OnPlayKeyClaimAnimation itself calls SetUI, so this check also runs while that animation is
  // being set up.
  SeasonPassController::instance->CheckForKeyAnimation();
}

// True if the coin chest is claimed. Further keys bring nothing in this period.
bool SeasonPassUIPanel::IsAllTaken() {
  return SeasonPassController::instance->seasonPassCoinsChest->seasonPassCoinsChestState ==
         SeasonPassCoinsChestState::REWARDS_CLAIMED;
}

// Takes plain numbers, so that the key animation can show a count such as 5/5 without touching the
// stored snapshot.
void SeasonPassUIPanel::ShowProgress(int keys, int target) {
  currentPassProgressText->SetText(IsAllTaken() ? "" : Format(PassProgressTextFormat, keys, target));
}

// The chest's coins and the step's number exclude each other. Once the active chest is claimed,
// both are hidden.
void SeasonPassUIPanel::RefreshPassTargetUI(const Snapshot& shown) {
  seasonPassCoinsChestParent->SetActive(shown.isSeasonPassCoinsChestActive && !IsAllTaken());
  seasonPassIndexParent->SetActive(!shown.isSeasonPassCoinsChestActive);
  seasonPassCoinsChestText->SetText(KovrinExtensionsMethods::ToFormat(shown.nextCoinChestRewardTarget));
  // The index is raised by one to name the next step: for index 4, the controller is asked to
  // clamp 5.
  seasonPassIndexText->SetText(
      Concat(SeasonPassController::instance->ClampRewardIndex(shown.currentSeasonPassRewardIndex + 1)));
}

// Both objects are hidden if the pass is neither bought nor worth buying.
void SeasonPassUIPanel::ShowActivation(bool isBought) {
  activatePassParentObject->SetActive(!isBought && SeasonPassController::instance->IsWorthBuying());
  activatedObject->SetActive(isBought);
}

// The cart screen takes over the callback. The panel neither keeps nor calls it.
void SeasonPassUIPanel::ShowPassPurchaseAnimation(const RewardDataScriptable& granted, const Payouts::Receipt& receipt,
                                                  Callback<> action) {
  m_cartScreen->SetReceipt(receipt);
  m_cartScreen->ShowCart(granted.giveRewards, std::move(action));
}

void SeasonPassUIPanel::ChangeTo(SeasonPassType type) {
  if (type == SeasonPassController::instance->CurrentType()) return;
  // A running animation holds snapshots of the previous pass and would draw them over the new one,
  // so it ends before the type changes.
  seasonPassUIPanelAnimation->Stop();
  seasonPassInfoPopUp->HidePopUp();
  SeasonPassController::instance->SetCurrentType(type);
  ShowCurrentPass();
  // Ends the fade of an earlier tap, which would otherwise wake after its delay and disturb the
  // new one.
  changing.Stop();
  changing = Run(ChangeSeasonPassUI());
}

// Fades in the chosen pass. Its cells are already there in the first frame, so that a tap can't hit a cell of the
// previous pass.
Routine SeasonPassUIPanel::ChangeSeasonPassUI() {
  Tween::KillAll(CanvasGrp);
  Tween::KillAll(backdrop);
  // With the default values, the group rises to 0.15 in 0.23 s and then to 1 in another 0.15 s.
  // The backdrop takes the sum, 0.38 s, so both arrive together.
  Tween::Fade(backdrop, 1, delay + alphaDuration).From(0);
  Tween::Fade(CanvasGrp, alphaValue, delay).From(0);
  co_await Seconds(delay);
  // The first fade may still have a last step to do, and it must not compete with the second for
  // the same alpha.
  Tween::KillAll(CanvasGrp);
  Tween::Fade(CanvasGrp, 1, alphaDuration);
}

// A new ID needs the full rebuild. For the same pass the list keeps its scroll position.
void SeasonPassUIPanel::OnPassChanged() {
  isNeedUpdate = true;
  if (shownPassID != SeasonPassController::instance->CurrentPassData().SeasonPassTypeID()) return ShowCurrentPass();
  RefreshUI();
}

void SeasonPassUIPanel::OnRewardClaimed() {
  constexpr float kGlideSeconds = 0.5f;
  // Comes before the scrolling, because it may replace the list with that of another pass.
  OnPassChanged();
  rewardsScrollView->ShowWaitingReward(kGlideSeconds);
}

void SeasonPassUIPanel::OnSeasonPassHelpButtonClick() { SeasonPassController::instance->OnSeasonPassHelpButtonClick(); }

void SeasonPassUIPanel::OnSeasonPassPurchaseButtonClick() {
  SeasonPassController::instance->OnSeasonPassPurchaseButtonClick();
}

// TopButtonUISet shows the button for this, where there is one, only on the Cafe pass.
void SeasonPassUIPanel::OnButtonClick_Leaderboard() { PopupManager->Show<CookPass_LBPopupController>(); }
