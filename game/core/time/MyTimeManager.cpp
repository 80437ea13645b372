#include "game/core/time/MyTimeManager.h"

#include <cmath>

#include "engine/files/Crypto.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/Timestamp.h"
#include "game/ports/ServerClockPort.h"

REGISTER(MyTimeManager);

namespace {

constexpr char kRecord[] = "TimeEntry";
constexpr float kStartDelaySeconds = 1;
constexpr double kClockStep = 1;

template <class... Parts>
void Trace(const Parts&... parts) {
  DebugClass::DebugMessageWithColor(Concat(parts...), "yellow");
}

DateTime Now() { return Timestamp::GetServerDateTime(); }

float PeriodOf(const MyActiveTimeEntry& entry) { return MyTimeManager::GetCheatTimeScale() * entry.durationSeconds; }

double SecondsLeft(const MyActiveTimeEntry& entry) {
  return (entry.beginDate.AddSeconds(PeriodOf(entry)) - Now()).TotalSeconds();
}

// Waits until the game's clock is `seconds` further. So it also counts the time in which the computer sleeps. If the
// clock is set back, the wait doesn't get longer.
Routine WallSeconds(double seconds) {
  const DateTime end = GameUtilities::Now().AddSeconds(seconds);
  const double latest = Clock::SinceStart() + seconds;
  do {
    co_await NextFrame();
  } while (GameUtilities::Now() < end && Clock::SinceStart() < latest);
}

Callback<const std::string&, int> CallbackOf(const TimeClient& client) {
  return {client.listener, &I_TimeRegister::onTimeFinish};
}

}  // namespace

TimeClient::TimeClient(GameObject* object) {
  if (!object) return;
  name = object->Name();
  listener = object->Get<I_TimeRegister>();
}

void MyTimeManager::Describe(Description<MyTimeManager>& type) { type.Inject(&MyTimeManager::_dataManager); }

float MyTimeManager::GetCheatTimeScale() { return 1.0f / float(std::max(SPrefs::GetInt("TimeScale"), 1)); }

std::optional<std::string> MyTimeManager::startTimeEntry(const TimeClient& client, std::string_view key,
                                                         float durationSeconds, bool isRepeating) {
  if (!client.listener) return std::nullopt;
  const auto entry = std::make_shared<MyActiveTimeEntry>(NewSubscribeKey(), client.name, std::string(key),
                                                         durationSeconds, CallbackOf(client), isRepeating);
  _activeEntries[entry->subscribeKey] = entry;
  _activeEntryLogContainer.addActiveEntryLog(MyActiveEntryLog::ActiveEntryToActiveEntryLog(*entry));
  Run(WaitForEnd(entry));
  Save();
  return entry->subscribeKey;
}

// Don't use the game's random numbers here, because a countdown would then change the next board.
std::string MyTimeManager::NewSubscribeKey() {
  std::string key;
  do {
    key = Crypto::Hex(Crypto::Md5(Concat(Clock::Utc().Ticks(), "/", ++keysMade)));
  } while (_activeEntries.contains(key) || activeEntryLogExists(key));
  return key;
}

MyTimeManager::EntryPtr MyTimeManager::getActiveEntry(std::string_view subscribeKey) {
  FreezeOrphans();
  const EntryPtr* const entry = _activeEntries.Find(subscribeKey);
  return entry ? *entry : nullptr;
}

MyTimeManager::EntryPtr MyTimeManager::getActiveEntry(const TimeClient& client, std::string_view key) {
  FreezeOrphans();
  for (const auto& [subscribeKey, entry] : _activeEntries) {
    if (entry->clientName == client.name && entry->clientObjectKey == key && !entry->isDisabled()) return entry;
  }
  return nullptr;
}

bool MyTimeManager::activeEntryLogExists(std::string_view subscribeKey) const {
  return _activeEntryLogContainer.doesActiveEntryLogExists(subscribeKey);
}

