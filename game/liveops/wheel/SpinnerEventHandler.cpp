#include "game/liveops/wheel/SpinnerEventHandler.h"

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/wheel/SpinWheelControllerScript.h"
#include "game/liveops/wheel/SpinnerJacpotUserHandler.h"
#include "game/liveops/wheel/WheelPopups.h"
#include "game/services/accounts/cloudsave/GivenOnce.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr int kFreeSpinLevel = 10;
constexpr char kAdSpin[] = "AdSpin";
// An ad that is closed early never answers; its button is back behind it by then.
constexpr float kAdButtonAwaySeconds = 2;
constexpr EventReport::Guard kWheelStartGuard{SpinnerEventHandler::EventStartKey, EventReport::Guard::Day};
constexpr EventReport::Guard kWheelCompleteGuard{SpinnerEventHandler::EventCompleteKey, EventReport::Guard::Day};

ZUR_Spinner WheelOf(SpinnerType kind) {
  switch (kind) {
    case SpinnerType::Premium: return ZUR_Spinner::Purchase;
    case SpinnerType::Diamond: return ZUR_Spinner::Diamond;
    case SpinnerType::Booster: return ZUR_Spinner::Booster;
    default: return ZUR_Spinner::Free;
  }
}

}  // namespace

bool SpinnerEventHandler::IsFreePlayAvalible() {
  return SPrefs::GetInt(DBKeys::Level) >= kFreeSpinLevel && !IsTimerRunning();
}

bool SpinnerEventHandler::IsTimerRunning() {
  return !GlobalTimerScript::GetTimer(SpinWheelDataHandler::timerKey).finished;
}

bool SpinnerEventHandler::IsAdWatchAvalible() {
  return SPrefs::GetInt(DBKeys::SpinWatchAd) == 0 && !GivenOnce::IsGiven(kAdSpin);
}

void SpinnerEventHandler::SetIsAdWatchAvalible(bool isAvailable) {
  SPrefs::SetInt(DBKeys::SpinWatchAd, isAvailable ? 0 : 1);
}

SpinnerType SpinnerEventHandler::KindOfTheDay() {
  if (!IsTimerRunning()) return SpinnerType::Lucky;
  return IsAdWatchAvalible() && GameUtilities::HasAdProvider() ? SpinnerType::WatchAd : SpinnerType::Premium;
}

void SpinnerEventHandler::OnCreated() {
  instance = this;
  isSpining = false;
}

void SpinnerEventHandler::OnStart() {
  StartEvent();
  SetABTestingData();
  SpinnerSwitch_Premium(false);
  SpinWheelDataHandler::OnSpinOwed.Add(this, &SpinnerEventHandler::SpinWhatIsOwed);
  SpinWhatIsOwed();
}

void SpinnerEventHandler::OnDestroyed() {
  if (!instance) isSpining = false;
}

void SpinnerEventHandler::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet = ABTestingEventsHelper::GetEventData<SpinnerEvent_GoogleSheet>(ZUR_Events::SpinWheel);
  if (sheet) _ABTestingdata = *sheet;
  IsABTestingDataLoaded = !_ABTestingdata.list.empty();
  Log::Info("SetABTestingData: ", IsABTestingDataLoaded, ",SpinWheel");
}

const JackpotSpinerRewardsSO& SpinnerEventHandler::RewardData(SpinnerType spinnerType) const {
  return *wheels->GetSpinWheelSO(WheelOf(spinnerType == SpinnerType::None ? currentSpinnerType : spinnerType));
}

void SpinnerEventHandler::SpinnerSwitch_Premium(bool animate) {
  if (isSpining) return;
  if (animate) {
    if (currentSpinnerType != SpinnerType::Diamond && currentSpinnerType != SpinnerType::Booster) return;
    animationScript->AnimatePanelObjects();
  }
  ChangeSpinner(KindOfTheDay());
  timerRoutine.Stop();
  if (IsTimerRunning()) timerRoutine = Run(RunTimer());
}

