/*
 * Runs one booster button on the board: its state, its amount, and what a click does. SetType and
 * ResetView work out whether the booster is locked and then redraw. A click arms the tool, disarms
 * it, or offers an ad or a purchase when none is left. `amount` is the number on the button and
 * may lag behind the wallet while CountUp raises it step by step. UpdateView ends that lag, so it
 * must not run during a count.
 */
#include "game/board/powerups/Match3BoosterItem.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/store/MyDB.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/settings/UnlockLevels.h"

REGISTER(Match3BoosterItem);

namespace {

using Item = Match3BoosterItem;
using ItemState = Match3BoosterItemState;

// The stored states of the unlock effect. CheckUnlock plays it only for kEffectDue and then stores
// kEffectShown.
constexpr int kEffectDue = 1;
constexpr int kEffectShown = 2;
constexpr float kSecondsBeforeEffect = 2;
constexpr float kAmountSeconds = 0.5f;
constexpr float kCountStepSeconds = 0.25f;

struct Tool {
  Match3BoosterType kind;
  std::string_view selectedParameter;
  void (I_BoardTutorial::*raiseSelection)();
};

// The tools that have a tutorial. `raiseSelection` tells the tutorial that the tool was armed.
constexpr Tool kToolRows[] = {
    {Match3BoosterType::BombBooster, "BombSelected", &I_BoardTutorial::RaiseBombSelectionAction},
    {Match3BoosterType::CrossBooster, "CrossSelected", &I_BoardTutorial::RaiseCrossSelectionAction},
    {Match3BoosterType::MagicWand, "WandSelected", &I_BoardTutorial::RaiseMultiColorBoosterHammerSelectionAction},
    {Match3BoosterType::Mallet, "HammerSelected", &I_BoardTutorial::RaiseHammerSelectionAction},
};

}  // namespace

void Match3BoosterItem::Describe(Description<Match3BoosterItem>& type) {
  type.Field("buttonAnimator", &Item::buttonAnimator)
      .Field("amountAnimator", &Item::amountAnimator)
      .Field("boosterCountText", &Item::boosterCountText)
      .Field("boosterUnlockLvl", &Item::boosterUnlockLvl)
      .Field("amountIncreaseSound", &Item::amountIncreaseSound)
      .Field("unlockedParticle", &Item::unlockedParticle)
      .Field("isSuppoerWatchAd", &Item::isSuppoerWatchAd)
      .Call("OnButtonClick", &Item::OnButtonClick)
      .Call("TestKey", &Item::TestKey)
      .Call("TestEffectCheck", &Item::TestEffectCheck);
}

void Match3BoosterItem::OnEnabled() {
  DataStoreManager::BoosterTypeAmountChange.AddWhileEnabled(this, &Item::OnAmountChanged);
}

void Match3BoosterItem::OnAmountChanged() {
  // A running count reads the wallet at each step, so it picks up this change by itself.
  if (boosterType == Match3BoosterType::None || countUp.IsRunning()) return;
  // The signal does not say which booster changed. A change to another one ends here.
  if (amount == DataStoreManager::GetAmount(boosterType)) return;
  // `purchase` runs while the purchase popup is open, so a change during that time is shown as a
  // count up to the new number.
  if (purchase.IsRunning()) return RefreshAfterBuy();
  // The player may have used the last one on another device.
  if (IsSelected() && DataStoreManager::GetAmount(boosterType) <= 0) return ResetView();
  UpdateView();
}

void Match3BoosterItem::SetType(Match3BoosterType type) {
  boosterType = type;
  CheckState();
  UpdateView();
  // Shows the state at once by playing the animation named after it, so the names of the enum and
  // of the animator's states must match.
  buttonAnimator->Play(EnumName(state));
  HideHint();
}

bool Match3BoosterItem::IsAvailable() const {
  return UnlockPort::Get().IsBoosterUnlocked(boosterType) && DataStoreManager::GetAmount(boosterType) > 0;
}

int Match3BoosterItem::PendingUnlockLevel() const {
  // Returns 0 if the booster is unlocked or the button has no type. CheckState takes any number
  // above 0 to mean that the button is locked.
  const bool isThere = boosterType == Match3BoosterType::None || UnlockPort::Get().IsBoosterUnlocked(boosterType);
  return isThere ? 0 : UnlockLevels::Of(boosterType);
}

void Match3BoosterItem::CheckState() {
  isBoosterDisabled = PendingUnlockLevel() > 0;
  if (isBoosterDisabled && boosterUnlockLvl) boosterUnlockLvl->SetTerm("Lv{0}", PendingUnlockLevel());
  ChangeState(isBoosterDisabled ? ItemState::Disabled : ItemState::Enabled);
  CheckUnlock();
}