bool MyTimeManager::activeEntryLogExists(const TimeClient& client, std::string_view key) const {
  return _activeEntryLogContainer.doesActiveEntryLogExists(client.name, key);
}

MyTimeManager::LogPtr MyTimeManager::getActiveEntryLog(const TimeClient& client, std::string_view key) {
  FreezeOrphans();
  return _activeEntryLogContainer.getActiveEntryLog(client.name, key);
}

bool MyTimeManager::IsEntryCompleted(const TimeClient& client, std::string_view key) {
  const LogPtr log = getActiveEntryLog(client, key);
  return log && Now() > log->beginDate.AddSeconds(log->durationSeconds);
}

std::vector<std::string> MyTimeManager::getClientObjectKeys(const TimeClient& client) const {
  return _activeEntryLogContainer.getClientsObjectKeys(client.name);
}

std::vector<std::string> MyTimeManager::getClientUnboundedObjectsKeys(const TimeClient& client) {
  FreezeOrphans();
  return _activeEntryLogContainer.getUnboundedClientsObjectKeys(client.name);
}

bool MyTimeManager::reboundTimeEntry(const TimeClient& client, std::string_view key) {
  const LogPtr log = getActiveEntryLog(client, key);
  return log && Attach(*log, CallbackOf(client));
}

bool MyTimeManager::Attach(MyActiveEntryLog& log, Callback<const std::string&, int> onComplete) {
  const auto entry = std::make_shared<MyActiveTimeEntry>(log.subscribeKey, log.clientName, log.clientObjectKey,
                                                         log.durationSeconds, std::move(onComplete), log.isRepeating);
  entry->beginDate = log.beginDate;
  return reboundTimeEntry(entry);
}

bool MyTimeManager::reboundTimeEntry(EntryPtr entry) {
  if (!entry || !entry->onComplete || entry->isDisabled()) return false;
  const LogPtr log = _activeEntryLogContainer.getActiveEntryLog(entry->subscribeKey);
  if (!log || log->isBounded) return false;
  log->isBounded = true;
  const EntryPtr replaced = std::exchange(_activeEntries[entry->subscribeKey], entry);
  if (replaced && replaced != entry) replaced->disable();
  syncAndStartActiveEntry(entry);
  Save();
  return true;
}

void MyTimeManager::reboundAllTimeEntries(const TimeClient& client) {
  for (const std::string& key : getClientObjectKeys(client)) reboundTimeEntry(client, key);
}

void MyTimeManager::reboundAllUnboundedTimeEntries(const TimeClient& client) {
  for (const std::string& key : getClientUnboundedObjectsKeys(client)) reboundTimeEntry(client, key);
}

void MyTimeManager::updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, DateTime endDate,
                                              DateTime beginDate) {
  if (!client.listener) return;
  const LogPtr log = getActiveEntryLog(client, key);
  if (log && beginDate != DateTime::Min()) log->beginDate = beginDate;
  updateAndReboundTimeEntry(client, key, float((endDate - (log ? log->beginDate : Now())).TotalSeconds()), false);
}

void MyTimeManager::updateAndReboundTimeEntry(const TimeClient& client, std::string_view key, float durationSeconds,
                                              bool isRepeating) {
  if (!client.listener) return;
  const LogPtr log = getActiveEntryLog(client, key);
  if (!log) return void(startTimeEntry(client, key, durationSeconds, isRepeating));
  log->durationSeconds = durationSeconds;
  log->isRepeating = isRepeating;
  reboundTimeEntry(client, key);
}

void MyTimeManager::BeginAnewIfFromFuture(const TimeClient& client, std::string_view key) {
  const LogPtr log = getActiveEntryLog(client, key);
  if (!log || (log->beginDate - Now()).TotalSeconds() <= kClockStep) return;
  log->beginDate = Now();
  unboundAndFreezeTimeEntry(getActiveEntry(client, key));
  reboundTimeEntry(client, key);
  // Save at once. If the game is killed, the countdown would otherwise start over once more.
  SaveData(true);
}

