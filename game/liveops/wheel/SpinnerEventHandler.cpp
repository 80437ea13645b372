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
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/UntoldPayments.h"
#include "game/liveops/wheel/SpinWheelControllerScript.h"
#include "game/liveops/wheel/SpinnerJacpotUserHandler.h"
#include "game/liveops/wheel/WheelPopups.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/services/monetisation/ads/IronSourceCountryDetector.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

constexpr int kFreeSpinLevel = 10;
constexpr char kAdSpin[] = "AdSpin";
// Stores when the player last started a video for a spin.
constexpr char kAdSpinTimeKey[] = "SpinnerAdSpinTime";
// How long the video's button stays hidden after the video has opened. If the player closes the video early, the game
// isn't told. So the button returns by itself, while the video still covers it.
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

// Starts the wait for the next free spin. It ends at the midnight after `began`, even if the wheel has stopped only
// after that midnight.
void StartWait(DateTime began) {
  const DateTime midnight = began.Date().AddDays(1);
  Log::Info("Next Free Spin : ", midnight.ToText());
  GlobalTimerScript::SetTimer(SpinWheelDataHandler::timerKey, midnight);
}

// Offers the spin for a video again if the last video was on an earlier day. Usually the free spin does this, but the
// player may have used that one on another device.
void BringVideoOfNewDay() {
  const std::optional<DateTime> last = DateTime::Parse(SPrefs::GetString(kAdSpinTimeKey));
  if (last && last->Date() < GameUtilities::Now().Date()) SpinnerEventHandler::SetIsAdWatchAvalible(true);
}

void AddFirebaseEntryInTestDoc(SpinnerType kind, const std::vector<ItemAmountPair>& data) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameSpinner, data,
      Concat("SpinnerType_", EnumName(kind), "_date_", GameUtilities::GetDataEntryDateString()));
}

// One turn of a wheel. It is stored together with its prize when the wheel begins to turn, and deleted when the prize
// is paid.
struct Turn {
  static void Describe(Description<Turn>& type) {
    type.Field("kind", &Turn::kind)
        .Field("slot", &Turn::slot)
        .Field("prize", &Turn::prize)
        .Field("began", &Turn::began)
        .Field("spin", &Turn::spin);
  }
  // Deletes the stored turn and returns it. The caller must pay its prize in the same frame. Returns nothing if no turn
  // is stored.
  static std::optional<Turn> Settle();
  DateTime Beginning() const { return DateTime::Parse(began).value_or(GameUtilities::Now()); }
  // Notes that the prize of this spin was paid. If two devices have turned the same spin before they sync, one of the
  // two prizes is taken back.
  void NotePaid() const;

  SpinnerType kind = SpinnerType::Lucky;
  int slot = 0;
  ItemAmountPair prize;
  std::string began;
  // The digit and name of an owed spin, as StrikeFirstOwed returns them. Empty for the free spin.
  std::string spin;
};

void Turn::NotePaid() const {
  const bool isOfDay = kind == SpinnerType::Lucky || kind == SpinnerType::WatchAd;
  const DateTime day = Beginning().Date();
  if (isOfDay)
    return Payouts::NoteClaimed(kind == SpinnerType::Lucky ? "FreeSpin" : kAdSpin, {day, day.AddDays(1)}, {prize});
  BoughtItems::Note({prize});
  const bool hasName = spin.size() > 1;
  if (hasName) Payouts::NoteClaimed(Concat("Spin ", spin), Payouts::Round::ForGood(), {prize});
}

