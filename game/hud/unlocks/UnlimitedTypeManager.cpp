#include "game/hud/unlocks/UnlimitedTypeManager.h"

#include <map>

#include "engine/app/ContentCheck.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/time/PlausibleTime.h"
#include "game/core/time/Timestamp.h"
#include "game/ports/ServerClockPort.h"

REGISTER(UnlimitedTypeManager);

namespace {

constexpr float kStartDelay = 1.1f;
constexpr int kMaxSeconds = UnlimitedTypeManager::maxUnlimitedtimeLimitInMinutes * 60;
constexpr float kSecondsBetweenLooks = 1;
// In seconds. A countdown that ended up to 5 minutes too early isn't resumed, because the clocks of a player's devices
// may differ by some minutes.
constexpr int kClockTolerance = 300;
constexpr UnlimitedTypeEnum kKinds[] = {UnlimitedTypeEnum::Invalid, UnlimitedTypeEnum::Life,
                                        UnlimitedTypeEnum::MultiColorBooster, UnlimitedTypeEnum::BombAndRocket,
                                        UnlimitedTypeEnum::Propeller};

void ExpectPrizesWithinTheLimit(const Json::Node& node, Reading& faults) {
  const std::string kind = node.Text("itemType", "");
  if (kind.starts_with("Unlimited_") && kind != "Unlimited_Life" &&
      node["amount"].Int() > UnlimitedTypeManager::maxUnlimitedtimeLimitInMinutes) {
    faults.Complain(node, Concat("timed boosters last ", UnlimitedTypeManager::maxUnlimitedtimeLimitInMinutes,
                                 " minutes at most, so nobody could get ", node["amount"].Int()));
  }
  for (const Json::Node& child : node) ExpectPrizesWithinTheLimit(child, faults);
}

const ContentRule kPrizesGiveWhatTheySay(&ExpectPrizesWithinTheLimit);

// Returns the key under which the local store holds the begin and end of a countdown, in Unix seconds. The entry stays
// when the countdown has ended, in case a wrong clock has ended it. The keys are kept in a map, because they are needed
// every second.
const std::string& NotedTimeKey(UnlimitedTypeEnum type, std::string_view ending = "") {
  static std::map<std::pair<UnlimitedTypeEnum, std::string_view>, std::string> keys;
  std::string& key = keys[{type, ending}];
  if (key.empty()) key = Concat("TimedItem-", EnumName(type), ending);
  return key;
}

// Returns the key for an earlier countdown that had ended when a new one was started. It is stored only if the server
// hadn't confirmed the time by then. If a wrong clock had ended the countdown too early, the player gets the rest
// later.
const std::string& EarlierTimeKey(UnlimitedTypeEnum type) { return NotedTimeKey(type, "-Earlier"); }

// Returns how many seconds are left of the countdown that is stored under the key. Returns 0 if it is over or lies in
// the future.
int SecondsLeftOf(const std::string& key) {
  if (!SPrefs::HasKey(key)) return 0;
  const std::vector<std::string> noted = Strings::Split(SPrefs::GetString(key), ' ');
  if (noted.size() != 2) return 0;
  const int64_t now = Timestamp::GetServerTimeInSeconds();
  const int64_t begin = std::strtoll(noted[0].c_str(), nullptr, 10);
  const int64_t left = std::strtoll(noted[1].c_str(), nullptr, 10) - now;
  return now < begin - kClockTolerance || left < kClockTolerance ? 0 : int(left);
}

}  // namespace

void UnlimitedTypeManager::Describe(Description<UnlimitedTypeManager>& type) {
  using Self = UnlimitedTypeManager;
  type.Inject(&Self::_timeManager)
      .Inject(&Self::_dataManager)
      .Inject(&Self::_signalBus)
      .Field("unlimitedTypeEnum", &Self::unlimitedTypeEnum)
      .Field("duration", &Self::duration)
      .Call("ADDData", &Self::ADDData)
      .Call("ResetData", &Self::ResetData);
}