bool MyTimeManager::deleteTimeEntry(std::string_view subscribeKey) {
  return _activeEntries.contains(subscribeKey) && deleteTimeEntryLog(subscribeKey);
}

bool MyTimeManager::deleteTimeEntry(const TimeClient& client, std::string_view key) {
  if (const EntryPtr entry = getActiveEntry(client, key)) return deleteTimeEntry(entry->subscribeKey);
  return deleteTimeEntryLog(client, key);
}

bool MyTimeManager::deleteTimeEntryLog(std::string_view subscribeKey) {
  // Copy the key, because it may be a part of what is removed.
  const std::string key(subscribeKey);
  _activeEntryLogContainer.removeActiveEntryLog(key);
  Drop(key);
  Save();
  return true;
}

bool MyTimeManager::deleteTimeEntryLog(const TimeClient& client, std::string_view key) {
  const LogPtr log = getActiveEntryLog(client, key);
  return log && deleteTimeEntryLog(log->subscribeKey);
}

void MyTimeManager::unboundAndFreezeTimeEntry(const EntryPtr& entry) {
  if (entry && !entry->isDisabled() && getActiveEntry(entry->subscribeKey) == entry) Freeze(entry);
  Save();
}

void MyTimeManager::restartAllActiveEntries() {
  SuspendAll();
  ResumeAll();
}

bool MyTimeManager::CanInitialize() { return InjectedBaseManager::CanInitialize() && _dataManager->IsReady(); }

Routine MyTimeManager::InitializeManager() {
  co_await Seconds(kStartDelaySeconds);
  LoadData();
  ServerClockPort::ListenToLeaps(this, &MyTimeManager::Follow);
  SetManagerReady();
  Trace("Timer MyTimemanager ready ");
}

void MyTimeManager::OnPause(bool paused) {
  if (!IsReady()) return;
  if (!paused) return ResumeAll();
  Save();
  SuspendAll();
}

void MyTimeManager::SaveData(bool isImmediate) {
  const auto record = _dataManager->GetData<KovrinTimeEntryData>(kRecord);
  if (!record) return;
  record->TimeEntryList.clear();
  for (const LogPtr& log : _activeEntryLogContainer.activeEntryLogs)
    record->TimeEntryList[log->subscribeKey] = log->ToRecord();
  _dataManager->SetData(kRecord, record, isImmediate);
}

void MyTimeManager::LoadData() {
  const auto record = _dataManager->GetData<KovrinTimeEntryData>(kRecord);
  if (!record) return;
  _activeEntryLogContainer.activeEntryLogs.clear();
  _activeEntries.clear();
  for (const auto& [subscribeKey, saved] : record->TimeEntryList)
    _activeEntryLogContainer.addActiveEntryLog({subscribeKey, saved});
}

// A running countdown goes on with the merged one of the same client and key. If there is none, it ends without calling
// back.
void MyTimeManager::OnRecordsReplaced() {
  const std::vector<EntryPtr> former = RunningEntries();
  for (const EntryPtr& entry : former) entry->disable();
  LoadData();
  for (const EntryPtr& entry : former) {
    if (const LogPtr log = getActiveEntryLog(entry->clientName, entry->clientObjectKey))
      Attach(*log, entry->onComplete);
  }
}

std::vector<MyTimeManager::EntryPtr> MyTimeManager::RunningEntries() const {
  std::vector<EntryPtr> entries;
  for (const auto& [subscribeKey, entry] : _activeEntries) entries.push_back(entry);
  return entries;
}

void MyTimeManager::Drop(std::string_view subscribeKey) {
  if (const EntryPtr* const entry = _activeEntries.Find(subscribeKey)) (*entry)->disable();
  _activeEntries.erase(std::string(subscribeKey));
}