std::optional<Turn> Turn::Settle() {
  const std::optional<Turn> turn = StoredRecord::Load<Turn>(SpinWheelDataHandler::kTurnKey);
  if (!turn) return turn;
  SPrefs::DeleteKey(SpinWheelDataHandler::kTurnKey);
  const SpinnerType kind = turn->kind;
  Log::Info("Give Spinner Reward: ", turn->slot);
  SpinnerEventHandler::CollectTargetEvent(kind, turn->slot + 1, {turn->prize});
  AddFirebaseEntryInTestDoc(kind, {turn->prize});
  turn->NotePaid();
  // This turn was stored by an earlier version of the game, which kept the spin among the owed ones until its prize was
  // paid.
  if (kind != SpinnerType::Lucky && turn->spin.empty()) SpinWheelDataHandler::StrikeFirstOwed();
  if (kind == SpinnerType::Lucky) {
    StartWait(turn->Beginning());
    SpinnerEventHandler::SetIsAdWatchAvalible(true);
  }
  return turn;
}

}  // namespace

bool SpinnerEventHandler::IsFreePlayAvalible() {
  return SPrefs::GetInt(DBKeys::Level) >= kFreeSpinLevel && !IsTimerRunning();
}

bool SpinnerEventHandler::IsTimerRunning() {
  return !GlobalTimerScript::GetTimer(SpinWheelDataHandler::timerKey).finished;
}

bool SpinnerEventHandler::IsAdWatchAvalible() {
  return SPrefs::GetInt(DBKeys::SpinWatchAd) == 0 && !Payouts::IsPaid(kAdSpin);
}

void SpinnerEventHandler::SetIsAdWatchAvalible(bool isAvailable) {
  SPrefs::SetInt(DBKeys::SpinWatchAd, isAvailable ? 0 : 1);
}

SpinnerType SpinnerEventHandler::FirstTabKind() {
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
  BringVideoOfNewDay();
  SpinnerSwitch_Premium(false);
  SpinWheelDataHandler::OnSpinOwed.Add(this, &SpinnerEventHandler::SpinWhatIsOwed);
  GameDelegates::OnDataSync.Add(this, &SpinnerEventHandler::RefreshAfterSync);
  if (!isSpining) PayBrokenTurn();
  SpinWhatIsOwed();
}

// After a sync, shows again what the first tab offers. Otherwise the button of a spin that was used on another device
// would do nothing.
void SpinnerEventHandler::RefreshAfterSync() {
  const bool isOnBoughtWheel = currentSpinnerType == SpinnerType::Diamond || currentSpinnerType == SpinnerType::Booster;
  if (!isOnBoughtWheel && currentSpinnerType != FirstTabKind()) SpinnerSwitch_Premium(false);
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
  ChangeSpinner(FirstTabKind());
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
    // The statistics of the second ad network have no entry for the wheels. Report the video there as one after a won
    // level.
    const WatchAdTypes kind =
        IronSourceCountryDetector::IsIronSourceCountry() ? WatchAdTypes::LevelComplete : WatchAdTypes::SpinWheel;
    if (!IsAdWatchAvalible()) return;
    SPrefs::SetString(kAdSpinTimeKey, GameUtilities::Now().ToText());
    GameUtilities::WatchAdToGetReward(this, kind, {this, hideButton});
  };
  EventClaim::IfClockIsTrusted({this, ask});
}

// Only stores the spin as owed. If the wheel turned now, the video would still cover it.
void SpinnerEventHandler::NoteEarned() {
  if (std::exchange(isSpinEarned, true)) return;
  SetIsAdWatchAvalible(false);
  SpinWheelDataHandler::NoteOwed(SpinnerType::WatchAd);
}

void SpinnerEventHandler::GiveAdWatchReward() {
  NoteEarned();
  isSpinEarned = false;
  _hintHandAnimation2->SetActive(false);
  CompleteEvent();
  SpinWheelDataHandler::AnnounceOwed();
}