void Match3BoosterItem::ChangeState(ItemState newState) {
  state = newState;
  // The manager may not exist yet, or no longer. The animator is updated either way.
  if (MyMatch3BoosterManager::Instance) MyMatch3BoosterManager::Instance->SetSelection(boosterType, IsSelected());
  buttonAnimator->Set("state-enabled", state == ItemState::Enabled);
  buttonAnimator->Set("state-disabled", state == ItemState::Disabled);
  buttonAnimator->Set("state-selected", IsSelected());
  buttonAnimator->Set("amount", DataStoreManager::GetAmount(boosterType));
  // Every row is written, not just this tool's own, so that the flag of an earlier type or
  // selection is cleared.
  for (const Tool& tool : kToolRows)
    buttonAnimator->Set(tool.selectedParameter, IsSelected() && tool.kind == boosterType);
}

void Match3BoosterItem::UpdateView() {
  amount = DataStoreManager::GetAmount(boosterType);
  boosterCountText->SetText(std::to_string(amount));
  // ReserveAdOffer comes last, so that nothing is reserved for a button that is locked, selected
  // or still has an amount.
  isWatchAdButtonShow = state == ItemState::Enabled && amount <= 0 && ReserveAdOffer();
  if (IsSelected()) return PlayAmount("ShowCheck");
  if (state != ItemState::Enabled) return PlayAmount("ButtonBooster_AmountLock");
  if (amount > 0) return PlayAmount("ShowAmount");
  PlayAmount(isWatchAdButtonShow ? "Showad" : "ShowPlus");
}

bool Match3BoosterItem::ReserveAdOffer() {
  return isSuppoerWatchAd && !isWatchAd && GameUtilities::HasAdProvider() &&
         LevelPlayPort::Get().ReserveAdBooster(boosterType);
}

void Match3BoosterItem::PlayAmount(std::string_view animation) {
  // The animator is switched off between animations but still knows its state, so an animation
  // that is already shown is not started again.
  if (amountAnimator->State() == animation) return;
  amountAnimator->SetEnabled(true);
  amountAnimator->Play(animation);
  // Without this, the timer of the previous animation would cut the new one short. An animation
  // begun 0.4 seconds after another would stop after 0.1 seconds instead of 0.5.
  stopAnimatorTimer.Kill();
  stopAnimatorTimer = Tween::After(this, kAmountSeconds, [this] { amountAnimator->SetEnabled(false); });
}

void Match3BoosterItem::ResetView() {
  // A button without a type has nothing to reset, and must not hide the description that another
  // button has opened.
  if (boosterType == Match3BoosterType::None) return;
  ShopPort::Get().HideBoosterDescription();
  CheckState();
  UpdateView();
}

void Match3BoosterItem::ShowHint() {
  if (IsAvailable()) buttonAnimator->Trigger("ShowHint");
}

void Match3BoosterItem::HideHint() { buttonAnimator->Trigger("HideHint"); }

void Match3BoosterItem::OnButtonClick() {
  const I_PlayState* const board = PlayState();
  if (!board || board->IsComplete() || doubleTap.IsOn()) return;
  if (IsSelected()) {
    // During a tutorial an armed tool stays armed, so the player cannot step back out of the
    // lesson.
    if (FindRole<I_BoardTutorial>()->HasTutorial()) return;
    doubleTap.Begin();
    Audio::Play("tool/disarm");
    return ResetView();
  }
  // Only a locked button gets here, since the selected state was handled above. The message names
  // the level that unlocks it.
  if (state != ItemState::Enabled)
    return ToastMessageController::Show(Terms::Get("This booster will unlocked at level", {PendingUnlockLevel()}),
                                        false);
  if (board->IsUserInterActionLocked()) return;
  if (DataStoreManager::GetAmount(boosterType) > 0) {
    Select();
  } else {
    GetMore();
  }
  // UpdateView would set `amount` to the wallet's number at once, and the running count would lose
  // its remaining steps.
  if (!countUp.IsRunning()) UpdateView();
}

void Match3BoosterItem::Select() {
  I_BoardTutorial& tutorial = *FindRole<I_BoardTutorial>();
  const bool isTaught = tutorial.HasTutorial();
  if (isTaught && !tutorial.IsBoosterSelectionAllowed()) return;
  // A count that went on would end in UpdateView and could change the button after it was armed.
  countUp.Stop();
  doubleTap.Begin();
  ChangeState(ItemState::Selected);
  // A tutorial gives its own explanation, so the description is shown only without one. With one,
  // the tutorial is told that the tool was armed.
  if (!isTaught) return ShopPort::Get().ShowBoosterDescription(boosterType);
  NotifyTutorial(boosterType);
}