void SpinnerEventHandler::SwitchTo(SpinnerType kind) {
  if (isSpining || currentSpinnerType == kind) return;
  animationScript->AnimatePanelObjects();
  ChangeSpinner(kind);
}

void SpinnerEventHandler::LuckySpinTheWheel() {
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  EventClaim::IfClockIsTrusted({this, &SpinnerEventHandler::_LuckySpinTheWheel});
}

void SpinnerEventHandler::_LuckySpinTheWheel() {
  if (isSpining || IsTimerRunning()) return;
  CompleteEvent();
  _hintHandAnimation->SetActive(false);
  SpinWheel(SpinnerType::Lucky);
}

void SpinnerEventHandler::WatchAds() {
  const auto hideButton = [this](bool isShown) {
    if (!isShown) return;
    WatchAdBtn->SetActive(false);
    Tween::After(this, kAdButtonAwaySeconds, [this] {
      if (!isSpining) ChangeSpinner(currentSpinnerType);
    });
  };
  const auto ask = [this, hideButton] {
    if (IsAdWatchAvalible()) GameUtilities::WatchAdToGetReward(this, WatchAdTypes::SpinWheel, {this, hideButton});
  };
  EventClaim::IfClockIsTrusted({this, ask});
}

void SpinnerEventHandler::GiveAdWatchReward() {
  SetIsAdWatchAvalible(false);
  _hintHandAnimation2->SetActive(false);
  CompleteEvent();
  SpinWheelDataHandler::Owe(SpinnerType::WatchAd);
}

void SpinnerEventHandler::OweBoughtSpin(SpinnerType kind) {
  SpinWheelDataHandler::Owe(kind);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

std::vector<ItemAmountPair> SpinnerEventHandler::TakeOwedSpins() {
  std::vector<ItemAmountPair> due;
  const auto wheels = Assets::Load<SpinWheelBinderSO>("collections/wheels/all");
  while (const std::optional<SpinnerType> owed = SpinWheelDataHandler::FirstOwed()) {
    const JackpotSpinerRewardsSO& wheel = *wheels->GetSpinWheelSO(WheelOf(*owed));
    EventReset::Add(due, {wheel.GetReward(wheel.DrawSlot())});
    SpinWheelDataHandler::StrikeFirstOwed();
  }
  return due;
}

void SpinnerEventHandler::SpinWhatIsOwed() {
  const std::optional<SpinnerType> owed = SpinWheelDataHandler::FirstOwed();
  if (owed && !isSpining) SpinWheel(*owed);
}

void SpinnerEventHandler::SpinWheel(SpinnerType kind) {
  if (currentSpinnerType != kind) ChangeSpinner(kind);
  isSpining = true;
  turnBegan = GameUtilities::Now();
  const int slot = GetRewardAsProbability();
  const auto pay = [this, kind, slot](bool hasTurned) {
    if (hasTurned) GiveReward(kind, slot);
  };
  turner->StartSpinner(slot, {this, pay});
}

void SpinnerEventHandler::GiveReward(SpinnerType kind, int rewardId) {
  Log::Info("Give Spinner Reward: ", rewardId);
  const std::vector<ItemAmountPair> rewards = {RewardData(kind).GetReward(rewardId)};
  CollectTargetEvent(kind, rewardId + 1, rewards);
  AddFirebaseEntryInTestDoc(kind, rewards);
  if (kind == SpinnerType::Lucky || kind == SpinnerType::WatchAd) {
    const DateTime day = turnBegan.Date();
    GivenOnce::Note(kind == SpinnerType::Lucky ? "FreeSpin" : kAdSpin, {day, day.AddDays(1)}, rewards);
  }
  if (kind == SpinnerType::Lucky) {
    StartTimer();
    SetIsAdWatchAvalible(true);
  } else {
    SpinWheelDataHandler::StrikeFirstOwed();
  }
  if (rewardId == JackpotID) m_spinnerJacpotUserHandler->UserWonJackpot(kind);
  SidePanelPopUp::MoveItemInScreen(rewards, {this, [this, kind] { AfterReward(kind); }}, "Spinner",
                                   kind == SpinnerType::Lucky);
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Spinner);
  SaveToCloud();
}

