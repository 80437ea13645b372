#include "game/liveops/passes/SeasonPassController.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/passes/SeasonPassClaims.h"
#include "game/liveops/passes/SeasonPassProvider.h"
#include "game/liveops/passes/screens/SeasonPassMainButtonUI.h"
#include "game/liveops/passes/screens/SeasonPassPurchasePopUp.h"
#include "game/liveops/passes/screens/SeasonPassUIPanel.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(SeasonPassController);
REGISTER(ScesonPassKeyAnimationPlayer);

namespace {

// The entries in the local store that count the player's keys for each pass, in the order of SeasonPassType.
constexpr const char* kKeyCountKeys[] = {DBKeys::SeasonPassCollectedKeysCount, DBKeys::CoinPassCollectedKeysCount,
                                         DBKeys::OtherPassCollectedKeysCount};

bool IsPassType(SeasonPassType type) { return size_t(type) < std::size(kKeyCountKeys); }

bool IsPassInPlay(SeasonPassType type, const SeasonPassData& pass, const SeasonPassPlayerData& player) {
  return type == SeasonPassType::Cafe || player.HasBought(pass.SeasonPassTypeID());
}

}  // namespace

const LiveEvents::Row kSeasonPasses(
    {.id = AllEvents::Cafe_Pass,
     .claimReached = &SeasonPassController::TakeEndedPeriod,
     .noteReached =
         [] {
           SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
           player.purchasedSeasonPassIDs.clear();
           SeasonPassController::TakeReached(player);
         },
     .keyPrefixes = {DBKeys::SeasonPassActiveID, kKeyCountKeys[0], kKeyCountKeys[1], kKeyCountKeys[2],
                     DBKeys::IsSeasonPassPurchased},
     .calendar = {.now = &SeasonPassController::PeriodByClock,
                  .start = DBKeys::SeasonPassActiveID,
                  .begin = [] { SeasonPassController::instance->InitializeNewSeasonPassPlayerData(); },
                  .read = &SeasonPassData::PeriodStartIn},
     .bringBackBought = &SeasonPassController::BringBackBought,
     // The purchase is one of the counts. Otherwise a device that buys a pass without winning a key would sync an
     // unchanged record, and no other device would notice the purchase.
     .counts = {{kKeyCountKeys[0]},
                {kKeyCountKeys[1]},
                {kKeyCountKeys[2]},
                {DBKeys::IsSeasonPassPurchased, LiveEvent::Count::MergeRule::Larger}},
     .hasClaim =
         [] {
           const Ref<SeasonPassController> passes = SeasonPassController::instance;
           return passes && passes->IsSeasonPassActive() && passes->CanCollectAnyRewardFromAnyPass();
         },
     .showPayment =
         [](const Payouts::Receipt& receipt) {
           const Ref<SeasonPassController> passes = SeasonPassController::instance;
           if (passes) passes->ShowEndedPeriod(receipt);
         }});

void SeasonPassController::Describe(Description<SeasonPassController>& type) {
  using Self = SeasonPassController;
  type.Inject(&Self::PopupManager)
      .Field("unlockAtLevel", &Self::unlockAtLevel)
      .Field("seasonPassMainButtonUI", &Self::seasonPassMainButtonUI)
      .Field("shopBuyableItem", &Self::shopBuyableItem)
      .Field("keysToAdd", &Self::keysToAdd)
      .Call("AddSeasonPassKeys_Tst", &Self::AddSeasonPassKeys_Tst)
      .Call("ClearSeasonPassPlayerData", &Self::ClearSeasonPassPlayerData);
}

int SeasonPassController::GetSeasonPassCollectedKeyCount(SeasonPassType type) {
  return IsPassType(type) ? SPrefs::GetInt(kKeyCountKeys[size_t(type)]) : 0;
}

int SeasonPassController::KeysOfEndedPeriod(SeasonPassType type, DateTime moment) {
  return RoundBook::EndedRoundAt(*LiveEvents::Find(AllEvents::Cafe_Pass), moment).Number(kKeyCountKeys[size_t(type)]);
}

void SeasonPassController::SetSeasonPassCollectedKeyCount(SeasonPassType type, int val) {
  if (IsPassType(type)) SPrefs::SetInt(kKeyCountKeys[size_t(type)], val);
}