void Match3BoosterItem::NotifyTutorial(Match3BoosterType tool) {
  const auto* const row = std::ranges::find(kToolRows, tool, &Tool::kind);
  // A tool without a row has no tutorial call, and nothing happens.
  if (row != std::end(kToolRows)) (FindRole<I_BoardTutorial>()->*row->raiseSelection)();
}

void Match3BoosterItem::GetMore() {
  if (isWatchAdButtonShow) return WatchAds();
  if (!ShopPort::Get().OpenBoosterPurchase(boosterType))
    return ToastMessageController::Show("You don't have this booster.");
  // OnAmountChanged checks this routine to tell a purchase from other changes of the wallet.
  purchase = Run(LockWhilePurchasing());
}

Routine Match3BoosterItem::LockWhilePurchasing() {
  // The lock lives as long as the routine, so input comes back when the popup has closed or the
  // routine is stopped.
  const Lock input = PlayState()->HoldInput("Purchase", this);
  // The popup may not be open yet in this frame. Without the wait, the loop below could end at
  // once and release the input.
  co_await NextFrame();
  co_await While([] { return PopupManager::Instance->FindOpen("BoosterPurchasePopup") != nullptr; });
}

void Match3BoosterItem::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::BoosterWatchAd); }

std::vector<ItemAmountPair> Match3BoosterItem::VideoGift() const {
  return {{GameExtensions::ConvertToRewardableItem(boosterType), GlobalVariable::ExtraBoosterInMatch3SceneViaAd}};
}

void Match3BoosterItem::GiveAdWatchReward() {
  // Set before the wallet changes, because that change can lead to UpdateView, and ReserveAdOffer
  // must by then refuse another ad.
  isWatchAd = true;
  isWatchAdButtonShow = false;
  const int before = amount;
  DataStoreManager::SetAmount(boosterType, GlobalVariable::ExtraBoosterInMatch3SceneViaAd);
  // The change of the wallet has already updated `amount`. Set it back, so that the button counts up to the new number.
  amount = before;
  RefreshAfterBuy();
}

void Match3BoosterItem::RefreshAfterBuy() {
  // A locked button stays locked even if its amount grows. Otherwise the next line would enable
  // it.
  if (isBoosterDisabled) return;
  ChangeState(ItemState::Enabled);
  countUp.Stop();
  if (Object().IsActiveInTree()) countUp = Run(CountUp());
}

Routine Match3BoosterItem::CountUp() {
  // Shows the old number for one step before counting. From 0 to 3 the text reads 0, 1, 2 and 3,
  // each for a quarter of a second, so the count takes one second.
  if (amount != DataStoreManager::GetAmount(boosterType)) {
    PlayAmount("ShowAmount");
    boosterCountText->SetText(std::to_string(amount));
    co_await Seconds(kCountStepSeconds);
  }
  // The wallet is read again at each step, so an amount added meanwhile is counted too. If the
  // wallet holds less than `amount`, the loop is skipped and UpdateView sets the lower number.
  while (amount < DataStoreManager::GetAmount(boosterType)) {
    boosterCountText->SetText(std::to_string(++amount));
    amountIncreaseSound->Object().SetActive(true);
    amountIncreaseSound->PlaySound();
    co_await Seconds(kCountStepSeconds);
  }
  UpdateView();
}

std::string Match3BoosterItem::UnlockEffectKey() const { return Concat(EnumName(boosterType), "_UnlockedEffect"); }

bool Match3BoosterItem::CheckUnlock() {
  if (!unlockedParticle || isBoosterDisabled || MyDB::GetIntData(UnlockEffectKey()) != kEffectDue) return false;
  // Stored before the delay, not after it. CheckState calls this method often, and a second call
  // within the two seconds would otherwise start the effect again.
  MyDB::SETDATA(UnlockEffectKey(), kEffectShown);
  unlockedParticle->Object().SetActive(false);
  Tween::After(this, kSecondsBeforeEffect, [this] {
    unlockedParticle->Object().SetActive(true);
    unlockedParticle->Play();
  });
  return true;
}

// Marks the effect as due again, so that the next CheckUnlock plays it if the booster is unlocked.
void Match3BoosterItem::TestKey() { MyDB::SETDATA(UnlockEffectKey(), kEffectDue); }

void Match3BoosterItem::TestEffectCheck() {
  TestKey();
  CheckUnlock();
}