std::string UnlimitedTypeManager::GetTimerKey(UnlimitedTypeEnum type) {
  return std::string(TimerKeyPrefix) + Seperator + std::string(EnumName(type));
}

bool UnlimitedTypeManager::Activate(UnlimitedTypeEnum type, int seconds, int /*reasonId*/, int /*reasonItemId*/) {
  const bool wasActive = IsActive(type);
  const int left = GetRemainingTime(type);
  if (left == 0 && SPrefs::HasKey(NotedTimeKey(type)) && !ServerClockPort::Get().IsServerTimeFetchSuccess())
    SPrefs::SetString(EarlierTimeKey(type), SPrefs::GetString(NotedTimeKey(type)));
  int length = left + seconds;
  // After a sync, the player may have more than the maximum, because the times of both devices were added. Don't take
  // that away.
  if (type != UnlimitedTypeEnum::Life) length = std::min(length, std::max(kMaxSeconds, left));
  DeleteTimer(type);
  _timeManager->startTimeEntry(Object(), GetTimerKey(type), float(length), false);
  NoteTime(type);
  // Write at once, so that the reward isn't lost if the game crashes.
  _timeManager->Save();
  _dataManager->Save();
  if (wasActive) {
    _signalBus->Fire(UnlimitedTypeExtendedSignal{type});
  } else {
    _signalBus->Fire(UnlimitedTypeActivatedSignal{type});
  }
  return true;
}

bool UnlimitedTypeManager::End(UnlimitedTypeEnum type) {
  DeleteTimer(type);
  for (const std::string& key : {NotedTimeKey(type), EarlierTimeKey(type)}) SPrefs::DeleteKey(key);
  _signalBus->Fire(UnlimitedTypeFinishedSignal{type});
  return true;
}

void UnlimitedTypeManager::DeleteTimer(UnlimitedTypeEnum type) {
  if (IsActive(type)) _timeManager->deleteTimeEntryLog(Object(), GetTimerKey(type));
}

bool UnlimitedTypeManager::IsActive(UnlimitedTypeEnum type) const {
  return _timeManager && _timeManager->activeEntryLogExists(Object(), GetTimerKey(type));
}

int UnlimitedTypeManager::GetRemainingTime(UnlimitedTypeEnum type) const {
  if (!IsActive(type)) return 0;
  const auto log = _timeManager->getActiveEntryLog(Object(), GetTimerKey(type));
  const TimeSpan left = log->beginDate + TimeSpan::FromSeconds(log->durationSeconds) - Timestamp::GetServerDateTime();
  // If the clock is far behind, the difference may be days. Return at most an hour more than the countdown's full
  // length.
  return int(std::clamp(left.TotalSeconds(), 0.0, log->durationSeconds + PlausibleTime::kMaxDrift.TotalSeconds()));
}

void UnlimitedTypeManager::NoteTime(UnlimitedTypeEnum type) {
  const auto log = _timeManager->getActiveEntryLog(Object(), GetTimerKey(type));
  if (!log) return;
  const int64_t begin = log->beginDate.Unix();
  SPrefs::SetString(NotedTimeKey(type), Concat(begin, " ", begin + int64_t(log->durationSeconds)));
}

void UnlimitedTypeManager::ResumeEndedTooEarly() {
  // Do nothing until the time is reliable: either the device's clock is right, or the game already uses the server's
  // time.
  const ServerClockPort& clock = ServerClockPort::Get();
  if (!clock.IsClockMatching() && !clock.IsServerTimeFetchSuccess()) return;
  for (const UnlimitedTypeEnum kind : kKinds) {
    if (const int earlier = SecondsLeftOf(EarlierTimeKey(kind))) {
      SPrefs::DeleteKey(EarlierTimeKey(kind));
      Activate(kind, earlier);
    }
    const int left = SecondsLeftOf(NotedTimeKey(kind));
    if (left == 0 || IsActive(kind)) continue;
    DebugClass::DebugMessageWithColor(Concat("Taken back: the end of ", GetTimerKey(kind)), "yellow");
    _timeManager->startTimeEntry(Object(), GetTimerKey(kind), float(left), false);
    _timeManager->Save();
    _signalBus->Fire(UnlimitedTypeActivatedSignal{kind});
  }
}

