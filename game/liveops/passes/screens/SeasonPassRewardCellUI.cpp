/*
 * Shows one step of the pass with its number, its part of the rail and its reward slots, and
 * handles taps on them. OnInitializeRewardCellUI binds the cell to a step and draws what stays
 * fixed. RefreshUI then redraws what depends on progress, using the numbers the panel shows, and
 * does nothing once another pass is current. A claim goes through TimeCheck to Claim, which tests
 * again before it gives the items, while Explain answers taps on rewards that can't be claimed.
 */
#include "game/liveops/passes/screens/SeasonPassRewardCellUI.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/screens/SeasonPassCellAnimations.h"
#include "game/liveops/passes/screens/SeasonPassInfoPopUp.h"
#include "game/liveops/passes/screens/SeasonPassRewardViews.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"

REGISTER(SeasonPassRewardCellUI);

void SeasonPassUICellRewardInfo::Describe(Description<SeasonPassUICellRewardInfo>& type) {
  using Self = SeasonPassUICellRewardInfo;
  type.Field("seasonPassRewardStateType", &Self::seasonPassRewardStateType)
      .Field("seasonPassCellRewardViews", &Self::seasonPassCellRewardViews)
      .Field("individualRewardCellUIAnimation", &Self::individualRewardCellUIAnimation)
      .Field("tickObject", &Self::tickObject)
      .Field("lockObject", &Self::lockObject)
      .Field("rewardClaimButton", &Self::rewardClaimButton)
      .Field("m_normalButtonText", &Self::m_normalButtonText);
}

void SeasonPassRewardCellUI::Describe(Description<SeasonPassRewardCellUI>& type) {
  using Self = SeasonPassRewardCellUI;
  type.Field("seasonPassUICellRewardInfos", &Self::seasonPassUICellRewardInfos)
      .Field("ProgressBarBG", &Self::ProgressBarBG)
      .Field("progressBarFillImage", &Self::progressBarFillImage)
      .Field("CenterProgressBar", &Self::CenterProgressBar)
      .Field("RightCornerProgressBar", &Self::RightCornerProgressBar)
      .Field("lockedProgressCountBG", &Self::lockedProgressCountBG)
      .Field("unlockedProgressCountBG", &Self::unlockedProgressCountBG)
      .Field("rewardCellIndexText", &Self::rewardCellIndexText)
      .Field("progressParent", &Self::progressParent)
      .Field("lockedTextPreset", &Self::lockedTextPreset)
      .Field("unlockedTextPreset", &Self::unlockedTextPreset)
      .Field("rewardCellUIAnimation", &Self::rewardCellUIAnimation)
      .Call("OnNormalRewardClaimButtonClick", &Self::OnNormalRewardClaimButtonClick)
      .Call("OnPurchasedRewardClaimButtonClick", &Self::OnPurchasedRewardClaimButtonClick)
      .Call("OnNormalRewardInfoButtonClick", &Self::OnNormalRewardInfoButtonClick)
      .Call("OnPurchasedRewardInfoButtonClick", &Self::OnPurchasedRewardInfoButtonClick);
}

void SeasonPassRewardCellUI::OnEnabled() {
  SeasonPassController::onSeasonPassRewardClaimed.AddWhileEnabled(this, &SeasonPassRewardCellUI::RefreshFromPanel);
  SeasonPassController::onSeasonPassStateChanged.AddWhileEnabled(this, &SeasonPassRewardCellUI::RefreshFromPanel);
  SeasonPassUIPanel::onRefreshCellUIWithData.AddWhileEnabled(this, &SeasonPassRewardCellUI::RefreshUI);
  // Events raised while the cell was disabled didn't reach it, so it catches up here.
  RefreshFromPanel();
}

void SeasonPassRewardCellUI::OnInitializeRewardCellUI(const SeasonPassRewardTargetData& target, int newIndex) {
  // SetUI and RefreshFromPanel read these three members, so they are set first. The pass and the
  // step are kept by address and must outlive their use by the cell.
  pass = &SeasonPassController::instance->CurrentPassData();
  seasonPassRewardTargetData = &target;
  index = newIndex;
  SetUI();
  RefreshFromPanel();
}

// Compares addresses, not contents. A cell still bound to a former pass gets false, and its
// refreshes and claims do nothing until it is initialised again.
bool SeasonPassRewardCellUI::IsCurrent() const {
  return SeasonPassController::instance && pass == &SeasonPassController::instance->CurrentPassData();
}

// IsCurrent comes first, so the step is only read while its pass is current. GetRewardData is
// tested because a step may have no reward on this track.
bool SeasonPassRewardCellUI::CanClaim(SeasonPassState track) const {
  return IsCurrent() && seasonPassRewardTargetData->GetRewardData(track) &&
         SeasonPassController::instance->CanClaimReward(*seasonPassRewardTargetData, track);
}

