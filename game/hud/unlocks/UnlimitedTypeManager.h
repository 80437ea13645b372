#pragma once

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/services/InjectedBaseManager.h"
#include "game/core/time/I_TimeRegister.h"
#include "game/core/wallet/I_ExchangeController.h"

class DataManager;
class MyTimeManager;
class Signals;

struct UnlimitedTypeActivatedSignal {
  UnlimitedTypeEnum SubType{};
};

struct UnlimitedTypeExtendedSignal {
  UnlimitedTypeEnum SubType{};
};

struct UnlimitedTypeFinishedSignal {
  UnlimitedTypeEnum SubType{};
};

// Items that can be used without limit for a time: one named countdown for each kind, which is all the state there is.
class UnlimitedTypeManager final : public InjectedBaseManager<UnlimitedTypeManager>, public I_TimeRegister {
 public:
  static constexpr char TimerKeyPrefix[] = "Unlimited";
  static constexpr char Seperator = '-';
  // Of all kinds but lives.
  static constexpr int maxUnlimitedtimeLimitInMinutes = 100;
  static inline Ref<UnlimitedTypeManager> Instance;

  static void Describe(Description<UnlimitedTypeManager>& type);
  static std::string GetTimerKey(UnlimitedTypeEnum type);

  // Starts the kind, or extends it, by so many seconds. Nothing goes beyond the limit.
  bool Activate(UnlimitedTypeEnum type, int seconds, int reasonId = 0, int reasonItemId = 0);
  // Fires its signal also for a kind that did not run.
  bool End(UnlimitedTypeEnum type);
  bool IsActive(UnlimitedTypeEnum type) const;
  // In whole seconds.
  int GetRemainingTime(UnlimitedTypeEnum type) const;
  // A kind that a wrong clock has ended too early goes on.
  void ResumeEndedTooEarly();
  // What was given while the clock was days ahead begins now that it is right, or it would last for days.
  void RestartFutureTimers();
  bool IsUnLimitedLifeRunning() const { return GetRemainingTime(UnlimitedTypeEnum::Life) != 0; }

  // For developers, with the two fields.
  void ADDData() { Activate(unlimitedTypeEnum, duration); }
  void ResetData() { DeleteTimer(unlimitedTypeEnum); }

  void OnCreated() override { Instance = this; }
  bool CanInitialize() override;
  Routine InitializeManager() override;
  void OnRecordsReplaced() override;
  void onTimeFinish(const std::string& subscribeKey, int callTimes) override;

 private:
  void DeleteTimer(UnlimitedTypeEnum type);
  void ResumeTimers();
  void NoteTime(UnlimitedTypeEnum type);

  Ref<MyTimeManager> _timeManager;
  Ref<DataManager> _dataManager;
  Ref<Signals> _signalBus;
  UnlimitedTypeEnum unlimitedTypeEnum{};
  int duration = 0;
};

// An exchange's SubType is the kind, its Value the seconds.
class UnlimitedTypeExchangeHandler final : public Tracked, public I_ExchangeController {
 public:
  static void Describe(Description<UnlimitedTypeExchangeHandler>& type);

  ExchangeTypeEnum Type() const override { return ExchangeTypeEnum::Unlimited; }
  bool IsReady() const override { return manager->IsReady(); }
  bool OnProcessExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  bool OnRollbackExchange(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;
  MyExchangeResult CheckExchangeValidity(const ExchangeDataBase& exchange, int reasonId, int reasonItemId) override;

 private:
  Ref<UnlimitedTypeManager> manager;
};