int SeasonPassController::KeysOfShownPeriod(SeasonPassType type) const {
  return isNextPeriodAwaited ? 0 : GetSeasonPassCollectedKeyCount(type);
}

void SeasonPassController::AddKeys(int keys) {
  for (const SeasonPassType type : kSeasonPassTypes)
    SetSeasonPassCollectedKeyCount(type, GetSeasonPassCollectedKeyCount(type) + keys);
}

bool SeasonPassController::IsSeasonPassPurchaseAny() {
  const SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  if (player.purchasedSeasonPassIDs.empty()) return false;
  return std::ranges::any_of(kSeasonPassTypes, [&](SeasonPassType type) {
    return player.HasBought(SeasonPassData::Of(type)->TypeIDAt(SeasonPassData::GetCurrentUTCTime()));
  });
}

bool SeasonPassController::IsSeasonPassPurchased_Static() {
  if (!SPrefs::HasKey(DBKeys::IsSeasonPassPurchased)) return false;
  const bool isBought = IsSeasonPassPurchaseAny();
  SPrefs::SetInt(DBKeys::IsSeasonPassPurchased, isBought);
  return isBought;
}

void SeasonPassController::OnCreated() {
  if (!instance) instance = this;
  if (const auto* sheet = ABTestingEventsHelper::GetEventData<CookPass_GoogleSheet>(EventCalenderName::CookPass)) {
    _ABTestingdata = *sheet;
    IsABTestingDataLoaded = !sheet->_PassList.empty();
  }
  for (const SeasonPassType type : kSeasonPassTypes) passes[size_t(type)] = SeasonPassData::Of(type);
  SetPeriod();
  UpdateSeasonPassStateData();
  seasonPassActiveTimer.RegisterTimerOverCall(this, &SeasonPassController::OnSeasonPassEnded);
  GameDelegates::OnDataSync.Add(this, &SeasonPassController::RefreshAfterSync);
  BridgeSignals::OnDayChecked.Add(this, [this] {
    // Replace a period that a wrong clock has begun. If the period has just run out, do nothing here: the countdown
    // begins the next one.
    if (GetPassRemainingTime() > TimeSpan()) BeginNextPeriodIfDue();
    RestartCountdown();
  });
}

// Shows what the player has bought or claimed on another device. Otherwise an open panel would sell a pass a second
// time. Doesn't raise onSeasonPassStateChanged: that would fill up the lives, which the purchase has done already.
void SeasonPassController::RefreshAfterSync() {
  const SeasonPassPlayerData stored = SeasonPassPlayerData::Stored();
  if (stored.purchasedSeasonPassIDs == seasonPassPlayerData.purchasedSeasonPassIDs &&
      stored.collectedRewardsIDs == seasonPassPlayerData.collectedRewardsIDs) {
    return;
  }
  SetCurrentType(m_seasonPassType);
  if (IsSeasonPassPurchased()) PopupManager->Hide<SeasonPassPurchasePopUp>();
  if (seasonPassPanel && !seasonPassPanel->IsClosing()) seasonPassPanel->ShowCurrentPass();
}

// The player may leave the main screen before the summary of an ended period has opened. UntoldPayments then shows the
// payment at the next visit.
void SeasonPassController::OnDestroyed() { DropEndedPeriodSummary(); }

void SeasonPassController::ShowEndedPeriod(const Payouts::Receipt& receipt) {
  receiptOfEndedPeriod += receipt;
  // The summary opens with the windows that open by themselves on the main screen. If their list is already built, let
  // UntoldPayments show the payment. This happens when a period ends while the player is on the main screen.
  const Ref<PopUpAutoOpenManager> list = PopUpAutoOpenManager::Instance;
  if (list && list->IsListDecided()) DropEndedPeriodSummary();
}

// Drops the receipt of the payment. UntoldPayments then shows the payment on the main screen.
void SeasonPassController::DropEndedPeriodSummary() {
  oldSeasonPassRewardCollection = {};
  receiptOfEndedPeriod = {};
}

void SeasonPassController::OnPause(bool paused) {
  // The player may come back days later. UntoldPayments then also gives back the time that unlimited lives and boosters
  // have lost.
  paused ? DropEndedPeriodSummary() : RestartCountdown();
}

