#include "game/hud/unlocks/UnlimitedTypeManager.h"

#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/time/MyTimeManager.h"
#include "game/core/time/Timestamp.h"

namespace {

constexpr float kStartDelay = 1.1f;
constexpr int kMaxSeconds = UnlimitedTypeManager::maxUnlimitedtimeLimitInMinutes * 60;
constexpr UnlimitedTypeEnum kKinds[] = {UnlimitedTypeEnum::Invalid, UnlimitedTypeEnum::Life,
                                        UnlimitedTypeEnum::MultiColorBooster, UnlimitedTypeEnum::BombAndRocket,
                                        UnlimitedTypeEnum::Propeller};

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
  int length = GetRemainingTime(type) + seconds;
  if (type != UnlimitedTypeEnum::Life) length = std::min(length, kMaxSeconds);
  DeleteTimer(type);
  _timeManager->startTimeEntry(Object(), GetTimerKey(type), float(length), false);
  // A reward must outlast a crash.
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
  return std::max(int(left.TotalSeconds()), 0);
}

bool UnlimitedTypeManager::CanInitialize() { return _timeManager->IsReady(); }

Routine UnlimitedTypeManager::InitializeManager() {
  co_await Seconds(kStartDelay);
  ResumeTimers();
  SetManagerReady();
  DebugClass::DebugMessageWithColor("Timer UnlimitedTypeManager ready ", "yellow");
}

// The timer service reads its new record in this same raise.
void UnlimitedTypeManager::OnRecordsReplaced() { Tween::After(this, 0, &UnlimitedTypeManager::ResumeTimers); }

void UnlimitedTypeManager::ResumeTimers() {
  for (const UnlimitedTypeEnum kind : kKinds) {
    if (IsActive(kind)) _timeManager->reboundTimeEntry(Object(), GetTimerKey(kind));
  }
}

void UnlimitedTypeManager::onTimeFinish(const std::string& subscribeKey, int /*callTimes*/) {
  const auto kind = std::ranges::find(kKinds, subscribeKey, &GetTimerKey);
  if (kind != std::end(kKinds)) End(*kind);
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
