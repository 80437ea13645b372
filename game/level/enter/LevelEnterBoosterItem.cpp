/*
 * Runs one booster button of the popup before a level: its state, the amount owned and the time
 * left of an unlimited supply. SetType binds the button to a booster and derives the state. Taps
 * and PreSelect change that state through ChangeState, which animates the button, and UpdateView
 * redraws the rest from the stored balances. Unlimited time overrides the state on screen but
 * doesn't overwrite it, so the earlier look returns when the time ends.
 */
#include "game/level/enter/LevelEnterBoosterItem.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/board/powerups/Match3BoostersExtensions.h"
#include "game/core/globals/RuntimeStrings.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/localisation/SimpleTimeUI.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/settings/UnlockLevels.h"

REGISTER(LevelEnterBoosterItem);

namespace {

// These values are saved in SPrefs, so they must keep their meaning between versions of the game.
// A value other than kEffectDue plays no effect.
constexpr int kEffectDue = 1;
constexpr int kEffectShown = 2;
constexpr float kCountStep = 0.25f;

}  // namespace

void LevelEnterBoosterItem::Describe(Description<LevelEnterBoosterItem>& type) {
  using Self = LevelEnterBoosterItem;
  type.Field("buttonAnimator", &Self::buttonAnimator)
      .Field("amountAnimator", &Self::amountAnimator)
      .Field("boosterCountText", &Self::boosterCountText)
      .Field("boosterUnlockText", &Self::boosterUnlockText)
      .Field("notUnlockedText", &Self::notUnlockedText)
      .Field("timeArea", &Self::timeArea)
      .Field("unlimitedRemainingTime", &Self::unlimitedRemainingTime)
      .Field("amountIncreaseSound", &Self::amountIncreaseSound)
      .Field("unlockedParticle", &Self::unlockedParticle)
      .Call("OnButtonClick", &Self::OnButtonClick)
      .Call("Test", &Self::Test)
      .Call("TestEffectCheck", &Self::TestEffectCheck);
}

void LevelEnterBoosterItem::SetType(Match3BoosterType type) {
  MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  // The type and isBoosterDisabled must be set before the state is derived, because IsUsable and
  // CheckUnlock read them.
  boosterType = type;
  intConfiguration = UnlockLevels::Of(boosterType);
  isBoosterDisabled = master.IsBoosterDisabled(type, master.GetLevelNumberToLoad());
  // A preselected booster stays chosen when SetType runs again. For the others the state is
  // derived anew, which drops a choice made by a tap.
  if (!preSelected) {
    state = IsUsable() ? State::Enabled : State::Disabled;
    CheckUnlock();
  }
  RefreshAfterUnlimitedFinish();
}

UnlimitedTypeEnum LevelEnterBoosterItem::UnlimitedType() const {
  return Match3BoostersExtensions::GetUnlimitedTimeType(boosterType);
}

int LevelEnterBoosterItem::UnlimitedSeconds() const { return DataStoreManager::GetAmount(UnlimitedType()); }

void LevelEnterBoosterItem::OnButtonClick() {
  // A booster with unlimited time goes into the level without being chosen, so a tap has nothing
  // to change.
  if (UnlimitedSeconds() > 0 || doubleTap.IsOn()) return;
  doubleTap.Begin();
  if (state == State::Selected) {
    ChangeState(State::Enabled);
  } else if (state != State::Enabled) {
    // Refuse leaves the state as it is, so UpdateView isn't needed on this path.
    return Refuse();
  } else if (DataStoreManager::GetAmount(boosterType) > 0) {
    ChangeState(State::Selected);
  } else if (!ShopPort::Get().OpenBoosterPurchase(boosterType)) {
    ToastMessageController::Show(RuntimeStrings::disableBooster);
  }
  UpdateView();
}

void LevelEnterBoosterItem::PreSelect() {
  preSelected = true;
  ChangeState(State::Selected);
  UpdateView();
}

void LevelEnterBoosterItem::RefreshAfterUnlimitedFinish() {
  // Setting the same state again looks idle, but it replays the button's animation, which also
  // depends on the unlimited time.
  ChangeState(state);
  UpdateView();
}

void LevelEnterBoosterItem::RefreshAfterSync() {
  if (IsSelected() && DataStoreManager::GetAmount(boosterType) <= 0) ChangeState(State::Enabled);
  UpdateView();
}