void SeasonPassController::RestartCountdown() {
  if (seasonPassActiveTimer.IsRunning()) seasonPassActiveTimer.StartTimerRoutine(*this, GetPassRemainingTime());
}

void SeasonPassController::OnInitializeSeasonPass() {
  if (!IsUnlocked()) {
    if (seasonPassMainButtonUI) seasonPassMainButtonUI->Object().SetActive(false);
    return;
  }
  // Make the café's pass the current one, because the stored period always has the id of that pass.
  const SeasonPassType offered = std::exchange(m_seasonPassType, SeasonPassType::Cafe);
  const std::string shownPeriod = CurrentPassData().SeasonPassTypeID();
  SetPeriod();
  InitializeOldPlayerData();
  const std::string lastPeriod = seasonPassPlayerData.currentActiveSeasonPassID;
  CheckForPlayerDataReset();
  AddEarlyKeys();
  UpdateSeasonPassStateData();
  if (!IsSeasonPassPeriodActive() && !IsAnyRewardClaimable()) return;
  GlobalVariable::IsSeasonPassOnGoing = IsSeasonPassPeriodActive();
  ResetCurrentSeasonPassState();
  seasonPassActiveTimer.StartTimerRoutine(*this, GetPassRemainingTime());
  if (seasonPassMainButtonUI) seasonPassMainButtonUI->SetUI();
  // The panel may have been opened during a sync or with a wrong clock. Then it shows the steps of another period.
  const bool isNewPeriod = seasonPassPlayerData.currentActiveSeasonPassID != lastPeriod ||
                           CurrentPassData().SeasonPassTypeID() != shownPeriod;
  if (isNewPeriod && seasonPassPanel && !seasonPassPanel->IsClosing()) seasonPassPanel->ShowCurrentPass();
  // The purchase popup may have been opened with a wrong clock. It must not sell a pass that the player has already
  // bought for the right period.
  if (seasonPassPlayerData.HasBought(DataOf(offered).SeasonPassTypeID())) PopupManager->Hide<SeasonPassPurchasePopUp>();
  OnCheckForLBUserDetailUpdate();
}

Payouts::Round SeasonPassController::PeriodByClock() {
  SeasonPassData pass = *SeasonPassData::Of(SeasonPassType::Cafe);
  pass.SetPeriodOf(GameUtilities::Now());
  return {*DateTime::Parse(pass.seasonPassStartTime), *DateTime::Parse(pass.seasonPassEndTime)};
}

void SeasonPassController::SetPeriod() {
  for (const std::shared_ptr<SeasonPassData>& pass : passes) pass->SetCurrentPassStartAndEndDate();
  passStartUTCTime = *DateTime::Parse(CurrentPassData().seasonPassStartTime);
  passEndUTCTime = *DateTime::Parse(CurrentPassData().seasonPassEndTime);
}

// Begins the next period if the stored one is over. Also updates this controller if a sync has stored another period.
// Call this before the player opens or buys a pass: a period can end while the main scene is open.
void SeasonPassController::BeginNextPeriodIfDue() {
  const std::string running = DataOf(SeasonPassType::Cafe).TypeIDAt(GetUTCNowTime());
  if (running != SPrefs::GetString(DBKeys::SeasonPassActiveID) ||
      running != DataOf(SeasonPassType::Cafe).SeasonPassTypeID()) {
    OnInitializeSeasonPass();
  }
}

void SeasonPassController::InitializeOldPlayerData() {
  seasonPassPlayerData = SeasonPassPlayerData::Stored();
  SPrefs::SetInt(DBKeys::IsSeasonPassPurchased, IsSeasonPassPurchaseAny());
}

void SeasonPassController::CheckForPlayerDataReset() {
  isNextPeriodAwaited = false;
  const std::string stored = seasonPassPlayerData.currentActiveSeasonPassID;
  if (!Rounds::IsOver(AllEvents::Cafe_Pass) || (SeasonPassData::PeriodStartIn(stored) && AwaitCloudSaveOnce())) return;
  Rounds::Begin(AllEvents::Cafe_Pass);
  // Load the purchases again. A pass that was bought while the clock was ahead may now belong to the new period.
  InitializeOldPlayerData();
  if (stored.empty()) return;
  // Load the steps of the new period first: an open panel reads them when the event below is raised.
  UpdateSeasonPassStateData();
  // Tells LifeManager that the purchase has ended. Players with a pass can have more lives.
  if (!IsSeasonPassPurchaseAny()) RaiseOnSeasonPassStateChanged();
  SeasonPassProvider::SaveToCloud();
}