void MyTimeManager::Freeze(EntryPtr entry) {
  if (const LogPtr log = _activeEntryLogContainer.getActiveEntryLog(entry->subscribeKey)) log->isBounded = false;
  Drop(entry->subscribeKey);
}

// Stops the countdowns of clients that were destroyed. Their saved parts stay, until another client of the same name
// attaches them.
void MyTimeManager::FreezeOrphans() {
  for (const EntryPtr& entry : RunningEntries()) {
    if (!entry->onComplete) Freeze(entry);
  }
}

void MyTimeManager::Follow(const ClockLeap& leap) {
  SuspendAll();
  for (const LogPtr& log : _activeEntryLogContainer.activeEntryLogs) log->beginDate = leap.Shift(log->beginDate);
  for (const EntryPtr& entry : RunningEntries()) entry->beginDate = leap.Shift(entry->beginDate);
  OnCountdownsShifted.Raise();
  ResumeAll();
  SaveData(true);
}

void MyTimeManager::SuspendAll() {
  _activeEntryLogContainer.unboundAll();
  // Until the manager is ready, its only routine is InitializeManager, which must go on.
  if (IsReady()) StopAll();
}

void MyTimeManager::ResumeAll() {
  for (const EntryPtr& entry : RunningEntries()) reboundTimeEntry(entry);
}

void MyTimeManager::syncAndStartActiveEntry(const EntryPtr& entry) {
  Trace("Timer syncAndStartActiveEntry called ");
  Trace("Timer syncAndStartActiveEntry activeEntryLog subscribeKey ", entry->clientObjectKey);
  if (entry->isRepeating) {
    CatchUpRepeating(entry);
  } else if (SecondsLeft(*entry) <= 0) {
    return Finish(entry);
  }
  Run(WaitForEnd(entry));
}

void MyTimeManager::CatchUpRepeating(const EntryPtr& entry) {
  Trace("Timer syncAndStartActiveEntry isRepeating");
  const DateTime now = Now();
  const double elapsed = (now - entry->beginDate).TotalSeconds();
  const double period = PeriodOf(*entry);
  if (elapsed < 0) return SetBegin(*entry, now);
  if (elapsed < period || period <= 0) return;
  SetBegin(*entry, now.AddSeconds(-float(std::fmod(elapsed, period))));
  entry->onComplete(entry->clientObjectKey, int(elapsed / period));
}

void MyTimeManager::SetBegin(MyActiveTimeEntry& entry, DateTime begin) {
  entry.beginDate = begin;
  if (const LogPtr log = _activeEntryLogContainer.getActiveEntryLog(entry.subscribeKey)) log->beginDate = begin;
}

void MyTimeManager::Finish(const EntryPtr& entry) {
  _activeEntries.erase(entry->subscribeKey);
  _activeEntryLogContainer.removeActiveEntryLog(entry->subscribeKey);
  entry->onComplete(entry->clientObjectKey, 1);
  Save();
}

Routine MyTimeManager::WaitForEnd(EntryPtr entry) {
  while (true) {
    // Wait once more if the clock was corrected in the meantime.
    do {
      co_await WallSeconds(std::max(SecondsLeft(*entry), 0.0));
    } while (!entry->isRepeating && !entry->isDisabled() && SecondsLeft(*entry) > kClockStep);
    FreezeOrphans();
    if (entry->isDisabled() || !entry->isRepeating) break;
    if (PeriodOf(*entry) > 0 && SecondsLeft(*entry) < 0) {
      CatchUpRepeating(entry);
    } else {
      SetBegin(*entry, Now());
      entry->onComplete(entry->clientObjectKey, 1);
    }
  }
  if (!entry->isDisabled()) {
    Trace("Timer syncAndStartActiveEntry removed entry ", entry->clientObjectKey);
    Finish(entry);
  } else if (getActiveEntry(entry->subscribeKey) == entry) {
    Freeze(entry);
  }
}