// Returns the first slot for the track, or nullptr if the cell has none. The pointer leads into
// seasonPassUICellRewardInfos and is valid only while that vector doesn't change.
const SeasonPassUICellRewardInfo* SeasonPassRewardCellUI::SlotOf(SeasonPassState track) const {
  const auto found = std::ranges::find(seasonPassUICellRewardInfos, track, &Slot::seasonPassRewardStateType);
  return found == seasonPassUICellRewardInfos.end() ? nullptr : &*found;
}

void SeasonPassRewardCellUI::SetBar() {
  constexpr int kLastStep = 30;
  // A cell that has no step of its own yet keeps the sprites it has.
  if (index == kInitialIndex) return;
  // The index starts at 0 but steps are numbered from 1, so index 29 is step 30 and gets the end
  // piece. Each list must hold the background first and the fill second.
  const std::vector<SpritePtr>& bar = index + 1 == kLastStep ? RightCornerProgressBar : CenterProgressBar;
  ProgressBarBG->SetSprite(bar[0]);
  progressBarFillImage->SetSprite(bar[1]);
  for (const Ref<Image>& part : {ProgressBarBG, progressBarFillImage}) part->SetNativeSize();
}

void SeasonPassRewardCellUI::SetUI() {
  SetBar();
  rewardCellIndexText->SetText(Concat(index + 1));
  for (const Slot& slot : seasonPassUICellRewardInfos) {
    slot.individualRewardCellUIAnimation->OnResetBurstParticleAnimations();
    // Switches all views off before any reward is shown, so a cell that is initialised again
    // doesn't keep the view of its previous step.
    for (const Ref<SeasonPassCellRewardView>& view : slot.seasonPassCellRewardViews) view->Object().SetActive(false);
  }
  for (const SeasonPassRewardData& reward : seasonPassRewardTargetData->seasonPassRewardDatas) ShowReward(reward);
}

void SeasonPassRewardCellUI::ShowReward(const SeasonPassRewardData& reward) const {
  const Slot* const slot = SlotOf(reward.seasonPassState);
  if (!slot) return;
  const int id = seasonPassRewardTargetData->passRewardId;
  const std::string name = reward.GetRewardName(pass->SidePanels, id);
  // A view must match both the type and the name of the reward. The first one that does is used,
  // and a reward without a matching view shows nothing.
  for (const Ref<SeasonPassCellRewardView>& view : slot->seasonPassCellRewardViews) {
    if (view->allowdSeasonPassRewardType != reward.seasonPassRewardType) continue;
    if (std::ranges::count(view->GetAllowedRewardTypesForTheView(), name) == 0) continue;
    return view->SetSeasonPassCellReward(*reward.GetRewardCollection(pass->SidePanels, id));
  }
}

void SeasonPassRewardCellUI::RefreshFromPanel() {
  if (IsCurrent()) RefreshUI(SeasonPassUIPanel::ShownData());
}

void SeasonPassRewardCellUI::RefreshUI(const SeasonPassPanelUIData& shown) {
  if (!IsCurrent()) return;
  // Stops running animations first. Otherwise they could overwrite the values set below.
  rewardCellUIAnimation->ResetUIAnimations();
  progressParent->SetActive(index + 1 == shown.currentSeasonPassRewardIndex);
  // A step counts as reached if its number is below the next index, here and in
  // RefreshTargetCountBG. If nextSeasonPassRewardIndex is 5, steps 1 to 4 are full and step 5 is
  // empty.
  progressBarFillImage->SetFill(index + 1 < shown.nextSeasonPassRewardIndex ? 1 : 0);
  RefreshTargetCountBG(shown);
  for (const Slot& slot : seasonPassUICellRewardInfos) RefreshSlot(slot, shown);
}

void SeasonPassRewardCellUI::RefreshTargetCountBG(const SeasonPassPanelUIData& shown) {
  const bool isReached = index + 1 < shown.nextSeasonPassRewardIndex;
  unlockedProgressCountBG->SetActive(isReached);
  lockedProgressCountBG->SetActive(!isReached);
  rewardCellIndexText->SetStyle(isReached ? unlockedTextPreset : lockedTextPreset);
}

void SeasonPassRewardCellUI::RefreshSlot(const Slot& slot, const SeasonPassPanelUIData& shown) const {
  const SeasonPassController& passes = *SeasonPassController::instance;
  const SeasonPassState track = slot.seasonPassRewardStateType;
  const bool isFreeForAll = track == SeasonPassState::NORMAL && passes.CurrentType() == SeasonPassType::Cafe;
  // Passes the index the panel shows, unlike CanClaim, which leaves it to the controller. The
  // button so agrees with the progress on the screen.
  const bool canClaim = seasonPassRewardTargetData->GetRewardData(track) &&
                        passes.CanClaimReward(*seasonPassRewardTargetData, track, shown.nextSeasonPassRewardIndex);
  slot.individualRewardCellUIAnimation->OnResetLockObjectAnimation();
  // In the Cafe pass the normal track never shows a lock. Every other slot, and both tracks of
  // other passes, show one until the pass is bought.
  slot.lockObject->SetActive(!shown.isSeasonPassPurchased && !isFreeForAll);
  slot.tickObject->SetActive(IsClaimed(slot));
  slot.m_normalButtonText->SetTerm(passes.IsFreeTrackOpen() ? "Claim" : "Buy");
  slot.rewardClaimButton->SetInteractable(canClaim);
  slot.rewardClaimButton->Object().Parent()->SetLocalScale(1);
  // While the free track is closed, the button reads "Buy". It is then hidden if the pass isn't
  // worth buying, even though the reward itself could be claimed.
  slot.rewardClaimButton->Object().SetActive(canClaim && (passes.IsFreeTrackOpen() || passes.IsWorthBuying()));
}

