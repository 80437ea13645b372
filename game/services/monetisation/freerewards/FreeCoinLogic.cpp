#include "game/services/monetisation/freerewards/FreeCoinLogic.h"

#include <charconv>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/ports/PanelBadgesPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(FreeCoinLogic);

void FreeCoinLogic::Describe(Description<FreeCoinLogic>& type) {
  type.Field("claimButton", &FreeCoinLogic::claimButton)
      .Field("claimText", &FreeCoinLogic::claimText)
      .Field("coinText", &FreeCoinLogic::coinText)
      .Field("coinsSoFarText", &FreeCoinLogic::coinsSoFarText)
      .Field("filler", &FreeCoinLogic::filler)
      .Field("m_coinOrigin", &FreeCoinLogic::m_coinOrigin)
      .Field("suitCase", &FreeCoinLogic::suitCase)
      .Field("suitCaseFullAnimationName", &FreeCoinLogic::suitCaseFullAnimationName)
      .Field("suitCaseFillingAnimations", &FreeCoinLogic::suitCaseFillingAnimations)
      .Field("rewardData", &FreeCoinLogic::rewardData)
      .Field("m_timeInMinutes", &FreeCoinLogic::m_timeInMinutes)
      .Call("FreeCoin", &FreeCoinLogic::FreeCoin)
      .Call("_cheat_DeleteKey", &FreeCoinLogic::_cheat_DeleteKey);
}

TimeSpan FreeCoinLogic::Remaining() {
  const std::string stored = SPrefs::GetString(kKey);
  int64_t ticks = 0;
  std::from_chars(stored.data(), stored.data() + stored.size(), ticks);
  return DateTime::FromTicks(ticks) - GameUtilities::Now();
}

bool FreeCoinLogic::HasEnded() {
  return !SPrefs::HasKey(kKey) || (ServerClockPort::Get().IsClockMatching() && Remaining().Ticks() <= 0);
}

bool FreeCoinLogic::CanClaimFreeCoin() { return SPrefs::HasKey(kKey) && HasEnded(); }

// The player may have emptied the suitcase on another device.
void FreeCoinLogic::OnStart() { GameDelegates::OnDataSync.Add(this, &FreeCoinLogic::ShowState); }

void FreeCoinLogic::OnEnabled() {
  coinText->SetPlain(Concat(RewardAmount()));
  playing.clear();
  ShowState();
}

void FreeCoinLogic::ShowState() {
  timer.Stop();
  timer = Run(Refill());
}

void FreeCoinLogic::FreeCoin() {
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &FreeCoinLogic::Claim}, false);
}

void FreeCoinLogic::Claim() {
  if (!InternetChecker::IsConnectedtoInternet())
    return ToastMessageController::Show("Please Check Your Internet Connection!");
  if (!HasEnded()) return ToastMessageController::Show("Cant Claim Currently ! Please Try Again Later!");
  const DateTime next = GameUtilities::Now().AddMinutes(m_timeInMinutes);
  SPrefs::SetString(kKey, Concat(next.Ticks()));
  const ItemAmountPair coins(RewardableItemEnum::Coin, RewardAmount());
  Payouts::NoteClaimed("FreeCoins", Payouts::Round::Until(next), {coins});
  SidePanelPopUp::MoveItemInSidePanel(coins, m_coinOrigin->Position());
  GameEventsDataCollect::AddEventRewardData("FreeCoins", {coins},
                                            Concat("FreeCoin :- date ", GameUtilities::GetDataEntryDateString()));
  PanelBadgesPort::Get().NotificationRead(UserPanelButtonKind::FreeCoin);
  ShowState();
}

Routine FreeCoinLogic::Refill() {
  while (!HasEnded()) {
    PlausibleTime::ClampStored(kKey, TimeSpan::FromMinutes(m_timeInMinutes));
    ShowFilling();
    co_await UnscaledSeconds(1);
  }
  ShowFull();
}

void FreeCoinLogic::ShowFilling() {
  const int maxTimeInSec = std::max(1, m_timeInMinutes * 60);
  const int left = int(std::clamp<double>(Remaining().TotalSeconds(), 0, maxTimeInSec));
  claimButton->SetInteractable(false);
  claimText->SetPlain(Format("{0:00}:{1:00}", left / 60, left % 60));
  const int secondsPerCoin = RewardAmount() == 0 ? 0 : maxTimeInSec / RewardAmount();
  coinsSoFarText->SetPlain(secondsPerCoin == 0 ? "---" : Concat((maxTimeInSec - left) / secondsPerCoin));
  const float fill = 1 - float(left) / float(maxTimeInSec);
  filler->SetFill(fill);
  const int stages = int(suitCaseFillingAnimations.size());
  if (stages > 0) Animate(suitCaseFillingAnimations[size_t(std::min(int(fill * float(stages)), stages - 1))]);
}

void FreeCoinLogic::ShowFull() {
  claimButton->SetInteractable(true);
  claimText->SetTerm("Claim");
  coinsSoFarText->SetPlain(Concat(RewardAmount()));
  filler->SetFill(1);
  Animate(suitCaseFullAnimationName);
}

void FreeCoinLogic::Animate(const std::string& state) {
  if (std::exchange(playing, state) != state) suitCase->Play(state);
}

void FreeCoinLogic::_cheat_DeleteKey() {
  timer.Stop();
  SPrefs::DeleteKey(kKey);
  ShowFull();
  ToastMessageController::Show("Updated key", false);
}
