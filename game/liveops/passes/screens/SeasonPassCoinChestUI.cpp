/*
 * Draws the coin chest of the current pass according to the chest's state, explains the chest in
 * the speech bubble and starts the claim. RefreshUI derives the look from SeasonPassController and
 * its chest, and runs again when a reward is claimed or the pass state changes while the component
 * is enabled. A claim has to pass the chest's own test and then TimeCheck before the controller
 * collects the rewards. The animations class keeps no chest state of its own and asks the
 * controller each time the bubble is wanted.
 */
#include "game/liveops/passes/screens/SeasonPassCoinChestUI.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/liveops/passes/screens/SeasonPassInfoPopUp.h"
#include "game/liveops/passes/screens/SeasonPassPurchaseViews.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"

REGISTER(SeasonPassCoinChestUI);
REGISTER(SeasonPassCoinChestUIAnimations);

void SeasonPassCoinChestUIAnimations::Describe(Description<SeasonPassCoinChestUIAnimations>& type) {
  using Self = SeasonPassCoinChestUIAnimations;
  type.Field("popUpTarget", &Self::popUpTarget)
      .Field("lockObjectAnimator", &Self::lockObjectAnimator)
      .Field("lockAnimationID", &Self::lockAnimationID)
      .Field("chestAnimator", &Self::chestAnimator)
      .Field("chestUnlockAnimationID", &Self::chestUnlockAnimationID)
      .Call("OnShowInfoPopUp", &Self::OnShowInfoPopUp)
      .Call("OnPlayLockAnimation", &Self::OnPlayLockAnimation);
}

void SeasonPassCoinChestUIAnimations::OnShowInfoPopUp() {
  const SeasonPassController& passes = *SeasonPassController::instance;
  SeasonPassInfoPopUp& bubble = *passes.seasonPassPanel->seasonPassInfoPopUp;
  const SeasonPassCoinsChest& chest = *passes.seasonPassCoinsChest;
  // True if the player has reached all steps.
  const bool isReached = chest.IsSeasonPassChestActive();
  // The order of the tests matters. A claimed chest is reported as claimed whether or not the pass
  // was bought, and the hint about missing levels is only for players without the pass who have
  // not reached all steps.
  if (chest.seasonPassCoinsChestState == SeasonPassCoinsChestState::REWARDS_CLAIMED) {
    // The sentence is also the key that SeasonPassInfoPopUp looks up in Terms, so rewording it
    // here changes which text is looked up.
    bubble.OnShowPopUpInformation("Already Claimed", *popUpTarget);
  } else if (passes.IsSeasonPassPurchased()) {
    if (isReached)
      bubble.OnShowPopUpInformation("Collect more stars to unlock higher reward and get reward after season ends!",
                                    *popUpTarget);
  } else if (!LevelCatalogue::HasLevelsLeft() && !isReached) {
    bubble.OnShowPopUpInformation(SeasonPassUIPanel::kNoLevelsLeft, *popUpTarget);
  } else {
    // Here the pass isn't bought. Either all steps are reached and only the pass is missing, or
    // steps are missing but there are still levels to play.
    bubble.OnShowPopUpInformation(
        isReached ? "Activate Pass to get this reward!" : "Unlock this stage and Activate Pass to get this reward!",
        *popUpTarget);
  }
}

void SeasonPassCoinChestUIAnimations::OnPlayLockAnimation() { lockObjectAnimator->Play(lockAnimationID); }

void SeasonPassCoinChestUIAnimations::OnPlayChestActiveAnimation() { chestAnimator->Play(chestUnlockAnimationID); }