void SeasonPassController::AddEarlyKeys() {
  if (SPrefs::GetString(DBKeys::SeasonPassActiveID) == CurrentPassData().SeasonPassTypeID())
    AddKeys(SeasonPassProvider::TakeKeysOfNextPeriod());
}

// Returns true if the next period must wait for a sync, which this function starts. It does so once for each period.
// Another device may already have begun the period and been paid for the last one, and only the cloud save tells.
bool SeasonPassController::AwaitCloudSaveOnce() {
  const std::string& period = CurrentPassData().seasonPassStartTime;
  if (std::exchange(periodOfSync, period) == period || !GameUtilities::IsLoggedIn() ||
      InternetChecker::IsInternetOff()) {
    return false;
  }
  isNextPeriodAwaited = true;
  FirebaseDataSync::CatchUp().Then(this, [this](bool) { OnInitializeSeasonPass(); });
  return true;
}

void SeasonPassController::BringBackBought(EventEntries& periodToCome) {
  const std::optional<DateTime> later = SeasonPassData::PeriodStartIn(periodToCome.Text(DBKeys::SeasonPassActiveID));
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  for (const SeasonPassType type : kSeasonPassTypes) {
    SeasonPassData pass = *SeasonPassData::Of(type);
    pass.SetPeriodOf(*SeasonPassData::PeriodStartIn(player.currentActiveSeasonPassID));
    const auto bought = std::ranges::find(player.purchasedSeasonPassIDs, pass.TypeIDAt(*later));
    if (bought == player.purchasedSeasonPassIDs.end() || player.HasBought(pass.SeasonPassTypeID())) continue;
    *bought = pass.SeasonPassTypeID();
    player.collectedRewardsIDs.push_back(pass.SeasonPassPurchaseInitialRewardKey());
    periodToCome.numbers.erase(DBKeys::IsSeasonPassPurchased);
    SPrefs::SetInt(DBKeys::IsSeasonPassPurchased, 1);
  }
  player.SavePurchasedSeasonPassPlayerData();
  player.SaveRewardsPlayerData();
}

// A sync can end the period before the main scene has loaded. `instance` is null then.
std::vector<ItemAmountPair> SeasonPassController::TakeEndedPeriod() {
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  SeasonPassRewardCollection taken = TakeReached(player);
  if (!instance) return taken.rewards;
  instance->seasonPassPlayerData.collectedRewardsIDs = player.collectedRewardsIDs;
  instance->oldSeasonPassRewardCollection.AddRewards(taken.rewards);
  return taken.rewards;
}

SeasonPassRewardCollection SeasonPassController::TakeReached(SeasonPassPlayerData& player) {
  const std::optional<DateTime> start = SeasonPassData::PeriodStartIn(player.currentActiveSeasonPassID);
  if (!start) return {};
  SeasonPassRewardCollection taken;
  for (const SeasonPassType type : kSeasonPassTypes) {
    SeasonPassData ended = instance ? instance->DataOf(type) : *SeasonPassData::Of(type);
    ended.SetPeriodOf(*start);
    if (!IsPassInPlay(type, ended, player)) continue;
    SeasonPassClaims claims(ended, GetSeasonPassCollectedKeyCount(type), player);
    taken.AddRewards(claims.ClaimAllOfEndedPeriod().rewards);
  }
  return taken;
}