void LevelEnterBoosterItem::UpdateView() {
  amount = DataStoreManager::GetAmount(boosterType);
  boosterCountText->SetPlain(Concat(amount));
  boosterUnlockText->SetTerm("Lv{0}", intConfiguration);
  // Show the unlock level only while the booster is locked, not if it is just forbidden in this level.
  boosterUnlockText->Object().Parent()->SetActive(PendingUnlockLevel() > 0);
  const int seconds = UnlimitedSeconds();
  timeArea->SetActive(seconds > 0);
  // Unlimited time wins over every state: with 90 seconds left even a disabled booster shows the
  // timer. Without it, an enabled booster shows its amount, or a plus if the player owns 0.
  if (seconds > 0) {
    unlimitedRemainingTime->Set(seconds);
    amountAnimator->Play("UnlimitedAmount");
  } else if (state == State::Enabled) {
    amountAnimator->Play(amount > 0 ? "ShowAmount" : "ShowPlus");
  } else {
    amountAnimator->Play(IsSelected() ? "ShowCheck" : "HideAll");
  }
}

void LevelEnterBoosterItem::Test() { SPrefs::SetInt(UnlockEffectKey(), kEffectDue); }

void LevelEnterBoosterItem::TestEffectCheck() {
  Test();
  CheckUnlock();
}

int LevelEnterBoosterItem::PendingUnlockLevel() const {
  return UnlockPort::Get().IsBoosterUnlocked(boosterType) ? 0 : UnlockLevels::Of(boosterType);
}

bool LevelEnterBoosterItem::IsUsable() const { return PendingUnlockLevel() == 0 && !isBoosterDisabled; }

std::string LevelEnterBoosterItem::UnlockEffectKey() const { return Concat(EnumName(boosterType), "_UnlockedEffect"); }

void LevelEnterBoosterItem::ChangeState(State newState) {
  state = newState;
  // Animations are found by the name of the state, so renaming a state needs the same change in
  // the animator.
  buttonAnimator->Play(EnumName(UnlimitedSeconds() > 0 ? State::Selected : state));
}

void LevelEnterBoosterItem::Refuse() {
  // A booster can be both forbidden in this level and still locked. This message then takes
  // precedence over the unlock level.
  if (isBoosterDisabled) return ToastMessageController::Show("For this level, you can't use this booster");
  intConfiguration = UnlockLevels::Of(boosterType);
  if (notUnlockedText) notUnlockedText->SetPlain(RuntimeStrings::BoosterUnlockAt(intConfiguration));
  ToastMessageController::Show(Terms::Get("This booster will unlocked at level", {intConfiguration}), false);
}

void LevelEnterBoosterItem::CheckUnlock() {
  // The effect plays once, because the flag moves on to kEffectShown before the particles start.
  // If the booster can't be used in this level, the flag stays due and the effect waits for a
  // level that allows it.
  if (!unlockedParticle || !IsUsable() || SPrefs::GetInt(UnlockEffectKey()) != kEffectDue) return;
  SPrefs::SetInt(UnlockEffectKey(), kEffectShown);
  unlockedParticle->SetActive(true);
  DebugClass::DebugNormalMessage("Unlock effect of ", EnumName(boosterType));
}

Routine LevelEnterBoosterItem::AnimateIncrease() {
  const int owned = DataStoreManager::GetAmount(boosterType);
  // `amount` is brought up to date before the first wait. A second call during the count therefore
  // finds no difference and returns, instead of counting alongside the first.
  int shown = std::exchange(amount, owned);
  if (shown == owned) co_return;
  // A booster that is locked, chosen or unlimited shows no amount, so there is nothing to count up.
  if (state != State::Enabled || UnlimitedSeconds() > 0) co_return;
  amountAnimator->Play("ShowAmount");
  boosterCountText->SetPlain(Concat(shown));
  co_await Seconds(kCountStep);
  // Going from 2 to 5 shows 2, 3, 4 and 5 at steps of 0.25 seconds, with a sound for each of the
  // last three, and takes one second. If the amount has fallen, the loop is skipped and UpdateView
  // shows the lower number.
  while (shown < owned) {
    boosterCountText->SetPlain(Concat(++shown));
    amountIncreaseSound->PlaySound();
    co_await Seconds(kCountStep);
  }
  // State, balance or unlimited time may have changed during the waits, so the view is drawn again
  // from the present values.
  UpdateView();
}
