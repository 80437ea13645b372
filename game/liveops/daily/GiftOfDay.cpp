/*
 * Offers a free booster, then makes the player wait `timeInHour` hours for the next. `ShowState`
 * starts a routine that checks the stored timer every second, and `RewardAvailable` switches the
 * panel between the countdown and the booster. `ClaimBox` checks the connection and the clock
 * before `Claim` restarts the timer and pays. The state lives in two stored keys, the timer and
 * the chosen booster, where 0 means that there is none to claim.
 */
#include "game/liveops/daily/GiftOfDay.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/PlayersLot.h"
#include "game/liveops/daily/DailyReturns.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(GiftOfDay);

void GiftOfDay::Describe(Description<GiftOfDay>& type) {
  using Self = GiftOfDay;
  type.Inject(&Self::FirebaseData)
      .Field("m_timer", &Self::m_timer)
      .Field("m_comebackAgainText", &Self::m_comebackAgainText)
      .Field("m_timeGO", &Self::m_timeGO)
      .Field("m_quantityGO", &Self::m_quantityGO)
      .Field("m_claimReward", &Self::m_claimReward)
      .Field("m_giftImage", &Self::m_giftImage)
      .Field("timeInHour", &Self::timeInHour)
      .Field("m_boosterInfoData", &Self::m_boosterInfoData)
      .Field("m_giftBoxSprite", &Self::m_giftBoxSprite)
      .Field("m_notification1", &Self::m_notification1)
      .Field("m_notification2", &Self::m_notification2)
      .Call("ClaimBox", &Self::ClaimBox)
      .Call("_cheatRemoveTimer", &Self::_cheatRemoveTimer);
}

// Updates the panel after each sync, because the gift may have been claimed on another device.
void GiftOfDay::OnStart() { GameDelegates::OnDataSync.Add(this, &GiftOfDay::ShowState); }

void GiftOfDay::ShowState() {
  // Stops the running countdown first, as a sync, a claim and enabling the panel all lead here,
  // and two loops would both write to it.
  m_Routine.Stop();
  m_Routine = Run(StartTimer());
}

void GiftOfDay::RewardAvailable(bool isAvailable) {
  for (const Ref<GameObject>& part : {m_comebackAgainText, m_timeGO}) part->SetActive(!isAvailable);
  for (const Ref<GameObject>& part : {m_claimReward, m_quantityGO, m_notification1, m_notification2})
    part->SetActive(isAvailable);
  // During the wait the panel shows the closed box, and no booster is chosen yet.
  if (!isAvailable) return m_giftImage->SetSprite(m_giftBoxSprite);
  int booster = MyDB::GetIntData(GiftOfDay_CurrentReward);
  // A stored value from 1 to 7 is kept, so opening the panel again doesn't change the offer.
  // Anything else leads to a new choice.
  if (booster < 1 || booster > kBoosterKinds) {
    // Choose the booster by the time at which the last wait has ended. All devices of the player know that time, so
    // they offer the same booster.
    const auto lot = PlayersLot::HashFor(Concat("GiftOfDay ", MyDB::GetStringData(GiftOfDayRewardTimer)));
    // The remainder is 0 to 6, and adding 1 gives a valid booster: a lot of 16 leaves 2 and gives
    // booster 3. Without a lot the choice is random.
    booster = 1 + (lot ? int(*lot % kBoosterKinds) : Random::Range(0, kBoosterKinds));
    MyDB::SETDATA(GiftOfDay_CurrentReward, booster);
  }
  m_giftImage->SetSprite(m_boosterInfoData->GetSprite_Regular(Match3BoosterType(booster)));
}

Routine GiftOfDay::StartTimer() {
  while (true) {
    // Must come before the timer is read, so that the countdown uses the corrected value.
    PlausibleTime::ClampStored(GiftOfDayRewardTimer, TimeSpan::FromHours(timeInHour));
    const GlobalTimerScript::Countdown timer = GlobalTimerScript::GetTimer(GiftOfDayRewardTimer);
    // Runs before the exit below, so the last pass still switches the panel to the booster. After
    // that the routine ends, and `Claim` starts a new one through `ShowState`.
    RewardAvailable(timer.finished);
    if (timer.finished) co_return;
    m_timer->SetPlain(DurationText::Left(timer.parts.Span()));
    co_await Seconds(1);
  }
}

void GiftOfDay::ClaimBox() {
  if (!InternetChecker::IsConnectedtoInternet())
    return ToastMessageController::Show("Please Check Your Internet Connection!");
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &GiftOfDay::Claim}, false);
}

void GiftOfDay::Claim() {
  const int booster = MyDB::GetIntData(GiftOfDay_CurrentReward);
  // A second tap that passed the clock check finds 0 here, and pays nothing.
  if (booster == 0) return;
  // The timer takes minutes, so 24 hours become 1440. It must be set before `ShowState` below,
  // which would otherwise find the wait over and offer the next booster at once.
  GlobalTimerScript::SetTimer(GiftOfDayRewardTimer, timeInHour * 60);
  MyDB::SETDATA(GiftOfDay_CurrentReward, 0);
  const ItemAmountPair gift(GameExtensions::ConvertToRewardableItem(Match3BoosterType(booster)), 1);
  Payouts::NoteClaimed("GiftOfDay", Payouts::Round::Until(GameUtilities::Now().AddMinutes(timeInHour * 60)), {gift});
  SidePanelPopUp::MoveItemInSidePanel(gift, m_giftImage->Object().Position());
  ShowState();
  DailyReturns::WriteToCloud(*FirebaseData);
}

void GiftOfDay::_cheatRemoveTimer() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  SPrefs::DeleteKey(GiftOfDayRewardTimer);
  ToastMessageController::Show("Removed Gift of day timer");
}