void SeasonPassController::InitializeNewSeasonPassPlayerData() {
  // SetPeriod never goes back behind the stored period. That one may lie in the future, because of a wrong clock, so
  // delete it first.
  SPrefs::DeleteKey(DBKeys::SeasonPassActiveID);
  SetPeriod();
  // Keep the claims of the ended period until the next one ends. Another device may still pay for the ended period, and
  // must not pay the same rewards again.
  const std::optional<DateTime> ended = SeasonPassData::PeriodStartIn(seasonPassPlayerData.currentActiveSeasonPassID);
  const std::optional<DateTime> oldest = std::min(ended, std::optional(passStartUTCTime));
  // Keep the notes of what the chest has paid for longer (Payouts::DaysRemembered). Until then, another device may
  // bring more keys for that chest.
  const auto isOver = [&](const std::string& id) {
    const std::optional<DateTime> start = SeasonPassData::PeriodStartIn(id);
    return start < oldest &&
           (!SeasonPassCoinsChest::IsPaidCoinsNote(id) || start < oldest->AddDays(-Payouts::DaysRemembered));
  };
  std::erase_if(seasonPassPlayerData.collectedRewardsIDs, isOver);
  seasonPassPlayerData.currentActiveSeasonPassID = CurrentPassData().SeasonPassTypeID();
  SeasonPassPlayerData::ResetCurrentSeasonPassKeys();
  seasonPassPlayerData.SaveCurrentSeasonPassID();
  seasonPassPlayerData.SaveRewardsPlayerData();
  StartEvent(CurrentPassData().SidePanels);
}

void SeasonPassController::OnCheckForLBUserDetailUpdate() const {
  SPrefs::SetString(DBKeys::SeasonPassStartTime, passStartUTCTime.ToText(SeasonPassData::kTimeForm));
  const std::optional<DateTime> completed = DateTime::Parse(SPrefs::GetString(DBKeys::SeasonPassCompleteTime));
  if (!seasonPassCoinsChest->IsSeasonPassChestActive() || (completed && *completed >= passStartUTCTime)) return;
  SPrefs::SetString(DBKeys::SeasonPassCompleteTime, GetUTCNowTime().ToText(SeasonPassData::kTimeForm));
}

void SeasonPassController::SetCurrentType(SeasonPassType type) {
  m_seasonPassType = type;
  UpdateSeasonPassStateData();
  ResetCurrentSeasonPassState();
}

void SeasonPassController::ResetCurrentSeasonPassState() {
  currentSeasonPassState = IsSeasonPassPurchased() ? SeasonPassState::PURCHASED : SeasonPassState::NORMAL;
}

void SeasonPassController::UpdateSeasonPassStateData() {
  seasonPassPlayerData = SeasonPassPlayerData::Stored();
  seasonPassStateData = {CurrentPassData(), KeysOfShownPeriod(m_seasonPassType)};
  seasonPassCoinsChest.emplace(CurrentPassData(), seasonPassStateData, seasonPassPlayerData);
}

bool SeasonPassController::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) >= unlockAtLevel; }

bool SeasonPassController::IsSeasonPassPurchased() const {
  return seasonPassPlayerData.HasBought(CurrentPassData().SeasonPassTypeID());
}

bool SeasonPassController::IsSeasonPassPeriodActive() const {
  const DateTime now = GetUTCNowTime();
  return passStartUTCTime <= now && now < passEndUTCTime;
}

// If the clock is behind the stored period, returns the time left in the period that the clock shows. Rounds ends the
// stored period at the same moment.
TimeSpan SeasonPassController::GetPassRemainingTime() const {
  const DateTime now = GameUtilities::Now();
  return (now < passStartUTCTime ? PeriodByClock().until : passEndUTCTime) - now;
}

void SeasonPassController::ShowCountdownOn(Text& label) {
  const auto show = [this, &label] { label.SetText(seasonPassActiveTimer.GetRemainingTimeString()); };
  seasonPassActiveTimer.UnRegisterTimerCall(&label);
  seasonPassActiveTimer.RegisterTimerCall(&label, show);
  show();
}

int SeasonPassController::ClampRewardIndex(int index) const {
  return std::clamp(index, 0, int(CurrentPassData().seasonPassRewardTargetDatas.size()));
}

bool SeasonPassController::CanClaimReward(const Target& target, SeasonPassState state) const {
  return CanClaimReward(target, state, GetNextSeasonPassRewardIndex());
}

bool SeasonPassController::CanClaimReward(const Target& target, SeasonPassState state,
                                          int nextRewardTargetIndex) const {
  const bool isTrackOpen = state == SeasonPassState::NORMAL || currentSeasonPassState == SeasonPassState::PURCHASED;
  return isTrackOpen && CurrentPassData().StepNumberOf(target) < nextRewardTargetIndex &&
         !IsRewardClaimed(target, state);
}

bool SeasonPassController::IsRewardClaimed(const Target& target, SeasonPassState state) const {
  return IsRewardClaimed(CurrentPassData().GetSeasonPassRewardIdOf(target, state));
}

