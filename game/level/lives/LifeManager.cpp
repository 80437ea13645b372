#include "game/level/lives/LifeManager.h"

#include <algorithm>
#include <cmath>

#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/time/Timestamp.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/SeasonPassPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/settings/GameConfigManager.h"

namespace {

constexpr float kInitialWait = 1.2f;
constexpr int kSecondsPerMinute = 60;
// How many lives the player had before the level, if that was more than the usual maximum. The season pass, which
// allows more, may end before the level is won. The win gives the life back all the same.
constexpr char kSpentSurplusKey[] = "SpentSurplusLife";

bool AreLivesUnlimited() { return UnlockPort::Get().IsActive(UnlimitedTypeEnum::Life); }

void AddLives(int amount) {
  if (amount > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Life, amount);
}

}  // namespace

void LifeManager::Describe(Description<LifeManager>& type) {
  type.Inject(&LifeManager::_timeManager).Inject(&LifeManager::_configurationManager);
}

void LifeManager::OnCreated() {
  Instance = this;
  MaxLife = MaxLifeValue;
  _lastKnownTimerStart = Timestamp::GetServerDateTime();
  Provide(this);
}

void LifeManager::OnEnabled() {
  SeasonPassPort::OnSeasonPassStateChanged.AddWhileEnabled(this, &LifeManager::OnSeasonPassChanged);
  // Listen already now, not in SetUp. If unlimited lives have run out while the game was closed, this event comes
  // before SetUp.
  UnlockPort::OnUnlimitedFinished.AddWhileEnabled(this, &LifeManager::OnUnlimitedFinished);
  GameDelegates::OnDataSync.AddWhileEnabled(this, &LifeManager::ApplySyncedPass);
  MyTimeManager::OnCountdownsShifted.AddWhileEnabled(this, [this] {
    ReadBegin();
    RaiseLifeUpdate();
  });
}

void LifeManager::OnFocus(bool focused) {
  if (focused && !isInitialize && !isIntializing && CanInitialize()) Run(InitializeManager());
}

void LifeManager::Dispose() {
  InjectedBaseManager::Dispose();
  UnlockPort::OnUnlimitedActivated.RemoveAll(this);
  UnlockPort::OnUnlimitedExtended.RemoveAll(this);
}

bool LifeManager::CanInitialize() { return _timeManager->IsReady() && _configurationManager->IsReady(); }

Routine LifeManager::InitializeManager() {
  if (isIntializing || isInitialize) co_return;
  isIntializing = true;
  co_await UnscaledSeconds(kInitialWait);
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &LifeManager::SetUp}, false);
  isIntializing = false;
  if (isInitialize) co_return;
  // Wait until the time is right. The device may correct its clock by itself while the popup about the wrong time is
  // open.
  co_await Until([] {
    const ServerClockPort& clock = ServerClockPort::Get();
    return clock.IsServerTimeFetchSuccess() && clock.IsClockMatching();
  });
  SetUp();
}

void LifeManager::SetUp() {
  if (isInitialize) return;
  isInitialize = true;
  DebugClass::DebugMessageWithColor("Timer LifeManager ready", "yellow");
  MakeRoomForPass();
  UnlockPort::OnUnlimitedActivated.Add(this, &LifeManager::RaiseLifeUpdate);
  UnlockPort::OnUnlimitedExtended.Add(this, &LifeManager::RaiseLifeUpdate);
  const int minutes = _configurationManager->GetIntConfiguration("Life.AddPeriod", kUsualPeriodMinutes);
  LifeAddPeriod = (minutes > 0 ? minutes : kUsualPeriodMinutes) * kSecondsPerMinute;
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
    if (change.ItemType == ScoreTypeEnum::Life) RaiseLifeUpdate();
  });
  ResumeTimer();
  SetManagerReady();
  RaiseLifeUpdate();
}

// Waits a frame, so that the time manager has read the new records too.
void LifeManager::OnRecordsReplaced() { Run(InNextFrame({this, &LifeManager::ResumeTimer})); }

void LifeManager::MakeRoomForPass() {
  if (SeasonPassPort::Get().IsSeasonPassPurchased()) MaxLife = kMaxLifeWithSeasonPass;
}

bool LifeManager::CostsLife(int levelNo) {
  return levelNo > GlobalVariable::MaxLevelToRemoveLifeDeduction && !AreLivesUnlimited();
}

bool LifeManager::HasLife() const { return AreLivesUnlimited() || GetLife() > 0; }

int LifeManager::GetLife() const { return DataStoreManager::GetAmount(ScoreTypeEnum::Life); }

int LifeManager::GetNextUpdateRemainingTime() const {
  if (GetMaxGainAmount() < 1) return 0;
  return std::max(0, int(LifeAddPeriod - std::fmod(SecondsOfPeriods(), LifeAddPeriod)));
}

void LifeManager::SpendLifeOnLevel(int level) {
  const int before = GetLife();
  SpendLife(1, kLevelReason, level);
  hasLevelTakenLife = GetLife() < before;
}