bool SeasonPassRewardCellUI::IsClaimed(const Slot& slot) const {
  const SeasonPassController& passes = *SeasonPassController::instance;
  // A slot whose object has a BaseRewardKeyOverride looks up its claim under that key, and not
  // under the step and track.
  const auto* const baseRewardKeyOverride = slot.individualRewardCellUIAnimation->Object().Get<BaseRewardKeyOverride>();
  if (baseRewardKeyOverride) return passes.IsRewardClaimed(baseRewardKeyOverride->GetOverrideKey());
  return passes.IsRewardClaimed(*seasonPassRewardTargetData, slot.seasonPassRewardStateType);
}

void SeasonPassRewardCellUI::OnNormalRewardClaimButtonClick() {
  SeasonPassController& passes = *SeasonPassController::instance;
  // Goes with the "Buy" label from RefreshSlot: while the free track is closed, the tap leads to
  // the purchase and not to a claim.
  if (!passes.IsFreeTrackOpen()) return passes.OnSeasonPassPurchaseButtonClick();
  ClaimIfClockIsTrusted(SeasonPassState::NORMAL);
}

void SeasonPassRewardCellUI::ClaimIfClockIsTrusted(SeasonPassState track) {
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, [this, track] { Claim(track); }}, false);
}

void SeasonPassRewardCellUI::Claim(SeasonPassState track) {
  // Read the store again. Since the panel opened, a sync may have brought the same claim from another device.
  SeasonPassController::instance->UpdateSeasonPassStateData();
  // If the reward can no longer be claimed, nothing is given, and the cell is redrawn to match the
  // state just read.
  if (!CanClaim(track)) return RefreshFromPanel();
  const SeasonPassRewardTargetData& step = *seasonPassRewardTargetData;
  const std::vector<ItemAmountPair> items = pass->ItemsOf(step, track);
  SeasonPassController::CollectTargetEvent(pass->SidePanels, track, index + 1, items);
  SeasonPassController::instance->OnClaimSeasonPassReward(step, track);
  if (step.GetRewardData(track)->seasonPassRewardType == SeasonPassRewardType::GIFTBOX) {
    SidePanelPopUp::MoveItemInChest(items, {}, SeasonPassController::kRewardsTitle, ChestBoxColor::RedWood);
  } else {
    SidePanelPopUp::MoveItemInScreen(items, {}, SeasonPassController::kRewardsTitle, false);
  }
  SeasonPassController::AddFirebaseEntryInTestDoc(items);
}

// Answers a tap on a reward that can't be claimed, and leaves one that can to its claim button.
// The first reason that fits wins: already claimed, then the contents of a gift box, then what the
// player still has to do. The cell must have a slot for a track with a reward.
void SeasonPassRewardCellUI::Explain(SeasonPassState track) const {
  if (!IsCurrent() || CanClaim(track)) return;
  const SeasonPassRewardData* const reward = seasonPassRewardTargetData->GetRewardData(track);
  if (!reward) return;
  const SeasonPassController& passes = *SeasonPassController::instance;
  const Slot& slot = *SlotOf(track);
  const GameObject& place = slot.individualRewardCellUIAnimation->Object();
  slot.individualRewardCellUIAnimation->RattleLock();
  SeasonPassInfoPopUp& bubble = *passes.seasonPassPanel->seasonPassInfoPopUp;
  if (IsClaimed(slot)) return bubble.OnShowPopUpInformation("This reward has already been collected!", place);
  if (reward->seasonPassRewardType == SeasonPassRewardType::GIFTBOX) {
    return bubble.OnShowPopUpInformation(pass->ItemsOf(*seasonPassRewardTargetData, track), place);
  }
  const bool needsPass = track == SeasonPassState::PURCHASED && !passes.IsSeasonPassPurchased();
  // Two cases share this sentence: the step is out of reach, or the reward needs a pass that isn't
  // worth buying. A PURCHASED reward within reach still ends here if the player has no pass and
  // IsWorthBuying is false.
  if (!passes.IsWithinReach(*seasonPassRewardTargetData) || (needsPass && !passes.IsWorthBuying())) {
    return bubble.OnShowPopUpInformation(SeasonPassUIPanel::kNoLevelsLeft, place);
  }
  // The missing pass is named before missing progress. A player without the pass is told to
  // activate it for a PURCHASED reward, even if the step isn't reached yet.
  bubble.OnShowPopUpInformation(
      needsPass ? "Activate Pass to get this reward!" : "Collect more stars to unlock this stage and get this reward!",
      place);
}