void SeasonPassCoinChestUI::Describe(Description<SeasonPassCoinChestUI>& type) {
  using Self = SeasonPassCoinChestUI;
  type.Field("chestNotActiveParent", &Self::chestNotActiveParent)
      .Field("chestActiveParent", &Self::chestActiveParent)
      .Field("chestClaimParent", &Self::chestClaimParent)
      .Field("lockParent", &Self::lockParent)
      .Field("claimButtonParent", &Self::claimButtonParent)
      .Field("claimedParent", &Self::claimedParent)
      .Field("closedChest", &Self::closedChest)
      .Field("coinsText", &Self::coinsText)
      .Field("ruleText", &Self::ruleText)
      .Field("purchasePanel", &Self::purchasePanel)
      .Field("seasonPassCoinChestUIAnimations", &Self::seasonPassCoinChestUIAnimations)
      .Call("OnButtonClick_ClaimChest", &Self::OnButtonClick_ClaimChest);
}

// Nothing is drawn here. Until one of these events is raised or RefreshUI is called directly, the
// chest keeps its previous look.
void SeasonPassCoinChestUI::OnEnabled() {
  SeasonPassController::onSeasonPassRewardClaimed.AddWhileEnabled(this, &SeasonPassCoinChestUI::RefreshUI);
  SeasonPassController::onSeasonPassStateChanged.AddWhileEnabled(this, &SeasonPassCoinChestUI::RefreshUI);
}

void SeasonPassCoinChestUI::RefreshUI() {
  using enum SeasonPassCoinsChestState;
  const SeasonPassData& pass = SeasonPassController::instance->CurrentPassData();
  const SeasonPassCoinsChest& chest = *SeasonPassController::instance->seasonPassCoinsChest;
  const SeasonPassCoinsChestState state = chest.seasonPassCoinsChestState;
  // NOT_ACTIVE and ACTIVE both show the lock. Other states show chestClaimParent instead, so the
  // two are never switched on together.
  const bool isLocked = state == NOT_ACTIVE || state == ACTIVE;
  lockParent->SetActive(isLocked);
  chestActiveParent->SetActive(state == ACTIVE);
  chestClaimParent->SetActive(!isLocked);
  claimButtonParent->SetActive(state == READY_TO_CLAIM_REWARDS);
  // This object is the text that explains how keys fill the chest.
  chestNotActiveParent->SetActive(state == NOT_ACTIVE);
  claimedParent->SetActive(state == REWARDS_CLAIMED);
  closedChest->SetActive(state != REWARDS_CLAIMED);
  // The animator sits on the closed chest itself. Playing "Still" in the other states replaces a
  // "Ready" left over from an earlier refresh.
  closedChest->Get<Animator>()->Play(state == READY_TO_CLAIM_REWARDS ? "Ready" : "Still");
  coinsText->Object().Parent()->SetActive(state != REWARDS_CLAIMED);
  // Before the chest is active, the text shows the full amount it can reach, and afterwards what
  // it holds now. With a total of 5000 and 1200 collected, NOT_ACTIVE shows 5000 and ACTIVE shows
  // 1200.
  coinsText->SetText(KovrinExtensionsMethods::ToFormat(state == NOT_ACTIVE ? pass.totalEquivalentCoinsForGoldenChest
                                                                           : chest.currentCoinsCount));
  ruleText->SetStyle(SeasonPassController::instance->CurrentType() == SeasonPassType::Cafe ? "body/small"
                                                                                           : "label/small");
  // The term takes two numbers, the keys for a full chest and the number of steps, so the sentence
  // follows the data of the pass.
  ruleText->SetTerm("pass.chest.rule", pass.totalEquivalentKeysForGoldenChest, pass.seasonPassRewardTargetDatas.size());
  // The offer is only needed in the state that shows chestActiveParent. SetUI itself hides the
  // offer if the pass can't be bought.
  if (state == ACTIVE) purchasePanel->SetUI();
}

void SeasonPassCoinChestUI::OnButtonClick_ClaimChest() {
  // The button's visibility dates from the last refresh, so the chest is asked again at the moment
  // of the tap.
  if (!SeasonPassController::instance->seasonPassCoinsChest->CanClaimSeasonPassCoinsChest()) return;
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &SeasonPassCoinChestUI::_CoinChestClaimAction},
                                                                  false);
}

void SeasonPassCoinChestUI::_CoinChestClaimAction() {
  SeasonPassController::instance->CollectAllRewardsAndShowSummery();
}