int LifeManager::SpendLife(int amount, int /*reasonId*/, int levelNo) {
  SPrefs::DeleteKey(kSpentSurplusKey);
  if (!CostsLife(levelNo)) return GetLife();
  if (GetLife() < amount) return -1;
  if (GetLife() > MaxLifeValue) SPrefs::SetInt(kSpentSurplusKey, GetLife());
  // Start the timer before the number of lives changes. Otherwise listeners would read an old countdown.
  if (_timeManager->IsReady() && !_timeManager->activeEntryLogExists(Object(), TimerKey)) StartPeriod();
  DataStoreManager::SetAmount(ScoreTypeEnum::Life, -amount);
  return GetLife();
}

int LifeManager::GainLife(int amount, int reasonId, int /*reasonItemId*/, const std::any& /*extra*/) {
  const bool isWon = reasonId == kWonReason;
  // At the start of the game, WonLevel::Pay can give back a life before SetUp has set the maximum.
  if (isWon) MakeRoomForPass();
  const int livesBefore = isWon ? SPrefs::GetInt(kSpentSurplusKey) : 0;
  if (isWon) SPrefs::DeleteKey(kSpentSurplusKey);
  const int room = std::max(GetMaxGainAmount(), livesBefore - GetLife());
  AddLives(std::min(amount, room));
  if (amount >= room && _timeManager->IsReady()) _timeManager->deleteTimeEntry(Object(), TimerKey);
  return GetLife();
}

void LifeManager::onTimeFinish(const std::string& subscribeKey, int /*callTimes*/) {
  if (subscribeKey == TimerKey) Run(InNextFrame({this, [this] { SetTimerFromKnownStartTime(false); }}));
}

void LifeManager::SetTimerFromKnownStartTime(bool withDelete) {
  // A wrong clock may have started the period in the future. The next life would then take hours.
  _lastKnownTimerStart = std::min(_lastKnownTimerStart, Timestamp::GetServerDateTime());
  const int added = std::max(0, std::min(GetMaxGainAmount(), int(SecondsOfPeriods() / LifeAddPeriod)));
  _lastKnownTimerStart = _lastKnownTimerStart.AddSeconds(added * LifeAddPeriod);
  AddLives(added);
  if (GetLife() < MaxLife) return RearmTimer();
  if (withDelete) _timeManager->deleteTimeEntry(Object(), TimerKey);
}

bool LifeManager::ReadBegin() {
  const auto log = _timeManager->getActiveEntryLog(Object(), TimerKey);
  if (log) _lastKnownTimerStart = log->beginDate;
  return log != nullptr;
}

void LifeManager::ResumeTimer() {
  if (ReadBegin()) {
    SetTimerFromKnownStartTime(true);
  } else if (GetLife() < MaxLife) {
    // If the lives were full, another device has bought a season pass, which allows more lives. Then fill them up.
    GetLife() >= MaxLifeValue ? AddLives(GetMaxGainAmount()) : StartPeriod();
  }
}

void LifeManager::StartPeriod() {
  _lastKnownTimerStart = Timestamp::GetServerDateTime();
  _timeManager->startTimeEntry(Object(), TimerKey, float(LifeAddPeriod), false);
  // Store the timer together with the spent life. Otherwise, if the game is killed now, the wait for the next life
  // starts again.
  _timeManager->SaveData(true);
}

// Makes the timer begin when the running period began, because the next start of the game reads the begin of the period
// from it. Only a timer entry that exists and is frozen can be changed like this.
void LifeManager::RearmTimer() {
  if (!_timeManager->activeEntryLogExists(Object(), TimerKey)) {
    _timeManager->startTimeEntry(Object(), TimerKey, float(LifeAddPeriod), false);
  }
  if (const auto entry = _timeManager->getActiveEntry(Object(), TimerKey))
    _timeManager->unboundAndFreezeTimeEntry(entry);
  _timeManager->updateAndReboundTimeEntry(Object(), TimerKey, _lastKnownTimerStart.AddSeconds(LifeAddPeriod),
                                          _lastKnownTimerStart);
  // Store the timer together with the new lives. Otherwise, if the game is killed now, the old timer would add them
  // once more.
  _timeManager->SaveData(true);
}

double LifeManager::SecondsOfPeriods() const {
  return std::max((Timestamp::GetServerDateTime() - _lastKnownTimerStart).TotalSeconds(), 0.0);
}

Routine LifeManager::InNextFrame(Callback<> action) {
  co_await NextFrame();
  action();
}

void LifeManager::OnUnlimitedFinished() {
  GainLife(GetMaxGainAmount());
  RaiseLifeUpdate();
}

// A season pass that was bought on another device allows more lives. If the lives were full, the additional ones are
// added at once. If lives are missing, the additional ones grow back like the others.
void LifeManager::ApplySyncedPass() {
  if (!IsReady() || !SeasonPassPort::Get().IsSeasonPassPurchased()) return;
  MaxLife = kMaxLifeWithSeasonPass;
  ResumeTimer();
  RaiseLifeUpdate();
}

void LifeManager::OnSeasonPassChanged() {
  const bool isBought = SeasonPassPort::Get().IsSeasonPassPurchased();
  MaxLife = isBought ? kMaxLifeWithSeasonPass : MaxLifeValue;
  if (isBought) GainLife(MaxLife);
  // The number of lives may be the same, but the maximum has changed.
  RaiseLifeUpdate();
}
