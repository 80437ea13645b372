/*
 * Runs one booster button. UpdateView reads the owned amount and the unlock state, then shows
 * exactly one of the three button faces. A press on the enabled face either toggles the selection
 * or opens the purchase window, and the selection of a tool is also passed on to the board.
 * `amount` is the number on display, so it can differ from DataStoreManager until UpdateView or
 * CountUp brings it up to date.
 */
#include "game/services/shelf/BoosterObject.h"

#include "engine/inject/Container.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/powerups/Match3BoosterItem.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlockManager.h"
#include "game/services/monetisation/boosters/BoosterPurchasePopup.h"
#include "game/shell/audio/AudioManager.h"

namespace {

bool IsBoardLocked() { return PlayState() && PlayState()->IsUserInterActionLocked(); }

bool IsLessonRunning() { return FindRole<I_BoardTutorial>() && FindRole<I_BoardTutorial>()->HasTutorial(); }

// Without a running lesson, selection is allowed. The role is only used after IsLessonRunning has
// found it.
bool IsSelectionAllowed() { return !IsLessonRunning() || FindRole<I_BoardTutorial>()->IsBoosterSelectionAllowed(); }

}  // namespace

REGISTER(BoosterObject);

void BoosterObject::Describe(Description<BoosterObject>& type) {
  using Self = BoosterObject;
  type.Field("enabledButton", &Self::enabledButton)
      .Field("disabledButton", &Self::disabledButton)
      .Field("selectedButton", &Self::selectedButton)
      .Field("boosterCountText", &Self::boosterCountText)
      .Field("countObj", &Self::countObj)
      .Field("plusObj", &Self::plusObj)
      .Field("tutorialArrow", &Self::tutorialArrow)
      .Field("amountIncreaseSound", &Self::amountIncreaseSound)
      .Field("boosterType", &Self::boosterType)
      .Call("OnEnabledButtonClick", &Self::OnEnabledButtonClick)
      .Call("OnSelectedButtonClick", &Self::OnSelectedButtonClick)
      .Call("OnDisabledButtonClick", &Self::OnDisabledButtonClick);
}

bool BoosterObject::IsTool() const { return BoosterKinds::IsTool(boosterType); }

bool BoosterObject::IsTaughtTool() const { return IsTool() && IsLessonRunning(); }

void BoosterObject::SetType(Match3BoosterType booster) {
  boosterType = booster;
  UpdateView();
}

void BoosterObject::ShowCount(int count) {
  amount = count;
  boosterCountText->SetPlain(Concat(count));
}

void BoosterObject::UpdateView() {
  ShowCount(DataStoreManager::GetAmount(boosterType));
  const bool isUnlocked = Container::Process().Get<UnlockManager>()->IsUnlocked(UnlockType::Booster, int(boosterType));
  // A locked booster counts as not owned even if its amount is positive, so neither the count nor
  // the arrow shows.
  const bool isOwned = isUnlocked && amount > 0;
  disabledButton->SetActive(!isUnlocked);
  selectedButton->SetActive(isOwned && isSelected);
  // With amount 0 this face shows together with the plus sign, even while isSelected is still
  // true.
  enabledButton->SetActive(isUnlocked && !(isOwned && isSelected));
  countObj->SetActive(isOwned);
  plusObj->SetActive(isUnlocked && !isOwned);

  // The endless tween of an earlier call must end first, or each update would add another one to
  // the same arrow.
  Tween::KillAll(tutorialArrow);
  tutorialArrow->Object().SetActive(isOwned && tutorialModeSet);
  if (!tutorialArrow->Object().IsActive()) return;
  tutorialArrow->SetAnchoredPosition({});
  Tween::MoveAnchoredY(tutorialArrow, -25, 0.5f).SetEase(Ease::Linear).SetLoops(Tween::kEndless, Loop::YoYo);
}

void BoosterObject::OnEnabledButtonClick() {
  amount > 0 ? Select() : Purchase();
  tutorialModeSet = false;
  // The member is emptied before the call, so the callback runs once and may set a new tutorial
  // mode without losing it. This happens even if Select or Purchase returned early.
  std::exchange(tutorialCompleteCallback, {})();
  UpdateView();
}

void BoosterObject::Select() {
  if (!IsTaughtTool()) return ToggleSelection();
  if (!IsSelectionAllowed()) return;
  ToggleSelection();
  Match3BoosterItem::NotifyTutorial(boosterType);
}

void BoosterObject::Purchase() {
  // Tools can't be bought during a lesson or while the board is locked. Other boosters can.
  if (IsTool() && (IsLessonRunning() || IsBoardLocked())) return;
  isSelected = false;
  BoosterPurchasePopup* const popup = BoosterPurchasePopup::Open(boosterType);
  if (popup && PlayState()) PlayState()->LockUserInterActionActions(BoosterPurchasePopup::kBoardLock, popup);
}

void BoosterObject::ToggleSelection() {
  const Ref<MyMatch3BoosterManager> board = MyMatch3BoosterManager::Instance;
  const bool armsTool = board && IsTool() && IsSelectionAllowed();
  if (armsTool) {
    using enum Match3BoosterType;
    // Each tool is blocked by one particular selection on the board.
    const bool isInTheWay = (boosterType == Mallet && board->IsMultiColorBoosterHammerBoosterSelected()) ||
                            (boosterType == MagicWand && board->IsHammerBoosterSelected()) ||
                            (boosterType == CrossBooster && board->IsCrossHammerSelected()) ||
                            (boosterType == BombBooster && board->IsBombHammerBoosterSelected());
    // Returns before the flag changes, so the button and the board keep the same selection.
    if (isInTheWay || IsBoardLocked()) return;
  }
  isSelected = !isSelected;
  if (armsTool) board->SetSelection(boosterType, isSelected);
}

void BoosterObject::OnSelectedButtonClick() {
  // During a lesson a selected tool stays selected, whatever the player presses here.
  if (!IsTaughtTool()) ToggleSelection();
  UpdateView();
}

void BoosterObject::ResetView() {
  isSelected = false;
  UpdateView();
}

void BoosterObject::SetTutorialMode(Callback<> callback) {
  tutorialModeSet = true;
  tutorialCompleteCallback = std::move(callback);
  UpdateView();
}

void BoosterObject::RefreshAfterBuy() {
  isSelected = false;
  StopAll();
  // `amount` still holds the number from before the purchase. With 2 shown and 5 owned, CountUp
  // takes three steps, about 0.75 seconds.
  if (const int owned = DataStoreManager::GetAmount(boosterType); owned != amount) Run(CountUp(owned));
}

Routine BoosterObject::CountUp(int to) {
  countObj->SetActive(true);
  plusObj->SetActive(false);
  enabledButton->SetActive(true);
  while (amount < to) {
    co_await Seconds(kCountStep);
    // ShowCount also raises `amount`, which is what ends the loop.
    ShowCount(amount + 1);
    AudioManager::Play(amountIncreaseSound);
  }
  // Sets the final state from the stored amount. If fewer are owned than shown, the loop is
  // skipped and this corrects the number at once.
  UpdateView();
}