void UnlimitedTypeManager::RestartFutureTimers() {
  const DateTime now = Timestamp::GetServerDateTime();
  for (const UnlimitedTypeEnum kind : kKinds) {
    if (!SPrefs::HasKey(NotedTimeKey(kind)) || !IsActive(kind)) continue;
    const auto log = _timeManager->getActiveEntryLog(Object(), GetTimerKey(kind));
    if (!log || log->beginDate <= now + PlausibleTime::kMaxDrift) continue;
    // Until the server has confirmed the time, it may be the present clock that is wrong, not the countdown.
    if (!PlausibleTime::IsConfirmed()) return;
    _timeManager->BeginAnewIfFromFuture(Object(), GetTimerKey(kind));
    NoteTime(kind);
    _signalBus->Fire(UnlimitedTypeExtendedSignal{kind});
  }
}

bool UnlimitedTypeManager::CanInitialize() { return _timeManager->IsReady(); }

Routine UnlimitedTypeManager::InitializeManager() {
  co_await Seconds(kStartDelay);
  ResumeTimers();
  MyTimeManager::OnCountdownsShifted.Add(this, [this] {
    for (const UnlimitedTypeEnum kind : kKinds) {
      if (!IsActive(kind)) continue;
      NoteTime(kind);
      _signalBus->Fire(UnlimitedTypeExtendedSignal{kind});
    }
  });
  Tween::Every(this, kSecondsBetweenLooks, &UnlimitedTypeManager::ResumeEndedTooEarly);
  Tween::Every(this, kSecondsBetweenLooks, &UnlimitedTypeManager::RestartFutureTimers);
  SetManagerReady();
  DebugClass::DebugMessageWithColor("Timer UnlimitedTypeManager ready ", "yellow");
}

// Waits a frame, because MyTimeManager reads its new record during the same event.
void UnlimitedTypeManager::OnRecordsReplaced() {
  Tween::After(this, 0, [this] {
    ResumeTimers();
    for (const UnlimitedTypeEnum kind : kKinds) {
      if (IsActive(kind)) _signalBus->Fire(UnlimitedTypeExtendedSignal{kind});
    }
  });
}

void UnlimitedTypeManager::ResumeTimers() {
  for (const UnlimitedTypeEnum kind : kKinds) {
    if (!IsActive(kind)) continue;
    NoteTime(kind);
    _timeManager->reboundTimeEntry(Object(), GetTimerKey(kind));
  }
}

void UnlimitedTypeManager::onTimeFinish(const std::string& subscribeKey, int /*callTimes*/) {
  const auto kind = std::ranges::find(kKinds, subscribeKey, &GetTimerKey);
  // Keep the stored begin and end. If a wrong clock has ended the countdown, ResumeEndedTooEarly needs them.
  if (kind != std::end(kKinds)) _signalBus->Fire(UnlimitedTypeFinishedSignal{*kind});
}

void UnlimitedTypeExchangeHandler::Describe(Description<UnlimitedTypeExchangeHandler>& type) {
  type.Inject(&UnlimitedTypeExchangeHandler::manager);
}

bool UnlimitedTypeExchangeHandler::OnProcessExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) {
  return manager->Activate(UnlimitedTypeEnum(exchange.SubType), exchange.Value, reasonId, reasonItemId);
}

bool UnlimitedTypeExchangeHandler::OnRollbackExchange(const ExchangeDataBase& exchange, int, int) {
  return manager->End(UnlimitedTypeEnum(exchange.SubType));
}

MyExchangeResult UnlimitedTypeExchangeHandler::CheckExchangeValidity(const ExchangeDataBase& exchange, int reasonId,
                                                                     int) {
  return {true, exchange, std::to_string(reasonId)};
}