bool SeasonPassController::HasClaim(SeasonPassType type, bool withInitialReward) const {
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  return SeasonPassClaims(DataOf(type), KeysOfShownPeriod(type), player).IsAny(withInitialReward);
}

std::optional<SeasonPassType> SeasonPassController::CanCollectRewardFromPassType() const {
  const SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  for (const SeasonPassType type : kSeasonPassTypes) {
    if (IsPassInPlay(type, DataOf(type), player) && HasClaim(type, true)) return type;
  }
  return std::nullopt;
}

bool SeasonPassController::HasClaimAvailableOnClose() const {
  if (!IsFreeTrackOpen() || !IsSeasonPassPeriodActive()) return false;
  SeasonPassPlayerData player = SeasonPassPlayerData::Stored();
  return !SeasonPassClaims(CurrentPassData(), KeysOfShownPeriod(m_seasonPassType), player).Steps().empty();
}

void SeasonPassController::OnClaimSeasonPassReward(const Target& target, SeasonPassState state) {
  seasonPassPlayerData = SeasonPassPlayerData::Stored();
  const SeasonPassData& pass = CurrentPassData();
  seasonPassPlayerData.AddCollected(pass.GetSeasonPassRewardIdOf(target, state), pass.ItemsOf(target, state),
                                    pass.NeedsPurchase(state));
  seasonPassPlayerData.SaveRewardsPlayerData();
  RaiseOnSeasonPassRewardClaimed();
}

SeasonPassRewardCollection SeasonPassController::CollectAllRewardsAndGetCollectionSummary(bool withChest) {
  UpdateSeasonPassStateData();
  SeasonPassRewardCollection collection =
      SeasonPassClaims(CurrentPassData(), GetTotalCollectedKeys(), seasonPassPlayerData).ClaimAndPayAll(withChest);
  RaiseOnSeasonPassRewardClaimed();
  return collection;
}

// These two functions update the chest first, because their listeners read its state.
void SeasonPassController::RaiseOnSeasonPassStateChanged() {
  seasonPassCoinsChest->UpdateChestState();
  onSeasonPassStateChanged.Raise();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Cafe_Pass);
}

void SeasonPassController::RaiseOnSeasonPassRewardClaimed() {
  seasonPassCoinsChest->UpdateChestState();
  onSeasonPassRewardClaimed.Raise();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Cafe_Pass);
}

void SeasonPassController::AddSeasonPassKeys(SeasonPassType seasonPassType) {
  if (!DebugClass::IsDebuggablePlatform()) return;
  SetSeasonPassCollectedKeyCount(seasonPassType, GetSeasonPassCollectedKeyCount(seasonPassType) + keysToAdd);
  RefreshAfterCheat();
}

void SeasonPassController::AddSeasonPassKeys_Tst() {
  for (const SeasonPassType type : kSeasonPassTypes) AddSeasonPassKeys(type);
}

void SeasonPassController::ClearSeasonPassPlayerData() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  const SeasonPassPlayerData fresh(DataOf(SeasonPassType::Cafe).SeasonPassTypeID(), "", "");
  SeasonPassPlayerData::ResetCurrentSeasonPassKeys();
  fresh.SaveCurrentSeasonPassID();
  fresh.SavePurchasedSeasonPassPlayerData();
  fresh.SaveRewardsPlayerData();
  RefreshAfterCheat();
}

void SeasonPassController::RefreshAfterCheat() {
  SetCurrentType(m_seasonPassType);
  if (seasonPassPanel) seasonPassPanel->SetSeasonPassPanelData();
  RaiseOnSeasonPassStateChanged();
  RaiseOnSeasonPassRewardClaimed();
}

void ScesonPassKeyAnimationPlayer::OnCreated() {
  if (!instance) instance = this;
}

bool ScesonPassKeyAnimationPlayer::CheckForAnimationPlay() const {
  const SeasonPassController& passes = *SeasonPassController::instance;
  // If a new period has begun since the level, the player has no keys. Then the last key has not completed a step.
  return GlobalVariable::IsSeasonPassKeyCollectedFromLevel && passes.IsKeyClaimedAndTargetReached() &&
         passes.GetTotalCollectedKeys() > 0;
}