void SpinnerEventHandler::OweBoughtSpin(SpinnerType kind) {
  SpinWheelDataHandler::Owe(kind);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

std::vector<ItemAmountPair> SpinnerEventHandler::TakeOwedSpins() {
  std::vector<ItemAmountPair> due;
  if (const std::optional<Turn> turn = Turn::Settle()) due = {turn->prize};
  const auto wheels = Assets::Load<SpinWheelBinderSO>("collections/wheels/all");
  while (const std::optional<SpinnerType> owed = SpinWheelDataHandler::FirstOwed()) {
    const JackpotSpinerRewardsSO& wheel = *wheels->GetSpinWheelSO(WheelOf(*owed));
    const int slot = wheel.DrawSlot();
    const Turn turn{*owed, slot, wheel.GetReward(slot), SPrefs::GetString(kAdSpinTimeKey),
                    SpinWheelDataHandler::StrikeFirstOwed()};
    turn.NotePaid();
    EventReset::Add(due, {turn.prize});
  }
  return due;
}

void SpinnerEventHandler::SpinWhatIsOwed() {
  const std::optional<SpinnerType> owed = SpinWheelDataHandler::FirstOwed();
  if (!owed || isSpining) return;
  // Remove the spin from the owed ones now, and not when its prize is paid. Otherwise another device of the player
  // could turn it too in the meantime.
  SpinWheel(*owed, SpinWheelDataHandler::StrikeFirstOwed());
}

void SpinnerEventHandler::SpinWheel(SpinnerType kind, const std::string& owed) {
  if (currentSpinnerType != kind) ChangeSpinner(kind);
  isSpining = true;
  ShowTurning(true);
  const int slot = GetRewardAsProbability();
  const std::string now = GameUtilities::Now().ToText();
  // A spin for a video belongs to the day on which the video was started.
  const std::string began = kind == SpinnerType::WatchAd ? SPrefs::GetString(kAdSpinTimeKey, now) : now;
  StoredRecord::Save(SpinWheelDataHandler::kTurnKey, Turn{kind, slot, RewardData(kind).GetReward(slot), began, owed});
  const auto pay = [this](bool hasTurned) {
    if (hasTurned) GiveReward();
  };
  turner->StartSpinner(slot, {this, pay});
}

void SpinnerEventHandler::GiveReward() {
  const std::optional<Turn> turn = Turn::Settle();
  if (!turn) return AfterReward(currentSpinnerType);
  const SpinnerType kind = turn->kind;
  if (turn->slot == JackpotID) m_spinnerJacpotUserHandler->UserWonJackpot(kind);
  SidePanelPopUp::MoveItemInScreen({turn->prize}, {this, [this, kind] { AfterReward(kind); }}, "Spinner",
                                   kind == SpinnerType::Lucky);
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Spinner);
  SaveToCloud();
}

void SpinnerEventHandler::PayBrokenTurn() {
  const std::optional<Turn> turn = Turn::Settle();
  if (!turn) return;
  Payouts::Pay({turn->prize}, LiveEvents::NameOf(AllEvents::Spinner));
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Spinner);
}

void SpinnerEventHandler::AfterReward(SpinnerType kind) {
  isSpining = false;
  ShowTurning(false);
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
  // This saves the new balances, and the note that the spin was paid.
  FirebaseData->WriteGlobalDataToServer();
}

Routine SpinnerEventHandler::RunTimer() {
  while (IsTimerRunning()) {
    SetTimerText(GlobalTimerScript::GetTimer(SpinWheelDataHandler::timerKey).parts);
    co_await UnscaledSeconds(1);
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
  if (kWheelStartGuard.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::Spinner);
}

void SpinnerEventHandler::CompleteEvent() {
  if (kWheelCompleteGuard.MarkSentIfDue()) EventReport::Complete(ByteBrewEventsHeader::Spinner);
}

bool SpinnerEventHandler::IsStartEntryAlreadyAdded() { return kWheelStartGuard.WasSent(); }

bool SpinnerEventHandler::IsCompleteEntryAlreadyAdded() { return kWheelCompleteGuard.WasSent(); }

void SpinnerEventHandler::CollectTargetEvent(SpinnerType spinnerType, int Target,
                                             const std::vector<ItemAmountPair>& rewards) {
  const SpinnerType kind = spinnerType == SpinnerType::None ? SpinnerType::Lucky : spinnerType;
  EventReport::Target(ByteBrewEventsHeader::Spinner, Concat(EnumName(kind), "_Target_", Target), rewards);
}