void SpinnerEventHandler::AfterReward(SpinnerType kind) {
  isSpining = false;
  if (kind != SpinnerType::Diamond && kind != SpinnerType::Booster) SpinnerSwitch_Premium(false);
  if (kind == SpinnerType::WatchAd) {
    premiumSpinnerAnimationRoutine.Stop();
    premiumSpinnerAnimationRoutine = Run(StartPremiumBtnAnimation(premiumSpineBtn));
  }
  SpinWhatIsOwed();
}

void SpinnerEventHandler::SaveToCloud() {
  if (!FirebaseData->CanWriteToServer()) return;
  const auto report = [](bool isWritten) {
    if (isWritten) Log::Info("OtherDataWriteSuccess...");
  };
  FirebaseData->WriteOtherStringDataToServer({this, report});
  FirebaseData->WriteOtherIntDataToServer({this, report});
  // By the wallet another device sees that there is something new.
  FirebaseData->WriteGlobalDataToServer();
}

void SpinnerEventHandler::StartTimer() const {
  const DateTime midnight = turnBegan.Date().AddDays(1);
  Log::Info("Next Free Spin : ", midnight.ToText());
  GlobalTimerScript::SetTimer(SpinWheelDataHandler::timerKey, midnight);
}

Routine SpinnerEventHandler::RunTimer() {
  while (IsTimerRunning()) {
    SetTimerText(GlobalTimerScript::GetTimer(SpinWheelDataHandler::timerKey).parts);
    co_await RealSeconds(1);
  }
  co_await Until([] { return !isSpining; });
  ResetSpinner();
}

void SpinnerEventHandler::ResetSpinner() {
  SetIsAdWatchAvalible(true);
  ChangeSpinner(SpinnerType::Lucky);
}

void SpinnerEventHandler::InfoPanelOpen() {
  if (auto* const odds = m_popupManager->Show<HintJackpotRewardOds>()) odds->SetRewardOdsPanel(RewardData());
}

void SpinnerEventHandler::_Cheat_RemoveSpinnerTime() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  SPrefs::DeleteKey(SpinWheelDataHandler::timerKey);
  ToastMessageController::Show("Removed Spin Timer");
}

void SpinnerEventHandler::StartEvent() {
  if (kWheelStartGuard.Take()) EventReport::Start(ByteBrewEventsHeader::Spinner);
}

void SpinnerEventHandler::CompleteEvent() {
  if (kWheelCompleteGuard.Take()) EventReport::Complete(ByteBrewEventsHeader::Spinner);
}

bool SpinnerEventHandler::IsStartEntryAlreadyAdded() { return kWheelStartGuard.IsAlreadyAdded(); }

bool SpinnerEventHandler::IsCompleteEntryAlreadyAdded() { return kWheelCompleteGuard.IsAlreadyAdded(); }

void SpinnerEventHandler::CollectTargetEvent(SpinnerType spinnerType, int Target,
                                             const std::vector<ItemAmountPair>& rewards) {
  const SpinnerType kind = spinnerType == SpinnerType::None ? SpinnerType::Lucky : spinnerType;
  EventReport::Target(ByteBrewEventsHeader::Spinner, Concat(EnumName(kind), "_Target_", Target), rewards);
}

void SpinnerEventHandler::AddFirebaseEntryInTestDoc(SpinnerType kind, const std::vector<ItemAmountPair>& data) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameSpinner, data,
      Concat("SpinnerType_", EnumName(kind), "_date_", GameUtilities::GetDataEntryDateString()));
}
